#pragma once

#include <map>

#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "framework/core/types.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/boost_type.h"

namespace Match3Engine {

class ElementItemController;

// The skill that the player has armed: the next swap is free, or the next tap clears a cell or a row and
// column.
class SkillMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;

    BoostType CurSkillType() const { return m_CurSkillType; }
    bool IsUsingSkill() const { return m_CurSkillType != BoostType::None; }
    bool IsUsingFreeMove() const { return m_CurSkillType == BoostType::FreeMove; }
    bool IsUsingTapSkill() const { return IsUsingSkill() && !IsUsingFreeMove(); }

    // Takes the place of one that was armed. The button is the one that it was chosen with.
    void OnSkillSelected(BoostType type, const Tovin::Ref<Tovin::SceneObject>& button);
    void OnSkillDeselected(BoostType type);

    // Uses the armed skill on a piece. False when it is none that is used by a tap.
    bool OnClickItem(const Tovin::Ref<ElementItemController>& item);
    // Uses up an armed free move. False when none is.
    bool OnSwitchItem();
    void OnSkillUsed(BoostType type, int count = 1);
    void PlaySkillSound(BoostType type);

private:
    void HandleEvent(int key, Tovin::Args args);

    BoostType m_CurSkillType = BoostType::None;
    std::map<BoostType, int> m_SkillUseDataDic; // uses in this level
};

} // namespace Match3Engine
