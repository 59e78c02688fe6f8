#include "engine/net/net_threads.h"

#include <curl/curl.h>
#include <openssl/ssl.h>

#include <chrono>
#include <condition_variable>
#include <list>
#include <mutex>
#include <thread>
#include <utility>

namespace Engine {
namespace {

class Threads {
public:
    Threads() {
        // What is there before these threads is also there after them.
        OPENSSL_init_ssl(0, nullptr);
        curl_global_init(CURL_GLOBAL_DEFAULT);
    }
    ~Threads() {
        std::unique_lock guard(m_Lock);
        m_Ended.wait_for(guard, std::chrono::milliseconds(250), [this] { return m_Running.empty(); });
        for (std::jthread& thread : m_Running) thread.request_stop();
        guard.unlock(); // they are joined without it, as each takes it at its end
    }

    void Start(std::function<void(const std::stop_token&)> work) {
        const std::lock_guard guard(m_Lock);
        m_Finished.clear();
        const auto thread = m_Running.emplace(m_Running.end());
        *thread = std::jthread([this, thread, work = std::move(work)](const std::stop_token& stop) {
            work(stop);
            const std::lock_guard guard(m_Lock);
            if (stop.stop_requested()) return;
            m_Finished.splice(m_Finished.end(), m_Running, thread);
            m_Ended.notify_all();
        });
    }

private:
    std::mutex m_Lock;
    std::condition_variable m_Ended;
    std::list<std::jthread> m_Running, m_Finished; // last: they use the others until they have ended
};

} // namespace

void NetThreads::Start(std::function<void(const std::stop_token&)> work) {
    static Threads threads;
    threads.Start(std::move(work));
}

} // namespace Engine
