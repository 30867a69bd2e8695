// Starts the remote error log in scenes that run without the game.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

class Rapid7Initialiser : public Component {
    DESCRIBE(Rapid7Initialiser, Component)

protected:
    void OnCreated() override;
};

}  // namespace gridlane
