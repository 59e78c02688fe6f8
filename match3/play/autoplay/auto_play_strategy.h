#pragma once

#include <optional>

#include "match3/play/autoplay/auto_play_combine.h"

namespace Match3Engine {

enum class AutoTestStrategy { Smart, Normal };

class IAutoPlayStrategy {
public:
    virtual ~IAutoPlayStrategy() = default;
    // Nothing when no move is left.
    virtual std::optional<AutoPlayCombine> GetNextAutoPlayCombine() = 0;
};

// Plays the first move of the best kind.
class AutoPlayDefaultStrategy final : public IAutoPlayStrategy {
public:
    std::optional<AutoPlayCombine> GetNextAutoPlayCombine() override;
};

// Plays the move with the highest score.
class AutoPlaySmartStrategy final : public IAutoPlayStrategy {
public:
    std::optional<AutoPlayCombine> GetNextAutoPlayCombine() override;
};

} // namespace Match3Engine
