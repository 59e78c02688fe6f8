/*
 * Checks where the player's data goes: below an absolute XDG_DATA_HOME, below HOME if that is
 * empty or relative, and below the home in the user database if HOME is empty too.
 */
#include "app/data_folder.h"

#include <gtest/gtest.h>
#include <pwd.h>
#include <unistd.h>

TEST(DataFolder, LiesWhereThePlayersFilesDo) {
    const std::string own = getpwuid(getuid())->pw_dir;
    const struct {
        const char *data, *home;
        std::string folder;
    } cases[] = {
        {"/data", "/home", "/data/parasol-grove"},
        {"", "/home", "/home/.local/share/parasol-grove"},
        {"relative", "/home", "/home/.local/share/parasol-grove"},
        {"", "", own + "/.local/share/parasol-grove"}, // not below the root
    };
    for (const auto& [data, home, folder] : cases) {
        setenv("XDG_DATA_HOME", data, 1);
        setenv("HOME", home, 1);
        EXPECT_EQ(DataFolder::OfPlayer(), folder);
    }
}
