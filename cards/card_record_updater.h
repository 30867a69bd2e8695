// Gives cards their races back one by one, as time passes while the game runs.
#pragma once

#include <unordered_set>

#include "contracts/cards/card_fwd.h"
#include "engine/core/describe.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardTierList;
class IDependencyInjector;
class IServerDateTimeService;

/// It holds only cards that miss races, so that full ones cost nothing: a card that has all its races again is dropped.
/// The player's deck owns the updater and calls Update once a frame. PlayerCardServicing gives races back for money.
class CardRecordUpdater : public Object {
    DESCRIBE(CardRecordUpdater, Object, m_cardTierList, m_serverDateTimeService)
public:
    explicit CardRecordUpdater(IDependencyInjector& injector);

    /// Does nothing if a card with the same identifier is already here.
    void Add(const std::shared_ptr<CardRecord>& card);
    void Remove(const CardRecord& card);
    /// Call it when all cards of the deck are replaced, because the new cards have the identifiers of the old ones.
    void Clear();
    /// Returns the cards that had no race left and have one again.
    CardRecordList Update();

private:
    Use<CardTierList> m_cardTierList;
    Use<IServerDateTimeService> m_serverDateTimeService;
    CardRecordList m_cardRecords;
    std::unordered_set<GUID> m_guids;
};

}  // namespace gridlane
