// Writes the table of the game's asset bundles:
//     bundle_tool OUTPUT BUNDLE...
// A bundle's file name is the name the game knows it by.

#include <filesystem>

#include "content/tools/bundle_table.h"
#include "engine/storage/files.h"
#include "framework/core/saves/serialize_helper.h"
#include "framework/core/time/date_time.h"

namespace {

// A table is as old as its newest bundle, so that building again without a change gives the same file.
int64_t ChangeTime(const std::filesystem::path& file) {
    const auto time = std::chrono::file_clock::to_sys(std::filesystem::last_write_time(file));
    return (Tovin::DateTime::UnixEpoch() +
            std::chrono::duration_cast<Tovin::TimeSpan>(time.time_since_epoch()))
        .ticks;
}

} // namespace

int main(int count, char** arguments) {
    try {
        if (count < 2) throw std::runtime_error("expected an output file and bundles");
        const std::vector<std::filesystem::path> bundles(arguments + 2, arguments + count);
        int64_t newest = 0;
        for (const auto& file : bundles) newest = std::max(newest, ChangeTime(file));

        Tovin::AssetDataPackage table("bundles", "", newest);
        for (const auto& file : bundles) {
            const std::string name = file.filename().string();
            if (name != table.InLowerCase(name))
                throw std::runtime_error(name + ": names of bundles have no capitals");
            const auto bytes = Engine::Files::ReadWhole(file.string());
            if (!bytes) throw std::runtime_error("can't read " + file.string());
            AddBundle(table, name, *bytes, {}, ChangeTime(file));
        }
        const Tovin::AssetDataPackage::SerializeData data = table.GetSerializeData();
        return Tovin::SerializeHelper::SerializeBinary(arguments[1], &data) ? 0 : 1;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "bundle_tool: %s\n", error.what());
        return 1;
    }
}
