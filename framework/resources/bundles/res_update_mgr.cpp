/*
 * Runs the handlers of several packages as one job. A check is started on all of them at once and
 * ends when the last has answered; an update goes through them in list order, each handler's
 * callback starting the next. m_IsUpdateing covers both, and Report ends both by clearing it and
 * calling the waiting listener. The results come from the handlers' own lists, so an update has
 * work to do only after a check has filled them.
 */
#include "framework/resources/bundles/res_update_mgr.h"

#include <algorithm>
#include <utility>

#include "framework/resources/net/www_downloader.h"

namespace Tovin {

void ResUpdateMgr::AddPackage(std::shared_ptr<const ResPackage> package, PackageListener listener) {
    if (!package) return;
    // The handler gets a copy of the pointer; the next line moves the original into the list, so
    // the order matters.
    auto handler = std::make_shared<ResPackageHandler>(package);
    m_UpdatePackageList.push_back({std::move(package), std::move(listener), std::move(handler)});
}

void ResUpdateMgr::Clear() {
    m_UpdatePackageList.clear();
    m_OnCheckUpdateListener = {};
    m_OnUpdateListener = {};
    m_IsUpdateing = false;
}

void ResUpdateMgr::Report(Listener& listener, bool result) {
    m_IsUpdateing = false;
    // The flag is down and the member emptied before the call, so the listener may start the next
    // check or update. Clearing the member afterwards would wipe out the listener that this new
    // call had just set.
    if (const Listener taken = std::exchange(listener, {})) taken(result);
}

void ResUpdateMgr::CheckUpdate(Listener listener) {
    if (m_IsUpdateing) return;
    m_IsUpdateing = true;
    m_OnCheckUpdateListener = std::move(listener);
    m_CheckFinishCount = 0;
    if (m_UpdatePackageList.empty()) return Report(m_OnCheckUpdateListener, needUpdate());
    // A copy, as the last answer's listener may change the list.
    for (const ResPackageWrap& wrap : std::vector(m_UpdatePackageList)) {
        wrap.m_Handler->CheckUpdateList([this](ResPackageHandler&) { OnPackageCheckFinish(); });
    }
}

void ResUpdateMgr::OnPackageCheckFinish() {
    // With three packages the third answer reports. The size is read anew at each answer, so the
    // list has to keep its length while a check runs.
    if (++m_CheckFinishCount == m_UpdatePackageList.size()) Report(m_OnCheckUpdateListener, needUpdate());
}

void ResUpdateMgr::StartUpdate(Listener listener) {
    if (m_IsUpdateing) return;
    m_IsUpdateing = true;
    m_OnUpdateListener = std::move(listener);
    m_UpdateIndex = -1;
    StartNextUpdate();
}

void ResUpdateMgr::StartNextUpdate() {
    // Goes on from where the last call stopped, starting at -1. If just the second of three
    // packages needs an update, 0 is skipped, 1 is started and the method returns; the callback
    // comes back, skips 2, and 3 ends the loop.
    while (++m_UpdateIndex < static_cast<int>(m_UpdatePackageList.size())) {
        const ResPackageWrap& wrap = m_UpdatePackageList[static_cast<size_t>(m_UpdateIndex)];
        if (!wrap.m_Handler->needUpdate()) continue;
        // The callback carries copies of the package and its listener, not the reference into the
        // list, which may not outlast a change to it. It goes on to the next package even if this
        // one failed.
        wrap.m_Handler->StartUpdate(
            [this, package = wrap.m_Package, onFinish = wrap.m_Listener](ResPackageHandler&) {
                if (onFinish) onFinish(*package, RES_UPDATE_EVENT_FINISH);
                StartNextUpdate();
            });
        return;
    }
    // A package that failed keeps its list of needed files, so a single failure makes the result
    // false.
    Report(m_OnUpdateListener, !needUpdate());
}

bool ResUpdateMgr::needUpdate() const {
    return std::any_of(m_UpdatePackageList.begin(), m_UpdatePackageList.end(),
                       [](const ResPackageWrap& wrap) { return wrap.m_Handler->needUpdate(); });
}

template <class T> T ResUpdateMgr::Sum(T (ResPackageHandler::*value)() const) const {
    T sum = 0;
    for (const ResPackageWrap& wrap : m_UpdatePackageList) sum += ((*wrap.m_Handler).*value)();
    return sum;
}

float ResUpdateMgr::needUpdateFileSize() const { return Sum(&ResPackageHandler::needUpdateFileSize); }
int ResUpdateMgr::needUpdateFileCount() const { return Sum(&ResPackageHandler::needUpdateFileCount); }
int ResUpdateMgr::alreadyUpdateFileCount() const { return Sum(&ResPackageHandler::alreadyUpdateFileCount); }

float ResUpdateMgr::alreadyUpdateFileSize() const {
    // The handlers add a bundle's size once it is complete; the downloader's bytes fill the gap in
    // between, so progress moves within a large file.
    return Sum(&ResPackageHandler::alreadyUpdateFileSize) +
           static_cast<float>(WWWDownloader::S->alreadyDownloadSize());
}

Ref<ResPackageHandler> ResUpdateMgr::currentUpdateHandler() const {
    // An index of -1 becomes the largest size_t and fails the range test below, as does the index
    // left behind when the list has been gone through.
    const auto index = static_cast<size_t>(m_UpdateIndex);
    return m_IsUpdateing && index < m_UpdatePackageList.size() ? m_UpdatePackageList[index].m_Handler.get()
                                                               : nullptr;
}

} // namespace Tovin
