/*
 * Shows the umbrella at rest or spinning and draws lines from it to the pieces. StartEffect,
 * AddPosition for each piece and EndEffect are called in that order, and SetEffectInit brings back
 * the resting state. The lines and their ends are placed under the board and not under the
 * umbrella, so this component must remove them itself through m_UmbrellaLineList.
 */
#include "match3/destruction/umbrella_effect.h"

#include "engine/flow/tweens.h"
#include "engine/render/line_renderer.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/field_board_view.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<UmbrellaEffect> registeredUmbrellaEffect;

namespace {

constexpr float kBurstTime = 1;

// On the board, where they stay while the umbrella moves or goes.
Ref<SceneObject> Place(const Ref<SceneObject>& prefab, Vec3 position) {
    // A template that isn't set gives an empty result, which the callers test for.
    if (!prefab) return {};
    const Ref<FieldBoardView> board =
        Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetFieldBoardView();
    const Ref<SceneObject> placed = Engine::Instantiate(prefab, &board->Node());
    placed->SetPosition(position);
    return placed;
}

} // namespace

void UmbrellaEffect::SetEffectInit() {
    // Lines left from an earlier use go before the resting look is shown.
    Clear();
    ShowSpinning(false);
}

void UmbrellaEffect::ShowSpinning(bool isSpinning) {
    if (m_Umbrella) m_Umbrella->SetActive(!isSpinning);
    if (m_UmbrellaRotate) m_UmbrellaRotate->SetActive(isSpinning);
}

void UmbrellaEffect::StartEffect() { ShowSpinning(true); }

void UmbrellaEffect::AddPosition(Vec3 position, int color) {
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_UmbrellaRelease);
    // The end position is stored because EndEffect places the burst there later.
    const UmbrellaLine line{Place(linePrefab, Node().Position()), Place(lineEndPrefab, position), position};
    if (line.m_Line) {
        if (const auto renderer = line.m_Line->GetInChildren<Engine::LineRenderer>())
            renderer->SetPoints({Node().Position(), position});
    }
    if (line.m_LineEnd) {
        // Colours count from 1 and rows from 0, so colour 3 uses row 2.
        for (const auto& particles : line.m_LineEnd->GetAllInChildren<Engine::ParticleSystem>())
            particles->SetRow(color - 1);
    }
    m_UmbrellaLineList.push_back(line);
}

void UmbrellaEffect::EndEffect() {
    // StartEffect already hid the resting umbrella, so now neither is shown until SetEffectInit.
    if (m_UmbrellaRotate) m_UmbrellaRotate->SetActive(false);
    Match3EffectMgr::S->SpawnUmbrellaEndEffect(Node().Position());
    // Needs the list still filled, so Clear comes after it. The bursts aren't in the list and
    // remove themselves after kBurstTime.
    for (const UmbrellaLine& line : m_UmbrellaLineList)
        if (const Ref<SceneObject> burst = Place(lineEndEffectPrefab, line.m_EndPosition))
            Engine::Destroy(burst, kBurstTime);
    Clear();
}

void UmbrellaEffect::DelayShow(const Ref<SceneObject>& hidden, float delay, const Ref<SceneObject>& shown) {
    // The tween serves as a timer, so its values are ignored. The references are captured by value
    // because this call has long returned by then.
    Engine::Tweens::Value(0, 1, delay, [](float) {}).OnComplete([hidden, shown] {
        if (hidden) hidden->SetActive(false);
        if (shown) shown->SetActive(true);
    });
}

void UmbrellaEffect::Clear() {
    // Also runs when the component is disabled, since the lines wouldn't disappear with the view.
    for (const UmbrellaLine& line : m_UmbrellaLineList) {
        Engine::Destroy(line.m_Line);
        Engine::Destroy(line.m_LineEnd);
    }
    m_UmbrellaLineList.clear();
}

} // namespace Match3Engine
