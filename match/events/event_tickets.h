// Each match of an event costs a ticket, and tickets come back with time. The game and the server count by these rules.
#pragma once

#include "contracts/player/currency_amount.h"
#include "engine/core/date_time.h"

namespace gridlane {

struct EventTickets {
    static constexpr int kTicketsQuantity = 5;
    /// The price of filling up all tickets at once.
    static constexpr int kTicketsCost = 100;
    static constexpr CurrencyType kTicketCostCurrencyType = CurrencyType::Gold;

    bool AreFull() const { return count >= kTicketsQuantity; }
    /// Adds the tickets that have come back: one for each `regenerationTime`, in milliseconds. Returns whether there
    /// were any.
    bool Regenerate(DateTime now, int regenerationTime);
    void Spend(DateTime now);
    /// The time at which this many more tickets will have come back.
    DateTime TimeOfNext(int tickets, int regenerationTime) const;

    int count = kTicketsQuantity;
    DateTime lastRefresh{};  // when the wait for the next ticket began
};

}  // namespace gridlane
