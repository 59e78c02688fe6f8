#pragma once

#include <string>

#include "engine/base/object.h"

namespace Engine {

// Not used by the game yet.
// A text file among the resources.
class TextAsset : public Object {
public:
    explicit TextAsset(std::string text) : m_Text(std::move(text)) {}
    const std::string& Text() const { return m_Text; }

private:
    std::string m_Text;
};

} // namespace Engine
