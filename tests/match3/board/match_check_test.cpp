/*
 * Lays out small boards with gaps, lets them settle and checks what matches leave behind, counting
 * destroyed elements through an event. The last test asks the match checker directly what it noted
 * for an umbrella and its partner.
 */
#include "framework/core/events/event_system.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match_check_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

using Rows = std::vector<std::string>;

static int s_Destroyed;
static void Count(int, Tovin::Args) { ++s_Destroyed; }

class MatchCheck : public BoardTest {
protected:
    MatchCheck() {
        s_Destroyed = 0;
        Tovin::EventSystem::S->Register(Match3EventID::OnElementDestroyed, Tovin::Bind<&Count>());
    }
};

TEST_F(MatchCheck, ClearsWhatFallsTogether) {
    // The 1 in the top row drops into the gap below it and completes 111 in row 1.
    Play({"o1o", "1o1", "323"});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (Rows{"...", "...", "323"}));
    EXPECT_EQ(s_Destroyed, 3);
}

TEST_F(MatchCheck, LeavesABonusPieceWhereTheLastOneCameToRest) {
    Play({"oo1o", "11o1"});
    ASSERT_TRUE(Settle());
    const Rows pieces = Pieces();
    EXPECT_EQ(pieces[0], "....");
    // The 1 that fell came down in column 2, so the bonus stands there; either direction will do.
    EXPECT_TRUE(pieces[1] == "..h." || pieces[1] == "..v.") << pieces[1];
    EXPECT_EQ(s_Destroyed, 3) << "what it was before isn't destroyed but replaced";
}

TEST_F(MatchCheck, RemembersWhatAnUmbrellasPartnerWouldHaveBecome) {
    Play({"12"});
    const auto check = Match3EngineMgr::S->MatchCheckMgr();
    const Item umbrella = ItemAt({0, 0}), partner = ItemAt({1, 0});
    check->SetUmbrellaCombineData(umbrella, partner, ElementSubType::Item_BigBomb);
    // The note is kept under the umbrella, so asking with the partner changes nothing.
    check->UseUmbrellaCombineData(partner);
    EXPECT_TRUE(partner->IsNextTypeNone());
    check->UseUmbrellaCombineData(umbrella);
    EXPECT_EQ(partner->NextType(), ElementSubType::Item_BigBomb);
    partner->SetNextType(ElementSubType::None);
    check->UseUmbrellaCombineData(umbrella);
    EXPECT_TRUE(partner->IsNextTypeNone()) << "once";
}
