#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/resources/bundles/res_package_handler.h"

namespace Tovin {

// Not used by the game yet.
// Brings packages of asset bundles up to date, one after the other.
class ResUpdateMgr : public TSingleton<ResUpdateMgr> {
public:
    static constexpr int RES_UPDATE_EVENT_FINISH = 1;
    using PackageListener = std::function<void(const ResPackage& package, int eventID)>;
    using Listener = std::function<void(bool)>;

    // The listener hears when the package's update has ended.
    void AddPackage(std::shared_ptr<const ResPackage> package, PackageListener listener = {});
    // Tells whether anything needs an update.
    void CheckUpdate(Listener listener);
    // Tells whether everything is up to date now. Both are ignored while one of them runs.
    void StartUpdate(Listener listener);
    void Clear();

    bool isUpdateing() const { return m_IsUpdateing; }
    bool needUpdate() const;
    float needUpdateFileSize() const;
    int needUpdateFileCount() const;
    // With what has arrived of the file on its way.
    float alreadyUpdateFileSize() const;
    int alreadyUpdateFileCount() const;
    // Nothing unless an update runs.
    Ref<ResPackageHandler> currentUpdateHandler() const;

private:
    struct ResPackageWrap {
        std::shared_ptr<const ResPackage> m_Package;
        PackageListener m_Listener;
        std::shared_ptr<ResPackageHandler> m_Handler;
    };

    void OnPackageCheckFinish();
    void StartNextUpdate();
    void Report(Listener& listener, bool result);
    template <class T> T Sum(T (ResPackageHandler::*value)() const) const;

    std::vector<ResPackageWrap> m_UpdatePackageList;
    Listener m_OnCheckUpdateListener, m_OnUpdateListener;
    size_t m_CheckFinishCount = 0;
    int m_UpdateIndex = -1;
    bool m_IsUpdateing = false;
};

} // namespace Tovin
