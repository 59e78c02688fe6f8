#pragma once

#include <string>

#include "engine/base/maths.h"

// What a player does who wants to be paid: wins five levels and collects their rewards, one of them doubled,
// empties the piggy bank the next day and cashes out the first sum. With a finger and a keyboard only.
struct CashJourney {
    std::string country = "US"; // each pays in its own way
    std::string pictures;       // the folder for a picture of every screen; none if empty
    Engine::Vector2Int size{750, 1334};
};

// What comes in the way is thrown: a button that isn't there, a screen that doesn't open, a sum that isn't
// paid.
void Play(const CashJourney& journey);
