/*
 * Sends a burst of diamonds from an overlay to the counter that is on screen, and some to the
 * piggy bank if asked. Start finds or builds the overlay, and its component runs the routine that
 * waits, looks for the targets and creates the pieces. Each piece spreads out, flies on and is
 * destroyed at the end. The count of flights is shared by all bursts, and each burst holds it up
 * for 1.5 seconds.
 */
#include "cash/ui/hud/diamond_flight.h"

#include "cash/small_payment_mgr.h"
#include "cash/ui/scatter.h"
#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "engine/flow/tweens.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "framework/core/config/sdk_config.h"
#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

using Engine::Ease;
using Engine::Tweens;
using Tovin::Ref;
using Tovin::SceneObject;

static const Engine::RegisterComponent<DiamondFlight> registeredDiamondFlight;

// Over all panels, under toasts.
static Ref<DiamondFlight> Sky() {
    const auto canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas();
    // Found by name, so the overlay made by the first flight serves the later ones. An object of
    // that name is expected to carry a DiamondFlight.
    if (const Ref<SceneObject> there = canvas->Node().Find("TopRoot")) return there->Get<DiamondFlight>();
    const Ref<SceneObject> made = SceneObject::Create("TopRoot", &canvas->Node());
    made->SetLayer(canvas->Node().Layer());
    made->Add<Engine::RectTransform>()->FillParent();
    const auto sorting = made->Add<Engine::Canvas>();
    // Without the override the nested canvas would be sorted with its parent, and the order below
    // would have no effect.
    sorting->SetOverrideSorting(true);
    sorting->SetSortingOrder(Tovin::UIRoot::GM_PANEL_INDEX - 1);
    return made->Add<DiamondFlight>();
}

// Several screens may have such a button, but only one is to be seen. Hidden ones wait off the screen.
static Ref<SceneObject> FindOnScreen(SceneObject& below, const std::string& name) {
    // Goes depth first. A match that is off the screen doesn't end the search: its children and
    // then its siblings are still looked at.
    for (SceneObject* const child : below.Children()) {
        if (child->IsGone()) continue;
        if (child->Name() == name) {
            const SceneObject& screen = Tovin::UIMgr::S->uiRoot()->rootCanvas()->Node();
            // Tests the object's position as a single point, so a button that is partly in view
            // counts by that point alone.
            if (screen.Rect()->LocalRect().Contains(Engine::Vec2(screen.ToLocal(child->Position()))))
                return child;
        }
        if (const Ref<SceneObject> found = FindOnScreen(*child, name)) return found;
    }
    return {};
}

void DiamondFlight::Start(bool isFlyToPiggy) {
    const Ref<DiamondFlight> sky = Sky();
    sky->StartRoutine(sky->ReadyToFlyDiamond(isFlyToPiggy));
}

Engine::Routine DiamondFlight::ReadyToFlyDiamond(bool isFlyToPiggy) {
    const Tovin::WithdrawConfig& config = Tovin::SDKConfig::S->withdrawConfig;
    // Panels that close in this frame are out of the way then.
    co_await Engine::NextFrame();
    // The targets are looked up only after this wait, so that the search sees the screen as it is
    // once those panels have closed.
    co_await Engine::NextFrame();
    SceneObject& panels = *Tovin::UIMgr::S->uiRoot()->panelRoot();
    const Object target = FindOnScreen(panels, config.diamondFlyTargetName);
    const Object prefab = Engine::Assets::Load<SceneObject>(config.diamondPrefabPath);
    // Leaves before the count is raised, so a flight without a counter or prefab has nothing to
    // lower.
    if (!target || !prefab) co_return;
    const bool hasPiggyBank = isFlyToPiggy && SmallPaymentMgr::S->isPiggyBankActive;
    const Object piggyBank = hasPiggyBank ? FindOnScreen(panels, config.piggyBankFlyTargetName) : Object();

    ++s_FlightsUnderWay;
    for (int i = 0; i < config.flyDiamondNum; ++i) FlyDimond(prefab, target, piggyBank);
    co_await Engine::Seconds(1.5);
    --s_FlightsUnderWay;
}

void DiamondFlight::FlyDimond(const Object& prefab, const Object& target, const Object& piggyBank) {
    using Engine::Random;
    constexpr float kRadius = 240;
    const Object piece = Engine::Instantiate(prefab, Object(&Node()));
    piece->SetLocalPosition({0, 0, 0});
    piece->SetLocalScale(0);
    piece->SetLocalEuler({0, 0, static_cast<float>(Random::Range(0, 360))});
    // The goal is drawn once for each piece, when the lambda is made, and kept for the second leg.
    // Without a piggy bank the draw is skipped and the counter is taken.
    const auto flyOn = [piece, target = piggyBank && Random::Range(1, 5) == 1 ? piggyBank : target] {
        // Checked again because the first leg takes up to 0.8 seconds, 0.2 of delay and 0.6 of
        // movement, in which the counter can go away with its screen.
        if (!target) return Engine::Destroy(piece);
        // Moves in world space, as the target hangs under another parent; the first leg is local
        // to the overlay.
        Tweens::Move(piece, target->Position(), Random::Range(0.4f, 0.6f))
            .SetEase(Ease::InQuad)
            .SetDelay(Random::Range(0.2f, 0.3f))
            .OnComplete([piece] { Engine::Destroy(piece); });
    };
    // Grows from the scale of 0 set above while the first leg is under way.
    Tweens::Scale(piece, 1, 0.5f).SetEase(Ease::OutBack);
    Tweens::LocalMove(piece, SomewhereWithin(kRadius), Random::Range(0.4f, 0.6f))
        .SetEase(Ease::OutQuad)
        .SetDelay(Random::Range(0.1f, 0.2f))
        .OnComplete(flyOn);
}

} // namespace Corvanta::Game
