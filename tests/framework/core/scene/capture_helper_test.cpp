/*
 * Runs screen and camera captures as routines on a test component and checks the pictures, paths
 * and events they produce. The fixture writes the begin and end events to one string, and the
 * first test's callback adds its result to it, so the order of all three can be compared. A
 * capture starts with StartRoutine, and its callback is expected to have run after one Step.
 */
#include "framework/core/scene/capture_helper.h"

#include "engine/assets/assets.h"
#include "engine/backend/pictures.h"
#include "engine/render/camera.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/files.h"
#include "framework/core/events/event_system.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class Capturer final : public Component {};

class CaptureHelperTest : public PanelTest {
protected:
    CaptureHelperTest() {
        Install();
        for (const auto key : {EngineEventID::OnShareCaptureBegin, EngineEventID::OnShareCaptureEnd}) {
            // Both events share this listener, so the number it receives has to tell them apart.
            EventSystem::S->Register(key, [this](int heard, Args) {
                heardEvents +=
                    heard == static_cast<int>(EngineEventID::OnShareCaptureBegin) ? "begin " : "end ";
            });
        }
        capturer = SceneObject::Create("Capturer")->Add<Capturer>();
        camera = UIMgr::S->uiRoot()->uiCamera();
    }
    std::string heardEvents;
    Ref<Capturer> capturer;
    Ref<Engine::Camera> camera;
};

TEST_F(CaptureHelperTest, SavesThePartBetweenTwoMarks) {
    const Ref<SceneObject> from = SceneObject::Create("From"), to = SceneObject::Create("To");
    // The corners are 60.5 by 40.5 pixels apart. The picture is expected to be 60 by 40, so the
    // fraction is dropped and not rounded up.
    from->SetPosition(camera->ScreenToWorld({100, 200, 1}));
    to->SetPosition(camera->ScreenToWorld({160.5f, 240.5f, 1}));
    std::string file;
    const auto onSaved = [&](bool isSaved, const std::string& path) {
        heardEvents += isSaved ? "saved" : "failed";
        file = path;
    };
    capturer->StartRoutine(CaptureHelper::CaptureAsUITransform("win", from, to, onSaved, true));
    // The begin event is sent inside StartRoutine already, before a frame passes; the end event
    // and the result need the Step.
    EXPECT_EQ(heardEvents, "begin ");
    Step();
    EXPECT_EQ(heardEvents, "begin end saved");
    const auto picture = Engine::Texture::FromImage(Engine::Files::ReadWhole(file).value());
    EXPECT_EQ(picture->Width(), 60);
    EXPECT_EQ(picture->Height(), 40);

    // The next one takes its place; marks in the wrong order save nothing.
    const std::string first = file;
    capturer->StartRoutine(CaptureHelper::CaptureScreenTexture("win", 0, 0, 10, 10, onSaved, false));
    Step();
    EXPECT_EQ(file, first);
    EXPECT_EQ(Engine::Texture::FromImage(Engine::Files::ReadWhole(file).value())->Width(), 10);
    // The string still holds the results of the two captures above.
    heardEvents.clear();
    capturer->StartRoutine(CaptureHelper::CaptureAsUITransform("win", to, from, onSaved, false));
    Step();
    // No begin or end is heard on this run, just the callback's own word.
    EXPECT_EQ(heardEvents, "failed");
}

TEST_F(CaptureHelperTest, HandsOverWhatACameraSees) {
    std::vector<std::string> paths;
    // The first round doesn't save and gets an empty path. The two that save must get different
    // paths, so the second can't overwrite the first.
    for (const bool saves : {false, true, true}) {
        capturer->StartRoutine(CaptureHelper::Capture(
            camera, saves, [&](const Ref<Engine::Texture>& texture, const std::string& path) {
                EXPECT_EQ(texture->Read().rgba.size(), size_t(texture->Width() * texture->Height() * 4));
                paths.push_back(path);
                // The texture is handed over to the callback, which unloads it when done.
                Engine::Assets::Unload(texture);
            }));
        Step();
    }
    ASSERT_EQ(paths.size(), 3u);
    EXPECT_EQ(paths[0], "");
    EXPECT_NE(paths[1], paths[2]);
    EXPECT_TRUE(Engine::Files::Exists(paths[1]) && Engine::Files::Exists(paths[2]));
    // A target left behind would make the camera go on drawing into it after the capture.
    EXPECT_FALSE(camera->Target());
}

} // namespace
