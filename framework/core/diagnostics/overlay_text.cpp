/*
 * Puts a line of text over the game's panels, building its scene object at the first Show and just
 * changing the text after that. Hide destroys the object, so a later Show builds a new one.
 */
#include "framework/core/diagnostics/overlay_text.h"

#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/raycaster.h"
#include "engine/ui/text.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

OverlayText::~OverlayText() { Hide(); }

void OverlayText::Hide() {
    // m_Line isn't cleared here; Show and SetOnClick go by whether it reads as empty.
    if (m_Line) Engine::Destroy(m_Line);
}

void OverlayText::SetOnClick(Run<> callback) {
    // Needs a Show before it, or the callback is dropped. Hide takes the button away too, so it
    // must be set again after the next Show.
    if (!m_Line) return;
    m_Line->Get<Engine::Text>()->SetRaycastTarget(true);
    m_Line->Add<Engine::Raycaster>();
    m_Line->Add<Engine::Button>()->onClick.Add(std::move(callback));
}

void OverlayText::Show(const std::string& text) {
    if (!Engine::Input::AllowsAllKeys()) return;
    if (!m_Line) {
        const Ref<UIRoot> root = UIMgr::S ? UIMgr::S->uiRoot() : nullptr;
        // Without a UI root nothing is made, and the next Show tries again.
        if (!root) return;
        m_Line = SceneObject::Create("Overlay", &root->rootCanvas()->Node());
        m_Line->SetLayer(root->rootCanvas()->Node().Layer());

        // The comparisons become 0 or 1: BottomRight is (1, 0), TopLeft (0, 1), BottomLeft (0, 0).
        // As both anchor and pivot, this makes the offset run from screen corner to line corner.
        const Engine::Vec2 corner(m_Corner == Corner::BottomRight, m_Corner == Corner::TopLeft);
        const Ref<Engine::RectTransform> rect = m_Line->Add<Engine::RectTransform>();
        rect->SetAnchors(corner, corner);
        rect->SetPivot(corner);
        rect->SetAnchoredPosition(m_Offset);
        // The height follows the font: size 24 gives 31.2 units.
        rect->SetSize({700, m_Size * 1.3f});

        const Ref<Engine::Canvas> canvas = m_Line->Add<Engine::Canvas>();
        // Lets the line sort by its own order instead of its parent canvas's.
        canvas->SetOverrideSorting(true);
        canvas->SetSortingOrder(UIRoot::GM_PANEL_INDEX);
        const Ref<Engine::Text> label = m_Line->Add<Engine::Text>();
        label->SetFontSize(m_Size);
        label->SetAlignment(corner.x > 0 ? Engine::AlignX::Right : Engine::AlignX::Left,
                            Engine::AlignY::Middle);
        label->SetOutline(2, Engine::Color::Black());
    }
    m_Line->Get<Engine::Text>()->SetText(text);
}

} // namespace Tovin
