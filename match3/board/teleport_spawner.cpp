/*
 * Does nothing in either call: both bodies are empty.
 */
#include "match3/board/teleport_spawner.h"

#include "match3/board/square_controller.h"

namespace Match3Engine {

void TeleportSpawner::Init() {}
void TeleportSpawner::SpawnTeleport(const Ref<SquareController>&, const TeleportData&) const {}

} // namespace Match3Engine
