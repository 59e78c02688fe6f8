#pragma once

#include <string>
#include <string_view>

#include "engine/render/sprite_renderer.h"
#include "framework/core/actors/mono_singleton.h"
#include "framework/core/args.h"

namespace Corvanta::Game {

// Not used by the game yet.
// The picture behind a home scene that stands in the world: that of the current level, with the shadow of who
// lives there, and a sparkle over the first one. It fills the window, whatever its shape. Gone while a level
// is played. The scene that has one calls Init; `Prefabs/Home/HouseBg` is ready for it.
class HouseBg final : public Tovin::TMonoSingleton<HouseBg> {
public:
    void Init();
    // By the name in the sheets. One without a picture leaves the place empty.
    void ChangeBGFromName(std::string_view bgName);
    void LoadBg(std::string_view name);
    void LoadShadow(std::string_view name);
    // Back to the pictures that were authored for it.
    void RecoverSprite();

    template <class V> void Fields(V& v) {
        v("m_BGSprite", m_BGSprite);
        v("m_ShadowSprite", m_ShadowSprite);
        v("m_BGSpriteRender", m_BGSpriteRender);
        v("m_ShadowSpriteRender", m_ShadowSpriteRender);
        v("m_ShinnyAnime", m_ShinnyAnime);
    }

protected:
    void OnLateFrame() override;
    void OnGone() override;

private:
    void HandleEvent(int key, Tovin::Args args);
    static std::string BackgroundOfLevel();

    Tovin::Ref<Engine::Sprite> m_BGSprite, m_ShadowSprite;
    Tovin::Ref<Engine::SpriteRenderer> m_BGSpriteRender, m_ShadowSpriteRender;
    Tovin::Ref<Tovin::SceneObject> m_ShinnyAnime;
};

} // namespace Corvanta::Game
