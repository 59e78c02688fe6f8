/*
 * Supplies default construction and destruction plus Init and Destroy hooks that do nothing.
 */
#include "match3/play/auto_play_mgr.h"

#include "engine/scene/scene_object.h"

namespace Match3Engine {

AutoPlayMgr::AutoPlayMgr() = default;
AutoPlayMgr::~AutoPlayMgr() = default;
void AutoPlayMgr::Init() {}
void AutoPlayMgr::Destroy() {}

} // namespace Match3Engine
