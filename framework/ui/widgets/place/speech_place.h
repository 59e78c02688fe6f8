#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "engine/scene/rect_transform.h"

namespace Tovin::SpeechPlace {

// Where the speaker of a lesson or guide stands, in units of the canvas around it.

// The place nearest to the wanted one where the speech lies on the screen and covers nothing that is lit. On
// a screen too full for that it covers as little as possible.
Engine::Vec2 Find(const Engine::RectTransform& speech, Engine::Vec2 wanted,
                  const std::vector<Engine::Rect>& lit, const Engine::Rect& screen);
// What the hand takes up that points there from below.
Engine::Rect Hand(Engine::Vec2 fingertip);

} // namespace Tovin::SpeechPlace
