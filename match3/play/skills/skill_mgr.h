#pragma once

#include <map>
#include <vector>

#include "engine/base/maths.h"
#include "engine/scene/component.h"
#include "framework/core/args.h"
#include "framework/core/types.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {

class ElementItemController;
class SquareController;
enum class DestroyReason : int;
enum class ExplosionType : int;

// The skill that the player has armed: the next swap is free, or the next tap clears a cell or a row and
// column. Nobody else remembers it: who shows it asks here, and hears of changes by OnSelectSkill,
// OnDeselectSkill and OnSkillUsed. It is put away when the level begins and when it is decided.
class SkillMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;

    BoostType CurSkillType() const { return m_CurSkillType; }
    bool IsUsingSkill() const { return m_CurSkillType != BoostType::None; }
    bool IsUsingFreeMove() const { return m_CurSkillType == BoostType::FreeMove; }
    bool IsUsingTapSkill() const { return IsUsingSkill() && !IsUsingFreeMove(); }
    // Armed, or used and still on its way to the pieces: the board isn't done yet.
    bool IsAtWork() const { return IsUsingSkill() || m_HitsToCome > 0; }

    // Takes the place of one that was armed. The button is the one that it was chosen with.
    void OnSkillSelected(BoostType type, const Tovin::Ref<Tovin::SceneObject>& button);
    void OnSkillDeselected(BoostType type);

    // Uses the armed skill on a piece. False, and it stays armed, when nothing there would be hit, or when it
    // is none that is used by a tap.
    bool OnClickItem(const Tovin::Ref<ElementItemController>& item);
    // Uses up an armed free move. False when none is.
    bool OnSwitchItem();
    void OnSkillUsed(BoostType type, int count = 1);
    void PlaySkillSound(BoostType type);

private:
    using Squares = std::vector<Tovin::Ref<SquareController>>;

    // What the skill's show does to these cells when it comes to them.
    Tovin::Run<> HitLater(Squares squares, DestroyReason reason, ExplosionType glow, Engine::Vec3 position);
    void Disarm();
    void HandleEvent(int key, Tovin::Args args);
    void OnTurn(int key, Tovin::Args args);

    BoostType m_CurSkillType = BoostType::None;
    int m_HitsToCome = 0;
    std::map<BoostType, int> m_SkillUseDataDic; // uses in this level
};

} // namespace Match3Engine
