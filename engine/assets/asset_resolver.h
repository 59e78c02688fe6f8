#pragma once

#include "engine/storage/field_reader.h"

namespace Engine {

// Finds the assets that authored data refers to: "@UI/Icon/Coin".
class AssetResolver : public RefResolver {
public:
    Object* Resolve(const std::string& text, Object* (*fits)(Object*)) override;

protected:
    // The object itself or the first of its components that fits.
    static Object* Pick(Object& object, Object* (*fits)(Object*));
};

} // namespace Engine
