#include "engine/ui/pointer_events.h"

#include <vector>

#include "engine/base/console.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/control.h"
#include "engine/ui/raycaster.h"

namespace Engine {
namespace {

// How far a finger may stray before its press becomes a drag, on a screen as wide as the reference.
constexpr float kDragThreshold = 12;
constexpr float kReferenceWidth = 750;

// A touch from its landing until the frame after it lifted.
struct Press {
    PointerEvent event;
    Ref<SceneObject> entered;
    Ref<SceneObject> pressed;
    Ref<SceneObject> clicked; // who gets the click, unless it comes to nothing
    Ref<SceneObject> dragged; // who gets the drag, if it becomes one
    bool isDrag = false;
    bool hasEnded = false;
    bool isOverUi = false; // as the frame began: what it hit may be gone before others ask
};

std::vector<Press> s_Presses;
Ref<SceneObject> s_Selected;

PointerEvent s_Hover;
Ref<SceneObject> s_Hovered;

const RaycastHit* TopHit(Vec2 position) {
    static std::vector<RaycastHit> s_Hits;
    Raycaster::RaycastAll(position, s_Hits);
    return s_Hits.empty() ? nullptr : &s_Hits.front();
}

Ref<SceneObject> TopNode(Vec2 position) {
    const RaycastHit* hit = TopHit(position);
    return hit ? &hit->Node() : nullptr;
}

// What lies under a touch now. A control shrinks while it is pressed: a finger on its edge has not left it.
Ref<SceneObject> NodeUnder(const Press& press, Vec2 position) {
    const Ref<SceneObject> node = TopNode(position);
    const auto& held = press.clicked;
    if (!held || !held->Rect() || !held->Get<Control>() || (node && node->IsInside(*held))) return node;
    const Rect rect = held->Rect()->LocalRect();
    const auto local = FromScreen(*held->Rect(), position, press.event.camera);
    if (!local) return node;
    const Vec2 nearer = rect.Center() + (*local - rect.Center()) * 0.9f;
    const Ref<SceneObject> again = TopNode(ToScreen(*held->Rect(), nearer, press.event.camera));
    return again && again->IsInside(*held) ? again : node;
}

void MoveOver(Ref<SceneObject>& entered, const Ref<SceneObject>& hit, const PointerEvent& event) {
    const Ref<SceneObject> now = PointerEvents::HandlerFor<IPointerEnter>(hit);
    if (now == entered) return;
    const Ref<SceneObject> left = std::exchange(entered, now);
    PointerEvents::Send(&IPointerExit::OnPointerExit, left, event);
    PointerEvents::Send(&IPointerEnter::OnPointerEnter, now, event);
}

void Land(const Touch& touch) {
    Press press;
    PointerEvent& event = press.event;
    event.touch = touch.id;
    event.position = event.pressPosition = touch.position;
    if (const RaycastHit* hit = TopHit(touch.position)) {
        event.hit = &hit->Node();
        event.camera = hit->camera;
        press.isOverUi = true;
    }
    if (const auto control = PointerEvents::HandlerFor<Control>(event.hit); control != s_Selected)
        s_Selected.Reset();

    MoveOver(press.entered, event.hit, event);
    press.pressed = PointerEvents::HandlerFor<IPointerDown>(event.hit);
    press.clicked = PointerEvents::HandlerFor<IPointerClick>(event.hit);
    press.dragged = PointerEvents::HandlerFor<IDrag>(event.hit);
    // Two fingers on one button are one click.
    for (const Press& other : s_Presses) {
        if (!other.hasEnded && other.clicked == press.clicked) press.clicked.Reset();
    }
    PointerEvents::Send(&IPointerDown::OnPointerDown, press.pressed, event);
    PointerEvents::Send(&IDragPossible::OnDragPossible, press.dragged, event);
    s_Presses.push_back(press);
}

void Move(Press& press, Vec2 position) {
    PointerEvent& event = press.event;
    event.delta = position - event.position;
    event.position = position;
    event.hit = NodeUnder(press, position);
    press.isOverUi = bool(event.hit);
    MoveOver(press.entered, event.hit, event);

    const float threshold = kDragThreshold * Renderer::ScreenSize().x / kReferenceWidth;
    if (!press.isDrag && press.dragged && glm::distance(position, event.pressPosition) > threshold) {
        press.isDrag = true;
        press.clicked.Reset();
        if (press.pressed != press.dragged) {
            PointerEvents::Send(&IPointerUp::OnPointerUp, std::exchange(press.pressed, nullptr), event);
        }
        PointerEvents::Send(&IBeginDrag::OnBeginDrag, press.dragged, event);
    }
    if (press.isDrag && event.delta != Vec2(0)) PointerEvents::Send(&IDrag::OnDrag, press.dragged, event);
}

void Lift(Press& press, bool isClick) {
    press.hasEnded = true;
    // Handlers may make the list of presses grow.
    const Press ended = press;
    PointerEvents::Send(&IPointerUp::OnPointerUp, ended.pressed, ended.event);
    if (isClick && ended.clicked &&
        PointerEvents::HandlerFor<IPointerClick>(ended.event.hit) == ended.clicked) {
        PointerEvents::Send(&IPointerClick::OnPointerClick, ended.clicked, ended.event);
    }
    if (ended.isDrag) PointerEvents::Send(&IEndDrag::OnEndDrag, ended.dragged, ended.event);
    PointerEvents::Send(&IPointerExit::OnPointerExit, ended.entered, ended.event);
}

Press* Find(int touch) {
    for (Press& press : s_Presses)
        if (press.event.touch == touch && !press.hasEnded) return &press;
    return nullptr;
}

void Hover() {
    const Vec2 position = Input::PointerPosition();
    s_Hover.delta = position - s_Hover.position;
    s_Hover.position = position;
    s_Hover.wheel = Input::WheelDelta();
    // A finger that lifted leaves its position behind but hovers over nothing: only motion counts.
    const bool isTouching = !Input::Touches().empty();
    if (isTouching) MoveOver(s_Hovered, {}, s_Hover);
    if (s_Hover.wheel == 0 && (isTouching || s_Hover.delta == Vec2(0))) return;

    const RaycastHit* hit = TopHit(position);
    s_Hover.hit = hit ? &hit->Node() : nullptr;
    s_Hover.camera = hit ? hit->camera : nullptr;
    if (!isTouching) MoveOver(s_Hovered, s_Hover.hit, s_Hover);
    if (s_Hover.wheel != 0) {
        PointerEvents::Send(&IScroll::OnScroll, PointerEvents::HandlerFor<IScroll>(s_Hover.hit), s_Hover);
    }
}

} // namespace

void PointerEvents::Dispatch() {
    std::erase_if(s_Presses, [](const Press& press) { return press.hasEnded; });
    for (const Touch& touch : Input::Touches()) {
        Press* press = Find(touch.id);
        if (touch.phase == Touch::Phase::Began) {
            // Its last release got lost.
            if (press) Lift(*press, false);
            Land(touch);
        } else if (press) {
            Move(*press, touch.position);
            if (touch.phase == Touch::Phase::Ended) Lift(*press, true);
        }
    }
    // What the system took away, as when the game loses the screen, ends without a click.
    for (size_t i = 0; i < s_Presses.size(); ++i) {
        const auto isIt = [&](const Touch& touch) { return touch.id == s_Presses[i].event.touch; };
        const auto touches = Input::Touches();
        if (!s_Presses[i].hasEnded && std::none_of(touches.begin(), touches.end(), isIt))
            Lift(s_Presses[i], false);
    }
    Hover();
}

bool PointerEvents::IsOverUi(int touch) {
    // Also in the frame in which it lifts.
    for (const Press& press : s_Presses)
        if (press.event.touch == touch) return press.isOverUi;
    return false;
}

Ref<SceneObject> PointerEvents::Selected() { return s_Selected; }
void PointerEvents::Select(Ref<SceneObject> object) { s_Selected = std::move(object); }

void PointerEvents::Clear() {
    s_Presses.clear();
    s_Selected.Reset();
    s_Hovered.Reset();
    s_Hover = {};
}

bool PointerEvents::SendWhere(const Ref<SceneObject>& object, bool (*takes)(Component&),
                              const std::function<void(Component&)>& send) {
    bool isHandled = false;
    // By index, as handlers may add components. Removed ones stay until the frame ends.
    for (size_t i = 0; object && object->IsActive() && i < object->Components().size(); ++i) {
        Component* component = object->Components()[i];
        if (component->IsGone() || !component->IsEnabled() || !takes(*component)) continue;
        isHandled = true;
        Guarded([&] { send(*component); }, [&] { return component->Describe(); });
    }
    return isHandled;
}

Ref<SceneObject> PointerEvents::NearestWhere(const Ref<SceneObject>& object, bool (*takes)(Component&)) {
    for (Ref<SceneObject> node = object; node; node = node->Parent()) {
        for (Component* component : node->Components())
            if (!component->IsGone() && component->IsEnabled() && takes(*component)) return node;
    }
    return {};
}

} // namespace Engine
