// gridlane-server: the game server that the game starts for itself.
#include <sys/stat.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <thread>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/core/log_file.h"
#include "engine/core/stack.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/parse.h"
#include "platform/feature_sets/feature_set_collection.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/own_folder.h"
#include "server/game_server.h"
#include "server/players_file.h"

namespace gridlane {
namespace {

constexpr const char* kHelp = R"(The local game server of Gridlane.

Usage: gridlane-server [options]

  --players FILE  keep the players there; without it they are forgotten at the end
  --log FILE      keep the log there; warnings and errors are also printed
  --hits FOLDER   note the hits of the web analytics there, in web.jsonl; without it they are dropped
  --port N        listen there instead of on any free port
  --disturb FILE  answer some requests badly, as server/disturbance.h describes
  --opening NAME  how new players begin: lessons (the default), stories, or none for ten cards and nothing to learn
  --old-cards     new players also get upgraded cards of older tiers, which the game then has corrected
  --debug         also answer the requests of the debug panel, with which players give themselves things
  --with-parent   belong to the game that started this: listen on the socket that it hands over, and end when it ends

The first line of output is the address that it listens on. A game that is started apart from it can link social
accounts only when both have the same text in the environment variable GRIDLANE_SIGN_IN_KEY.
)";

// An empty path means that the option wasn't given, and port 0 stands for any free port.
struct Options {
    std::string players;
    std::string log;
    std::string hits;
    uint16_t port = 0;
    std::string disturb;
    bool oldCards = false;
    Opening opening = Opening::Lessons;
    bool debug = false;
    bool withParent = false;
};

// The exception carries the text that main prints before the program ends.
Opening ReadOpening(const std::string& word) {
    if (std::optional<Opening> opening = OpeningNamed(word)) {
        return *opening;
    }
    throw std::invalid_argument(WhyNoOpening(word));
}

// Reads a wider number first and then checks the range, so 70000 and -1 are refused and not
// wrapped into some other port. 0 is accepted and means the same as leaving the option out.
uint16_t ReadPort(const std::string& text) {
    std::optional<int> port = Parse<int>(text);
    if (!port || !std::in_range<uint16_t>(*port)) {
        throw std::invalid_argument(fmt::format("A port is a number up to 65535, not '{}'.", text));
    }
    return static_cast<uint16_t>(*port);
}

// Goes through the arguments once, from left to right. If an option is repeated, the last value
// counts. Anything unknown ends the start with an exception, including a value without an option
// before it.
Options Read(int count, char** arguments) {
    Options options;
    for (int i = 1; i < count; ++i) {
        std::string_view option = arguments[i];
        // Takes the next argument and moves the loop past it. With "--port 8080 --debug", i goes
        // from 1 to 2 here, and the loop's own step then reaches "--debug" at 3. Empty text is
        // refused, because an empty path would later count as an option that wasn't given.
        auto value = [&]() -> std::string {
            if (i + 1 == count || !*arguments[i + 1]) {
                throw std::invalid_argument(fmt::format("{} needs something behind it.", option));
            }
            return arguments[++i];
        };
        if (option == "--players") {
            // Paths are resolved here, against the folder in which the program was started,
            // because Run calls EnterOwnFolder before this file is used.
            options.players = std::filesystem::absolute(value());
        } else if (option == "--log") {
            options.log = std::filesystem::absolute(value());
        } else if (option == "--hits") {
            options.hits = std::filesystem::absolute(value());
        } else if (option == "--port") {
            options.port = ReadPort(value());
        } else if (option == "--disturb") {
            options.disturb = std::filesystem::absolute(value());
        } else if (option == "--opening") {
            options.opening = ReadOpening(value());
        } else if (option == "--old-cards") {
            options.oldCards = true;
        } else if (option == "--debug") {
            options.debug = true;
        } else if (option == "--with-parent") {
            options.withParent = true;
        } else {
            throw std::invalid_argument(fmt::format("Unknown option '{}'. Try --help.", option));
        }
    }
    return options;
}

// Turns the JSON library's exceptions into one that names the file, whether the text can't be
// parsed or Add meets a value of the wrong kind.
void ReadDisturbances(const std::string& file, DisturbanceScript& script) {
    std::optional<std::string> text = File::Read(file);
    if (!text) {
        throw std::runtime_error(file + " can't be read");
    }
    try {
        script.Add(Json::parse(*text));
    } catch (const Json::exception& error) {
        throw std::runtime_error(fmt::format("{} isn't a list of disturbances: {}", file, error.what()));
    }
}

/// Our standard input is a pipe from the program that started us. It closes in whatever way that program ends, even if
/// it is killed.
void WaitForParentsEnd() {
    // What arrives is thrown away; only the end of the input matters. read gives 0 once the pipe
    // is closed and a negative number on an error, and both end the wait.
    char ignored[64];
    while (read(STDIN_FILENO, ignored, sizeof ignored) > 0) {
    }
}

// The order matters: the log is opened first so that it covers the steps after it, and the sheets
// are loaded before anything asks for a design table. The call then blocks in web.Run for as long
// as the server works.
void Run(const Options& options) {
    WriteLogTo(options.log, false);
    LeaveStacksUnnamed();
    EnterOwnFolder();
    LoadDesignSheets(Assets::Root() / "sheets");
    // Some rules that server and game share, such as the hash of a deck, depend on feature switches.
    FeatureSetManager::SetCollection(Ref(DesignTable<FeatureSetCollection>()).Share(), nullptr);
    // Must come before the server is made, since the mask only affects files that are created
    // later. 077 takes all rights from the group and from others.
    umask(077);  // the players' file holds the key that signs their tokens
    GameServer server({.playersFile = options.players,
                       .givesOldCards = options.oldCards,
                       .opening = options.opening,
                       .webHitsFolder = options.hits,
                       .isDebugging = options.debug});
    server.SetTermsDate(GameServer::kTermsDate);
    // Done before the web server exists, so that the script already applies to the first request.
    if (!options.disturb.empty()) {
        ReadDisturbances(options.disturb, server.GetScript());
    }
    WebServer web =
        options.withParent ? WebServer(server, ListeningSocket{kSocketOfParent}) : WebServer(server, options.port);
    std::printf("%s\n", web.Address().c_str());
    // Output to a pipe is usually held back until a buffer is full. Without the flush, a program
    // that waits for the address might not get it while web.Run blocks.
    std::fflush(stdout);
    if (options.withParent) {
        std::signal(SIGINT, SIG_IGN);  // Ctrl+C reaches both programs, and the game may still have something to send
        // The wait needs a thread of its own because web.Run occupies this one. It is detached
        // since it can sit in read for as long as the parent lives.
        std::thread([&web] {
            WaitForParentsEnd();
            web.Stop();
        }).detach();
    }
    web.Run();
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    // Looked for before the options are read, so help is also printed when other arguments are
    // wrong.
    if (std::find(arguments, arguments + count, std::string_view("--help")) != arguments + count) {
        std::fputs(gridlane::kHelp, stdout);
        return 0;
    }
    using gridlane::StartFault;
    StartFault fault = StartFault::None;
    try {
        gridlane::Run(gridlane::Read(count, arguments));
    } catch (const std::exception& error) {
        std::fprintf(stderr, "gridlane-server: %s\n", error.what());
        // The exit code tells the starting program what went wrong. Trouble with the players' file
        // brings its own reason along; every other exception ends as Other, with the details only
        // in the printed text.
        const auto* noPlayers = dynamic_cast<const gridlane::NoPlayersFile*>(&error);
        fault = noPlayers ? noPlayers->fault : StartFault::Other;
    }
    return static_cast<int>(fault);
}
