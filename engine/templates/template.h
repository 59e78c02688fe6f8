#pragma once

#include <memory>
#include <string>

#include "engine/base/object.h"
#include "engine/storage/json.h"

namespace Engine {

class SceneObject;

// Object templates are written as JSON; content/TEMPLATES.md tells how. They are loaded like any resource,
//     Instantiate(Assets::Load<SceneObject>("UI/Panels/PausePanel"), parent)
// A fault is logged with its file, node and field. The rest of the template is used, with a mark in a
// striking colour where the fault is.
class Template {
public:
    // A prototype from the template's data. The path is its own among the resources, for messages and its
    // name.
    static std::unique_ptr<Object> Read(const std::string& path, const JsonDocument& data);
    // Stands in for one that can't be read at all.
    static std::unique_ptr<Object> Broken(const std::string& path, const std::string& fault);
};

} // namespace Engine
