#pragma once

#include <string>

#include "engine/ui/raw_image.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// Not used by the game yet.
// Shows a picture in a raw image as soon as it has loaded, by resource name: "NetImage:https://...".
class AsyncTexture : public Component {
public:
    const std::string& texturePath() const { return m_TexturePath; }
    // Loads another one. Nothing for the present one.
    void SetTexturePath(const std::string& path);
    // Releases what was shown and loads this. Empty: shows nothing.
    void LoadTexture(const std::string& path);
    // Shows that one at once.
    void SetSprite(const Ref<Engine::Sprite>& sprite);

    template <class V> void Fields(V& v) {
        v("m_RawImage", m_RawImage);
        v("m_TexturePath", m_TexturePath);
        v("m_AutoHide", m_AutoHide);
    }

protected:
    void OnWake() override;
    void OnFrame() override;
    void OnGone() override;

private:
    void OnTextureLoadFinish(bool result, const Ref<IRes>& res);
    void Show(const Ref<Engine::Texture>& texture);

    Ref<Engine::RawImage> m_RawImage; // by default the one on the same object
    std::string m_TexturePath;
    bool m_AutoHide = true; // the image is off while there is nothing to show
    Ref<ResLoader> m_ResLoader;
    Ref<Engine::Sprite> m_Sprite;
};

} // namespace Tovin
