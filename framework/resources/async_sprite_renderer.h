#pragma once

#include <string>

#include "engine/render/sprite_renderer.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// Not used by the game yet.
// Gives a sprite renderer its sprite by resource name.
class AsyncSpriteRenderer : public Component {
public:
    // Releases the present one. Nothing happens for an empty name.
    void Load(const std::string& spriteName);

    template <class V> void Fields(V& v) {
        v("m_SpriteRenderer", m_SpriteRenderer);
        v("m_SpriteName", m_SpriteName);
        v("m_IsAsync", m_IsAsync);
    }

protected:
    void OnWake() override;
    void OnGone() override;

private:
    void OnSpriteLoadFinish(bool result, const Ref<IRes>& res);

    Ref<Engine::SpriteRenderer> m_SpriteRenderer; // by default the one on the same object
    std::string m_SpriteName;
    bool m_IsAsync = false; // else the sprite is there when Load returns
    Ref<ResLoader> m_Loader;
};

} // namespace Tovin
