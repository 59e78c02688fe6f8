#pragma once

#include <string>

#include "engine/assets/config_asset.h"

namespace Tovin {

// The two texts that save files are enciphered with. Files written under one pair can only be read under it.
// The built-in asset "Config/SaveCipher" may set others.
class SaveCipher : public Engine::ConfigAsset {
public:
    std::string m_KeyText = "plomvardeth";
    std::string m_IvText = "rintobsqual";

    static const SaveCipher& Current();

    template <class V> void Fields(V& v) {
        v("m_KeyText", m_KeyText);
        v("m_IvText", m_IvText);
    }
};

} // namespace Tovin
