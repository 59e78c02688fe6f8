#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace Tovin {

// A name that a table of asset bundles knows: a bundle, or an asset or a scene that lies in one.
class AssetData {
public:
    static constexpr std::string_view kBinaryName = "Tovin.AssetData";

    AssetData() = default;
    AssetData(std::string assetName, short assetType, int abIndex)
        : m_AssetName(std::move(assetName)), m_AbIndex(abIndex), m_AssetType(assetType) {}

    const std::string& assetName() const { return m_AssetName; }
    // Where its bundle stands in the package's list.
    int assetBundleIndex() const { return m_AbIndex; }
    // An eResType.
    short assetType() const { return m_AssetType; }

    template <class V> void Fields(V& v) {
        v("m_AssetName", m_AssetName);
        v("m_AbIndex", m_AbIndex);
        v("m_AssetType", m_AssetType);
    }

private:
    std::string m_AssetName;
    int32_t m_AbIndex = 0;
    int16_t m_AssetType = 0;
};

// One asset bundle.
struct ABUnit {
    static constexpr std::string_view kBinaryName = "Tovin.ABUnit";

    std::string abName; // also the name of its resource
    std::vector<std::string> abDepends;
    std::string md5; // of its file
    int64_t buildTime = 0;
    int32_t fileSize = 0; // in bytes

    std::string ToString() const;
    // Whether this is the bundle's file, whole and undamaged.
    bool IsFile(std::string_view bytes) const;
    static std::string Md5(std::string_view bytes);

    template <class V> void Fields(V& v) {
        v("abName", abName);
        v("abDepends", abDepends);
        v("md5", md5);
        v("buildTime", buildTime);
        v("fileSize", fileSize);
    }
};

} // namespace Tovin
