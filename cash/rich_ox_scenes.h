#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "cash/scene_handlers.h"

namespace Tovin {

// The scenes of the cash-reward service: one handler for each row of the sheet "ox_scene", where the
// configuration wants them.
class RichOXScenes {
public:
    // Once in a run.
    void InitROXH5();
    // A key serves once, whatever the type.
    void AddSceneHandler(const std::string& key, const std::string& id, const std::string& oxSceneType,
                         int width, int height);

    using FloatScenes = std::map<std::string, std::shared_ptr<FloatSceneHandler>>;
    using DialogScenes = std::map<std::string, std::shared_ptr<DialogSceneHandler>>;
    using NativeScenes = std::map<std::string, std::shared_ptr<NativeSceneHandler>>;

    std::vector<std::shared_ptr<FloatSceneHandler>> GetAllFloatSceneHandler() const;
    std::vector<std::shared_ptr<DialogSceneHandler>> GetAllDialogSceneHandlers() const;
    std::vector<std::shared_ptr<NativeSceneHandler>> GetAllNativeSceneHandlers() const;
    // Nothing for other keys.
    std::shared_ptr<FloatSceneHandler> GetFloatSceneHandler(const std::string& sceneId) const;
    std::shared_ptr<DialogSceneHandler> GetDialogSceneHandler(const std::string& sceneId) const;
    std::shared_ptr<NativeSceneHandler> GetNativeSceneHandler(const std::string& sceneId) const;

private:
    bool roxH5Inited = false;
    FloatScenes m_FloatSceneHandlers;
    DialogScenes m_DialogSceneHandlers;
    NativeScenes m_NativeSceneHandlers;
};

} // namespace Tovin
