#pragma once

#include <array>
#include <string_view>
#include <utility>

namespace Engine::Layers {

// What an object belongs to, for cameras and point queries.
inline constexpr int kDefault = 0;
inline constexpr int kUi = 5;
inline constexpr int kItem = 8;
inline constexpr int kSquare = 9;
// No camera shows it.
inline constexpr int kHidden = 10;

inline constexpr std::array<std::pair<std::string_view, int>, 5> kNames{
    {{"Default", kDefault}, {"UI", kUi}, {"Item", kItem}, {"Square", kSquare}, {"Hidden", kHidden}}};

// -1 when there is none of that name.
constexpr int Named(std::string_view name) {
    for (const auto& [known, layer] : kNames)
        if (known == name) return layer;
    return -1;
}

} // namespace Engine::Layers
