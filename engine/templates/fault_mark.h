#pragma once

#include <string>

namespace Engine {

class SceneObject;

// A child in a striking colour, named after the fault, that shows where content is wrong.
class FaultMark {
public:
    static void Add(SceneObject& object, const std::string& fault);
    // For an object of which nobody knows whether it is to stand on a canvas or in the world.
    static void AddForAnyPlace(SceneObject& object, const std::string& fault);
};

} // namespace Engine
