#pragma once

#include <string>

namespace Tovin {

// The two texts that save files are enciphered with. Files written under one pair can only be read under it.
struct SaveCipher {
    std::string key = "plomvardeth";
    std::string iv = "rintobsqual";

    static const SaveCipher& Get() { static const SaveCipher cipher; return cipher; }
};

} // namespace Tovin
