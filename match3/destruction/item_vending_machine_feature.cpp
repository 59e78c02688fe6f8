/*
 * Counts the hits on a vending machine and, on two of them, sends a drink to a piece on the board.
 * OnSubLayered decides when, ChooseItem decides where, and ThrowDrink runs over several frames
 * until the trail has landed. The target is checked again on landing, since it may be gone by
 * then.
 */
#include "match3/destruction/item_vending_machine_feature.h"

#include <memory>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/trail_effect.h"
#include "match3/destruction/holds.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

constexpr const char* kTrail = "Effect/TrailEffect/WinTrail";
constexpr int kTopRows = 3;

// A piece to become a drink, near the top where there is one, so that the drink has a way to go.
Ref<ElementItemController> ChooseItem() {
    std::vector<Ref<ElementItemController>> items =
        Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetRandomNormalItems(100);
    // Leaves out pieces marked as selected and those that already have a next type, which a drink
    // would overwrite.
    std::erase_if(items, [](const Ref<ElementItemController>& item) {
        return item->IsSelectedDontDestroy() || !item->IsNextTypeNone();
    });
    // Takes the first piece in list order with y of 0, 1 or 2, and otherwise the first of the
    // list. The result is empty when no piece is left.
    for (const Ref<ElementItemController>& item : items)
        if (item->GetCoord().y < kTopRows) return item;
    return items.empty() ? nullptr : items.front();
}

Engine::Routine ThrowDrink(Vec3 from, Ref<ElementItemController> item) {
    // Covers the whole routine, including the change of type after the trail, whereas the hold on
    // the piece ends with the block below.
    const BoardHold board(Match3EventID::OnVendingMachineStartSpawnDrinks,
                          Match3EventID::OnVendingMachineEndSpawnDrinks);
    if (const Ref<SceneObject> trailTemplate = Engine::Assets::Load<SceneObject>(kTrail)) {
        const ItemHold hold(item);
        const Ref<SceneObject> thrown = Engine::Instantiate(trailTemplate, &Match3EngineMgr::S->Node());
        thrown->SetPosition(from);
        const Ref<TrailEffect> trail = thrown->Get<TrailEffect>();
        // Shared between the callback and this routine, so the callback never writes to a flag
        // that has gone. The wait also ends if the trail disappears without landing.
        const auto hasLanded = std::make_shared<bool>(false);
        trail->SetTarget(item, item->GetPosition());
        trail->StartAnim([hasLanded](const Ref<ElementItemController>&) { *hasLanded = true; });
        while (trail && !*hasLanded) co_await Engine::NextFrame();
    }
    // The drink isn't lost with the piece.
    if (!item || item->IsDestroying()) item = ChooseItem();
    // Reached directly when the trail couldn't be loaded, so the drink then appears without a
    // flight. If no substitute was found either, nothing changes.
    if (item) item->SetNextType(ElementSubType::Item_Drinks);
}

} // namespace

void ItemVendingMachineFeature::OnSubLayered() {
    // Takes the count from before this hit. Starting at 6, the hits see 6, 5, 4, 3, 2, 1, so the
    // third and the sixth throw a drink.
    const int hitsLeft = m_MaxLayerCount--;
    if (hitsLeft == 4 || hitsLeft == 1) SpawnDrinkBottle();
}

void ItemVendingMachineFeature::SpawnDrinkBottle() {
    if (const Ref<ElementItemController> item = ChooseItem())
        Match3EngineMgr::S->StartRoutine(ThrowDrink(m_Item->GetPosition(), item));
}

} // namespace Match3Engine
