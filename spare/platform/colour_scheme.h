#pragma once

#include "engine/core/describe.h"
#include "engine/view/color.h"

namespace gridlane {

/// A pair of colours that belong together.
class ColourScheme : public Object {
    DESCRIBE(ColourScheme, Object, m_primaryColour, m_secondayColour)
public:
    Color PrimaryColour() const { return m_primaryColour; }
    Color SecondaryColour() const { return m_secondayColour; }

private:
    Color m_primaryColour;
    Color m_secondayColour;
};

}  // namespace gridlane
