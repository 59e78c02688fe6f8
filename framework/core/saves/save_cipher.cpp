/*
 * Registers SaveCipher as a config asset and gives the configured texts, or the defaults when that
 * asset doesn't load.
 */
#include "framework/core/saves/save_cipher.h"

#include "engine/assets/assets.h"

namespace Tovin {
namespace {

const Engine::RegisterConfigAsset<SaveCipher> registeredSaveCipher;

} // namespace

const SaveCipher& SaveCipher::Current() {
    static const SaveCipher usual;
    const auto configured = Engine::Assets::Load<SaveCipher>("Config/SaveCipher");
    return configured ? *configured : usual;
}

} // namespace Tovin
