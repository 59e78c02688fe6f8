/*
 * Starts a capture from the panels' camera on waking; when the result arrives, the callback shows
 * it and keeps it for unloading.
 */
#include "framework/core/diagnostics/capture_helper_tester.h"

#include "engine/assets/assets.h"
#include "framework/core/scene/capture_helper.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<CaptureHelperTester> registeredCaptureHelperTester;

void CaptureHelperTester::OnWake() {
    StartRoutine(CaptureHelper::Capture(UIMgr::S->uiRoot()->uiCamera(), false,
                                        Bind<&CaptureHelperTester::OnCaptured>(this)));
}
void CaptureHelperTester::OnGone() {
    // Empty if the component goes before a capture has arrived. The texture is held until here
    // because the picture shows it.
    if (m_Tex) Engine::Assets::Unload(m_Tex);
}

void CaptureHelperTester::OnCaptured(const Ref<Engine::Texture>& texture, const std::string&) {
    m_Tex = texture;
    m_Image->SetTexture(texture);
}

} // namespace Tovin
