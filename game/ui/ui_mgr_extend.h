#pragma once

#include <map>
#include <string>
#include <vector>

#include "engine/base/maths.h"
#include "engine/render/camera.h"
#include "engine/render/texture.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/panel_ids.h"
#include "framework/ui/widgets/sprites_data.h"
#include "match3/play/skills/boost_type.h"

namespace Match3Engine {
enum class ElementSubType : int;
}

namespace Tovin {

// The game's ways between its screens, and where things of the world lie on them.
class UIMgrExtend final : public TSingleton<UIMgrExtend> {
public:
    // --- between screens ---

    void UIBackHome();
    // Stays where it is while the level's file is damaged.
    void OpenlevelStartPanel();
    void OpenGameOverPanel();
    void OpenBuyBoostPanel(Match3Engine::BoostType type);
    // The mask that leaves a hole around what a skill may be used on; `isOpen` false closes it.
    void OpenChooseMaskPanel(const Ref<SceneObject>& highlight, const Ref<SceneObject>& circle, bool isOpen);
    void OpenMyGuidePanel(const Ref<SceneObject>& target, int guideId, bool isOnTop);

    // A short text that goes by itself, by its key in the language sheet.
    static void ShowMessage(std::string_view key);

    void TryClosePanel(UIID id);
    // The panel must be an animated one. It closes itself once it is hidden.
    void TryCloesPanelWithAnimation(UIID id);
    // Keeps an open animated panel at that place, at the back of its siblings.
    void SetPanelOrder(UIID id, int sortingOrder);

    // --- sizes and places ---

    // Where the level's screen counts a target, in the world of the board. All pens count as one.
    Engine::Vec2 GetPlayingPanelTargetUIPos(Match3Engine::ElementSubType kind, int subId) const;
    Engine::Vec2 GetUIPosFromWorldPos(Engine::Vec3 position) const;
    // How wide a part of a sprite, given in the picture's pixels, is on the canvas. A square.
    static Engine::Vec2 SpriteSize2UISize(const Ref<Engine::Camera>& camera,
                                          const Ref<Engine::Sprite>& sprite, Engine::Vec2 size,
                                          const Ref<Engine::CanvasScaler>& scaler);
    Engine::Vec2 GetScreenScalerSize() const;
    // As high as the screen, less what the rectangle hangs below its top.
    void SetRectSizeFromScaler(const Ref<SceneObject>& rect) const;
    // As wide as its parent, times the scale.
    static void FitImageByParent(const Ref<Engine::Image>& image, float scale);

    // --- pictures; nothing where there is none ---

    // One that shows a text. Its name is the text of a key in the language sheet.
    static Ref<Engine::Sprite> FindLanguageSprite(const std::string& name);
    // The picture for that key of the language sheet. Without one the image keeps what it has.
    static void ShowLanguageSprite(const Ref<Engine::Image>& image, std::string_view key);
    // A resource of that name, else a picture in a set.
    static Ref<Engine::Sprite> FindSpriteGlobal(const std::string& assetName, const std::string& spriteName);
    static Ref<Engine::Sprite> FindSprite(const Ref<ResLoader>& loader, const std::string& assetName,
                                          const std::string& spriteName);

    // --- what a back button does: the action added last ---

    void AddAction(int key, Run<> action);
    void RemoveAction(int key);
    void ExecuteAction(int key);
    bool NeedShowBackBtn() const { return !m_PanelList.empty(); }
    void BackBtnDoAction();

private:
    std::map<int, Run<>> m_PanelneedClose;
    std::vector<int> m_PanelList; // its keys, oldest first
    Ref<ResLoader> m_GlobLoader = ResLoader::Allocate("GlobLoader");
};

} // namespace Tovin
