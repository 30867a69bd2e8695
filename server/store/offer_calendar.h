// Which offers there are, and when: data/server/offers.json, written by make_store.py beside it.
#pragma once

#include <memory>
#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

/// An offer that recurs has a new id each time, so the player's receipt for it begins anew. Nothing is stored.
struct OfferCalendar {
    /// All that are on at any moment of that time.
    static RecordList<OfferDto> Between(DateTime first, DateTime last);
    /// Past, present or to come. Null when there is none.
    static std::shared_ptr<OfferDto> Find(const GUID& id);
    /// The one that was the last to be sold under that product code; null when none ever is.
    static std::shared_ptr<OfferDto> OfProduct(const std::string& productId, DateTime now);
};

}  // namespace gridlane
