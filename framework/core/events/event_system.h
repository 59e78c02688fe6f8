#pragma once

#include <array>
#include <string>
#include <unordered_map>
#include <vector>

#include "framework/core/args.h"
#include "framework/core/events/event_ids.h"
#include "framework/core/pools/object_pool.h"

namespace Tovin {

// What hears an event: the key's integer value and the arguments, which last as long as the call.
//     void OnPauseChange(int key, Args args) { if (args.Get<bool>(0)) Save(); }
using OnEvent = Delegate<void(int key, Args args)>;

// A bus of events: who has something to tell sends it under a key, and all who registered for that key hear
// it, in the order of registering. `S` is the one for the whole game. For the main thread.
//     EventSystem::S->Register(EngineEventID::OnDateUpdate, Bind<&Shop::OnDateUpdate>(this));
//     EventSystem::S->Send(SDKEventID::OnAdECPM, 0.5f);
class EventSystem final : public Object, public TSingleton<EventSystem>, public ICacheAble {
public:
    // The same listener twice under one key is refused with a warning.
    template <class Key> bool Register(Key key, OnEvent listener) {
        if (Add(static_cast<int>(key), std::move(listener))) return true;
        WarnOfSameListener(Engine::EnumName(key));
        return false;
    }
    template <class Key> void UnRegister(Key key, const OnEvent& listener) {
        Remove(static_cast<int>(key), listener);
    }

    // Listeners may register and remove while they are called: an added one still hears this event, though
    // none hears it twice, and a removed one no more. What one throws goes to the sender. False for a key
    // that never had a listener.
    template <class Key, class... Values> bool Send(Key key, const Values&... values) {
        const std::array<Arg, sizeof...(values)> args{Arg(values)...};
        return SendArgs(static_cast<int>(key), Args(args));
    }
    template <class Key> bool Send(Key key, Args args) { return SendArgs(static_cast<int>(key), args); }

    // For keys that are used for a while only. Nobody may send or hear it at the time.
    void Forget(int key) { m_AllListenerMap.erase(key); }

    void OnCacheReset() override;

private:
    struct Walk;
    struct ListenerWrap {
        std::vector<OnEvent> m_EventList; // while it is being sent, removed ones are only emptied
        Walk* walk = nullptr;             // the innermost send under way

        void DropRemoved();
    };

    bool Add(int key, OnEvent listener);
    void Remove(int key, const OnEvent& listener);
    bool SendArgs(int key, Args args);
    static void WarnOfSameListener(const std::string& key);

    std::unordered_map<int, ListenerWrap> m_AllListenerMap;
};

// Remembers what one owner registers on a bus, to take it all back at once. Pooled.
class EventRegisterHelper final : public ICacheAble {
public:
    EventRegisterHelper() = default;
    explicit EventRegisterHelper(Ref<EventSystem> eventSystem) : m_EventSystem(eventSystem) {}

    Ref<EventSystem> eventSystem() const { return m_EventSystem; }
    void SetEventSystem(Ref<EventSystem> eventSystem) { m_EventSystem = eventSystem; }

    template <class Key> void Register(Key key, OnEvent listener) {
        if (!m_EventSystem->Register(key, listener)) return;
        m_DataList.push_back({static_cast<int>(key), std::move(listener)});
    }
    // Newest first.
    void UnRegisterAll();
    // The same, and forgets the bus.
    void Reset();
    void OnCacheReset() override { Reset(); }

private:
    struct EventRegisterUnit {
        int m_Key;
        OnEvent m_Listener;
    };

    std::vector<EventRegisterUnit> m_DataList;
    Ref<EventSystem> m_EventSystem;
};

} // namespace Tovin
