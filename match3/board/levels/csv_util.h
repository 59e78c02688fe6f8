#pragma once

#include <string>

namespace Match3Engine::CsvUtil {

// Not used by the game yet.
// Writes path + fileName + ".csv", in a folder that is made where there is none. False, and logged, when it
// can't be written.
bool WriteToCSV(const std::string& path, const std::string& fileName, const std::string& text);

} // namespace Match3Engine::CsvUtil
