#include "match3/board/match3_engine_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

static const Engine::RegisterComponent<Match3EngineMgr> registered;

void Match3EngineMgr::LoadConfig() {}

void Match3EngineMgr::OnWake() { m_Instance = this; }

void Match3EngineMgr::OnFirstFrame() {}

void Match3EngineMgr::OnFrame() {}

void Match3EngineMgr::OnLateFrame() {}

void Match3EngineMgr::OnGone() {
    m_IsDestroying = true;
    m_Instance = nullptr;
}

} // namespace Match3Engine
