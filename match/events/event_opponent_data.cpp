/*
 * Copies an opponent's record into the struct and derives the picture and the name to show. The id
 * is read before the name, because the fallback name is computed from it.
 */
#include "match/events/event_opponent_data.h"

#include "cards/card_record.h"
#include "engine/core/format.h"
#include "match/races/challenge_set_list.h"
#include "network/records/card_records.h"
#include "network/records/match_records.h"

namespace gridlane {

void EventOpponentData::OnNetworkRefresh(const OpponentDto& opponent) {
    m_corvexId = GUID(*opponent.corvexId);
    m_socialId = *opponent.socialId;
    m_socialName = DisplayName(*opponent.socialName, m_corvexId);
    m_eloScore = opponent.eloScore.value();
    m_cards.clear();
    // The list was cleared above, so a second refresh doesn't append to the old hand. Cards beyond
    // k_numChallenges are ignored.
    for (size_t race = 0; race < ChallengeSetData::k_numChallenges; ++race) {
        m_cards.push_back(std::make_shared<CardRecord>(*Ref<StrippedCardRecordDto>(opponent.cards->at(race))));
    }
}

std::string EventOpponentData::DriverPictureName(const std::string& socialId) {
    // An empty string passes all_of, hence the separate test below. A slash or a dot fails it, so
    // "a/b" gives "Driver".
    bool isName = std::ranges::all_of(socialId, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
    return isName && !socialId.empty() ? "drivers/" + socialId : "Driver";
}

std::string EventOpponentData::DisplayName(const std::string& socialName, const GUID& corvexId) {
    // The low 16 bits give 0 to 65535, which always fits five digits: a hash of 42 gives
    // "Gridlane00042".
    return socialName.empty() ? Format("Gridlane{0:D5}", corvexId.GetHashCode() & 0xFFFF) : socialName;
}

}  // namespace gridlane
