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
#include "network/requests/store_requests.h"
#include "platform/prefs.h"
#include "server/features.h"

namespace gridlane {

namespace {

const std::string& PacksText() {
    static const std::string text = File::Read("data/server/flexible_packs.json").value_or("{}");
    return text;
}

CardDataList CarsOf(int tier, const std::string& query) {
    CardRecordList cards;
    for (const CardData* car : DesignTable<CardList>()->GetNormalCardsForTier(tier)) {
        cards.push_back(std::make_shared<CardRecord>(*car));
    }
    CardFilteringManager queries;
    CardDataList cars;
    for (const std::shared_ptr<CardRecord>& card :
         queries.ApplyQueryCardRecordList(query, cards).value_or(CardRecordList())) {
        cars.push_back(&card->CardData());
    }
    return cars;
}

void SendActiveOffers(Call& /*call*/, const ActiveOffersRequest& request, ActiveOffersResponseDto& answer) {
    answer.offers.emplace();
    answer.offersChecksum = "0";
    if (std::string hash = std::to_string(Prefs::FNV1aHash32(PacksText())); request.packsHash != hash) {
        answer.flexibleCardPacks = FlexiblePacks();
        answer.flexibleCardPacksChecksum = hash;
    }
}

const Endpoint s_activeOffers(&SendActiveOffers);

}  // namespace

const RecordList<FlexibleCardPackDto>& FlexiblePacks() {
    static const RecordList<FlexibleCardPackDto> packs =
        *ReadRecord<ActiveOffersResponseDto>(PacksText())->flexibleCardPacks;
    return packs;
}

CardDataList DrawFlexiblePack(const CardPackData& pack) {
    std::vector<std::string> queries =
        pack.FlexibleCriteria() ? pack.FlexibleCriteria()->CriteriaQuery() : std::vector<std::string>();
    queries.resize(pack.CardDefinitions().size());
    CardDataList drawn;
    for (size_t slot = 0; slot < queries.size(); ++slot) {
        for (int round = 0; round < pack.Multiplier(); ++round) {
            int tier = CardDefinitionData::TierOf(pack.CardDefinitions()[slot].m_cardGroupTierPcts, Random::Value())
                           .value_or(1);
            CardDataList cars = CarsOf(tier, queries[slot]);
            if (cars.empty()) {
                return {};
            }
            drawn.push_back(Random::Pick(cars));
        }
    }
    return drawn;
}

}  // namespace gridlane
