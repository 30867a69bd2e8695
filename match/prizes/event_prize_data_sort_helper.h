// Separates the cards that came out of a pack from those that were won one by one, because they are shown differently.
#pragma once

#include <algorithm>

#include "cards/card_record.h"
#include "contracts/cards/card_fwd.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

/// Works for the prizes of events, ladders and milestones.
struct EventPrizeDataSortHelper {
    template <std::derived_from<EventPrizeData> Prize>
    using List = std::vector<std::shared_ptr<Prize>>;

    /// The first prize that is a pack; null when there is none.
    template <class Prize>
    static std::shared_ptr<Prize> TryFindPackPrize(const List<Prize>& prizes) {
        auto pack = std::ranges::find_if(prizes, &EventPrizeData::IsCardPackType);
        return pack == prizes.end() ? nullptr : *pack;
    }

    template <class Prize>
    static List<Prize> StripCardPacksFromPrizes(List<Prize> prizes) {
        std::erase_if(prizes, std::mem_fn(&EventPrizeData::IsCardPackType));
        return prizes;
    }

    /// For each prize that is a single card, moves that card from `cards` into the result. What stays in `cards` is the
    /// pack's.
    template <class Prize>
    static CardRecordList GetSingularPrizeRecordsFromList(const List<Prize>& prizes, CardRecordList& cards) {
        CardRecordList singleCards;
        for (const std::shared_ptr<Prize>& prize : prizes) {
            auto card = std::ranges::find(cards, prize->Guid(), [](const auto& one) { return one->CardData().Guid(); });
            if (prize->IsSingleCardType() && card != cards.end()) {
                singleCards.push_back(*card);
                cards.erase(card);
            }
        }
        return singleCards;
    }
};

}  // namespace gridlane
