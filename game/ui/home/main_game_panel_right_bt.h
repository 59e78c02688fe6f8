#pragma once

#include <string>

#include "engine/ui/button.h"
#include "game/ui/home/main_game_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
enum class MainGamePanelRightBtType { None, Sign, Photo, Shop };

// A button at the side of the home screen. Its template has the children Icon, Name, Lock and LockBG.
class MainGamePanel_RightBt final : public Tovin::Object {
public:
    MainGamePanel_RightBt(const Tovin::Ref<Tovin::SceneObject>& original,
                          const Tovin::Ref<Tovin::SceneObject>& parent, MainGamePanelRightBtType type,
                          const Tovin::Ref<MainGamePanel>& panel, Tovin::Run<> onClick);

    Tovin::Ref<Tovin::SceneObject> Node() const { return m_Node; }
    // Locked, it only says what it takes.
    void SetLock(bool isLock);

private:
    void OnClick();
    Tovin::Ref<Engine::Image> ImageOf(const char* child) const;

    MainGamePanelRightBtType m_Type;
    Tovin::Ref<Tovin::SceneObject> m_Node;
    Tovin::Run<> m_OnClick;
    bool m_IsLock = false;
};

} // namespace Corvanta::Game
