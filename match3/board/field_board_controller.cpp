/*
 * Builds a board from its level record and answers questions about it while it runs. Init makes
 * all cells, then the fences between them, then starts a routine that recolours pieces until no
 * match is left. Most queries walk m_SquareArray, which refers to the cells that m_OwnedSquares
 * owns, row by row. The props chosen before the level are placed when the event registered at the
 * end of Init arrives, and Release takes that registration back. Shake keeps its own count, so
 * that overlapping explosions share one saved camera position.
 */
#include "match3/board/field_board_controller.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/random.h"
#include "engine/flow/tweens.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/fences/fence_controller.h"
#include "match3/board/fences/fence_spawner.h"
#include "match3/board/fences/teleport_controller.h"
#include "match3/board/field_board_config.h"
#include "match3/board/field_board_view.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_utils.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {

// Defaulted here and not in the header, because the unique_ptr members need the full types of
// cells and fences to destroy them, and the header only declares those.
FieldBoardController::FieldBoardController() = default;
FieldBoardController::~FieldBoardController() = default;

// --- building ---

void FieldBoardController::Init(const Ref<FieldBoardView>& view, std::shared_ptr<FieldBoardData> record) {
    m_FieldBoardView = view;
    view->Init(this);
    m_FieldBoardModel.Init(std::move(record));
    m_FieldBoardConfig = ElementConfigMgr::S->GetFieldBoardConfig();
    m_SquareSize = {m_FieldBoardConfig->squareWidth, m_FieldBoardConfig->squareHeight};

    // Each pass over the cells starts after the one before has reached the last cell, so in
    // OnFieldBoardCreated a cell can already find its neighbours on every side. Fences stand
    // before CalcBoardTypeData and SpawnBoardLine run.
    CreateSquares();
    for (const Ref<SquareController>& square : m_SquareArray) square->OnFieldBoardCreated();
    CreateFences();
    for (const Ref<SquareController>& square : m_SquareArray) square->CalcBoardTypeData();
    for (const Ref<SquareController>& square : m_SquareArray) square->SpawnBoardLine();

    Match3EngineMgr::S->StartRoutine(CleanUp(this));
    for (int col = 0; col < GetMaxCols(); ++col) {
        for (const auto& mask : Match3Utils::ChangeColSquareToTutorialMaskData(col)) {
            mTutorialMaskDataList.push_back(mask);
        }
    }
    Tovin::EventSystem::S->Register(Match3EventID::OnGameStartShowPanelHiddle,
                                    Bind<&FieldBoardController::OnGameStartShowPanelHiddle>(this));
}

void FieldBoardController::CreateSquares() {
    const Ref<SceneObject> squareObj = Engine::Assets::Load<SceneObject>(Match3Define::SQUARE_PREFAB);
    const Ref<SceneObject> parent(&m_FieldBoardView->Node());
    const Vec2 first = m_FieldBoardConfig->firstSquarePosition;
    // Rows outside and columns inside: GetSquare computes its index from this order, so the two
    // have to change together.
    for (int row = 0; row < GetMaxRows(); ++row) {
        for (int col = 0; col < GetMaxCols(); ++col) {
            const Ref<SceneObject> object = Engine::Instantiate(squareObj, parent);
            // Columns go right and rows go down from the first cell. With cells of 1.2 by 1.2 and
            // the first at (0, 0), column 2 of row 1 lies at (2.4, -1.2).
            object->SetLocalPosition(Vec3(first + Vec2(m_SquareSize.x * static_cast<float>(col),
                                                       -m_SquareSize.y * static_cast<float>(row)),
                                          0));
            object->SetName("Square_" + std::to_string(col) + "_" + std::to_string(row));
            auto& square = *m_OwnedSquares.emplace_back(std::make_unique<SquareController>());
            // Listed before its Init, so that GetSquare already finds this cell and the earlier
            // ones while it sets itself up.
            m_SquareArray.emplace_back(&square);
            square.Init(this, object->Get<SquareView>(), m_FieldBoardModel.GetSquareDBData(col, row));
            if (square.IsDrinkExitPoint()) {
                // Half a cell below the centre, which is the cell's lower edge.
                Match3EffectMgr::S->SpawnExitArrowEffect(object, {0, -m_SquareSize.y * 0.5f, 0});
            }
        }
    }
}

void FieldBoardController::CreateFences() {
    // A copy, so that sorting leaves the level's record as it was. Fences are then made from the
    // smallest row on, and those of one row keep their recorded order.
    std::vector<FenceItem> records = m_FieldBoardModel.GetFenceData().fenceDataList;
    std::stable_sort(records.begin(), records.end(),
                     [](const FenceItem& a, const FenceItem& b) { return a.GetRow() < b.GetRow(); });
    for (const FenceItem& record : records) {
        // A record for which the spawner gives nothing back is left out, so m_FenceList holds no
        // empty entries and GetFence needs no check.
        if (auto fence = FenceSpawner::S->CreateFence(record)) m_FenceList.push_back(std::move(fence));
    }
}

