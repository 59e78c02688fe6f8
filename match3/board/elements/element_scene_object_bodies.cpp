/*
 * Shows, shakes and hides the bodies of elements that are scene objects instead of plain pictures.
 * The animated ones only set flags and triggers on their animator, and delayed calls take these
 * back or switch the object off. The bowl and the pen container keep no count of their own: at
 * each lost layer they compare their children with what the controller or its feature holds by
 * then, so that must be changed before OnSubLayer is called.
 */
#include "match3/board/elements/element_scene_object_bodies.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/item_pen_container_feature.h"

namespace Match3Engine {

// Match3EngineMgr hosts the wait, not the object concerned, so the call may come when that object
// is gone. That is why the callbacks below test their reference first.
static void CallLater(Run<> call, float seconds) {
    const Ref<Component> host = Match3EngineMgr::S.Get();
    Tovin::CustomExtensions::CallWithDelay(host, std::move(call), seconds);
}

ElementSceneObjectBody::ElementSceneObjectBody(ElementView& view)
    : ElementBody(view), p_SceneObject(view.Node().Child(0)) {}

void ElementSceneObjectBody::HideBody() { p_SceneObject->SetActive(false); }
void ElementSceneObjectBody::ShowBody() { p_SceneObject->SetActive(true); }

// --- what shakes and has an end of its own ---

static constexpr const char* kIsDestroy = "IsDestroy";
// Doubles as the mark that a shake is running.
static constexpr const char* kShake = "Shake";

ElementAnimatedBody::ElementAnimatedBody(ElementView& view)
    : ElementSceneObjectBody(view), m_Animator(p_SceneObject->Get<Engine::Animator>()) {
    m_Animator->SetBool(kIsDestroy, false);
    m_Animator->SetBool(kShake, false);
}

// Leaves the object active, unlike the base, so that its end can still be seen.
void ElementAnimatedBody::HideBody() { m_Animator->SetBool(kIsDestroy, true); }

void ElementAnimatedBody::Shake(float seconds) {
    // A hit during a shake does not prolong it: with 0.6 seconds from time 0, another hit at 0.4
    // still ends at 0.6.
    if (m_Animator->GetBool(kShake)) return;
    m_Animator->SetBool(kShake, true);
    CallLater(
        [animator = m_Animator] {
            if (animator) animator->SetBool(kShake, false);
        },
        seconds);
}

static constexpr float kLongShake = 0.6f;

void ElementVMSceneObjectBody::OnSubLayer() { Shake(kLongShake); }

// --- the goldfish bowl ---

ElementGFBSceneObjectBody::ElementGFBSceneObjectBody(ElementView& view) : ElementAnimatedBody(view) {
    ShowBalls();
}

void ElementGFBSceneObjectBody::ShowBalls() {
    const Ref<SceneObject> balls = p_SceneObject->Find("Balls");
    const int count = m_ElementView->GetController()->GetLayerCount();
    // With 3 layers the children 0 to 2 are on and the rest off.
    for (int i = 0; i < balls->ChildCount(); ++i) balls->Child(i)->SetActive(i < count);
}

void ElementGFBSceneObjectBody::OnSubLayer() {
    constexpr float kShortShake = 0.2f;
    ShowBalls();
    Shake(kShortShake);
}

// The colour makes no difference here; all aim at the one marked point.
Vec3 ElementGFBSceneObjectBody::GetElementPositionByColor(int) const {
    return m_ElementView->Node().Find("TargetPos")->Position();
}

// --- the pen container ---

LipBody::LipBody(const Ref<SceneObject>& object, int color)
    : m_Color(color), m_SceneObject(object), m_Animator(object->Get<Engine::Animator>()) {}

void LipBody::SetActive(bool isActive) {
    constexpr float kJumpTime = 0.5f;
    // Without this, each refresh would make pens that have already left jump again.
    if (isActive == m_IsActive) return;
    m_IsActive = isActive;
    if (isActive) return m_SceneObject->SetActive(true);
    m_Animator->SetTrigger("Jump");
    CallLater(
        [pen = m_SceneObject] {
            if (pen) pen->SetActive(false);
        },
        kJumpTime);
}

// The reference cast throws if the piece's feature is not a pen container.
static const std::vector<int>& PensIn(const ElementView& view) {
    const auto item = view.GetController().As<ElementItemController>();
    return dynamic_cast<const ItemPenContainerFeature&>(*item->ItemFeatureHandler()).ColorList();
}

void ElementPCSceneObjectBody::ShowBody() {
    const Ref<SceneObject> lip = p_SceneObject->Find("Lip");
    const auto& sprites = ElementConfigMgr::S->GetElementSpriteConfig();
    m_LipList.clear();
    // Pens left on from an earlier showing would otherwise stay visible beside the new ones.
    for (SceneObject* const pen : lip->Children()) pen->SetActive(false);
    for (const int color : PensIn(*m_ElementView)) {
        // One entry is added per pen, so the list's size is the index of the next unused child.
        const Ref<SceneObject> pen = lip->Child(static_cast<int>(m_LipList.size()));
        pen->SetActive(true);
        pen->GetInChildren<Engine::SpriteRenderer>()->SetSprite(sprites->GetPenContainerSprite(color));
        m_LipList.emplace_back(pen, color);
    }
}

void ElementPCSceneObjectBody::OnSubLayer() {
    RefreshLips();
    Shake(kLongShake);
}

void ElementPCSceneObjectBody::RefreshLips() {
    // The list keeps pens that have jumped out, so a size of 1 means a container shown with a
    // single pen. That one vanishes at once, without a jump.
    if (m_LipList.size() == 1) return m_LipList.front().GetSceneObject()->SetActive(false);
    // A copy, because each pen found is struck off to count duplicates rightly. With pens 2, 2, 5
    // shown and 2, 5 left, the first 2 and the 5 stay and the second 2 jumps out.
    std::vector<int> left = PensIn(*m_ElementView);
    for (LipBody& pen : m_LipList) {
        const auto found = std::ranges::find(left, pen.Color());
        pen.SetActive(found != left.end());
        if (found != left.end()) left.erase(found);
    }
}

void ElementPCSceneObjectBody::HideBody() {
    m_LipList.clear();
    ElementAnimatedBody::HideBody();
}

// A pen still in place beats one that has left. Among those in place the last wins, which is the
// one RefreshLips drops next; if all of that colour have left, it is the first.
const LipBody* ElementPCSceneObjectBody::GetLipBodyFromColor(int color) const {
    const LipBody* last = nullptr;
    for (const LipBody& pen : m_LipList)
        if (pen.Color() == color && (pen.IsActive() || !last)) last = &pen;
    return last;
}

// The zero vector if no pen has that colour, as after HideBody has emptied the list.
Vec3 ElementPCSceneObjectBody::GetElementPositionByColor(int color) const {
    const LipBody* const pen = GetLipBodyFromColor(color);
    return pen ? pen->GetSceneObject()->Position() : Vec3(0);
}

} // namespace Match3Engine
