#pragma once

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>
#endif

namespace Engine {

// Graphics drivers keep a little memory to the end that isn't ours to free. While one of these lives, the
// leak detector looks away.
#ifdef __SANITIZE_ADDRESS__
using AllowDriverLeaks = __lsan::ScopedDisabler;
#else
struct AllowDriverLeaks {
    AllowDriverLeaks() {}
};
#endif

} // namespace Engine
