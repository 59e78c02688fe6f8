#include "engine/assets/asset_request.h"

#include "engine/base/clock.h"

namespace Engine {

struct AssetRequest::State {
    std::function<Ref<Object>()> load; // empty once done
    std::shared_future<void> ahead;
    int64_t frame;
    Ref<Object> result;
};

AssetRequest::AssetRequest(std::function<Ref<Object>()> load, std::shared_future<void> ahead)
    : m_State(std::make_shared<State>(State{std::move(load), std::move(ahead), Clock::FrameNumber(), {}})) {}

// The work is done by the first who asks in a later frame.
bool AssetRequest::IsDone() const {
    if (!m_State || !m_State->load) return true;
    if (m_State->frame >= Clock::FrameNumber()) return false;
    // With time driven by hand it takes one frame, however long that is.
    const bool isAheadOver = !m_State->ahead.valid() || Clock::IsDrivenByHand() ||
                             m_State->ahead.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
    if (isAheadOver) m_State->result = std::exchange(m_State->load, {})();
    return isAheadOver;
}

Ref<Object> AssetRequest::Result() const { return m_State && IsDone() ? m_State->result : nullptr; }

} // namespace Engine
