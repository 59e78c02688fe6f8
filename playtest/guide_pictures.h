#pragma once

#include <string>

#include "engine/base/maths.h"

// Meets the guides and the lesson of a level as a new player does, and makes a picture of each step.
void TakeGuidePictures(int level, const std::string& folder, Engine::Vector2Int size);
