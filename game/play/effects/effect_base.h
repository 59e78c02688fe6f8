#pragma once

#include <vector>

#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// On a pooled effect: lets it do its work at the right moment, and gives it back to its pool at the end. The
// times are authored.
class EffectBase : public Engine::Component {
public:
    using Actions = std::vector<Tovin::Run<>>;

    virtual void PlayEffect(Actions actions);

    template <class V> void Fields(V& v) {
        v("m_ShowTime", m_ShowTime);
        v("DisapperaTime", DisapperaTime);
    }

protected:
    void OnFrame() override { UpdateMySelf(); }

    virtual void UpdateMySelf();
    virtual void OnDoAction();
    virtual void OnFinish();
    // Moves the time on; false while it isn't playing.
    bool Advance();
    bool Has(float time) const { return p_Time >= time; }

    float m_ShowTime = 0; // in seconds from its start, when the action runs
    float DisapperaTime = 1;

private:
    float p_Time = 0;
    bool p_IsStarted = false;
    bool p_IsDoActionCompleted = false;
    Tovin::Run<> p_CallBackAction;
};

// Where the finger touched nothing that plays.
class ClickEffect final : public EffectBase {};

// A hammer, at whose blow the board trembles.
class ExplodeAreaEffect final : public EffectBase {
public:
    void SetExplodeTargetType();

protected:
    void OnDoAction() override;
};

} // namespace Corvanta::Game
