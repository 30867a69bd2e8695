// What the person typed behind the program's name.
#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace gridlane {

/// Raised for a command line that can't be understood; its text is for the person who typed it.
class CommandLineError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct CommandLine {
    bool help = false;
    bool version = false;
    bool verbose = false;
    bool headless = false;
    bool debug = false;
    std::optional<int> frames;  // stop after so many
    std::string screenshot;     // picture of the last frame; empty for none
    std::string dataFolder;     // where settings are kept; empty for the person's own
    std::string server;         // base address; empty starts the local one
    std::string disturb;        // file that makes the local one answer badly; empty for none
    std::string opening;        // of a new player on the local server; empty for the usual one
    std::string language;

    static CommandLine Parse(const std::vector<std::string>& arguments);
    static std::string Help();
};

}  // namespace gridlane
