#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace Engine {
namespace Detail {

std::string DottedName(std::string_view cppName);
std::string DemangledName(const std::type_info& type);
std::string_view AfterLastDot(std::string_view name);

} // namespace Detail

// A class's full name as data and save files know it: "Corvanta.Game.GameData".
template <class T> const std::string& TypeName() {
    static const std::string name = Detail::DottedName(Detail::DemangledName(typeid(T)));
    return name;
}

// The same without its namespaces: "GameData".
template <class T> std::string_view ShortTypeName() { return Detail::AfterLastDot(TypeName<T>()); }

// Of the object's most derived class.
std::string TypeNameOf(const std::type_info& type);
template <class T> std::string ShortTypeNameOf(const T& object) {
    return std::string(Detail::AfterLastDot(TypeNameOf(typeid(object))));
}

} // namespace Engine
