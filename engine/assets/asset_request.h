#pragma once

#include <functional>
#include <future>
#include <memory>

#include "engine/base/object.h"

namespace Engine {

// An asset on its way, to be polled from a routine. Done in the next frame at the earliest.
class AssetRequest {
public:
    // No request: done and without a result.
    AssetRequest() = default;
    // Loads once what another thread does `ahead` for it is over.
    explicit AssetRequest(std::function<Ref<Object>()> load, std::shared_future<void> ahead = {});
    explicit operator bool() const { return m_State != nullptr; }

    bool IsDone() const;
    // 0 to 1.
    float Progress() const { return IsDone() ? 1.0f : 0.0f; }
    // Empty where there is none of that path, or before it is done.
    Ref<Object> Result() const;

private:
    struct State;
    std::shared_ptr<State> m_State;
};

} // namespace Engine
