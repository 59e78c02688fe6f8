#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

enum class RemoteConfigKey { special_event = 20 };

// A key to be tested with different values. Without any allowed value it has none at all.
struct RemotePair {
    RemoteConfigKey key{};
    std::string defaultValue;
    std::vector<std::string> values; // the allowed ones

    template <class V> void Fields(V& v) {
        v("key", key);
        v("defaultValue", defaultValue);
        v("values", values);
    }
};

// The same for a sheet, whose values are keys of sheets.
struct TableRemotePair : RemotePair {
    std::string tableClassName;

    template <class V> void Fields(V& v) {
        RemotePair::Fields(v);
        v("tableClassName", tableClassName);
    }
};

// The keys under test: the built-in asset "ABRemoteConfig", loaded on first use. `S` reads as empty without
// it.
class ABRemoteKeyValueConfig final : public Engine::ConfigAsset {
public:
    static constexpr SingletonAccess<ABRemoteKeyValueConfig> S{};

    void InitSDKConfig();

    std::vector<RemotePair> keyValuePair;
    std::vector<TableRemotePair> tableRemotePair;
    // The same by the names of their keys.
    std::map<std::string, RemotePair> keyValuesMap;
    std::map<std::string, TableRemotePair> tableValuesMap;

    template <class V> void Fields(V& v) {
        v("keyValuePair", keyValuePair);
        v("tableRemotePair", tableRemotePair);
    }

private:
    friend SingletonAccess<ABRemoteKeyValueConfig>;
    static ABRemoteKeyValueConfig* Instance();
};

} // namespace Tovin
