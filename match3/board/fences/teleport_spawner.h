/*
 * Declares the maker of teleport ends, which picks between an enter and an exit prefab by the flag
 * in each record. The three references stay empty until Init, and SpawnTeleport, being const, only
 * reads them. Nothing happens per frame.
 */
#pragma once

#include "engine/scene/component.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;
struct TeleportData;

class TeleportSpawner final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override {}

    Ref<SceneObject> GetPrefab(bool isEnterPoint) const {
        return isEnterPoint ? m_TeleportEnterPointPrefab : m_TeleportExitPointPrefab;
    }
    // Marks the cell and gives it its end of the teleport.
    void SpawnTeleport(const Ref<SquareController>& square, const TeleportData& data) const;

private:
    Ref<SceneObject> m_TeleportEnterPointPrefab;
    Ref<SceneObject> m_TeleportExitPointPrefab;
    Ref<SceneObject> m_TeleportRoot;
};

} // namespace Match3Engine
