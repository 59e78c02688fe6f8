#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/resources/res_loader.h"
#include "framework/tables/sheets/td_app_config_table.h"

namespace Tovin {

// Keeps some sheets as new as those on the configuration server, asked at most every three hours. A
// downloaded sheet counts before the one that came with the game; settings and ads follow it at once, the
// others from the next start.
class RemoteConfigMgr final : public Object, public TSingleton<RemoteConfigMgr> {
public:
    // The setting that tells when all of them were last downloaded.
    static constexpr const char* KEY_LAST_UPDATE_TIME = "k_lpt123";

    // The listener runs once at the end, at once where no server is configured. While a check runs, a second
    // call only waits for the end of it.
    void StartChecker(Run<> listener = {});
    // One more file to be fetched with the others.
    void AddExtendConfig(std::string fileName) { m_ExtendConfigs.push_back(std::move(fileName)); }

    // Whether the sheet of applications knows a later version of this one.
    bool CheckAppHasNewVersion() const;
    // The application's download link, else its page in the store.
    void OpenAppDownloadUrl(const TDAppConfigTable::ConfigHandler* app) const;

    // A sheet that begins with "ID", which what else a server may answer doesn't, with all its cells. It may
    // have no rows, and end in empty lines or without a line end.
    static bool ConfigFileValidChecker(std::string_view bytes);

protected:
    void OnSingletonInit() override;

private:
    void OnStepFinish();
    void UpdateConfigFile();
    void UpdateRemoteAdConfig();

    static bool CheckNeedUpdateConfigFile();
    void DownloadRemoteConfigFile();
    void AddDownloadFile(const std::string& fileName);
    void OnConfigFileDownloadResult(bool result, const Ref<IRes>& res);
    void OnConfigDownloadFinish();

    std::vector<void (RemoteConfigMgr::*)()> m_CheckFuns;
    int m_CheckIndex = -1;
    bool m_IsChecking = false;
    Ref<ResLoader> m_ResLoader;
    std::vector<Run<>> m_Listeners;
    std::vector<std::string> m_ExtendConfigs;
    bool m_IsDownloadRemoteSuccess = true;
};

} // namespace Tovin
