/*
 * Clones a template button under a parent and dresses it by its type. The name of the enum value
 * serves as the node's name and, with a prefix, as the key for icon and label. Each tap lands in
 * OnClick, which runs the caller's callback or, while locked, shows a message instead.
 */
#include "game/ui/home/main_game_panel_right_bt.h"

#include "engine/base/enum_name.h"
#include "engine/scene/scene_object.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/float_message.h"
#include "game/play/gameplay_mgr.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::TDLanguageTable;

MainGamePanel_RightBt::MainGamePanel_RightBt(const Tovin::Ref<Tovin::SceneObject>& original,
                                             const Tovin::Ref<Tovin::SceneObject>& parent,
                                             MainGamePanelRightBtType type,
                                             const Tovin::Ref<MainGamePanel>& panel, Tovin::Run<> onClick)
    : m_Type(type), m_Node(Engine::Instantiate(original, parent)), m_OnClick(std::move(onClick)) {
    // Shop gives the key "MainGamePanel_Shop", so renaming an enum value also changes which
    // pictures are looked for.
    const std::string name = Engine::EnumName(type);
    const std::string picture = "MainGamePanel_" + name;
    m_Node->SetName(name);
    SetLock(false);
    // Without an icon of that name the template's own stays. The label takes a second step: the
    // table turns the key into the sprite's name.
    if (const auto icon = panel->FindSprite(picture)) ImageOf("Icon")->SetSprite(icon);
    ImageOf("Name")->SetSprite(Tovin::UIMgrExtend::FindLanguageSprite(TDLanguageTable::Get(picture)));
    m_Node->Get<Engine::Button>()->onClick.Add(Tovin::Bind<&MainGamePanel_RightBt::OnClick>(this));
}

Tovin::Ref<Engine::Image> MainGamePanel_RightBt::ImageOf(const char* child) const {
    return m_Node->Find(child)->Get<Engine::Image>();
}

void MainGamePanel_RightBt::SetLock(bool isLock) {
    m_IsLock = isLock;
    m_Node->Find("Lock")->SetActive(isLock);
    m_Node->Find("LockBG")->SetActive(isLock);
    m_Node->Find("Icon")->SetActive(!isLock);
}

void MainGamePanel_RightBt::OnClick() {
    // Only Shop has a chapter to name; for other types, or without a chapter, the text is filled
    // with an empty string.
    if (!m_IsLock) return m_OnClick();
    const auto chapter =
        m_Type == MainGamePanelRightBtType::Shop ? GameplayMgr::GetClothesShopLockScenario() : nullptr;
    Tovin::FloatMessage::S->ShowMsg(
        TDLanguageTable::GetFormat("MainGamePanel_Lock", chapter ? chapter->chapterName : std::string()));
}

} // namespace Corvanta::Game
