#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/assets/assets.h"

namespace Engine {

class AssetFolder;

// A file of assets that come and go together: a zip, made at build time from a folder of content/bundles.
// What its templates refer to is looked for in the bundle first, then among the built-in resources.
class AssetBundle : public Object {
public:
    // From the disk or the installed package. Empty when there is no such file or, logged, when it is
    // damaged.
    static Ref<AssetBundle> Load(const std::string& file);
    // The result is an AssetBundle.
    static AssetRequest LoadAsync(std::string file);
    ~AssetBundle() override;

    // Paths within the bundle without suffix ("Common/MaskPanel"), sorted.
    std::vector<std::string> AssetNames() const;
    // Whatever the case of its letters. Empty where there is none of that name or it is of another kind.
    template <class T> Ref<T> LoadAsset(std::string_view name) {
        return LoadWhere(name, [](Object& asset) { return dynamic_cast<T*>(&asset) != nullptr; })
            .template As<T>();
    }
    Ref<Object> LoadAsset(std::string_view name) { return LoadWhere(name, nullptr); }
    // Ends without a result when the bundle is unloaded before.
    AssetRequest LoadAssetAsync(std::string name);

    // Ends the bundle. What was loaded from it goes too, or else stays until it is unloaded by itself.
    void Unload(bool destroyLoaded);

private:
    static Ref<AssetBundle> FromBytes(std::optional<std::string> bytes, const std::string& file);
    explicit AssetBundle(std::unique_ptr<AssetFolder> assets);
    Ref<Object> LoadWhere(std::string_view name, const Assets::Filter& fits);

    std::unique_ptr<AssetFolder> m_Assets;
};

} // namespace Engine
