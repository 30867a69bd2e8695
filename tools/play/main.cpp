// gridlane-play: plays a script through the real game, or wanders through it.
#include <fmt/ranges.h>
#include <spdlog/spdlog.h>

#include <iostream>

#include "engine/core/file.h"
#include "tools/play/script.h"
#include "tools/play/second_game.h"
#include "tools/play/wanderer.h"

namespace gridlane {
namespace {

constexpr const char* kHelp = R"(The scripted player of Gridlane.

Usage: gridlane-play [options] SCRIPT    a file, or - for standard input
       gridlane-play [options] [SCRIPT] --wander STEPS

  --pictures FOLDER  write its pictures there, and a sheet of all screens; without it nothing is drawn
  --sound FILE.wav   records what it sounds like, for tools/sounds/measure_sounds.py
  --window SIZE      1280x720 unless it says otherwise
  --language CODE    EN unless it says otherwise
  --seed N           the same seed gives the same journey
  --wander STEPS     then tap, drag and press back at random; the steps are printed as a script
  --log              show the game's log

Exit status: 1 when the journey fails, 2 for a bad line or option.

A script has one step on a line; # begins a comment. A TARGET is a text that can be seen ("Options", "Ends in *"), its
language key, or else the name of an object. "YesNoPopup/Yes" lies below an object of that name, "Card#3" is the third
of several, "@0.5,0.9" a place in the window.

)";

struct Order {
    Journey::Setup setup{};
    std::string scriptFile{};
    std::optional<int> wanderSteps{};
    bool isGuest = false;
    bool showsLog = false;
};

// Walks the words once. An option that takes a value moves the index past it, so the value is
// never judged as a word of its own. What can't be understood throws std::invalid_argument, which
// main turns into exit status 2.
Order ReadOrder(const std::vector<std::string>& words) {
    Order order;
    Arguments given(words);
    for (size_t i = 0; i < words.size(); ++i) {
        const std::string& word = words[i];
        // Advances the loop's own index. `word` still refers to the option itself, so the message
        // names the option and not its value. An empty value counts as missing.
        auto next = [&] {
            return ++i < words.size() && !words[i].empty() ? i : throw std::invalid_argument(word + " needs a value");
        };
        if (word == "--pictures") {
            order.setup.pictures = given.Text(next());
        } else if (word == "--sound") {
            order.setup.sound = given.Text(next());
        } else if (word == "--window") {
            order.setup.window = given.Size(next());
        } else if (word == "--language") {
            order.setup.language = given.Text(next());
        } else if (word == "--seed") {
            order.setup.seed = given.Count(next());
        } else if (word == "--wander") {
            order.wanderSteps = given.Count(next());
        } else if (word == "--log") {
            order.showsLog = true;
        } else if (word == "--guest") {
            // SecondGame::Launch passes this to the process that it spawns.
            order.isGuest = true;
        } else if (word.starts_with("--") || !order.scriptFile.empty()) {
            throw std::invalid_argument(fmt::format("what is '{}'? Try --help.", word));
        } else {
            order.scriptFile = word;
        }
    }
    // Wandering needs no script, since ReadScript makes an empty one of an empty name. A guest
    // gets its steps from the process that launched it.
    if (order.scriptFile.empty() && !order.wanderSteps && !order.isGuest) {
        throw std::invalid_argument("what shall be played? Try --help.");
    }
    // "journeys/shop.txt" gives the name "shop". A name of one character, such as "-", leaves the
    // name that the setup has.
    if (order.scriptFile.size() > 1) {
        order.setup.name = std::filesystem::path(order.scriptFile).stem();
    }
    return order;
}

std::string ReadScript(const std::string& file) {
    if (file == "-") {
        return {std::istreambuf_iterator<char>(std::cin), {}};
    }
    std::optional<std::string> text = file.empty() ? "" : File::Read(file);
    return text ? *text : throw std::invalid_argument(file + " can't be read");
}

void Wander(Journey& journey, const Order& order, const std::string& scriptBefore) {
    // The printing below relies on this list growing while the wanderer plays: what lies from
    // `stepsBefore` on is the wanderer's part.
    const std::vector<std::string>& steps = journey.GetLookout().Steps();
    size_t stepsBefore = steps.size();
    Wanderer wanderer(journey, order.setup.seed);
    // Prints the script's own text and then the wandered steps, so that the output can be played
    // as one script. The seed belongs to it, as it was given to the journey and the wanderer
    // alike.
    auto tell = [&] {
        fmt::print("# Play this with --seed {}\n{}{}\n{}", order.setup.seed, scriptBefore,
                   fmt::join(std::span(steps).subspan(stepsBefore), "\n"), wanderer.Report());
    };
    try {
        wanderer.Wander(*order.wanderSteps);
        // Inside the try, so that a failure at the finish also prints the steps that led to it.
        journey.Finish();
    } catch (const std::exception&) {
        tell();
        journey.GetLookout().KeepSheet();
        // Throws the same exception again, with its type, by which main chooses the exit status.
        throw;
    }
    tell();
}

void Play(const Order& order) {
    spdlog::set_level(order.showsLog ? spdlog::level::info : spdlog::level::off);
    // Must come before the temporary data folder is made: a guest is told which folder to use.
    if (order.isGuest) {
        SecondGame::BeGuest(order.setup);
        return;
    }
    std::string text = ReadScript(order.scriptFile);
    // The whole text is checked here, so a wrong line ends the program before a journey begins.
    Script script(text);
    // Declared before the journey and therefore destroyed after it.
    TemporaryDataFolder dataFolder;
    Journey journey(order.setup);
    script.Play(journey);
    if (order.wanderSteps) {
        Wander(journey, order, text);
    } else {
        journey.Finish();
    }
}

}  // namespace
}  // namespace gridlane

int main(int count, char** arguments) {
    using namespace gridlane;
    // Looks through all words before any is parsed, so help is shown even beside a wrong option.
    if (std::find(arguments, arguments + count, std::string_view("--help")) != arguments + count) {
        fmt::print("{}{}", kHelp, Script::Help());
        return 0;
    }
    try {
        Play(ReadOrder({arguments + 1, arguments + count}));
        return 0;
    } catch (const std::exception& error) {
        fmt::print(stderr, "gridlane-play: {}\n", error.what());
        // A ScriptError is a std::invalid_argument too, so a bad line gives 2 just like a bad
        // option.
        return dynamic_cast<const std::invalid_argument*>(&error) ? 2 : 1;
    }
}
