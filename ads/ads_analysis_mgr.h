#pragma once

#include <array>
#include <vector>

#include "framework/core/actors/singleton.h"

namespace Tovin {

// Paces the interstitials: after each, the player plays undisturbed for a while. How long follows from how
// much they have played and how many ads they have seen, weighed by the remote configuration.
class AdsAnalysisMgr final : public TSingleton<AdsAnalysisMgr> {
public:
    // Whether it is time for an interstitial.
    bool IsInterAvailable() const { return m_InterIsReady; }
    // Whether a second one may follow at once: the more readily, the higher the player's grade.
    bool IsSecInterAvaliable() const;

    void AddInterShowCount();
    void AddRewardShowCount();
    void SetGameProcess();

    // The minutes played when the last rewarded video was seen.
    int lastVideoShowTime() const { return m_LastShowVideoTime; }
    void SetLastVideoShowTime(int minutes);
    int lastShowVideoPassTime() const { return m_PlayMinTime - m_LastShowVideoTime; }

protected:
    void OnSingletonInit() override;

private:
    void ReadRemoteConfig();
    void OnMinute(int tick);
    void CalInterval();
    void SetUserGrade();
    void StartIntervalTimer();
    void StartIntervalCheck(int seconds);

    // --- kept across starts ---
    int m_PlayMinTime = 0;
    int m_RewardShowCount = 0;
    int m_InterShowCount = 0;
    int m_GameProcess = 0;
    int m_ShowInter_Interval = -1; // in seconds
    int m_UserGradeIndex = 0;      // 0 to 10
    int m_LastShowVideoTime = 0;

    // --- from the remote configuration ---
    float m_TimeWeight = 0, m_RewardWeight = 0, m_InterWeight = 0, m_ProcessWeight = 0;
    std::vector<int> m_ShowInterTime; // the longest interval and the step by which it gets shorter
    int m_SecInterTime = -99;

    std::array<int, 10> m_UserGradeValue{}; // intervals from which on a grade is reached, the highest first
    bool m_InterIsReady = false;
    int m_IntTimerCheck = -1;
};

} // namespace Tovin