// --- life ---

void FieldBoardController::Update() {
    for (const auto& square : m_OwnedSquares) square->Update();
}

void FieldBoardController::Release() {
    for (const auto& square : m_OwnedSquares) square->Release();
    // The references go before the cells they point to. A cell that asks for a neighbour while it
    // is destroyed then gets an empty one from GetSquare.
    m_SquareArray.clear();
    m_OwnedSquares.clear();
    Tovin::EventSystem::S->UnRegister(Match3EventID::OnGameStartShowPanelHiddle,
                                      Bind<&FieldBoardController::OnGameStartShowPanelHiddle>(this));
}

// --- breaking up the first matches ---

Engine::Routine FieldBoardController::CleanUp(Ref<FieldBoardController> board) {
    // New colours can form new matches, so the board is searched again after each pass, with one
    // pass a frame. The board may be gone after the wait, which is why the loop tests it before
    // going on.
    do {
        board->BreakUpBlocks();
        RecolorMatches(CombineManager::S->GetAllCombines(*board));
        const bool isClean = CombineManager::S->GetAllCombines(*board).empty();
        co_await Engine::EndOfFrame();
        if (isClean) break;
    } while (board);
}

void FieldBoardController::BreakUpBlocks() {
    // Both loops stop one short of the edge, because a block also takes in the next column and the
    // next row.
    for (int row = 0; row + 1 < GetMaxRows(); ++row) {
        for (int col = 0; col + 1 < GetMaxCols(); ++col) {
            std::array<Ref<ElementItemController>, 4> block;
            for (int i = 0; i < 4; ++i) {
                // i from 0 to 3 gives the offsets (0, 0), (1, 0), (0, 1) and (1, 1).
                block[static_cast<size_t>(i)] = GetSquare(col + i % 2, row + i / 2)->ItemController();
            }
            // Four pieces of one sub id make a block. An empty cell among them rules it out, so
            // the pieces can be used unchecked below.
            const bool isBlock = std::all_of(block.begin(), block.end(), [&](const auto& item) {
                return item && block[0] && item->GetSubId() == block[0]->GetSubId();
            });
            if (!isBlock) continue;
            for (const auto& item : block) {
                if (!item->IsSetByTheEditor()) item->RandomColor();
            }
        }
    }
}

void FieldBoardController::RecolorMatches(std::span<const Combine> combines) {
    for (const Combine& combine : combines) {
        for (const auto& item : combine.items) {
            // Only a plain piece set by the editor keeps its colour here. Any other piece in a
            // match gets a new one.
            if (!item->IsSetByTheEditor() || !item->IsNormalItem()) item->RandomColor();
        }
    }
}

// --- cells and pieces ---

Ref<SquareController> FieldBoardController::GetSquare(int col, int row) const {
    if (col < 0 || row < 0 || col >= GetMaxCols() || row >= GetMaxRows()) return {};
    // On a board of 9 columns, column 2 of row 1 has index 2 + 1 * 9 = 11.
    const auto index = static_cast<size_t>(col + row * GetMaxCols());
    // Cells ask for each other while the board is built and taken down.
    return index < m_SquareArray.size() ? m_SquareArray[index] : Ref<SquareController>();
}

Ref<FenceController> FieldBoardController::GetFence(Vector2Int coord1, Vector2Int coord2) const {
    for (const auto& fence : m_FenceList) {
        if (fence->FenceModel().FenceItem().IsBetween(coord1, coord2)) return fence.get();
    }
    return {};
}

// Collects the pieces that pass the test, in the order of the cells. Cells without a piece are
// skipped before the test is called, so it can take the piece by reference.
template <class Fits>
static std::vector<Ref<ElementItemController>> SelectItems(const std::vector<Ref<SquareController>>& squares,
                                                           Fits fits) {
    std::vector<Ref<ElementItemController>> items;
    for (const Ref<SquareController>& square : squares) {
        const Ref<ElementItemController> item = square->ItemController();
        if (item && fits(*square, *item)) items.push_back(item);
    }
    return items;
}

// So many of them at most, in random order.
template <class T> static void Draw(std::vector<T>& from, int count) {
    const int all = static_cast<int>(from.size());
    // Asking for more than there are gives them all, and a negative count gives none.
    count = std::clamp(count, 0, all);
    for (int i = 0; i < count; ++i) {
        // Each step swaps a random one of those not yet drawn into place i, so none comes twice.
        // For 2 out of 5 there are two swaps, from places 0 to 4 and then 1 to 4, and the rest is
        // cut off.
        std::swap(from[static_cast<size_t>(i)], from[static_cast<size_t>(Engine::Random::Range(i, all))]);
    }
    from.resize(static_cast<size_t>(count));
}

