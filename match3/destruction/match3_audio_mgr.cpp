#include "match3/destruction/match3_audio_mgr.h"

namespace Match3Engine {

void Match3AudioMgr::Init() {}
void Match3AudioMgr::LoadObjects() {}
void Match3AudioMgr::OnUpdate() {}
void Match3AudioMgr::Destroy() {}
void Match3AudioMgr::PlaySound(Match3AudioEnum, float, bool) {}
void Match3AudioMgr::PlaySoundWithDelay(Match3AudioEnum, float) {}
void Match3AudioMgr::PlayMatch3BGSound(Match3AudioEnum, float, bool) {}
void Match3AudioMgr::PlayBonusCombineSound(ElementSubType) {}
void Match3AudioMgr::PlayItemFallSound() {}
void Match3AudioMgr::PlayGatherUmbrellaPowerSoundWithInterval() {}
void Match3AudioMgr::PlayFlyToTargetSoundWithInterval() {}
void Match3AudioMgr::PlayChoiceSkillSoundWithInterval() {}
void Match3AudioMgr::PlayItemAutoMatch3CycleSound() {}

} // namespace Match3Engine
