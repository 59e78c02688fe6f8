/*
 * Turns a swap or a trigger on an umbrella into the removal of pieces. OnSwitched and
 * OnUseFunction pick what happens, and both lead to Sweep for a single colour, while two umbrellas
 * go through ClearAll. The triggered flag on the piece is set before its removal starts, and both
 * entry points return early when they find it. Sweep runs as a routine over several frames, so it
 * keeps its own references and holds on the pieces until they are destroyed.
 */
#include "match3/destruction/item_umbrella_feature.h"

#include <vector>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match_check_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/destruction/holds.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/destruction/umbrella_effect.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

using Item = Ref<ElementItemController>;

// Seconds: between two lines, from the last line to the clearing, from the umbrella's end to the
// end of its hold, and what the board hold adds to the explosion effect's time.
constexpr float kLineInterval = 0.05f;
constexpr float kPauseBeforeClear = 0.6f;
constexpr float kPauseBeforeRelease = 0.1f;
constexpr float kClearAllTime = 1;

// The empty check comes first because the later tests read the piece. A piece that is falling,
// already being destroyed or marked as selected is left out, as is one on a sealed or disabled
// square.
bool CanTake(SquareController& square, int color) {
    const Item& item = square.ItemController();
    return item && square.IsSquareEnabled() && item->GetColor() == color && !item->IsFalling() &&
           !item->IsDestroying() && !item->IsSelectedDontDestroy() && item->IsActive() &&
           item->CanBeSelectedByUmbrella() && !square.IsSealed();
}

std::vector<Item> ItemsToTake(const Item& umbrella, int color) {
    std::vector<Item> items;
    for (const Ref<SquareController>& square :
         Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray()) {
        // The umbrella itself is left out, since Sweep destroys it separately and for another
        // reason.
        if (CanTake(*square, color) && square->ItemController() != umbrella)
            items.push_back(square->ItemController());
    }
    return items;
}

void Destroy(const std::vector<Item>& items, DestroyReason reason, float delay = 0) {
    ElementDestroyPipelineMgr::Squares squares;
    // Pieces may have gone or lost their square since they were chosen, so those are skipped here.
    for (const Item& item : items)
        if (item && item->GetSquareController()) squares.push_back(item->GetSquareController());
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(squares, reason, delay);
}

// One line after the other to all pieces, then they go together.
Engine::Routine Sweep(Item umbrella, Ref<UmbrellaEffect> effect, int color) {
    // The choice is made once, before the first wait. Pieces of that colour that arrive during the
    // sweep aren't taken.
    const std::vector<Item> taken = ItemsToTake(umbrella, color);
    ItemHold hold(umbrella);
    for (const Item& item : taken) hold.Add(item);

    // Without an effect the lines and both pauses are skipped, and the pieces go straight away.
    if (effect) {
        effect->StartEffect();
        double next = Engine::Clock::Time();
        for (const Item& item : taken) {
            // Tested again for each piece, because the effect or the piece can go during the
            // waits. A skipped piece still uses up its interval.
            if (effect && item && item->IsNormalItem() && item->IsActive()) {
                Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_UmbrellaRelease);
                effect->AddPosition(item->GetPosition(), color);
            }
            // A slow machine draws several in one frame.
            next += kLineInterval;
            while (Engine::Clock::Time() < next) co_await Engine::NextFrame();
        }
        co_await Engine::Seconds(kPauseBeforeClear);
        Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_UmbrellaClearItem);
        if (effect) effect->EndEffect();
    }

    hold.Expose();
    Match3EngineMgr::S->MatchCheckMgr()->UseUmbrellaCombineData(umbrella);
    Destroy(taken, DestroyReason::UmbreallaClear);
    Destroy({umbrella}, DestroyReason::Normal);

    // Waits at least one frame before asking whether the umbrella is still being destroyed. The
    // hold is a local, so it lasts through this wait and the pause after it.
    do co_await Engine::NextFrame();
    while (umbrella && umbrella->IsDestroying());
    co_await Engine::RealSeconds(kPauseBeforeRelease);
}

