#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <unordered_map>
#include <vector>

#include "engine/scene/component_class.h"
#include "framework/core/actors/abstract_com.h"
#include "framework/core/events/event_system.h"

namespace Tovin {

// A scene object made of parts, which it wakes, starts, updates and destroys with itself: always from the
// last added to the first. Parts may add and remove others, and themselves, at any time. Of each exact class
// there is at most one.
class AbstractActor : public Component {
public:
    ~AbstractActor() override;

    // Wakes and starts the new part at once if the actor has got that far. One of a class that is there
    // already is refused with a warning; the handle leads to the new one all the same.
    template <class T> Ref<T> AddCom() {
        auto com = std::make_unique<T>();
        const Ref<T> added = com.get();
        AddCom(std::move(com));
        return added;
    }
    void AddCom(std::unique_ptr<AbstractCom> com);
    // A part that is a component, newly attached or already on this scene object.
    template <class T> Ref<T> AddMonoCom() {
        const Ref<T> added = Engine::Attach<T>(Node());
        AddCom(Ref<AbstractMonoCom>(added));
        return added;
    }
    void AddCom(const Ref<AbstractMonoCom>& com);

    // The one added last that is a T or derives from it.
    template <class T> Ref<T> GetCom() const {
        for (size_t i = m_ComponentList.size(); i-- > 0;) {
            if (T* const found = dynamic_cast<T*>(m_ComponentList[i])) return found;
        }
        return {};
    }
    // The one of exactly this class.
    Ref<ICom> GetCom(const std::type_info& type) const;

    void RemoveCom(const Ref<ICom>& com);
    template <class T> void RemoveCom() { RemoveCom(Ref<ICom>(dynamic_cast<ICom*>(GetCom<T>().Get()))); }

    void ProcessAllCom(const std::function<void(ICom&)>& action);

    // A bus for this actor alone.
    EventSystem& eventSystem();

protected:
    virtual void OnActorAwake() {} // plain parts are added here
    virtual void OnActorStart() {}
    virtual void OnActorDestroy() {}
    virtual void OnAddCom(ICom&) {}
    virtual void OnRemoveCom(ICom&) {}

    void OnWake() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnGone() override;

private:
    friend class AbstractMonoCom;
    using ComList = std::vector<ICom*>;

    void Add(ICom& com);
    void Unlist(ICom& com);
    template <class Action> void ForEach(ComList& list, Action action);
    void TidyLists();

    bool m_HasAwake = false;
    bool m_HasStart = false;
    int m_Walks = 0; // under way through the lists; until they end, removed parts leave a gap
    bool m_AreListsUntidy = false;
    ComList m_ComponentList; // in the order they were added
    ComList m_UpdateComList; // the plain ones, by rising comOrder
    // Every plain part there ever was: a removed one may still be in the middle of a call, and a module
    // manager still answers with it.
    std::vector<std::unique_ptr<AbstractCom>> m_OwnedComs;
    EventSystem* m_EventSystem = nullptr; // from the pool
};

// An actor whose modules can be found by name.
class AbstractModuleMgr : public AbstractActor {
public:
    // By its class's short name. Also one that was removed, unless it was a component and is gone.
    Ref<IModule> GetModule(const std::string& name) const;

protected:
    virtual void OnModuleRegister(IModule&) {}
    void OnAddCom(ICom& com) override;

private:
    std::unordered_map<std::string, Ref<IModule>> m_ModuleMgrMap;
};

} // namespace Tovin
