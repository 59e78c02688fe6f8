#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "framework/core/maths/int_vectors.h"
#include "framework/core/types.h"

namespace Match3Engine {

enum class ElementSubType : int;
enum class ExplosionType : int;
class ElementController;
class ElementItemController;
class SquareController;

// What a move does.
enum class CombineResult { MatchClear, MatchClearAndBonus, UmbrellaClear, TriggerExplosion };

// A move that would do something, and how much the bot thinks of it.
struct AutoPlayCombine {
    using Item = Engine::Ref<ElementItemController>;
    using Squares = std::vector<Engine::Ref<SquareController>>;

    Item nextSwitchingItem; // moves
    Item nextSwitchedItem;  // makes room; the same one where a bomb is tapped
    Engine::Ref<SquareController> nextSwitchedItemSquare;
    std::vector<Item> combineItems; // all pieces that take part, the moving one first
    int matchColor = -1;
    Engine::Vec3 switchDir{0, 0, 0}; // of the moving piece, in the world
    CombineResult combineResult = CombineResult::MatchClear;
    ExplosionType explosionType{};
    ElementSubType bonusType{}; // the piece that it makes
    float score = 0;

    // --- how the bot judges it; writes nothing but the cells' own scores ---

    float GetScore() const;
    void CalculateScore() { score = GetScore(); }
    // The cells that the move would change.
    Squares GetImpactedSquareList() const;
    // What stands beside the matched cells and is hit with them.
    Squares GetMatchRangeClearSquareList(const Squares& matched) const;

    // Those of the cells that count for one reason or another.
    static Squares GetUmbrellaPowSquareList(const Squares& impacted);
    static Squares GetImpactedBlockSquareList(const Squares& impacted);
    static Squares GetImpactedTargetCount(const Squares& impacted);
    static Squares GetImpactedAssistObjCount(const Squares& impacted);
    Squares GetUnderDrinksObjCount(const Squares& impacted) const;
    static Squares GetUnderPresetWithTargetObjCount(const Squares& impacted);
    // Takes what it returns out of the list.
    static Squares GetInRange8Count(Squares& impacted);
    static Squares GetInRange16Count(Squares impacted);

    static float GetCombineBombScore(ElementSubType bonus);
    static float GetToExitMinDistance(Tovin::Vector2Int from);
    static int GetCurTargetCount();
    static bool IsTargetOrAssistObj(ElementSubType kind, int subId);
    static bool IsAssistElement(ElementSubType kind);
    static bool IsBlockElement(const Engine::Ref<ElementController>& element);

private:
    float GetDrinkToExitScore() const;
    static float GetInRangeScore(Squares impacted);
};

} // namespace Match3Engine
