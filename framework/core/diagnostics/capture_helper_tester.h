#pragma once

#include "engine/scene/component_class.h"
#include "engine/ui/raw_image.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Shows in a picture what the panels' camera saw when it was made, to try captures out.
class CaptureHelperTester final : public Component {
public:
    template <class V> void Fields(V& v) { v("m_Image", m_Image); }

protected:
    void OnWake() override;
    void OnGone() override;

private:
    void OnCaptured(const Ref<Engine::Texture>& texture, const std::string& path);

    Ref<Engine::RawImage> m_Image;
    Ref<Engine::Texture> m_Tex;
};

} // namespace Tovin
