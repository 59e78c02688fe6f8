/*
 * Detects clicks outside a set of objects by testing what lies under the pointer at press and at
 * release. OnFrame remembers whether the press hit nothing of the set and calls OnClickEmptyArea
 * if the release doesn't either. IsEmptyArea asks the listed raycasters, and IsWhite checks each
 * hit against the listed objects.
 */
#include "framework/ui/widgets/tips_behaviour.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "framework/core/text/custom_extensions.h"

namespace Tovin {

using Engine::Input;
using Engine::Raycaster;

static const Engine::RegisterComponent<TipsBehaviour> registeredTipsBehaviour;

void TipsBehaviour::AddWhiteObject(const Ref<SceneObject>& object, bool findRaycaster) {
    if (!object) return;
    CustomExtensions::AddNoRepeat(m_WhiteObjectList, object);
    // Hits come from listed raycasters only. An object that none of them covers would count as
    // empty area.
    if (findRaycaster) AddGraphicRaycaster(object->GetInParents<Raycaster>());
}

void TipsBehaviour::AddGraphicRaycaster(const Ref<Raycaster>& raycaster) {
    if (raycaster) CustomExtensions::AddNoRepeat(m_GraphicRayCasterList, raycaster);
}

void TipsBehaviour::AddGraphicRaycaster(std::span<const Ref<Raycaster>> raycasters) {
    for (size_t i = raycasters.size(); i-- > 0;) AddGraphicRaycaster(raycasters[i]);
}

void TipsBehaviour::OnWake() {
    AddGraphicRaycaster(Node().GetAllInChildren<Raycaster>());
    AddWhiteObject(&Node());
}

void TipsBehaviour::OnFrame() {
    // Without a raycaster every point would seem empty.
    if (m_GraphicRayCasterList.empty()) return;
    const Engine::Vec2 pointer = Input::PointerPosition();
    // Every press counts anew, as the release of the last one may have passed unseen.
    if (Input::PointerWentDown()) m_HasDown = IsEmptyArea(pointer);
    // The exchange forgets the press even when the release lands on a listed object. As the press
    // is read first, a tap within a single frame counts too.
    if (Input::PointerWentUp() && std::exchange(m_HasDown, false) && IsEmptyArea(pointer)) OnClickEmptyArea();
}

bool TipsBehaviour::IsEmptyArea(Engine::Vec2 screenPoint) {
    // Drops references that have become empty, as the loops here and in IsWhite dereference the
    // entries without a check.
    std::erase_if(m_WhiteObjectList, [](const auto& object) { return !object; });
    std::erase_if(m_GraphicRayCasterList, [](const auto& raycaster) { return !raycaster; });
    std::vector<Engine::RaycastHit> hits;
    for (const auto& raycaster : m_GraphicRayCasterList) {
        raycaster->Raycast(screenPoint, hits);
        for (const auto& hit : hits)
            if (IsWhite(hit.Node())) return false;
    }
    return true;
}

bool TipsBehaviour::IsWhite(const SceneObject& object) const {
    for (const auto& white : m_WhiteObjectList)
        if (object.IsInside(*white)) return true;
    return false;
}

} // namespace Tovin
