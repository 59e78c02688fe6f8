/*
 * Holds the settings for each outside service and ties every record to the adapter that reads it.
 * The shared switches sit in the base, and a service that needs keys of its own adds them in a
 * derived record. A visitor handed to Fields sees each value under its stored name, while
 * adapterClassName gives the class to make for the record.
 */
#pragma once

#include <string>

namespace Tovin {

// What every adapter to an outside service is configured by. Each kind of record names the adapter's class.
struct SDKAdapterConfig {
    // A new record is on, quiet and of priority 1 until a visitor to Fields writes other values.
    // AbstractSDKAdapter hands priority on as its score.
    bool isEnable = true;
    bool isDebugMode = false; // the service tells more than it would for players
    int priority = 1;

    virtual ~SDKAdapterConfig() = default;
    // Empty in the base, so a record that doesn't override this names no adapter.
    virtual std::string adapterClassName() const { return {}; }

    // A template can't be virtual: called through a base reference, this visits just the three
    // shared values.
    template <class V> void Fields(V& v) {
        v("isEnable", isEnable);
        v("isDebugMode", isDebugMode);
        v("priority", priority);
    }
};

// --- analytics ---

struct AppsflyerConfig : SDKAdapterConfig {
    std::string appKey;

    // Plain text that the compiler doesn't check against a class.
    std::string adapterClassName() const override { return "Tovin.AppsflyerDataAdapter"; }
    template <class V> void Fields(V& v) {
        // This Fields hides the inherited one, so without this call the shared values would not be
        // visited.
        SDKAdapterConfig::Fields(v);
        v("appKey", appKey);
    }
};
// With no Fields of its own, it is visited through the inherited one.
struct FacebookDataConfig : SDKAdapterConfig {
    std::string adapterClassName() const override { return "Tovin.FacebookDataAdapter"; }
};
struct FirebaseDataConfig : SDKAdapterConfig {
    std::string adapterClassName() const override { return "Tovin.FirebaseDataAdapter"; }
};
struct TalkingDataConfig : SDKAdapterConfig {
    std::string appId;

    std::string adapterClassName() const override { return "Tovin.TalkingDataAdapter"; }
    template <class V> void Fields(V& v) {
        SDKAdapterConfig::Fields(v);
        v("appId", appId);
    }
};
struct TTEvtConfig : SDKAdapterConfig {
    std::string adapterClassName() const override { return "Tovin.TTEvtAdapter"; }
};
struct RangersConfig : SDKAdapterConfig {
    std::string appId;
    std::string channel;

    std::string adapterClassName() const override { return "Tovin.RangersAdapter"; }
    template <class V> void Fields(V& v) {
        SDKAdapterConfig::Fields(v);
        v("appId", appId);
        v("channel", channel);
    }
};
struct EmbedSDKConfig : SDKAdapterConfig {
    std::string adapterClassName() const override { return "Tovin.EmbedSDKAdapter"; }
};

// --- ads ---

struct TaurusXAdsConfig : SDKAdapterConfig {
    std::string appIDAndroid;
    std::string appIDIos;

    std::string adapterClassName() const override { return "Tovin.TaurusXAdsAdapter"; }
    template <class V> void Fields(V& v) {
        SDKAdapterConfig::Fields(v);
        v("appIDAndroid", appIDAndroid);
        v("appIDIos", appIDIos);
    }
};

} // namespace Tovin
