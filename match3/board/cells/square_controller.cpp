/*
 * Holds what stands in one cell of the board and keeps the answers derived from it. Init ties the
 * cell to its data and view; OnFieldBoardCreated then links it to its neighbours and spawns its
 * first elements. Elements come and go through AddElement and RemoveElement, which keep the list
 * sorted by priority and call RefreshParam to rebuild the piece, the parasitisms and the movement
 * flags. Those are caches of the list, so a change that bypasses the two methods leaves them
 * stale. A large piece stands in several cells, which share one list of linked cells.
 */
#include "match3/board/cells/square_controller.h"

#include <algorithm>
#include <utility>

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/element_parasitism_controller.h"
#include "match3/board/elements/element_spawner.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/fences/teleport_controller.h"
#include "match3/board/fences/teleport_spawner.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_pool_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

// The linked list exists from the start, though empty, so CoverSquares can fill and share it
// without a test.
SquareController::SquareController()
    : m_LinkedSquareList(std::make_shared<std::vector<Ref<SquareController>>>()) {
    // Enough for any cell, so that play costs no memory.
    m_ElementList.reserve(8);
    m_ParasitismList.reserve(4);
}

SquareController::~SquareController() = default;

void SquareController::Init(const Ref<FieldBoardController>& board, const Ref<Match3Engine::SquareView>& view,
                            std::shared_ptr<SquareData> record) {
    m_FieldBoard = board;
    m_SquareView = view;
    // Row and column are read before the record is moved into the model, since the move leaves the
    // pointer empty.
    m_Row = record->row;
    m_Col = record->col;
    m_SquareModel = std::make_unique<SquareModel>(std::move(record));
    m_SquareModel->SetSquareEnabled(Data().HasGround());
    view->Init(this);
}

void SquareController::OnFieldBoardCreated() {
    // A hole gets no links, no elements and no masks.
    if (!IsSquareEnabled()) return;
    const Ref<SquareController> self(this);
    // The teleport comes before the links: GetLinkedTeleportSquare gives null as long as none is
    // set.
    if (IsTeleportEnterPoint() || IsTeleportExitPoint()) {
        Match3EngineMgr::S->TeleportSpawner()->SpawnTeleport(self, Data().teleportData);
    }
    // Pieces leave an entrance for the linked cell instead of the one below. A cell right above an
    // exit gets no next cell here, since the exit is fed by its teleport.
    if (IsTeleportEnterPoint()) {
        m_NextSquare = GetLinkedTeleportSquare();
    } else if (const auto below = SquareUtil::GetNeighborBottom(self);
               below && !below->IsTeleportExitPoint()) {
        m_NextSquare = below;
    }
    // The walk up follows the links that the upper cells set in this same method, so they have to
    // have had their turn before, or it ends too early. It stops at the nearest enter point above
    // this cell, or at null if there is none.
    m_PreviousSquare = SquareUtil::GetNeighborTop(self);
    m_EnterSquare = m_PreviousSquare;
    while (m_EnterSquare && !m_EnterSquare->IsEnterPoint()) m_EnterSquare = m_EnterSquare->m_PreviousSquare;

    SpawnInitElements();

    // Pieces appear in these cells from somewhere other than the cell above. In row 0 the mask is
    // scaled by 3, elsewhere by 1.
    if (IsEnterPoint() || IsTeleportExitPoint()) {
        const float scale = m_Row == 0 ? 3 : 1;
        const auto mask = Match3PoolMgr::S->SpawnSquareMask(self, scale);
        if (mask) mask->SetLocalScale(mask->LocalScale() * scale);
    }
    Match3PoolMgr::S->SpawnSquareFloorMask(self);
}

void SquareController::Release() {
    // The list as it was: what an element's end stops may take more out of it.
    for (const Ref<ElementController>& element : std::exchange(m_ElementList, {})) {
        // A large piece stands in the lists of several cells.
        if (element) element->Release();
    }
    if (m_SquareView) Engine::Destroy(Ref<SceneObject>(&m_SquareView->Node()));
}

// --- the first elements ---

