/*
 * Finds the graphics under a screen point by walking the scene tree depth first, parents before
 * children. A State is handed down by value and gathers what looks, canvases, groups and masks say
 * about the nodes below, while hits go straight into the caller's list. That list is in its final
 * order only once the Search is destroyed, because the destructor sorts it. One entry point keeps
 * to a single canvas, the other walks the roots of all scenes.
 */
#include "engine/ui/raycaster.h"

#include <algorithm>
#include <tuple>

#include "engine/render/camera.h"
#include "engine/scene/look.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/mask.h"

namespace Engine {

static const RegisterComponent<Raycaster> registeredRaycaster;

namespace {

// Walks the tree in the order of drawing and collects the graphics under one point.
class Search {
public:
    // `only`: what stands on that canvas, whether or not its raycaster is enabled.
    Search(Vec2 point, std::vector<RaycastHit>& hits, const Canvas* only = nullptr)
        : m_Point(point), m_Hits(hits), m_Only(only) {
        m_Hits.clear();
    }
    ~Search() {
        const auto rank = [](const RaycastHit& hit) {
            const float camera = hit.camera ? hit.camera->Depth() : 0;
            return std::tuple(camera, hit.order.sortingLayer, hit.order.sortingOrder, hit.place);
        };
        // Descending, so what is drawn later comes first: with equal camera depth, layer and
        // order, place 7 goes before place 3. Places are unique within a search, so no two hits
        // tie.
        std::sort(m_Hits.begin(), m_Hits.end(), [&](auto& a, auto& b) { return rank(a) > rank(b); });
    }

    struct State {
        const Canvas* canvas = nullptr;
        DrawOrder order;
        Ref<Camera> camera;
        bool isSought = false;  // the canvas takes part
        bool isBlocked = false; // by a group, a mask or a disabled canvas at or above this
    };

    // What holds for those below the node.
    State StateBelow(const SceneObject* node) const {
        if (!node) return {};
        // Goes up to the root first and enters the nodes on the way back, so they apply in the
        // same top-down order as in Visit.
        State state = StateBelow(node->Parent().Get());
        Enter(*node, state);
        return state;
    }

    void Visit(const SceneObject& node, State state) {
        if (node.IsGone() || !node.IsActive()) return;
        Enter(node, state);
        // Nothing below can lift a block, so the whole branch is skipped. A canvas that is merely
        // not sought does not end the walk, since one nested in it may be.
        if (state.isBlocked) return;
        for (Component* component : node.Components()) {
            if (!state.isSought || component->IsGone() || !component->AsDrawable()) continue;
            auto* graphic = dynamic_cast<Graphic*>(component);
            if (graphic && IsHit(*graphic, state))
                m_Hits.push_back({graphic, state.camera, state.order, m_Place++});
        }
        for (const SceneObject* child : node.Children()) Visit(*child, state);
    }

private:
    void Enter(const SceneObject& node, State& state) const {
        if (node.HasLook()) state.isBlocked |= !Look::Of(node).isTouchable;
        for (Component* component : node.Components()) {
            if (component->IsGone() || !component->AsDrawScope()) continue;
            if (auto* canvas = dynamic_cast<Canvas*>(component)) EnterCanvas(*canvas, state);
            else if (auto* group = dynamic_cast<CanvasGroup*>(component))
                state.isBlocked |= !group->BlocksRaycasts();
            else if (dynamic_cast<Mask*>(component)) state.isBlocked |= !Contains(node, state);
        }
    }

    void EnterCanvas(const Canvas& canvas, State& state) const {
        const bool isRoot = !state.canvas;
        if (isRoot) state.camera = canvas.GetCamera();
        state.order = canvas.OrderBelow(state.order, isRoot);
        state.canvas = &canvas;
        state.isBlocked |= !canvas.IsEnabled();
        const auto raycaster = m_Only ? nullptr : canvas.Node().Get<Raycaster>();
        // Replaces what the outer canvas said: a nested canvas without an enabled raycaster hides
        // its own graphics even when the outer one has one.
        state.isSought = m_Only ? m_Only == &canvas : raycaster && raycaster->IsEnabled();
    }

    bool Contains(const SceneObject& node, const State& state) const {
        // A node without a rectangle contains no point, so a mask on such a node blocks everything
        // below it.
        const auto local = node.Rect() ? FromScreen(*node.Rect(), m_Point, state.camera) : std::nullopt;
        return local && node.Rect()->LocalRect().Contains(*local);
    }

    bool IsHit(const Graphic& graphic, const State& state) const {
        const SceneObject& node = graphic.Node();
        if (!graphic.IsRaycastTarget() || !Contains(node, state)) return false;
        // Contains has just made the same conversion with success, so the optional holds a value
        // here.
        if (!graphic.IsTouchedAt(*FromScreen(*node.Rect(), m_Point, state.camera))) return false;
        for (Component* component : node.Components()) {
            auto* filter = dynamic_cast<IRaycastFilter*>(component);
            // Only filters on the graphic's own node are asked, and a single refusal is enough.
            if (!filter || component->IsGone() || !component->IsEnabled()) continue;
            if (!filter->IsRaycastLocationValid(m_Point, state.camera)) return false;
        }
        return true;
    }

    Vec2 m_Point;
    std::vector<RaycastHit>& m_Hits;
    const Canvas* m_Only;
    int m_Place = 0;
};

} // namespace

void Raycaster::Raycast(Vec2 screenPoint, std::vector<RaycastHit>& hits) const {
    const auto canvas = Node().Get<Canvas>();
    // Without a canvas nothing is visited, but the list is still cleared.
    Search search(screenPoint, hits, canvas.Get());
    if (canvas) search.Visit(Node(), search.StateBelow(Node().Parent().Get()));
}

void Raycaster::RaycastAll(Vec2 screenPoint, std::vector<RaycastHit>& hits) {
    // One search spans all scenes, so places keep counting from one scene to the next.
    Search search(screenPoint, hits);
    for (const Scene* scene : Scenes::All()) {
        for (const SceneObject* root : scene->Roots()) search.Visit(*root, {});
    }
}

} // namespace Engine
