/*
 * Derives a save file's folder and name; as the name follows from the class's, a renamed class no
 * longer finds its old file.
 */
#include "framework/core/saves/data_class_handler.h"

#include "framework/core/text/string_hash.h"
#include "framework/resources/file_path.h"

namespace Tovin {

std::string SaveFiles::Folder() { return FilePath::GetPersistentPath("cache/"); }

std::string SaveFiles::NameOf(const std::string& typeName, bool encry) {
    return encry ? std::to_string(StringHash(typeName)) : typeName;
}

} // namespace Tovin
