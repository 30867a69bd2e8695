// The scene that the program shows before the game's own.
#pragma once

#include "engine/ui/canvas.h"

namespace gridlane {

/// Shows only the canvas that was made for this platform.
class BootScene : public Component {
    DESCRIBE(BootScene, Component, m_iOSCanvas, m_androidCanvas)
protected:
    void OnCreated() override;

private:
    OptionalRef<Canvas> m_iOSCanvas;
    OptionalRef<Canvas> m_androidCanvas;
};

}  // namespace gridlane
