#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

// Lets any code take part in the frame for a while:
//     AppLoopMgr::S->onUpdate.Add(Bind<&Watch::Check>(this));
class AppLoopMgr final : public TMonoSingleton<AppLoopMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[App]/AppLoopMgr"};

    // Callbacks in the order they were added. May be changed from any thread; a change counts from the next
    // frame.
    class UpdateList {
    public:
        void Add(Run<> callback);
        // Takes out the equal one that was added last.
        void Remove(const Run<>& callback);

    private:
        friend class AppLoopMgr;
        using List = std::vector<Run<>>;
        std::shared_ptr<const List> Current() const;

        mutable std::mutex m_Lock;
        std::shared_ptr<const List> m_List = std::make_shared<List>(); // never changed, only replaced
    };
    UpdateList onUpdate;

protected:
    // What a callback throws is logged and ends the round for this frame.
    void OnFrame() override;
};

} // namespace Tovin
