/*
 * Decides which guide event follows a reward, a level's end or a map story, and answers questions
 * about chapters. The methods read the player's saved progress and the scenario table and send
 * events, without changing either. Chapters are found by their place in the table, so the order of
 * its rows matters. At the end, a fixed list turns background names into the spellings used by
 * pictures.
 */
#include <array>

#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/gameplay_mgr.h"
#include "match3/play/event_id.h"

// What the game's manager knows of guides, chapters and their pictures.
namespace Corvanta::Game {

using Tovin::EventSystem;
using Tovin::TDScenarioTable;

static TDScenarioTable::RowPtr ScenarioAt(size_t place) {
    const auto rows = TDScenarioTable::dataList();
    // Places count from 0, so ScenarioAt(1) is the second row. A table that is too short gives
    // null, which callers have to expect.
    return place < rows.size() ? rows[place] : nullptr;
}

// Without a config guides count as off.
static bool IsGuideActive() { return Tovin::AppConfig::S && Tovin::AppConfig::S->isGuideActive(); }

void GameplayMgr::CheckGuideGetRewardEnd() {
    constexpr int kPantsGuide = 18, kShopGuide = 19;
    // The two checks are independent, so one call can send both events.
    if (GameServices::IsGuideFinish(kPantsGuide))
        EventSystem::S->Send(EventID::OnGuideEnterClothesShopPantsTrigger);
    if (GameServices::IsGuideFinish(kShopGuide))
        EventSystem::S->Send(EventID::OnGuideExitClothesShopPanelTrigger);
}

bool GameplayMgr::CheckGuideFromLevelEnd() {
    if (!IsGuideActive()) return false;
    // True means that a guide event has been sent, which happens at current levels 2 and 3.
    switch (GameDataMgr::S->GetLevelInfoData().currentLevel) {
        case 2:
            EventSystem::S->Send(EventID::OnGuideMapStoryShowEnterTrigger);
            return true;
        case 3:
            EventSystem::S->Send(EventID::OnGuideMapStoryShowEnter2Trigger);
            return true;
        default:
            return false;
    }
}

void GameplayMgr::CheckGuideFromMapStoryRewardEnd(const TDScenarioTable::RowPtr& scenario) {
    if (!IsGuideActive() || !scenario) return;
    // Compares with the table's own rows. The scenario isn't null here, so a row missing from the
    // table can't match it.
    if (scenario == ScenarioAt(1)) EventSystem::S->Send(EventID::OnGuideMapStoryShowExitTrigger);
    else if (scenario == ScenarioAt(2)) EventSystem::S->Send(EventID::OnGuideMapStoryShowExit2Trigger);
    else if (!CheckIsClothesShopLock()) EventSystem::S->Send(EventID::OnGuideMapStoryShowExit3Trigger);
}

TDScenarioTable::RowPtr GameplayMgr::GetClothesShopLockScenario() { return ScenarioAt(15); }

bool GameplayMgr::CheckIsClothesShopLock() const {
    const auto shop = GetClothesShopLockScenario();
    const auto now = TDScenarioTable::GetData(GetNowMapStoryShowItemID());
    // Equal levels still count as locked: with the shop's chapter at level 30, a present chapter
    // at 30 is locked and one at 31 is not. If either row is missing the answer is false, so the
    // shop counts as open.
    return shop && now && shop->levelID >= now->levelID;
}

int GameplayMgr::GetNowMapStoryShowItemID() const {
    const int shown = GameDataMgr::S->GetPlayerInfoData().playerMapRewardData.mapItemStoryShowItemID;
    // The saved ID is the last one shown, so 7 gives 8. Zero means none yet, and the second row's
    // chapter is taken, or 0 if the table lacks it.
    if (shown != 0) return shown + 1;
    const auto first = ScenarioAt(1);
    return first ? first->chapterID : 0;
}

namespace {

struct Spelling {
    std::string_view background, photo, mapItem;
};
constexpr std::array kSpellings{
    Spelling{"Stage", "SHI SHANG XIU", "SHI SHANG ZHI DU"},
    Spelling{"Desertcity", "SHA CHENG ZHI LV", "SHA CHENG ZHI LV"},
    Spelling{"Maple", "FENG CHENG MO SHU SHI", "FENG CHENG MO SHU SHI"},
    Spelling{"Lite", "LAI TE ZHEN", "LAI TE ZHEN"},
    Spelling{"Street", "YING HUA QI XI", "YING HUA SHI"},
    Spelling{"Beach", "HAI DAO FENG GUANG", "HUO YAN DAO"},
    Spelling{"School", "XIAO YUAN SHI GUANG", "FU ZHUANG XUE XIAO"},
};

// The member pointer picks the column, so both lookups share one loop. "Beach" gives "HAI DAO FENG
// GUANG" for the photo and "HUO YAN DAO" for the map item. Names must match exactly, case
// included, and an unknown one gives an empty string.
std::string Spell(std::string_view background, std::string_view Spelling::*spelling) {
    for (const Spelling& known : kSpellings)
        if (known.background == background) return std::string(known.*spelling);
    return "";
}

} // namespace

std::string GameplayMgr::GetPhotoSpellFromMapBackground(std::string_view background) {
    return Spell(background, &Spelling::photo);
}
std::string GameplayMgr::GetMapItemSpellFromMapBackground(std::string_view background) {
    return Spell(background, &Spelling::mapItem);
}

} // namespace Corvanta::Game
