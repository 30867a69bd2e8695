// What was spent of real money on this device, and when: ledger.dat in the data folder. It outlives a deleted save.
#pragma once

#include <filesystem>

#include "engine/core/date_time.h"

namespace gridlane {

/// One line for each purchase, the newest first: the seconds since the start of 2016, a comma, the reference price.
struct PurchaseLedger {
    struct Sums {
        float of7Days = 0;
        float of30Days = 0;
    };

    static std::filesystem::path Path();
    /// A ledger that can't be read is left as it is, with an error in the log. Raises when it can't be written.
    static void AddPurchaseToLedger(float price, DateTime now);
    /// As far as the lines can be read.
    static Sums SumLedgerPurchases(DateTime now);
};

}  // namespace gridlane
