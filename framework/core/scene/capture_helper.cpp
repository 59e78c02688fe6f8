/*
 * Takes pictures of one camera's view or of a rectangle of the screen, and stores them as JPEG
 * under hashed file names. The routine for UI objects works out a rectangle and hands over to the
 * one for the screen. Pixels are read after the end of the frame, and a failed write is logged,
 * not thrown, so the listener is still told.
 */
#include "framework/core/scene/capture_helper.h"

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/render/render_texture.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/text/string_hash.h"
#include "framework/resources/file_path.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Engine::Application;
using Engine::Pixels;

// The hash makes a plain number of a name, whatever characters it holds. Equal names share a file.
static std::string PathFor(const std::string& name) {
    return CaptureHelper::persistentDataPath4Capture() + std::to_string(StringHash(name)) + ".jpg";
}

static bool Save(const Pixels& pixels, const std::string& path) {
    try {
        if (Engine::Files::WriteWhole(path, Engine::Pictures::ToJpeg(pixels))) return true;
        Log::e("Can't write the capture to {0}", path);
    } catch (const std::exception& error) {
        Log::e(error);
    }
    return false;
}

std::string CaptureHelper::persistentDataPath4Capture() { return FilePath::GetPersistentPath("Capture/"); }

std::string CaptureHelper::GetTextureSavePath(const Ref<Engine::Camera>& camera) {
    return PathFor(
        Format("{0}{1}{2}", camera->Node().Name(), Engine::Clock::FrameNumber(), Application::Identifier()));
}
std::string CaptureHelper::GetTextureSavePath(const std::string& prefixName) {
    return PathFor(prefixName + Application::Identifier());
}

// Camera and listener are taken by value, because the routine goes on after the caller's arguments
// are gone.
Engine::Routine CaptureHelper::Capture(Ref<Engine::Camera> camera, bool autoSave, TextureListener listener) {
    if (!listener || !camera) co_return;
    co_await Engine::EndOfFrame();
    // The camera may have been destroyed during the wait.
    if (!camera) co_return;

    const Engine::Vector2Int size(Engine::Renderer::ScreenSize());
    Engine::RenderTexture target(size.x, size.y);
    const Ref<Engine::RenderTexture> before = camera->Target();
    camera->SetTarget(&target);
    camera->Render();
    // The target lives in this routine, so the camera must have its earlier one back before the
    // routine ends.
    camera->SetTarget(before);

    const Pixels pixels = target.Read();
    std::string path;
    if (autoSave) {
        path = GetTextureSavePath(camera);
        if (Save(pixels, path)) Log::i("Success Save Capture to:{0}", path);
    }
    listener(Engine::Assets::Keep(std::make_unique<Engine::Texture>(size.x, size.y, pixels.rgba)), path);
}

Engine::Routine CaptureHelper::CaptureScreenTexture(std::string prefixName, int capX, int capY, int width,
                                                    int height, FileListener callBack, bool sendEvent) {
    co_await Engine::EndOfFrame();
    const bool hasArea = width > 0 && height > 0;
    const Pixels pixels = hasArea ? Engine::Renderer::ReadScreen({capX, capY}, {width, height}) : Pixels();
    // Sent once the pixels are read, before the file is written, and for an empty area too, so
    // that a begin is followed by its end.
    if (sendEvent) EventSystem::S->Send(EngineEventID::OnShareCaptureEnd);

    const std::string path = GetTextureSavePath(prefixName);
    if (!hasArea) Log::e("There is nothing to capture in {0} x {1} pixels", width, height);
    const bool isSaved = hasArea && Save(pixels, path);
    if (callBack) callBack(isSaved, path);
}

Engine::Routine CaptureHelper::CaptureAsUITransform(std::string prefixName, Ref<SceneObject> leftBottom,
                                                    Ref<SceneObject> topRight, FileListener callBack,
                                                    bool sendEvent) {
    const Ref<Engine::Camera> camera = UIMgr::S->uiRoot()->uiCamera();
    // Both corners are projected before the begin event, so what its listeners move doesn't shift
    // the rectangle. Corners at (100.7, 50) and (400.2, 250) give 299.5 x 200, cut to 299 x 200. A
    // top right corner left of or below the other gives a negative size, and nothing is captured.
    const Engine::Vec3 from = camera->WorldToScreen(leftBottom->Position());
    const Engine::Vec3 size = camera->WorldToScreen(topRight->Position()) - from;
    if (sendEvent) EventSystem::S->Send(EngineEventID::OnShareCaptureBegin);
    co_await CaptureScreenTexture(std::move(prefixName), static_cast<int>(from.x), static_cast<int>(from.y),
                                  static_cast<int>(size.x), static_cast<int>(size.y), std::move(callBack),
                                  sendEvent);
}

} // namespace Tovin
