/*
 * Drives a PanelChain over three registered panels and checks that only the last one opened is
 * seen, that closing it brings back the one before, and that the count comes down to zero. The
 * chain works through UIMgr, so what it did shows only after a frame; Seen steps one before it
 * looks.
 */
#include "framework/ui/panel_chain.h"

#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

class PanelChainTest : public PanelTest {
protected:
    PanelChainTest() {
        Register(Shop, "Shop");
        Register(Bag, "Bag");
        Register(Map, "Map");
        files["assets/resources/Map.Cached.json"] = PanelJson();
        Install();
    }
    // Which panels can be seen.
    static std::string Seen() {
        Step();
        std::string seen;
        for (const auto& [id, name] : {std::pair(Shop, "Shop "), {Bag, "Bag "}, {Map, "Map "}}) {
            // Find comes first because IsSeen needs an open panel.
            if (Find(id) && IsSeen(id)) seen += name;
        }
        return seen;
    }
    PanelChain chain;
};

TEST_F(PanelChainTest, ShowsOnlyItsTopPanel) {
    chain.Open(Shop);
    EXPECT_EQ(Seen(), "Shop ");
    chain.Open(Bag); // without a frame between them
    chain.Open(Map);
    EXPECT_EQ(Seen(), "Map ");
    chain.CloseTopPanel();
    EXPECT_EQ(Seen(), "Bag ");
    chain.CloseTopPanel();
    chain.CloseTopPanel();
    EXPECT_EQ(Seen(), "");
    EXPECT_EQ(chain.panelCount(), 0);
    // Closing an empty chain does nothing.
    chain.CloseTopPanel();
}

TEST_F(PanelChainTest, MayHoldAPanelTwice) {
    constexpr int kCached = 9;
    Register(kCached, "Map.Cached", true, 1);
    // Once for a panel without a cache and once for one that keeps an instance when closed, since
    // the two may come back by different ways.
    for (const int id : {int(Map), kCached}) {
        Heard::Take();
        chain.Open(id, {}, {"first"});
        Step();
        chain.Open(Bag);
        Step();
        chain.Open(id, {}, {"second"});
        Step();
        chain.CloseTopPanel();
        EXPECT_EQ(Seen(), "Bag ");
        chain.CloseTopPanel();
        Step();
        ASSERT_TRUE(Find(id));
        EXPECT_TRUE(IsSeen(id));
        const std::string heard = Heard::Take("OnPanelOpen:");
        // Only calls with an argument contain the colon, so Bag is left out. The last of them must
        // be "first": the lower entry comes back with its own argument and not with that of the
        // entry above it.
        EXPECT_EQ(heard.substr(heard.rfind(':')), ":first") << heard;
        // The third close for three opens, which leaves the chain empty for the next round.
        chain.CloseTopPanel();
    }
}

TEST_F(PanelChainTest, APanelWithAMasterClosesWithIt) {
    UIMgr::S->OpenPanel(Shop);
    Step();
    chain.Open(Bag, Find(Shop));
    Step();
    EXPECT_GT(Find(Bag)->GetSortOrder(), Find(Shop)->GetSortOrder());
    UIMgr::S->ClosePanelAsUIID(Shop);
    Step();
    EXPECT_FALSE(Find(Bag));
    // Bag is gone already; the chain must cope with that and end up empty.
    chain.CloseTopPanel();
    EXPECT_EQ(chain.panelCount(), 0);
}
