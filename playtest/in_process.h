#pragma once

#include <functional>

// Runs the work in a process of its own; its result is the exit code, 0 to 255, or 256 when it crashed.
int InProcess(const std::function<int()>& work);
