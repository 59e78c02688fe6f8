#pragma once

#include "engine/flow/tweens.h"
#include "engine/ui/text.h"
#include "framework/core/maths/big_integer.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A label that counts towards a new number of any size: "$" and 1250, say.
class NumberUpdateAnim final : public Component {
public:
    void InitLabel(BigInteger number, const std::string& unit);
    // While it counts, another target is reached at the same time and pace.
    void SetTargetValue(BigInteger number, float duration);

    template <class V> void Fields(V& v) { v("m_ShowNumberLabel", m_ShowNumberLabel); }

protected:
    void OnFrame() override;

private:
    void Show();

    Ref<Engine::Text> m_ShowNumberLabel; // by default the one on the same object
    BigInteger m_Number, m_TargetNumber, m_StepValue;
    bool m_IsChange = false;
    float m_Duration = 0, m_Passtime = 0;
    std::string m_Unit;
};

// A label with a count that hops when it changes.
class TextCountChanger : public Component {
public:
    // The first count above 0 comes without a hop.
    void SetCount(int count, bool anim);

    template <class V> void Fields(V& v) { v("m_Label", m_Label); }

private:
    void Pop();

    Ref<Engine::Text> m_Label; // by default the one on the same object
    int m_Count = -1;
    Engine::Sequence m_Tweener;
};

} // namespace Tovin
