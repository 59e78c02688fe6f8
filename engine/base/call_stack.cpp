/*
 * Collects the callers' names, files and lines with libbacktrace, or gives an empty list where its
 * header is absent. The library calls Note frame by frame, and Note fills the Walk until it holds
 * enough.
 */
#include "engine/base/call_stack.h"

#if __has_include(<backtrace.h>)
#include <backtrace.h>
#include <cxxabi.h>

#include <cstdlib>
#include <memory>
#include <string_view>

namespace Engine {
namespace {

struct Walk {
    size_t most;
    std::vector<StackFrame> frames;
};

std::string Readable(const char* name) {
    // The demangler allocates with malloc, hence free. It gives null for names that aren't
    // mangled, which are then kept as they are.
    const std::unique_ptr<char, decltype(&std::free)> text(
        abi::__cxa_demangle(name, nullptr, nullptr, nullptr), &std::free);
    std::string full = text ? text.get() : name;
    constexpr std::string_view kUnnamed = "(anonymous namespace)::";
    for (size_t at; (at = full.find(kUnnamed)) != full.npos;) full.erase(at, kUnnamed.size());
    // Cuts off the parameters. The unnamed namespace had to go first, as its own bracket would end
    // the name there.
    return full.substr(0, full.find('('));
}

int Note(void* data, uintptr_t, const char* file, int line, const char* function) {
    Walk& walk = *static_cast<Walk*>(data);
    // Frames without debug information are passed over and don't count towards the limit.
    if (file && function) walk.frames.push_back({file, Readable(function), line});
    return walk.frames.size() >= walk.most; // other than 0 ends the walk
}
void Ignore(void*, const char*, int) {}

} // namespace

// Must keep a frame of its own, as skip + 1 leaves out exactly that one.
[[gnu::noinline]] std::vector<StackFrame> CallStack(int skip, int most) {
    static backtrace_state* const state = backtrace_create_state(nullptr, 1, Ignore, nullptr);
    Walk walk{static_cast<size_t>(most), {}};
    if (state && most > 0) backtrace_full(state, skip + 1, Note, Ignore, &walk);
    return walk.frames;
}

} // namespace Engine

#else

std::vector<Engine::StackFrame> Engine::CallStack(int, int) { return {}; }

#endif
