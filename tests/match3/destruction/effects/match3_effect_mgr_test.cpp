/*
 * Checks what the effect manager spawns: which template it picks, how long an explosion holds the
 * board, and when effects disappear again. The fixture writes the start and end events into one
 * string, while Shown searches the scenes for active nodes named after a pool. Tests play a small
 * board, ask for effects, step time and compare these strings or the effects' names and positions.
 * The trail test starts its effect itself and waits for the callback.
 */
#include "match3/destruction/effects/match3_effect_mgr.h"

#include "engine/assets/assets.h"
#include "framework/core/events/event_system.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/effects/effect_names.h"
#include "match3/destruction/effects/trail_effect.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;
using Tovin::EventSystem;

namespace {

class Effects : public BoardTest {
protected:
    Effects() {
        // Both handlers write into the same string, so one comparison covers the number and the
        // order of events: a finished explosion reads "start end ".
        for (const auto id :
             {Match3EventID::OnStartPlayingClearEffect, Match3EventID::OnEndPlayingClearEffect}) {
            EventSystem::S->Register(id, [this, id](int, Tovin::Args) {
                told += id == Match3EventID::OnStartPlayingClearEffect ? "start " : "end ";
            });
        }
    }

    // Names of the effects that are shown, in the order of showing.
    static std::string Shown() {
        std::string names;
        // The pools form the outer loop, so names come out grouped by pool in the order of
        // AllPools, and in scene order within a pool. The expected strings below depend on this.
        for (const EffectNames::Pool& pool : EffectNames::AllPools()) {
            // A lambda can't name itself, so it is handed itself as self to go deeper. A node that
            // matches is not searched further; the others are followed down to their leaves.
            const auto visit = [&](const SceneObject& parent, const auto& self) -> void {
                for (const SceneObject* child : parent.Children()) {
                    // Skipping an inactive node skips all below it too, so effects parked under an
                    // inactive parent don't count as shown.
                    if (!child->IsActive() || child->IsGone()) continue;
                    if (child->Name() == pool.name) names += pool.name + " ";
                    else self(*child, self);
                }
            };
            for (Engine::Scene* scene : Engine::Scenes::All()) {
                for (const SceneObject* root : scene->Roots()) {
                    if (!root->IsActive() || root->IsGone()) continue;
                    if (root->Name() == pool.name) names += pool.name + " ";
                    else visit(*root, visit);
                }
            }
        }
        return names;
    }

    std::string told;
};

} // namespace

TEST_F(Effects, HaveATemplateEach) {
    for (const EffectNames::Pool& pool : EffectNames::AllPools())
        EXPECT_TRUE(Engine::Assets::Load<SceneObject>(pool.path)) << pool.path;
    for (int missiles = 1; missiles <= 3; ++missiles)
        EXPECT_TRUE(Match3EffectMgr::S->SpawnMonkeyLauncherEffect(missiles));
    // There are launchers for one to three missiles. A fourth gives an empty reference and a log
    // line.
    EXPECT_FALSE(Match3EffectMgr::S->SpawnMonkeyLauncherEffect(4));
    EXPECT_TRUE(Logged("超出窜天猴特效长度"));
}

