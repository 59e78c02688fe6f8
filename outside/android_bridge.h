#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/delegate.h"

namespace Outside {

struct AndroidValue;
using AndroidArgs = std::vector<AndroidValue>;

// An object of an Android class, or nothing. Calling nothing does nothing.
class AndroidObject {
public:
    AndroidObject() = default;
    // Nothing where the class is missing.
    static AndroidObject New(const std::string& className);
    static AndroidObject New(const std::string& className, const AndroidArgs& args);
    // An object of the game's own behind an Android interface; hears what is called on it.
    using Called = std::function<void(const std::string& method)>;
    static AndroidObject Implement(const std::string& interfaceName, Called onCalled);

    explicit operator bool() const { return m_Held != nullptr; }
    const std::string& ClassName() const;
    AndroidValue Call(const std::string& method) const;
    AndroidValue Call(const std::string& method, const AndroidArgs& args) const;

    // --- the stand-in ---
    struct Held;
    explicit AndroidObject(std::shared_ptr<Held> held) : m_Held(std::move(held)) {}
    const Held* Inside() const { return m_Held.get(); }

private:
    std::shared_ptr<Held> m_Held;
};

// What passes between the game and Android.
struct AndroidValue : std::variant<std::monostate, bool, int, double, std::string, AndroidObject> {
    using variant::variant;
    AndroidValue(const char* text) : variant(std::string(text)) {}

    // Empty for a value of another kind.
    template <class T> T Get() const {
        const T* const value = std::get_if<T>(this);
        return value ? *value : T();
    }
};

class AndroidClass {
public:
    AndroidClass() = default;
    // Reads as missing where the phone has no such class.
    explicit AndroidClass(const std::string& name);

    explicit operator bool() const { return !m_Name.empty(); }
    AndroidValue CallStatic(const std::string& method, const AndroidArgs& args = {}) const;

private:
    std::string m_Name;
};

// The way to Android's own classes. A desktop has none: here stand those of the services that the game knows,
// and they write what they are told into the event log.
class AndroidBridge {
public:
    static AndroidObject CurrentActivity();

    // --- the stand-in ---
    // Without classes there is nothing to call.
    static void Pretend(bool hasClasses);
    // Answers the calls of a static method, named in full.
    static void Serve(const std::string& method, std::function<AndroidValue(const AndroidArgs& args)> answer);
    // Hears every call, as "org.json.JSONObject.put(page, Shop)". Objects are named by their class.
    static Engine::Signal<const std::string&>& Called();
};

} // namespace Outside
