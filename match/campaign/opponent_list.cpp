/*
 * Builds opponents from the sheet "Opponents", from a server's JSON or from finished cards, and
 * turns their hand entries into card records. An entry is a GUID with one upgrade per part.
 * Campaign matches may draw cars from groups or by tier, whereas the hand for a match between
 * players takes exact cards. Both kinds of hand are stored in `m_handCardRecords`, and
 * `m_handCardsMatchGuid` tells which campaign match they were drawn for.
 */
#include "match/campaign/opponent_list.h"

#include <algorithm>
#include <sstream>

#include "cards/card_data_utils.h"
#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "cards/random_hand.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "engine/core/json.h"
#include "foundation/log/debug_utils.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/read_rows.h"
#include "foundation/text/parse.h"
#include "match/races/challenge_set_list.h"

namespace gridlane {

DESCRIBED(OpponentList)

namespace {

const bool s_sheet = RegisterSheet<OpponentList>("Opponents");

/// The car with that GUID, or any car of the group. Returns null and logs an error when there is neither.
const CardData* DrawCar(const GUID& modelOrGroup) {
    constexpr std::string_view kMethod = "PickHandCardsForCampaignMatch";
    const CardData* car = CardDataUtils::PickCardOrCardOfGroup(modelOrGroup);
    if (!car) {
        // Looked up just to choose the message: a known group without cards, or a GUID that is
        // neither car nor group.
        bool isGroup = DesignTable<CardGroupList>()->GetEntryByGuid(modelOrGroup);
        DebugUtils::LogErrorFromStatic(Format(isGroup ? "{0} - card group {1} contains no cards!"
                                                      : "{0} - can't find a card or card group for GUID {1}",
                                              kMethod, modelOrGroup),
                                       kMethod);
    }
    return car;
}

/// Null when there is no car.
std::shared_ptr<CardRecord> UpgradedCard(const CardData* car, const OpponentData::HandCard& handCard) {
    if (!car) {
        return nullptr;
    }
    // The upgrades go to a new record, so the car's row in the table stays as it is.
    auto card = std::make_shared<CardRecord>(*car);
    CardRecord::UpgradeDatas upgrades;
    std::ranges::copy(handCard.m_upgrades, upgrades.begin());
    card->ApplyUpgradesForBatchResolve(upgrades);
    // Has to follow the upgrades, as the sale value depends on them.
    card->RecalculateSaleValuePostUpgrade();
    card->SetServiceInterval(car->ServiceInterval());  // the constructor sets it only while the game runs
    return card;
}

/// `handCard` is null when the sheet has none for that race.
std::shared_ptr<CardRecord> MakeCard(const OpponentData::HandCard* handCard, int tier) {
    // An entry without a GUID means an empty slot. It differs from a missing entry, for which a
    // car is drawn by tier below.
    if (handCard && !handCard->m_modelOrGroupGuid.IsValid()) {
        return nullptr;
    }
    const CardData* car = handCard ? DrawCar(handCard->m_modelOrGroupGuid) : nullptr;
    // Reached with null when there is no entry or its GUID led to nothing. The clamp turns a tier
    // of 0, the default of a match, into 1. A replacement car still gets the entry's upgrades.
    car = car ? car : CardDataUtils::PickRandomCardForTier(std::clamp(tier, 1, static_cast<int>(kNumTiers)));
    return UpgradedCard(car, handCard ? *handCard : OpponentData::HandCard());
}

OpponentData::HandCard ReadHandCard(const Json& card) {
    OpponentData::HandCard handCard{GUID(card.at("cardId").get<std::string>())};
    for (size_t part = 0; part < handCard.m_upgrades.size(); ++part) {
        const Json& upgrades = card.at("upgrades");
        // A part that the server doesn't mention keeps its default upgrade, but a card without
        // "upgrades" throws.
        if (auto upgrade = upgrades.find(ToText(static_cast<CardUpgradeType>(part))); upgrade != upgrades.end()) {
            handCard.m_upgrades[part].SetUpgradeIndices(upgrade->at("stageIndex"), upgrade->at("subStageIndex"));
        }
    }
    return handCard;
}

/// Reads "E:4 W:1 C:2": two characters that name the part, and then its step, counted from 1.
void ReadUpgrades(std::string_view cell, OpponentData::HandCard& handCard) {
    // The position of a token decides its part, and the two leading characters are skipped unread.
    // "E:4 W:1 C:2" gives step 4 to part 0, step 1 to part 1 and step 2 to part 2, so the order in
    // the cell matters. Parts without a token keep their values.
    std::istringstream tokens{std::string(cell)};
    std::string token;
    for (size_t part = 0; part < handCard.m_upgrades.size() && tokens >> token; ++part) {
        std::optional<int32_t> step = token.size() > 2 ? Parse<int32_t>(token.substr(2)) : std::nullopt;
        // Steps count from 1 and indices from 0, hence the extra 1 in the limit: the highest step
        // yields an index equal to the product.
        if (!step || *step > UpgradeData::kMaxStages * UpgradeData::kMaxNumSubStages + 1) {
            throw DataImportException(fmt::format("'{}' is no upgrade", token));
        }
        handCard.m_upgrades[part] = {UpgradeData::GetStageIndex(*step - 1), UpgradeData::GetSubStageIndex(*step - 1)};
    }
}

}  // namespace

std::string OpponentData::HandCard::ToString() const {
    std::string text = m_modelOrGroupGuid.ToString();
    for (const UpgradeData& upgrade : m_upgrades) {
        text += " " + upgrade.AnalyticsString();
    }
    return text;
}

const CardRecordList& OpponentData::PickHandCardsForCampaignMatch(const ISinglePlayerMatchData& match) const {
    // Cars may be drawn at random, so the hand is kept for as long as the same match asks. Drawing
    // on each call would change the opponent's cars between calls.
    if (m_handCardsMatchGuid != match.Guid() || m_handCardRecords.empty()) {
        // Three races give three cards even if the sheet lists more, and the hand never exceeds
        // `kHandSize`.
        m_handCardRecords.resize(std::min(match.GetChallengeSetData()->Challenges().size(), kHandSize));
        for (size_t i = 0; i < m_handCardRecords.size(); ++i) {
            m_handCardRecords[i] = MakeCard(i < m_handCards.size() ? &m_handCards[i] : nullptr, match.Tier());
        }
        m_handCardsMatchGuid = match.Guid();
    }
    return m_handCardRecords;
}

const CardData* OpponentData::GetHandCardDataForCampaignMatch(const ISinglePlayerMatchData& match,
                                                              int opponentHandIndex) const {
    // A negative index becomes a huge unsigned number, so the range check below catches it as
    // well. The GUID is then looked up among cars alone: a group gives null, and nothing is drawn.
    auto index = static_cast<size_t>(opponentHandIndex);
    GUID guid = index < m_handCards.size() ? m_handCards[index].m_modelOrGroupGuid : GUID::Invalid;
    const CardData* car = DesignTable<CardList>()->GetEntryByGuid(guid);
    if (!car) {
        DebugUtils::LogError(
            this, "GetFirstOpponentCardDataForCampaignMatch - " +
                      (guid.IsValid() ? "did not find an explicit CardData for GUID " + guid.ToString()
                                      : "model or group GUID was Invalid for campaign match " + match.Name()));
    }
    return car;
}

// Takes over the records as the current hand and also derives the entries, from which
// `PickHandCardsForCampaignMatch` can build the same cars again. The list must not contain null.
void OpponentData::SetData(const CardRecordList& cards) {
    m_handCardRecords = cards;
    m_handCards.clear();
    for (const std::shared_ptr<CardRecord>& card : cards) {
        HandCard& handCard = m_handCards.emplace_back(HandCard{card->CardData().Guid()});
        std::ranges::transform(card->Upgrades(), handCard.m_upgrades.begin(),
                               [](const auto& upgrade) { return upgrade.value_or(UpgradeData()); });
    }
}

void OpponentData::SetData(const Json& player) {
    // This GUID makes `PickHandCardsForMPMatch` build the cards from the card table instead of
    // asking the deck.
    m_guid.Set(player.at("corvexId").get<std::string>());
    m_name = player.at("displayName");
    m_handCards.clear();
    for (size_t slot = 0; slot < kHandSize; ++slot) {
        // Fewer than `kHandSize` cards throw here, and surplus ones are ignored.
        m_handCards.push_back(ReadHandCard(player.at("cards").at(slot)));
    }
}

const CardRecordList& OpponentData::PickHandCardsForMPMatch(const IPlayerDeckService& deck) const {
    // The stored hand no longer belongs to a campaign match, so the next campaign match must draw
    // its own.
    m_handCardsMatchGuid = GUID::Invalid;
    // The hand has `kHandSize` slots in any case. Those without an entry, or whose car isn't in
    // the table, stay null.
    m_handCardRecords.assign(kHandSize, nullptr);
    for (size_t slot = 0; slot < std::min(m_handCards.size(), kHandSize); ++slot) {
        const GUID& guid = m_handCards[slot].m_modelOrGroupGuid;
        m_handCardRecords[slot] = m_guid.IsValid()
                                      ? UpgradedCard(DesignTable<CardList>()->GetEntryByGuid(guid), m_handCards[slot])
                                      : deck.GetKeptCard(guid);
    }
    return m_handCardRecords;
}

/// Reads columns such as "ModelGroup GUID 0" and "Hand 0 Upgrades".
void OpponentData::DefaultColumnMethod(std::string_view header, std::string_view cell) {
    // An empty cell must not create an entry. Otherwise unused columns at the end of a short hand
    // would add entries without a GUID, which `OpponentList::SetEntries` rejects.
    if (cell.empty()) {
        return;
    }
    if (std::optional<size_t> index = ColumnNumber(header, "ModelGroup GUID")) {
        HandCardAt(*index).m_modelOrGroupGuid.Set(cell);
    } else if (std::optional<size_t> upgraded = ColumnNumber(header, "Hand ", " Upgrades")) {
        ReadUpgrades(cell, HandCardAt(*upgraded));
    }
}

OpponentData::HandCard& OpponentData::HandCardAt(size_t index) {
    // Grows the hand but never shrinks it, so the columns may come in any order. Index 2 on an
    // empty hand makes three entries, the first two still without a GUID. Growing can move the
    // entries, so use the reference before the next call.
    m_handCards.resize(std::max(m_handCards.size(), index + 1));
    return m_handCards[index];
}

void OpponentList::SetEntries(const Sheet& sheet) {
    std::vector<OpponentData> rows = ReadRows<OpponentData>(sheet);
    for (size_t row = 0; row < rows.size(); ++row) {
        const std::vector<OpponentData::HandCard>& hand = rows[row].m_handCards;
        // A gap arises when a later column is filled but an earlier one isn't, or when upgrades
        // stand without a car. A short hand has none.
        auto gap = std::ranges::find(hand, GUID::Invalid, &OpponentData::HandCard::m_modelOrGroupGuid);
        if (gap != hand.end()) {
            // Thrown before `Take`, so one bad row stops the whole sheet from being taken over.
            // The message counts hand cards from 1 but rows from 0: a gap at position 1 is "Hand
            // Card 2".
            throw DataImportException(
                Format("Opponent {0} (index {1}): Hand Card {2} has an invalid model or group GUID!  Please check the "
                       "GUID on the sheet.",
                       rows[row].m_name, row, gap - hand.begin() + 1));
        }
    }
    Take(std::move(rows), sheet);
}

}  // namespace gridlane
