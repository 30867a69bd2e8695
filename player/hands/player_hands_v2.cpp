/*
 * Copies the hands that PlayerHands has loaded into the store of saved hands when the deck
 * arrives. The stored format version decides whether that happens, and it is raised after the last
 * hand is saved, so later arrivals of the deck do nothing. PlayerHands must be a component of the
 * same owner and must have loaded its records by then.
 */
#include "player/hands/player_hands_v2.h"

#include "cards/card_record_utils.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/event_router.h"
#include "platform/corvex_player_prefs.h"
#include "player/hands/saved_hands.h"

namespace gridlane {

DESCRIBED(PlayerHandsV2)

void PlayerHandsV2::OnCreated() {
    // The copy waits for the deck, because the cards are looked up in it by their GUIDs.
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::PlayerDeck_ReceivedDeck},
                                                     &PlayerHandsV2::OnReceivedPlayerDeck);
}

bool PlayerHandsV2::CanDoMigration() {
    constexpr int kOlderLayout = 1;
    // A missing version reads as 0 and doesn't count as the older layout.
    return CorvexPlayerPrefs::GetInt(PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION_KEY, 0) == kOlderLayout;
}

void PlayerHandsV2::OnReceivedPlayerDeck() {
    if (!CanDoMigration()) {
        return;
    }
    std::unique_ptr<IPlayerHandsResource> store = PlayerHandsResourceFactory::ConstructNew();
    using enum PlayerHands::HAND_TYPE;
    Migrate(USER_SAVED, PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME, *store);
    Migrate(EVENT, m_eventGameModeEnum->name, *store);
    Migrate(LADDER, m_ladderGameModeEnum->name, *store);
    Migrate(AUTOSAVE, PlayerHandsCommon::AUTOSAVE_COLLECTION_NAME, *store);
    Migrate(CAMPAIGN, m_campaignGameModeEnum->name, *store);
    Migrate(CLUB_EVENT, m_clubsGameModeEnum->name, *store);
    // This comes last. If the game stops before it, the version is still 1 and the next deck
    // starts the copy again; hands that were already copied are replaced by name, not doubled.
    CorvexPlayerPrefs::SetInt(PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION_KEY,
                              PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION);
}

void PlayerHandsV2::Migrate(PlayerHands::HAND_TYPE type, const std::string& collection,
                            IPlayerHandsResource& store) const {
    for (const PlayerHands::HandRecord& hand : Owner().Find<PlayerHands>()->HandRecords(type)) {
        // The record of a single hand is named after its settings key, such as "CampaignHand", so
        // the text of the invalid GUID is stored as its name instead.
        store.SaveHand(collection, PlayerHands::IsHandRecordTypeInAList(type) ? hand.m_name : GUID::Invalid.ToString(),
                       CardRecordUtils::CreateCardRecordsArrayFromGuids(*m_playerDeckService, hand.m_cardGuids));
    }
}

}  // namespace gridlane