void SquareController::SpawnInitElements() {
    const auto& config = *ElementConfigMgr::S;
    bool staysEmpty = false;
    // The record itself grows no further: the elements write into its entries.
    for (const std::shared_ptr<ElementData>& record : Data().elementDataList) {
        const bool isItem = record->elementType == ElementType::Item;
        // A large piece from another cell already covers this one. Elements of other types in the
        // record are still made.
        if (isItem && m_IgnoreSpawnInitItem) continue;
        const auto* row = isItem ? config.GetElementItemConfig(record->elementSubType) : nullptr;
        // An item whose configuration has no layer stands for a cell left empty: nothing is made
        // for it, and staysEmpty also stops the filling at the end.
        if (row && row->maxLayer < 1) {
            staysEmpty = true;
            continue;
        }
        const bool isDrawn =
            record->elementSubType == ElementSubType::Item_Normal && record->subId == kRandomSubId;
        if (isDrawn) {
            // The drawn colour goes into the record itself, so the element is created from it and
            // the random mark is gone.
            record->subId = record->color = ElementColorGenerator::GenColor(this);
        }
        const Ref<ElementController> element = AddNewElement(record, !isDrawn);
        // The cell with the record is the piece's first corner; the others it covers are claimed
        // from here.
        if (element && row && (row->size.x > 1 || row->size.y > 1)) {
            CoverSquares(element.As<ElementItemController>(), {row->size.x, row->size.y});
        }
    }
    // A cell that got no piece and is not meant to be empty is filled with a normal one of a
    // generated colour, which counts as not set by the editor.
    if (staysEmpty || IsSquareNotNull()) return;
    AddNewElement(ElementData::Make(ElementType::Item, ElementSubType::Item_Normal, 1,
                                    ElementColorGenerator::GenColor(this)),
                  false);
}

Ref<ElementController> SquareController::AddNewElement(const std::shared_ptr<ElementData>& record,
                                                       bool isSetByTheEditor) {
    const Ref<ElementController> element =
        Match3EngineMgr::S->ElementSpawner()->CreateElement(record, Ref<SquareController>(this));
    // If the spawner makes nothing, the cell stays as it was and no event is sent.
    if (!element) return {};
    // Place and origin are set before the element enters the list and the event goes out, so
    // listeners find it complete.
    element->SetPosition(GetPosition());
    element->SetByTheEditor(isSetByTheEditor);
    AddElement(element);
    Tovin::EventSystem::S->Send(Match3EventID::OnElementSpawned, element);
    return element;
}

void SquareController::CoverSquares(const Ref<ElementItemController>& item, Vector2Int size) {
    // Every covered cell gets this same list, so each sees all of them, this one included. A piece
    // of 2 by 2 at column 3, row 4 links (3, 4), (3, 5), (4, 4) and (4, 5).
    const auto covered = m_LinkedSquareList;
    for (int i = 0; i < size.x; ++i) {
        for (int j = 0; j < size.y; ++j) {
            const Ref<SquareController> square = m_FieldBoard->GetSquare(m_Col + i, m_Row + j);
            // The part past the board is logged and skipped; the remaining cells are still
            // covered.
            if (!square) {
                Tovin::Log::e("A piece in {0} reaches past the board", GetSquareName());
                continue;
            }
            if (square != this) {
                // Works in either order: a piece the other cell already spawned is taken out of
                // its list here, and the flag keeps it from spawning one later.
                square->SetItemController(item);
                square->m_IgnoreSpawnInitItem = true;
            }
            covered->push_back(square);
            square->m_LinkedSquareList = covered;
        }
    }
}

// --- place ---

Vec3 SquareController::GetPosition() const { return m_SquareView->Node().Position(); }
const std::string& SquareController::GetSquareName() const { return m_SquareView->Node().Name(); }
SquareBorder& SquareController::GetSquareBorder() const { return m_SquareView->GetSquareBorder(); }
void SquareController::CalcBoardTypeData() { m_SquareView->CalcBoardTypeData(); }
void SquareController::SpawnBoardLine() { m_SquareView->SpawnBoardLine(); }

void SquareController::SetTeleport(std::unique_ptr<TeleportController> teleport) {
    // The cell owns its teleport; one set before is destroyed by this.
    m_Teleport = std::move(teleport);
}

Ref<SquareController> SquareController::GetLinkedTeleportSquare() const {
    return m_Teleport ? m_Teleport->GetLinkedSquare() : nullptr;
}

// --- elements ---

