/*
 * Gives features of special pieces, the search for neighbouring items and the umbrella's launch
 * and flight bodies that have no effect. Where a result is due, it is a fixed one that stands for
 * nothing: no explosion type, no colour, no item or a refusal. Apart from the constructor, which
 * hands its piece to ItemFeature, nothing here reads or changes state, so the order of calls
 * doesn't matter.
 */
#include "match3/destruction/item_collect_feature.h"
#include "match3/destruction/item_explosion_feature.h"
#include "match3/destruction/item_goldfish_bowl_feature.h"
#include "match3/destruction/item_metal_box_feature.h"
#include "match3/destruction/item_monkey_missile_feature.h"
#include "match3/destruction/item_normal_feature.h"
#include "match3/destruction/item_obstacle_feature.h"
#include "match3/destruction/item_pen_container_feature.h"
#include "match3/destruction/item_umbrella_feature.h"
#include "match3/destruction/item_util.h"
#include "match3/destruction/item_vending_machine_feature.h"
#include "match3/destruction/umbrella_effect.h"
#include "match3/destruction/umbrella_launcher.h"

namespace Match3Engine {

using Item = Ref<ElementItemController>;

// Unlike ItemFeature::OnSwitched, this doesn't call LetPartnerAct, so a bomb or umbrella on the
// other side isn't told of the swap from here.
void ItemNormalFeature::OnSwitched(const Item&, const Item&) {}
void ItemObstacleFeature::OnSwitched(const Item&, const Item&) {}
void ItemMetalBoxFeature::OnSwitched(const Item&, const Item&) {}
void ItemCollectFeature::OnSwitched(const Item&, const Item&) {}
void ItemCollectFeature::OnArriveFieldBottom() {}
void ItemMonkeyMissileFeature::OnSubLayered() {}
void ItemGoldfishBowlFeature::OnSubLayered() {}
void ItemGoldfishBowlFeature::OnDestroyed() {}
void ItemVendingMachineFeature::OnSubLayered() {}
void ItemVendingMachineFeature::OnDestroyed() {}
void ItemVendingMachineFeature::SpawnDrinkBottle() {}
void ItemExplosionFeature::OnSwitched(const Item&, const Item&) {}
// ItemFeature::OnDoubleClicked leads here too, so a double click has no effect either.
void ItemExplosionFeature::OnUseFunction(DestroyReason) {}
ExplosionType ItemExplosionFeature::GetFinalExplosionType(ElementSubType, ElementSubType) {
    return ExplosionType::None;
}
ItemPenContainerFeature::ItemPenContainerFeature(const Item& item) : ItemFeature(item) {}
void ItemPenContainerFeature::OnSubLayered() {}
// Refuses every colour, where ItemFeature accepts every one, and keeps none for a later hit.
bool ItemPenContainerFeature::ValidateMatchRangeClearColor(int) { return false; }
bool ItemPenContainerFeature::CanMatchRangeClearColor(int) const { return false; }
// The value for no colour, which callers must not use as an index.
int ItemPenContainerFeature::GetRandomColor() const { return -1; }
void ItemPenContainerFeature::InitColorList() {}
void ItemUmbrellaFeature::Init() {}
void ItemUmbrellaFeature::OnSwitched(const Item&, const Item&) {}
void ItemUmbrellaFeature::OnDestroyed() {}
void ItemUmbrellaFeature::OnUseFunction(DestroyReason) {}

// Callers have to test the result, as it is empty whatever item they pass.
Item ItemUtil::GetLeftItem(const Item&) { return {}; }
Item ItemUtil::GetTopItem(const Item&) { return {}; }

void UmbrellaLauncher::ShowUmbrella(const Ref<SceneObject>&, const Item&) {}
void UmbrellaEffect::SetEffectInit() {}
void UmbrellaEffect::StartEffect() {}
void UmbrellaEffect::AddPosition(Vec3, int) {}
void UmbrellaEffect::EndEffect() {}
void UmbrellaEffect::Clear() {}

} // namespace Match3Engine
