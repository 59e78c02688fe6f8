/*
 * Keeps one level from loading to release: it reads the stored level number, loads a copy of that
 * level's data, builds the board from it and updates the board. Init must run before
 * SpawnFieldBoard, which reads m_LevelData, and SetCameraAndBackground needs the spawned board.
 * The state machine holds the phase of the level, and the queries on it and on the board tell
 * other managers when they may act. Spawn and destroy events feed the list and the total that the
 * limit on one kind of element is checked against.
 */
#include "match3/play/match3_level_mgr.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/levels/level_rounds.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/states/level_state_machine.h"
#include "match3/play/targets/match3_target_mgr.h"
#include "match3/play/targets/target_data.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {

using Engine::Settings;
using Tovin::EventSystem;

namespace {

// Registering and unregistering both walk this list, so an event added here is also taken off
// again.
constexpr std::array kLevelEvents{Match3EventID::OnGameStartShowPanelHiddle, Match3EventID::OnElementSpawned,
                                  Match3EventID::OnElementDestroyed};

} // namespace

// Defaulted here and not in the header, because the unique_ptr members hold types that the header
// only declares, and deleting them needs the full definitions.
Match3LevelMgr::Match3LevelMgr() = default;
Match3LevelMgr::~Match3LevelMgr() = default;

// --- life ---

void Match3LevelMgr::Init() {
    // Comes first, since the load below uses the level number that it reads.
    InitParams();
    RegisterEvents();
    SetPlayModeByDb();
    m_LevelData = LoadLevelData(m_CurLevel);
    if (!m_LevelData) {
        Tovin::Log::e("Level {0} doesn't exist", m_CurLevel);
        // The getters follow m_LevelData without a null check, so a failed load leaves an empty
        // level in its place.
        m_LevelData = std::make_shared<Match3Engine::LevelData>();
    }
    m_IsHaveLimitElementInFallWayData = m_LevelData->IsHaveLimitElementInFallWayData();
}

void Match3LevelMgr::InitParams() {
    m_CurLevel = Settings::GetInt(Match3Define::CURRENT_LEVEL_KEY, 1);
    // Must exist before SetGameState, which calls into it. GetCurState answers None while there is
    // no machine.
    m_LevelStateMachine = std::make_unique<LevelStateMachine>(*this);
    SetGameState(LevelStateID::Prepare);
}

void Match3LevelMgr::RegisterEvents() {
    for (const auto event : kLevelEvents)
        EventSystem::S->Register(event, Engine::Bind<&Match3LevelMgr::HandleEvent>(this));
}

void Match3LevelMgr::UnregisterEvents() {
    for (const auto event : kLevelEvents)
        EventSystem::S->UnRegister(event, Engine::Bind<&Match3LevelMgr::HandleEvent>(this));
}

// What developers ask for holds for one level.
void Match3LevelMgr::SetPlayModeByDb() {
    // A mode that was already set to an automatic one is kept, and the stored request then stays
    // unread. A value of -1 means that there is no request.
    if (m_CurPlayMode != PlayMode::Manual || Settings::GetInt(Match3Define::START_FROM_EDITOR, -1) == -1)
        return;
    Settings::SetInt(Match3Define::START_FROM_EDITOR, -1);
    const std::string wanted = Settings::GetText(Match3Define::PLAY_MODE);
    // Only the two automatic modes are looked for, so any other text leaves the mode at Manual.
    for (const PlayMode mode : {PlayMode::AutoInstantly, PlayMode::AutoWithAnim})
        if (wanted == Engine::EnumName(mode)) m_CurPlayMode = mode;
    Settings::SetText(Match3Define::PLAY_MODE, Engine::EnumName(PlayMode::Manual));
}

void Match3LevelMgr::SpawnFieldBoard() {
    const auto original = Engine::Assets::Load<Engine::SceneObject>(Match3Define::FIELD_BOARD_PREFAB);
    const auto board = Engine::Instantiate(original, Match3EngineMgr::S->fieldBoardRoot);
    // m_OwnedBoard keeps the controller alive, while m_CurFieldBoard only refers to it and is what
    // the other methods use and hand out.
    m_OwnedBoard = std::make_unique<FieldBoardController>();
    m_CurFieldBoard = m_OwnedBoard.get();
    m_CurFieldBoard->Init(board->Get<FieldBoardView>(), m_LevelData->fieldDBData);
}

