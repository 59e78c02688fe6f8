/*
 * Looks up what the sheets name among the things that were allowed: an enumeration's member gives
 * its number or throws, while an unknown class or method gives an empty result.
 */
#include "framework/guide/guide_names.h"

namespace Tovin {

int GuideNames::Find(const Enums& enums, const std::string& typeName, const std::string& memberName) {
    if (const auto type = enums.find(typeName); type != enums.end()) {
        if (const auto member = type->second.find(memberName); member != type->second.end())
            return member->second;
    }
    throw std::invalid_argument("Guides may not name \"" + typeName + "," + memberName + "\"");
}

const GuideNames::ComponentMethods* GuideNames::FindClass(std::string_view typeName) const {
    const auto found = m_Classes.find(typeName);
    return found == m_Classes.end() ? nullptr : &found->second;
}

GuideNames::Method GuideNames::FindMethod(const Component& component, std::string_view name) const {
    // Goes by the component's actual class, so a method allowed for a base class isn't found on a
    // derived one.
    const ComponentMethods* const known = FindClass(Engine::TypeNameOf(typeid(component)));
    if (!known) return {};
    const auto found = known->methods.find(name);
    return found == known->methods.end() ? Method() : found->second;
}

} // namespace Tovin
