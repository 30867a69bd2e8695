// The purchases for real money on this device: ledger.dat in the data folder. The file is kept when the save is
// deleted.
#pragma once

#include <filesystem>

#include "engine/core/date_time.h"

namespace gridlane {

/// The file has one line for each purchase, the newest first: the seconds since the start of 2016, a comma, and the
/// price in the reference currency.
struct PurchaseLedger {
    struct Sums {
        float of7Days = 0;
        float of30Days = 0;
    };

    static std::filesystem::path Path();
    /// If the ledger can't be read, it is left as it is and an error is logged. Raises an error if it can't be written.
    static void AddPurchaseToLedger(float price, DateTime now);
    /// Stops at the first line that can't be read.
    static Sums SumLedgerPurchases(DateTime now);
};

}  // namespace gridlane
