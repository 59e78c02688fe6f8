#include "match3/board/field_board_controller.h"

#include "match3/board/fence_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/square_controller.h"

namespace Match3Engine {

FieldBoardController::FieldBoardController() = default;
FieldBoardController::~FieldBoardController() = default;
void FieldBoardController::Init(const Ref<FieldBoardView>&, std::shared_ptr<FieldBoardData>) {}
void FieldBoardController::Update() {}
void FieldBoardController::Release() {}
Ref<SquareController> FieldBoardController::GetSquare(int, int) const { return {}; }
Ref<FenceController> FieldBoardController::GetFence(Vector2Int, Vector2Int) const { return {}; }
std::vector<Ref<ElementItemController>> FieldBoardController::GetRandomNormalItems(int) const { return {}; }
std::vector<Ref<ElementItemController>> FieldBoardController::GetRandomNormalItemsNotParasitism(int) const {
    return {};
}
std::vector<Ref<ElementItemController>> FieldBoardController::GetItemList() const { return {}; }
std::vector<Ref<ElementController>> FieldBoardController::GetElementList() const { return {}; }
void FieldBoardController::RegenItems() {}
void FieldBoardController::SetAllSquareCanDoubleClick(bool) {}
void FieldBoardController::SetAllSquareCanMove(bool) {}
const TutorialDetailData* FieldBoardController::GetTutorialDetailData(int) const { return nullptr; }
Vec3 FieldBoardController::GetTutorialHeadPos(int) const { return {}; }
void FieldBoardController::Shake(ExplosionType) {}
float FieldBoardController::GetShakeStrength(ExplosionType) { return 0.2f; }
void FieldBoardController::OnGameStartShowPanelHiddle(int, Tovin::Args) {}

} // namespace Match3Engine
