/*
 * Holds what the features of different kinds share: passing a swap on to the partner, freeing the
 * cells of a large piece, and finding its scene object.
 */
#include "match3/destruction/item_feature.h"

#include <vector>

#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_view.h"

namespace Match3Engine {

void ItemFeature::LetPartnerAct(const Ref<ElementItemController>& movingItem,
                                const Ref<ElementItemController>& partnerItem) {
    // The arguments change places, so the partner's own feature sees its piece as the moving one.
    if (partnerItem && (partnerItem->IsBomb() || partnerItem->IsUmbrella()))
        partnerItem->OnSwitched(partnerItem, movingItem);
}

void ItemFeature::ReleaseLinkedSquares() const {
    const Ref<SquareController> own = m_Item->GetSquareController();
    if (!own) return;
    // A copy, because the loop empties the cells' lists, which may include the one it came from.
    const std::vector<Ref<SquareController>> linked = own->GetLinkedSquareList();
    for (const Ref<SquareController>& square : linked) {
        // Only the other cells let go of the piece; its own cell still holds it.
        if (square != own) square->SetItemController({});
        square->SetLinkedSquareList({});
    }
}

Ref<SceneObject> ItemFeature::ViewObject() const {
    const Ref<ElementView>& view = m_Item->GetElementView();
    return view ? &view->Node() : nullptr;
}

} // namespace Match3Engine
