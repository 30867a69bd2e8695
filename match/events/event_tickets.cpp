/*
 * Works out tickets from elapsed time instead of running a timer. The count and lastRefresh belong
 * together: Regenerate moves both, and Spend restarts the wait only when the tickets were full.
 */
#include "match/events/event_tickets.h"

#include <algorithm>
#include <cmath>

namespace gridlane {

bool EventTickets::Regenerate(DateTime now, int regenerationTime) {
    if (AreFull() || regenerationTime <= 0) {
        return false;
    }
    float gained = std::floor(static_cast<float>((now - lastRefresh).TotalMilliseconds() / regenerationTime));
    if (gained < 1) {
        return false;
    }
    count = static_cast<int>(std::clamp<float>(static_cast<float>(count) + gained, 0, kTicketsQuantity));
    // Moves on by whole waits only, so a wait that has begun isn't lost. With waits of 1000 ms,
    // 2500 ms bring 2 tickets and leave 500 ms towards the next.
    lastRefresh = lastRefresh + TimeSpan::FromMilliseconds(static_cast<double>(gained) * regenerationTime);
    return true;
}

void EventTickets::Spend(DateTime now) {
    // Tested before the count drops: no wait runs while the tickets are full, so the first one
    // spent starts it. Otherwise the time spent full would bring tickets back at once.
    if (AreFull()) {
        lastRefresh = now;
    }
    --count;
}

DateTime EventTickets::TimeOfNext(int tickets, int regenerationTime) const {
    return lastRefresh + TimeSpan::FromMilliseconds(static_cast<double>(tickets) * regenerationTime);
}

}  // namespace gridlane
