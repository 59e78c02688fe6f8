#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>

// An empty folder that goes with the test.
class TemporaryFolder {
public:
    TemporaryFolder() : m_Path((std::filesystem::temp_directory_path() / "match3-test.XXXXXX").string()) {
        if (!mkdtemp(m_Path.data())) throw std::runtime_error("No temporary folder");
    }
    ~TemporaryFolder() {
        std::error_code error;
        std::filesystem::remove_all(m_Path, error);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    TemporaryFolder& operator=(const TemporaryFolder&) = delete;

    // Without a slash at the end.
    const std::string& Path() const { return m_Path; }
    operator const std::string&() const { return m_Path; }

private:
    std::string m_Path;
};