Ref<ElementController> SquareController::GetPriorityMaxElement() const {
    // The list is sorted with the highest priority first.
    return m_ElementList.empty() ? nullptr : m_ElementList.front();
}

Ref<ElementController> SquareController::GetElement(ElementType type) const {
    // The first match is also the one with the highest priority of this type.
    for (const Ref<ElementController>& element : m_ElementList) {
        if (element->GetElementType() == type) return element;
    }
    return {};
}

Ref<ElementController> SquareController::GetElement(ElementSubType subType) const {
    for (const Ref<ElementController>& element : m_ElementList) {
        if (element->GetElementSubType() == subType) return element;
    }
    return {};
}

bool SquareController::HavePaperBox() const {
    return static_cast<bool>(GetElement(ElementSubType::Parasitism_PaperBox));
}

bool SquareController::IsSealed() const {
    const Ref<ElementController> cover = GetElement(ElementType::Mask);
    // A mask that a match can destroy does not seal the cell, and neither does having no mask.
    return cover && !cover->IsMatchDestroyable();
}

void SquareController::AddElement(const Ref<ElementController>& element) {
    // Null is let through quietly, so SetItemController can be given null to clear the piece.
    if (!element) return;
    // After its equals, so that runs repeat.
    const auto place =
        std::upper_bound(m_ElementList.begin(), m_ElementList.end(), element->GetPriority(),
                         [](int priority, const auto& other) { return priority > other->GetPriority(); });
    // With priorities 5, 3, 3, 1 a new 3 goes to index 3, behind both others and before the 1.
    m_ElementList.insert(place, element);
    RefreshParam();
}

void SquareController::RemoveElement(const Ref<ElementController>& element) {
    const auto found = std::find(m_ElementList.begin(), m_ElementList.end(), element);
    // An element that is not here changes nothing, so removing it twice does no harm.
    if (found == m_ElementList.end()) return;
    m_ElementList.erase(found);
    RefreshParam();
}

void SquareController::AddParasitism(const Ref<ElementParasitismController>& parasitism) {
    AddElement(parasitism);
}
void SquareController::RemoveParasitism(const Ref<ElementParasitismController>& parasitism) {
    RemoveElement(parasitism);
}

void SquareController::RefreshParam() {
    // Everything is built anew from the list rather than adjusted, so these fields cannot drift
    // from it.
    SetItemController();
    m_ParasitismList.clear();
    m_CanGoOut = m_CanGoIn = m_CanSwitch = true;
    for (const Ref<ElementController>& element : m_ElementList) {
        if (element->GetElementType() != ElementType::Parasitism) continue;
        // The cast is unchecked: an element that reports this type has to be an
        // ElementParasitismController.
        const Ref<ElementParasitismController> holder(
            static_cast<ElementParasitismController*>(element.Get()));
        m_ParasitismList.push_back(holder);
        // One that forbids is enough, whatever the others say; without any, all three stay
        // allowed.
        m_CanGoOut &= !holder->IsSquareGoOutForbidden();
        m_CanGoIn &= !holder->IsSquareGoInForbidden();
        m_CanSwitch &= !holder->IsSquareSwitchForbidden();
    }
}

// --- the piece ---

const Ref<ElementItemController>& SquareController::ItemController() {
    // Looks through the list again as long as no piece is known, so the answer may still be null.
    if (!m_ItemController) SetItemController();
    return m_ItemController;
}

void SquareController::SetItemController() {
    m_ItemController = nullptr;
    // Takes the first item in the list, the one with the highest priority if there are several.
    for (const Ref<ElementController>& element : m_ElementList) {
        if (element->GetElementType() != ElementType::Item) continue;
        m_ItemController = static_cast<ElementItemController*>(element.Get());
        return;
    }
}

void SquareController::SetItemController(const Ref<ElementItemController>& item) {
    // By value: the caller may have handed over this very field.
    const Ref<ElementItemController> next = item;
    // Removing rebuilds m_ItemController from the list, so the argument is a temporary Ref and not
    // the field itself. AddElement below rebuilds it again, so in the end the field holds the
    // first item of the list.
    if (m_ItemController) RemoveElement(Ref<ElementController>(m_ItemController));
    m_ItemController = next;
    AddElement(next);
}

bool SquareController::IsItemMaxElement() const {
    return GetPriorityMaxElement() == Ref<ElementController>(m_ItemController);
}

