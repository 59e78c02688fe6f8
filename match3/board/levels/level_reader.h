#pragma once

#include <memory>
#include <string>

#include "engine/storage/field_reader.h"
#include "match3/board/levels/level_data.h"

namespace Match3Engine {

// Levels are written as text grids; content/README.md tells how. Throws std::runtime_error for a level that
// can't be played as it is written, with the place of the fault.
std::unique_ptr<LevelData> ReadLevel(Engine::FieldReader& reader);

// A kind of element with its variant, as levels call it: "ice", "red", "monkey#1".
struct ElementName {
    ElementType type{};
    ElementSubType subType{};
    int subId = 1;
    int layers = 1;
    static ElementName Parse(const std::string& word);
};

} // namespace Match3Engine
