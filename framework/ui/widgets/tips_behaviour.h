#pragma once

#include <span>
#include <vector>

#include "engine/scene/component_class.h"
#include "engine/ui/raycaster.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Notices taps beside its object and others that were named: where one begins and ends with none of them
// under the finger.
class TipsBehaviour : public Component {
public:
    // Taps on the object or below it don't count. `findRaycaster` for one on another canvas.
    void AddWhiteObject(const Ref<SceneObject>& object, bool findRaycaster = false);
    void AddGraphicRaycaster(const Ref<Engine::Raycaster>& raycaster);
    void AddGraphicRaycaster(std::span<const Ref<Engine::Raycaster>> raycasters);

    template <class V> void Fields(V&) {}

protected:
    void OnWake() override;
    void OnFrame() override;
    virtual void OnClickEmptyArea() {}

private:
    bool IsEmptyArea(Engine::Vec2 screenPoint);
    bool IsWhite(const SceneObject& object) const;

    std::vector<Ref<Engine::Raycaster>> m_GraphicRayCasterList;
    std::vector<Ref<SceneObject>> m_WhiteObjectList;
    bool m_HasDown = false;
};

} // namespace Tovin
