// Keeps a list of the control messages that a socket has missed, for callers that only want to know and don't request
// them again.
#pragma once

#include <cstdint>
#include <utility>
#include <vector>

namespace gridlane {

class WebSocketMessagingManager {
public:
    static constexpr int64_t NO_MESSAGES_RECEIVED = -1;

    /// Call it for each control message, with its own number and the number of the one before it. Returns true if that
    /// one never came.
    bool CheckForMissingMessages(int64_t currentMessageId, int64_t lastControlMessageId) {
        int64_t received = std::exchange(m_receivedLastControlMessageId, currentMessageId);
        bool wasMissed = lastControlMessageId != 0 && lastControlMessageId != received;
        if (wasMissed) {
            m_missingMessageIds.push_back(lastControlMessageId);
        }
        return wasMissed;
    }
    const std::vector<int64_t>& MissingMessageIds() const { return m_missingMessageIds; }

private:
    int64_t m_receivedLastControlMessageId = NO_MESSAGES_RECEIVED;
    std::vector<int64_t> m_missingMessageIds;
};

}  // namespace gridlane
