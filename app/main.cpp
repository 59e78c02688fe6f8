/*
 * Parses the arguments, then prints the help or runs the game, and turns exceptions into exit
 * codes: 2 for a bad argument, 1 for other failures.
 */
#include <cstdio>

#include "app/game_run.h"

int main(int argc, char** argv) {
    try {
        const CommandLine line = CommandLine::Parse({argv + 1, argv + argc});
        if (line.wantsHelp) {
            std::fputs(CommandLine::Help(), stdout);
            return 0;
        }
        return RunGame(line);
    } catch (const BadArgument& error) {
        std::fprintf(stderr, "%s\nTry --help.\n", error.what());
        return 2;
    } catch (const std::exception& error) {
        std::fprintf(stderr, "The game can't run: %s\n", error.what());
        return 1;
    }
}
