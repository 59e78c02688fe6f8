#pragma once

#include <memory>
#include <string>

#include "engine/base/class_registry.h"
#include "engine/base/fields.h"
#include "engine/base/object.h"
#include "engine/storage/field_reader.h"

namespace Engine {

// Authored data among the resources: a JSON file that names its class and fields.
//     { "class": "AppConfig", "m_LogLevel": 5 }
// What the file doesn't name keeps the class's default. The class derives from this one, names its fields
// once (see engine/base/fields.h) and registers itself with RegisterConfigAsset.
class ConfigAsset : public Object {};

// A deep copy to change at run time, while the loaded asset stays as it was shipped.
template <class T> std::unique_ptr<T> Clone(const T& asset) {
    auto copy = std::make_unique<T>();
    CopyFields(asset, *copy);
    copy->SetName(asset.Name());
    return copy;
}

// How the engine makes one from data.
class ConfigAssetClass {
public:
    virtual ~ConfigAssetClass() = default;
    virtual std::unique_ptr<ConfigAsset> Read(FieldReader& reader) const = 0;

    template <class T> class Of;
};

template <class T> class ConfigAssetClass::Of final : public ConfigAssetClass {
public:
    std::unique_ptr<ConfigAsset> Read(FieldReader& reader) const override {
        auto made = std::make_unique<T>();
        VisitFields(*made, reader);
        return made;
    }
};

// One line in the class's source: static const RegisterConfigAsset<AppConfig> registeredAppConfig;
template <class T> struct RegisterConfigAsset {
    RegisterConfigAsset() { ClassRegistry<ConfigAssetClass>::template Add<T, ConfigAssetClass::Of<T>>(); }
};

} // namespace Engine
