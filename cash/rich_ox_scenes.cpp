/*
 * Builds the scene handlers from the table and hands them out by key. InitROXH5 starts the H5
 * service, passes each row to AddSceneHandler, which files it by type in one of three maps, and
 * then announces that the scenes are there. The getters read those maps and share ownership of the
 * handlers with the caller; while a map is empty they give an empty list or a null pointer.
 */
#include "cash/rich_ox_scenes.h"

#include "cash/h5_share_callback.h"
#include "cash/ox_event_id.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/tables/sheets/td_ox_scene_table.h"

namespace Tovin {
namespace {

template <class Handlers> auto AllOf(const Handlers& handlers) {
    std::vector<typename Handlers::mapped_type> all;
    for (const auto& [key, handler] : handlers) all.push_back(handler);
    return all;
}
// Both arms of the conditional become the shared_ptr type, so an unknown key gives a null pointer,
// and the lookup inserts nothing, as operator[] would.
template <class Handlers> auto Find(const Handlers& handlers, const std::string& key) {
    const auto found = handlers.find(key);
    return found == handlers.end() ? nullptr : found->second;
}

} // namespace

void RichOXScenes::InitROXH5() {
    // While the configuration disables the scenes the flag stays false, so a later call checks
    // again.
    if (roxH5Inited || !SDKConfig::S->richOXConfig.roxH5Config.enable) return;
    roxH5Inited = true;
    // Comes before the rows, because dialog and native handlers start loading as they are built.
    Outside::H5Manager::Start();
    for (const auto& row : TDOxSceneTable::dataList())
        AddSceneHandler(row->key, row->iDAndroid, row->oXSceneType, row->width, row->height);
    Outside::H5Manager::SetShareReceiver(H5ShareCallback::Make());
    // Sent last, so that listeners find the maps filled.
    EventSystem::S->Send(OXEventID::OnRichOXH5Inited);
}

void RichOXScenes::AddSceneHandler(const std::string& key, const std::string& id,
                                   const std::string& oxSceneType, int width, int height) {
    Log::i("QXN:添加Scene:" + key + "  " + id + "   " + oxSceneType);
    if (key.empty() || id.empty()) return;
    // All three maps are checked: a key filed as FloatScene is refused as DialogScene too, and the
    // first handler stays.
    if (m_FloatSceneHandlers.contains(key) || m_DialogSceneHandlers.contains(key) ||
        m_NativeSceneHandlers.contains(key))
        return Log::w("ox_scene already contains key " + key);

    if (oxSceneType == "FloatScene")
        m_FloatSceneHandlers[key] = std::make_shared<FloatSceneHandler>(key, id, width, height);
    else if (oxSceneType == "DialogScene")
        m_DialogSceneHandlers[key] = std::make_shared<DialogSceneHandler>(key, id);
    else if (oxSceneType == "NativeScene")
        m_NativeSceneHandlers[key] = std::make_shared<NativeSceneHandler>(key, id);
    else Log::w("ox_scene {0} is of no known type: {1}", key, oxSceneType);
}

std::vector<std::shared_ptr<FloatSceneHandler>> RichOXScenes::GetAllFloatSceneHandler() const {
    return AllOf(m_FloatSceneHandlers);
}
std::vector<std::shared_ptr<DialogSceneHandler>> RichOXScenes::GetAllDialogSceneHandlers() const {
    return AllOf(m_DialogSceneHandlers);
}
std::vector<std::shared_ptr<NativeSceneHandler>> RichOXScenes::GetAllNativeSceneHandlers() const {
    return AllOf(m_NativeSceneHandlers);
}

// sceneId is the row's key, not the id given to the service.
std::shared_ptr<FloatSceneHandler> RichOXScenes::GetFloatSceneHandler(const std::string& sceneId) const {
    return Find(m_FloatSceneHandlers, sceneId);
}
std::shared_ptr<DialogSceneHandler> RichOXScenes::GetDialogSceneHandler(const std::string& sceneId) const {
    return Find(m_DialogSceneHandlers, sceneId);
}
std::shared_ptr<NativeSceneHandler> RichOXScenes::GetNativeSceneHandler(const std::string& sceneId) const {
    Log::e("m_NativeSceneHandlers{0}", m_NativeSceneHandlers.contains(sceneId));
    return Find(m_NativeSceneHandlers, sceneId);
}

} // namespace Tovin
