#pragma once

#include <string>
#include <vector>

#include "engine/render/texture.h"
#include "engine/scene/component.h"
#include "framework/core/events/event_system.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/panel_ids.h"
#include "framework/ui/panel_types.h"
#include "framework/ui/widgets/sprites_data.h"

namespace Tovin {

class IView {
public:
    virtual ~IView() = default;
};

class AbstractUIElement : public Component, public IView {};

// Whatever lives in a panel's tree and shares its life: the panel itself, and pages that stand in its
// template or are attached later. Its hooks, all guarded but BeforDestroy:
//
//     OnUIInit        once, when its object first wakes
//     OnOpen          at the first opening after a close
//     OnParamUpdate   at every opening, after the panel took its arguments
//     OnClose         the registrations made by RegisterEvent are gone by now
//     BeforDestroy
class AbstractPage : public AbstractUIElement {
public:
    int uiID() const { return m_UIID; }
    // Of the panel it belongs to; -1 outside of any.
    int panelID() const { return RootPage().m_PanelID; }
    // The page's name in the registry, empty without one.
    std::string uiName() const;
    bool hasOpen() const { return m_HasOpen; }
    // The page this one belongs to; nothing for a panel.
    Ref<AbstractPage> parentPage() const { return m_ParentPage; }

    // --- the whole panel ---

    void CloseSelfPanel() { SendViewEvent(ViewEvent::Action_ClosePanel); }
    void HideSelfPanel() { SendViewEvent(ViewEvent::Action_HidePanel); }
    void ShowSelfPanel() { SendViewEvent(ViewEvent::Action_ShowPanel); }
    // To all its pages, which find the arguments as one std::vector<Arg>.
    void SendViewEvent(ViewEvent event, std::vector<Arg> args = {});

    // Another panel that closes with this one, so far above it or below.
    void OpenDependPanel(AnyUIID uiID, int sortIndexOffset = 1, std::vector<Arg> args = {});
    void CloseDependPanel(AnyUIID uiID);

    void AttachPage(AnyUIID uiID, const Ref<SceneObject>& parent, PageListener listener = {},
                    bool singleton = true);
    // An attached singleton one.
    template <class T = AbstractPage> Ref<T> GetPage(AnyUIID uiID) const { return FindPage(uiID).As<T>(); }

    // --- events of the game ---

    // Until the page closes, so the place for it is OnOpen.
    template <class Key> void RegisterEvent(Key key, OnEvent callback) {
        EventRegister().Register(key, std::move(callback));
    }
    void UnRegisterAllEvent() { m_EventRegisterHelper.reset(); }
    template <class Key, class... Values> void SendEvent(Key key, const Values&... values) {
        EventSystem::S->Send(key, values...);
    }

    // --- pictures and other resources ---

    // From the page's own sets, else those of the pages above, else (`global`) by the resource's name.
    Ref<Engine::Sprite> FindSprite(const std::string& name, bool global = false);
    Ref<Engine::Sprite> FindSpriteFromParent(const std::string& name, bool global = false);
    // Stays loaded until released, at the latest with the page.
    Ref<Object> LoadPageRes(const std::string& name);
    void ReleasePageRes(const std::string& name);
    void ReleaseAllGlobalRes();

    template <class V> void Fields(V& v) {
        v("m_SpritesData", m_SpritesData);
        v("m_PanelEventLogType", m_PanelEventLogType);
    }

protected:
    virtual void OnUIInit() {}
    virtual void OnOpen() {}
    virtual void OnClose() {}
    virtual void OnSortingLayerUpdate() {}
    virtual void OnParamUpdate() {}
    // Every view event of the panel, with what else came with it.
    virtual void OnViewEvent(ViewEvent, Args) {}
    virtual void BeforDestroy() {}

    // Who overrides these calls them first.
    void OnWake() override { InitUI(); }
    void OnGone() override;

    bool IsRootPage() const { return !m_IsPartOfPage; }

private:
    friend class UIMgr;
    friend class AbstractPanel;

    void InitUI();
    void SetParentPage(const Ref<AbstractPage>& parent);
    AbstractPage& RootPage() const;
    void OnParentEvent(int key, Args args);
    void OpenPage();
    void ClosePage();

    EventRegisterHelper& EventRegister();
    Ref<AbstractPage> FindPage(AnyUIID uiID) const;
    ResLoader& GlobalResLoader();
    Ref<Engine::Sprite> LookUpSprite(const std::string& name, bool global);

    std::vector<Ref<SpritesData>> m_SpritesData;
    PanelEventLogType m_PanelEventLogType = PanelEventLogType::None;

    int m_UIID = -1;
    int m_PanelID = -1; // on a part of a panel from its set-up on, as what is above may go first
    Ref<AbstractPage> m_ParentPage;
    bool m_IsPartOfPage = false;
    bool m_HasInitUI = false;
    bool m_HasOpen = false;
    Pooled<EventRegisterHelper> m_EventRegisterHelper;
    SpritesHandler m_SpritesHandler;
    Ref<ResLoader> m_GlobalResLoader;
};

} // namespace Tovin
