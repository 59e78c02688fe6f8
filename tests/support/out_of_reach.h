#pragma once

#include <cstdio>
#include <filesystem>
#include <string>
#include <utility>

// While it exists, a file is there but can't be opened.
class OutOfReach {
public:
    explicit OutOfReach(std::string file) : m_File(std::move(file)) {
        std::filesystem::rename(m_File, Away());
        std::filesystem::create_symlink(m_File, m_File); // leads nowhere but to itself
    }
    ~OutOfReach() { std::rename(Away().c_str(), m_File.c_str()); }

private:
    std::string Away() const { return m_File + ".away"; }
    std::string m_File;
};
