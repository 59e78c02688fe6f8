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
// Seen beside the game, by cameras that cover the window, and by no others.
inline constexpr int kBeside = 11;

inline constexpr std::array<std::pair<std::string_view, int>, 6> kNames{{{"Default", kDefault},
                                                                         {"UI", kUi},
                                                                         {"Item", kItem},
                                                                         {"Square", kSquare},
                                                                         {"Hidden", kHidden},
                                                                         {"Beside", kBeside}}};

// -1 when there is none of that name.
constexpr int Named(std::string_view name) {
    for (const auto& [known, layer] : kNames)
        if (known == name) return layer;
    return -1;
}

} // namespace Engine::Layers
