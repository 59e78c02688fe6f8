#pragma once

#include <string>

#include "engine/assets/asset_resolver.h"

namespace Engine {

class SceneObject;

// Finds the nodes that a component refers to by path from its own: "../Title/Icon".
class NodeResolver final : public AssetResolver {
public:
    // The source is where the references are written, for the log.
    NodeResolver(const SceneObject& from, std::string source) : m_From(from), m_Source(std::move(source)) {}
    Object* Resolve(const std::string& text, Object* (*fits)(Object*)) override;

private:
    const SceneObject* Child(const SceneObject& parent, std::string_view name, const std::string& text) const;

    const SceneObject& m_From;
    const std::string m_Source;
};

} // namespace Engine
