#pragma once

#include <memory>

#include "engine/base/callback.h"

namespace Engine {

// Threads that take up tasks in the order they were added. They run to the very end, so make one for good.
class Workers {
public:
    explicit Workers(int threads);
    void Add(Callback<void()> task);

private:
    struct Queue;
    std::shared_ptr<Queue> m_Queue;
};

} // namespace Engine
