// A journey as a plain text, with one step on a line:
//
//   give cash 1250       # a comment
//   home
//   tap "Options"
//   wait 2h
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

/// Says which line can't be understood, and why.
class ScriptError : public std::invalid_argument {
public:
    using std::invalid_argument::invalid_argument;
};

/// The arguments that follow a step's name. Each function throws std::invalid_argument if the word doesn't have the
/// right form.
class Arguments {
public:
    explicit Arguments(std::vector<std::string> words) : m_words(std::move(words)) {}

    const std::string& Text(size_t index) const { return m_words[index]; }
    int Count(size_t index) const;
    float Number(size_t index) const;
    /// "500ms", "2s", "5m", "2h", "1d"
    Duration Time(size_t index) const;
    /// "1280x720"
    glm::ivec2 Size(size_t index) const;

    template <class Enum>
    Enum Choice(size_t index) const {
        return static_cast<Enum>(ValueIn(TypeOf<Enum>(), index));
    }

private:
    int64_t ValueIn(const EnumType& type, size_t index) const;

    std::vector<std::string> m_words;
};

/// A step that scripts know. A feature adds its own in a file of its own:
///
///   const ScriptStep s_play("play match", "COUNT", "plays so many", [](Journey& journey, const Arguments& given)
///   {...});
///
/// The names of the arguments determine how they are checked before anything is played: COUNT, X, Y, TIME, SIZE,
/// DIRECTION, KEY. JSON and STEP are the rest of the line; all others are texts.
struct ScriptStep {
    using Action = void (*)(Journey&, const Arguments&);
    using Giver = Gift (*)(const Arguments&);

    ScriptStep(std::string name, std::string arguments, std::string help, Action action);
    /// A step that gives a gift to the player whom the line is about.
    ScriptStep(std::string name, std::string arguments, std::string help, Giver giver);

    std::string name;
    std::string arguments;
    std::string help;
    Action action = nullptr;
    Giver giver = nullptr;
};

/// One step with its arguments.
struct ScriptLine {
    const ScriptStep* step;
    Arguments arguments;
    int number = 0;

    /// None if the line has no step. Throws std::invalid_argument for a wrong line.
    static std::optional<ScriptLine> Read(std::string_view line);
    void Play(Journey& journey) const;
};

class Script {
public:
    /// Throws a ScriptError for the first wrong line.
    explicit Script(std::string_view text);
    /// If a step fails, the error names its line.
    void Play(Journey& journey) const;

    /// All steps, one on a line.
    static std::string Help();

private:
    std::vector<ScriptLine> m_lines;
};

}  // namespace gridlane
