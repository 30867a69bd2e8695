// Which offers there are, and when: data/server/offers.json, written by make_store.py beside it.
#pragma once

#include <memory>
#include <string>

#include "engine/core/date_time.h"
#include "engine/core/guid.h"
#include "network/records/record.h"
#include "network/records/store_records.h"

namespace gridlane {

/// An offer that recurs has a new id each time, so that the player gets a new receipt for it. Nothing is stored.
struct OfferCalendar {
    /// All offers that are on at any moment from `first` to `last`.
    static RecordList<OfferDto> Between(DateTime first, DateTime last);
    /// Finds past, present and future offers. Null if there is no such offer.
    static std::shared_ptr<OfferDto> Find(const GUID& id);
    /// The offer that was last sold under that product code; null if no offer has it.
    static std::shared_ptr<OfferDto> OfProduct(const std::string& productId, DateTime now);
};

}  // namespace gridlane
