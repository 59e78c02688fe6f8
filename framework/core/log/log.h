#pragma once

#include <atomic>
#include <exception>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/console.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

// How much is written: each level also writes what stands before it. None silences everything.
enum class LogLevel { None, Exception, Error, Warning, Normal, Max };

// What every subsystem reports through. May be used from any thread. Texts are formats with their arguments,
// as "Init[{0}]"; without arguments a text is written as it stands, braces included.
class Log {
public:
    // Normal until the app configuration says otherwise.
    static void SetLevel(LogLevel level) { s_Level.store(level, std::memory_order_relaxed); }

    template <class... Args> static void i(std::string_view format, const Args&... args) {
        Write(LogLevel::Normal, Engine::Console::Kind::Info, format, args...);
    }
    template <class... Args> static void w(std::string_view format, const Args&... args) {
        Write(LogLevel::Warning, Engine::Console::Kind::Warning, format, args...);
    }
    template <class... Args> static void e(std::string_view format, const Args&... args) {
        Write(LogLevel::Error, Engine::Console::Kind::Error, format, args...);
    }
    static void e(const std::exception& exception);
    // For what a catch (...) caught: std::current_exception().
    static void e(const std::exception_ptr& exception);

private:
    static bool Writes(LogLevel level) { return s_Level.load(std::memory_order_relaxed) >= level; }

    template <class... Args>
    static void Write(LogLevel level, Engine::Console::Kind kind, std::string_view format,
                      const Args&... args) {
        if (!Writes(level)) return;
        if constexpr (sizeof...(args) == 0) Engine::Console::Write(kind, format);
        else Engine::Console::Write(kind, Format(format, args...));
    }

    static inline std::atomic<LogLevel> s_Level = LogLevel::Normal;
};

class LogHelper {
public:
    // Each text as a line of information.
    static void LogArray(std::span<const std::string> texts);
};

} // namespace Tovin
