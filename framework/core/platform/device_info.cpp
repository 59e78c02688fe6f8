/*
 * Joins the Android id and the engine's device id into the player's identifier, going on with a
 * fixed word when the first can't be had.
 */
#include "framework/core/platform/device_info.h"

#include <stdexcept>

#include "engine/backend/machine.h"
#include "engine/base/console.h"
#include "outside/android_device.h"

namespace Tovin {

std::string DeviceID::Get() { return GetAndroidID() + "_" + Engine::Machine::DeviceId(); }

std::string DeviceID::GetAndroidID() {
    std::string id;
    try {
        id = Outside::AndroidDevice::Id();
    } catch (const std::runtime_error& error) {
        Engine::Console::Error(error.what());
    }
    // An engine id of 5f then gives "android_5f" in Get.
    return id.empty() ? "android" : id;
}

std::string DeviceInfoHelper::GetDeviceModel() { return Engine::Machine::Model(); }
std::string DeviceInfoHelper::GetUUID() { return Engine::Machine::DeviceId(); }

} // namespace Tovin
