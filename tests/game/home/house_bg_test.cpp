/*
 * Puts the home background prefab into a started game and checks which picture it shows, whether
 * it covers the window and how a layer shifts when the device turns. Game events drive the first
 * test, while the others change the camera or the input and then step frames until the background
 * has followed.
 */
#include "game/home/house_bg.h"

#include "engine/assets/assets.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "match3/play/event_id.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::EventSystem;

namespace {

class HomeBackground : public GameTest {
protected:
    // Level 1 names a picture that exists. Level 2 and chapter 7 name one that doesn't, so a
    // switch to either shows as an empty picture.
    HomeBackground() {
        StartGame();
        Tovin::TDLevelsTable::Parse("A\tB\nint\tstring\nLevelID\tBackground\n1\tGameBG_Home\n2\tNowhere\n");
        Tovin::TDScenarioTable::Parse("A\tB\nint\tstring\nChapterID\tBackground\n7\tNowhere\n");
        home = Engine::Instantiate(Engine::Assets::Load<Tovin::SceneObject>("Prefabs/Home/HouseBg"));
    }
    // An enabled renderer without a sprite reads "empty", which keeps a failed load apart from a
    // hidden picture. The layers are listed in any case, so a bare "off" means that both are
    // inactive too.
    std::string Seen() const {
        const auto picture = home->Find("Background")->Get<Engine::SpriteRenderer>();
        std::string seen = !picture->IsEnabled() ? "off" : picture->GetSprite() ? "home" : "empty";
        for (const char* part : {"Shadow", "Sparkle"})
            if (home->Find(part)->IsActive()) seen += std::string(" ") + part;
        return seen;
    }
    Tovin::Ref<Tovin::SceneObject> home;
};

TEST_F(HomeBackground, FollowsThePlayersLevelAndChapter) {
    HouseBg::S->Init();
    EXPECT_EQ(Seen(), "home Shadow Sparkle");
    EventSystem::S->Send(EventID::OnStartLevel);
    EXPECT_EQ(Seen(), "off");
    // The new level has no effect by itself. OnEndLevel shows the old picture again, and
    // OnEnterMainScene is what looks the level up.
    GameDataMgr::S->GetLevelInfoData().currentLevel = 2;
    EventSystem::S->Send(EventID::OnEndLevel);
    EXPECT_EQ(Seen(), "home Shadow Sparkle");
    EventSystem::S->Send(EventID::OnEnterMainScene);
    EXPECT_EQ(Seen(), "empty Shadow");
    // Without a chapter the event shows the home picture even at level 2; with 7 it takes that
    // chapter's row.
    EventSystem::S->Send(EventID::OnEnterArmoirePanel);
    EXPECT_EQ(Seen(), "home Shadow Sparkle");
    EventSystem::S->Send(EventID::OnEnterArmoirePanel, 7);
    EXPECT_EQ(Seen(), "empty Shadow");
    HouseBg::S->RecoverSprite();
    // The picture is back, but Sparkle stays off.
    EXPECT_EQ(Seen(), "home Shadow");
}

TEST_F(HomeBackground, FillsTheWindow) {
    HouseBg::S->Init();
    const auto camera = Engine::SceneObject::Create("Camera")->Add<Engine::Camera>();
    camera->Node().SetTag("MainCamera");
    const auto picture = home->Find("Background")->Get<Engine::SpriteRenderer>();
    // Half the visible height in world units: 5 means a view 10 units high and 10 * aspect wide.
    // The picture keeps its proportions, so it may overhang one way, hence the lower bounds
    // instead of equality.
    for (const float half : {5.0f, 11.4f, 14.0f}) {
        camera->SetOrthographicSize(half);
        Step(2);
        const Engine::Vec2 size =
            picture->GetSprite()->Size() / Engine::Sprite::kPixelsPerUnit * home->LocalScale().x;
        EXPECT_GE(size.y, 2 * half);
        EXPECT_GE(size.x, 2 * half * camera->Aspect());
    }
}

TEST_F(HomeBackground, GivesWayWhileTheDeviceTurns) {
    const auto layer = home->Find("Shadow");
    // Turning about y moves the layer along x and turning about x moves it along y, both against
    // the sign of the rate. The 300 frames let it settle.
    const auto after = [&](Engine::Vec3 rate) {
        Engine::Input::FeedRotation(rate);
        Step(300);
        return layer->LocalPosition();
    };
    EXPECT_NEAR(after({0, -9, 0}).x, 0.3f, 0.01f); // as far as it may
    EXPECT_NEAR(after({1, 0, 0}).y, -0.2f, 0.01f);
    // In proportion to the 0.2 for a rate of 1, this would shift it by 0.008 each way, about 0.011
    // in all and outside the tolerance. It passes only if such small rates count as rest.
    EXPECT_NEAR(glm::length(after({0.04f, 0.04f, 0})), 0, 0.01f); // it only trembles
    // The input is reached through static calls, so the fed rate is cleared before another test
    // runs.
    Engine::Input::Clear();
}

} // namespace
