/*
 * Puts one end of a teleport on a cell: a marker is copied from a prefab, placed at the cell's
 * position and tied to a new controller, which is then handed over to the cell. Init has to run
 * first, since it fills the prefabs and the parent object.
 */
#include "match3/board/fences/teleport_spawner.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/fences/teleport_controller.h"
#include "match3/board/fences/teleport_view.h"

namespace Match3Engine {

void TeleportSpawner::Init() {
    m_TeleportEnterPointPrefab = Engine::Assets::Load<SceneObject>("Prefabs/Teleport/TeleportEnterPoint");
    m_TeleportExitPointPrefab = Engine::Assets::Load<SceneObject>("Prefabs/Teleport/TeleportExitPoint");
    m_TeleportRoot = Engine::FindObject("TeleportRoot");
}

void TeleportSpawner::SpawnTeleport(const Ref<SquareController>& square, const TeleportData& data) const {
    const Ref<SceneObject> marker = Engine::Instantiate(GetPrefab(data.isTeleportEnterPoint), m_TeleportRoot);
    marker->SetPosition(square->GetPosition());
    // With the effect off the marker is still made, so the controller gets its view either way.
    marker->SetActive(data.isShowTeleportEffect);
    auto teleport = std::make_unique<TeleportController>();
    teleport->Init(square, marker->Get<TeleportView>(), data);
    square->SetTeleport(std::move(teleport));
}

} // namespace Match3Engine
