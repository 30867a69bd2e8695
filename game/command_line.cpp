/*
 * Turns the program's arguments into a CommandLine with the help of one table, whose entries hold
 * an option's name, its help text and the function that writes its value into the result. Parse
 * looks up each word from left to right, lets the entry found fill the result, and then checks
 * combinations that no single option can judge. Help prints the same table, so an entry added
 * there is both understood and explained. A refused word raises an exception, so the caller never
 * gets a half-filled result.
 */
#include "game/command_line.h"

#include <charconv>
#include <functional>

#include "contracts/onboarding/opening.h"

namespace gridlane {

namespace {

// The views must point to text that outlives the table, as the literals below do. An option
// without an argument has its function called with an empty text.
struct Option {
    std::string_view name;
    std::string_view argument;  // empty if the option has no argument
    std::string_view meaning;
    std::function<void(CommandLine&, const std::string&)> apply;
};

// from_chars stops at the first character it can't use, so "12x" is refused because the end isn't
// reached. "+5" and a leading blank are refused too, a number too large for int gives an error,
// and "-3" is read but fails the last check.
int PositiveNumber(std::string_view option, const std::string& text) {
    int number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < 1) {
        throw CommandLineError(fmt::format("{} needs a whole number above 0, not '{}'.", option, text));
    }
    return number;
}

/// Makes the path absolute, because the game changes its working folder.
std::string Absolute(const std::string& path) {
    return std::filesystem::absolute(path);
}

std::string KnownOpening(const std::string& word) {
    if (!OpeningNamed(word)) {
        throw CommandLineError(WhyNoOpening(word));
    }
    return word;
}

const std::vector<Option>& Options() {
    using C = CommandLine;
    using S = const std::string&;
    static const std::vector<Option> options{
        {"--help", "", "show this text", [](C& c, S) { c.help = true; }},
        {"--version", "", "show the version", [](C& c, S) { c.version = true; }},
        {"--verbose", "", "print the whole log, not only warnings and errors", [](C& c, S) { c.verbose = true; }},
        {"--headless", "", "run without a window", [](C& c, S) { c.headless = true; }},
        {"--debug", "", "show the developers' panel; the local server answers its requests",
         [](C& c, S) { c.debug = true; }},
        {"--frames", "N", "stop after N frames", [](C& c, S text) { c.frames = PositiveNumber("--frames", text); }},
        {"--screenshot", "FILE", "write a picture of the last frame (PNG)",
         [](C& c, S text) { c.screenshot = Absolute(text); }},
        {"--data", "FOLDER", "keep settings and saved games there",
         [](C& c, S text) { c.dataFolder = Absolute(text); }},
        {"--server", "ADDRESS", "play on this server instead of a local one", [](C& c, S text) { c.server = text; }},
        {"--disturb", "FILE", "let the local server answer some requests badly",
         [](C& c, S text) { c.disturb = Absolute(text); }},
        {"--opening", "NAME", "how a new player begins: lessons (the default), stories or none",
         [](C& c, S text) { c.opening = KnownOpening(text); }},
        // The next two do nothing here: LaunchArguments carries them out.
        {"-reset", "", "forget the saved game first", [](C&, S) {}},
        {"-skiptutorial", "", "start without the tutorials", [](C&, S) {}},
        {"-language", "CODE", "start in this language: en or de", [](C& c, S text) { c.language = text; }},
    };
    return options;
}

}  // namespace

CommandLine CommandLine::Parse(const std::vector<std::string>& arguments) {
    CommandLine line;
    for (size_t i = 0; i < arguments.size(); ++i) {
        // Only the whole word matches, so "--frames=5" is unknown. If an option is repeated, its
        // last value stays.
        auto option = std::ranges::find(Options(), arguments[i], &Option::name);
        if (option == Options().end()) {
            throw CommandLineError(fmt::format("Unknown option '{}'. Try --help.", arguments[i]));
        }
        // An empty argument counts as a missing one, because an empty field of the result means
        // that the option wasn't given.
        if (!option->argument.empty() && (i + 1 == arguments.size() || arguments[i + 1].empty())) {
            throw CommandLineError(fmt::format("{} needs {} behind it.", option->name, option->argument));
        }
        // Taking the argument also moves the loop past it: for "--frames 5 --debug", i goes from 0
        // to 1 here, and the next round starts at "--debug".
        option->apply(line, option->argument.empty() ? "" : arguments[++i]);
    }
    // Checked after the loop, so that it doesn't matter whether --server stands before or behind
    // the other option.
    for (const auto& [option, value] : {std::pair("--opening", line.opening), {"--disturb", line.disturb}}) {
        if (!line.server.empty() && !value.empty()) {
            throw CommandLineError(
                fmt::format("{} is for the local server. Give it to the one at {}.", option, line.server));
        }
    }
    return line;
}

std::string CommandLine::Help() {
    std::string text = "Gridlane: collect car cards and race them.\n\nUsage: gridlane [options]\n\n";
    for (const Option& option : Options()) {
        // Name and argument are joined first, so that the width covers both: "--frames N" has 10
        // characters and gets 12 blanks to fill the column.
        text += fmt::format("  {:<22} {}\n", fmt::format("{} {}", option.name, option.argument), option.meaning);
    }
    return text;
}

}  // namespace gridlane
