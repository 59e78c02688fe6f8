/*
 * Joins a fence's record to its view, and on release destroys the scene object that the view
 * stands on.
 */
#include "match3/board/fences/fence_controller.h"

#include "engine/scene/scene_object.h"
#include "match3/board/fences/fence_view.h"

namespace Match3Engine {

void FenceController::Init(const Ref<Match3Engine::FenceView>& view, const FenceItem& record) {
    m_FenceView = view;
    m_FenceModel.Init(record);
    // Comes last, so the view gets a controller that already has its record.
    view->Init(this);
}

void FenceController::Release() {
    if (m_FenceView) Engine::Destroy(Ref<SceneObject>(&m_FenceView->Node()));
}

} // namespace Match3Engine
