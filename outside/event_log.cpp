/*
 * Appends a line for each event to a log file, with hidden values masked. Write builds the line
 * from the time, the service, the event's name and its values as JSON, cuts it to a limit, and
 * moves a full file aside before appending. One lock guards the set of secrets and the writing
 * alike; the helpers read that set without locking, so they rely on Write holding it.
 */
#include "outside/event_log.h"

#include <cctype>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>

#include <nlohmann/json.hpp>

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/storage/files.h"

namespace Outside {
namespace {

constexpr size_t kMaxLine = 4096;

// One may be part of another.
struct LongestFirst {
    // Equal lengths are told apart by their text, or the set would take two secrets of one length
    // for the same and drop the second.
    bool operator()(const std::string& a, const std::string& b) const {
        return a.size() != b.size() ? a.size() > b.size() : a < b;
    }
};

std::mutex s_Lock;
std::set<std::string, LongestFirst> s_Secrets;

constexpr const char* kMask = "***";

// Whether both belong to one word or number.
bool GoTogether(char a, char b) {
    const auto is = [&](int (*kind)(int)) {
        return kind(static_cast<unsigned char>(a)) && kind(static_cast<unsigned char>(b));
    };
    return is(std::isdigit) || is(std::isalpha);
}

// The secret 123456 is whole in id123456, since d and 1 don't go together, but not in 1234567,
// where 6 and 7 are both digits.
bool IsWhole(const std::string& text, size_t begin, size_t end) {
    return (begin == 0 || !GoTogether(text[begin - 1], text[begin])) &&
           (end == text.size() || !GoTogether(text[end - 1], text[end]));
}

std::string WithoutSecrets(std::string text) {
    // What is shorter tells nothing about anybody in the middle of a text, where it may mean a level.
    constexpr size_t kTelling = 6;
    if (s_Secrets.contains(text)) return kMask;
    for (const std::string& secret : s_Secrets) {
        // The set runs from long to short, so the rest are too short as well.
        if (secret.size() < kTelling) break;
        for (size_t at = 0; (at = text.find(secret, at)) != std::string::npos; ++at)
            if (IsWhole(text, at, at + secret.size())) text.replace(at, secret.size(), kMask);
    }
    return text;
}

// Some events are named by what a server sent.
std::string OnOneLine(std::string text) {
    // Without the cast, bytes above 127 would be negative where char is signed, and letters beyond
    // ASCII would turn into blanks.
    for (char& c : text)
        if (static_cast<unsigned char>(c) < ' ') c = ' ';
    return text;
}

std::string TimeText() {
    const int64_t seconds =
        (Engine::Clock::LocalTicks() - Engine::Clock::kUnixEpochTicks) / Engine::Clock::kTicksPerSecond;
    const auto time = static_cast<time_t>(seconds);
    std::tm parts{};
    // The ticks are local already, so the conversion must not apply the time zone again.
    gmtime_r(&time, &parts);
    char text[32];
    return {text, std::strftime(text, sizeof(text), "%F %T", &parts)};
}

// 7 is 7, also where it was sent as 7.0.
std::string NumberText(std::string number) {
    if (number.ends_with(".0")) number.resize(number.size() - 2);
    return number;
}

std::string ValuesText(const EventValues& values) {
    nlohmann::ordered_json object = nlohmann::ordered_json::object();
    for (const auto& [key, value] : values) {
        nlohmann::ordered_json& member = object[WithoutSecrets(key)];
        if (const auto* text = std::get_if<std::string>(&value)) member = WithoutSecrets(*text);
        else if (const auto* whole = std::get_if<int64_t>(&value)) member = *whole;
        else member = std::get<double>(value);
        // A number is compared as text: 7.0 is dumped as 7.0, cut to 7, and masked if 7 is a
        // secret.
        if (member.is_number() && s_Secrets.contains(NumberText(member.dump()))) member = kMask;
    }
    // Text that isn't valid UTF-8 gets replacement characters here; the default handler would
    // throw.
    return object.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}

} // namespace

std::string EventLog::File() { return Engine::Application::DataFolder() + "/analytics.log"; }
std::string EventLog::OlderFile() { return Engine::Application::DataFolder() + "/analytics.older.log"; }

void EventLog::Write(const std::string& service, const std::string& event, const EventValues& values) {
    const std::lock_guard guard(s_Lock);
    std::string line = TimeText() + " " + service + " " + OnOneLine(WithoutSecrets(event));
    if (!values.empty()) line += " " + ValuesText(values);
    if (line.size() > kMaxLine) line.resize(kMaxLine);
    line += '\n';

    const std::string file = File();
    std::error_code isMissing;
    const uintmax_t size = std::filesystem::file_size(file, isMissing);
    // A file that can't give way is left as it is: better to lose an event than to fill the disk.
    if (!isMissing && size + line.size() > kMaxBytes && !Engine::Files::Rename(file, OlderFile())) return;
    std::ofstream(file, std::ios::app | std::ios::binary) << line;
}

void EventLog::Hide(const std::string& secret) {
    const std::lock_guard guard(s_Lock);
    if (!secret.empty()) s_Secrets.insert(secret);
}

} // namespace Outside
