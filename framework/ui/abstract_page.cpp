/*
 * Carries a page through waking, opening, closing and destruction, driven by view events that are
 * sent under the id of its panel. InitUI finds the page above and registers OnParentEvent; from
 * then on the events lead to OpenPage and ClosePage, where m_HasOpen drops repeats. SendViewEvent
 * goes the other way and addresses the whole panel, so that a page deep in the tree can ask for it
 * to close. Pictures are looked up along the same chain of parent pages.
 */
#include "framework/ui/abstract_page.h"

#include "engine/scene/scene_object.h"
#include "framework/core/actors/mono_singleton.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Engine::Sprite;

// --- life ---

void AbstractPage::InitUI() {
    if (m_HasInitUI) return;
    m_HasInitUI = true;
    // A page that stands in a template belongs to the one it stands in.
    if (const Ref<SceneObject> above = Node().Parent(); above && !m_ParentPage && m_PanelID < 0)
        SetParentPage(above->GetInParents<AbstractPage>());
    // For a root this changes nothing; a part copies the root's id, and OnGone later unregisters
    // under that copy.
    m_PanelID = panelID();
    if (m_PanelID > 0)
        UIMgr::S->uiEventSystem()->Register(m_PanelID, Bind<&AbstractPage::OnParentEvent>(this));
    ERunner::Run([this] { OnUIInit(); });
}

// ClosePage comes first, so that a page destroyed while open still gets OnClose before
// BeforDestroy. The link to the parent goes last, because both hooks may still reach the root
// through it.
void AbstractPage::OnGone() {
    if (MonoSingleton::isApplicationQuit()) return;
    ClosePage();
    if (m_PanelID > 0)
        UIMgr::S->uiEventSystem()->UnRegister(m_PanelID, Bind<&AbstractPage::OnParentEvent>(this));
    BeforDestroy();
    ReleaseAllGlobalRes();
    m_ParentPage.Reset();
}

void AbstractPage::SetParentPage(const Ref<AbstractPage>& parent) {
    m_ParentPage = parent;
    // Kept apart from the reference: OnGone resets m_ParentPage, and a part must not pass for a
    // root after that.
    m_IsPartOfPage = bool(parent);
}

AbstractPage& AbstractPage::RootPage() const {
    auto* root = const_cast<AbstractPage*>(this);
    while (root->m_ParentPage) root = root->m_ParentPage.Get();
    return *root;
}

void AbstractPage::OnParentEvent(int, Args args) {
    if (args.Count() == 0) return;
    const auto event = args.Get<ViewEvent>(0);
    switch (event) {
        case ViewEvent::OnPanelOpen:
            // The panel hears it first and may have closed itself.
            if (IsRootPage() || RootPage().hasOpen()) OpenPage();
            break;
        case ViewEvent::OnPanelClose:
            ClosePage();
            break;
        case ViewEvent::OnParamUpdate:
            ERunner::Run([this] { OnParamUpdate(); });
            break;
        case ViewEvent::OnSortingLayerUpdate:
            ERunner::Run([this] { OnSortingLayerUpdate(); });
            break;
        // The Action_ requests have no case of their own and go straight on to OnViewEvent, where
        // AbstractPanel answers them.
        default:
            break;
    }
    // Comes after the specific hook, so a page is already closed when it hears OnPanelClose here.
    // The event itself is cut off the front of the arguments.
    ERunner::Run([&] { OnViewEvent(event, Args(args.List().subspan(1))); });
}

void AbstractPage::OpenPage() {
    if (m_HasOpen) return;
    // Set before the hook, so that a ClosePage from within OnOpen finds the page open and takes
    // effect.
    m_HasOpen = true;
    ERunner::Run([this] { OnOpen(); });
    if (IsRootPage()) UIMgr::S->LogPanelOpen(uiName(), m_PanelEventLogType);
}

void AbstractPage::ClosePage() {
    if (!m_HasOpen) return;
    m_HasOpen = false;
    UnRegisterAllEvent();
    ERunner::Run([this] { OnClose(); });
    if (IsRootPage()) UIMgr::S->LogPanelClose(uiName(), m_PanelEventLogType);
}

