/*
 * Turns the target data of a level into TargetInfo lists for the screens. The level comes either
 * from LevelMgrExtend, which needs no open board, or from the board that is running. Only
 * GetTargetInfoListNow() stores its list, and GetTargetCount() counts that one.
 */
#include "game/play/target_mgr.h"

#include "game/play/level_mgr_extend.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

Tovin::Ref<Engine::Sprite> TargetInfo::GetSprite() {
    // Looked up on first use and then kept. A picture that wasn't found is looked up again on the
    // next call.
    if (!m_Sprite) {
        const auto& pictures = Match3Engine::ElementConfigMgr::S->GetElementSpriteConfig();
        m_Sprite = pictures->GetElementTargetSprite(m_TargetItemData.elementSubType, m_TargetItemData.subId);
    }
    return m_Sprite;
}

const TargetInfoList& TargetMgr::GetTargetInfoListNow() {
    m_LevelData = LevelMgrExtend::S->LoadDataNowWithOutOpenScene();
    // This replaces the stored list, so what an earlier call returned by reference changes with
    // it.
    m_TargetInfoList = m_LevelData ? GetTargetInfoListByData(*m_LevelData) : TargetInfoList();
    return m_TargetInfoList;
}

TargetInfoList TargetMgr::GetTargetInfoListByData(const LevelData& level) {
    const auto& targets = level.targetData->targetItemList;
    // Builds one TargetInfo from each data item, in the same order; the infos hold copies and
    // don't depend on the level afterwards.
    return {targets.begin(), targets.end()};
}

TargetInfoList TargetMgr::GetTargetinfoListRunning() {
    return GetTargetInfoListByData(*Match3Engine::Match3EngineMgr::S->Match3LevelMgr()->LevelData());
}

} // namespace Corvanta::Game
