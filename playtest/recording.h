#pragma once

#include <cstdint>
#include <string>

// Writes what somebody hears who has just reached that level and plays on, as a WAV file.
void RecordPlay(int level, double seconds, uint64_t seed, const std::string& file);
