/*
 * Runs pieces of work in forked children and reports each exit code to the parent. InProcesses
 * starts children until the limit is reached, then waits for one to end before it starts another.
 */
#include "playtest/in_process.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <exception>
#include <map>
#include <stdexcept>

static pid_t Start(const std::function<int()>& work) {
    // Text still buffered would be copied into the child and printed twice.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("No process");
    if (child > 0) return child;
    // Stays the result when the work throws.
    int result = 255;
    try {
        result = work();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
    }
    std::fflush(nullptr);
    // Leaves without the exit handlers and static destructors inherited from the parent.
    _exit(result);
}

void InProcesses(int times, int jobs, const std::function<int(int time)>& work,
                 const std::function<void(int time, int result)>& ended) {
    std::map<pid_t, int> running;
    for (int next = 0; next < times || !running.empty();) {
        if (next < times && static_cast<int>(running.size()) < jobs) {
            running[Start([&] { return work(next); })] = next;
            ++next;
            continue;
        }
        int status = 0;
        const auto done = running.find(wait(&status));
        // No known child ended, so there is nothing to report.
        if (done == running.end()) continue;
        const int time = done->second;
        running.erase(done);
        ended(time, WIFEXITED(status) ? WEXITSTATUS(status) : 256);
    }
}

int InProcess(const std::function<int()>& work) {
    int result = 0;
    InProcesses(
        1, 1, [&](int) { return work(); }, [&](int, int code) { result = code; });
    return result;
}
