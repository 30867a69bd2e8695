/*
 * Reads scripts and plays them. Steps enter a shared list when they are constructed;
 * ScriptLine::Read finds the one that a line names, cuts the rest into words as the step's
 * argument kinds demand, and has each word checked. Script does this for all lines in its
 * constructor, so a wrong line is reported before the first step is played. While playing, the
 * steps convert the stored words once more through Arguments.
 */
#include "tools/play/script.h"

#include <iomanip>
#include <sstream>

#include "foundation/text/parse.h"

namespace gridlane {

namespace {

/// All registered steps, in the order of their registration.
std::vector<const ScriptStep*>& AllSteps() {
    // Made at the first call, so steps that are static objects in other files can register in
    // whatever order those files are initialised.
    static std::vector<const ScriptStep*> steps;
    return steps;
}

[[noreturn]] void Refuse(const std::string& word, std::string_view wanted) {
    throw std::invalid_argument(fmt::format("'{}' is no {}", word, wanted));
}

/// The step with the longest name with which the line begins.
const ScriptStep& StepOf(std::string_view line) {
    const ScriptStep* found = nullptr;
    for (const ScriptStep* step : AllSteps()) {
        // The space keeps "give cards 3" from matching "give card".
        bool matches = line == step->name || line.starts_with(step->name + " ");
        // "see no Options" begins with "see" as well as "see no"; the longer name wins, whatever
        // the order of registration.
        if (matches && (!found || step->name.size() > found->name.size())) {
            found = step;
        }
    }
    if (!found) {
        Refuse(std::string(line), "step");
    }
    return *found;
}

bool IsAtEnd(std::istream& line) {
    // A # begins a comment only where a word could begin, so "Card#3" stays whole.
    return (line >> std::ws).eof() || line.peek() == '#';
}

std::string ReadWord(std::istream& line, const std::string& kind) {
    if (IsAtEnd(line)) {
        throw std::invalid_argument(kind + " is missing");
    }
    std::string word;
    bool isQuoted = line.peek() == '"';
    // These take the rest of the line as it stands, with its quotation marks and any #. A nested
    // step deals with its own comment when it is read.
    if (kind == "JSON" || kind == "STEP") {
        std::getline(line, word);
    } else if ((line >> std::quoted(word)).eof() && isQuoted) {
        throw std::invalid_argument("a quotation mark is missing");
    }
    return word;
}

// Converts the word only to see whether that throws, and drops the result. Kinds that aren't named
// here are texts and pass as they are.
void Check(const Arguments& arguments, size_t index, const std::string& kind) {
    if (kind == "COUNT") {
        arguments.Count(index);
    } else if (kind == "X" || kind == "Y") {
        arguments.Number(index);
    } else if (kind == "TIME") {
        arguments.Time(index);
    } else if (kind == "SIZE") {
        arguments.Size(index);
    } else if (kind == "DIRECTION") {
        arguments.Choice<Direction>(index);
    } else if (kind == "KEY") {
        arguments.Choice<Key>(index);
    } else if (kind == "STEP") {
        // Checks the inner line too, so "try wait 2x" is refused before anything is played.
        ScriptLine::Read(arguments.Text(index));
    } else if (kind == "JSON" && !Json::accept(arguments.Text(index))) {
        Refuse(arguments.Text(index), "JSON");
    }
}

}  // namespace

int Arguments::Count(size_t index) const {
    std::optional<int32_t> count = Parse<int32_t>(Text(index));
    if (!count || *count < 0) {
        Refuse(Text(index), "count");
    }
    return *count;
}

float Arguments::Number(size_t index) const {
    std::optional<float> number = Parse<float>(Text(index));
    if (!number) {
        Refuse(Text(index), "number");
    }
    return *number;
}

Duration Arguments::Time(size_t index) const {
    // "ms" stands before "s" because "500ms" ends with both; it gives 500 * 0.001 = 0.5 seconds. A
    // number without a unit matches none and is refused.
    constexpr std::pair<std::string_view, double> kUnits[] = {
        {"ms", 0.001}, {"s", 1}, {"m", 60}, {"h", 3600}, {"d", 86400}};
    std::string_view word = Text(index);
    for (auto [unit, seconds] : kUnits) {
        auto count = word.ends_with(unit) ? Parse<double>(word.substr(0, word.size() - unit.size())) : std::nullopt;
        if (count && *count >= 0) {
            return Duration(*count * seconds);
        }
    }
    Refuse(Text(index), "time such as 500ms, 2s, 5m, 2h or 1d");
}

glm::ivec2 Arguments::Size(size_t index) const {
    glm::ivec2 size(0);
    if (std::sscanf(Text(index).c_str(), "%dx%d", &size.x, &size.y) != 2 || size.x <= 0 || size.y <= 0) {
        Refuse(Text(index), "size such as 1280x720");
    }
    return size;
}

int64_t Arguments::ValueIn(const EnumType& type, size_t index) const {
    for (const EnumType::Entry& entry : type.Entries()) {
        // Ignores case, so "enter" finds Enter.
        if (strcasecmp(entry.name.c_str(), Text(index).c_str()) == 0) {
            return entry.value;
        }
    }
    Refuse(Text(index), type.Name());
}

ScriptStep::ScriptStep(std::string stepName, std::string itsArguments, std::string itsHelp, Action itsAction)
    : name(std::move(stepName)), arguments(std::move(itsArguments)), help(std::move(itsHelp)), action(itsAction) {
    // The list keeps the address, so a step must stay where it was constructed.
    AllSteps().push_back(this);
}

ScriptStep::ScriptStep(std::string stepName, std::string itsArguments, std::string itsHelp, Giver itsGiver)
    : ScriptStep(std::move(stepName), std::move(itsArguments), std::move(itsHelp), Action()) {
    giver = itsGiver;
}

std::optional<ScriptLine> ScriptLine::Read(std::string_view line) {
    size_t first = line.find_first_not_of(" \t\r");
    if (first == std::string_view::npos || line[first] == '#') {
        return std::nullopt;
    }
    // Also drops the \r of Windows line ends; "home\r" would match no step.
    line = line.substr(first, line.find_last_not_of(" \t\r") + 1 - first);
    const ScriptStep& step = StepOf(line);
    std::istringstream rest{std::string(line.substr(step.name.size()))};
    std::istringstream kinds(step.arguments);
    std::vector<std::string> words;
    // The step's kinds decide how many words are read. For `hold "Play now" 2s # long` they are
    // TARGET and TIME, which take "Play now" and "2s"; what remains is a comment and thus counts
    // as the end.
    for (std::string kind; kinds >> kind;) {
        words.push_back(ReadWord(rest, kind));
        Check(Arguments(words), words.size() - 1, kind);
    }
    if (!IsAtEnd(rest)) {
        throw std::invalid_argument(fmt::format("there is more than '{} {}' takes", step.name, step.arguments));
    }
    return ScriptLine{&step, Arguments(std::move(words))};
}

void ScriptLine::Play(Journey& journey) const {
    if (step->giver) {
        journey.Give(step->giver(arguments));
    } else {
        step->action(journey, arguments);
    }
}

Script::Script(std::string_view text) {
    std::istringstream lines{std::string(text)};
    int number = 1;
    // Counts empty lines and comments too, so the number is the one that an editor shows.
    for (std::string line; std::getline(lines, line); ++number) {
        try {
            if (std::optional<ScriptLine> read = ScriptLine::Read(line)) {
                m_lines.emplace_back(std::move(*read)).number = number;
            }
        } catch (const std::invalid_argument& error) {
            throw ScriptError(fmt::format("line {}: {}", number, error.what()));
        }
    }
}

void Script::Play(Journey& journey) const {
    for (const ScriptLine& line : m_lines) {
        try {
            line.Play(journey);
        } catch (const std::invalid_argument& error) {
            throw ScriptError(fmt::format("line {}: {}", line.number, error.what()));
        } catch (const std::exception& error) {
            throw JourneyFailure(fmt::format("line {}: {}", line.number, error.what()));
        }
    }
}

std::string Script::Help() {
    std::string help;
    for (const ScriptStep* step : AllSteps()) {
        help += fmt::format("  {:<27} {}\n", step->name + " " + step->arguments, step->help);
    }
    return help;
}

}  // namespace gridlane
