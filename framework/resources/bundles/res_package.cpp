/*
 * Builds the names and paths of a package from its name and the folder above it, without touching
 * any files.
 */
#include "framework/resources/bundles/res_package.h"

#include <algorithm>

#include "framework/core/config/project_path_config.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

ResPackage::ResPackage(std::string packageName, std::string relativePath,
                       std::vector<std::string> updateBlackList)
    : m_PackageName(std::move(packageName)),
      m_RelativePath(std::move(relativePath)),
      m_UpdateBlackList(std::move(updateBlackList)) {}

std::string ResPackage::configFile() const {
    return Format("{0}{1}/{2}", m_RelativePath, m_PackageName, ProjectPathConfig::S->abConfigfileName());
}

std::string ResPackage::zipFileName() const {
    std::string name = m_PackageName;
    // The archives lie side by side, so "i18res/cn" becomes "i18res_cn.zip".
    std::replace(name.begin(), name.end(), '/', '_');
    return name + ".zip";
}

std::string ResPackage::relativeLocalParentFolder() const {
    // "i18res/cn" leaves "i18res/". Without a slash, npos + 1 wraps to 0, so only the relative
    // path remains.
    return m_RelativePath + m_PackageName.substr(0, m_PackageName.rfind('/') + 1);
}

} // namespace Tovin
