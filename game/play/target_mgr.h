#pragma once

#include <memory>
#include <vector>

#include "engine/render/texture.h"
#include "framework/core/actors/singleton.h"
#include "match3/play/targets/target_data.h"

namespace Match3Engine {
class LevelData;
}

namespace Corvanta::Game {

// One target of a level, as screens show it.
class TargetInfo {
public:
    explicit TargetInfo(const Match3Engine::TargetItemData& data) : m_TargetItemData(data) {}

    const Match3Engine::TargetItemData& Data() const { return m_TargetItemData; }
    Tovin::Ref<Engine::Sprite> GetSprite();

private:
    Match3Engine::TargetItemData m_TargetItemData;
    Tovin::Ref<Engine::Sprite> m_Sprite;
};
using TargetInfoList = std::vector<TargetInfo>;

// The targets of a level, whether it is loaded or not, in the order in which they are shown.
class TargetMgr final : public Tovin::TSingleton<TargetMgr> {
public:
    using LevelData = Match3Engine::LevelData;

    // Of the current level. Empty when that is missing.
    const TargetInfoList& GetTargetInfoListNow();
    static TargetInfoList GetTargetInfoListByData(const LevelData& level);
    // Of the level on the board.
    static TargetInfoList GetTargetinfoListRunning();
    // Of the list that was last asked for.
    int GetTargetCount() const { return static_cast<int>(m_TargetInfoList.size()); }

private:
    std::shared_ptr<LevelData> m_LevelData;
    TargetInfoList m_TargetInfoList;
};

} // namespace Corvanta::Game