// All that an explosion shows goes with it, and the board waits for it.
TEST_F(Effects, ShowEachExplosionAndHoldTheFallMeanwhile) {
    struct Case {
        ExplosionType type;
        const char* shown;
        const char* later; // half a second after
        float time;
    };
    // An empty "later" means that the same effects are still there at 0.6 s. Cross3 is the case
    // that changes: it starts with the horizontal beam and glow, and the vertical ones have joined
    // by then.
    const Case cases[] = {
        {ExplosionType::Small, "ExplosionEffectSmall FloorGlow_ExplosionSmall ", "", 0.8f},
        {ExplosionType::Legendary, "ExplosionEffectLegendary FloorGlow_ExplosionLegendary ", "", 0.8f},
        {ExplosionType::Cross, "ExplosionEffectHorizontal ExplosionEffectVertical FloorGlow_ExplosionCross ",
         "", 0.8f},
        {ExplosionType::Cross3, "ExplosionEffectHorizontal3 FloorGlow_ExplosionHorizontal3 ",
         "ExplosionEffectHorizontal3 ExplosionEffectVertical3 FloorGlow_ExplosionHorizontal3 "
         "FloorGlow_ExplosionVertical3 ",
         0.8f},
        {ExplosionType::ClearAll, "ExplosionEffectClearAll ", "", 1},
        {ExplosionType::Single, "SingleFlowGlow1X1 ", "", 1},
    };
    Play({"12", "34"});
    for (const Case& one : cases) {
        SCOPED_TRACE(one.shown);
        told.clear();
        // The returned time is what a caller can wait for: with 0.8 s, the end event has to be in
        // by 0.85 s.
        EXPECT_FLOAT_EQ(Match3EffectMgr::S->PlayExplosionEffect(one.type, {0, 0, 0}), one.time);
        EXPECT_EQ(Shown(), one.shown);
        EXPECT_EQ(told, "start ");
        StepSeconds(0.6);
        EXPECT_EQ(Shown(), *one.later ? one.later : one.shown);
        StepSeconds(one.time - 0.6 + 0.05);
        EXPECT_EQ(told, "start end ");
        // Pictures may outlast the end event, so they get five more seconds. What stayed longer
        // would turn up in the next case's list.
        StepSeconds(5);
        EXPECT_EQ(Shown(), "");
    }
    // When the bot plays at once, an explosion shows nothing, sends no events and returns 0, so
    // there is nothing to wait for.
    Match3EngineMgr::S->Match3LevelMgr()->SetPlayMode(PlayMode::AutoInstantly);
    told.clear();
    EXPECT_EQ(Match3EffectMgr::S->PlayExplosionEffect(ExplosionType::Small, {0, 0, 0}), 0);
    EXPECT_EQ(Shown() + told, "");
}

TEST_F(Effects, AreChosenByKindLayersAndDirection) {
    Play({"12", "34"});
    auto& effects = *Match3EffectMgr::S;
    const Vec3 here{0, 0, 0};
    // Turns an empty reference into an empty name, so "no effect" can be compared like the other
    // results.
    const auto name = [](const Ref<SceneObject>& effect) { return effect ? effect->Name() : ""; };
    using enum ElementSubType;
    // Where templates differ by layers, the count picks one: three layers of paper box have an
    // effect, four have none. The fish's press effect carries no number and is found with two
    // layers as well.
    EXPECT_EQ(name(effects.SpawnPressEffectWithElementSubType(Parasitism_PaperBox, 3, here, 1)),
              "PaperBoxPressEffect_3");
    EXPECT_EQ(name(effects.SpawnPressEffectWithElementSubType(Parasitism_PaperBox, 4, here, 1)), "");
    EXPECT_EQ(name(effects.SpawnPressEffectWithElementSubType(Item_Fish, 2, here, 1)), "FishPressEffect");
    EXPECT_EQ(name(effects.SpawnPressEffectWithElementSubType(Item_Drinks, 1, here, 1)), "");
    EXPECT_EQ(name(effects.SpawnDestroyEffectWithElementSubType(Parasitism_Chain, 2, here, 1)),
              "ChainElementDestroyEffect");
    EXPECT_EQ(name(effects.SpawnDestroyEffectWithElementSubType(Item_MetalBox, 2, here, 1)),
              "MetalBoxDestroyEffect2");
    EXPECT_EQ(name(effects.SpawnDestroyEffectWithElementSubType(Item_Fish, 3, here, 1)), "");

    // By way of a neighbour's place: right, left, above, and the four diagonals. Places are never quite
    // exact.
    struct Way {
        Vec3 to;
        const char *trail, *light, *bombs, *parasols;
    };
    // Neighbours are 0.9 apart. The tiny error makes sure that directions are judged with some
    // tolerance, as an exact comparison with zero would miss (0.9, 0.000001).
    const float cell = 0.9f, off = 1e-6f;
    // Opposite directions share a template: (1, 1) and (-1, -1) take one diagonal trail, (-1, 1)
    // and (1, -1) the other. The parasols' names run crosswise to the swap. Two cells right and
    // one up is neither straight nor diagonal, so no trail comes. A nullptr means that the other
    // three effects aren't asked for.
    const Way ways[] = {
        {{cell, off, 0},
         "SwitchingEffectTrailHorizontal",
         "SwitchingEffectLight_Horizontal",
         "TwoBombSwithcingEffectHorizontal",
         "UmbrellaSwitchVertical"},
        {{-cell, 0, 0},
         "SwitchingEffectTrailHorizontal",
         "SwitchingEffectLight_Horizontal",
         "TwoBombSwithcingEffectHorizontal",
         "UmbrellaSwitchVertical"},
        {{-off, cell, 0},
         "SwitchingEffectTrailVertical",
         "SwitchingEffectLight_Vertical",
         "TwoBombSwithcingEffectVertical",
         "UmbrellaSwitchHorizontal"},
        {{cell, cell - off, 0}, "SwitchingEffectTrail23", nullptr, nullptr, nullptr},
        {{-cell, -cell, 0}, "SwitchingEffectTrail23", nullptr, nullptr, nullptr},
        {{-cell, cell, 0}, "SwitchingEffectTrail14", nullptr, nullptr, nullptr},
        {{cell, -cell, 0}, "SwitchingEffectTrail14", nullptr, nullptr, nullptr},
        {{cell * 2, cell, 0}, "", nullptr, nullptr, nullptr},
    };
    for (const Way& way : ways) {
        SCOPED_TRACE(std::to_string(way.to.x) + ", " + std::to_string(way.to.y));
        EXPECT_EQ(name(effects.SpawnSwitchingEffectWithTwoObjAngle(here, way.to, 0.5f)), way.trail);
        if (!way.light) continue;
        EXPECT_EQ(name(effects.SpawnSwithcingEffectLight(here, way.to, 1)), way.light);
        EXPECT_EQ(name(effects.SpawnTwoBombSwtichingEffect(here, way.to, 0.5f)), way.bombs);
        EXPECT_EQ(name(effects.SpawnTwoUmbrellaSwitchingEffectWithAngle(here, way.to)), way.parasols);
    }
}

