/*
 * Ticks a list of cards and drops those whose UpdateTick returns false. The set of GUIDs mirrors
 * the list, so that Add can refuse a duplicate without a search; whatever changes one has to
 * change the other. Update dereferences both injected services without a check, so they must be
 * there before the first tick.
 */
#include "cards/card_record_updater.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/i_server_date_time_service.h"
#include "foundation/dependency_injector.h"

namespace gridlane {

DESCRIBED(CardRecordUpdater)

CardRecordUpdater::CardRecordUpdater(IDependencyInjector& injector) {
    injector.Inject(*this);
}

void CardRecordUpdater::Add(const std::shared_ptr<CardRecord>& card) {
    if (card && m_guids.insert(card->Guid()).second) {
        m_cardRecords.push_back(card);
    }
}

void CardRecordUpdater::Remove(const CardRecord& card) {
    if (m_guids.erase(card.Guid()) > 0) {
        std::erase_if(m_cardRecords, [&](const auto& other) { return other->Guid() == card.Guid(); });
    }
}

void CardRecordUpdater::Clear() {
    m_cardRecords.clear();
    m_guids.clear();
}

CardRecordList CardRecordUpdater::Update() {
    CardRecordList recovered;
    std::erase_if(m_cardRecords, [&](const std::shared_ptr<CardRecord>& card) {
        bool hadNoRace = card->RequiresService();
        bool isDone = !card->UpdateTick(*m_cardTierList, *m_serverDateTimeService);
        // Asked again because the tick may have given a race back. A card can be reported here and
        // still stay in the list, if it misses further races.
        if (hadNoRace && !card->RequiresService()) {
            recovered.push_back(card);
        }
        if (isDone) {
            // Without this, Add would refuse the card when it misses races again.
            m_guids.erase(card->Guid());
        }
        return isDone;
    });
    return recovered;
}

}  // namespace gridlane
