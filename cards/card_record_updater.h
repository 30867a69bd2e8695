// Gives cards their races back while the game runs.
#pragma once

#include <unordered_set>

#include "contracts/cards/card_fwd.h"
#include "engine/core/describe.h"
#include "engine/core/guid.h"

namespace gridlane {

class CardTierList;
class IDependencyInjector;
class IServerDateTimeService;

/// Only cards that miss races cost anything: one that has all of them leaves. The player's deck owns it and calls
/// Update once a frame.
class CardRecordUpdater : public Object {
    DESCRIBE(CardRecordUpdater, Object, m_cardTierList, m_serverDateTimeService)
public:
    explicit CardRecordUpdater(IDependencyInjector& injector);

    /// A card that is here already, by its identifier, isn't taken twice.
    void Add(const std::shared_ptr<CardRecord>& card);
    void Remove(const CardRecord& card);
    /// For a deck whose cards are all replaced: new cards bear the old identifiers.
    void Clear();
    void Update();

private:
    Use<CardTierList> m_cardTierList;
    Use<IServerDateTimeService> m_serverDateTimeService;
    CardRecordList m_cardRecords;
    std::unordered_set<GUID> m_guids;
};

}  // namespace gridlane
