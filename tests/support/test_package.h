/*
 * Builds zip archives from names and contents held in memory, and lets one stand in for the
 * application's package file while a TestPackage lives. Packages that overlap must end in reverse
 * order, as each puts back the path it found.
 */
#pragma once

#include <zip.h>

#include <map>
#include <stdexcept>
#include <string>

#include "engine/base/application.h"
#include "tests/support/temporary_folder.h"

// The same entries always give the same bytes.
inline void WriteZip(const std::string& file, const std::map<std::string, std::string>& entries) {
    zip_t* archive = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
    if (!archive) throw std::runtime_error("Can't write " + file);
    for (const auto& [name, content] : entries) {
        // The 0 leaves the content with the caller. It is read only in zip_close, so entries must
        // live until then.
        const zip_int64_t index =
            zip_file_add(archive, name.c_str(), zip_source_buffer(archive, content.data(), content.size(), 0),
                         ZIP_FL_ENC_UTF_8);
        // Month in bits 5 to 8, day below, years from 1980: 33 in all. A fixed date keeps the
        // clock out of the bytes.
        constexpr zip_uint16_t k1January1980 = 1 << 5 | 1;
        zip_file_set_dostime(archive, static_cast<zip_uint64_t>(index), 0, k1January1980, 0);
    }
    if (zip_close(archive) != 0) throw std::runtime_error("Can't write " + file);
}

// An installed package of the test's own, until it goes. Entries are named in full
// ("assets/resources/A.json").
class TestPackage {
public:
    explicit TestPackage(const std::map<std::string, std::string>& entries) {
        WriteZip(m_Folder.Path() + "/test.apk", entries);
        Engine::Application::SetPackageFile(m_Folder.Path() + "/test.apk");
    }
    ~TestPackage() { Engine::Application::SetPackageFile(m_Before); }

private:
    const TemporaryFolder m_Folder;
    const std::string m_Before = Engine::Application::PackageFile();
};
