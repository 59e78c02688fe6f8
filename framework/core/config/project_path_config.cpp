/*
 * Loads the project's path settings once and builds asset bundle paths from them. Instance keeps
 * the loaded asset itself, not a copy, until Reset lets it go. The path methods join their parts
 * without adding a separator, so the parts must bring their own slashes.
 */
#include "framework/core/config/project_path_config.h"

#include <string_view>

#include "engine/assets/assets.h"
#include "engine/base/application.h"
#include "framework/core/log/log.h"
#include "framework/resources/file_path.h"

namespace Tovin {

using Engine::Assets;

static const Engine::RegisterConfigAsset<ProjectPathConfig> registeredProjectPathConfig;

Ref<ProjectPathConfig> ProjectPathConfig::s_Instance;

// With both files absent it returns null and keeps nothing, so the next call tries both again.
ProjectPathConfig* ProjectPathConfig::Instance() {
    if (s_Instance) return s_Instance.Get();
    s_Instance = Assets::Load<ProjectPathConfig>(ResourcesPath2Path(PROJECT_CONFIG_PATH));
    if (s_Instance) return s_Instance.Get();
    Log::w("Not Find Project Config File, Try Load Default Config.");
    s_Instance = Assets::Load<ProjectPathConfig>(ResourcesPath2Path(DEFAULT_PROJECT_CONFIG_PATH));
    if (!s_Instance) Log::e("Not Find Default Project Config File!");
    return s_Instance.Get();
}

void ProjectPathConfig::Reset() {
    // Unload needs the reference, so it comes before the reset. The next Instance call loads anew.
    Assets::Unload(s_Instance);
    s_Instance.Reset();
}

std::string ProjectPathConfig::ResourcesPath2Path(const std::string& path) {
    // Cuts ten characters without comparing them, so "Resources/Config/A" becomes "Config/A". The
    // path must begin with that folder.
    return path.substr(std::string_view("Resources/").size());
}

std::string ProjectPathConfig::absExportRootFolder() const {
    return FilePath::streamingAssetsPath() + m_ABRelativePath;
}

std::string ProjectPathConfig::projectToolsFolder() const {
    return Engine::Application::PackageFile() + m_ProjectToolsFolder;
}

std::string ProjectPathConfig::AssetBundleUrl2Name(std::string url) const {
    const std::string folder = absExportRootFolder();
    // Takes out the export folder wherever it occurs: with "/data/ab/" as the folder,
    // "/data/ab/ui/main" becomes "ui/main". A text without it comes back unchanged.
    for (size_t at; (at = url.find(folder)) != url.npos;) url.erase(at, folder.size());
    return url;
}

std::string ProjectPathConfig::AssetBundleName2Url(const std::string& name) const {
    return FilePath::GetResPathInPersistentOrStream(m_ABRelativePath + name);
}

std::string ProjectPathConfig::AssetBundleName2InnerUrl(const std::string& name) const {
    return absExportRootFolder() + name;
}

std::string ProjectPathConfig::AssetBundleName2ExterUrl(const std::string& name) const {
    return FilePath::persistentDataPath4Res() + m_ABRelativePath + name;
}

} // namespace Tovin
