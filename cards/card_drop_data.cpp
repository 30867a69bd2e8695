/*
 * Takes over the card and the slot it is given, and asks the match engine for the hand's owner
 * just once, during construction.
 */
#include "cards/card_drop_data.h"

#include "cards/card_record.h"
#include "contracts/match/i_match_engine.h"

namespace gridlane {

CardDropData::CardDropData(const IMatchEngine& matchEngine, std::shared_ptr<gridlane::CardRecord> card,
                           Ref<Object> dropHandler)
    : m_cardRecord(std::move(card)), m_dropHandler(std::move(dropHandler)), m_owner(matchEngine.SelectedHandOwner()) {}

}  // namespace gridlane
