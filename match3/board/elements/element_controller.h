#pragma once

#include <memory>
#include <string>

#include "engine/base/recycled.h"
#include "engine/flow/tweens.h"
#include "match3/board/elements/element_model.h"
#include "match3/board/i_entity_controller.h"
#include "match3/destruction/destroy_item.h"
#include "match3/destruction/effects/i_element_play_effect.h"
#include "match3/destruction/effects/i_missile_target.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementSpawner;
class ElementView;
class SquareController;

// Something that stands in a cell: floor, tile, piece, holder or cover. Made by ElementSpawner, which also
// takes it back: once destroyed or released it exists until the end of the frame.
class ElementController : public Object,
                          public Engine::Recycled,
                          public IEntityController,
                          public IMissileTarget {
public:
    ElementController();
    ~ElementController() override;

    void Init() override {}
    virtual void Init(const Ref<ElementView>& view, const std::shared_ptr<ElementData>& record,
                      const Ref<SquareController>& square);
    // Off the board without being destroyed.
    void Release() override;
    void Update() override {}
    void Reset() override {}

    // --- what it is ---

    ElementType GetElementType() const { return m_ElelmentModel.GetElementType(); }
    ElementSubType GetElementSubType() const { return m_ElelmentModel.GetElementSubType(); }
    int GetSubId() const { return m_ElelmentModel.GetSubId(); }
    int GetColor() const { return m_ElelmentModel.GetColor(); }
    int GetLayerCount() const { return m_ElelmentModel.GetLayerCount(); }
    // Without drawing it anew.
    void SetLayoutCount(int count) { m_ElelmentModel.SetLayerCount(count); }
    int GetPriority() const { return m_ElelmentModel.Priority(); }
    void SetPriority(int priority) { m_ElelmentModel.SetPriority(priority); }
    // What its configuration says of that.
    template <class Config> void SetDestroyableBy(const Config& config) {
        SetMatchDestroyable(config.isMatchDestroyable);
        SetExplosionDestroyable(config.isExplosionDestroyable);
        SetMatchRangeClearEnabled(config.isMatchRangeClearEnabled);
        SetUmbrellaRangeClearEnabled(config.isUmbrellaRangeClearEnabled);
    }
    bool IsMatchDestroyable() const { return m_ElelmentModel.IsMatchDestroyable(); }
    void SetMatchDestroyable(bool is) { m_ElelmentModel.SetMatchDestroyable(is); }
    bool IsExplosionDestroyable() const { return m_ElelmentModel.IsExplosionDestroyable(); }
    void SetExplosionDestroyable(bool is) { m_ElelmentModel.SetExplosionDestroyable(is); }
    bool IsMatchRangeClearEnabled() const { return m_ElelmentModel.IsMatchRangeClearEnabled(); }
    void SetMatchRangeClearEnabled(bool is) { m_ElelmentModel.SetMatchRangeClearEnabled(is); }
    bool IsUmbrellaRangeClearEnabled() const { return m_ElelmentModel.IsUmbrellaRangeClearEnabled(); }
    void SetUmbrellaRangeClearEnabled(bool is) { m_ElelmentModel.SetUmbrellaRangeClearEnabled(is); }
    bool IsSetByTheEditor() const { return m_ElelmentModel.IsSetByTheEditor(); }
    void SetByTheEditor(bool is) { m_ElelmentModel.SetByTheEditor(is); }

    // --- where it is ---

    // Nothing once it is destroyed, as with the view.
    const Ref<SquareController>& GetSquareController() const { return m_SquareController; }
    void SetSquareController(const Ref<SquareController>& square) { m_SquareController = square; }
    const Ref<ElementView>& GetElementView() const { return m_ElementView; }
    void SetPosition(Vec3 position);
    std::string GetElementName() const;
    bool IsHavePaperBox() const;
    // Whether it can take part in a match.
    bool IsCombinable() const;
    // Only what rests in its cell.
    bool CanBeSelectedByUmbrella() const;

    // --- hits ---

    virtual void UseFunction(DestroyReason) {}
    // Whether a match of that colour in a neighbouring cell hits it. The first is for whoever then hits it;
    // the second changes nothing.
    virtual bool ValidateMatchRangeClearColor(int /*color*/) { return true; }
    virtual bool CanMatchRangeClearColor(int /*color*/) const { return true; }
    // A hit. Each class loses layers in its own way.
    virtual void OnClear(const Match3Engine::DestroyItem& hit);
    // The layers left.
    int SubLayerCount(int delta);
    void SubLayerCountOrDestroyItem(const Match3Engine::DestroyItem& hit);
    // Tells everybody, then leaves cell and scene.
    void DestroyItem(const Match3Engine::DestroyItem& hit);

    // --- how it answers ---

    // The bot plays, and nobody looks: no effects, no flights.
    static bool IsPlayedInstantly();
    void OnPressed();
    void PlayDestroyEffect();
    // Around the ice, where it is ice.
    virtual void SpawnIdleEffect();
    // There and back again. Floor and tiles stay where they are.
    void Shake(Vec2 direction);
    void StopShakeAni();

    // --- as the target of a missile ---

    bool IsFinding() const override { return m_IsFinding; }
    void SetIsFinding(bool isFinding) override { m_IsFinding = isFinding; }
    Ref<SceneObject> ThisObj() const override;
    void ResetVlaue() override;
    void DestroyTarget() override;
    Vector2Int GetCoord() const override;

protected:
    // Back to the pools. May be called twice.
    void RecycleSceneObject();
    // Nothing for kinds that don't answer, and while the bot plays without effects. Made on first use.
    IElementPlayEffect* GetPlayEffect();

    ElementModel m_ElelmentModel;
    Ref<ElementView> m_ElementView;
    Ref<SquareController> m_SquareController;

private:
    friend class ElementSpawner;

    std::unique_ptr<IElementPlayEffect> m_IElementPlayEffect;
    bool m_MayPlayEffect = true; // until asked
    Ref<SceneObject> m_IdleEffectObj;
    bool m_IsShaking = false;
    Engine::Sequence m_ShakeSequence;
    bool m_IsFinding = false;

    // For the spawner: where it keeps this, and whether it may go.
    Ref<ElementSpawner> m_Spawner;
    size_t m_IndexInSpawner = 0;
};

} // namespace Match3Engine
