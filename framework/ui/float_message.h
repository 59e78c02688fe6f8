#pragma once

#include <string>

#include "framework/core/singleton.h"

namespace Tovin {

// Short texts for the player that come and go by themselves.
class FloatMessage : public TSingleton<FloatMessage> {
public:
    // As long as there is no panel for them, they stand in the log.
    void ShowMsg(const std::string& msg);
};

} // namespace Tovin
