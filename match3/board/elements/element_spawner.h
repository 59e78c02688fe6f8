#pragma once

#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "match3/board/elements/i_element_factory.h"
#include "match3/board/i_match3_mgr.h"

namespace Match3Engine {

// Where all elements of a level come from, and where their memory stays until they are gone.
class ElementSpawner final : public Component, public IMatch3Mgr {
public:
    // After all that may still use an element in the frame in which it goes.
    static constexpr Engine::FrameOrder kFrameOrder{0, 1000};

    void Init() override;
    void OnUpdate() override {}
    void Destroy() override;

    // Changes of the element are written into the record. The caller places it and gives it to its cell.
    // Nothing where no such element can be made.
    Ref<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                         const Ref<SquareController>& square);
    IElementFactory* AllocateElementFactory(ElementType type) const;

    // Ends it with this frame.
    void Discard(ElementController& element);

protected:
    void OnLateFrame() override;

private:
    std::vector<std::unique_ptr<IElementFactory>> m_ElementFactoryList;
    std::vector<std::unique_ptr<ElementController>> m_Elements;
    std::vector<Ref<ElementController>> m_Discarded;
};

} // namespace Match3Engine