Engine::Routine HoldBoardDuringClearAll(float seconds) {
    // The hold lives exactly as long as this routine, so the wait sets its length.
    const BoardHold board(Match3EventID::OnClearAllStart, Match3EventID::OnClearAllEnd);
    co_await Engine::RealSeconds(seconds);
}

} // namespace

void ItemUmbrellaFeature::Init() {
    const Ref<SceneObject> view = ViewObject();
    if (!view) return;
    // Inactive children are searched too, so the effect is put at rest even while it is hidden.
    if (const auto effect = view->GetInChildren<UmbrellaEffect>(Engine::Inactive::Include))
        effect->SetEffectInit();
}

void ItemUmbrellaFeature::OnSwitched(const Item& movingItem, const Item& partnerItem) {
    // A swap without a partner does nothing, nor does an umbrella that has already been used.
    if (!partnerItem || m_Item->IsFunctionTriggered()) return;
    if (partnerItem->IsUmbrella()) ClearAll(movingItem, partnerItem);
    else if (partnerItem->IsNormalItem()) PlayUmbrellaSwitchEffect(partnerItem->GetColor());
    else LetPartnerAct(movingItem, partnerItem);
}

void ItemUmbrellaFeature::OnUseFunction(DestroyReason /*reason*/) {
    if (m_Item->IsFunctionTriggered()) return;
    // Collects colours with at least one piece to take. The list has colours and not pieces, so a
    // colour with many pieces counts no more than one with a single piece.
    std::vector<int> colors;
    for (const ElementColorData& color : Match3EngineMgr::S->Match3LevelMgr()->GetColorLimitDataList())
        if (!ItemsToTake(m_Item, color.subId).empty()) colors.push_back(color.subId);
    // With nothing to take, the umbrella goes alone. The flag is set first so that its destruction
    // can't trigger it again.
    if (colors.empty()) {
        m_Item->SetIsFunctionTriggered(true);
        return Destroy({m_Item}, DestroyReason::Normal);
    }
    const int chosen = Engine::Random::Range(0, static_cast<int>(colors.size()));
    PlayUmbrellaSwitchEffect(colors[static_cast<size_t>(chosen)]);
}

void ItemUmbrellaFeature::PlayUmbrellaSwitchEffect(int color) {
    m_Item->SetIsFunctionTriggered(true);
    Ref<UmbrellaEffect> effect;
    const Ref<SceneObject> view = ViewObject();
    // When the level plays itself instantly the effect stays empty, which makes Sweep skip its
    // waits.
    if (view && !IsPlayingInstantly()) effect = view->GetInChildren<UmbrellaEffect>();
    Match3EngineMgr::S->StartRoutine(Sweep(m_Item, effect, color));
}

void ItemUmbrellaFeature::ClearAll(const Item& movingItem, const Item& partnerItem) {
    const float effectTime = Match3EffectMgr::S->GetExplosionEffectTime(ExplosionType::ClearAll);
    // The board hold outlasts the explosion effect by kClearAllTime: an effect of 2 s gives a hold
    // of 3 s, while the two umbrellas are destroyed with a delay of 2 s.
    Match3EngineMgr::S->StartRoutine(HoldBoardDuringClearAll(effectTime + kClearAllTime));
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_TwoUmbrellaMerge);
    Match3EffectMgr::S->SpawnTwoUmbrellaSwitchingEffectWithAngle(movingItem->GetPosition(),
                                                                 partnerItem->GetPosition());
    Match3EngineMgr::S->ExplosionPipelineMgr()->AddExplosion(ExplosionType::ClearAll, movingItem->GetCoord(),
                                                             DestroyReason::DoubleUmbrellaClear);
    // Both are marked as used, so neither sweeps a colour of its own when the clearing reaches it.
    // Their bodies are hidden at once, although their destruction waits for the effect.
    for (const Item& item : {movingItem, partnerItem}) {
        item->SetIsFunctionTriggered(true);
        item->HideBody();
        item->SetLocked(-1);
    }
    Destroy({movingItem, partnerItem}, DestroyReason::Normal, effectTime);
}

} // namespace Match3Engine
