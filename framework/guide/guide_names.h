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
//     GuideNames::S->AllowEnum<EventID>();                          "Corvanta.Game.EventID,OnStartLevel"
//     GuideNames::S->AllowEnum({UIID::SettingPanel, UIID::PausePanel});
//     GuideNames::S->AllowMethod<&PlayingPanel::FindBooster>("FindBooster");
class GuideNames final : public TSingleton<GuideNames> {
public:
    // Takes the texts that the sheet gives.
    using Method = std::function<Ref<SceneObject>(Component&, std::span<const std::string>)>;

    template <class E> void AllowEnum(std::initializer_list<E> members) {
        for (const E member : members)
            m_Enums[Engine::TypeName<E>()][Engine::EnumName(member)] = static_cast<int>(member);
    }
    // All its members.
    template <class E> void AllowEnum();

    // A component's method whose parameters, if any, are texts. As a finder of nodes it returns a
    // Ref<SceneObject>.
    template <auto Member> void AllowMethod(const std::string& name) {
        Allow(name, Member, [](auto& component, const auto&... texts) -> decltype(auto) {
            return (component.*Member)(texts...);
        });
    }

    // An enumeration's member by full type name and name. Throws std::invalid_argument unless allowed.
    int EnumValue(const std::string& typeName, const std::string& memberName) const;

    struct ComponentMethods {
        Ref<Component> (*find)(const SceneObject& node);
        std::map<std::string, Method, std::less<>> methods;
    };
    // By the component's full class name. Nothing when none of its methods is allowed.
    const ComponentMethods* FindClass(std::string_view typeName) const;
    // An allowed method of just this component's class; empty when there is none.
    Method FindMethod(const Component& component, std::string_view name) const;

private:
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

    std::map<std::string, std::map<std::string, int, std::less<>>, std::less<>> m_Enums;
    std::map<std::string, ComponentMethods, std::less<>> m_Classes;
};

template <class E> void GuideNames::AllowEnum() {
    constexpr Engine::EnumRange range = Engine::EnumRangeOf<E>();
    for (int value = range.first; value <= range.last; ++value) {
        const std::string name = Engine::EnumName(static_cast<E>(value));
        if (name != std::to_string(value)) m_Enums[Engine::TypeName<E>()][name] = value;
    }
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
