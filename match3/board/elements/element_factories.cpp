/*
 * Turns a record from the level into a finished element, with one factory for each layer. Every
 * CreateElement takes the same path: look up the kind's row, borrow a scene object from the pool,
 * make the controller, Init it with view, record and cell, then copy settings from the row. Pieces
 * also get a feature handler that gives their kind its behaviour. A missing row or object yields
 * nullptr, and both are checked before a controller is made, so no half-built element comes out.
 * The caller owns the result, while the scene object returns to its pool through the controller.
 */
#include "match3/board/elements/element_factories.h"

#include "engine/base/enum_name.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_layer_controllers.h"
#include "match3/board/elements/element_parasitism_controller.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_pool_mgr.h"
#include "match3/destruction/item_collect_feature.h"
#include "match3/destruction/item_explosion_feature.h"
#include "match3/destruction/item_goldfish_bowl_feature.h"
#include "match3/destruction/item_monkey_missile_feature.h"
#include "match3/destruction/item_normal_feature.h"
#include "match3/destruction/item_obstacle_feature.h"
#include "match3/destruction/item_pen_container_feature.h"
#include "match3/destruction/item_umbrella_feature.h"
#include "match3/destruction/item_vending_machine_feature.h"

namespace Match3Engine {

using Engine::EnumName;
using Tovin::Log;
using Record = std::shared_ptr<ElementData>;
using Made = std::unique_ptr<ElementController>;

Ref<SceneObject> ElementFactoryBase::AllocateObject(ElementSubType type) {
    // Counted even when the pool has nothing to give, so numbers may have gaps but don't repeat
    // within one factory.
    ++m_ItemId;
    const Ref<SceneObject> object = Match3PoolMgr::S->AllocateElement(type);
    if (!object) return {};
    object->SetParent(m_Root, false);
    // With the prefix "Item_" and the count at 7 the object is called Item_7. RecycleSceneObject
    // puts the pool's name back later.
    object->SetName(m_Name + std::to_string(m_ItemId));
    return object;
}

// --- floor, tiles and covers ---

template <class Controller>
static Made MakeLayerElement(const Ref<SceneObject>& object, int priority, const Record& record,
                             const Ref<SquareController>& square) {
    // Callers pass on whatever AllocateObject gave them, so its failure is caught here for ground,
    // baseboard and mask alike.
    if (!object) return nullptr;
    auto element = std::make_unique<Controller>();
    element->Init(object->Get<ElementView>(), record, square);
    // The priority comes from the row and not from the record, so it is set apart from Init.
    // SetDestroyableBy isn't called: the rows of these layers lack the four flags it reads.
    element->SetPriority(priority);
    return element;
}

ElementGroundFactory::ElementGroundFactory()
    : ElementFactoryBase(ElementType::Ground, Match3EngineMgr::S->groundRoot, "Ground_") {}
Made ElementGroundFactory::CreateElement(const Record& record, const Ref<SquareController>& square) {
    const auto* const config = ElementConfigMgr::S->GetElementGroundConfig(record->elementSubType);
    if (!config) return nullptr;
    const Ref<SceneObject> object = AllocateObject(config->elementSubType);
    // Logs and goes on; MakeLayerElement then turns the empty object into nullptr.
    if (!object) Log::e("Element not found: " + EnumName(record->elementSubType));
    return MakeLayerElement<ElementGroundController>(object, config->priority, record, square);
}

ElementBaseboardFactory::ElementBaseboardFactory()
    : ElementFactoryBase(ElementType::BaseBoard, Match3EngineMgr::S->baseboardRoot, "Baseboard_") {}
Made ElementBaseboardFactory::CreateElement(const Record& record, const Ref<SquareController>& square) {
    const auto* const config = ElementConfigMgr::S->GetElementBaseboardConfig(record->elementSubType);
    // No log here, unlike for pieces: a kind without a row simply makes nothing.
    if (!config) return nullptr;
    return MakeLayerElement<ElementBaseBoardController>(AllocateObject(config->elementSubType),
                                                        config->priority, record, square);
}

ElementMaskFactory::ElementMaskFactory()
    : ElementFactoryBase(ElementType::Mask, Match3EngineMgr::S->maskRoot, "Mask_") {}
Made ElementMaskFactory::CreateElement(const Record& record, const Ref<SquareController>& square) {
    const auto* const config = ElementConfigMgr::S->GetElementMaskConfig(record->elementSubType);
    if (!config) return nullptr;
    // Covers need no more than tiles do: the row gives them their kind and priority, and Init the
    // rest.
    return MakeLayerElement<ElementMaskController>(AllocateObject(config->elementSubType), config->priority,
                                                   record, square);
}

// --- holders ---

ElementParasitismFactory::ElementParasitismFactory()
    : ElementFactoryBase(ElementType::Parasitism, Match3EngineMgr::S->parasitismRoot, "Parasitism_") {}
Made ElementParasitismFactory::CreateElement(const Record& record, const Ref<SquareController>& square) {
    const auto* const config = ElementConfigMgr::S->GetElementParasitismConfig(record->elementSubType);
    if (!config) return nullptr;
    const Ref<SceneObject> object = AllocateObject(config->elementSubType);
    if (!object) return nullptr;
    auto element = std::make_unique<ElementParasitismController>();
    // Comes before all the setters, and above all before SpawnIdleEffect, which reads kind and
    // layer count from the model and hangs the effect on the view.
    element->Init(object->Get<ElementView>(), record, square);
    element->SetSquareGoOutForbidden(config->isSquareGoOutForbidden);
    element->SetSquareGoInForbidden(config->isSquareGoInForbidden);
    element->SetSquareSwitchForbidden(config->isSquareSwitchForbidden);
    element->SetCanFollowItem(config->canFollowItem);
    element->SpawnIdleEffect();
    element->SetPriority(config->priority);
    // Copies the four flags for match, explosion, match range and umbrella range from the row into
    // the model, where hits can ask for them without a lookup.
    element->SetDestroyableBy(*config);
    return element;
}

// --- pieces ---

ElementItemFactory::ElementItemFactory()
    : ElementFactoryBase(ElementType::Item, Match3EngineMgr::S->itemRoot, "Item_") {}
// The order matters from Init on: the feature is made for an item that already has its view,
// record and cell, and the body is shown last.
Made ElementItemFactory::CreateElement(const Record& record, const Ref<SquareController>& square) {
    const auto* const config = ElementConfigMgr::S->GetElementItemConfig(record->elementSubType);
    // Both failures are logged apart, which tells a kind missing from the config from one whose
    // pool gave no object.
    if (!config) {
        Log::e("ItemConfig not found: " + EnumName(record->elementSubType));
        return nullptr;
    }
    const Ref<SceneObject> object = AllocateObject(config->elementSubType);
    if (!object) {
        Log::e("Obj not found in pool: " + EnumName(record->elementSubType));
        return nullptr;
    }
    // An effect may have left it in another size.
    object->SetLocalScale(1);
    object->SetActive(true);
    auto item = std::make_unique<ElementItemController>();
    item->Init(object->Get<ElementView>(), record, square);
    item->SetSwitchable(config->isSwitchable);
    item->SetFallable(config->isFallable);
    item->SetPriority(config->priority);
    item->SetDestroyableBy(*config);
    auto feature = CreateFeatureHandler(record->elementSubType, item.get());
    // Some kinds have no feature. Init runs while this method still owns it, so the item can't yet
    // reach its feature through the handler during that call.
    if (feature) feature->Init();
    // Ownership passes to the item; an empty pointer is handed over as well for kinds without a
    // feature.
    item->SetFeatureHandler(std::move(feature));
    item->ShowBody(); // of which some show what the feature holds
    return item;
}

// Kinds with a behaviour of their own are named in the switch; whatever is left falls through to
// the config below. A new special kind needs a case here, or it will act as an obstacle.
std::unique_ptr<IItemFeatureHandler> ElementItemFactory::CreateFeatureHandler(
    ElementSubType type, const Ref<ElementItemController>& item) {
    switch (type) {
        case ElementSubType::Item_Normal:
            return std::make_unique<ItemNormalFeature>(item);
        // Stripes and bombs share one class, which gets the item and can tell from its kind which
        // of the four it is.
        case ElementSubType::Item_HorizontalStriped:
        case ElementSubType::Item_VerticalStriped:
        case ElementSubType::Item_SmallBomb:
        case ElementSubType::Item_BigBomb:
            return std::make_unique<ItemExplosionFeature>(item);
        case ElementSubType::Item_Drinks:
            return std::make_unique<ItemCollectFeature>(item);
        case ElementSubType::Item_Umbrella:
            return std::make_unique<ItemUmbrellaFeature>(item);
        case ElementSubType::Item_ExplodeMonkey:
            return std::make_unique<ItemMonkeyMissileFeature>(item);
        case ElementSubType::Item_VendingMachine:
            return std::make_unique<ItemVendingMachineFeature>(item);
        case ElementSubType::Item_PenContainer:
            return std::make_unique<ItemPenContainerFeature>(item);
        case ElementSubType::Item_GoldfishBowl:
            return std::make_unique<ItemGoldfishBowlFeature>(item);
        default:
            break;
    }
    const auto* const config = ElementConfigMgr::S->GetElementItemConfig(type);
    // A kind with maxLayer 0 only keeps its cell empty and gets no feature. With the default of 1,
    // or with 3, it becomes an obstacle.
    const bool isPiece = config && config->maxLayer > 0;
    return isPiece ? std::make_unique<ItemObstacleFeature>(item) : nullptr;
}

} // namespace Match3Engine
