/*
 * Treats the vector of bombs as a set: adding skips what is already there, and removing drops
 * every copy or, without one, does nothing.
 */
#include "match3/play/difficulty_adjust_data.h"

#include <algorithm>

namespace Match3Engine {

bool SpawnBombStrategy::IsBombSelected(ElementSubType bomb) const {
    return std::find(bombTypeList.begin(), bombTypeList.end(), bomb) != bombTypeList.end();
}
void SpawnBombStrategy::AddBomb(ElementSubType bomb) {
    if (!IsBombSelected(bomb)) bombTypeList.push_back(bomb);
}
void SpawnBombStrategy::RemoveBomb(ElementSubType bomb) { std::erase(bombTypeList, bomb); }

} // namespace Match3Engine
