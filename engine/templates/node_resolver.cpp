/*
 * Walks a path such as "../Title/Icon" step by step from the node that holds the reference, and
 * picks what fits from the node it ends at. Text that begins with "@" goes to the base class
 * instead. A path that leads nowhere throws, while an ambiguous name only logs a warning.
 */
#include "engine/templates/node_resolver.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/console.h"
#include "engine/scene/scene_object.h"

namespace Engine {

Object* NodeResolver::Resolve(const std::string& text, Object* (*fits)(Object*)) {
    if (text.starts_with('@')) return AssetResolver::Resolve(text, fits);
    const SceneObject* node = &m_From;
    std::string_view rest = text;
    while (node && !rest.empty()) {
        const size_t slash = std::min(rest.find('/'), rest.size());
        const std::string_view step = rest.substr(0, slash);
        // The last step has no slash behind it, so the cut is limited to what is left. For "Icon"
        // slash is 4, and removing 5 characters would run past the end.
        rest.remove_prefix(std::min(slash + 1, rest.size()));
        if (step == "..") node = node->Parent().Get();
        else if (step != ".") node = Child(*node, step, text);
    }
    // Reached with null when a step went above the root or named no child. Empty text takes no
    // step and means the starting node itself.
    if (!node) throw std::runtime_error("there is no node '" + text + "'");
    return Pick(const_cast<SceneObject&>(*node), fits);
}

const SceneObject* NodeResolver::Child(const SceneObject& parent, std::string_view name,
                                       const std::string& text) const {
    const SceneObject* found = nullptr;
    for (const SceneObject* child : parent.Children()) {
        if (child->Name() != name) continue;
        if (found) {
            Console::Warning(m_Source + ": several nodes are called '" + text + "', the first is taken");
            break;
        }
        found = child;
    }
    return found;
}

} // namespace Engine
