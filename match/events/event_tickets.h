// Each match of an event takes a ticket, and time gives them back. Game and server count them by this one rule.
#pragma once

#include "contracts/player/currency_amount.h"
#include "engine/core/date_time.h"

namespace gridlane {

struct EventTickets {
    static constexpr int kTicketsQuantity = 5;
    /// The price of filling them up at once.
    static constexpr int kTicketsCost = 100;
    static constexpr CurrencyType kTicketCostCurrencyType = CurrencyType::Gold;

    bool AreFull() const { return count >= kTicketsQuantity; }
    /// Adds those that have come back, one for each `regenerationTime` of milliseconds. False when none has.
    bool Regenerate(DateTime now, int regenerationTime);
    void Spend(DateTime now);
    /// When this many more tickets will have come back.
    DateTime TimeOfNext(int tickets, int regenerationTime) const;

    int count = kTicketsQuantity;
    DateTime lastRefresh{};  // since when the next one is on its way
};

}  // namespace gridlane
