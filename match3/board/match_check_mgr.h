#pragma once

#include <span>
#include <vector>

#include "engine/scene/component.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/types.h"

namespace Match3Engine {

enum class ElementSubType : int;
class ElementItemController;
class SquareController;
struct Combine;
enum class DestroyReason : int;

// An umbrella was swapped with a piece that would have become a special one. It still does when the umbrella
// goes off.
struct UmbrellaCombineData {
    Ref<ElementItemController> umbrellaItem;
    Ref<ElementItemController> item;
    ElementSubType nextType{};
};

// Looks over the board for matches every now and then, as falling pieces make them, and has them destroyed.
class MatchCheckMgr final : public Engine::Component, public IMatch3Mgr {
public:
    void Init() override {}
    void OnUpdate() override;
    void Destroy() override;

    void StartCheck() { m_NeedCheck = true; }
    float CheckInterval() const;
    // Looks now.
    void CheckMatch();

    // Has the cells of a match cleared.
    void DestroyMatch(std::span<const Ref<ElementItemController>> items, DestroyReason reason, int color);
    // Those of one colour together, in the order of their first piece. Empties the list.
    void DestroyByColor(std::vector<Ref<ElementItemController>>& items, DestroyReason reason);

    void SetUmbrellaCombineData(const Ref<ElementItemController>& umbrellaItem,
                                const Ref<ElementItemController>& item, ElementSubType nextType);
    // Once for each record.
    void UseUmbrellaCombineData(const Ref<ElementItemController>& umbrellaItem);

private:
    using Item = Ref<ElementItemController>;

    void HandleMatches();
    void HandleBonus(Combine& combine);
    void HandlePlainMatches();

    bool m_NeedCheck = false;
    bool m_IsChecking = false;
    float m_CheckTime = 0;
    float m_CheckInterval = 0.2f;
    std::vector<UmbrellaCombineData> m_UmbrellaCombineDataList;
    // Of the present look, kept for their memory: what matches and isn't dealt with yet, and cells to
    // destroy.
    std::vector<Item> m_Items, m_Group;
    std::vector<Ref<SquareController>> m_Squares;
};

} // namespace Match3Engine
