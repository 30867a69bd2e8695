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

/// A row of the sheet "Opponents". If the server resolves the opponent's matches, the row must name each car and use no
/// AI picker: the server doesn't learn which cards were drawn or picked on the player's device, so its results would be
/// those of other cars.
class OpponentData {
public:
    struct HandCard {
        GUID m_modelOrGroupGuid{};  // a car, or a group from which one is drawn
        std::array<UpgradeData, kNumCardUpgradeTypes> m_upgrades{};

        /// For reports of what has changed in the sheets.
        std::string ToString() const;
    };

    GUID m_guid;
    std::string m_name;
    bool m_useAIPicker = false;
    std::vector<HandCard> m_handCards;

    const GUID& Guid() const { return m_guid; }
    const std::string& Name() const { return m_name; }

    /// One card for each race. They stay the same until another match asks. If the sheet names nothing that exists, any
    /// car of the match's tier is taken; only a hand card without a GUID stays null.
    const CardRecordList& PickHandCardsForCampaignMatch(const ISinglePlayerMatchData& match) const;
    /// The cards that were picked last.
    const CardRecordList& HandCardRecords() const { return m_handCardRecords; }
    /// Returns null and logs an error unless that hand card names a car.
    const CardData* GetHandCardDataForCampaignMatch(const ISinglePlayerMatchData& match, int opponentHandIndex) const;

    /// Makes an opponent with exactly these cards.
    void SetData(const CardRecordList& cards);
    /// Makes an opponent of another player, as a server describes them. Throws when something is missing.
    void SetData(const Json& player);
    /// The five cards of an opponent who is a player. An opponent without a GUID is this game's own player, whose hand
    /// names cards of the deck.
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
    /// Raises DataImportException when a hand has a gap.
    void SetEntries(const Sheet& sheet) override;
    const std::vector<OpponentData>& Opponents() const { return Data(); }
};

}  // namespace gridlane
