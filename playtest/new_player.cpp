/*
 * Turns what is on the screen into touches, at most one of them a frame. As long as a gesture is
 * under way its next touch is fed; after it comes a rest, and only then is something new chosen. A
 * guide's hand goes first, then a lesson, then a button that leads on, and the board is played
 * only when none of these is there. The choosing methods look up nodes in open panels and queue a
 * tap or a drag at their place, which later calls of Play carry out.
 */
#include "playtest/new_player.h"

#include <algorithm>
#include <array>

#include "engine/flow/skeletal_animation.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

using Engine::Vec2;
using Tovin::UIID;
using Tovin::UIMgr;

// A finger doesn't come down again at once.
static constexpr int kRestFrames = 40;

// Null unless the panel is open and visible and the node in it is there and active. It also copes
// with a UIMgr that doesn't exist yet, so callers need to test only the result.
static Engine::Ref<Engine::SceneObject> Shown(UIID panel, const char* path) {
    const auto open = UIMgr::S ? UIMgr::S->FindPanel(panel) : nullptr;
    const auto node = open && open->customVisibleFlag() ? open->Node().Find(path) : nullptr;
    return node && node->IsActive() ? node : nullptr;
}

// Uses UIMgr::S without a test: pass only nodes that Shown has just found.
static Vec2 PlaceOf(const Engine::SceneObject& node) {
    return Engine::ToScreen(*node.Rect(), node.Rect()->LocalRect().Center(), UIMgr::S->uiRoot()->uiCamera());
}

void NewPlayer::Play() {
    if (!m_Touches.empty()) {
        // Touches are taken from the back, one for each call, so that a press and its lift fall
        // into different frames. The rest begins with the last touch of a gesture.
        const Touch touch = m_Touches.back();
        m_Touches.pop_back();
        Engine::Input::Feed(touch.phase, touch.place);
        if (m_Touches.empty()) m_Rest = kRestFrames;
        return;
    }
    // Counts down and goes on in the same call that reaches 0: after a rest of 40, 39 calls do
    // nothing and the 40th chooses again.
    if (m_Rest > 0 && m_Rest-- > 1) return;
    if (FollowHand() || FollowLesson() || PressOn()) return;
    // Player::Play uses the engine manager without a test, so it must not be called before there
    // is one.
    if (Match3Engine::Match3EngineMgr::S) m_Board.Play();
}

// --- what to do next ---

bool NewPlayer::FollowHand() {
    if (const Object hand = Shown(UIID::MyGuidePanel, "Tapping/At/Touch")) {
        Tap(PlaceOf(*hand));
        return true;
    }
    // The clip that the hand is playing tells which gesture it shows.
    const Object hand = Shown(UIID::MyGuidePanelTwoHighlightTarget, "Hand");
    if (hand) Gesture(hand->Get<Engine::SkeletalAnimation>()->Current(), PlaceOf(*hand));
    return bool(hand);
}

// While the dark cover is shown the answer is true, with or without a hand, so that neither
// buttons nor the board are touched behind it. Without a hand, a tap in the middle of the screen
// moves the lesson on.
bool NewPlayer::FollowLesson() {
    if (!Shown(UIID::Match3TutorialPanel, "Dark")) return false;
    const Object hand = Shown(UIID::Match3TutorialPanel, "Hand");
    if (hand) Gesture(hand->Get<Engine::SkeletalAnimation>()->Current(), PlaceOf(*hand));
    else Tap(Engine::Renderer::ScreenSize() * 0.5f);
    return true;
}

// Where a panel shows several buttons, the one that leads on.
bool NewPlayer::PressOn() {
    // The first one that is shown and can be pressed wins, so the order matters: the reward is
    // left rather than claimed where both are offered, and the main screen's play button waits
    // until no window above it in this list has a button to press.
    const struct {
        UIID panel;
        const char* button;
    } kButtons[] = {
        {UIID::RewardCashPanel, "Window/Leave"},      {UIID::RewardCashPanel, "Window/Claim"},
        {UIID::GetRewardPanel, "Anywhere"},           {UIID::GameSuccessPanel, "Body/Window/Confirm"},
        {UIID::LevelOverPanel, "Window/Restart"},     {UIID::GameOverNoLimitsPanel, "Window/GiveUp"},
        {UIID::SettingPanel, "Window/Close"},         {UIID::LevelStartPanel, "Window/Start"},
        {UIID::MainGamePanel, "Buttons/Play/Button"},
    };
    for (const auto& [panel, path] : kButtons) {
        const Object button = Shown(panel, path);
        if (!button || !button->Get<Engine::Button>()->IsInteractable()) continue;
        Tap(PlaceOf(*button));
        return true;
    }
    return false;
}

// --- gestures ---

void NewPlayer::Gesture(const std::string& clip, Vec2 place) {
    const auto camera = Engine::Camera::Main();
    // The drag's length is 0.9 in world units, not in pixels, so it keeps its proportion to the
    // board at any screen size.
    const auto config = [&](Vec2 way) {
        const Engine::Vec3 world = camera->ScreenToWorld({place, 0}) + Engine::Vec3(way * 0.9f, 0);
        Drag(place, Vec2(camera->WorldToScreen(world)));
    };
    if (clip == "left") config({-1, 0});
    else if (clip == "right") config({1, 0});
    else if (clip == "up") config({0, 1});
    else if (clip == "down") config({0, -1});
    else Tap(place, clip == "dblclick" ? 2 : 1);
}

void NewPlayer::Tap(Vec2 place, int times) {
    using enum Engine::Touch::Phase;
    // Each further tap goes to the front, since the back is played first. Two taps are stored as
    // Ended, Began, Ended, Began and come out as press, lift, press, lift.
    for (int i = 0; i < times; ++i) m_Touches.insert(m_Touches.begin(), {{Ended, place}, {Began, place}});
}

void NewPlayer::Drag(Vec2 from, Vec2 to) {
    using enum Engine::Touch::Phase;
    // Replaces the whole queue, which is empty whenever Play chooses something new. Stored
    // backwards, like the taps.
    m_Touches = {{Ended, to}, {Moved, to}, {Began, from}};
}
