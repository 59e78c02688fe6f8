/*
 * Carries analytics calls over to the Java class of the embed service. The constructor gets the
 * class and its instance, Init fetches the application and sets the service up, and most later
 * calls go through Report, which puts the application before their arguments. Init must therefore
 * come before anything that uses Report.
 */
#include "sdk/analytics/embed_sdk_client.h"

namespace Tovin {

using Outside::AndroidArgs;
using Outside::AndroidObject;
using Outside::AndroidValue;

static std::string Join(const std::vector<std::string>& names) {
    std::string joined;
    // The comma is left out for the first element, told by its address and not its text, so equal
    // names do no harm: {"a", "b", "a"} gives "a,b,a". An empty list gives an empty text.
    for (const std::string& name : names) joined += (&name == names.data() ? "" : ",") + name;
    return joined;
}

// The instance is got through mEmbedMgrClass, so that member must stay declared before
// mEmbedMgrInstance in the class.
EmbedSDKAndroidClient::EmbedSDKAndroidClient()
    : mEmbedMgrClass("ob.kantel.embed.EmbedSDK"),
      mEmbedMgrInstance(mEmbedMgrClass.CallStatic("getInstance").Get<AndroidObject>()) {}

void EmbedSDKAndroidClient::Init(const EmbedSDKConfig& config) {
    // The application is kept, not the activity, because it lives as long as the process, while an
    // activity may be destroyed and made anew.
    mContext = Outside::AndroidBridge::CurrentActivity().Call("getApplication").Get<AndroidObject>();
    AndroidObject builder = mEmbedMgrInstance;
    const auto build = [&builder](const char* method, const AndroidValue& value) {
        // Each call answers with the object for the next one, so the answer must replace builder
        // or the chain would be lost.
        builder = builder.Call(method, {value}).Get<AndroidObject>();
    };
    build("enableDebugMode", config.isDebugMode);
    // The game tells these itself.
    for (const char* service : {"enableAppsFlyer", "enableUmeng", "enableFacebook", "enableFireBase"})
        build(service, false);
    // Comes last, after the switches are set on the chain.
    build("init", mContext);
}

void EmbedSDKAndroidClient::Report(const char* method, AndroidArgs args) const {
    args.insert(args.begin(), mContext);
    mEmbedMgrClass.CallStatic(method, args);
}

void EmbedSDKAndroidClient::SetWhitelist(const std::vector<std::string>& evtNames) {
    // The lists go straight to the class, without the application that Report would add.
    mEmbedMgrClass.CallStatic("setWhitelist", {Join(evtNames)});
}
void EmbedSDKAndroidClient::SetBlacklist(const std::vector<std::string>& evtNames) {
    mEmbedMgrClass.CallStatic("setBlacklist", {Join(evtNames)});
}
void EmbedSDKAndroidClient::SetUserProperty(const std::string& key, const std::string& value) {
    Report("setUserProperty", {key, value});
}
void EmbedSDKAndroidClient::SetUserAppId(const std::string& userAppId) {
    Report("setUserAppId", {userAppId});
}

void EmbedSDKAndroidClient::ReportSignUpSuccess(const std::string& type) {
    Report("reportSignUpSuccess", {type});
}
void EmbedSDKAndroidClient::ReportSignUpFailed(const std::string& type, const std::string& description) {
    Report("reportSignUpFailed", {type, description});
}
void EmbedSDKAndroidClient::ReportLogInSuccess(const std::string& type) {
    Report("reportLogInSuccess", {type});
}
void EmbedSDKAndroidClient::ReportLogInFailed(const std::string& type, const std::string& description) {
    Report("reportLogInFailed", {type, description});
}
// The context is dropped, as the Java call gets nothing but the application.
void EmbedSDKAndroidClient::ReportLogOutSuccess(const std::string&) { Report("reportLogOutSuccess", {}); }
void EmbedSDKAndroidClient::ReportLogOutFailed(const std::string& description) {
    Report("reportLogOutFailed", {description});
}
void EmbedSDKAndroidClient::ReportUserADReward(const std::string& itemId, const std::string& itemType,
                                               const std::string& description, const std::string& value) {
    Report("reportUserADReward", {itemId, itemType, description, value});
}

void EmbedSDKAndroidClient::ReportCustomEvent(const std::string& eventName, const EventTexts& eventValues) {
    // Java gets the values as a HashMap, filled one call per entry; with no values an empty map is
    // still passed.
    const AndroidObject map = AndroidObject::New("java.util.HashMap");
    for (const auto& [key, value] : eventValues) map.Call("put", {key, value});
    Report("reportCustomEvent", {eventName, map});
}
void EmbedSDKAndroidClient::SetEventProperty(const std::string& key, const std::string& value) {
    Report("setEventProperty", {key, value});
}
void EmbedSDKAndroidClient::RemoveEventProperty(const std::string& key) {
    Report("removeEventProperty", {key});
}

} // namespace Tovin
