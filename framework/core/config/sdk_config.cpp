/*
 * Gives out the one SDKConfig in use. The first access loads the asset and stores a copy in
 * ConfigCopy, and later ones return that copy without touching the loader.
 */
#include "framework/core/config/sdk_config.h"

#include "framework/core/config/config_copy.h"
#include "framework/core/log/log.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<SDKConfig> registeredSDKConfig;

SDKConfig* SDKConfig::Instance() {
    if (SDKConfig* const held = ConfigCopy<SDKConfig>::S->Get()) return held;

    const Ref<ResLoader> loader = ResLoader::Allocate("AppConfig");
    const Ref<SDKConfig> asset = loader->LoadSync("Resources/Config/SDKConfig").As<SDKConfig>();
    // The copy is made before the loader is recycled, so the pointer returned doesn't depend on
    // the loaded asset. A missing asset leaves nothing held, and the next access tries to load
    // again.
    SDKConfig* const copy = asset ? ConfigCopy<SDKConfig>::S->Hold(*asset) : nullptr;
    if (!copy) Log::e("Not Find SDK Config, Will Use Default App Config.");
    loader->Recycle2Cache();
    return copy;
}

void SDKConfig::InitSDKConfig() const { Log::i("Init[SDKConfig]"); }

} // namespace Tovin
