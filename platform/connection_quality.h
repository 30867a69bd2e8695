#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// Checks from time to time whether there is a network.
class ConnectionQuality : public Component {
    DESCRIBE(ConnectionQuality, Component, m_pollDeltaTime)
public:
    bool IsInternetAvailable() const { return m_isInternetAvailable; }

protected:
    void OnFrame() override;

private:
    float m_pollDeltaTime = 0.5f;  // seconds of game time between two checks
    double m_nextPoll = 0;
    bool m_isInternetAvailable = true;
};

}  // namespace gridlane
