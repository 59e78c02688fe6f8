/*
 * Holds a pretended display and id for the whole process. Pretend replaces both together, so
 * passing an empty one clears it; then Display answers nothing while Id throws.
 */
#include "outside/android_device.h"

#include <stdexcept>

namespace Outside {
namespace {

std::optional<AndroidDisplay> s_Display;
std::optional<std::string> s_Id;

} // namespace

std::optional<AndroidDisplay> AndroidDevice::Display() { return s_Display; }

std::string AndroidDevice::Id() {
    if (!s_Id) throw std::runtime_error("No Android id on this device");
    return *s_Id;
}

void AndroidDevice::Pretend(std::optional<AndroidDisplay> display, std::optional<std::string> id) {
    s_Display = std::move(display);
    s_Id = std::move(id);
}

} // namespace Outside