std::vector<Ref<ElementItemController>> FieldBoardController::GetRandomNormalItems(int count) const {
    Items items =
        SelectItems(m_SquareArray, [](const SquareController& square, const ElementItemController& item) {
            return square.IsSquareEnabled() && item.GetElementView() && item.IsNormalItem() &&
                   item.IsAtRest() && square.IsItemMaxElement();
        });
    Draw(items, count);
    return items;
}

std::vector<Ref<ElementItemController>> FieldBoardController::GetRandomNormalItemsNotParasitism(
    int count) const {
    Items items =
        SelectItems(m_SquareArray, [](const SquareController& square, const ElementItemController& item) {
            // Unlike GetRandomNormalItems, this asks for neither a view nor an enabled cell, but
            // for a cell that lets pieces both out and in.
            return item.IsNormalItem() && item.IsAtRest() && square.CanGoOut() && square.CanGoInto() &&
                   !item.IsSelectedDontDestroy();
        });
    Draw(items, count);
    return items;
}

std::vector<Ref<ElementItemController>> FieldBoardController::GetItemList() const {
    return SelectItems(m_SquareArray, [](const auto&, const auto&) { return true; });
}

std::vector<Ref<ElementController>> FieldBoardController::GetElementList() const {
    std::vector<Ref<ElementController>> all;
    for (const Ref<SquareController>& square : m_SquareArray) {
        for (const Ref<ElementController>& element : square->ElementList()) {
            // Only large pieces stand in several cells.
            const bool isKnown = !square->GetLinkedSquareList().empty() &&
                                 std::find(all.begin(), all.end(), element) != all.end();
            // The search through the list so far is made only for cells with linked ones, which
            // spares it for all others.
            if (!isKnown) all.push_back(element);
        }
    }
    return all;
}

void FieldBoardController::RegenItems() {
    for (const Ref<SquareController>& square : m_SquareArray) {
        // Pieces set by the editor change as well, and matches that the new colours form are not
        // looked for here.
        if (!square->CanGoInto() || !square->CanGoOut()) continue;
        const Ref<ElementItemController> item = square->ItemController();
        if (item && item->IsNormalItem()) item->RandomColor();
    }
}

// --- tutorial ---

void FieldBoardController::SetAllSquareCanDoubleClick(bool can) {
    for (const Ref<SquareController>& square : m_SquareArray) square->SetTutorialControllerDoubleClick(can);
}

void FieldBoardController::SetAllSquareCanMove(bool can) {
    for (const Ref<SquareController>& square : m_SquareArray) square->SetTutorialControllerMove(can);
}

const TutorialDetailData* FieldBoardController::GetTutorialDetailData(int index) const {
    return GetTutorialData()->GetTutorialDetailData(index);
}

Vec3 FieldBoardController::GetTutorialHeadPos(int index) const {
    const TutorialDetailData* const step = GetTutorialDetailData(index);
    if (!step) return {0, 0, 0};
    // The record keeps the row in x and the column in y, so they are swapped: (3, 5) means column
    // 5 of row 3. A missing step or a place off the board gives the zero vector.
    const Ref<SquareController> square =
        GetSquare(static_cast<int>(step->HeadPos.y), static_cast<int>(step->HeadPos.x));
    return square ? square->GetPosition() : Vec3(0);
}

// --- shaking ---

void FieldBoardController::Shake(ExplosionType explosionType) {
    if (ElementController::IsPlayedInstantly()) return;
    const Ref<SceneObject> camera(&Engine::Camera::Main()->Node());
    // Only the first of several overlapping shakes saves the position. A later one would save a
    // place the camera has been shaken to, and EndShake would leave it there.
    if (!m_IsShaking) {
        cameraOriginPos = camera->Position();
        m_IsShaking = true;
        m_ShakeCount = 0;
    }
    ++m_ShakeCount;
    const float strength = GetShakeStrength(explosionType);
    Engine::Tweens::Shake(camera, 0.3f, {strength, strength, 0}, 10, 90)
        .OnComplete([self = Ref<FieldBoardController>(this)] {
            // The board may be gone by the time the tween ends.
            if (self) self->EndShake();
        });
}

void FieldBoardController::EndShake() {
    // With two shakes running the count is 2. The first to end leaves 1 and changes nothing, and
    // the second brings it to 0 and puts the camera back.
    if (--m_ShakeCount > 0) return;
    m_IsShaking = false;
    Engine::Camera::Main()->Node().SetPosition(cameraOriginPos);
}

float FieldBoardController::GetShakeStrength(ExplosionType explosionType) {
    switch (explosionType) {
        case ExplosionType::Small:
        case ExplosionType::Horizontal:
        case ExplosionType::Vertical:
            return 0.1f;
        case ExplosionType::ClearAll:
            return 0.3f;
        default:
            return 0.2f;
    }
}

} // namespace Match3Engine
