#pragma once

#include <string>

#include "engine/assets/config_asset.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// Where the project keeps its files: the built-in asset "Config/ProjectConfig", loaded on first use. `S`
// reads as empty where neither that nor the default one is there.
class ProjectPathConfig : public Engine::ConfigAsset {
public:
    static constexpr const char* PROJECT_CONFIG_PATH = "Resources/Config/ProjectConfig";
    static constexpr const char* DEFAULT_PROJECT_CONFIG_PATH = "Resources/Config/DefaultProjectConfig";
    static constexpr const char* DEFAULT_APP_CONFIG_PATH = "Resources/Config/DefaultAppConfig";
    static constexpr const char* DEFAULT_TABLE_EXPORT_PATH = "StreamingAssets/config";

    // Where the game reads its sheets.
    static constexpr const char* TABLE_FOLDER = "config/";

    static constexpr SingletonAccess<ProjectPathConfig> S{};
    // Unloads it; the next use loads it anew.
    static void Reset();

    const std::string& appConfigPath() const { return m_AppConfigPath; }
    const std::string& uiRootPath() const { return m_UIRootPath; }
    const std::string& tableFolder() const { return m_TableFolder; }
    // The folder of the asset bundles, in the package as among the downloaded files.
    const std::string& abRelativePath() const { return m_ABRelativePath; }
    // The name of the files that tell what lies in the bundles.
    const std::string& abConfigfileName() const { return m_ExportABConfigFile; }

    // Without "Resources/".
    static std::string ResourcesPath2Path(const std::string& path);
    std::string AssetBundleUrl2Name(std::string url) const;
    // The downloaded bundle if there is one, else that in the package.
    std::string AssetBundleName2Url(const std::string& name) const;
    // That in the package.
    std::string AssetBundleName2InnerUrl(const std::string& name) const;
    // Where it lies, or would lie, once downloaded.
    std::string AssetBundleName2ExterUrl(const std::string& name) const;

    // Where bundles are built to, within the project and in full.
    std::string exportRootFolder() const { return "StreamingAssets/" + m_ABRelativePath; }
    std::string absExportRootFolder() const;
    // The programs that make code and texts from the sheets, for those who work on the game.
    std::string projectToolsFolder() const;
    const std::string& buildProtoCSharpWinShell() const { return m_BuildProtoCSharpWinShell; }
    const std::string& buildCSharpWinShell() const { return m_BuildCSharpWinShell; }
    const std::string& buildTxtDataWinShell() const { return m_BuildTxtDataWinShell; }
    const std::string& buildLrgDataWinShell() const { return m_BuildLrgDataWinShell; }
    const std::string& buildCSharpLinuxShell() const { return m_BuildCSharpLinuxShell; }
    const std::string& buildTxtDataLinuxShell() const { return m_BuildTxtDataLinuxShell; }
    const std::string& buildTxtDataUnixShell() const { return m_BuildTxtDataUnixShell; }
    const std::string& buildLrgDataLinuxShell() const { return m_BuildLrgDataLinuxShell; }

    template <class V> void Fields(V& v) {
        v("m_AppConfigPath", m_AppConfigPath);
        v("m_UIRootPath", m_UIRootPath);
        v("m_ABRelativePath", m_ABRelativePath);
        v("m_ExportABConfigFile", m_ExportABConfigFile);
        v("m_TableFolder", m_TableFolder);
        v("m_BuildProtoCSharpWinShell", m_BuildProtoCSharpWinShell);
        v("m_BuildCSharpWinShell", m_BuildCSharpWinShell);
        v("m_BuildTxtDataWinShell", m_BuildTxtDataWinShell);
        v("m_BuildLrgDataWinShell", m_BuildLrgDataWinShell);
        v("m_BuildCSharpLinuxShell", m_BuildCSharpLinuxShell);
        v("m_BuildTxtDataLinuxShell", m_BuildTxtDataLinuxShell);
        v("m_BuildTxtDataUnixShell", m_BuildTxtDataUnixShell);
        v("m_BuildLrgDataLinuxShell", m_BuildLrgDataLinuxShell);
        v("m_ProjectToolsFolder", m_ProjectToolsFolder);
    }

private:
    friend SingletonAccess<ProjectPathConfig>;
    static ProjectPathConfig* Instance();
    static Ref<ProjectPathConfig> s_Instance;

    std::string m_AppConfigPath = "Resources/Config/AppConfig";
    std::string m_UIRootPath = "Resources/UI/UIRoot";
    std::string m_ABRelativePath = "Assets/";
    std::string m_ExportABConfigFile = "asset_bindle_config.bin";
    std::string m_TableFolder = TABLE_FOLDER;
    std::string m_BuildProtoCSharpWinShell = "proto/output_proto_csharp.bat";
    std::string m_BuildCSharpWinShell = "table/output_code_csharp.bat";
    std::string m_BuildTxtDataWinShell = "table/output_txt.bat";
    std::string m_BuildLrgDataWinShell = "table/output_xc.bat";
    std::string m_BuildCSharpLinuxShell = "table/output_code_csharp.sh";
    std::string m_BuildTxtDataLinuxShell = "table/output_txt.sh";
    std::string m_BuildTxtDataUnixShell = "table/output_txt_unix.sh";
    std::string m_BuildLrgDataLinuxShell = "table/output_xc.sh";
    std::string m_ProjectToolsFolder = "/../../../Tools/";
};

} // namespace Tovin
