/*
 * Points at one target with a hole in the dark, a hand or an arrow, and some words. OnPanelOpen
 * takes the arguments, starts the hole, and lets ShowMethod choose what moves. Follow then runs
 * every late frame and places everything anew from where the target is now. LocateMyGuideTips may
 * change the words at any time while the panel is open, and calls Follow itself.
 */
#include "guide/panels/my_guide_panel.h"

#include "engine/flow/tweens.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/widgets/place/speech_place.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::Tween;
using Engine::Tweens;
using Engine::Vec3;

static const Engine::RegisterComponent<MyGuidePanel> registeredMyGuidePanel;

void MyGuidePanel::OnUIInit() {
    AbstractPanel::OnUIInit();
    // Read once, before a tween has moved them; ShowMethod returns to these places at each
    // opening.
    m_StarHand = m_Hand->LocalPosition();
    m_StarArrow = m_DownArrow->LocalPosition();
}

void MyGuidePanel::OnPanelOpen(Tovin::Args args) {
    if (args.Count() > 0) m_TargetRect = args.Get<Object>(0);
    if (args.Count() > 1) m_GuidestepId = args.Get<int>(1);
    if (args.Count() > 2) m_GuestMethod = args.Get<GuideMethod>(2);
    // The moving hand needs both ends, so with four arguments the lone start node is ignored.
    if (args.Count() > 4) {
        m_Method2Start = args.Get<Object>(3);
        m_Method2End = args.Get<Object>(4);
    }
    if (m_TargetRect) {
        if (m_GuestMethod == GuideMethod::NoBlack) m_CircleShaderControl->InitAsNoBlack(m_TargetRect);
        else m_CircleShaderControl->Init(m_TargetRect);
    }
    m_GuideTipsImg->SetActive(m_GuestMethod != GuideMethod::NoMessage);
    Follow();
    ShowMethod();
    // Sent last, so that listeners find the step and the target already in place.
    SendEvent(EventID::OnGuidePanelOpen, m_GuidestepId);
}

void MyGuidePanel::ShowMethod() {
    // The endless tweens of an earlier opening must end first, or they would pull hand and arrow
    // off their rest places.
    StopMoving();
    m_Hand->SetLocalPosition(m_StarHand);
    m_DownArrow->SetLocalPosition(m_StarArrow);
    const bool isTapping = m_GuestMethod == GuideMethod::Method1 || m_GuestMethod == GuideMethod::NoMessage;
    // Method2 without both nodes shows none of the three, and neither does NoBlack.
    const bool isMoving = m_GuestMethod == GuideMethod::Method2 && m_Method2Start && m_Method2End;
    m_GuideMethod1->SetActive(isTapping);
    m_GuideMethod2->SetActive(isMoving);
    m_GuideMethod3->SetActive(m_GuestMethod == GuideMethod::Method3);
    if (isMoving) {
        m_Hand2->SetPosition(m_Method2Start->Position());
        Tweens::Move(m_Hand2, m_Method2End->Position(), 1.5f).SetLoops(Tween::kEndless);
        return;
    }
    const auto hop = [](const Object& what, const Object& to) {
        // Local positions, so the hop goes along when a parent is moved.
        Tweens::LocalMove(what, to->LocalPosition(), 0.7f).SetLoops(Tween::kEndless, Tween::Loop::Yoyo);
    };
    if (isTapping) hop(m_Hand, m_GuideMove);
    if (m_GuestMethod == GuideMethod::Method3) hop(m_DownArrow, m_GuideMove3);
}

void MyGuidePanel::OnLateFrame() { Follow(); }

// The window may change its shape, and the target's panel may still be on its way in.
void MyGuidePanel::Follow() {
    if (!m_TargetRect) return;
    const Engine::Rect area = m_TargetRect->Rect()->LocalRect();
    const Vec3 target = m_TargetRect->ToWorld(Vec3(area.Center(), 0));
    m_GuideMethod3->SetPosition(target);
    const Engine::Vec2 onCanvas = HoleControl::WorldToCanvasPos(target);
    m_TipsPlace->SetLocalPosition({0, onCanvas.y, 0});
    // At the foot of the screen there is only room for a hand from above.
    const bool isLow = onCanvas.y < -Node().Rect()->Size().y / 4;
    m_GuideHandBg->SetLocalScale({1, isLow ? -1 : 1, 1});
    // The finger leaves most of the target to be seen.
    const float reach = area.size.y * (isLow ? 0.25f : -0.25f);
    m_GuideHandBg->SetPosition(m_TargetRect->ToWorld(Vec3(area.Center(), 0) + Vec3(0, reach, 0)));

    constexpr float kHop = 34; // of the hand, away from the target
    Engine::Rect hand = Tovin::SpeechPlace::Hand({0, 0});
    hand.min.y -= kHop;
    // Lowering the bottom and adding the same to the height leaves the top where it was.
    hand.size.y += kHop;
    // Mirrors the area as the hand is mirrored: from -134 to 10 becomes from -10 to 134, with the
    // height unchanged.
    if (isLow) hand.min.y = -hand.Max().y;
    hand.min += Engine::Vec2(Node().ToLocal(m_GuideHandBg->Position()));
    const Engine::Vec2 here(0, onCanvas.y);
    const Engine::Vec2 words =
        Tovin::SpeechPlace::Find(*m_GuideTipsImg->Rect(), here + m_WantedTipsPlace,
                                 {m_CircleShaderControl->Lit(), hand}, Node().Rect()->LocalRect());
    // The tips count from m_TipsPlace, so its place is taken off again. A target at height 100 and
    // a wish of 200 ask for 300; if that is free, 200 is set here.
    m_GuideTipsImg->SetLocalPosition({words - here, 0});
}

void MyGuidePanel::LocateMyGuideTips(const std::string& text, Vec3 place) {
    m_GuideTipsImg->SetActive(true);
    m_WantedTipsPlace = Engine::Vec2(place);
    m_GuideTipsText->SetText(text);
    // At once, since a new text may need another place.
    Follow();
}

void MyGuidePanel::StopMoving() {
    for (const Object& object : {m_Hand, m_Hand2, m_DownArrow}) Tweens::KillAll(object);
}

void MyGuidePanel::OnClose() {
    m_CircleShaderControl->EndGuide();
    StopMoving();
}

} // namespace Corvanta::Game
