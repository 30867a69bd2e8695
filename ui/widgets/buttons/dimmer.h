// Dims a graphic, even if other code changes the graphic's colour meanwhile.
#pragma once

#include "engine/ui/graphic.h"

namespace gridlane {

/// It remembers the colour that it has written last. If a channel is different now, other code has set it, and it
/// becomes the new undimmed value. So a screen may change the colour of a button that is pressed or disabled.
class Dimmer {
public:
    /// With white, the graphic gets its own colour back. Does nothing if `graphic` is null.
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