TEST_F(Effects, BurstInThePiecesColourAndFollowOnlyTheirOwnCell) {
    Play({"1212", "2121"}, R"("targets": {"yellow": 5})");
    ASSERT_TRUE(Settle());
    // The item goes along with its colour and place, as the burst has to follow the shaking of the
    // cell it belongs to.
    const auto burst = [&](Cell cell) {
        const auto item = ItemAt(cell);
        Match3EffectMgr::S->PlayItemMatchClearEffect(item->GetColor(), item->GetPosition(), item);
    };
    burst({0, 0});
    EXPECT_EQ(Shown(), "ElementItem_Red ");
    // The yellow piece, whose colour is a target of this level, bursts under another name than the
    // red one.
    burst({1, 0});
    EXPECT_EQ(Shown(), "ElementItem_Red YellowCollectionSpring ");
    StepSeconds(0.9);
    EXPECT_EQ(Shown(), "");

    burst({2, 0}); // in the instance that was at (0, 0) before
    const auto effect = Engine::FindObject("ElementItem_Red");
    // Sends a shake for one square and tells how far the effect is from the middle of cell (2, 0)
    // after 0.2 s.
    const auto shake = [&](Cell center, Cell shaken) {
        EventSystem::S->Send(Match3EventID::OnShakeSquares, center, std::vector<Square>{At(shaken)});
        StepSeconds(0.2);
        return effect->Position() - At({2, 0})->GetPosition();
    };
    // The instance must have forgotten its former cell: a shake of (0, 0) may not move it. A shake
    // of its own cell pushes it about 0.4 to the right, away from the centre at (1, 0).
    EXPECT_EQ(shake({1, 0}, {0, 0}), Vec3(0));
    EXPECT_NEAR(shake({1, 0}, {2, 0}).x, 0.4f, 0.02f);
}

