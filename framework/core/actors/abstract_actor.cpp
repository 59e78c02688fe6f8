/*
 * Keeps an actor's parts in two lists of raw pointers, one of all parts and one of the plain parts
 * that get frame calls, and drives them through waking, starting, updating and destroying. Every
 * pass goes through ForEach, which counts itself in m_Walks. While one is under way, Unlist only
 * leaves null gaps, and TidyLists closes them and sorts once the last pass has ended. Parts can
 * thus add and remove others from within their own calls.
 */
#include "framework/core/actors/abstract_actor.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"

namespace Tovin {

// Components may outlive the actor, and their destructor calls Unlist through m_ListedBy, so that
// pointer must be cleared here.
AbstractActor::~AbstractActor() {
    for (ICom* const com : m_ComponentList) {
        if (auto* const component = dynamic_cast<AbstractMonoCom*>(com)) component->m_ListedBy = nullptr;
    }
}

// --- adding, finding, removing ---

void AbstractActor::AddCom(std::unique_ptr<AbstractCom> com) {
    if (!com) return;
    // Owned before Add can refuse it, so a refused duplicate still lives and handles to it stay
    // valid.
    AbstractCom& added = *m_OwnedComs.emplace_back(std::move(com));
    Add(added);
}

void AbstractActor::AddCom(const Ref<AbstractMonoCom>& com) {
    if (com) Add(*com);
}

void AbstractActor::Add(ICom& com) {
    // Compares exact classes, so a part and another derived from it can both be listed.
    if (GetCom(typeid(com))) {
        Log::w("Already Add Component:" + Node().Name());
        return;
    }
    m_ComponentList.push_back(&com);
    if (auto* const component = dynamic_cast<AbstractMonoCom*>(&com)) component->m_ListedBy = this;
    else m_UpdateComList.push_back(&com);
    m_AreListsUntidy = true;
    TidyLists();
    // It may be removed in each of these calls.
    const auto isListed = [&] {
        return std::find(m_ComponentList.begin(), m_ComponentList.end(), &com) != m_ComponentList.end();
    };
    OnAddCom(com);
    if (m_HasAwake && isListed()) com.AwakeCom(*this);
    if (m_HasStart && isListed()) com.OnComStart();
}

Ref<ICom> AbstractActor::GetCom(const std::type_info& type) const {
    for (size_t i = m_ComponentList.size(); i-- > 0;) {
        ICom* const com = m_ComponentList[i];
        if (com && typeid(*com) == type) return com;
    }
    return {};
}

void AbstractActor::RemoveCom(const Ref<ICom>& com) {
    if (!com || std::find(m_ComponentList.begin(), m_ComponentList.end(), com.Get()) == m_ComponentList.end())
        return;
    ICom& removed = *com;
    Unlist(removed);
    OnRemoveCom(removed);
    removed.DestroyCom();
}

void AbstractActor::Unlist(ICom& com) {
    if (auto* const component = dynamic_cast<AbstractMonoCom*>(&com)) component->m_ListedBy = nullptr;
    // Nulled rather than erased, as a pass under way goes by index and would otherwise skip or
    // repeat parts.
    std::replace(m_ComponentList.begin(), m_ComponentList.end(), &com, static_cast<ICom*>(nullptr));
    std::replace(m_UpdateComList.begin(), m_UpdateComList.end(), &com, static_cast<ICom*>(nullptr));
    m_AreListsUntidy = true;
    TidyLists();
}

void AbstractActor::TidyLists() {
    // The flag is read and cleared only when no pass runs; during one it stays set for the tidying
    // at its end.
    if (m_Walks > 0 || !std::exchange(m_AreListsUntidy, false)) return;
    std::erase(m_ComponentList, nullptr);
    std::erase(m_UpdateComList, nullptr);
    // ForEach runs from the back, so the highest order is updated first. Parts A, B and C added
    // with orders 100, 0 and 100 are sorted to B, A, C and updated as C, A, B; the stable sort
    // keeps newer before older among equals.
    std::stable_sort(m_UpdateComList.begin(), m_UpdateComList.end(),
                     [](const ICom* a, const ICom* b) { return a->comOrder() < b->comOrder(); });
}

template <class Action> void AbstractActor::ForEach(ComList& list, Action action) {
    struct Walk {
        AbstractActor& actor;
        explicit Walk(AbstractActor& a) : actor(a) { ++actor.m_Walks; }
        ~Walk() {
            if (--actor.m_Walks == 0) actor.TidyLists();
        }
    } const walk(*this);
    // Parts added meanwhile land behind the index and are left out of this pass.
    for (size_t i = list.size(); i-- > 0;) {
        if (list[i]) action(*list[i]);
    }
}

void AbstractActor::ProcessAllCom(const std::function<void(ICom&)>& action) {
    ForEach(m_ComponentList, action);
}

EventSystem& AbstractActor::eventSystem() {
    if (!m_EventSystem) m_EventSystem = ObjectPool<EventSystem>::S->Allocate();
    return *m_EventSystem;
}

// --- life cycle ---

void AbstractActor::OnWake() {
    // Components are listed before the parts that OnActorAwake adds, so the backward pass wakes
    // those later ones first.
    for (const Ref<AbstractMonoCom>& com : Node().GetAll<AbstractMonoCom>()) AddCom(com);
    OnActorAwake();
    // Set before the walk: a part that is added while another one wakes is woken as it comes.
    m_HasAwake = true;
    ForEach(m_ComponentList, [this](ICom& com) { com.AwakeCom(*this); });
}

void AbstractActor::OnFirstFrame() {
    OnActorStart();
    m_HasStart = true;
    ForEach(m_ComponentList, [](ICom& com) { com.OnComStart(); });
}

void AbstractActor::OnFrame() {
    const float dt = Engine::Clock::FrameTime();
    ForEach(m_UpdateComList, [dt](ICom& com) { com.OnComUpdate(dt); });
}

void AbstractActor::OnLateFrame() {
    const float dt = Engine::Clock::FrameTime();
    ForEach(m_UpdateComList, [dt](ICom& com) { com.OnComLateUpdate(dt); });
}

void AbstractActor::OnGone() {
    ForEach(m_ComponentList, [this](ICom& com) {
        // Unlisting first clears m_ListedBy, so the component's destructor has no need to come
        // back to this actor. OnRemoveCom is not called on this path.
        Unlist(com);
        com.DestroyCom();
    });
    OnActorDestroy();
    // Returned to the pool only after the parts and OnActorDestroy have had their last use of it.
    if (m_EventSystem) ObjectPool<EventSystem>::S->Recycle(std::exchange(m_EventSystem, nullptr));
}

// --- modules ---

Ref<IModule> AbstractModuleMgr::GetModule(const std::string& name) const {
    const auto found = m_ModuleMgrMap.find(name);
    return found == m_ModuleMgrMap.end() ? nullptr : found->second;
}

// Add calls this before waking the part, so a module can already be found by name in its own
// OnComAwake.
void AbstractModuleMgr::OnAddCom(ICom& com) {
    auto* const module = dynamic_cast<IModule*>(&com);
    if (!module) return;
    const std::string name = Engine::ShortTypeNameOf(com);
    if (!m_ModuleMgrMap.try_emplace(name, module).second) {
        Log::e("ModuleMgr Already Add Module:" + name);
        return;
    }
    OnModuleRegister(*module);
}

} // namespace Tovin
