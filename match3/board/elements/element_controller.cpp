/*
 * Runs one element's life on the board: it ties model, view and cell together, takes hits, plays
 * the answers to them and gives the scene object back to its pool. A hit either lowers the layer
 * count in the model and then redraws the view, or ends in DestroyItem, which tells listeners and
 * the cell before it lets go of both. View and cell may both be missing after that, so much of the
 * code checks them first. Effects come from one lazily made object, which is bypassed while the
 * game is played instantly.
 */
#include "match3/board/elements/element_controller.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/element_spawner.h"
#include "match3/board/elements/element_view.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_pool_mgr.h"
#include "match3/destruction/effects/element_play_effect_factory.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_handler_base.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/play/autoplay/play_mode.h"

namespace Match3Engine {

using Engine::Tweens;
using Tovin::GameObjectPoolMgr;

ElementController::ElementController() = default;
ElementController::~ElementController() = default;

void ElementController::Init(const Ref<ElementView>& view, const std::shared_ptr<ElementData>& record,
                             const Ref<SquareController>& square) {
    // The view's body already asks for kind and layers.
    m_ElelmentModel.Init(record);
    m_ElementView = view;
    view->Init(*this);
    m_SquareController = square;
}

// The scene object goes back first, as Discard hands this controller itself to the spawner.
void ElementController::Release() {
    RecycleSceneObject();
    if (m_Spawner) m_Spawner->Discard(*this);
}

void ElementController::RecycleSceneObject() {
    // Drops the reference only; effects below the element's object are taken back by RecycleUnder.
    m_IdleEffectObj = nullptr;
    // A second call ends here, because the first one cleared the view.
    if (!m_ElementView) return;
    const Ref<SceneObject> object = &m_ElementView->Node();
    // Nothing of this element may show on the next one.
    Match3EffectMgr::S->RecycleUnder(object);
    // A tween left running would go on moving the object after the pool has lent it to another
    // element.
    Tweens::KillAll(object);
    m_ElementView->OnDestroyed();
    m_ElementView = nullptr;
    // While on the board it bore a numbered name from its factory, such as Item_12. The kind is
    // read from the model, which outlives the view.
    object->SetName(Match3PoolMgr::GetElementPoolName(GetElementSubType()));
    GameObjectPoolMgr::S->Recycle(object);
}

// --- where it is ---

void ElementController::SetPosition(Vec3 position) {
    if (m_ElementView) m_ElementView->Node().SetPosition(position);
}

std::string ElementController::GetElementName() const {
    return m_ElementView ? m_ElementView->Node().Name() : std::string();
}

bool ElementController::IsCombinable() const { return !IsHavePaperBox(); }

bool ElementController::IsHavePaperBox() const {
    return m_SquareController && m_SquareController->HavePaperBox();
}

bool ElementController::CanBeSelectedByUmbrella() const {
    constexpr float kFarthest = 0.4f;
    if (IsHavePaperBox() || !m_ElementView || !m_SquareController) return false;
    const Vec3 position = m_ElementView->Node().Position();
    return glm::distance(position, m_SquareController->GetPosition()) < kFarthest;
}

Vector2Int ElementController::GetCoord() const {
    return m_SquareController ? m_SquareController->GetCoord() : Vector2Int();
}

// A missile gets the cell's object, not the element's own, which may be recycled while the missile
// flies.
Ref<SceneObject> ElementController::ThisObj() const {
    return m_SquareController ? m_SquareController->ThisObj() : nullptr;
}

// --- hits ---

void ElementController::OnClear(const Match3Engine::DestroyItem&) {
    // Effects only: the layer count stays as it is, and lowering it is left to the classes that
    // override this.
    PlayDestroyEffect();
    if (IElementPlayEffect* const effect = GetPlayEffect()) effect->PlaySubLayerReduceEffect();
}

// Never goes below 0: 2 layers less 3 leave 0. Reaching 0 destroys nothing here; that is up to the
// caller. The model changes before the view is told, so that the view can read the new count.
int ElementController::SubLayerCount(int delta) {
    const int layers = std::max(0, GetLayerCount() - delta);
    m_ElelmentModel.SetLayerCount(layers);
    if (m_ElementView) m_ElementView->OnSubLayer();
    return layers;
}

void ElementController::SubLayerCountOrDestroyItem(const Match3Engine::DestroyItem& hit) {
    // The last layer isn't taken off first: with 1 left the element is destroyed while its count
    // still says 1. With 3 left it drops to 2 and stays.
    if (GetLayerCount() < 2) return DestroyItem(hit);
    SubLayerCount(1);
    SpawnIdleEffect();
}

void ElementController::DestroyItem(const Match3Engine::DestroyItem& hit) {
    StopShakeAni();
    const Ref<SceneObject> view = m_ElementView ? &m_ElementView->Node() : nullptr;
    // Sent while view, cell and layer count are still there, so listeners can read them. The view
    // is passed along as its object, or as nothing.
    Tovin::EventSystem::S->Send(Match3EventID::OnElementDestroyed, GetElementSubType(), GetSubId(), view,
                                this, &hit);
    if (m_SquareController) m_SquareController->OnElementDestroyed(this);
    // From here on the element has no cell: GetCoord gives a default and DestroyTarget does
    // nothing.
    m_SquareController = nullptr;
    Release();
}

// Sends the hit on the whole cell through the destroy pipeline instead of calling DestroyItem, so
// the handler decides what in the cell is struck.
void ElementController::DestroyTarget() {
    if (!m_SquareController) return;
    const auto pipeline = Match3EngineMgr::S->ElementDestroyPipelineMgr();
    if (auto* const handler = pipeline->AllocateHander(DestroyReason::MonkeyClear))
        handler->HandleDestroy({m_SquareController}, DestroyReason::MonkeyClear, 0, -1);
}

void ElementController::ResetVlaue() { m_IsFinding = false; }

// --- how it answers ---

IElementPlayEffect* ElementController::GetPlayEffect() {
    // Asked before the factory, so that instant play doesn't use up m_MayPlayEffect: effects can
    // still be made once it ends.
    if (IsPlayedInstantly()) return nullptr;
    if (m_MayPlayEffect && !m_IElementPlayEffect) {
        m_IElementPlayEffect = ElementPlayEffectFactory::GetElementPlayEffect(this);
        // A kind for which the factory has nothing is remembered, and the factory isn't asked
        // again.
        m_MayPlayEffect = m_IElementPlayEffect != nullptr;
    }
    return m_IElementPlayEffect.get();
}

bool ElementController::IsPlayedInstantly() { return IsPlayingInstantly(); }

void ElementController::OnPressed() {
    if (IElementPlayEffect* const effect = GetPlayEffect()) effect->PlayPressEffect();
}

void ElementController::PlayDestroyEffect() {
    if (IElementPlayEffect* const effect = GetPlayEffect()) effect->PlayDestroyEffect();
}

void ElementController::SpawnIdleEffect() {
    if (GetElementSubType() != ElementSubType::Parasitism_Ice) return;
    // Called again after each lost layer, so the effect for the old count goes before the one for
    // the new count comes. The view must still be there.
    if (m_IdleEffectObj) GameObjectPoolMgr::S->Recycle(m_IdleEffectObj);
    m_IdleEffectObj = Match3EffectMgr::S->SpawnIceIdleEffect(GetLayerCount(), &m_ElementView->Node());
}

void ElementController::Shake(Vec2 direction) {
    if (m_IsShaking || !m_ElementView) return;
    m_IsShaking = true;
    if (GetElementType() < ElementType::Item) return; // for good

    constexpr float kBackTime = 0.3f;
    const Ref<SceneObject> object = &m_ElementView->Node();
    const Vec3 there = Vec3(direction * Match3Define::SQUARE_SHAKE_DISTANCE, 0);
    m_ShakeSequence = Tweens::Sequence();
    // Both moves are relative: direction (1, 0) goes one shake distance to the right and the same
    // distance back in 0.3 seconds. Setting the centre at the end removes what rounding leaves.
    m_ShakeSequence.Append(Tweens::Move(object, there, Match3Define::SQUARE_SHAKE_TIME).SetRelative())
        .Append(Tweens::Move(object, -there, kBackTime).SetRelative())
        .OnComplete([self = Ref<ElementController>(this), center = m_SquareController->GetPosition()] {
            // The element may have been discarded before the tween ends.
            if (!self) return;
            self->SetPosition(center);
            self->m_IsShaking = false;
        });
    if (IElementPlayEffect* const effect = GetPlayEffect()) effect->PlayShakeEffect();
}

void ElementController::StopShakeAni() {
    if (!m_ShakeSequence.IsPlaying()) return;
    m_ShakeSequence.Kill();
    // OnComplete belongs to the killed sequence, so the flag is cleared here. The object stays
    // where the shake had brought it; it isn't put back to the centre.
    m_IsShaking = false;
}

} // namespace Match3Engine
