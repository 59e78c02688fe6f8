#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "framework/resources/bundles/asset_data.h"
#include "framework/resources/bundles/asset_data_table.h"
#include "framework/resources/bundles/res_package.h"
#include "framework/resources/bundles/res_update_record.h"
#include "framework/resources/net/www_downloader.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// Brings one package of asset bundles up to date: CheckUpdateList finds out what is missing or older than on
// the server, StartUpdate fetches it. One thing at a time; each calls back once at its end.
class ResPackageHandler : public Object {
public:
    using Listener = std::function<void(ResPackageHandler& handler)>;

    explicit ResPackageHandler(std::shared_ptr<const ResPackage> package) : m_Package(std::move(package)) {}
    ~ResPackageHandler() override;

    // The resource that downloads a file or an asset of that name.
    static std::string AssetName2ResName(const std::string& name);

    void CheckUpdateList(Listener callback);
    void StartUpdate(Listener callback);
    // The whole package in one archive, and its way into the resources folder.
    void DownloadPackage(Listener callback);
    void UnZipPackage();

    // The bundles that the remote table no longer has.
    static std::vector<ABUnit> CalculateDeleteList(const AssetDataTable& localTable,
                                                   const AssetDataTable& remoteTable);

    const ResPackage& package() const { return *m_Package; }
    bool updateResult() const { return m_UpdateResult; }
    bool needUpdate() const { return !m_NeedUpdateFileList.empty(); }
    int needUpdateFileCount() const { return m_NeedUpdateFileCount; }
    float needUpdateFileSize() const { return m_NeedUpdateFileSize; }
    int alreadyUpdateFileCount() const { return m_AlreadyUpdateFileCount; }
    float alreadyUpdateFileSize() const { return m_AlreadyUpdateFileSize; }
    const std::string& currentUpdateFile() const;

    void Dump() const;

private:
    // False, and logged, while something else is under way.
    bool TakeLoader();
    void ReleaseLoader();
    void Add2Load(const std::string& name, ResListener listener, const std::string& localPath,
                  const std::string& url, int fileSize, OnDownloadValidCheck checker = {});

    void OnRemoteABConfigDownloadFinish(bool result, const Ref<IRes>& res);
    void CompareTables();
    void DownloadBundles(const std::vector<ABUnit>& bundles);
    void OnResUpdateFinish(bool result, const Ref<IRes>& res);
    void OnPackageUpdateFinish();
    void OnFailedStartTimeReach(int count);
    void FinishUpdate(bool result);

    // Failed bundles are tried again a few times before the update counts as failed.
    static constexpr int kMaxRetries = 3;
    static constexpr float kRetryPause = 5;

    std::shared_ptr<const ResPackage> m_Package;
    bool m_UpdateResult = false;
    std::vector<ABUnit> m_NeedUpdateFileList;
    std::map<std::string, ABUnit> m_UpdateUnitMap; // by resource name
    std::vector<ABUnit> m_UpdateFailedList;
    Ref<ResLoader> m_Loader; // while something is under way
    Listener m_CheckListener, m_DownloadListener, m_UpdateListener;
    std::unique_ptr<ResUpdateRecord> m_Record;
    int m_RetryCount = 0;
    int m_RetryTimer = 0;
    float m_NeedUpdateFileSize = 0;
    int m_NeedUpdateFileCount = 0;
    float m_AlreadyUpdateFileSize = 0;
    int m_AlreadyUpdateFileCount = 0;
};

} // namespace Tovin
