/*
 * Looks up an effect handler by its kind with a linear search that activation and time query
 * share, each checking for null itself.
 */
#include "ads/offers/ad_effect_handle_mgr.h"

#include "engine/base/enum_name.h"
#include "framework/core/log/log.h"

namespace Corvanta::Game {

IAdEffectHandler* AdEffectHandleMgr::Find(AdType type) const {
    for (const auto& handler : m_AdHandlerList)
        if (handler->GetAdType() == type) return handler.get();
    Tovin::Log::e("Ad handler can't be found: {0}", Engine::EnumName(type));
    return nullptr;
}

void AdEffectHandleMgr::Handle(AdType type, Tovin::Args args) {
    if (IAdEffectHandler* const handler = Find(type)) handler->Handle(args);
}

// A known handler that isn't running gives 0, so a negative number can stand for no handler.
float AdEffectHandleMgr::GetLeftTime(AdType type) const {
    const IAdEffectHandler* const handler = Find(type);
    return handler ? handler->GetLeftTime() : -1;
}

} // namespace Corvanta::Game
