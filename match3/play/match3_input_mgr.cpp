#include "match3/play/match3_input_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

void Match3InputMgr::Init() {}
void Match3InputMgr::OnUpdate() {}
void Match3InputMgr::Destroy() {}
int Match3InputMgr::GetMaxMoveCount() const { return 0; }
void Match3InputMgr::AddMoveCount() {}
void Match3InputMgr::AddExtraMoveCount(int) {}
void Match3InputMgr::SetMoveCountMax() {}
void Match3InputMgr::SetClickItemController(const Item&) {}
void Match3InputMgr::ShowClickSwitchItemEffect(const Item&) {}
bool Match3InputMgr::ItemCanDrag(const Item&) const { return false; }
bool Match3InputMgr::HaveJustCreatedItem() const { return false; }
bool Match3InputMgr::IsTouchingDown() { return false; }
bool Match3InputMgr::IsTouchingUp() { return false; }
bool Match3InputMgr::IsTouching() { return false; }
bool Match3InputMgr::IsTouchUI() { return false; }
bool Match3InputMgr::IsPointerOverUIObject(int) { return false; }
Engine::Vec3 Match3InputMgr::GetMousePosition() const { return {}; }

} // namespace Match3Engine
