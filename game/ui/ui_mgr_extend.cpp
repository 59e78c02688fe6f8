/*
 * Collects shortcuts around UIMgr: moving between screens, converting sizes and places, finding
 * pictures, and the back button. Most of them do their work at once and keep nothing. The back
 * button does have state: m_PanelneedClose holds an action for each key, and m_PanelList the order
 * in which the keys came. AddAction and RemoveAction change both together, and BackBtnDoAction
 * runs the newest.
 */
#include "game/ui/ui_mgr_extend.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/abstract_anim_panel.h"
#include "framework/ui/float_message.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/guide_method.h"
#include "game/ui/playing/playing_panel.h"
#include "game/ui/playing/playing_panel_target_group.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/ui_pos_util.h"
#include "match3/play/event_id.h"

namespace Tovin {

using Corvanta::Game::EventID;
using Engine::Sprite;
using Engine::Vec2;
using Match3Engine::ElementSubType;

// --- between screens ---

void UIMgrExtend::UIBackHome() {
    if (!UIMgr::S->FindPanel(UIID::TopPartPanel)) UIMgr::S->OpenTopPanel(UIID::TopPartPanel);
    UIMgr::S->SetPanelVisible(UIID::MainGamePanel, true);
    if (UIMgr::S->FindPanel(EngineUI::MaskPanel)) UIMgr::S->ClosePanelAsUIID(EngineUI::MaskPanel);
    // Sent once the home panels are in place, so that listeners find them there; the level ends
    // before the main scene is entered.
    EventSystem::S->Send(EventID::OnEndLevel);
    EventSystem::S->Send(EventID::OnEnterMainScene);
}

void UIMgrExtend::OpenlevelStartPanel() {
    // The start panel opens only if the level's data could be loaded.
    if (Corvanta::Game::LevelMgrExtend::S->LoadDataNowWithOutOpenScene())
        UIMgr::S->OpenTopPanel(UIID::LevelStartPanel, {}, {UIID::LevelStartPanel});
}

void UIMgrExtend::OpenGameOverPanel() {
    UIMgr::S->OpenTopPanel(UIID::LevelOverPanel);
    // Each call costs a life, so it may come only once for a lost level.
    Corvanta::Game::GameDataMgr::S->GetLifeInfoData().AddLife(-1);
}

void UIMgrExtend::OpenBuyBoostPanel(Match3Engine::BoostType type) {
    UIMgr::S->OpenTopPanel(UIID::BoostBuyPanel, {}, {type});
}

void UIMgrExtend::OpenChooseMaskPanel(const Ref<SceneObject>& highlight, const Ref<SceneObject>& circle,
                                      bool isOpen) {
    if (isOpen) UIMgr::S->OpenTopPanel(UIID::ChooseMaskPanel, {}, {highlight, circle});
    else UIMgr::S->ClosePanelAsUIID(UIID::ChooseMaskPanel);
}

void UIMgrExtend::OpenMyGuidePanel(const Ref<SceneObject>& target, int guideId, bool isOnTop) {
    // Only the panel that isn't on top is told to do without a message.
    if (isOnTop) UIMgr::S->OpenTopPanel(UIID::MyGuidePanel, {}, {target, guideId});
    else UIMgr::S->OpenPanel(UIID::MyGuidePanel, {target, guideId, Corvanta::Game::GuideMethod::NoMessage});
}

void UIMgrExtend::ShowMessage(std::string_view key) { FloatMessage::S->ShowMsg(TDLanguageTable::Get(key)); }

void UIMgrExtend::TryClosePanel(UIID id) {
    // The panel may be closed already, so callers needn't know.
    if (UIMgr::S->FindPanel(id)) UIMgr::S->ClosePanelAsUIID(id);
}

void UIMgrExtend::TryCloesPanelWithAnimation(UIID id) {
    if (const auto panel = UIMgr::S->FindPanel<AbstractAnimPanel>(id)) panel->HideSelfWithAnim();
}

void UIMgrExtend::SetPanelOrder(UIID id, int sortingOrder) {
    if (const auto panel = UIMgr::S->FindPanel<AbstractAnimPanel>(id)) {
        panel->SetSiblingIndexAndSortingOrder(0, sortingOrder);
    }
}

// --- sizes and places ---

Vec2 UIMgrExtend::GetPlayingPanelTargetUIPos(ElementSubType kind, int subId) const {
    const auto panel = UIMgr::S->FindPanel<Corvanta::Game::PlayingPanel>(UIID::PlayingPanel);
    // Without the playing panel there is no place to give, and the caller can't tell this from a
    // target at the origin.
    if (!panel) return {0, 0};
    // This kind is looked up in slot 1, whatever subId says.
    const int slot = kind == ElementSubType::Item_PenContainer ? 1 : subId;
    return panel->GetTargetGroup().GetTargetUIPosition(kind, slot);
}

Vec2 UIMgrExtend::GetUIPosFromWorldPos(Engine::Vec3 position) const {
    return Match3Engine::UIPosUtil::GetWorldToUIPosition(UIMgr::S->uiRoot()->rootCanvas(), position);
}

Vec2 UIMgrExtend::SpriteSize2UISize(const Ref<Engine::Camera>& camera, const Ref<Sprite>&, Vec2 size,
                                    const Ref<Engine::CanvasScaler>& scaler) {
    const Vec2 screen = Engine::Renderer::ScreenSize();
    // The orthographic size is half the visible height. With size 5 on a screen of 1080 by 1920,
    // the height is 10 units and the width 5.625.
    const float shownWidth = 2 * camera->OrthographicSize() * screen.x / screen.y;
    // Pixels of the sprite become world units, and those a share of the reference width. At 100
    // pixels per unit and a reference width of 1080, a size.x of 100 becomes 192 in that example.
    return Vec2(size.x * scaler->ReferenceResolution().x / (shownWidth * Sprite::kPixelsPerUnit));
}

Vec2 UIMgrExtend::GetScreenScalerSize() const {
    const Vec2 screen = Engine::Renderer::ScreenSize();
    const auto scaler = UIMgr::S->uiRoot()->rootCanvas()->Node().Get<Engine::CanvasScaler>();
    const float width = scaler->ReferenceResolution().x;
    // The width is always the reference one, and the height follows the screen's shape: 1440 by
    // 2560 with a reference width of 1080 gives 1080 by 1920.
    return {width, screen.y / (screen.x / width)};
}

void UIMgrExtend::SetRectSizeFromScaler(const Ref<SceneObject>& rect) const {
    // A negative y shortens it: at -100 and a height of 1920 it becomes 1820.
    rect->Rect()->SetHeight(GetScreenScalerSize().y + rect->Rect()->AnchoredPosition().y);
}

void UIMgrExtend::FitImageByParent(const Ref<Engine::Image>& image, float scale) {
    // The width below has to be the picture's own. One 400 wide in a parent 200 wide gets a scale
    // of 0.5, times the factor given.
    image->SetNativeSize();
    const float width = image->Node().Rect()->Size().x;
    // A width of zero would divide by zero, so the scale then stays as it is.
    if (width > 0) image->Node().SetLocalScale(image->Node().Parent()->Rect()->Size().x / width * scale);
}

// --- pictures ---

Ref<Sprite> UIMgrExtend::FindLanguageSprite(const std::string& name) {
    return Engine::Assets::Load<Sprite>("UI/Language/" + name);
}

void UIMgrExtend::ShowLanguageSprite(const Ref<Engine::Image>& image, std::string_view key) {
    // The language table gives the name of the picture, not a text. If there is no such picture,
    // the old one stays.
    if (const auto sprite = FindLanguageSprite(TDLanguageTable::Get(key))) image->SetSprite(sprite);
}

Ref<Sprite> UIMgrExtend::FindSpriteGlobal(const std::string& assetName, const std::string& spriteName) {
    return FindSprite(S->m_GlobLoader, assetName, spriteName);
}

Ref<Sprite> UIMgrExtend::FindSprite(const Ref<ResLoader>& loader, const std::string& assetName,
                                    const std::string& spriteName) {
    // A picture of its own goes before one of the same name in the set. The result is empty if
    // neither is found.
    if (const auto sprite = loader->LoadSync(spriteName).As<Sprite>()) return sprite;
    const auto set = loader->LoadSync(assetName).As<SpritesData>();
    return set ? set->Find(spriteName) : Ref<Sprite>();
}

// --- back buttons ---

void UIMgrExtend::AddAction(int key, Run<> action) {
    // A key that is already there keeps its first action and its place in the order, so the list
    // holds no key twice.
    if (m_PanelneedClose.emplace(key, std::move(action)).second) m_PanelList.push_back(key);
    EventSystem::S->Send(EventID::OnBackBtnRefresh);
}

void UIMgrExtend::RemoveAction(int key) {
    // The list needs a search only if the key was known. The refresh is sent either way.
    if (m_PanelneedClose.erase(key) > 0) std::erase(m_PanelList, key);
    EventSystem::S->Send(EventID::OnBackBtnRefresh);
}

void UIMgrExtend::ExecuteAction(int key) {
    if (const auto found = m_PanelneedClose.find(key); found != m_PanelneedClose.end()) {
        // A copy, because the action may close a panel that removes this very key, and the stored
        // function would be destroyed while it runs.
        const Run<> action = found->second;
        action();
    }
    // Covers actions that don't remove their key themselves; a second removal changes nothing.
    RemoveAction(key);
}

void UIMgrExtend::BackBtnDoAction() {
    // The newest goes first. The list mustn't be empty for back(), which is what the condition has
    // to rule out.
    if (NeedShowBackBtn()) ExecuteAction(m_PanelList.back());
}

} // namespace Tovin
