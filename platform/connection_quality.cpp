/*
 * Polls the network state and keeps the answer between polls. With the default interval, a poll at
 * 10.2 makes the next one due after 10.7.
 */
#include "platform/connection_quality.h"

#include "engine/program/clock.h"
#include "platform/device_facts.h"

namespace gridlane {

DESCRIBED(ConnectionQuality)

void ConnectionQuality::OnFrame() {
    if (Clock::GameTime() > m_nextPoll) {
        m_nextPoll = Clock::GameTime() + m_pollDeltaTime;
        m_isInternetAvailable = DeviceFacts::IsInternetAvailable();
    }
}

}  // namespace gridlane
