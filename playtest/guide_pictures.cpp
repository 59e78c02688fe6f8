/*
 * Plays one level as a new player and saves a picture whenever a guide or lesson shows words not
 * seen before. WordsShown reads the current hint from the open panels; TakeGuidePictures compares
 * it with those already seen, and goes on until no new one has come for the length of its
 * patience.
 */
#include "playtest/guide_pictures.h"

#include <cstdio>
#include <filesystem>
#include <set>

#include "app/data_folder.h"
#include "engine/backend/window.h"
#include "engine/base/clock.h"
#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"
#include "playtest/new_player.h"
#include "playtest/whole_game.h"

using Tovin::UIID;

// What a guide or lesson says now; empty without one.
static std::string WordsShown() {
    // For each panel, the part that is active while a hint shows, and the path from there to its
    // text. The first active one wins.
    const struct {
        UIID panel;
        const char* shown;
        const char* words;
    } kHints[] = {
        {UIID::MyGuidePanel, "Words/Speech", "Bubble/Text"},
        {UIID::MyGuidePanelTwoHighlightTarget, "Words/Speech", "Bubble/Text"},
        {UIID::Match3TutorialPanel, "Head", "Bubble/Text"},
    };
    for (const auto& [id, shown, words] : kHints) {
        // The panel manager may not exist yet while the game is starting.
        const auto panel = Tovin::UIMgr::S ? Tovin::UIMgr::S->FindPanel(id) : nullptr;
        const auto bubble = panel ? panel->Node().Find(shown) : nullptr;
        if (bubble && bubble->IsActive()) return bubble->Find(words)->Get<Engine::Text>()->GetText();
    }
    return "";
}

void TakeGuidePictures(int level, const std::string& folder, Engine::Vector2Int size) {
    constexpr double kPatience = 25; // without a new hint
    constexpr int kLook = 50;        // frames until the hole has closed in and the hand points
    std::filesystem::create_directories(folder);
    const DataFolder data("");
    Engine::Window::OpenOffscreen(size);
    {
        // The inner block destroys the game before the window it draws to is closed.
        WholeGame game(data.Path(), 1);
        game.ComeTo(level);
        NewPlayer player;
        std::set<std::string> seen;
        for (double last = Engine::Clock::RealTime(); Engine::Clock::RealTime() - last < kPatience;) {
            const std::string words = WordsShown();
            if (!words.empty() && seen.insert(words).second) {
                // The player makes no move during these frames, so the hint stays up for its
                // picture.
                for (int i = 0; i < kLook; ++i) game.Step();
                char name[64];
                // The new words are already counted: level 3 starts with "/3-750x1334-1.png".
                std::snprintf(name, sizeof name, "/%d-%dx%d-%zu.png", level, size.x, size.y, seen.size());
                Engine::Renderer::SaveScreenshot(folder + name);
                game.Step();
                last = Engine::Clock::RealTime();
            }
            player.Play();
            game.Step();
        }
    }
    Engine::Window::Close();
}
