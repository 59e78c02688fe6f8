#pragma once

#include <functional>
#include <map>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_name.h"
#include "engine/base/type_name.h"
#include "engine/scene/scene_object.h"
#include "framework/core/actors/singleton.h"

namespace Tovin {

// Which events, panels and methods the guide sheets may name. Sheets can be replaced by downloads, so nothing
// is within their reach that isn't allowed here.
//     GuideNames::S->AllowEvents<EventID>();                        "Corvanta.Game.EventID,OnStartLevel"
//     GuideNames::S->AllowPanels<UIID>({UIID::SettingPanel, UIID::PausePanel});
//     GuideNames::S->AllowMethod<&PlayingPanel::FindBooster>("FindBooster");
class GuideNames final : public TSingleton<GuideNames> {
public:
    // Takes the texts that the sheet gives.
    using Method = std::function<Ref<SceneObject>(Component&, std::span<const std::string>)>;

    // All members of an enumeration.
    template <class E> void AllowEvents() { Allow(m_Events, AllOf<E>()); }
    template <class E> void AllowPanels() { Allow(m_Panels, AllOf<E>()); }
    template <class E> void AllowPanels(const std::vector<E>& panels) { Allow(m_Panels, panels); }

    // A component's method whose parameters, if any, are texts. As a finder of nodes it returns a
    // Ref<SceneObject>.
    template <auto Member> void AllowMethod(const std::string& name) {
        Allow(name, Member, [](auto& component, const auto&... texts) -> decltype(auto) {
            return (component.*Member)(texts...);
        });
    }

    // By the enumeration's full name and that of its member. They throw std::invalid_argument unless it is
    // allowed. An event is no panel, although there may be one with its number.
    int Event(const std::string& typeName, const std::string& memberName) const {
        return Find(m_Events, typeName, memberName);
    }
    int Panel(const std::string& typeName, const std::string& memberName) const {
        return Find(m_Panels, typeName, memberName);
    }

    struct ComponentMethods {
        Ref<Component> (*find)(const SceneObject& node);
        std::map<std::string, Method, std::less<>> methods;
    };
    // By the component's full class name. Nothing when none of its methods is allowed.
    const ComponentMethods* FindClass(std::string_view typeName) const;
    // An allowed method of just this component's class; empty when there is none.
    Method FindMethod(const Component& component, std::string_view name) const;

private:
    using Enums = std::map<std::string, std::map<std::string, int, std::less<>>, std::less<>>;

    static int Find(const Enums& enums, const std::string& typeName, const std::string& memberName);
    template <class E> static void Allow(Enums& enums, const std::vector<E>& members) {
        for (const E member : members)
            enums[Engine::TypeName<E>()][Engine::EnumName(member)] = static_cast<int>(member);
    }
    template <class E> static std::vector<E> AllOf();

    template <class Class, class Result, class... Texts, class Call>
    void Allow(const std::string& name, Result (Class::*)(Texts...), Call call) {
        AllowCall<Class, Result, sizeof...(Texts)>(name, call, std::index_sequence_for<Texts...>());
    }
    template <class Class, class Result, class... Texts, class Call>
    void Allow(const std::string& name, Result (Class::*)(Texts...) const, Call call) {
        AllowCall<Class, Result, sizeof...(Texts)>(name, call, std::index_sequence_for<Texts...>());
    }
    template <class Class, class Result, size_t kCount, class Call, size_t... Index>
    void AllowCall(const std::string& name, Call call, std::index_sequence<Index...>);

    Enums m_Events, m_Panels;
    std::map<std::string, ComponentMethods, std::less<>> m_Classes;
};

template <class E> std::vector<E> GuideNames::AllOf() {
    constexpr Engine::EnumRange range = Engine::EnumRangeOf<E>();
    std::vector<E> members;
    for (int value = range.first; value <= range.last; ++value) {
        const E member = static_cast<E>(value);
        if (Engine::EnumName(member) != std::to_string(value)) members.push_back(member);
    }
    return members;
}

template <class Class, class Result, size_t kCount, class Call, size_t... Index>
void GuideNames::AllowCall(const std::string& name, Call call, std::index_sequence<Index...>) {
    ComponentMethods& known = m_Classes[Engine::TypeName<Class>()];
    known.find = [](const SceneObject& node) -> Ref<Component> { return node.Get<Class>(); };
    known.methods[name] = [call](Component& component, std::span<const std::string> texts) {
        if (texts.size() != kCount) throw std::invalid_argument("Another number of parameters is needed");
        Class& target = dynamic_cast<Class&>(component);
        if constexpr (std::is_convertible_v<Result, Ref<SceneObject>>) {
            return Ref<SceneObject>(call(target, texts[Index]...));
        } else {
            call(target, texts[Index]...);
            return Ref<SceneObject>();
        }
    };
}

} // namespace Tovin
