/*
 * Registers the reader that turns .txt files into TextAssets, bytes unchanged.
 */
#include "engine/assets/text_asset.h"

#include "engine/assets/assets.h"

namespace Engine {

static const AssetReader reader(".txt", [](const std::string&, const std::string& bytes) {
    return std::make_unique<TextAsset>(bytes);
});

} // namespace Engine
