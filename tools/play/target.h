// How a journey names something on the screen.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/scene_object.h"

namespace gridlane {

///   "Options"             by its whole text, else by its object's name
///   "Ends in *"           "*" stands for anything
///   "BUTTON_START"        by the key of its text. English texts are found in other languages too
///   "YesNoPopup/Yes"      somewhere below an object of that name; there may be several
///   "Card#3"              the third of several, in the order of reading
///   "@0.5,0.9"            a place, in shares of the window from its lower left corner
///   face->Owner()         that very object
class Target {
public:
    Target(const char* words) : Target(std::string(words)) {}
    Target(std::string words);
    Target(SceneObject& object);

    /// A place in pixels.
    static Target At(glm::vec2 place);

    const std::string& Words() const { return m_words; }
    std::optional<glm::vec2> Place() const { return m_place; }
    /// Which of several things is meant, counted from 1; 0 for any.
    int Number() const { return m_number; }

    bool MatchesText(const SceneObject& object, std::string_view text) const;
    bool MatchesName(const SceneObject& object) const;

    /// Call it while the game's language is English. It remembers the texts, to find them in other languages too.
    static void LearnEnglish();
    static void ForgetEnglish();

private:
    /// A "/" may also be part of a text, so there are several ways to read the words.
    struct Reading {
        std::vector<std::string> above;  // names, from the top
        std::string name;
        std::vector<std::string> texts;
        bool LiesRight(const SceneObject& object) const;
    };

    std::string m_words;
    std::vector<Reading> m_readings;
    std::optional<glm::vec2> m_place;
    Ref<SceneObject> m_object;
    int m_number = 0;
};

/// The text as one reads it: without tags, on one line, with single spaces.
std::string PlainText(std::string_view tagged);
/// "*" stands for anything.
bool MatchesPattern(std::string_view pattern, std::string_view text);

}  // namespace gridlane
