/*
 * Changes the player's saved figures and lists, and keeps the save fresh while the game runs. Sums
 * go through Engine::AddWithinLimits, and the coin and diamond methods store the new value, send
 * an event and then mark the data dirty. Init hands an observer to TimeUpdateMgr; its ticks and
 * pauses come back through GameDataMgr::S to SetLastPlayTime and then save everything. So both
 * singletons must exist before ticks arrive.
 */
#include "game/data/player_info_data.h"

#include <algorithm>
#include <limits>

#include "engine/base/sum.h"
#include "framework/core/events/event_system.h"
#include "framework/core/text/custom_extensions.h"
#include "framework/core/text/helper_text.h"
#include "game/data/game_data_mgr.h"
#include "game/helpers/game_extensions.h"
#include "game/time/time_update_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::DateTime;
using Tovin::EventSystem;

namespace {

// Holds no state and no pointer to the player data; it looks that up through GameDataMgr::S at
// every call.
class PlayerInfoTimeObserver final : public ITimeObserver {
public:
    // Never finished.
    int GetTickCount() const override { return -1; }
    int GetTotalSeconds() const override { return 1; }

    void OnTick(int count) override {
        // Passes ticks 1, 60, 120 and so on, so a first save comes at once and the second 59 ticks
        // later.
        if (count != 1 && count % 60 != 0) return;
        // The stamp comes before the save, or the written file would hold the previous time.
        NoteTime();
        GameDataMgr::S->SaveInBackground();
    }
    // Uses Save and not SaveInBackground, because a paused game may be ended by the platform
    // before background work is done.
    void OnPause() override {
        NoteTime();
        GameDataMgr::S->Save();
    }

private:
    static void NoteTime() {
        GameDataMgr::S->GetPlayerInfoData().SetLastPlayTime(GameExtensions::GetTimeStamp());
    }
};

bool Has(const std::vector<int>& list, int id) {
    return std::find(list.begin(), list.end(), id) != list.end();
}

// With 5 coins and a delta of -8 the sum is -3, which becomes 0.
int AddNotBelowZero(int number, int delta) { return std::max(0, Engine::AddWithinLimits(number, delta)); }

} // namespace

bool PlayerStoryData::LevelStartIsHad(int id) const { return Has(levelStartStroyList, id); }
bool PlayerStoryData::LevelEndIsHad(int id) const { return Has(levelEndStroyList, id); }

// Both are defined here because the header only declares ITimeObserver, and unique_ptr needs the
// full type to delete it.
PlayerInfoData::PlayerInfoData() = default;
PlayerInfoData::~PlayerInfoData() = default;

void PlayerInfoData::Init() {
    m_TimeObserver = std::make_unique<PlayerInfoTimeObserver>();
    // The manager gets a bare pointer while m_TimeObserver stays the owner. Init is for one call:
    // a second would destroy the observer that the first one registered.
    TimeUpdateMgr::S->AddObserver(m_TimeObserver.get());
}

void PlayerInfoData::OnReset() {
    coinNum = 0;
    // Sent after the change, so that a listener reading coinNum sees the new amount.
    EventSystem::S->Send(EventID::OnAddCoinNum);
    SetDataDirty();
}

void PlayerInfoData::AddCoinNum(int delta) {
    coinNum = AddNotBelowZero(coinNum, delta);
    EventSystem::S->Send(EventID::OnAddCoinNum);
    SetDataDirty();
}

void PlayerInfoData::AddDiamondNum(int value) {
    // Unlike the coins, this sum has no floor at zero.
    sumDiamondNum = Engine::AddWithinLimits(sumDiamondNum, value);
    EventSystem::S->Send(EventID::OnDiamondNumUpdate);
    SetDataDirty();
}

std::string PlayerInfoData::GetSumPlayerCashString() const {
    return Tovin::CustomExtensions::GetScienceValueString(static_cast<float>(sumPlayerCash), 100);
}

void PlayerInfoData::SetLastPlayTime(const std::string& time) {
    // Compared as numbers, since as texts "9" would come after "10". An equal stamp changes
    // nothing and leaves the data unmarked. The initial "0" gives way to the first positive stamp.
    if (Tovin::Helper::String2Int64(time) <= Tovin::Helper::String2Int64(lastPlayTime)) return;
    lastPlayTime = time;
    SetDataDirty();
}

void PlayerInfoData::SetFirstLoginTime() {
    if (!firstPlayTime.empty()) return;
    firstPlayTime = DateTime::Now().Text();
    SetDataDirty();
}
DateTime PlayerInfoData::GetFirstLoginTime() const {
    // Text that can't be parsed also gives the present time, and a new one at each call, as
    // nothing is stored here.
    return DateTime::Parse(firstPlayTime).value_or(DateTime::Now());
}

bool PlayerInfoData::MapRewardIsHad(int id) const { return Has(playerMapRewardData.mapRewardHadList, id); }
void PlayerInfoData::AddMapRewardId(int id) {
    Tovin::CustomExtensions::AddNoRepeat(playerMapRewardData.mapRewardHadList, id);
}
bool PlayerInfoData::MapItemRewardIsHad(int id) const {
    return Has(playerMapRewardData.mapItemRewardHadList, id);
}
void PlayerInfoData::AddMapItemRewardId(int id) {
    Tovin::CustomExtensions::AddNoRepeat(playerMapRewardData.mapItemRewardHadList, id);
}
bool PlayerInfoData::MapItemIsClick(int id) const { return Has(playerMapRewardData.mapItemClickHadList, id); }
void PlayerInfoData::AddMapItemClickId(int id) {
    Tovin::CustomExtensions::AddNoRepeat(playerMapRewardData.mapItemClickHadList, id);
}

void PlayerInfoData::AddSignInCount(int) {
    signInCount = Engine::AddWithinLimits(signInCount, 1);
    SetDataDirty();
}

// Adds to the chapter's count and doesn't replace it: 4 clicks and a count of 2 make 6. A chapter
// gets its entry at its first update, which keeps one entry per chapter.
void PlayerInfoData::UpdateMapClickData(int chapterID, int count) {
    const auto found = std::find_if(mapClickDataList.begin(), mapClickDataList.end(),
                                    [&](const MapClickData& data) { return data.chapterID == chapterID; });
    if (found != mapClickDataList.end())
        found->clickCount = Engine::AddWithinLimits(found->clickCount, count);
    else mapClickDataList.push_back({chapterID, count});
    SetDataDirty();
}

int PlayerInfoData::GetMapClickCount(int chapterID) const {
    for (const MapClickData& data : mapClickDataList) {
        // Takes the first match, the same entry that UpdateMapClickData changes.
        if (data.chapterID == chapterID) return data.clickCount;
    }
    return 0;
}

void PlayerInfoData::UpdateEnterStorySystemCount(int count) {
    m_EnterStorySystemCount = Engine::AddWithinLimits(m_EnterStorySystemCount, count);
    SetDataDirty();
}

} // namespace Corvanta::Game
