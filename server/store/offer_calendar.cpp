/*
 * Turns the offer sheet into dated offers. The sheet is read once, on first use, and split into
 * offers that are always on and templates that a calendar repeats by lane. Lookups ask the
 * calendar for runs, and Dated stamps a copy of the matching template with the run's id and dates.
 * Lasting offers are dated once and handed out as shared objects, so callers must not change them.
 */
#include "server/store/offer_calendar.h"

#include <algorithm>
#include <vector>

#include "engine/core/file.h"
#include "network/formatters/member_formats.h"
#include "network/formatters/record_formatter.h"
#include "platform/time/time_utils.h"
#include "server/calendar.h"

namespace gridlane {

struct OfferRow : Record {
    OptionalText lane;  // if empty, the offer is always on
    int32_t hours = 0;
    std::shared_ptr<OfferDto> offer;  // its id and dates are filled in for each run

    RECORD(OfferRow, Record, lane, hours, offer)
};

struct OfferSheet : Record {
    OptionalRecords<OfferRow> rows;

    RECORD(OfferSheet, Record, rows)
};

FORMATTERS(OfferRow, OfferSheet)

namespace {

std::shared_ptr<OfferDto> Dated(const OfferDto& undated, const CalendarRun& run) {
    auto offer = std::make_shared<OfferDto>(undated);
    offer->id = run.id.ToString();
    offer->startDate = TimeUtils::BuildJavaScriptTimeString(run.start);
    offer->expiryDate = offer->expieryDate = TimeUtils::BuildJavaScriptTimeString(run.end);
    return offer;
}

// The place in `recurring` links the two: `recurring[run.entry]` is the offer of a run. Adding to
// one list without the other would pair runs with the wrong offers.
struct Plan {
    RecordList<OfferDto> lasting;
    RecordList<OfferDto> recurring;  // in the order of the calendar's entries
    Calendar calendar;
};

Plan ReadPlan() {
    RecordList<OfferDto> lasting, recurring;
    std::vector<Calendar::Entry> entries;
    auto sheet = ReadRecord<OfferSheet>(File::Read("data/server/offers.json").value_or("{}"));
    for (const std::shared_ptr<OfferRow>& row : *sheet->rows) {
        const std::string& name = *row->offer->analyticsName;
        if (row->lane->empty()) {
            // The id comes from the name, so renaming such an offer cuts it off from the receipts
            // that players hold.
            lasting.push_back(Dated(*row->offer, {.id = IdFromName("Offer " + name),
                                                  .start = DateTime::Of(2000, 1, 1),
                                                  .end = DateTime::Of(2200, 1, 1)}));
        } else {
            recurring.push_back(row->offer);
            entries.push_back({name, *row->lane, TimeSpan::FromHours(row->hours)});
        }
    }
    return {lasting, recurring, Calendar("Offers", entries)};
}

const Plan& ThePlan() {
    static const Plan plan = ReadPlan();
    return plan;
}

}  // namespace

RecordList<OfferDto> OfferCalendar::Between(DateTime first, DateTime last) {
    // The lasting offers are included whatever the dates asked for, and stand before the recurring
    // ones.
    RecordList<OfferDto> offers = ThePlan().lasting;
    for (const CalendarRun& run : ThePlan().calendar.Between(first, last)) {
        offers.push_back(Dated(*ThePlan().recurring[run.entry], run));
    }
    return offers;
}

std::shared_ptr<OfferDto> OfferCalendar::Find(const GUID& id) {
    const Plan& plan = ThePlan();
    if (std::optional<CalendarRun> run = plan.calendar.Find(id)) {
        return Dated(*plan.recurring[run->entry], *run);
    }
    auto found = std::ranges::find(plan.lasting, id, [](const auto& offer) { return GUID(*offer->id); });
    return found == plan.lasting.end() ? nullptr : *found;
}

std::shared_ptr<OfferDto> OfferCalendar::OfProduct(const std::string& productId, DateTime now) {
    constexpr double kLongestRoundDays = 60;  // within this time every offer of a lane has had its turn
    RecordList<OfferDto> offers = Between(now - TimeSpan::FromDays(kLongestRoundDays), now);
    // Searches from the back, so that a lasting offer, which stands in front, is taken only if no
    // recurring run of those 60 days has the code. A run that has ended by `now` still counts.
    auto found = std::find_if(offers.rbegin(), offers.rend(), [&](const auto& one) { return *one->iap == productId; });
    return found == offers.rend() ? nullptr : *found;
}

}  // namespace gridlane
