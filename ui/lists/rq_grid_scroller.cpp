/*
 * Ties a quick scroll bar to the ratings of the cards in its grid. The overrides turn scroll
 * indexes into items and write the bubble's text, while a skip request runs the other way: from a
 * rating to an index, and from there to a fraction of the list's length.
 */
#include "ui/lists/rq_grid_scroller.h"

#include "cards/card_record.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(RQGridScroller)

namespace {

std::optional<int> RatingOf(const Param& item) {
    const auto* card = item.As<CardRecord>();
    return card ? std::optional(card->CardData().HandRating()) : std::nullopt;
}

}  // namespace

void RQGridScroller::OnCreated() {
    QuickGridScroller::OnCreated();
    m_subscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::Hand_SkipToRQRequest}, &RQGridScroller::OnSkipToRQRequest);
}

int RQGridScroller::AdjustIndexOnScroll(int index) const {
    return std::max(std::min(index, DataSources().Count() - 1), m_isUsingObjectArray ? 2 : 0);
}

void RQGridScroller::HandleOnScrollDataObject(int index) {
    Param item = DataSources()[index];
    const auto* row = item.As<GridRow>();
    // A row is represented by its first card. An empty row, or an item that isn't a card, has no
    // rating and gets the localised text instead.
    std::optional<int> rating = RatingOf(row && !row->cells.empty() ? row->cells.front() : item);
    m_valueText->SetText(rating ? std::to_string(*rating) : Localisation::Localise("QUICK_SCROLL_SLOTS"));
}

int RQGridScroller::GetIndividualGridDisplayIndex(int index) const {
    // Index 10 becomes 6 with rows and 7 with single cards. The outer max comes last, so an empty
    // list gives 0 and not -1.
    return std::max(std::min(index - (m_isUsingObjectArray ? 4 : 3), DataSources().Count() - 1), 0);
}

int RQGridScroller::SearchForIndex(int rating) const {
    GridItems rows = DataSources();
    int best = 0;
    int bestRating = -1;
    // With rows rated 90, 85 and 80, a request for 87 ends at index 1. Equal ratings don't replace
    // the best one, so the first row wins, and an exact match ends the loop.
    for (int index = 0; index < rows.Count() && bestRating != rating; ++index) {
        Param item = rows[index];
        const auto* row = item.As<GridRow>();
        for (const Param& cell : row ? std::span<const Param>(row->cells) : std::span<const Param>()) {
            std::optional<int> found = RatingOf(cell);
            if (found && *found <= rating && *found > bestRating) {
                best = index;
                bestRating = *found;
            }
        }
    }
    return best;
}

void RQGridScroller::OnSkipToRQRequest(int rating) {
    if (rating > 0) {
        // At least 1, because a list with a single item would otherwise divide by zero. Index 1 of
        // five rows gives 1/4 = 0.25.
        int last = std::max(DataSources().Count() - 1, 1);
        SkipToTheRightPlace(static_cast<float>(SearchForIndex(rating)) / static_cast<float>(last));
    }
}

}  // namespace gridlane
