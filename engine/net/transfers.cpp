/*
 * Runs web transfers side by side on a single thread, with libcurl's multi interface. Start puts a
 * transfer on a locked list and wakes the thread, whose loop takes in new ones, moves all of them
 * on, finishes those that are done and drops the cancelled. Receive fills the answer as data comes
 * in, under the transfer's bodyLock. Apart from the list, the stop flag and the wakeup, the
 * worker's state is touched by its thread alone once that runs.
 */
#include "engine/net/transfers.h"

#include <curl/curl.h>

#include <thread>
#include <utility>

#include "engine/base/utf8.h"

namespace Engine {
namespace {

// Held by pointer in m_Active, as the library keeps the address for Receive and the list may move
// its elements. Handle and headers are freed in Remove.
struct Active {
    std::shared_ptr<Transfer> transfer;
    CURL* handle;
    curl_slist* headers;
    std::unique_ptr<char[]> error;
};

// What the server says before the body.
void ReadHead(const Active& active) {
    Transfer& transfer = *active.transfer;
    // Stays -1 where the server doesn't tell the length.
    curl_off_t expected = -1;
    curl_easy_getinfo(active.handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &expected);
    transfer.expected = expected;
    long status = 0;
    curl_easy_getinfo(active.handle, CURLINFO_RESPONSE_CODE, &status);
    transfer.status = static_cast<int>(status);
    curl_header* header = nullptr;
    const std::lock_guard guard(transfer.bodyLock);
    // The -1 asks for the last answer, the one after any redirects. Names are lowered so that
    // lookups needn't care about case; of a header sent twice the later value stays.
    while ((header = curl_easy_nextheader(active.handle, CURLH_HEADER, -1, header)))
        transfer.answerHeaders[LowerCase(header->name)] = header->value;
}

// Returning anything but the size makes the library end the transfer with CURLE_WRITE_ERROR. The
// unnamed size is that of one element, which is always 1.
size_t Receive(const char* data, size_t, size_t size, void* to) {
    const Active& active = *static_cast<const Active*>(to);
    Transfer& transfer = *active.transfer;
    if (transfer.isCancelled) return 0;
    // Before the guard below, as ReadHead takes the same lock itself.
    if (transfer.received == 0) ReadHead(active);
    std::lock_guard guard(transfer.bodyLock);
    // Counts what the body holds now, and refuses a piece whole: with a limit of 100 and 90 held,
    // 10 more fit and 20 end the transfer.
    if (transfer.answer.body.size() + size > transfer.mostHeld) return 0;
    transfer.answer.body.append(data, size);
    transfer.received += static_cast<int64_t>(size);
    return size;
}

class Worker {
public:
    Worker() {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        m_Multi = curl_multi_init();
        // Last, as the thread uses m_Multi from its first moment.
        m_Thread = std::thread([this] { Run(); });
    }

    // Ends the thread. The rest stays until the very end, as requests may still be given up later.
    void Stop() {
        // Set before the wakeup, or the thread could look at the old value and go back to sleep.
        m_IsStopping = true;
        Wake();
        m_Thread.join();
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard guard(m_Lock);
            m_New.push_back(std::move(transfer));
        }
        Wake();
    }

