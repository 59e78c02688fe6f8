#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/destroy_item.h"

namespace Match3Engine {

class ElementDestroyHandlerBase;
class ElementItemController;

// Everything that is removed from the board goes through here: who wants cells cleared says which, why and
// when. The reason's handler decides which cells are really hit, and the hits wait here until they are due.
class ElementDestroyPipelineMgr final : public Component, public IMatch3Mgr {
public:
    using Squares = std::vector<Ref<SquareController>>;

    // The colour is that of the match that clears the cells, -1 where there is none.
    void HandleDestroy(const Squares& squares, DestroyReason reason, float delay = 0, int matchColor = -1);
    // Nothing, and logged, for a reason that has no handler.
    ElementDestroyHandlerBase* AllocateHander(DestroyReason reason) const;
    void RegisterDestroyHandler(DestroyReason reason, std::shared_ptr<ElementDestroyHandlerBase> handler);

    // For handlers. Due hits are carried out after the frame's updates, newest first; one without delay in
    // the same frame, unless another hit caused it.
    void AddToDestroyList(const DestroyItem& destroyItem);

    // Of each piece that covers several cells, only the first cell stays in the list.
    static void RemoveLinkSquare(Squares& squares);
    static void RemoveLinkSquareFromType(Squares& squares, ElementSubType subType);
    // Every pen container among the cells marks one more of its colours as the next to go.
    static void RemovePenContainerColor(const Squares& squares);
    // A special piece that has gone off below something else: a hit takes it as well, whatever lies over it.
    static Ref<ElementItemController> GetCoveredSpentItem(SquareController& square);
    // Whether a skill that is used on that cell would change anything there.
    static bool CanSkillHit(SquareController& square);
    static bool IsUseSkill(const DestroyItem& destroyItem);

    void Init() override;
    void OnUpdate() override;
    void Destroy() override {}

private:
    static void HandleDestroy(const DestroyItem& destroyItem);

    std::vector<DestroyItem> m_ToDestroiedElementList;
    std::vector<DestroyItem> m_ReadyToBeDestroyedElementList;
    std::map<DestroyReason, std::shared_ptr<ElementDestroyHandlerBase>> m_ElementDestroyHandlerDic;
};

} // namespace Match3Engine