TEST_F(Effects, LightTheFloorAsFarAsTheBoardGoes) {
    Play({"12345", "2 451", "34512"});
    const auto ends = [&](ExplosionType type, Cell from) {
        const auto glow =
            Match3EffectMgr::S->SpawnFloorGlowEffectByExplosionType(type, At(from)->GetPosition());
        const Ref<SceneObject> band = glow.at(0)->Find("Floor");
        // The band is one unit long in its own space, so its ends lie at -0.5 and 0.5 along x,
        // whatever its scale and rotation in the world.
        return std::pair(band->ToWorld({-0.5f, 0, 0}), band->ToWorld({0.5f, 0, 0}));
    };
    const float half = 0.45f;
    // Column 3 of 5 is off the middle on purpose: the band has to reach 3.5 cells to the left but
    // only 1.5 to the right, which a centred band would fail.
    const auto [left, right] = ends(ExplosionType::Horizontal, {3, 0});
    EXPECT_NEAR(left.x, At({0, 0})->GetPosition().x - half, 1e-3f);
    EXPECT_NEAR(right.x, At({4, 0})->GetPosition().x + half, 1e-3f);
    // Rows count downwards while y grows upwards, so row 2 is the bottom end and row 0 the top.
    const auto [bottom, top] = ends(ExplosionType::Vertical, {3, 2});
    EXPECT_NEAR(bottom.y, At({3, 2})->GetPosition().y - half, 1e-3f);
    EXPECT_NEAR(top.y, At({3, 0})->GetPosition().y + half, 1e-3f);
    // Nobody has to bring them back.
    StepSeconds(5.1);
    EXPECT_EQ(Shown(), "");
}

// The player goes home while the board is full of effects that nobody would bring back.
TEST_F(Effects, GoBackToTheirPoolsWithTheLevel) {
    Play({"12", "34"});
    auto& effects = *Match3EffectMgr::S;
    const auto keep = SceneObject::Create("Keep");
    effects.PlayExplosionEffect(ExplosionType::Big, {0, 0, 0});
    effects.SpawnFloorGlowEffectByExplosionType(ExplosionType::Cross3, {0, 0, 0});
    effects.SpawnIceIdleEffect(1, keep);
    effects.SpawnExitArrowEffect(keep, {0, -1, 0});
    Step(5);
    EXPECT_NE(Shown(), "");
    Leave();
    EXPECT_EQ(Shown(), "");
    StepSeconds(6);
    // The explosion had started but the level was left before its end. Six seconds later the end
    // event still hasn't come, so nothing reaches a board that no longer exists.
    EXPECT_EQ(told, "start ");
    // A new level has to start without effects from the one before.
    Play({"12", "34"});
    EXPECT_TRUE(Match3EngineMgr::S->Match3LevelMgr());
    EXPECT_EQ(Shown(), "");
}

TEST_F(Effects, LetATrailBurstOnItsPieceAndCallBackOnce) {
    Play({"12", "34"});
    // In the first round the piece is still there when the trail arrives, in the second it is
    // destroyed halfway.
    for (const bool isGone : {false, true}) {
        const auto trail =
            Engine::Instantiate(Engine::Assets::Load<SceneObject>("Effect/TrailEffect/WinTrail"));
        trail->SetPosition({0, 5, 0});
        int calls = 0;
        const auto item = ItemAt({1, 1});
        const auto effect = trail->Get<TrailEffect>();
        // The place is given besides the piece. In the second round it is what the trail can still
        // fly to once the piece is gone.
        effect->SetTarget(item, item->GetPosition());
        // The callback runs in both rounds, with an empty piece in the second, and by then the
        // trail has reached the cell. Depth is left out of the distance. It uses locals of this
        // round by reference, so it must not be called after the round ends.
        effect->StartAnim([&](const Item& piece) {
            ++calls;
            EXPECT_EQ(static_cast<bool>(piece), !isGone);
            EXPECT_LT(glm::distance(Vec2(trail->Position()), Vec2(At({1, 1})->GetPosition())), 0.01f);
        });
        StepSeconds(0.3);
        if (isGone) ItemAt({1, 1})->DestroyItem({});
        EXPECT_EQ(calls, 0);
        StepSeconds(0.3);
        EXPECT_EQ(calls, 1);
        // The trail stays for a while after the burst and then destroys itself, which empties the
        // reference. The callback must not come again meanwhile.
        StepSeconds(5.2);
        EXPECT_FALSE(trail);
        EXPECT_EQ(calls, 1);
    }
}
