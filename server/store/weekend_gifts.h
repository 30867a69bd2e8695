// At weekends one of the products with gold or cash gives more than usual.
#pragma once

#include "engine/core/date_time.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

class ProductRow;

/// The products that have a gift in their sheet take turns, week by week. Nothing is stored.
struct WeekendGifts {
    /// The gift of that weekend; empty from Monday to Friday, UTC.
    static RecordList<PeriodicIapDto> At(DateTime time);
    /// How much the player gets in addition to the product's usual quantity if they pay at that time.
    static int For(const ProductRow& product, DateTime time);
};

}  // namespace gridlane
