/*
 * Runs a level repeatedly for the bot and records how each run ended. Begin loads the results so
 * far, chooses the strategy, lists the cells where targets can drop in and then listens for level
 * events. The start event speeds up the clock; the first end event stores the run and either stops
 * or raises the run counter and starts the level again. What has to outlast a restart lives
 * outside the manager: results in the AutoPlayResultCache asset, the counter in Settings.
 */
#include "match3/play/autoplay/auto_play_mgr.h"

#include <algorithm>
#include <array>
#include <utility>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/target_data.h"

namespace Match3Engine {

using Engine::Settings;
using Tovin::EventSystem;
using Tovin::Log;

namespace {

// Begin and Destroy both walk this list, so an event added here is registered and unregistered
// alike.
constexpr std::array kAutoPlayEvents{Match3EventID::OnLevelStart, Match3EventID::OnAllTargetFinished,
                                     Match3EventID::OnLevelFailed};

// An authored asset; where there is none, an empty one that lasts as long as the process.
template <class T> Engine::Ref<T> LoadOrMake(const char* path) {
    if (const auto asset = Engine::Assets::Load<T>(path)) return asset;
    Engine::Assets::Put(path, std::make_unique<T>());
    // Put has taken ownership of the new object, so the reference is fetched by path like that of
    // an authored asset.
    return Engine::Assets::Load<T>(path);
}

} // namespace

// The weights are loaded here, so ScoreConfig works without Begin. The result cache stays unset
// until Begin. The smart strategy is the default that SelectStrategy may replace.
AutoPlayMgr::AutoPlayMgr()
    : m_AutoPlayScoreConfig(LoadOrMake<AutoPlayScoreConfig>("AutoPlay/AutoPlayScoreConfig")),
      m_SelectedStrategy(std::make_unique<AutoPlaySmartStrategy>()) {}

void AutoPlayMgr::Init() {
    if (Level()->IsAutoMode()) Begin();
}

void AutoPlayMgr::Begin() {
    // The exchange returns the old value, so a second call leaves at once and the handlers are not
    // registered twice.
    if (std::exchange(m_HasBegun, true)) return;
    LoadResultCache();
    m_AutoTestTimeScale = Settings::GetFloat(Match3Define::AUTO_TEST_TIME_SCALE, 1);
    SelectStrategy();
    m_IsTestEndTriggered = m_IsAutoPlayFinished = false;
    InitFallwaySquareList();
    // Comes last because the handler uses the cache and the time scale set up above.
    for (const auto event : kAutoPlayEvents)
        EventSystem::S->Register(event, Engine::Bind<&AutoPlayMgr::HandleEvent>(this));
}

void AutoPlayMgr::Destroy() {
    // It may be left in the middle of a run.
    if (std::exchange(m_HasChangedTimeScale, false)) Engine::Clock::SetTimeScale(1);
    for (const auto event : kAutoPlayEvents)
        EventSystem::S->UnRegister(event, Engine::Bind<&AutoPlayMgr::HandleEvent>(this));
}

void AutoPlayMgr::LoadResultCache() {
    m_AutoPlayResultCache = LoadOrMake<AutoPlayResultCache>("AutoPlay/AutoPlayResultCache");
    const int level = Level()->CurLevel();
    // The same level means a further run of the series, so the earlier runs are taken over and the
    // next one is added to them. Another level claims the cache for itself and clears the old
    // results.
    if (m_AutoPlayResultCache->level == level) {
        m_AutoTestData = m_AutoPlayResultCache->GetAutoTestData();
        return;
    }
    m_AutoPlayResultCache->level = level;
    m_AutoPlayResultCache->maxTestCount = Settings::GetInt(Match3Define::AUTO_TEST_MAX_COUNT, -1);
    m_AutoPlayResultCache->Reset();
}

void AutoPlayMgr::SelectStrategy() {
    const std::string strategy =
        Settings::GetText(Match3Define::AUTO_TEST_STRATEGY, Engine::EnumName(AutoTestStrategy::Smart));
    Log::i("Strategy string is: {0}", strategy);
    // Any other text, an unknown one included, keeps the smart strategy made in the constructor.
    if (strategy == Engine::EnumName(AutoTestStrategy::Normal))
        m_SelectedStrategy = std::make_unique<AutoPlayDefaultStrategy>();
}

void AutoPlayMgr::InitFallwaySquareList() {
    m_SquareThatHaveTargetObjInFallwayList.clear();
    for (const auto& square : Level()->LevelData()->fieldDBData->squareDataArray) {
        if (!square->isEnterPoint || !square->IsSetFallWayData()) continue;
        const auto& entries = square->squareFallWayData.fallWayList;
        for (const TargetItemData& target : Level()->GetTargetList()) {
            const auto brings = [&](const FallWayData& entry) {
                return entry.subType == target.elementSubType &&
                       std::find(entry.subIdList.begin(), entry.subIdList.end(), target.subId) !=
                           entry.subIdList.end();
            };
            // Asking whether any entry brings the target lists each pair of cell and target once,
            // even if several entries match. A cell that brings two different targets is listed
            // twice, once for each.
            if (std::any_of(entries.begin(), entries.end(), brings)) {
                m_SquareThatHaveTargetObjInFallwayList.push_back(
                    {{square->col, square->row}, target.elementSubType, target.subId});
            }
        }
    }
}

float AutoPlayMgr::AutoPlayInterval() const {
    return Level()->CurPlayMode() == PlayMode::AutoInstantly ? 0.2f : 2;
}
float AutoPlayMgr::AutoPlayWaitInterval() const {
    return Level()->CurPlayMode() == PlayMode::AutoInstantly ? 0.5f : 1;
}

// Scoring a move marks cells but does not unmark those of earlier moves, so old reasons stay until
// they are cleared here.
void AutoPlayMgr::ClearSquareAutoTestScore() {
    for (const auto& square : Level()->CurFieldBoard()->SquareArray()) square->GetAutoTestScore().Clear();
}

void AutoPlayMgr::HandleEvent(int key, Tovin::Args) {
    const auto event = static_cast<Match3EventID>(key);
    if (event == Match3EventID::OnLevelStart) {
        Engine::Clock::SetTimeScale(m_AutoTestTimeScale);
        // Tells Destroy that there is a time scale to put back.
        m_HasChangedTimeScale = true;
    } else if (!m_IsTestEndTriggered && Level()->IsAutoMode()) {
        // The flag lets the first end event through and holds back later ones. Only Begin lowers
        // it, and Begin takes effect once, so one manager records at most one run.
        OnAutoTestLevelFinished(event == Match3EventID::OnAllTargetFinished);
    }
}

// With the one that is under way.
static int CountRuns() { return Settings::GetInt(Match3Define::AUTO_TEST_CURRENT_TEST_COUNT, 0) + 1; }
// Without a setting this is -1, which is below any run count, so the run under way is the last.
static int CountWantedRuns() { return Settings::GetInt(Match3Define::AUTO_TEST_MAX_COUNT, -1); }

// Who asks may hear of the end before the bot does, or after it.
bool AutoPlayMgr::WillPlayAgain() const {
    // Once the end is handled, the counter has already been raised and CountRuns would be one too
    // high, so the flag answers instead. With 3 runs wanted and 1 stored, run 2 gives 2 < 3; after
    // its end 2 is stored and 3 < 3 would wrongly say no.
    return m_HasBegun && !m_IsAutoPlayFinished && (m_IsTestEndTriggered || CountRuns() < CountWantedRuns());
}

void AutoPlayMgr::OnAutoTestLevelFinished(bool success) {
    m_IsTestEndTriggered = true;
    const int moveCount = Match3EngineMgr::S->Match3InputMgr()->CurMoveCount();
    m_AutoTestData.itemList.push_back({moveCount, success});
    // Stored before the level restarts, because LoadResultCache reads the series back from there.
    m_AutoPlayResultCache->SetAutoTestData(m_AutoTestData);

    const int runs = CountRuns();
    // With 3 runs wanted and 2 stored, this is run 3 and the series stops, leaving the stored
    // counter at 2.
    if (runs >= CountWantedRuns()) {
        Log::i("Finish level move count: {0}", moveCount);
        Engine::Clock::SetTimeScale(1);
        m_IsAutoPlayFinished = true;
        return;
    }
    Log::i("Reload scene--------");
    Log::i("Finish level move count: {0}", moveCount);
    // The counter has to be written before StartLevel, as CountRuns of the next run builds on it.
    Settings::SetInt(Match3Define::AUTO_TEST_CURRENT_TEST_COUNT, runs);
    Settings::SetInt(Match3Define::START_FROM_EDITOR, 1);
    Settings::SetText(Match3Define::PLAY_MODE, Engine::EnumName(Level()->CurPlayMode()));
    GameShell::S->StartLevel();
}

} // namespace Match3Engine
