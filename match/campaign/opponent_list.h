// The drivers whom the player meets in single-player matches, and their hands.
#pragma once

#include <array>
#include <string>

#include "cards/upgrade_data.h"
#include "contracts/cards/car_types.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/match/i_single_player_match_data.h"
#include "engine/core/describe.h"
#include "engine/core/json_fwd.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/guid_table.h"

namespace gridlane {

class IPlayerDeckService;

/// A row of the sheet "Opponents". One whose matches the server resolves needs named cars and no AI picker: the server
/// never hears what was drawn or picked on the player's device, and its figures would belong to other cars.
class OpponentData {
public:
    struct HandCard {
        GUID m_modelOrGroupGuid{};  // a car, or a group to draw one from
        std::array<UpgradeData, kNumCardUpgradeTypes> m_upgrades{};

        /// For change reports.
        std::string ToString() const;
    };

    GUID m_guid;
    std::string m_name;
    bool m_useAIPicker = false;
    std::vector<HandCard> m_handCards;

    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }

    /// One card for each race, the same ones until another match asks. Where the sheet names nothing that exists, any
    /// car of the match's tier steps in; only a hand card without a GUID stays null.
    const CardRecordList& PickHandCardsForCampaignMatch(const ISinglePlayerMatchData& match) const;
    /// Those last picked.
    const CardRecordList& HandCardRecords() const { return m_handCardRecords; }
    /// Null, with an error in the log, unless that hand card names a car.
    const CardData* GetHandCardDataForCampaignMatch(const ISinglePlayerMatchData& match, int opponentHandIndex) const;

    /// An opponent with just these cards.
    void SetData(const CardRecordList& cards);
    /// Another player, as a server describes one. Throws when something is missing.
    void SetData(const Json& player);
    /// The five cards of such a player. Without a GUID it is this player, and the hand cards name cards of the deck.
    const CardRecordList& PickHandCardsForMPMatch(const IPlayerDeckService& deck) const;

    COLUMNS(OpponentData, ("Opponent GUID", m_guid), ("Opponent Name", m_name), ("Use AI Picker", m_useAIPicker),
            (m_handCards), (DefaultColumnMethod))
    void DefaultColumnMethod(std::string_view header, std::string_view cell);
    HandCard& HandCardAt(size_t index);

    mutable CardRecordList m_handCardRecords;
    mutable GUID m_handCardsMatchGuid;
};

class OpponentList : public GuidTable<OpponentData> {
    DESCRIBE(OpponentList, Object)
public:
    /// Raises DataImportException for a gap in a hand.
    void SetEntries(const Sheet& sheet) override;
    const std::vector<OpponentData>& Opponents() const { return Data(); }
};

}  // namespace gridlane
