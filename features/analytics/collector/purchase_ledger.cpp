/*
 * Keeps a text file of the purchases made on this device and adds up those of the last 7 and 30
 * days. Each new purchase goes to the top of the file, which lets the sum stop at the first line
 * that is too old.
 */
#include "features/analytics/collector/purchase_ledger.h"

#include "engine/core/file.h"
#include "engine/core/format.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "platform/corvex_core.h"
#include "platform/data_folder.h"
#include "platform/time/time_utils.h"

namespace gridlane {

static int64_t StampOf(DateTime time) {
    // The division drops fractions of a second; midnight at the start of 2 January 2016 gives
    // 86400.
    return (time - DateTime::Of(2016, 1, 1)).ticks / TimeSpan::kTicksPerSecond;
}

std::filesystem::path PurchaseLedger::Path() {
    return DataFolder::Path() / "ledger.dat";
}

void PurchaseLedger::AddPurchaseToLedger(float price, DateTime now) {
    std::optional<std::string> earlier = File::Read(Path());
    // A missing file is normal before the first purchase. A file that exists but can't be read
    // must not be written, or the new line would replace all the earlier ones.
    if (!earlier && std::filesystem::exists(Path())) {
        CorvexCore::LogError("AnalyticsCollector: The ledger can't be read; the purchase isn't added to it");
        return;
    }
    CorvexCore::Log("AnalyticsCollector: Adding purchase to ledger");
    File::Write(Path(), Format("{0},{1}\n", StampOf(now), price) + earlier.value_or(""), File::For::OwnerOnly);
}

PurchaseLedger::Sums PurchaseLedger::SumLedgerPurchases(DateTime now) {
    Sums sums;
    for (const std::string& line : Split(File::Read(Path()).value_or(""), '\n')) {
        size_t comma = line.find(',');
        std::optional<int64_t> stamp = Parse<int64_t>(line.substr(0, comma));
        std::optional<float> price = comma == std::string::npos ? std::nullopt : Parse<float>(line.substr(comma + 1));
        // Ending the loop is enough, because the lines after an old one are older still. Purchases
        // of 5, 2 and 9 made 3, 10 and 40 days ago give 5 for 7 days and 7 for 30 days.
        if (!stamp || !price || *stamp < StampOf(now) - TimeUtils::SecondsInADay(30)) {
            break;
        }
        sums.of30Days += *price;
        sums.of7Days += *stamp >= StampOf(now) - TimeUtils::SecondsInADay(7) ? *price : 0;
    }
    return sums;
}

}  // namespace gridlane
