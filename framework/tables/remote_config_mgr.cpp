/*
 * Fetches config sheets from the server and tells the listeners when the check is over.
 * StartChecker begins a chain of steps: each leads to OnStepFinish, at once or from a callback,
 * and that starts the next step or closes the check. The first step downloads the sheets if the
 * last full success is old enough, the second only lets time pass. The time is stored, and two
 * tables are read again, only when no file of the pass has failed.
 */
#include "framework/tables/remote_config_mgr.h"

#include "engine/base/application.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "framework/core/config/app_config.h"
#include "framework/core/config/project_path_config.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/time_helper.h"
#include "framework/core/time/timer.h"
#include "framework/resources/bundles/hot_update_res.h"
#include "framework/resources/bundles/res_package_handler.h"
#include "framework/resources/file_mgr.h"
#include "framework/resources/file_path.h"
#include "framework/resources/res_mgr.h"
#include "framework/tables/sheets/td_ad_config_table.h"
#include "framework/tables/sheets/td_remote_config_table.h"
#include "framework/tables/table_mgr.h"

namespace Tovin {
namespace {

// 3 * 60 * 60, so three hours. The test is a strict "greater": at exactly 10800 seconds nothing is
// downloaded yet.
constexpr int64_t kUpdateInterval = 10800; // seconds

// Address reads both singletons without a test of its own, so it may run only where this was true.
bool IsServerKnown() {
    return AppConfig::S && AppConfig::S->isResUpdateActive() && !AppConfig::S->resServerUrl().empty() &&
           SDKConfig::S;
}

std::string Address(const std::string& relativePath) {
    std::string folder =
        AppConfig::S->resServerUrl() + "/" + std::string(Helper::Trim(SDKConfig::S->bundleID()));
    const std::string_view version = Helper::Trim(AppConfig::S->resUpdateVersion());
    // With the server URL "b", bundle ID "app" and version "1.2", x.txt is at b/app/1.2/x.txt;
    // with a blank version it is at b/app/x.txt, without a double slash.
    if (!version.empty()) folder.append("/").append(version);
    return folder + "/" + relativePath;
}

// Whether the new sheet has the column that the one it replaces begins with: that of the keys.
bool HasSameKeys(const std::string& relativePath, std::string_view newSheet) {
    if (!FileMgr::S->FileExists(relativePath)) return true;
    try {
        const DataStreamReader old(FileMgr::S->ReadSync(relativePath));
        if (old.GetSchemeName().empty()) return true;
        const std::string_view key = old.GetSchemeName().front();
        if (DataStreamReader(DataStreamReader::WithOneLineEnd(newSheet)).HasColumn(key)) return true;
        Log::w("Refused a downloaded sheet: {0} has no column {1}", relativePath, key);
        return false;
    } catch (const SheetError&) {
        return true; // whatever comes is better than that one
    }
}

// "1.10" is later than "1.9" and the same as "1.10.0".
std::vector<int> VersionNumbers(const std::string& version) {
    // "1.10" gives {1, 10} and "1.9" gives {1, 9}. Vectors compare number by number, so 10 beats
    // 9, where text would put "1.10" first.
    std::vector<int> numbers = Helper::String2ListInt(version, ".");
    while (!numbers.empty() && numbers.back() == 0) numbers.pop_back();
    return numbers;
}

} // namespace

void RemoteConfigMgr::OnSingletonInit() {
    m_ResLoader = ResLoader::Allocate("RemoteConfig");
    m_CheckFuns = {&RemoteConfigMgr::UpdateConfigFile, &RemoteConfigMgr::UpdateRemoteAdConfig};
}

void RemoteConfigMgr::StartChecker(Run<> listener) {
    if (m_IsChecking) {
        m_Listeners.push_back(std::move(listener));
        return;
    }
    if (IsServerKnown()) {
        m_Listeners.push_back(std::move(listener));
        m_IsChecking = true;
        // OnStepFinish counts up before it looks, so -1 makes step 0 the first.
        m_CheckIndex = -1;
        OnStepFinish();
    } else {
        listener();
    }
    ServicesAbove::Analysis().CheckRemoteConfig();
}

void RemoteConfigMgr::OnStepFinish() {
    if (++m_CheckIndex < static_cast<int>(m_CheckFuns.size()))
        return (this->*m_CheckFuns[static_cast<size_t>(m_CheckIndex)])();
    m_IsChecking = false;
    // The flag is cleared and the list emptied before the calls, so a listener may call
    // StartChecker again: what it adds belongs to the next check and doesn't disturb this loop.
    for (const Run<>& listener : std::exchange(m_Listeners, {})) listener();
    Log::i("Config Update Finish.");
    ServicesAbove::Analysis().CheckRemoteConfig();
}

void RemoteConfigMgr::UpdateConfigFile() {
    // Either way has to lead to OnStepFinish, the download by OnConfigDownloadFinish. Otherwise
    // m_IsChecking would stay true and later listeners would only pile up.
    if (CheckNeedUpdateConfigFile()) DownloadRemoteConfigFile();
    else OnStepFinish();
}

void RemoteConfigMgr::UpdateRemoteAdConfig() {
    constexpr int kRuns = 3;
    const auto onRun = [this](int count) {
        // Going on at each run would advance the chain three times.
        if (count == kRuns) OnStepFinish();
    };
    Timer::S->Post2Scale(onRun, 3.0f, kRuns);
}

bool RemoteConfigMgr::CheckNeedUpdateConfigFile() {
    return TimeHelper::PassSecond(Engine::Settings::GetText(KEY_LAST_UPDATE_TIME)) > kUpdateInterval;
}

void RemoteConfigMgr::DownloadRemoteConfigFile() {
    // What an earlier pass has loaded would count as loaded in this one.
    m_ResLoader->ReleaseAllRes();
    for (const char* fileName : {"app_config.txt", "remote_config.txt", "ad_config.txt"})
        AddDownloadFile(fileName);
    for (const std::string& fileName : m_ExtendConfigs) AddDownloadFile(fileName);
    // Set before loading starts, as a failed file clears it and no good one sets it again.
    m_IsDownloadRemoteSuccess = true;
    m_ResLoader->LoadAsync(Bind<&RemoteConfigMgr::OnConfigDownloadFinish>(this));
}

void RemoteConfigMgr::AddDownloadFile(const std::string& fileName) {
    const std::string name = ResPackageHandler::AssetName2ResName(fileName);
    m_ResLoader->Add2Load(name, Bind<&RemoteConfigMgr::OnConfigFileDownloadResult>(this));
    const Ref<HotUpdateRes> res = ResMgr::S->GetRes<HotUpdateRes>(name);
    if (!res) return;
    const std::string relativePath = ProjectPathConfig::TABLE_FOLDER + fileName;
    const auto check = [relativePath](std::string_view sheet) {
        // The cells are checked first because HasSameKeys answers true to any SheetError, also to
        // one from the new sheet.
        return ConfigFileValidChecker(sheet) && HasSameKeys(relativePath, sheet);
    };
    res->SetUpdateInfo(FilePath::persistentDataPath4Res() + relativePath, Address(relativePath), 1000, check);
}

void RemoteConfigMgr::OnConfigFileDownloadResult(bool result, const Ref<IRes>& res) {
    if (result) {
        const std::string file = res.As<HotUpdateRes>()->localResPath();
        const std::string sheet = Engine::Files::ReadWhole(file).value_or("");
        if (const std::string tidy = DataStreamReader::WithOneLineEnd(sheet); tidy != sheet)
            Engine::Files::WriteWhole(file, tidy);
        Log::i("Update Config Success:" + res->name());
    } else {
        m_IsDownloadRemoteSuccess = false;
        Log::w("Update Config Error:" + res->name());
    }
}

void RemoteConfigMgr::OnConfigDownloadFinish() {
    if (m_IsDownloadRemoteSuccess) {
        Engine::Settings::SetText(KEY_LAST_UPDATE_TIME, std::to_string(DateTime::Now().ticks));
        // Handed to ReadAll instead of called here, so that the ads aren't set up again from the
        // rows before the download.
        const auto onRead = [] { ServicesAbove::Ads().ReInitAllAdData(); };
        ResMgr::S->PostIEnumerator(
            TableMgr::S->ReadAll({TDRemoteConfigTable::metaData(), TDAdConfigTable::metaData()}, onRead));
    }
    OnStepFinish();
}

bool RemoteConfigMgr::ConfigFileValidChecker(std::string_view bytes) {
    constexpr std::string_view kByteOrderMark = "\xEF\xBB\xBF";
    const bool isMarked = bytes.starts_with(kByteOrderMark);
    // A mark takes three bytes, so "ID" is looked for at 3, or else at 0. An empty answer fails
    // here.
    if (!bytes.substr(isMarked ? kByteOrderMark.size() : 0).starts_with("ID")) return false;
    try {
        DataStreamReader::CheckCells(DataStreamReader::WithOneLineEnd(bytes));
        return true;
    } catch (const SheetError& error) {
        Log::w("Refused a downloaded sheet: {0}", error.what());
        return false;
    }
}

bool RemoteConfigMgr::CheckAppHasNewVersion() const {
    const auto* const app = TDAppConfigTable::GetConfigHandler(Engine::Application::Identifier());
    // No row for this application means no new version. "1.2" in the sheet isn't later than a
    // running "1.2.0", as both become {1, 2}.
    return app && VersionNumbers(app->version()) > VersionNumbers(Engine::Application::Version());
}

void RemoteConfigMgr::OpenAppDownloadUrl(const TDAppConfigTable::ConfigHandler* app) const {
    if (!app) return;
    const std::string link = app->download_url();
    if (link.empty()) ServicesAbove::OpenMarketDownloadPage(app->identifier);
    else CustomExtensions::OpenWebLink(link);
}

} // namespace Tovin
