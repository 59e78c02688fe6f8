#pragma once

#include "app/command_line.h"

// Plays the game from its first scene to its end; returns the program's exit code.
int RunGame(const CommandLine& line);
