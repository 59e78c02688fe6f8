/*
 * Loads the app configuration on first use and hands out the game's own copy from then on. The
 * project's path is tried first, then the default one.
 */
#include "framework/core/config/app_config.h"

#include "framework/core/config/config_copy.h"
#include "framework/core/config/project_path_config.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

static const Engine::RegisterConfigAsset<AppConfig> registeredAppConfig;

AppConfig* AppConfig::Instance() {
    if (AppConfig* const held = ConfigCopy<AppConfig>::S->Get()) return held;

    const Ref<ResLoader> loader = ResLoader::Allocate("AppConfig");
    Ref<AppConfig> asset;
    if (ProjectPathConfig::S) asset = loader->LoadSync(ProjectPathConfig::S->appConfigPath()).As<AppConfig>();
    if (!asset) {
        Log::w("Not Find App Config, Will Use Default App Config.");
        loader->ReleaseAllRes();
        asset = loader->LoadSync(ProjectPathConfig::DEFAULT_APP_CONFIG_PATH).As<AppConfig>();
    }
    // The copy is made before the loader is given back, so it does not hang on the loaded asset.
    // If neither path gave one, nothing is held and the next call tries again.
    AppConfig* const copy = asset ? ConfigCopy<AppConfig>::S->Hold(*asset) : nullptr;
    if (!copy) Log::e("Not Find Default App Config File!");
    loader->Recycle2Cache();
    return copy;
}

void AppConfig::InitAppConfig() const {
    Log::i("Init[AppConfig]");
    Log::SetLevel(m_LogLevel);
}

} // namespace Tovin
