/*
 * Registers the board's measures as a config asset type.
 */
#include "match3/board/field_board_config.h"

namespace Match3Engine {

static const Engine::RegisterConfigAsset<FieldBoardConfig> registeredFieldBoardConfig;

} // namespace Match3Engine
