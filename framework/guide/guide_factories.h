#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/base/type_name.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/log/log.h"
#include "framework/guide/abstract_guide_command.h"
#include "framework/guide/i_trigger.h"

namespace Tovin {

// Makes what the guide sheets name. They can't reach any other class.
template <class Made> class GuideFactory {
public:
    using Creator = std::function<std::unique_ptr<Made>()>;

    // The first creator of a name stays.
    void RegisterCreator(const std::string& name, Creator creator) {
        if (!m_CreatorMap.try_emplace(name, std::move(creator)).second)
            Log::w("Already Add Creator for :{0}", name);
    }
    // Under the short class name. A class that can't be made without arguments is left out.
    template <class T> void Register() {
        if constexpr (std::is_default_constructible_v<T>) {
            RegisterCreator(std::string(Engine::ShortTypeName<T>()), [] { return std::make_unique<T>(); });
        }
    }
    // Nothing for an unknown name.
    std::unique_ptr<Made> Create(std::string_view name) const {
        const auto found = m_CreatorMap.find(name);
        return found == m_CreatorMap.end() ? nullptr : found->second();
    }

private:
    std::map<std::string, Creator, std::less<>> m_CreatorMap;
};

class GuideTriggerFactory final : public GuideFactory<ITrigger>, public TSingleton<GuideTriggerFactory> {};
class GuideCommandFactory final : public GuideFactory<AbstractGuideCommand>,
                                  public TSingleton<GuideCommandFactory> {};
class RuntimeParamFactory final : public GuideFactory<IRuntimeParam>,
                                  public TSingleton<RuntimeParamFactory> {};

} // namespace Tovin
