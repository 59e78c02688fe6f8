#pragma once

#include <string>

#include "engine/base/object.h"

namespace Engine {

// The bytes of a font in the content.
class FontFile : public Object {
public:
    explicit FontFile(std::string data) : bytes(std::move(data)) {}
    std::string bytes;

    // The same from the system's own folders, by file name without suffix; empty when it has none.
    static std::string FromSystem(const std::string& name);
};

} // namespace Engine
