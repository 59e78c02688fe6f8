#include "framework/core/platform/device_info.h"

#include <stdexcept>

#include "engine/base/console.h"
#include "engine/scene/application.h"
#include "outside/android_device.h"

namespace Tovin {

std::string DeviceID::Get() { return GetAndroidID() + "_" + Engine::Application::DeviceId(); }

std::string DeviceID::GetAndroidID() {
    std::string id;
    try {
        id = Outside::AndroidDevice::Id();
    } catch (const std::runtime_error& error) {
        Engine::Console::Error(error.what());
    }
    return id.empty() ? "android" : id;
}

std::string DeviceInfoHelper::GetDeviceModel() { return Engine::Application::DeviceModel(); }
std::string DeviceInfoHelper::GetUUID() { return Engine::Application::DeviceId(); }

} // namespace Tovin
