#include "engine/assets/asset_request.h"

#include "engine/base/clock.h"

namespace Engine {

struct AssetRequest::State {
    std::function<Ref<Object>()> load; // empty once done
    int64_t frame;
    Ref<Object> result;
};

AssetRequest::AssetRequest(std::function<Ref<Object>()> load)
    : m_State(std::make_shared<State>(State{std::move(load), Clock::FrameNumber(), {}})) {}

// The work is done by the first who asks in a later frame.
bool AssetRequest::IsDone() const {
    if (!m_State) return true;
    if (m_State->load && m_State->frame < Clock::FrameNumber())
        m_State->result = std::exchange(m_State->load, {})();
    return !m_State->load;
}

Ref<Object> AssetRequest::Result() const { return m_State && IsDone() ? m_State->result : nullptr; }

} // namespace Engine
