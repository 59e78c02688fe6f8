#pragma once

#include <memory>

#include "engine/render/material.h"
#include "engine/render/shader.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_anim_panel.h"

namespace Corvanta::Game {

// While a skill waits to be used, darkens all but the board and the skill's picture. Opened with the
// BoostType and, if there is one, that picture.
class SkillUsePanel final : public Tovin::AbstractAnimPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_SkillName", m_SkillName);
        v("m_Mask", m_Mask);
        v("m_Shader", m_Shader);
    }

protected:
    void OnPanelOpen(Tovin::Args args) override;
    void OnLateFrame() override;
    void OnClose() override;

private:
    void ShowMask();

    Tovin::Ref<Engine::Text> m_SkillName;
    Tovin::Ref<Engine::Image> m_Mask;
    Tovin::Ref<Engine::Shader> m_Shader;
    std::unique_ptr<Engine::Material> m_MaskMaterial; // while it is open
    Tovin::Ref<Tovin::SceneObject> m_PropImg;
};

} // namespace Corvanta::Game
