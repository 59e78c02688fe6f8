/*
 * Shows a long list with a few cell objects that are handed from item to item. SetDataCount
 * prepares the view on its first call, frees the cells and refreshes; scrolling refreshes again
 * when the first index in view changes. RefreshListView frees cells that left the view, gives them
 * to items that came in and has the owner's renderer fill them. A derived class supplies the
 * content size, start index and positions. A data index of -1 marks a free cell.
 */
#include "framework/ui/widgets/lists/u_list_view.h"

#include "engine/render/camera.h"
#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/mask.h"

namespace Tovin {

using Engine::RectTransform;
using Engine::Vec2;

static const Engine::RegisterComponent<UListItemView> registeredUListItemView;

Vec2 IUListItemView::GetItemSize(int) const { return rectTransform()->Size(); }

// --- what the owner asks for ---

void IUListView::SetDataCount(int count) {
    if (!m_Initialized) Init();
    m_Initialized = true;
    m_CellPrecent = TweenExtend::PageStep(count);
    // Frees them all, so that each item in view goes through the renderer again, even if its index
    // stays the same. ForceUpdateList leaves this step out and keeps the filled cells.
    for (CellHandler& cell : m_CellHandlerList) cell.m_DataIndex = -1;
    lastStartInex = -1;
    lstCount = std::max(count, 0);
    MeasureItems();
    RefreshListView();
}

void IUListView::ForceUpdateList() {
    if (!m_Initialized) return;
    MeasureItems();
    RefreshListView();
    // Those that stay have moved if an item before them has another size now.
    for (const CellHandler& cell : m_CellHandlerList)
        if (cell.m_DataIndex >= 0) PlaceCell(*cell.m_HandlerObject, cell.m_DataIndex);
}

Ref<RectTransform> IUListView::GetCellRootByIndex(int index) const {
    for (const CellHandler& cell : m_CellHandlerList)
        if (index >= 0 && cell.m_DataIndex == index) return cell.m_HandlerObject->Rect();
    return {};
}

int IUListView::GetCurrentShowItemNum() const {
    // Near the end fewer are left: with room for 6 and 10 items in all, a start at 7 gives 3.
    return std::min(GetMaxShowItemNum(), lstCount - GetStartIndex());
}

// --- the view ---

void IUListView::Init() {
    if (!m_ScrollRect) m_ScrollRect = Node().Get<Engine::ScrollView>();
    m_ScrollRect->onValueChanged.Add(Bind<&IUListView::OnScroll>(this));
    m_ScrollRect->SetAxes(layout == Layout::Horizontal, layout == Layout::Vertical);
    if (!content) {
        const Ref<SceneObject> made = SceneObject::Create("content", &Node());
        content = made->Add<RectTransform>();
        made->SetLayer(Engine::Layers::kUi);
    }
    // The top left corner stays in place when the list grows.
    constexpr Vec2 kTopLeft{0, 1};
    content->SetPivot(kTopLeft);
    content->SetAnchors(kTopLeft, kTopLeft);
    content->SetAnchoredPosition({0, 0});
    SceneObject& node = content->Node();
    node.SetLocalPosition({Vec2(node.LocalPosition()), 0});
    node.SetLocalScale(1);
    m_ScrollRect->SetContent(content);
    scrollRectSize = m_ScrollRect->Node().Rect()->Size();
    if (needMask) AddMask();
}

void IUListView::AddMask() {
    // Hardly visible, but it catches drags between the items.
    if (!Node().Get<Engine::Graphic>()) Node().Add<Engine::Image>()->SetColor({0, 0, 0, 5 / 255.0f});
    Node().Add<Engine::Mask>();
}

float IUListView::ScrollOffset() const {
    const Vec2 position = content->AnchoredPosition();
    // Grows from 0 while scrolling either way: the content moves up with rising y, but left with
    // falling x.
    return layout == Layout::Vertical ? position.y : -position.x;
}

void IUListView::OnScroll(Vec2) {
    const int start = GetStartIndex();
    if (start < 0 || start == lastStartInex) return;
    RefreshListView();
    lastStartInex = start;
}

void IUListView::RefreshListView() {
    const int refresh = ++m_RefreshNumber;
    const Vec2 size = GetContentSize();
    AdjustViewportSize(size);
    // Resized before cells are placed, since positions may be worked out from the content's size.
    content->SetSizeDelta(size);

    const int start = std::max(GetStartIndex(), 0);
    const int end = start + GetCurrentShowItemNum();
    // Done before the loop below, so that newcomers can take these cells: when the start moves
    // from 0 to 2 with 6 shown, the cells of 0 and 1 go to 6 and 7.
    for (CellHandler& cell : m_CellHandlerList)
        if (!IsIntInRange(cell.m_DataIndex, start, end)) cell.m_DataIndex = -1;

    for (int index = start; index < std::min(end, lstCount); ++index) {
        // Its cell is filled already, so the renderer isn't called again.
        if (GetCellRootByIndex(index)) continue;
        CellHandler& cell = TakeFreeCell();
        // Set before the renderer runs, so that GetCellRootByIndex finds the item from there, and
        // a refresh begun there doesn't take the cell for a free one.
        cell.m_DataIndex = index;
        const Ref<SceneObject> object = cell.m_HandlerObject;
        PlaceCell(*object, index);
        m_CellRenderer(object, index);
        // The owner has changed the data or a size meanwhile, and the list has gone on from there.
        if (refresh != m_RefreshNumber) return;
    }
    // Comes last, so that a cell handed on within this refresh isn't switched off and on again.
    for (const CellHandler& cell : m_CellHandlerList) {
        const bool isShown = cell.m_DataIndex >= 0;
        if (cell.m_HandlerObject->IsActiveSelf() != isShown) cell.m_HandlerObject->SetActive(isShown);
    }
    // With 20 items and at most 6 shown this is 16, so the progress runs from 1/16 at start 0 to 1
    // at start 15. Short lists get 1, which keeps the divisor above 0.
    const int steps = std::max(GetDataCount() - GetMaxShowItemNum() + 2, 1);
    OnProgress(Engine::Clamp01(static_cast<float>(start + 1) / static_cast<float>(steps)));
}

IUListView::CellHandler& IUListView::TakeFreeCell() {
    for (CellHandler& cell : m_CellHandlerList)
        if (cell.m_DataIndex < 0) return cell;
    // Reached only when no cell is free, so the pool grows no larger than the most cells needed at
    // once.
    const Ref<SceneObject> made = Engine::Instantiate(itemPrefab, &content->Node());
    // Awake before it is filled, so that what its parts do on waking comes first.
    made->SetActive(true);
    return m_CellHandlerList.emplace_back(made);
}

void IUListView::PlaceCell(SceneObject& cell, int index) {
    constexpr Vec2 kCenter{0.5f, 0.5f};
    RectTransform* const rect = cell.Rect();
    if (rect->AnchorMin() != kCenter || rect->AnchorMax() != kCenter) rect->SetAnchors(kCenter, kCenter);
    if (rect->Pivot() != kCenter) rect->SetPivot(kCenter);
    rect->SetAnchoredPosition(GetItemAnchorPos(index));
    cell.SetLocalScale(1);
}

// --- moves ---

void IUListView::Jump2Index(int index) {
    // Index 5 of 20 gives 0.25; an empty list divides by 1.
    const float position = static_cast<float>(index) / static_cast<float>(std::max(lstCount, 1));
    m_ScrollRect->SetVerticalPosition(std::clamp(position, 0.001f, 0.999f));
}

void IUListView::Move2Target(float percent) {
    m_AdjustTween.Kill();
    m_AdjustTween = TweenExtend::SnapToPage(m_ScrollRect, layout, percent, lstCount);
}

void IUListView::Move2Next() {
    Move2Target(TweenExtend::ScrollPosition(m_ScrollRect, layout) + m_CellPrecent);
}
void IUListView::Move2Pre() {
    Move2Target(TweenExtend::ScrollPosition(m_ScrollRect, layout) - m_CellPrecent);
}

void IUListView::OnBeginDrag(const Engine::PointerEvent&) { m_AdjustTween.Kill(); }
void IUListView::OnEndDrag(const Engine::PointerEvent&) {
    if (m_IsAutoAdjustPosition) Move2Target(TweenExtend::ScrollPosition(m_ScrollRect, layout));
}

void IUListView::OnPointerClick(const Engine::PointerEvent& event) {
    const auto point = content ? FromScreen(*content, event.position, event.camera) : std::nullopt;
    if (!point) return;
    // Measured from the content's centre, as the cells are placed from there, too.
    const Vec2 fromCenter = *point - content->LocalRect().Center();
    const int start = GetStartIndex();
    for (int index = start; index < start + GetCurrentShowItemNum(); ++index) {
        // Compares with half the size on both axes, so a click in a gap between items reaches
        // none.
        const Vec2 away = glm::abs(fromCenter - GetItemAnchorPos(index));
        const Vec2 reach = GetItemSize(index) * 0.5f;
        if (away.x <= reach.x && away.y <= reach.y) return OnClick(index);
    }
}

} // namespace Tovin
