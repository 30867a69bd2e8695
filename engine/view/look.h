// The colours of the interface, by what they are for.
#pragma once

#include "engine/view/color.h"

namespace engine {

/// Templates and the tags of a text call them by the same names: "accent", "panel 90%", <color=quiet>.
struct Look {
    // Surfaces. A lighter one lies higher; there are no shadows.
    static constexpr Color kPage = 0x0E1116_rgb;
    static constexpr Color kPanel = 0x171C24_rgb;
    static constexpr Color kRaised = 0x202733_rgb;
    static constexpr Color kLine = 0x2E3744_rgb;
    static constexpr Color kClear = {0, 0, 0, 0};

    static constexpr Color kText = 0xF2F5F9_rgb;
    static constexpr Color kQuiet = 0x9AA7B8_rgb;
    static constexpr Color kDisabled = 0x5B6676_rgb;

    // Signals. Colour never stands alone: a sign or a word goes with it.
    static constexpr Color kAccent = 0xFF5A36_rgb;  // the one main action of a screen
    static constexpr Color kLink = 0x3AA0FF_rgb;    // links and choices
    static constexpr Color kGood = 0x34D17B_rgb;
    static constexpr Color kCareful = 0xFFC043_rgb;
    static constexpr Color kBad = 0xFF4D5E_rgb;

    /// Reads a colour's name, "accent", or with an opacity "panel 90%". No result for anything else.
    static std::optional<Color32> Find(std::string_view name);
};

}  // namespace engine
