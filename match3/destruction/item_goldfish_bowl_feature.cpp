/*
 * Reports one goldfish as collected on every hit, along with the bowl and its scene object, so
 * that listeners know where it came from.
 */
#include "match3/destruction/item_goldfish_bowl_feature.h"

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/match3_event_id.h"

namespace Match3Engine {

void ItemGoldfishBowlFeature::OnSubLayered() {
    Tovin::EventSystem::S->Send(Match3EventID::OnGoldfishCollected, ElementSubType::Item_GoldfishBowl, 1,
                                ViewObject(), m_Item);
}

} // namespace Match3Engine
