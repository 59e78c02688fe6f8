#pragma once

#include <functional>

// Does the work so many times, each in a process of its own, several at a time. The result of each is its
// exit code, 0 to 255, or 256 when it crashed; they come as they end.
void InProcesses(int times, int jobs, const std::function<int(int time)>& work,
                 const std::function<void(int time, int result)>& ended);

// The same for a single piece of work.
int InProcess(const std::function<int()>& work);
