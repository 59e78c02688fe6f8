/*
 * Loads the configured keys on first access, holds them through ConfigCopy for later calls, and
 * files the pairs under the names of their keys once InitSDKConfig is called.
 */
#include "framework/tables/ab_remote_key_value_config.h"

#include "engine/base/enum_name.h"
#include "framework/core/config/config_copy.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<ABRemoteKeyValueConfig> registeredABRemoteKeyValueConfig;

ABRemoteKeyValueConfig* ABRemoteKeyValueConfig::Instance() {
    if (auto* const held = ConfigCopy<ABRemoteKeyValueConfig>::S->Get()) return held;
    const Ref<ResLoader> loader = ResLoader::Allocate("ABConfigLoader");
    const auto asset = loader->LoadSync("Resources/ABRemoteConfig").As<ABRemoteKeyValueConfig>();
    auto* const copy = asset ? ConfigCopy<ABRemoteKeyValueConfig>::S->Hold(*asset) : nullptr;
    // Nothing is held after a failed load, so the next access tries again.
    if (!copy) Log::e("Not Find  ABRemoteConfig, Will Use Default Config.");
    loader->Recycle2Cache();
    return copy;
}

void ABRemoteKeyValueConfig::InitSDKConfig() {
    Log::i("Init[ABRemoteConfig]");
    // Assigning by name makes a repeated call harmless to the count: a pair replaces the one
    // before it with the same key.
    for (const RemotePair& pair : keyValuePair) keyValuesMap[Engine::EnumName(pair.key)] = pair;
    for (const TableRemotePair& pair : tableRemotePair) tableValuesMap[Engine::EnumName(pair.key)] = pair;
}

} // namespace Tovin
