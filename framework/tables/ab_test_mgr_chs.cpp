/*
 * Looks up values in a map that is filled once, when the singleton starts, from the remote key
 * configuration. Without that configuration the map stays empty.
 */
#include "framework/tables/ab_test_mgr_chs.h"

#include "framework/core/log/log.h"
#include "framework/tables/ab_remote_key_value_config.h"

namespace Tovin {

void ABTestMgr_CHS::OnSingletonInit() {
    Log::i("ABTestMgr_CHS init");
    const auto config = ABRemoteKeyValueConfig::S.Get();
    if (!config) return;
    // Has to come first, as it fills the two maps read below.
    config->InitSDKConfig();
    const auto add = [this](const auto& pairs) {
        for (const auto& [key, pair] : pairs) m_DataMap[key] = pair.values.empty() ? "" : pair.defaultValue;
    };
    // The sheets' values go in second, so they win where a key is in both maps.
    add(config->keyValuesMap);
    add(config->tableValuesMap);
}

std::string ABTestMgr_CHS::GetValueString(const std::string& key) const {
    const auto found = m_DataMap.find(key);
    if (found != m_DataMap.end()) return found->second;
    Log::i("not contain this key: " + key);
    return {};
}

Engine::Routine ABTestMgr_CHS::CheckABRemoteInit(Run<bool> callback) {
    callback(true);
    co_await Engine::NextFrame();
}

} // namespace Tovin
