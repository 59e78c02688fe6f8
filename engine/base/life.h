#pragma once

#include <atomic>
#include <cstdint>

namespace Engine {

// A generation counter that outlives whoever owned it, so that handles can ask whether their target still
// exists. Counters are reused, never freed.
class Life {
public:
    Life();
    ~Life() { End(); }
    Life(const Life&) = delete;
    Life& operator=(const Life&) = delete;

    // Every token taken so far reads as ended from here on.
    void End();
    bool HasEnded() const { return m_Counter == nullptr; }
    // The same, but a next life begins at once: for what goes from one owner to another.
    void Renew() {
        if (m_Counter) ++*m_Counter;
    }

    class Token {
    public:
        Token() = default;
        bool IsAlive() const {
            return m_Counter && m_Counter->load(std::memory_order_relaxed) == m_Generation;
        }

    private:
        friend class Life;
        const std::atomic<uint32_t>* m_Counter = nullptr;
        uint32_t m_Generation = 0;
    };
    Token Take() const;

private:
    std::atomic<uint32_t>* m_Counter;
};

} // namespace Engine
