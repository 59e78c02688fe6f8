/*
 * Makes dotted type names from the compiler's mangled ones: demangle first, then turn "::" into
 * dots. The short form cuts the namespaces off that result.
 */
#include "engine/base/type_name.h"

#include <cxxabi.h>

#include <cstdlib>

namespace Engine {
namespace Detail {

std::string DottedName(std::string_view cppName) {
    std::string name;
    for (size_t i = 0; i < cppName.size(); ++i) {
        const bool scope = cppName.substr(i, 2) == "::";
        name += scope ? '.' : cppName[i];
        if (scope) ++i;
    }
    return name;
}

std::string DemangledName(const std::type_info& type) {
    int status = 0;
    char* text = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
    std::string name = text ? text : type.name();
    // The demangler allocates its text with malloc. On failure it is null, the raw name stands in
    // and free does nothing.
    std::free(text);
    return name;
}

std::string_view AfterLastDot(std::string_view name) {
    // Dots inside template arguments don't count: "A.List<B.C>" gives "List<B.C>".
    const size_t arguments = name.find('<');
    const size_t dot = name.substr(0, arguments).rfind('.');
    return dot == std::string_view::npos ? name : name.substr(dot + 1);
}

} // namespace Detail

std::string TypeNameOf(const std::type_info& type) { return Detail::DottedName(Detail::DemangledName(type)); }

} // namespace Engine
