/*
 * Finds the server's own packs by id and draws their cars. DrawFlexiblePack takes the slots in
 * turn, rolls a tier by the slot's rates, lets CarsOf narrow that tier's cars by the slot's query,
 * and picks one at random. The pack list is read on first use and then stays in memory, so a
 * change to the file takes effect at the next start of the server.
 */
#include "server/store/flexible_packs.h"

#include <memory>
#include <string>
#include <vector>

#include "cards/card_data.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "cards/query/card_filtering_manager.h"
#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/file.h"
#include "engine/program/random.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/record_formatter.h"
#include "server/events/event_packs.h"

namespace gridlane {

namespace {

CardDataList CarsOf(int tier, const std::string& query) {
    CardRecordList cards;
    for (const CardData* car : DesignTable<CardList>()->GetNormalCardsForTier(tier)) {
        cards.push_back(std::make_shared<CardRecord>(*car, true));  // as a stock card, for which no clock is needed
    }
    CardFilteringManager queries;
    CardDataList cars;
    for (const std::shared_ptr<CardRecord>& card :
         queries.ApplyQueryCardRecordList(query, cards).value_or(CardRecordList())) {
        cars.push_back(&card->CardData());
    }
    return cars;
}

}  // namespace

const RecordList<FlexibleCardPackDto>& FlexiblePacks() {
    static const RecordList<FlexibleCardPackDto> packs =
        *ReadRecord<ActiveOffersResponseDto>(File::Read("data/server/flexible_packs.json").value_or("{}"))
             ->flexibleCardPacks;
    return packs;
}

std::shared_ptr<FlexibleCardPackDto> FindFlexiblePack(const GUID& id) {
    auto found = std::ranges::find(FlexiblePacks(), id, [](const auto& pack) { return GUID(*pack->id); });
    return found == FlexiblePacks().end() ? EventPacks().Find(id) : *found;
}

CardDataList DrawFlexiblePack(const CardPackData& pack) {
    std::vector<std::string> queries =
        pack.FlexibleCriteria() ? pack.FlexibleCriteria()->CriteriaQuery() : std::vector<std::string>();
    // Gives each slot exactly one query: slots beyond the list get an empty one, and surplus
    // queries are dropped.
    queries.resize(pack.CardDefinitions().size());
    CardDataList drawn;
    for (size_t slot = 0; slot < queries.size(); ++slot) {
        // Each round rolls tier and car anew, so a car can come up twice. Two slots with a
        // multiplier of 3 give six cars, the first three from slot 0.
        for (int round = 0; round < pack.Multiplier(); ++round) {
            int tier = CardDefinitionData::TierOf(pack.CardDefinitions()[slot].m_cardGroupTierPcts, Random::Value())
                           .value_or(1);
            CardDataList cars = CarsOf(tier, queries[slot]);
            if (cars.empty()) {
                // Drops the cars drawn so far as well, so that a pack is never given in part.
                return {};
            }
            drawn.push_back(Random::Pick(cars));
        }
    }
    return drawn;
}

}  // namespace gridlane
