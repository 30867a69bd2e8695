// At weekends one of the bundles of gold and cash brings more than usual.
#pragma once

#include "engine/core/date_time.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

class ProductRow;

/// The products whose sheet names a gift take turns, week by week. Nothing is stored.
struct WeekendGifts {
    /// None from Monday to Friday, UTC.
    static RecordList<PeriodicIapDto> At(DateTime time);
    /// What comes on top of the quantity of a product that is paid at that time.
    static int For(const ProductRow& product, DateTime time);
};

}  // namespace gridlane
