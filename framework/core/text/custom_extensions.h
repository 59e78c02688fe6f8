#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/class_registry.h"
#include "engine/base/console.h"
#include "engine/base/enum_name.h"
#include "engine/base/maths.h"
#include "engine/base/random.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/text/formatting.h"
#include "framework/core/time/date_time.h"
#include "framework/core/types.h"

// Short forms for everyday chores. Those for scene objects stand in custom_extensions_scene.h, those for ads
// and the device in platform/custom_extensions_services.h.
namespace Tovin::CustomExtensions {

// --- numbers and texts ---

// Short enough for a label: 1500 is "1.5k". What is finer than 1 / floatnum is cut off.
std::string GetScienceValueString(float originValue, int floatnum);
// Without the leading characters that equal the item, which is a single one.
std::string TrimHeadChar(std::string_view str, std::string_view item);
// "#FF8000", with alpha "#FF800080"; the "#" may be missing. Throws std::invalid_argument.
Engine::Color HexToColor(std::string_view hex, bool alpha);
// Runs it and logs how many milliseconds it took.
void ProcessFuncRunTime(std::string_view tag, const Run<>& run);

// --- time stamps: the time since 1970, as decimal text ---
// "Uni" ones count in UTC; the others read the local clock, so they are no real UTC stamps.

int64_t CurrentTimeMillis();
int64_t CurrentTimeMillis(int64_t ticks);
std::string GetTimeStamp(); // milliseconds
std::string GetTimeStampSec();
std::string GetTimeStampUni(); // milliseconds
std::string GetTimeStampUniSec();
std::string GetTimeStamp(DateTime dt); // whole seconds

// Of a stamp in milliseconds. Nothing for a malformed one, which the others answer with
// std::invalid_argument.
std::optional<DateTime> GetTimeFromTimestamp(std::string_view timestamp);
int64_t GetSecFromTimestamps(std::string_view timestamp); // until now
std::string GetTimeStampAfterSec(std::string_view timestamp, int sec);

// How many days have passed since the day stored under the key, which then becomes today: 999999 for the
// first time, -1 when the stored text is no date.
int CheckIsNewDay(const std::string& dayKey);

// --- lists ---

// In an order that differs with the clock.
template <class T> void ShuffleList(std::vector<T>& list) {
    auto random = static_cast<uint64_t>(DateTime::Now().ticks);
    for (size_t n = list.size(); n > 1; --n) std::swap(list[Engine::Random::Next(random) % n], list[n - 1]);
}

// Moves everything over in an order from the framework's random numbers.
template <class T> std::vector<T> GetRandomList(std::vector<T>& inputList) {
    std::vector<T> moved;
    while (!inputList.empty()) {
        const auto picked = inputList.begin() + RandomHelper::Range(0, static_cast<int>(inputList.size()));
        const auto first = std::find(inputList.begin(), inputList.end(), *picked);
        moved.push_back(std::move(*first));
        inputList.erase(first);
    }
    return moved;
}

// Each value once.
template <class T> void RemoveListRange(std::vector<T>& list, const std::vector<T>& valueList) {
    for (const T& value : valueList) {
        if (const auto found = std::find(list.begin(), list.end(), value); found != list.end())
            list.erase(found);
    }
}

// Whether it was new.
template <class T> bool AddNoRepeat(std::vector<T>& list, const T& value) {
    const bool isNew = std::find(list.begin(), list.end(), value) == list.end();
    if (isNew) list.push_back(value);
    return isNew;
}

// Whether all were new, also among themselves.
template <class T> bool AddRangeNoRepeat(std::vector<T>& list, const std::vector<T>& valueList) {
    bool allNew = true;
    for (const T& value : valueList) allNew &= AddNoRepeat(list, value);
    return allNew;
}

template <class T> std::vector<T> SubArray(const std::vector<T>& data, int index, int length) {
    if (index < 0 || length < 0 || static_cast<size_t>(index) + static_cast<size_t>(length) > data.size()) {
        throw std::out_of_range("SubArray");
    }
    return {data.begin() + index, data.begin() + index + length};
}

template <class T> std::string ToStr(const std::vector<T>& list) {
    std::string text = "List ToString:";
    for (const T& value : list) text += Format("{0}", value);
    return text;
}

// --- maps of any kind ---

// Whether a value was replaced.
template <class Map>
bool AddAndCover(Map& dict, const typename Map::key_type& key, typename Map::mapped_type value) {
    return !dict.insert_or_assign(key, std::move(value)).second;
}

// A fresh value where the key is missing.
template <class Map> typename Map::mapped_type GetValue(const Map& dict, const typename Map::key_type& key) {
    const auto found = dict.find(key);
    return found == dict.end() ? typename Map::mapped_type{} : found->second;
}
template <class Map>
typename Map::mapped_type TryGetValue(const Map& dict, const typename Map::key_type& key) {
    return GetValue(dict, key);
}

// The last one with that value.
template <class Map> typename Map::key_type GetKey(const Map& dict, const typename Map::mapped_type& value) {
    typename Map::key_type last{};
    for (const auto& [key, held] : dict)
        if (held == value) last = key;
    return last;
}

// --- by name ---

// An object of a class that is registered for T. Nothing, and logged, when there is none or making it fails.
template <class T> std::unique_ptr<T> CreateHandler(std::string_view className) {
    if (className.empty()) return nullptr;
    std::unique_ptr<T> made;
    const bool succeeded = Engine::Guarded([&] { made = Engine::ClassRegistry<T>::Create(className); },
                                           [&] { return className; });
    if (succeeded && !made) Engine::Console::Error("Not Find Handler Class:" + std::string(className));
    return made;
}

// Throws std::invalid_argument for a name that no member has.
template <class T> T GetStringEnum(std::string_view val) {
    constexpr Engine::EnumRange range = Engine::EnumRangeOf<T>();
    const bool isName = !val.empty() && (val[0] < '0' || val[0] > '9') && val[0] != '-';
    for (int i = range.first; isName && i <= range.last; ++i) {
        if (Engine::EnumName(static_cast<T>(i)) == val) return static_cast<T>(i);
    }
    throw std::invalid_argument("Unknown name: " + std::string(val));
}

} // namespace Tovin::CustomExtensions
