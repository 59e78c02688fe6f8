#pragma once

#include <string>
#include <vector>

namespace Tovin {

// Where updates come from. Empty addresses: there are none.
struct ResUpdateConfig {
    static inline std::string RES_WEB_URL; // of single files
    static inline std::string ZIP_WEB_URL; // of whole packages
};

// A package of asset bundles that can be brought up to date.
class ResPackage {
public:
    // The path is that of the folder above it, with a slash at the end, below the resources folder. Bundles
    // on the black list are never updated.
    ResPackage(std::string packageName, std::string relativePath,
               std::vector<std::string> updateBlackList = {});

    const std::string& packageName() const { return m_PackageName; }
    const std::vector<std::string>& updateBlackList() const { return m_UpdateBlackList; }

    // Its table.
    std::string configFile() const;
    std::string zipFileName() const;
    std::string zipUrl() const { return ResUpdateConfig::ZIP_WEB_URL + zipFileName(); }
    std::string relativeLocalParentFolder() const;
    std::string relativeLocalPackageFolder() const { return m_RelativePath + m_PackageName; }
    std::string GetABLocalRelativePath(const std::string& bundleName) const {
        return m_RelativePath + bundleName;
    }
    std::string GetAssetUrl(const std::string& assetName) const {
        return ResUpdateConfig::RES_WEB_URL + assetName;
    }

private:
    std::string m_PackageName;
    std::string m_RelativePath;
    std::vector<std::string> m_UpdateBlackList;
};

} // namespace Tovin
