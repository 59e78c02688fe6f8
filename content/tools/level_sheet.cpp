// Shows how levels begin, side by side, to whoever designs them:
//     level_sheet OUTPUT.png FIRST LAST [WIDTH HEIGHT]
// A level is seen as in a window of that size, without the game's screens around it.

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <string>

#include "engine/backend/pictures.h"
#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/frame_loop.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "match3/board/match3_define.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

using namespace Engine;

namespace {

constexpr int kColumns = 8;
constexpr const char* kScene = "Match3Engine";

// Moves the hand-driven clock on by a sixtieth of a second before each frame, so how long a frame
// takes to draw doesn't matter. main must have called DriveByHand first.
void Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        Clock::Advance(1.0 / 60);
        FrameLoop::Step();
    }
}

// A level that can't be loaded throws, which ends the whole run: main writes the file after its
// loop, so no partial sheet is left.
Pixels Show(int level, Vector2Int size) {
    if (!Match3Engine::Match3LevelMgr::LoadLevelData(level))
        throw std::runtime_error("there is no level " + std::to_string(level) + ", or it can't be read");
    // Seeding for each level, not once for the run, keeps a level's random draws from depending on
    // which levels were shown before it.
    Random::SetSeed(static_cast<uint64_t>(level));
    Settings::SetInt(Match3Engine::Match3Define::CURRENT_LEVEL_KEY, level);
    Scenes::Load(kScene);
    // Sixty frames make one second of game time before the picture is taken.
    Step(60);
    const Pixels seen = Renderer::ReadScreen({0, 0}, size);
    Scenes::Unload(kScene);
    // The picture has been read by now, so these two frames between unloading one level and
    // loading the next don't show in it.
    Step(2);
    return seen;
}

// Corner is in pixels of the sheet, and the picture must lie wholly inside it. Both hold four
// bytes a pixel, row after row without gaps.
void Copy(const Pixels& picture, Vector2Int corner, Pixels& sheet) {
    const auto row = static_cast<size_t>(4 * picture.size.x);
    for (int y = 0; y < picture.size.y; ++y) {
        // In a sheet 3000 wide, row 1 of a picture with its corner at (375, 0) starts at byte 4 *
        // (3000 + 375) = 13500.
        std::memcpy(&sheet.rgba[static_cast<size_t>(4 * ((corner.y + y) * sheet.size.x + corner.x))],
                    &picture.rgba[static_cast<size_t>(y) * row], row);
    }
}

} // namespace

int main(int count, char** arguments) {
    if (count != 4 && count != 6) {
        std::fputs("level_sheet OUTPUT.png FIRST LAST [WIDTH HEIGHT]\n", stderr);
        return 2;
    }
    try {
        const int first = std::stoi(arguments[2]), last = std::stoi(arguments[3]);
        const Vector2Int size =
            count == 6 ? Vector2Int(std::stoi(arguments[4]), std::stoi(arguments[5])) : Vector2Int(375, 667);
        Window::OpenOffscreen(size);
        Clock::DriveByHand(Clock::kUnixEpochTicks);
        Application::BeginRun();
        const auto camera = SceneObject::Create("Main Camera");
        // Made once for all levels, so it must outlive the scene that Show loads and unloads each
        // time.
        camera->KeepAcrossScenes();
        camera->SetTag("MainCamera");
        camera->Add<Camera>()->SetOrthographicSize(7.5f);
        Match3Engine::Match3EngineMgr::LoadConfig();

        const int levels = last - first + 1, columns = std::min(levels, kColumns);
        // The rows are rounded up: 10 levels in 8 columns need (10 + 7) / 8 = 2, which at 375 by
        // 667 makes a sheet of 3000 by 1334.
        Pixels sheet{{columns * size.x, (levels + columns - 1) / columns * size.y}, {}};
        // White and opaque, which is what remains in the places after the last level.
        sheet.rgba.assign(static_cast<size_t>(4 * sheet.size.x) * static_cast<size_t>(sheet.size.y), 255);
        for (int i = 0; i < levels; ++i)
            Copy(Show(first + i, size), {i % columns * size.x, i / columns * size.y}, sheet);
        Files::WriteWhole(arguments[1], Pictures::ToPng(sheet));
        FrameLoop::ShutDown();
        Window::Close();
        return 0;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "level_sheet: %s\n", error.what());
        return 1;
    }
}
