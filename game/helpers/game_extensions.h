#pragma once

#include <charconv>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/core/text/custom_extensions.h"

namespace Tovin {
class ResLoader;
}
namespace Engine {
class SkeletalAnimation;
}

namespace Corvanta::Game {

// Base of classes that GameExtensions::CreateHandler makes by name.
class BasicHandler {
public:
    virtual ~BasicHandler() = default;
};

// The game's short forms for everyday chores. Several have the names of the framework's CustomExtensions, but
// rules of their own, on which stored values rely: times here are seconds, and those of the local clock.
namespace GameExtensions {

// All that isn't declared here works as there.
using namespace Tovin::CustomExtensions;

using Tovin::Component;
using Tovin::Ref;
using Tovin::SceneObject;

// --- time: the local clock since 1970, as if it were UTC ---

int64_t CurrentTimeMillis();
// To the nearest second, as decimal text.
std::string GetTimeStamp();
// Of a stamp in milliseconds. Throws std::invalid_argument for a malformed one.
Tovin::DateTime GetTimeFromTimestamp(std::string_view timestamp);

// True once a day. Never again, though, where the stored day can't be read.
bool CheckIsNewDay();

// --- values ---

// "FF8000", with alpha "FF800080". Throws std::invalid_argument.
Engine::Color HexToColor(std::string_view hex, bool alpha);

// Blanks around the name are fine, and so is a number in its place. Throws std::invalid_argument for anything
// else.
template <class T> T GetStringEnum(std::string_view val) {
    constexpr std::string_view kBlanks = " \t\r\n";
    const size_t from = std::min(val.find_first_not_of(kBlanks), val.size());
    const std::string_view name = val.substr(from, val.find_last_not_of(kBlanks) + 1 - from);
    int number = 0;
    const auto read = std::from_chars(name.data(), name.data() + name.size(), number);
    if (read.ec == std::errc() && read.ptr == name.data() + name.size()) return static_cast<T>(number);
    return Tovin::CustomExtensions::GetStringEnum<T>(name);
}

using Tovin::CustomExtensions::CreateHandler;
inline std::unique_ptr<BasicHandler> CreateHandler(std::string_view className) {
    return CreateHandler<BasicHandler>(className);
}

// --- services ---

inline bool IsRewardReady(const std::string& adInterface) {
    return Tovin::CustomExtensions::IsAdReady(adInterface);
}

// --- scene objects ---

inline void Reset(const Ref<SceneObject>& go) { Tovin::CustomExtensions::ResetTrs(go); }

// Level by level from the object itself down, inactive ones included. What `handle` adds below an object
// isn't visited.
void IterateGameObject(const Ref<SceneObject>& go,
                       const std::function<void(const Ref<SceneObject>&)>& handle);

// Gives a character another skeleton and begins anew; none where the asset isn't one.
void LoadSpinAnimSkeleton(const Ref<Engine::SkeletalAnimation>& anim, const Ref<Tovin::ResLoader>& loader,
                          const std::string& asset);

} // namespace GameExtensions
} // namespace Corvanta::Game
