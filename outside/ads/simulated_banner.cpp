/*
 * Shows a made-up ad over the running game, with one SimulatedBanner for an ad at a time. Show
 * makes it and Begin picks its arrangement with the frame still hidden; OnFrame then places it
 * anew in each frame and brings it into sight when its time has come. Place works in dp from the
 * top left, and its callers turn that into pixels or canvas units. The ad is held weakly, so the
 * banner removes itself once the ad is gone.
 */
#include "outside/ads/simulated_banner.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/backend/machine.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "outside/ads/mediated_ad.h"

namespace Outside {

using Engine::Rect;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vec2;

static const Engine::RegisterComponent<SimulatedBanner> registeredSimulatedBanner;

// A dp is 1/160 inch, so a 320 dpi screen has 2 pixels to one. Where the density is unknown, a dp
// counts as a pixel.
static float PixelsPerDp() {
    const float dpi = Engine::Machine::ScreenDpi();
    return dpi > 0 ? dpi / 160 : 1;
}

Ref<SimulatedBanner> SimulatedBanner::Find(const MediatedAd& ad) {
    for (const auto& banner : Engine::FindComponents<SimulatedBanner>())
        if (banner->m_Ad.lock().get() == &ad) return banner;
    return {};
}

void SimulatedBanner::Show(const std::shared_ptr<MediatedAd>& ad) {
    const auto picture = Engine::Assets::Load<SceneObject>("UI/SimulatedBanner");
    if (!picture || Find(*ad)) return;
    const auto node = Engine::Instantiate(picture);
    node->KeepAcrossScenes();
    node->Get<SimulatedBanner>()->Begin(ad);
}

void SimulatedBanner::Hide(const std::shared_ptr<MediatedAd>& ad) {
    if (const auto banner = Find(*ad)) Engine::Destroy(Ref<SceneObject>(&banner->Node()));
}

Rect SimulatedBanner::Area() const {
    const auto ad = m_Ad.lock();
    if (!ad || !m_Frame->IsActive()) return {};
    const Rect place = Place(*ad);
    const Vec2 size = place.size * PixelsPerDp(), corner = place.min * PixelsPerDp();
    // Place counts y downwards, this area upwards: on a screen 1000 pixels high, an ad 100 high
    // and 50 below the upper edge gets y = 1000 - 50 - 100 = 850.
    return {{corner.x, Engine::Renderer::ScreenSize().y - corner.y - size.y}, size};
}

void SimulatedBanner::Begin(const std::shared_ptr<MediatedAd>& ad) {
    m_Ad = ad;
    m_Frame->SetActive(false);
    const Vec2 size = Place(*ad).size;
    // 300 x 100 is a strip, 300 x 250 a card.
    const bool isStrip = size.x > 2 * size.y;
    m_Strip->SetActive(isStrip);
    m_Card->SetActive(!isStrip);
    ListenToTouches(isStrip ? *m_Strip : *m_Card, *ad);
}

// Each part is named like the area that it is.
void SimulatedBanner::ListenToTouches(const SceneObject& arrangement, const MediatedAd& ad) {
    const auto& areas = ad.Layout().clickableAreas;
    const auto answers = [&](const std::string& name) {
        return ad.Format() == AdFormat::Banner || std::ranges::count(areas, name) > 0;
    };
    // Inactive buttons count too, as Begin has hidden the frame by now.
    for (const auto& button : arrangement.GetAllInChildren<Engine::Button>(Engine::Inactive::Include)) {
        if (answers("root") || answers(button->Node().Name()))
            button->onClick.Add(Engine::Bind<&SimulatedBanner::OnTouch>(this));
    }
}

void SimulatedBanner::OnTouch() {
    for (const auto& arrangement : {m_Strip, m_Card})
        arrangement->Find("title")->Get<Engine::Text>()->SetText("A real ad opens a page now");
    if (const auto ad = m_Ad.lock()) ad->TellClicked();
}

void SimulatedBanner::OnFrame() {
    const auto ad = m_Ad.lock();
    if (!ad) return Engine::Destroy(Ref<SceneObject>(&Node()));
    const Rect place = Place(*ad);
    // The screen's width is 750 canvas units: with 1500 pixels and 2 pixels per dp, a dp is 2 *
    // 750 / 1500 = 1 unit.
    const float unitsPerDp = PixelsPerDp() * 750 / Engine::Renderer::ScreenSize().x;
    m_Frame->Rect()->SetAnchoredPosition(Vec2(place.min.x, -place.min.y) * unitsPerDp);
    m_Frame->Rect()->SetSize(place.size * unitsPerDp);
    // A banner waits for its content, other formats appear in their first frame. Once the frame is
    // active this returns early, so the ad is told once that it is shown.
    if (m_Frame->IsActiveSelf() || (ad->Format() == AdFormat::Banner && !ad->IsReady())) return;
    m_Frame->SetActive(true);
    ad->TellShown();
}

Rect SimulatedBanner::Place(const MediatedAd& ad) const {
    const auto& wish = ad.GetPlacement();
    const NativeAdLayout& layout = ad.Layout();
    const Vec2 screen = Engine::Renderer::ScreenSize() / PixelsPerDp();
    const bool isBanner = ad.Format() == AdFormat::Banner;
    const Vec2 usual = isBanner ? Vec2(320, 50) : Vec2(300, layout.name.ends_with("small") ? 100 : 250);

    Vec2 size(static_cast<float>(wish.width ? wish.width : layout.width),
              static_cast<float>(wish.height ? wish.height : layout.height));
    // Must come before the loop, which would take a negative width for a missing one and put in
    // the usual.
    if (size.x < 0) size.x = screen.x;
    for (int axis = 0; axis < 2; ++axis)
        if (size[axis] <= 0) size[axis] = usual[axis];

    // Of the free room beside the ad: how much lies to its left and above it, and which way is inwards.
    constexpr Vec2 kAnchors[]{{0.5f, 0}, {0.5f, 1}, {0, 0}, {1, 0}, {0, 1}, {1, 1}, {0.5f, 0.5f}};
    const bool isAnchored = wish.anchor >= 0 && wish.anchor < static_cast<int>(std::size(kAnchors));
    const Vec2 share = isAnchored ? kAnchors[wish.anchor] : Vec2(0, 0);
    const Vec2 inwards(share.x == 1 ? -1 : 1, share.y == 1 ? -1 : 1);
    // Anchor 1 on a screen of 360 x 800 dp puts a 320 x 50 banner at (40 * 0.5, 750 * 1) = (20,
    // 750). A wished y of 10 then moves it inwards, up to 740.
    return {(screen - size) * share + Vec2(wish.x, wish.y) * inwards, size};
}

} // namespace Outside
