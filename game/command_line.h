// The options that were given on the command line.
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
    std::optional<int> frames;  // ends the game after that many frames
    std::string screenshot;     // the file for a picture of the last frame; empty for none
    std::string dataFolder;     // where settings are stored; empty for the usual folder
    std::string server;         // the server's base address; if empty, a local server is started
    std::string disturb;        // a file that makes the local server answer badly; empty for none
    std::string opening;        // how new players begin on the local server; empty for the usual way
    std::string language;

    static CommandLine Parse(const std::vector<std::string>& arguments);
    static std::string Help();
};

}  // namespace gridlane
