#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/sum.h"
#include "framework/core/saves/data_dirty.h"
#include "framework/core/time/date_time.h"

namespace Corvanta::Game {

class ITimeObserver;

// What the player took and looked at on the maps.
struct PlayerMapRewardData {
    std::vector<int> mapRewardHadList;     // maps
    std::vector<int> mapItemRewardHadList; // chapters
    std::vector<int> mapItemClickHadList;  // items
    int mapItemStoryShowItemID = 0;

    template <class V> void Fields(V& v) {
        v("mapRewardHadList", mapRewardHadList);
        v("mapItemRewardHadList", mapItemRewardHadList);
        v("mapItemClickHadList", mapItemClickHadList);
        v("mapItemStoryShowItemID", mapItemStoryShowItemID);
    }
};

// The levels whose stories were shown.
struct PlayerStoryData {
    std::vector<int> levelStartStroyList;
    std::vector<int> levelEndStroyList;

    bool LevelStartIsHad(int id) const;
    bool LevelEndIsHad(int id) const;
    void AddLevelStartId(int id) { levelStartStroyList.push_back(id); }
    void AddLevelEndId(int id) { levelEndStroyList.push_back(id); }

    template <class V> void Fields(V& v) {
        v("levelStartStroyList", levelStartStroyList);
        v("levelEndStroyList", levelEndStroyList);
    }
};

struct MapClickData {
    int chapterID = 0;
    int clickCount = 0;

    template <class V> void Fields(V& v) {
        v("chapterID", chapterID);
        v("clickCount", clickCount);
    }
};

// The player's own part of the save.
class PlayerInfoData final : public Tovin::DataDirtyHandler {
public:
    PlayerMapRewardData playerMapRewardData;
    PlayerStoryData playerStoryData;
    // When the game last ran, in seconds of the local clock since 1970; "0" for never. See SetLastPlayTime.
    std::string lastPlayTime = "0";
    std::string firstPlayTime; // see SetFirstLoginTime
    int coinNum = 0;
    int signInCount = 0;
    bool firstSign = false;
    int playAdCountOneDay = 0;
    double sumPlayerCash = 0; // this and the diamonds as the cash-reward service last told
    int sumDiamondNum = 0;
    int curSignDay = 0;
    std::vector<MapClickData> mapClickDataList;
    int m_EnterStorySystemCount = 0;

    PlayerInfoData();
    ~PlayerInfoData() override;
    void SetDefaultValue() { SetDataDirty(); }
    // From here on the whole save is written every minute and whenever the game is paused.
    void Init();
    // Takes all coins.
    void OnReset();

    int GetCoinNum() const { return coinNum; }
    // Also takes coins away, at most all there are.
    void AddCoinNum(int delta);
    void AddDiamondNum(int value);
    // "1.5k"
    std::string GetSumPlayerCashString() const;

    int GetPlayAdCount() const { return playAdCountOneDay; }
    void AddPlayAdCount(int count) { playAdCountOneDay = Engine::AddWithinLimits(playAdCountOneDay, count); }
    void SetPlayAdCount(int count) { playAdCountOneDay = count; }

    // A stamp of GameExtensions::GetTimeStamp. Only ever moves forward, even when the clock is set back.
    void SetLastPlayTime(const std::string& time);
    // The present time as that of the first start, unless there is one already.
    void SetFirstLoginTime();
    // The present time where none was stored.
    Tovin::DateTime GetFirstLoginTime() const;

    bool MapRewardIsHad(int id) const;
    void AddMapRewardId(int id);
    bool MapItemRewardIsHad(int id) const;
    void AddMapItemRewardId(int id);
    bool MapItemIsClick(int id) const;
    void AddMapItemClickId(int id);

    // One more, whatever the argument says.
    void AddSignInCount(int delta);
    void UpdateMapClickData(int chapterID, int count);
    int GetMapClickCount(int chapterID) const;
    int GetEnterStorySystemCount() const { return m_EnterStorySystemCount; }
    void UpdateEnterStorySystemCount(int count);

    template <class V> void Fields(V& v) {
        v("playerMapRewardData", playerMapRewardData);
        v("playerStoryData", playerStoryData);
        v("lastPlayTime", lastPlayTime);
        v("firstPlayTime", firstPlayTime);
        v("coinNum", coinNum);
        v("signInCount", signInCount);
        v("firstSign", firstSign);
        v("playAdCountOneDay", playAdCountOneDay);
        v("sumPlayerCash", sumPlayerCash);
        v("sumDiamondNum", sumDiamondNum);
        v("curSignDay", curSignDay);
        v("mapClickDataList", mapClickDataList);
        v("m_EnterStorySystemCount", m_EnterStorySystemCount);
    }

private:
    std::unique_ptr<ITimeObserver> m_TimeObserver;
};

} // namespace Corvanta::Game
