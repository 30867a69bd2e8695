// The scripted player's finger: real events of the pointer and the keys, at a person's pace.
#pragma once

#include "engine/program/input.h"
#include "tools/play/lookout.h"

namespace gridlane {

/// All places are in pixels of the window.
class Finger {
public:
    explicit Finger(Lookout& lookout) : m_lookout(lookout) {}

    void Press(glm::vec2 place);
    /// Moves in a straight line, at an even speed.
    void MoveTo(glm::vec2 place, double seconds);
    void Lift();
    glm::vec2 Place() const { return m_place; }

    /// Up and right are positive.
    void TurnWheel(glm::vec2 place, glm::vec2 notches);
    /// Turns the wheel over a list so that its content moves by about that much. Returns false if the list can't be
    /// reached, or is at its end.
    bool Scroll(const Thing& list, glm::vec2 by);
    /// Scrolls one of the lists that contain the thing, to bring it towards the middle.
    bool ScrollTowards(const Sight& sight, const Thing& thing);

    /// `held` is another key that is held down meanwhile.
    void Strike(Key key, Key held = Key::None);
    void Write(const std::string& text);

private:
    void Send(InputEvent event);

    Lookout& m_lookout;
    glm::vec2 m_place{0};
};

}  // namespace gridlane
