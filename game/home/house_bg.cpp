/*
 * Shows a background, its shadow and a sparkle, and switches them as events of the game come in.
 * Init registers one handler for all of these events and loads the first picture; OnGone takes the
 * handler off again. The handler either hides and shows what is there, or picks a name from the
 * level or scenario table and passes it to ChangeBGFromName. Apart from that, the scale is worked
 * out anew in every late frame, from the camera and the current picture.
 */
#include "game/home/house_bg.h"

#include <algorithm>
#include <array>

#include "engine/assets/assets.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/tables/sheets/td_scenario_table.h"
#include "game/data/game_data_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::EventSystem;

static const Engine::RegisterComponent<HouseBg> registeredHouseBg;

static constexpr const char* kHome = "GameBG_Home";
// Init and OnGone both go through this list, so an event added here is also unregistered.
// HandleEvent treats those it doesn't name as a return to the level's background.
static constexpr std::array kHomeEvents{EventID::OnStartLevel, EventID::OnEndLevel,
                                        EventID::OnEnterArmoirePanel, EventID::OnExitArmoirePanel,
                                        EventID::OnEnterMainScene};

void HouseBg::Init() {
    m_BGSpriteRender->Node().SetActive(true);
    m_ShadowSpriteRender->Node().SetActive(true);
    m_ShinnyAnime->SetActive(true);
    for (const EventID event : kHomeEvents)
        EventSystem::S->Register(event, Tovin::Bind<&HouseBg::HandleEvent>(this));
    ChangeBGFromName(BackgroundOfLevel());
}

void HouseBg::OnLateFrame() {
    constexpr float kGivesWay = 0.15f; // the picture, as the device turns
    const auto camera = Engine::Camera::Main();
    const auto picture = m_BGSpriteRender->GetSprite();
    if (!camera || !picture) return;
    // The orthographic size is half the height of the view, so twice that is the height, and the
    // aspect times it the width.
    const Engine::Vec2 view = Engine::Vec2(camera->Aspect(), 1) * camera->OrthographicSize() * 2.0f;
    // In world units, less the margin on both sides, so that the edge stays out of sight when the
    // picture shifts. The picture has to be larger than 0.3 units each way for this to stay above
    // 0.
    const Engine::Vec2 size = picture->Size() / Engine::Sprite::kPixelsPerUnit - 2 * kGivesWay;
    // The larger ratio covers the view both ways, and what is too much in the other direction lies
    // outside. A view of 20 by 10 and a usable size of 10 by 10 give 2, not 1.
    Node().SetLocalScale(std::max(view.x / size.x, view.y / size.y));
}

void HouseBg::OnGone() {
    // At shutdown the event system may be gone before this object.
    if (!EventSystem::S) return;
    for (const EventID event : kHomeEvents)
        EventSystem::S->UnRegister(event, Tovin::Bind<&HouseBg::HandleEvent>(this));
}

std::string HouseBg::BackgroundOfLevel() {
    const auto level = Tovin::TDLevelsTable::GetData(GameDataMgr::S->GetLevelInfoData().currentLevel);
    // A level without a row in the table gets the home picture.
    return level ? level->background : kHome;
}

void HouseBg::HandleEvent(int key, Tovin::Args args) {
    const auto event = static_cast<EventID>(key);
    const bool isLeaving = event == EventID::OnStartLevel;
    // Every event but the start of a level brings the picture back.
    m_BGSpriteRender->SetEnabled(!isLeaving);
    if (isLeaving || event == EventID::OnEndLevel) {
        m_ShinnyAnime->SetActive(!isLeaving);
        m_ShadowSpriteRender->Node().SetActive(!isLeaving);
    } else if (event == EventID::OnEnterArmoirePanel) {
        m_ShadowSpriteRender->Node().SetActive(true);
        // The first argument is the key of a scenario row. Without one, or without such a row, the
        // home picture is shown.
        const auto chapter = args.Count() > 0 ? Tovin::TDScenarioTable::GetData(args.Get<int>(0)) : nullptr;
        ChangeBGFromName(chapter ? chapter->background : kHome);
    } else {
        ChangeBGFromName(BackgroundOfLevel());
    }
}

void HouseBg::ChangeBGFromName(std::string_view bgName) {
    LoadBg(bgName);
    // The shadow's name follows from the background's: "GameBG_Home" goes with
    // "Shadow_GameBG_Home".
    LoadShadow("Shadow_" + std::string(bgName));
    m_ShinnyAnime->SetActive(bgName == kHome);
}

void HouseBg::LoadBg(std::string_view name) {
    m_BGSpriteRender->SetSprite(Engine::Assets::Load<Engine::Sprite>("GameBGSprite/BG/" + std::string(name)));
}

void HouseBg::LoadShadow(std::string_view name) {
    m_ShadowSpriteRender->SetSprite(
        Engine::Assets::Load<Engine::Sprite>("GameBGSprite/RoleShadow/" + std::string(name)));
}

void HouseBg::RecoverSprite() {
    m_BGSpriteRender->SetSprite(m_BGSprite);
    m_ShadowSpriteRender->SetSprite(m_ShadowSprite);
}

} // namespace Corvanta::Game
