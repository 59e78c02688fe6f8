#pragma once

#include <array>
#include <vector>

#include "recipe.h"

inline constexpr int kRate = 44'100;

// Left and right, each from -1 to 1.
using Frame = std::array<double, 2>;
using Sound = std::vector<Frame>;

double Peak(const Sound& sound);

// Plays all notes. What still rings at the end of a loop goes on at its beginning.
Sound Render(const Recipe& recipe);
