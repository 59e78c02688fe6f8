#pragma once

#include <string>

#include "engine/scene/routine.h"
#include "framework/core/types.h"

namespace Engine {
class Camera;
class Texture;
} // namespace Engine

namespace Tovin {

// Not used by the game yet.
// Pictures of the screen, for sharing. Each capture is a routine that the caller starts; it waits until the
// frame is drawn, and saves as JPEG:
//     StartRoutine(CaptureHelper::CaptureAsUITransform("win", bottomLeft, topRight, onSaved, true));
class CaptureHelper {
public:
    // Made when missing. Ends in a slash.
    static std::string persistentDataPath4Capture();
    // Another one in each frame.
    static std::string GetTextureSavePath(const Ref<Engine::Camera>& camera);
    // Always the same one for a name, so that a new picture replaces the last.
    static std::string GetTextureSavePath(const std::string& prefixName);

    // What one camera sees. The listener owns the texture and frees it by Assets::Unload; the path is empty
    // for one that wasn't to be saved.
    using TextureListener = Run<const Ref<Engine::Texture>&, const std::string&>;
    static Engine::Routine Capture(Ref<Engine::Camera> camera, bool autoSave, TextureListener listener);

    // A part of the screen, in pixels from the bottom left. The callback hears whether it was saved, and
    // where.
    using FileListener = Run<bool, const std::string&>;
    // With `sendEvent`, OnShareCaptureEnd is sent once the screen may change again.
    static Engine::Routine CaptureScreenTexture(std::string prefixName, int capX, int capY, int width,
                                                int height, FileListener callBack, bool sendEvent);
    // The part between two objects on panels. With `sendEvent`, OnShareCaptureBegin comes first, for those
    // who have something to hide or to show in the picture.
    static Engine::Routine CaptureAsUITransform(std::string prefixName, Ref<SceneObject> leftBottom,
                                                Ref<SceneObject> topRight, FileListener callBack,
                                                bool sendEvent);
};

} // namespace Tovin
