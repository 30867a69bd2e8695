// Push messaging on this machine: to send a message, put a file into the folder push/ of the data folder.
//
//   push/anything.json   {"from": "support", "data": {"origin": "helpshift", "alert": "We have looked into it."}}
#pragma once

#include <functional>
#include <future>

#include "platform/notifications/push_notification_handler.h"

namespace gridlane {

/// Both listeners are called on another thread. A message's file is deleted once it is read.
class LocalPushMessaging {
public:
    static constexpr double kSecondsBetweenLooks = 2;

    LocalPushMessaging(std::function<void(std::string)> tokenReceived,
                       std::function<void(PushMessage)> messageReceived);
    void Tick();

private:
    std::function<void(PushMessage)> m_messageReceived;
    std::future<void> m_looking;
    double m_nextLook = 0;  // when the folder is checked next, in real time
};

}  // namespace gridlane
