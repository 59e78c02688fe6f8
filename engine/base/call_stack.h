#pragma once

#include <string>
#include <vector>

namespace Engine {

struct StackFrame {
    std::string file;
    std::string function;
    int line = 0;
};

// Who called whom to get here, nearest first, for a developer's eyes. `skip` 0 begins with the function that
// asks. Only functions that were built with debug information; none where the compiler brings no means to
// read that.
std::vector<StackFrame> CallStack(int skip, int most);

} // namespace Engine
