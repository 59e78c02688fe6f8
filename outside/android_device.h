#pragma once

#include <optional>
#include <string>

namespace Outside {

// The display as Android describes it.
struct AndroidDisplay {
    float density = 0;
    int densityDpi = 0;
    int heightPixels = 0, widthPixels = 0;
    float scaledDensity = 0;
    float xdpi = 0, ydpi = 0;
};

// What Android tells about the phone. Nothing on a desktop, unless a test pretends.
class AndroidDevice {
public:
    // Nothing where the game doesn't run on Android.
    static std::optional<AndroidDisplay> Display();
    // The "android_id" of the system's settings. Throws std::runtime_error when it can't be read.
    static std::string Id();

    static void Pretend(std::optional<AndroidDisplay> display, std::optional<std::string> id);
};

} // namespace Outside
