/*
 * Looks for the root only while the field is empty, so one that is already set wins over the
 * search.
 */
#include "framework/ui/world/world_mgr.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"

namespace Tovin {

static const Engine::RegisterComponent<WorldRoot> registeredWorldRoot;

void WorldMgr::OnSingletonInit() {
    if (!m_WorldRoot) m_WorldRoot = Engine::FindComponent<WorldRoot>();
    if (!m_WorldRoot) Log::e("Failed to Find WorldRoot!");
}

} // namespace Tovin
