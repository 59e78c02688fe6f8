/*
 * Answers for a cell mostly with fixed values: lookups of cells and elements give an empty Ref,
 * yes-or-no questions give false, and the operations that return nothing leave the cell as it is.
 * The name, the border and the item are the exceptions, as they come from the base, the view and a
 * member. No call here changes a field, so their order makes no difference to the answers.
 */
#include "match3/board/square_controller.h"

#include "match3/board/square_view.h"
#include "match3/board/teleport_controller.h"

namespace Match3Engine {

SquareController::SquareController() = default;
// Defined here, where the headers of the view and the teleport are included, so that the members
// are destroyed with those types complete.
SquareController::~SquareController() = default;
void SquareController::Init(const Ref<FieldBoardController>&, const Ref<Match3Engine::SquareView>&,
                            std::shared_ptr<SquareData>) {}
void SquareController::OnFieldBoardCreated() {}
void SquareController::Release() {}
void SquareController::Update() {}
Vec3 SquareController::GetPosition() const { return {}; }
const std::string& SquareController::GetSquareName() const { return Name(); }
// Goes through the view, so m_SquareView must be set before the first call.
SquareBorder& SquareController::GetSquareBorder() const { return m_SquareView->GetSquareBorder(); }
void SquareController::CalcBoardTypeData() {}
void SquareController::SpawnBoardLine() {}
// The parameter takes ownership, so the teleport is destroyed along with it. Callers must not go
// on using a raw pointer to it.
void SquareController::SetTeleport(std::unique_ptr<TeleportController>) {}
Ref<SquareController> SquareController::GetLinkedTeleportSquare() const { return {}; }
Ref<SquareController> SquareController::GetNextSquareToFallInto() { return {}; }
bool SquareController::IsBottomSquare() const { return {}; }
bool SquareController::IsHaveFenceWithNextSquare() const { return {}; }
Ref<ElementController> SquareController::GetPriorityMaxElement() const { return {}; }
Ref<ElementController> SquareController::GetElement(ElementType) const { return {}; }
Ref<ElementController> SquareController::GetElement(ElementSubType) const { return {}; }
void SquareController::AddElement(const Ref<ElementController>&) {}
void SquareController::RemoveElement(const Ref<ElementController>&) {}
void SquareController::AddParasitism(const Ref<ElementParasitismController>&) {}
void SquareController::RemoveParasitism(const Ref<ElementParasitismController>&) {}
bool SquareController::HavePaperBox() const { return {}; }
void SquareController::RefreshParam() {}
// Refers to the member itself. Whoever needs the present piece later should copy the Ref.
const Ref<ElementItemController>& SquareController::ItemController() { return m_ItemController; }
void SquareController::SetItemController(const Ref<ElementItemController>&) {}
void SquareController::SetItemController() {}
bool SquareController::IsItemMaxElement() const { return {}; }
ElementStateID SquareController::GetItemStateID() { return {}; }
// Not {} as in the getters around it: that would be 0, a different answer for callers that compare
// colours.
int SquareController::GetItemColor() { return -1; }
bool SquareController::IsItemStatic() const { return {}; }
void SquareController::OnItemWillChangeSquare(const Ref<SquareController>&) {}
void SquareController::SwithchTwoItemDataBeforeReplace(const Ref<ElementItemController>&,
                                                       const Ref<ElementItemController>&) {}
void SquareController::SetLinkedSquareList(std::vector<Ref<SquareController>>) {}
bool SquareController::CanMove() const { return {}; }
bool SquareController::CanDoubleClick() const { return {}; }
void SquareController::Shake(Vec2) {}
bool SquareController::IsFindingByMonkeyMissile() const { return {}; }
Ref<SceneObject> SquareController::ThisObj() const { return {}; }
void SquareController::ResetVlaue() {}
void SquareController::DestroyTarget() {}

} // namespace Match3Engine
