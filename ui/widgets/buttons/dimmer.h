// Dims a graphic whose colour others may set meanwhile.
#pragma once

#include "engine/ui/graphic.h"

namespace gridlane {

/// A channel that isn't what was written last has been set by somebody else, and counts as the undimmed one from then
/// on. So a screen may recolour a button while it is pressed or disabled.
class Dimmer {
public:
    /// White gives the graphic its own colour back. Without a graphic nothing happens.
    void Apply(Graphic* graphic, const Color& factor) {
        if (!graphic) {
            return;
        }
        for (float Color::* channel : {&Color::r, &Color::g, &Color::b, &Color::a}) {
            if (graphic->GetColor().*channel != m_written.*channel) {
                m_undimmed.*channel = graphic->GetColor().*channel;
            }
        }
        m_written = m_undimmed * factor;
        graphic->SetColor(m_written);
    }

private:
    Color m_undimmed;
    Color m_written;
};

}  // namespace gridlane
