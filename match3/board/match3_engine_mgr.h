/*
 * Gives the match-3 code one way to reach the managers of the running level: through S, or through
 * Level() for the one asked for most. OnWake sets the instance behind S and fills the manager
 * references; the end of OnGone empties the instance again. Code that may run between levels has
 * to check S before it uses either way.
 */
#pragma once

#include "engine/scene/component.h"
#include "framework/core/actors/singleton.h"
#include "match3/types.h"

namespace Match3Engine {

// Declarations are enough because only Ref to these classes is named here. Whoever calls a method
// on a manager includes that manager's own header.
class AutoPlayMgr;
class DifficultyAdjustMgr;
class ElementDestroyPipelineMgr;
class ElementSpawner;
class ExplosionPipelineMgr;
class GlobalStateMgr;
class Match3InputMgr;
class Match3LevelMgr;
class Match3MoveTipMgr;
class Match3TargetMgr;
class MatchCheckMgr;
class SkillMgr;
class TeleportSpawner;

// The root of a level's scene. Creates the managers of the level, updates them and takes them down. The
// routines of the whole board run on it.
class Match3EngineMgr final : public Component {
public:
    // Empty while no level is loaded.
    static constexpr Tovin::SingletonAccess<Match3EngineMgr> S{};

    // What all boards are made of. Once, at start-up.
    static void LoadConfig();

    // The method bears the name of its class and hides it inside this one, which is why the types
    // here and in the members below are written with Match3Engine:: in front.
    Ref<Match3Engine::Match3LevelMgr> Match3LevelMgr() const { return m_Match3LevelMgr; }
    Ref<Match3Engine::ElementSpawner> ElementSpawner() const { return m_ElementSpawner; }
    Ref<Match3Engine::SkillMgr> SkillMgr() const { return m_SkillMgr; }
    Ref<Match3Engine::GlobalStateMgr> GlobalStateMgr() const { return m_GlobalStateMgr; }
    Ref<Match3Engine::Match3InputMgr> Match3InputMgr() const { return m_Match3InputMgr; }
    Ref<Match3Engine::TeleportSpawner> TeleportSpawner() const { return m_TeleportSpawner; }
    Ref<Match3Engine::MatchCheckMgr> MatchCheckMgr() const { return m_MatchCheckMgr; }
    Ref<Match3Engine::Match3TargetMgr> Match3TargetMgr() const { return m_Match3TargetMgr; }
    Ref<Match3Engine::ElementDestroyPipelineMgr> ElementDestroyPipelineMgr() const {
        return m_ElementDestroyPipelineMgr;
    }
    Ref<Match3Engine::ExplosionPipelineMgr> ExplosionPipelineMgr() const { return m_ExplosionPipelineMgr; }
    Ref<Match3Engine::AutoPlayMgr> AutoPlayMgr() const { return m_AutoPlayMgr; }
    Ref<Match3Engine::Match3MoveTipMgr> Match3MoveTipMgr() const { return m_Match3MoveTipMgr; }
    // This method's name differs from the class name, so the class stays visible without the
    // namespace.
    Ref<DifficultyAdjustMgr> DifficultyAdujstMgr() const { return m_DifficultyAdjustMgr; }

    // From the moment the level is being taken down.
    bool IsDestroying() const { return m_IsDestroying; }

    // Parents of the board and of the elements of each layer.
    Ref<SceneObject> fieldBoardRoot;
    Ref<SceneObject> groundRoot, baseboardRoot, itemRoot, parasitismRoot, maskRoot;

    // Hands the visitor each root by reference, with the name it goes by. The texts are separate
    // from the members, so renaming a member doesn't require changing its text. The managers are
    // left out: OnWake creates them anew.
    template <class V> void Fields(V& v) {
        v("fieldBoardRoot", fieldBoardRoot);
        v("groundRoot", groundRoot);
        v("baseboardRoot", baseboardRoot);
        v("itemRoot", itemRoot);
        v("parasitismRoot", parasitismRoot);
        v("maskRoot", maskRoot);
    }

private:
    // Instance() is private, so S gets at it only through this friendship.
    friend Tovin::SingletonAccess<Match3EngineMgr>;
    static Match3EngineMgr* Instance() { return m_Instance.Get(); }
    // Inline, so the header can define it and all files share the one instance.
    static inline Ref<Match3EngineMgr> m_Instance;

    void OnWake() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnGone() override;
    void HandleDeveloperKeys();

    // Goes up once, at the start of OnGone, and is never lowered by this class.
    bool m_IsDestroying = false;
    // True once the slow-motion key was used; only then does OnGone put the time scale back to 1.
    bool m_HasChangedTimeScale = false;
    // This and the references below are empty until OnWake has added the components.
    Ref<Match3Engine::Match3LevelMgr> m_Match3LevelMgr;
    Ref<Match3Engine::ElementSpawner> m_ElementSpawner;
    Ref<Match3Engine::SkillMgr> m_SkillMgr;
    Ref<Match3Engine::GlobalStateMgr> m_GlobalStateMgr;
    Ref<Match3Engine::Match3InputMgr> m_Match3InputMgr;
    Ref<Match3Engine::TeleportSpawner> m_TeleportSpawner;
    Ref<Match3Engine::MatchCheckMgr> m_MatchCheckMgr;
    Ref<Match3Engine::Match3TargetMgr> m_Match3TargetMgr;
    Ref<Match3Engine::ElementDestroyPipelineMgr> m_ElementDestroyPipelineMgr;
    Ref<Match3Engine::ExplosionPipelineMgr> m_ExplosionPipelineMgr;
    Ref<Match3Engine::AutoPlayMgr> m_AutoPlayMgr;
    Ref<Match3Engine::Match3MoveTipMgr> m_Match3MoveTipMgr;
    Ref<DifficultyAdjustMgr> m_DifficultyAdjustMgr;
};

// The level on the board.
inline Ref<Match3LevelMgr> Level() { return Match3EngineMgr::S->Match3LevelMgr(); }

} // namespace Match3Engine