    // Isn't lost when the thread is busy: the next poll then returns at once.
    void Wake() { curl_multi_wakeup(m_Multi); }

private:
    void Run() {
        while (!m_IsStopping) {
            Begin();
            int running = 0;
            curl_multi_perform(m_Multi, &running);
            int left = 0;
            // The message is gone once its handle is removed, so Finish gets the handle and the
            // result as copies.
            while (const CURLMsg* message = curl_multi_info_read(m_Multi, &left)) {
                if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
            }
            // From the back, as Remove moves all later ones down by one.
            for (size_t i = m_Active.size(); i-- > 0;)
                if (m_Active[i]->transfer->isCancelled) Remove(i);
            // Sleeps until there is traffic, a timeout of the library's, a wakeup or ten seconds
            // have passed.
            curl_multi_poll(m_Multi, nullptr, 0, 10'000, nullptr);
        }
        while (!m_Active.empty()) Remove(m_Active.size() - 1);
    }

    void Begin() {
        std::vector<std::shared_ptr<Transfer>> fresh;
        {
            std::lock_guard guard(m_Lock);
            // Takes the whole list in one go, so that Add never waits for the setup below.
            fresh.swap(m_New);
        }
        for (auto& transfer : fresh) {
            auto active = std::make_unique<Active>(Active{std::move(transfer), curl_easy_init(), nullptr,
                                                          std::make_unique<char[]>(CURL_ERROR_SIZE)});
            for (const std::string& header : active->transfer->headers) {
                active->headers = curl_slist_append(active->headers, header.c_str());
            }
            CURL* handle = active->handle;
            curl_easy_setopt(handle, CURLOPT_URL, active->transfer->url.c_str());
            // Unlike the URL, the list isn't copied, so it has to last until the handle is cleaned
            // up.
            curl_easy_setopt(handle, CURLOPT_HTTPHEADER, active->headers);
            curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, active->error.get());
            curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, Receive);
            curl_easy_setopt(handle, CURLOPT_WRITEDATA, active.get());
            curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
            // A server may send the request on, but not to the player's own files.
            curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
            curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
            curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https,file");
            curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
            // The system may take half a minute to look up a name where the network is dead. Who gives up
            // doesn't wait for that, nor do the other transfers.
            curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);
            curl_multi_add_handle(m_Multi, handle);
            m_Active.push_back(std::move(active));
        }
    }

    void Finish(CURL* handle, CURLcode result) {
        // Sure to be found: Begin and Remove change m_Active and the library's set of handles
        // together.
        size_t index = 0;
        while (m_Active[index]->handle != handle) ++index;
        const Active& active = *m_Active[index];
        // No body came, so Receive hasn't read the head.
        if (active.transfer->received == 0) ReadHead(active);
        WebAnswer& answer = active.transfer->answer;
        if (result == CURLE_OK) {
            long status = 0;
            curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &status);
            answer.status = status ? static_cast<int>(status) : 200; // files have none
            // From 400 on an answer counts as an error, but keeps its status and body.
            if (answer.status >= 400) answer.error = "HTTP error " + std::to_string(answer.status);
        } else {
            answer.error = active.error[0] ? active.error.get() : curl_easy_strerror(result);
            if (result == CURLE_WRITE_ERROR) answer.error = "The answer is too large";
        }
        // Set after the answer is complete. Counting starts at 1, so zero means unfinished, and
        // the numbers tell in which order transfers ended.
        active.transfer->finished = ++m_FinishedCount;
        Remove(index);
    }

    // Also the way out for cancelled transfers, whose finished then stays unset. The handle leaves
    // the multi before its cleanup, and the headers it points to are freed after it.
    void Remove(size_t index) {
        const std::unique_ptr<Active> active = std::move(m_Active[index]);
        m_Active.erase(m_Active.begin() + static_cast<std::ptrdiff_t>(index));
        curl_multi_remove_handle(m_Multi, active->handle);
        curl_easy_cleanup(active->handle);
        curl_slist_free_all(active->headers);
        active->transfer->work.reset();
    }

    std::mutex m_Lock;
    std::vector<std::shared_ptr<Transfer>> m_New;
    std::atomic<bool> m_IsStopping = false;
    CURLM* m_Multi = nullptr;
    // --- on the thread ---
    std::vector<std::unique_ptr<Active>> m_Active;
    int m_FinishedCount = 0;
    std::thread m_Thread;
};

// Made at first use and never deleted. At exit only the stopper's destructor runs, so a later Wake
// still finds a valid m_Multi.
Worker& SharedWorker() {
    static auto* worker = new Worker;
    static const struct Stopper {
        ~Stopper() { worker->Stop(); }
    } stopper;
    return *worker;
}

} // namespace

void Transfers::Start(std::shared_ptr<Transfer> transfer) { SharedWorker().Add(std::move(transfer)); }

void Transfers::Cancel(Transfer& transfer) {
    // The exchange lets only the first call through. The thread does the removing, so the transfer
    // may still finish in the meantime.
    if (transfer.finished || transfer.isCancelled.exchange(true)) return;
    SharedWorker().Wake();
}

} // namespace Engine