void Match3LevelMgr::SetCameraAndBackground() {
    GameShell::S->SetCameraSize(kCameraSize);
    const float width = ElementConfigMgr::S->GetFieldBoardConfig()->squareWidth;
    const auto columns = static_cast<float>(m_CurFieldBoard->GetMaxCols());
    const auto rows = static_cast<float>(m_CurFieldBoard->GetMaxRows());
    if (const auto camera = Engine::Camera::Main())
        camera->Node().SetPosition({(columns - 1) * 0.5f * width, rows * -0.5f * width + 0.6f, -10});
}

void Match3LevelMgr::OnUpdate() {
    if (m_CurFieldBoard) m_CurFieldBoard->Update();
}

void Match3LevelMgr::Destroy() {
    Release();
    UnregisterEvents();
}

void Match3LevelMgr::Release() {
    // The board releases its content while it still exists, and the reference is dropped before
    // the controller that it points to is deleted. A second call finds nothing left to do.
    if (m_CurFieldBoard) m_CurFieldBoard->Release();
    m_CurFieldBoard.Reset();
    m_OwnedBoard.reset();
}

// --- the level ---

std::shared_ptr<LevelData> Match3LevelMgr::LoadLevelData(int level) {
    const auto load = [](int number) {
        return Engine::Assets::Load<Match3Engine::LevelData>(Match3Define::LEVEL_DATA +
                                                             std::to_string(number));
    };
    if (const auto own = load(level)) return own->DeepCopy();
    const int drawn = DrawnLevel(level);
    // When DrawnLevel gives back the same number, that load has just failed and isn't tried again,
    // so the result is null.
    const auto asset = drawn != level ? load(drawn) : nullptr;
    if (!asset) return nullptr;
    std::shared_ptr<Match3Engine::LevelData> again = asset->DeepCopy();
    // The copy carries the number that was asked for: if level 120 played the board of level 20,
    // it would still be level 120.
    again->level = level;
    again->fieldDBData->TutorialData = std::make_shared<TutorialData>(); // the lesson was given
    return again;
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

// --- the limited kind ---

const ElementCountLimitData& Match3LevelMgr::GetElementCountLimitData() const {
    return m_LevelData->elementCountLimitData;
}
int Match3LevelMgr::GetBoardLimitCount() const { return GetElementCountLimitData().BoardLimitCount; }
int Match3LevelMgr::GetTotalLimitCount() const { return GetElementCountLimitData().TotalLimitCount; }

bool Match3LevelMgr::IsElementCountLimitType(ElementSubType kind, int subId) const {
    const ElementCountLimitData& limit = GetElementCountLimitData();
    // A limit with kRandomSubId covers every sub id of its kind, any other limit just its own.
    return kind == limit.subType && (subId == limit.subId || limit.subId == kRandomSubId);
}

// One that turned into something else has left without a word.
bool Match3LevelMgr::IsReachBoardLimitCount() const {
    // The list only shrinks on OnElementDestroyed, so dead references and elements without a
    // square are passed over here. With 5 entries, 2 of them off the board, the count is 3, which
    // reaches a limit of 3.
    const auto count =
        std::count_if(m_BoardLimitDataList.begin(), m_BoardLimitDataList.end(),
                      [](const auto& element) { return element && element->GetSquareController(); });
    return count >= GetBoardLimitCount();
}
bool Match3LevelMgr::IsReachTotalLimitCount() const { return m_TotalLimitCount >= GetTotalLimitCount(); }

bool Match3LevelMgr::CanSpawnElementUnderTheCountLimit(ElementSubType kind, int subId) const {
    // Kinds outside the limit pass at once. A limited one needs room under both numbers: with 2 of
    // 3 on the board but 10 of 10 spawned it is refused, because a destroyed piece makes room on
    // the board but not in the total.
    return !IsElementCountLimitType(kind, subId) || (!IsReachBoardLimitCount() && !IsReachTotalLimitCount());
}

ElementData Match3LevelMgr::GetCanSpawnElementData() const {
    const auto isAllowed = [&](int color) {
        return !IsElementCountLimitType(ElementSubType::Item_Normal, color);
    };
    const auto& colors = GetColorLimitDataList();
    // Guards the loop below, which draws until an allowed colour comes up and couldn't end if the
    // limited colour were the only one. Without another colour the first draw is taken as it is.
    const bool hasOther =
        std::any_of(colors.begin(), colors.end(), [&](const auto& entry) { return isAllowed(entry.subId); });
    int color = ElementColorGenerator::RandomColor(false);
    while (hasOther && !isAllowed(color)) color = ElementColorGenerator::RandomColor(false);
    // The exchange sets the flag as it reads it, so the warning is logged once for this manager
    // however often a piece is asked for. The flag is mutable because the method is const.
    if (!hasOther && !std::exchange(m_HasToldOfOnlyColor, true))
        Tovin::Log::w("Level {0} has no colour but the limited one", m_CurLevel);
    return {ElementType::Item, ElementSubType::Item_Normal, 1, color};
}

// --- where it stands ---

void Match3LevelMgr::SetGameState(LevelStateID state) {
    if (state != GetCurState()) m_LevelStateMachine->SetCurrentStateByID(state);
}

LevelStateID Match3LevelMgr::GetCurState() const {
    return m_LevelStateMachine ? m_LevelStateMachine->currentStateID() : LevelStateID::None;
}

bool Match3LevelMgr::IsLevelSuccess() const {
    const LevelStateID state = GetCurState();
    return state == LevelStateID::Prewin || state == LevelStateID::Win;
}

bool Match3LevelMgr::HaveAnyItem(bool (ElementItemController::*is)() const) const {
    if (!m_CurFieldBoard) return false;
    for (const auto& square : m_CurFieldBoard->SquareArray()) {
        // A square may be empty, so the item is checked before the member function is called on
        // it.
        if (const auto& item = square->ItemController(); item && ((*item).*is)()) return true;
    }
    return false;
}
bool Match3LevelMgr::HaveAnyItemLocked() const { return HaveAnyItem(&ElementItemController::IsLocked); }
bool Match3LevelMgr::HaveAnyItemFalling() const { return HaveAnyItem(&ElementItemController::IsFalling); }

bool Match3LevelMgr::IsBoardAtRest() const {
    // Asks the phase and the input first, so the walk over all squares is made only when both
    // allow a move.
    return IsLevelPlaying() && Match3EngineMgr::S->GlobalStateMgr()->IsGlobalInputEnabled() && IsBoardStill();
}

bool Match3LevelMgr::IsBoardStill() const {
    // An explosion may hold up all falling for a while.
    if (IsLevelRegen() || Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked()) return false;
    // Needs a spawned board. Squares without an item count as still.
    return std::ranges::all_of(m_CurFieldBoard->SquareArray(), [](const auto& square) {
        const auto& item = square->ItemController();
        return !item || item->IsAtRest();
    });
}

void Match3LevelMgr::StopLevelRoutines() {
    StopAllRoutines();
    // The other managers run routines of their own, such as the tip manager's check for a new
    // deal, which could otherwise still change the level's state.
    Match3EngineMgr::S->Match3InputMgr()->StopAllRoutines();
    Match3EngineMgr::S->Match3TargetMgr()->StopAllRoutines();
    Match3EngineMgr::S->Match3MoveTipMgr()->StopAllRoutines();
}

void Match3LevelMgr::HandleEvent(int key, Tovin::Args args) {
    switch (static_cast<Match3EventID>(key)) {
        case Match3EventID::OnElementSpawned: {
            const auto element = args.Get<Engine::Ref<ElementController>>(0);
            if (!IsElementCountLimitType(element->GetElementSubType(), element->GetSubId())) return;
            m_BoardLimitDataList.push_back(element);
            ++m_TotalLimitCount;
            return;
        }
        case Match3EventID::OnElementDestroyed: {
            // This event carries the element as its fourth argument, unlike the spawn event, which
            // has it first.
            const auto element = args.Get<Engine::Ref<ElementController>>(3);
            // Dead references are swept out along with the destroyed element. m_TotalLimitCount
            // stays, since it counts spawns.
            std::erase_if(m_BoardLimitDataList,
                          [&](const auto& known) { return !known || known == element; });
            return;
        }
        // Of the registered events only OnGameStartShowPanelHiddle ends up here. Another one added
        // to kLevelEvents without its own case would start the tutorial as well.
        default:
            // The bot doesn't wait for the window, which then closes in the middle of its level.
            if (GetCurState() == LevelStateID::Prepare) SetGameState(LevelStateID::Tutorial);
    }
}

} // namespace Match3Engine
