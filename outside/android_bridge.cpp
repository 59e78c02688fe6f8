/*
 * Stands in for Android's classes with objects that are little more than a class name. Calls are
 * reported as text through Called; static ones are then looked up by their full name in a table of
 * answers, which Serve can extend, while calls on an object collect `put` values or go to the
 * game's own handler. An event reaches the log when a known static method takes the values out of
 * such an object.
 */
#include "outside/android_bridge.h"

#include <map>

#include "outside/event_log.h"

namespace Outside {

// Copies of an AndroidObject share one of these, so a value put through one handle is there when
// another is passed along with an event.
struct AndroidObject::Held {
    std::string className;
    EventValues values = {}; // put into a map or a JSON object
    Called onCalled = {};    // of the game's own
};

namespace {

constexpr const char* kActivity = "android.app.Activity";

// Asked when an object or a class handle is made; handles made earlier keep working after a
// change.
bool s_HasClasses = true;

AndroidObject Make(const std::string& className) {
    return AndroidObject(std::make_shared<AndroidObject::Held>(AndroidObject::Held{className}));
}

// Whole numbers are widened to 64 bits. A bool, an object or nothing ends up as an empty text, as
// Get answers with a default for another kind.
EventValue ToEventValue(const AndroidValue& value) {
    if (const int* whole = std::get_if<int>(&value)) return int64_t(*whole);
    if (const double* number = std::get_if<double>(&value)) return *number;
    return value.Get<std::string>();
}

std::string ToText(const AndroidValue& value) {
    if (const auto* object = std::get_if<AndroidObject>(&value))
        return *object ? object->ClassName() : "null";
    if (const bool* truth = std::get_if<bool>(&value)) return *truth ? "true" : "false";
    if (const int* whole = std::get_if<int>(&value)) return std::to_string(*whole);
    if (const double* number = std::get_if<double>(&value)) {
        char text[32];
        // %g keeps six significant digits, so 1234567.0 reads as 1.23457e+06.
        return {text, static_cast<size_t>(std::snprintf(text, sizeof(text), "%g", *number))};
    }
    return value.index() == 0 ? "null" : value.Get<std::string>();
}

void Tell(const std::string& className, const std::string& method, const AndroidArgs& args) {
    if (AndroidBridge::Called().IsEmpty()) return;
    std::string text;
    for (const AndroidValue& arg : args) text += (text.empty() ? "" : ", ") + ToText(arg);
    AndroidBridge::Called()(className + "." + method + "(" + text + ")");
}

void WriteEvent(const char* service, const AndroidValue& event, const AndroidValue* values) {
    // The handle from Get is a temporary, but the caller's arguments share its Held, so the
    // pointer stays good during the write.
    const AndroidObject::Held* const held = values ? values->Get<AndroidObject>().Inside() : nullptr;
    EventLog::Write(service, event.Get<std::string>(), held ? held->values : EventValues());
}

using StaticMethods = std::map<std::string, std::function<AndroidValue(const AndroidArgs& args)>>;
// Made at first use, so Serve finds the table filled with the answers below whenever it is called,
// and can replace them.
StaticMethods& AllStaticMethods() {
    static StaticMethods methods{
        // Events with their values, if there are any.
        {"com.bytedance.applog.AppLog.onEventV3",
         [](const AndroidArgs& args) {
             WriteEvent("rangers", args[0], args.size() > 1 ? &args[1] : nullptr);
             return AndroidValue();
         }},
        {"ob.kantel.embed.EmbedSDK.reportCustomEvent",
         [](const AndroidArgs& args) {
             WriteEvent("embed", args[1], &args[2]);
             return AndroidValue();
         }},
        {"ob.kantel.embed.EmbedSDK.getInstance",
         [](const AndroidArgs&) { return AndroidValue(Make("ob.kantel.embed.EmbedSDK")); }},
        // There is no experiment: everyone gets the value that was asked with.
        {"com.bytedance.applog.AppLog.getAbConfig", [](const AndroidArgs& args) { return args[1]; }},
        {"com.bytedance.applog.AppLog.getAbSdkVersion", [](const AndroidArgs&) { return AndroidValue("0"); }},
    };
    return methods;
}

} // namespace

AndroidObject AndroidObject::New(const std::string& className) { return New(className, {}); }
AndroidObject AndroidObject::New(const std::string& className, const AndroidArgs& args) {
    if (!s_HasClasses) return {};
    Tell(className, "new", args);
    return Make(className);
}

AndroidObject AndroidObject::Implement(const std::string& interfaceName, Called onCalled) {
    // Doesn't ask s_HasClasses: the game's own objects can be made without Android's classes.
    return AndroidObject(std::make_shared<Held>(Held{interfaceName, {}, std::move(onCalled)}));
}

const std::string& AndroidObject::ClassName() const {
    static const std::string none;
    return m_Held ? m_Held->className : none;
}

AndroidValue AndroidObject::Call(const std::string& method) const { return Call(method, {}); }
// Builders answer with themselves, so that calls can be chained.
AndroidValue AndroidObject::Call(const std::string& method, const AndroidArgs& args) const {
    if (!m_Held) return {};
    Tell(m_Held->className, method, args);
    if (m_Held->onCalled) {
        // The handler gets the method's name but not its arguments, and the caller gets an empty
        // value.
        m_Held->onCalled(method);
        return {};
    }
    if (method == "put") m_Held->values[args[0].Get<std::string>()] = ToEventValue(args[1]);
    // The answer is another handle on the same Held, so values put along a chain of calls gather
    // in one place.
    return method == "getApplication" ? AndroidValue(Make("android.app.Application")) : AndroidValue(*this);
}

AndroidClass::AndroidClass(const std::string& name) : m_Name(s_HasClasses ? name : "") {}

AndroidValue AndroidClass::CallStatic(const std::string& method, const AndroidArgs& args) const {
    if (m_Name.empty()) return {};
    Tell(m_Name, method, args);
    // A method that isn't in the table has still been reported above.
    const auto known = AllStaticMethods().find(m_Name + "." + method);
    return known == AllStaticMethods().end() ? AndroidValue() : known->second(args);
}

void AndroidBridge::Serve(const std::string& method,
                          std::function<AndroidValue(const AndroidArgs& args)> answer) {
    AllStaticMethods()[method] = std::move(answer);
}

AndroidObject AndroidBridge::CurrentActivity() { return s_HasClasses ? Make(kActivity) : AndroidObject(); }
void AndroidBridge::Pretend(bool hasClasses) { s_HasClasses = hasClasses; }

Engine::Signal<const std::string&>& AndroidBridge::Called() {
    static Engine::Signal<const std::string&> called;
    return called;
}

} // namespace Outside
