/*
 * Reaches the Java analytics library by class and method name through the Android bridge. The
 * constructor gathers the class, the activity and its application; InitConf builds a
 * configuration, starts the library with it and then sets mInited. Until then, user ids and events
 * are dropped and experiment queries give the default or nothing. The typed queries all pass
 * through GetABValue.
 */
#include "sdk/analytics/rangers_client.h"

#include <utility>

namespace Tovin {

using Outside::AndroidArgs;
using Outside::AndroidObject;
using Outside::AndroidValue;

static AndroidValue ToAndroid(const Arg& value) {
    // An integer beyond int's range, such as 3000000000, falls through and is sent as text.
    if (value.Is<int>() && std::in_range<int>(value.Get<int64_t>())) return value.Get<int>();
    if (value.Is<float>()) return value.Get<double>();
    return ToText(value);
}

RangersAndroidClient::RangersAndroidClient()
    : mRangersLogClass("com.bytedance.applog.AppLog"),
      mContext(Outside::AndroidBridge::CurrentActivity()),
      mApplication(mContext.Call("getApplication").Get<AndroidObject>()) {}

void RangersAndroidClient::InitConf(const std::string& appId, const std::string& channel) {
    const auto build = [this](const char* method, const AndroidValue& value) {
        // The setter's answer replaces the configuration, so only methods that return it may come
        // through here.
        mRangersInitConf = mRangersInitConf.Call(method, {value}).Get<AndroidObject>();
    };
    mRangersInitConf = AndroidObject::New("com.bytedance.applog.InitConfig", {appId, channel});
    build("setUriConfig", 1);
    build("setPicker",
          AndroidObject::New("com.bytedance.applog.picker.Picker", {mApplication, mRangersInitConf}));
    mRangersInitConf.Call("setAbEnable", {true}); // answers with nothing
    build("setEnablePlay", true);
    build("setAutoStart", true);
    mRangersLogClass.CallStatic("init", {mContext, mRangersInitConf});
    mInited = true;
}

void RangersAndroidClient::SetUserId(const std::string& uuid) {
    // An id given too early isn't kept, so it has to be set again after InitConf.
    if (mInited) mRangersLogClass.CallStatic("setUserUniqueID", {uuid});
}

void RangersAndroidClient::SendEvent(const std::string& label, const EventParams* dictParams) {
    if (!mInited) return;
    AndroidArgs args{label};
    // Null leaves the name as the one argument; an empty map still adds an empty JSON object.
    if (dictParams) {
        const AndroidObject json = AndroidObject::New("org.json.JSONObject");
        for (const auto& [key, value] : *dictParams) json.Call("put", {key, ToAndroid(value)});
        args.emplace_back(json);
    }
    mRangersLogClass.CallStatic("onEventV3", args);
}

template <class T> T RangersAndroidClient::GetABValue(const std::string& key, const T& defaultVal) {
    // The default's type T also decides how the answer is read.
    return mInited ? mRangersLogClass.CallStatic("getAbConfig", {key, defaultVal}).template Get<T>()
                   : defaultVal;
}
int RangersAndroidClient::GetABIntValue(const std::string& key, int defaultVal) {
    return GetABValue(key, defaultVal);
}
std::string RangersAndroidClient::GetABStringValue(const std::string& key, const std::string& defaultVal) {
    return GetABValue(key, defaultVal);
}
bool RangersAndroidClient::GetABBoolValue(const std::string& key, bool defaultVal) {
    return GetABValue(key, defaultVal);
}
std::optional<std::string> RangersAndroidClient::GetABVersion() {
    if (!mInited) return {};
    return mRangersLogClass.CallStatic("getAbSdkVersion").Get<std::string>();
}

} // namespace Tovin
