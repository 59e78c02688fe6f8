#include "match3/play/match3_level_mgr.h"

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/level_data.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/square_controller.h"
#include "match3/play/level_state_machine.h"
#include "match3/play/target_data.h"

namespace Match3Engine {

Match3LevelMgr::Match3LevelMgr() = default;
Match3LevelMgr::~Match3LevelMgr() = default;

void Match3LevelMgr::Init() {
    m_CurLevel = Engine::Settings::GetInt(Match3Define::CURRENT_LEVEL_KEY, 1);
    m_LevelData = LoadLevelData(m_CurLevel);
    m_IsHaveLimitElementInFallWayData = m_LevelData && m_LevelData->IsHaveLimitElementInFallWayData();
}

void Match3LevelMgr::OnUpdate() {
    if (m_CurFieldBoard) m_CurFieldBoard->Update();
}

void Match3LevelMgr::Destroy() {
    if (m_CurFieldBoard) m_CurFieldBoard->Release();
    m_CurFieldBoard = nullptr;
}

void Match3LevelMgr::SpawnFieldBoard() {
    const auto board =
        Engine::Instantiate(Engine::Assets::Load<Engine::SceneObject>(Match3Define::FIELD_BOARD_PREFAB),
                            Match3EngineMgr::S->fieldBoardRoot);
    m_OwnedBoard = std::make_shared<FieldBoardController>();
    m_CurFieldBoard = m_OwnedBoard.get();
    m_CurFieldBoard->Init(board->Get<FieldBoardView>(), m_LevelData->fieldDBData);
}

void Match3LevelMgr::SetCameraAndBackground() {}
void Match3LevelMgr::Release() {}

std::shared_ptr<LevelData> Match3LevelMgr::LoadLevelData(int level) {
    const auto asset =
        Engine::Assets::Load<Match3Engine::LevelData>(Match3Define::LEVEL_DATA + std::to_string(level));
    return asset ? std::shared_ptr<Match3Engine::LevelData>(asset->DeepCopy()) : nullptr;
}

Engine::Ref<SquareController> Match3LevelMgr::GetSquare(int col, int row) const {
    return m_CurFieldBoard ? m_CurFieldBoard->GetSquare(col, row) : nullptr;
}

const std::vector<TargetItemData>& Match3LevelMgr::GetTargetList() const {
    return m_LevelData->targetData->targetItemList;
}
const std::vector<ElementColorData>& Match3LevelMgr::GetColorLimitDataList() const {
    return m_LevelData->GetElementColorDataList();
}
const ElementCountLimitData& Match3LevelMgr::GetElementCountLimitData() const {
    return m_LevelData->elementCountLimitData;
}
ElementData Match3LevelMgr::GetCanSpawnElementData() const {
    return {ElementType::Item, ElementSubType::Item_Normal, 1, ElementColorGenerator::RandomColor(false)};
}

bool Match3LevelMgr::IsElementCountLimitType(ElementSubType, int) const { return false; }
int Match3LevelMgr::GetBoardLimitCount() const { return 0; }
int Match3LevelMgr::GetTotalLimitCount() const { return 0; }
bool Match3LevelMgr::IsReachBoardLimitCount() const { return false; }
bool Match3LevelMgr::IsReachTotalLimitCount() const { return false; }
bool Match3LevelMgr::CanSpawnElementUnderTheCountLimit(ElementSubType, int) const { return true; }
void Match3LevelMgr::SetGameState(LevelStateID) {}
LevelStateID Match3LevelMgr::GetCurState() const {
    return m_CurFieldBoard ? LevelStateID::Playing : LevelStateID::Prepare;
}
bool Match3LevelMgr::IsLevelSuccess() const { return false; }
bool Match3LevelMgr::HaveAnyItemLocked() const { return false; }
bool Match3LevelMgr::HaveAnyItemFalling() const { return false; }

} // namespace Match3Engine
