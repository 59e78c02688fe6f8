#pragma once

#include <functional>
#include <string>
#include <string_view>

namespace Engine {

// The engine's log console. May be written to from any thread.
class Console {
public:
    enum class Kind { Info, Warning, Error, Exception };
    using Listener = std::function<void(Kind, const std::string& text)>;

    static void Info(std::string_view text) { Write(Kind::Info, text); }
    static void Warning(std::string_view text) { Write(Kind::Warning, text); }
    static void Error(std::string_view text) { Write(Kind::Error, text); }
    static void Exception(std::string_view text) { Write(Kind::Exception, text); }
    static void Write(Kind kind, std::string_view text);

    // Hears every entry, on the thread that wrote it. Returns an id for Unsubscribe.
    static int Subscribe(Listener listener);
    static void Unsubscribe(int id);

    // Entries go to standard output unless switched off.
    static void SetPrinting(bool on);
};

// Runs what the engine calls back; whatever it throws is logged under the name and the frame goes on.
template <class Call, class Name> bool Guarded(Call&& call, Name&& name) {
    try {
        call();
        return true;
    } catch (const std::exception& error) {
        Console::Exception(std::string(name()) + ": " + error.what());
    } catch (...) {
        Console::Exception(std::string(name()) + ": unknown exception");
    }
    return false;
}

} // namespace Engine
