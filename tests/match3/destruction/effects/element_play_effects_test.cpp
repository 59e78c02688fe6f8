/*
 * Plays small boards and checks which effects show when elements are pressed or hit, and whether
 * the element's own picture gives way to them. Each test settles a board, puts elements with
 * chosen layers on cells, calls OnPressed or OnClear directly and then steps time. An effect is
 * found by the name of its scene node, and an element counts as seen while its view's node is
 * active.
 */
#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_view.h"
#include "match3/destruction/destroy_item.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class Answers : public BoardTest {
protected:
    // How many effects of that name are to be seen.
    static int Count(const std::string& name) {
        int count = 0;
        for (const auto& particles : Engine::FindComponents<Component>())
            if (particles->Node().Name() == name) ++count;
        return count;
    }
    static bool IsSeen(const std::string& name) { return static_cast<bool>(Engine::FindObject(name)); }
    static bool IsSeen(const Element& element) { return element->GetElementView()->Node().IsActive(); }
};

} // namespace

TEST_F(Answers, PressedThingsMoveAndComeBack) {
    Play({"1234", "2341"});
    ASSERT_TRUE(Settle());
    const Element box = Put({0, 0}, "paper-box:3"), chain = Put({1, 0}, "chain:2"), ice = Put({2, 0}, "ice");
    for (const Element& element : {box, chain, ice}) element->OnPressed();
    EXPECT_TRUE(IsSeen("PaperBoxPressEffect_3") && IsSeen("ChainElementPressEffect_2") &&
                IsSeen("IceElementPressEffect_1"));
    EXPECT_TRUE(!IsSeen(box) && !IsSeen(chain) && IsSeen(ice)); // the effect plays in their place
    // At 0.2 s the box's picture is back while the chain still rattles; the chain follows by 0.65
    // s.
    StepSeconds(0.2);
    EXPECT_TRUE(IsSeen(box) && !IsSeen(chain));
    StepSeconds(0.45);
    EXPECT_TRUE(IsSeen(chain) && !IsSeen("PaperBoxPressEffect_3"));
    ice->OnPressed(); // only heard, as the first press still shows
    StepSeconds(0.95);
    EXPECT_FALSE(IsSeen("IceElementPressEffect_1"));
    // By now 1.6 s have gone since the first press and its effect is over, so this press has to
    // show a new one.
    ice->OnPressed();
    EXPECT_TRUE(IsSeen("IceElementPressEffect_1"));
}

TEST_F(Answers, HitThingsBreakByTheirLayers) {
    Play({"1234", "2341"});
    ASSERT_TRUE(Settle());
    const Element chain = Put({1, 0}, "chain:2"), metal = Put({2, 0}, "metal-box:2"),
                  fish = Put({3, 0}, "fish");
    // The chain loses one of its two layers, so the press effect playing along is the one for the
    // single layer left.
    for (const Element& element : {chain, metal, fish}) element->OnClear({});
    EXPECT_TRUE(IsSeen("ChainElementDestroyEffect") && IsSeen("ChainElementPressEffect_1"));
    EXPECT_FALSE(IsSeen(chain));
    EXPECT_TRUE(IsSeen("MetalBoxDestroyEffect2") && IsSeen("FishDestroyEffect_1"));
    StepSeconds(0.7);
    EXPECT_TRUE(IsSeen(chain));
}

// A chain's last layer goes while its picture is hidden for the rattling.
TEST_F(Answers, DontHideThePictureInItsNextLife) {
    Play({"1234", "2341"});
    ASSERT_TRUE(Settle());
    const Element chain = Put({1, 0}, "chain");
    // Keeps hold of the node, to prove below that the next chain gets the very same one. With
    // another node, the last check would say nothing about a hiding left over from the first
    // chain.
    const Ref<SceneObject> view = &chain->GetElementView()->Node();
    chain->OnClear({});
    Step();
    EXPECT_FALSE(chain);
    const Element next = Put({2, 0}, "chain");
    ASSERT_EQ(&next->GetElementView()->Node(), view.Get());
    EXPECT_TRUE(IsSeen(next));
}

TEST_F(Answers, AreLeftOutWhenTheBotPlays) {
    Play({"1234", "2341"});
    ASSERT_TRUE(Settle());
    const Element ice = Put({2, 0}, "ice:2");
    Match3EngineMgr::S->Match3LevelMgr()->SetPlayMode(PlayMode::AutoInstantly);
    ice->OnPressed();
    ice->OnClear({});
    EXPECT_FALSE(IsSeen("IceElementPressEffect_2") || IsSeen("IceElementDestroyEffect_2"));
}
