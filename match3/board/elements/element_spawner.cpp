/*
 * Makes elements through the factory for their type, owns them in one list and frees discarded
 * ones late in the frame. Callers get a plain reference, while each element remembers its index in
 * the list so that it can be taken out without a search. Init must come first, as without
 * factories each request yields nothing.
 */
#include "match3/board/elements/element_spawner.h"

#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_factories.h"

namespace Match3Engine {

void ElementSpawner::Init() {
    m_ElementFactoryList.push_back(std::make_unique<ElementGroundFactory>());
    m_ElementFactoryList.push_back(std::make_unique<ElementItemFactory>());
    m_ElementFactoryList.push_back(std::make_unique<ElementParasitismFactory>());
    m_ElementFactoryList.push_back(std::make_unique<ElementBaseboardFactory>());
    m_ElementFactoryList.push_back(std::make_unique<ElementMaskFactory>());
}

void ElementSpawner::Destroy() { m_ElementFactoryList.clear(); }

IElementFactory* ElementSpawner::AllocateElementFactory(ElementType type) const {
    for (const auto& factory : m_ElementFactoryList)
        if (factory->GetTargetElementType() == type) return factory.get();
    return nullptr;
}

Ref<ElementController> ElementSpawner::CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) {
    IElementFactory* const factory = AllocateElementFactory(record->elementType);
    auto element = factory ? factory->CreateElement(record, square) : nullptr;
    // Either no factory serves the type or the factory made nothing; the list is untouched in both
    // cases.
    if (!element) return {};
    element->m_Spawner = this;
    element->m_IndexInSpawner = m_Elements.size();
    m_Elements.push_back(std::move(element));
    return m_Elements.back().get();
}

// The element stays valid until OnLateFrame. It may be entered only once, as each entry there
// removes one element.
void ElementSpawner::Discard(ElementController& element) {
    element.m_Spawner = nullptr;
    m_Discarded.push_back(&element);
}

void ElementSpawner::OnLateFrame() {
    for (const Ref<ElementController>& gone : m_Discarded) {
        const size_t index = gone->m_IndexInSpawner;
        // The last element takes the freed place, so the order is not kept. Of five elements with
        // index 1 going, number 4 becomes number 1. Its index is written before the swap, since
        // afterwards back() is the one that goes.
        m_Elements.back()->m_IndexInSpawner = index;
        std::swap(m_Elements[index], m_Elements.back());
        m_Elements.pop_back();
    }
    m_Discarded.clear();
}

} // namespace Match3Engine
