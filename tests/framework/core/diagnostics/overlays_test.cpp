/*
 * Checks that the overlays for frame rate, geometry and memory show up only when all keys are
 * allowed, and that the memory monitor warns at the right moments. Shown() gathers the text of
 * every Text component in the scene, so an empty string means that nothing is displayed.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/core/diagnostics/frame_overlays.h"
#include "framework/core/diagnostics/memory_mgr.h"
#include "tests/framework/ui/panel_test.h"

using namespace Tovin;

namespace {

class Overlays : public PanelTest {
protected:
    Overlays() { Install(); }
    // The switch is global and would otherwise stay on for the tests that follow.
    ~Overlays() override { Engine::Input::AllowAllKeys(false); }

    static std::string Shown() {
        std::string all;
        for (const auto& text : Engine::FindComponents<Engine::Text>()) all += text->GetText() + "\n";
        return all;
    }
};

TEST_F(Overlays, AreThereForDevelopersOnly) {
    const Ref<SceneObject> object = SceneObject::Create("Diagnostics");
    const Ref<ShowFPS> fps = object->Add<ShowFPS>();
    object->Add<CalculateVertsAndTris>();
    EXPECT_TRUE(MemoryMgr::S);
    StepSeconds(1.2);
    // The rate is measured even while nothing is displayed.
    EXPECT_NEAR(fps->fps(), 60, 0.1f);
    EXPECT_EQ(Shown(), "");

    Engine::Input::AllowAllKeys(true);
    StepSeconds(1.2);
    for (const char* const part : {"FPS:60.00", " verts", " tris", "Heap：", "ResLoader:"}) {
        EXPECT_NE(Shown().find(part), std::string::npos) << part;
    }
    Engine::Destroy(object);
    // The memory display does not go away with the object above and is turned off by itself.
    MemoryMgr::S->SetDisplayOnGUI(false);
    Step(2);
    EXPECT_EQ(Shown(), "");
}

TEST_F(Overlays, WarnOnceOfEachTimeTheHeapGrowsTooLarge) {
    const auto warnings = [&](int64_t megabytes) {
        MemoryMgr::S->MonitorMemorySize({.heapUsed = megabytes << 20});
        return std::ranges::count_if(
            log, [](const std::string& line) { return line.starts_with("堆内存超标告警"); });
    };
    EXPECT_EQ(warnings(40), 0);
    EXPECT_EQ(warnings(60), 1);
    // The count is of all warnings so far. Staying at 60 adds none; only a fall to 40 makes the
    // next rise count again.
    EXPECT_EQ(warnings(60), 1);
    EXPECT_EQ(warnings(40), 1);
    EXPECT_EQ(warnings(60), 2);
}

} // namespace
