#pragma once

#include <string>

#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/i_element_factory.h"

namespace Match3Engine {

// What the factories of all layers do alike: a pooled object under the layer's root, named by a number that
// counts up from 1 in each level.
class ElementFactoryBase : public IElementFactory {
public:
    ElementType GetTargetElementType() const override { return m_Type; }

protected:
    ElementFactoryBase(ElementType type, Ref<SceneObject> root, std::string name)
        : m_Type(type), m_Root(root), m_Name(std::move(name)) {}
    // Nothing where there is no pool for the kind.
    Ref<SceneObject> AllocateObject(ElementSubType type);

private:
    ElementType m_Type;
    Ref<SceneObject> m_Root;
    std::string m_Name;
    int64_t m_ItemId = 0;
};

class ElementGroundFactory final : public ElementFactoryBase {
public:
    ElementGroundFactory();
    std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) override;
};

class ElementBaseboardFactory final : public ElementFactoryBase {
public:
    ElementBaseboardFactory();
    std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) override;
};

class ElementItemFactory final : public ElementFactoryBase {
public:
    ElementItemFactory();
    std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) override;
    // What is special about a kind; nothing where nothing is.
    static std::unique_ptr<IItemFeatureHandler> CreateFeatureHandler(ElementSubType type,
                                                                     const Ref<ElementItemController>& item);
};

class ElementParasitismFactory final : public ElementFactoryBase {
public:
    ElementParasitismFactory();
    std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) override;
};

class ElementMaskFactory final : public ElementFactoryBase {
public:
    ElementMaskFactory();
    std::unique_ptr<ElementController> CreateElement(const std::shared_ptr<ElementData>& record,
                                                     const Ref<SquareController>& square) override;
};

} // namespace Match3Engine
