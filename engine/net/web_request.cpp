/*
 * Starts transfers for the worker thread and lets the main thread ask how they stand. Get fills a
 * Transfer and hands it over; all copies of a request share one Running, which pairs that Transfer
 * with an answer that replaces the transfer's own after a timeout or Dispose. IsDone decides which
 * of the two counts, and the other questions build on it. Fetch keeps requests in a list, from
 * which DeliverAnswers takes the done ones and calls their callbacks.
 */
#include "engine/net/web_request.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/base/utf8.h"
#include "engine/net/transfers.h"
#include "engine/storage/files.h"

namespace Engine {

struct WebRequest::Running {
    std::shared_ptr<Transfer> transfer = std::make_shared<Transfer>();
    // Until this number changes IsDone says no, even if the transfer has finished, unless the
    // request was ended.
    int64_t frame = Clock::FrameNumber();
    double due = 0; // 0: never
    // In place of the transfer's answer once it was given up.
    std::unique_ptr<WebAnswer> ended;

    ~Running() { Transfers::Cancel(*transfer); }
    void End(std::string error) {
        // The first end wins: a finished transfer keeps its answer, and a second End changes
        // nothing.
        if (ended || transfer->finished) return;
        ended = std::make_unique<WebAnswer>(WebAnswer{0, std::move(error), {}});
        Transfers::Cancel(*transfer);
    }
};

namespace {

struct Fetching {
    WebRequest request;
    WebRequest::Callback callback;
};
std::vector<Fetching> s_Fetching;

constexpr std::string_view kFile = "file://";

// With the usual signs for what an address may not hold as it is, and for some more.
std::string Escaped(std::string_view text, std::string_view more = "") {
    constexpr char kDigits[] = "0123456789ABCDEF";
    std::string escaped;
    for (const char c : text) {
        const auto byte = static_cast<unsigned char>(c);
        // Bytes 33 to 126 stay. A '%' does too unless `more` names it, so that an address already
        // escaped isn't escaped twice.
        const bool isPlain = byte > ' ' && byte < 127 && more.find(c) == std::string_view::npos;
        if (isPlain) escaped += c;
        else escaped += {'%', kDigits[byte >> 4], kDigits[byte & 15]};
    }
    return escaped;
}

// Addresses come with spaces and letters of all languages, and those of files are mostly "file://" and a
// plain path, in which every character stands for itself.
std::string CleanAddress(const std::string& url) {
    if (url.starts_with(kFile) && Files::Exists(url.substr(kFile.size()))) {
        return std::string(kFile) + Escaped(url.substr(kFile.size()), "%#?");
    }
    return Escaped(url);
}

} // namespace

WebRequest WebRequest::Get(const std::string& url, const Options& options) {
    WebRequest request;
    request.m_Running = std::make_shared<Running>();
    if (options.timeout > 0) request.m_Running->due = Clock::RealTime() + options.timeout;
    Transfer& transfer = *request.m_Running->transfer;
    transfer.url = CleanAddress(url);
    transfer.headers = options.headers;
    transfer.mostHeld = options.mostHeld;
    if (url.starts_with(kFile)) transfer.work.emplace("Reading " + url);
    // Comes last, since the worker shares the transfer from here on and the plain fields above
    // have no lock.
    Transfers::Start(request.m_Running->transfer);
    return request;
}

bool WebRequest::IsDone() const {
    if (!m_Running || m_Running->ended) return true;
    if (m_Running->frame == Clock::FrameNumber()) return false;
    // The timeout is noticed only when somebody asks. End does nothing if the answer came first.
    if (m_Running->due > 0 && Clock::RealTime() >= m_Running->due) m_Running->End("Request timed out");
    return m_Running->ended || m_Running->transfer->finished;
}

float WebRequest::Progress() const {
    if (IsDone()) return 1;
    const auto received = static_cast<double>(m_Running->transfer->received);
    const auto expected = static_cast<double>(m_Running->transfer->expected);
    // Without a known size, 100,000 bytes give 0.5 and 300,000 give 0.75.
    constexpr double kUsualSize = 100'000;
    return static_cast<float>(expected > 0 ? std::min(received / expected, 1.0)
                                           : received / (received + kUsualSize));
}

int64_t WebRequest::ExpectedSize() const { return m_Running ? m_Running->transfer->expected.load() : -1; }

const WebAnswer& WebRequest::Answer() const {
    static const WebAnswer none;
    // IsDone must be asked first: until then the worker may still be writing the answer.
    if (!m_Running || !IsDone()) return none;
    return m_Running->ended ? *m_Running->ended : m_Running->transfer->answer;
}

// IsDone is true without m_Running, so the right side never meets a null one.
int WebRequest::Status() const { return IsDone() ? Answer().status : m_Running->transfer->status.load(); }

std::string WebRequest::Header(std::string_view name) const {
    if (!m_Running) return {};
    const std::lock_guard guard(m_Running->transfer->bodyLock);
    const auto found = m_Running->transfer->answerHeaders.find(LowerCase(name));
    return found == m_Running->transfer->answerHeaders.end() ? "" : found->second;
}

std::string WebRequest::TakeReceived() {
    if (!m_Running) return {};
    std::lock_guard guard(m_Running->transfer->bodyLock);
    // Leaves the body empty, so a later Answer holds only what wasn't taken.
    return std::exchange(m_Running->transfer->answer.body, {});
}

void WebRequest::Dispose() {
    if (m_Running) m_Running->End("Request was given up");
}

void WebRequest::Fetch(const std::string& url, Callback callback, const Options& options) {
    s_Fetching.push_back({Get(url, options), std::move(callback)});
}

void WebRequest::DeliverAnswers() {
    if (s_Fetching.empty()) return;
    // Callbacks may fetch again.
    const auto firstDone = std::stable_partition(s_Fetching.begin(), s_Fetching.end(),
                                                 [](const Fetching& f) { return !f.request.IsDone(); });
    // The done ones leave the list before any callback runs, because a Fetch from a callback may
    // make s_Fetching reallocate.
    std::vector<Fetching> done(std::make_move_iterator(firstDone), std::make_move_iterator(s_Fetching.end()));
    s_Fetching.erase(firstDone, s_Fetching.end());
    std::stable_sort(done.begin(), done.end(), [](const Fetching& a, const Fetching& b) {
        // A transfer still at 0, as after a timeout, comes first; equal ones keep the order in
        // which they were fetched.
        return a.request.m_Running->transfer->finished < b.request.m_Running->transfer->finished;
    });
    for (const Fetching& fetching : done) {
        Guarded([&] { fetching.callback(fetching.request.Answer()); },
                [] { return "Callback of a web request"; });
    }
}

// Where the list held the last copy, ~Running cancels the transfer.
void WebRequest::Clear() { s_Fetching.clear(); }

} // namespace Engine
