#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/explosions.h"

namespace Match3Engine {

// Lets explosions go off, one group after the other. Each spreads from its centre ring by ring, and bonus
// pieces that it reaches add explosions of their own.
class ExplosionPipelineMgr final : public Component, public IMatch3Mgr {
public:
    using Squares = std::vector<Ref<SquareController>>;

    // Ignored while one of that type at that place is waiting, and for 0.8 s after it went off.
    void AddExplosion(ExplosionType type, Vector2Int centerCoord, DestroyReason reason, float delay = 0);
    // In order, but before those that wait at least a second longer. The one whose turn it is stays first.
    void AddExplosion(Explosions explosions);
    bool IsExplosionAlreadyInList(ExplosionType type, Vector2Int centerCoord) const;
    static void HandleExplosions(const Explosions& explosions);

    static ExplosionSquareDataSeparatedByHorizontalAndVertical GetAllSquareInExplosionRange(
        ExplosionType type, Vector2Int centerCoord);
    static Squares GetSquareInBombExplosionRange(ExplosionType type, Vector2Int centerCoord);

    // Bonus pieces that a match has just made are out of danger until the next explosion, swap or skill. This
    // ends it.
    static void SetAllBombIngnoreDestroyFalse();

    // Whether a piece of that kind explodes, and how when it is alone.
    static bool IsExplosionType(ElementSubType subType);
    static ExplosionType GetExplosionType(ElementSubType subType);
    static bool IsOriginExplosionType(ExplosionType type);

    void Init() override {}
    void OnUpdate() override;
    void Destroy() override {}

private:
    struct CachedExplosions {
        Explosions explosions;
        float cachedTime = 0;
    };

    static void HandleExplosion(const ExplosionItem& explosion);
    static void DestroyElementWithDelay(const ExplosionItem& explosion, Squares squares, float extraDelay);
    static void ShakeSquares(const ExplosionItem& explosion, const Squares& range);

    std::vector<Explosions> m_ExplosionsList;
    bool m_IsFirstCurrent = false; // the first one's turn has come
    double m_StartTime = 0;        // since then
    std::vector<CachedExplosions> m_CachedExplosionsList;
};

} // namespace Match3Engine
