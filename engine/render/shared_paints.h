#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/maths.h"

namespace Engine {

class Material;

// The shaders that fit into the standard one, see material.h. Their values then travel in a list, in which
// each vertex names the place of its own.
class SharedPaints {
public:
    // How many vectors of values one draw call can have.
    static constexpr size_t kValues = 64;
    static constexpr int kMost = 31;

    // The number by which vertices name it; 0 for a shader that needs draw calls of its own.
    static int Join(const std::string& name, const std::string& source);
    // Leaves one out that the graphics card refuses.
    static void Drop(int number);
    // For each change of what the standard shader paints.
    static int Version();
    // The standard shader's source, with all that joined it.
    static std::string Source();

    // Adds a material's values as its shader takes them.
    static void AddValues(int number, const Material& material, std::vector<Vec4>& values);

    struct Value {
        std::string name;
        int components; // 1 or 4
        int place;      // in numbers from the start of the material's values
    };
    struct Paint {
        std::string name, source; // as in the file
        std::string function;     // empty once it was dropped
        std::vector<Value> values;
    };
    static std::span<const Paint> All();
};

} // namespace Engine