std::string AbstractPage::uiName() const {
    const UIData* const data = m_UIID < 0 ? nullptr : UIDataTable::Get(m_UIID);
    return data ? data->shortName() : "";
}

// --- the whole panel ---

void AbstractPage::SendViewEvent(ViewEvent event, std::vector<Arg> args) {
    AbstractPage& root = RootPage();
    // Whatever stands before OnPanelOpen in the enum counts as a request to the panel, so the
    // order of its values matters.
    const bool isWish = event < ViewEvent::OnPanelOpen;
    // A panel that hasn't woken yet doesn't listen, but can already be closed.
    if (isWish && !root.m_HasInitUI) return root.OnViewEvent(event, {});
    UIMgr::S->uiEventSystem()->Send(panelID(), event, std::move(args));
}

// Passes the id of the panel, so the other one depends on the whole panel even when a mere part of
// it asks.
void AbstractPage::OpenDependPanel(AnyUIID uiID, int sortIndexOffset, std::vector<Arg> args) {
    UIMgr::S->OpenDependPanel(panelID(), uiID, {}, sortIndexOffset, std::move(args));
}

void AbstractPage::CloseDependPanel(AnyUIID uiID) { UIMgr::S->CloseDependPanel(panelID(), uiID); }

void AbstractPage::AttachPage(AnyUIID uiID, const Ref<SceneObject>& parent, PageListener listener,
                              bool singleton) {
    UIMgr::S->AttachPage(panelID(), uiID, parent, std::move(listener), singleton);
}

Ref<AbstractPage> AbstractPage::FindPage(AnyUIID uiID) const {
    return UIMgr::S->FindPanelPage(panelID(), uiID);
}

EventRegisterHelper& AbstractPage::EventRegister() {
    // UnRegisterAllEvent gives the helper up at each close, so the first registration after that
    // takes another from the pool.
    if (!m_EventRegisterHelper) {
        m_EventRegisterHelper.reset(ObjectPool<EventRegisterHelper>::S->Allocate());
        m_EventRegisterHelper->SetEventSystem(EventSystem::S);
    }
    return *m_EventRegisterHelper;
}

// --- resources ---

Ref<Sprite> AbstractPage::FindSprite(const std::string& name, bool global) {
    // The recursive search is silent, so a miss is logged once and not again for each page above.
    const Ref<Sprite> sprite = LookUpSprite(name, global);
    if (!sprite) Log::w("Not Find Sprite:" + name);
    return sprite;
}

Ref<Sprite> AbstractPage::FindSpriteFromParent(const std::string& name, bool global) {
    return m_ParentPage ? m_ParentPage->FindSprite(name, global) : nullptr;
}

// As `global` is passed upwards, a picture that is in no set is loaded by the topmost page first
// and then stays with that page's loader. The pages below try only if that fails.
Ref<Sprite> AbstractPage::LookUpSprite(const std::string& name, bool global) {
    m_SpritesHandler.SetData(m_SpritesData);
    if (const Ref<Sprite> own = m_SpritesHandler.FindSprite(name)) return own;
    if (m_ParentPage) {
        if (const Ref<Sprite> above = m_ParentPage->LookUpSprite(name, global)) return above;
    }
    return global ? LoadPageRes(name).As<Sprite>() : nullptr;
}

ResLoader& AbstractPage::GlobalResLoader() {
    if (!m_GlobalResLoader) m_GlobalResLoader = ResLoader::Allocate("AbstractPage");
    return *m_GlobalResLoader;
}

Ref<Object> AbstractPage::LoadPageRes(const std::string& name) { return GlobalResLoader().LoadSync(name); }

void AbstractPage::ReleasePageRes(const std::string& name) {
    if (m_GlobalResLoader) m_GlobalResLoader->ReleaseRes(name);
}

void AbstractPage::ReleaseAllGlobalRes() {
    if (m_GlobalResLoader) m_GlobalResLoader->Recycle2Cache();
    m_GlobalResLoader.Reset();
}

} // namespace Tovin
