#pragma once

#include <vector>

#include "engine/flow/tweens.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/scroll_view.h"
#include "framework/core/types.h"
#include "framework/ui/widgets/motion/tween_extend.h"

namespace Tovin {

// Not used by the game yet.
// Stands on the template of a list's items and tells how large they are.
class IUListItemView : public Component {
public:
    Ref<Engine::RectTransform> rectTransform() const { return Node().Rect(); }
    // As authored, whatever the index. For lists with items of different sizes a subclass may tell them
    // apart.
    virtual Engine::Vec2 GetItemSize(int index) const;

    template <class V> void Fields(V&) {}
};
class UListItemView final : public IUListItemView {};

// Fills an item's instance, given by its root, with what stands at an index of the owner's data.
using CellRenderer = Delegate<void(const Ref<SceneObject>& root, int index)>;

// Base of the lists that scroll through any number of items with as many instances as the view can show:
// what leaves the view is filled anew with what comes into it. A concrete list says where items lie.
//
//     m_ListView->SetCellRenderer(Bind<&RankPanel::OnCellRenderer>(this));
//     m_ListView->SetDataCount(static_cast<int>(m_Players.size()));
class IUListView : public Component, public Engine::IPointerClick {
public:
    CellRenderer m_CellRenderer;
    void SetCellRenderer(CellRenderer renderer) { m_CellRenderer = std::move(renderer); }
    // Fills everything in view anew: also to be called when the data changed and the count didn't.
    void SetDataCount(int count);
    virtual int GetDataCount() const { return lstCount; }
    // After a change of item sizes. Items that are shown already aren't filled again.
    void ForceUpdateList();

    // The instance that shows the index; nothing for one that is out of view.
    Ref<Engine::RectTransform> GetCellRootByIndex(int index) const;
    int GetCurrentShowItemNum() const;

    Engine::Vec2 normalizedPosition() const { return m_ScrollRect->NormalizedPosition(); }
    // To the index's share of the whole way, which counts from the bottom.
    void Jump2Index(int index);
    // These glide to the item nearest to a normalised position, which counts from the bottom or the left.
    void Move2Target(float percent);
    void MoveToTarget(float percent) { Move2Target(percent); }
    void MoveByIndex(int index) { Move2Target(cellPrecent() * static_cast<float>(index)); }
    void Move2Next();
    void Move2Pre();
    // The normalised way from one item to the next.
    float cellPrecent() const { return m_CellPrecent; }

    // Whether a drag ends on a whole item. Somebody has to forward the drags.
    bool autoAdjustPosition() const { return m_IsAutoAdjustPosition; }
    void SetAutoAdjustPosition(bool adjusts) { m_IsAutoAdjustPosition = adjusts; }
    void OnBeginDrag(const Engine::PointerEvent& event);
    void OnEndDrag(const Engine::PointerEvent& event);

    void OnPointerClick(const Engine::PointerEvent& event) override;

    static bool IsIntInRange(int v, int start, int end) { return start <= v && v < end; }

    template <class V> void Fields(V& v) {
        v("itemPrefab", itemPrefab);
        v("layout", layout);
        v("padding", padding);
        v("spacing", spacing);
        v("needMask", needMask);
        v("m_ScrollRect", m_ScrollRect);
        v("content", content);
        v("viewPort", viewPort);
        v("m_IsAutoAdjustPosition", m_IsAutoAdjustPosition);
    }

protected:
    // Once, before the first items.
    virtual void Init();
    // Before items are placed after a change of the data.
    virtual void MeasureItems() {}
    virtual void AdjustViewportSize(Engine::Vec2 /*contentSize*/) {}
    // A tap on an item, where nothing on the item itself takes it.
    virtual void OnClick(int /*index*/) {}
    // How far the list was scrolled, 0 to 1.
    virtual void OnProgress(float /*progress*/) {}

    virtual int GetMaxShowItemNum() const = 0;
    virtual Engine::Vec2 GetContentSize() const = 0;
    // Of the item's centre, from the content's.
    virtual Engine::Vec2 GetItemAnchorPos(int index) const = 0;
    // The first one in view.
    virtual int GetStartIndex() const = 0;
    virtual Engine::Vec2 GetItemSize(int index) const = 0;

    const IUListItemView& ItemTemplate() const { return *itemPrefab->Get<IUListItemView>(); }
    // 0 for x and 1 for y.
    int Axis() const { return layout == Layout::Vertical ? 1 : 0; }
    // How far the content was scrolled.
    float ScrollOffset() const;
    // How many whole steps fit into a length. Without any width a step counts as a unit.
    static float Steps(float length, float step) { return length / (step > 0 ? step : 1); }

    Ref<SceneObject> itemPrefab;
    Layout layout = Layout::Vertical;
    Engine::Vec2 padding{0, 0};
    Engine::Vec2 spacing{0, 0};
    bool needMask = false;                // nothing shows outside of the list's rectangle
    Ref<Engine::ScrollView> m_ScrollRect; // by default the one on the same object
    Ref<Engine::RectTransform> content;   // made where it isn't given
    Ref<Engine::RectTransform> viewPort;
    Engine::Vec2 scrollRectSize{0, 0};
    int lstCount = 0;

private:
    struct CellHandler {
        Ref<SceneObject> m_HandlerObject;
        int m_DataIndex = -1; // none: free
    };

    void RefreshListView();
    void OnScroll(Engine::Vec2 position);
    // May add to the list of cells.
    CellHandler& TakeFreeCell();
    void PlaceCell(SceneObject& cell, int index);
    void AddMask();

    bool m_Initialized = false;
    int lastStartInex = -1;
    std::vector<CellHandler> m_CellHandlerList;
    int m_RefreshNumber = 0;
    Engine::Tween m_AdjustTween;
    bool m_IsAutoAdjustPosition = false;
    float m_CellPrecent = 0;
};

} // namespace Tovin