// Needs a piece in the cell, unlike GetItemColor, which answers -1 without one.
ElementStateID SquareController::GetItemStateID() { return ItemController()->GetStateID(); }

int SquareController::GetItemColor() {
    const Ref<ElementItemController>& item = ItemController();
    return item ? item->GetColor() : -1;
}

bool SquareController::IsItemStatic() const {
    // A piece that can neither fall nor be switched. A cell without a piece is not static.
    return m_ItemController && !m_ItemController->IsConfigFallable() &&
           !m_ItemController->IsConfigSwitchable();
}

void SquareController::OnItemWillChangeSquare(const Ref<SquareController>& nextSquare) {
    for (size_t i = 0; i < m_ParasitismList.size();) {
        // A Ref of its own, because removing the follower rebuilds the list it is read from.
        const Ref<ElementParasitismController> follower = m_ParasitismList[i];
        if (!follower->CanFollowItem()) {
            ++i;
            continue;
        }
        follower->StopShakeAni(); // or it would shake on where the piece was
        // The index stays: with A, B, C where B follows, removing B at 1 leaves A, C, and C is
        // next at 1. Stepping on would skip it.
        RemoveParasitism(follower);
        nextSquare->AddParasitism(follower);
        follower->SetSquareController(nextSquare);
    }
}

void SquareController::MoveFollowers() {
    // Moves those still listed in this cell; the ones handed over by OnItemWillChangeSquare belong
    // to the next cell by then.
    for (const Ref<ElementParasitismController>& holder : m_ParasitismList) holder->FollowItem();
}

void SquareController::SwithchTwoItemDataBeforeReplace(const Ref<ElementItemController>& oldItem,
                                                       const Ref<ElementItemController>& newItem) {
    const Ref<SceneObject> light = oldItem->CombineLightEffect();
    // Without a light there is nothing to hand over, and without a view there is nothing to hang
    // it on, so the old piece keeps it.
    if (!light || !newItem->GetElementView()) return;
    light->SetParent(&newItem->GetElementView()->Node());
    newItem->SetCombineLightEffect(light);
    // Taken from the old piece last, so that one piece alone refers to the light.
    oldItem->SetCombineLightEffect(nullptr);
}

void SquareController::SetLinkedSquareList(std::vector<Ref<SquareController>> list) {
    // A new list for this cell alone: cells that shared the old one keep it, unlike in
    // CoverSquares.
    m_LinkedSquareList = std::make_shared<std::vector<Ref<SquareController>>>(std::move(list));
}

// --- what is allowed ---

static bool IsAllowed(bool isAllowedInTutorial) {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    // In normal play everything is allowed; in a tutorial, just what this cell's own flag permits;
    // in any other state, nothing.
    return level->IsLevelPlaying() || (level->IsLevelTutorial() && isAllowedInTutorial);
}

bool SquareController::CanMove() const { return IsAllowed(m_TutorialMoveAllowed); }
bool SquareController::CanDoubleClick() const { return IsAllowed(m_TutorialDoubleClickAllowed); }

void SquareController::Shake(Vec2 direction) {
    if (ElementController::IsPlayedInstantly() || !IsSquareNotNull()) return;
    // One that still waits outside would end up in a cell that it never fell into.
    if (!m_ItemController->IsAtRest() || HavePaperBox()) return;
    for (const Ref<ElementController>& element : m_ElementList) element->Shake(direction);
}

// --- missiles ---

bool SquareController::IsFindingByMonkeyMissile() const {
    // Either the cell itself is marked or one of its elements is, whatever its type.
    return m_IsFinding || std::any_of(m_ElementList.begin(), m_ElementList.end(),
                                      [](const auto& element) { return element->IsFinding(); });
}

Ref<SceneObject> SquareController::ThisObj() const { return &m_SquareView->Node(); }

void SquareController::ResetVlaue() {
    // Clears the mark on the cell and resets its piece; the other elements are not touched.
    m_IsFinding = false;
    if (const Ref<ElementItemController> item = ItemController()) item->ResetVlaue();
}

void SquareController::DestroyTarget() {
    // Held by value: ItemController returns the field itself, which changes as soon as the piece
    // leaves the list, and the piece has to last until the call is over.
    if (const Ref<ElementItemController> item = ItemController()) item->DestroyTarget();
}

} // namespace Match3Engine
