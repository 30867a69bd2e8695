/*
 * Finds a player's cards whose car has changed tier, resets them and pays for the lost upgrades in
 * tokens. CardsToCorrect makes the choice for both uses: the boot sync answer merely says whether
 * there is such a card, and the correction request hands each one to Correct. Correct adds what it
 * paid to the player's PlayerCorrections, which the summary request reads later. New players can
 * be given cards of this kind at the start, if the server is set to do so.
 */
#include "server/cards/corrections.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/records/boot_sync_records.h"
#include "network/requests/deck_requests.h"
#include "player/inventory/item_list.h"
#include "server/cards/workshop.h"
#include "server/game_server.h"
#include "server/inventory.h"
#include "server/player_cards.h"

namespace gridlane {

/// How many tokens were paid for the cards of each tier. The player may ask for this summary at any later time.
struct PlayerCorrections : Record {
    OptionalRecords<TierCorrectionDataDto> tiers;

    RECORD(PlayerCorrections, Record, tiers)
};
FORMATTERS(PlayerCorrections)

void GiveCardsOfOlderTiers(ServerPlayer& player, DateTime now) {
    // The card of tier 3, for example, gets legacyTier 2 and chassisMinor 2, so it looks like one
    // that was upgraded before its car moved up.
    for (int tier : {2, 3, 4}) {
        auto card = GiveCard(player, *DesignTable<CardList>()->GetNormalCardsForTier(tier).front(), now);
        card->legacyTier = tier - 1;
        card->engineMajor = 2;
        card->engineMinor = 1;
        card->chassisMinor = tier - 1;
    }
}

namespace {

// The list holds pointers to the stored cards, not copies. What Correct does to a card therefore
// also shows in the answer that CorrectCards has filled before.
RecordList<CardRecordDto> CardsToCorrect(const PlayerCards& owned, DateTime now) {
    RecordList<CardRecordDto> cards;
    std::ranges::copy_if(*owned.cards, std::back_inserter(cards), [now](const auto& stored) {
        if (!stored->legacyTier || !IsKept(*stored)) {
            return false;
        }
        CardRecord card(*stored, now);
        return card.IsCorrected() && card.IsUpgraded();
    });
    return cards;
}

// The first correction creates an entry for each tier from 1 to kNumTiers, in that order, so tier
// 4 is found at index 3. The caller may write to the returned entry.
TierCorrectionDataDto& SummaryOf(ServerPlayer& player, int tier) {
    auto& corrections = player.Change<PlayerCorrections>();
    if (!corrections.tiers) {
        RecordList<TierCorrectionDataDto>& tiers = corrections.tiers.emplace();
        for (int each = 1; each <= kNumTiers; ++each) {
            tiers.emplace_back(std::make_shared<TierCorrectionDataDto>())->tier = each;
        }
    }
    return *corrections.tiers->at(static_cast<size_t>(tier - 1));
}

/// Resets the card and pays a token for each of its upgrade steps and fuses. The tokens are of the tier that the car
/// has now, so that the player can build the card up again.
void Correct(ServerPlayer& player, CardRecordDto& stored, DateTime now) {
    CardRecord card(stored, now);
    int tier = card.CardData().Tier();
    const ItemList& items = *DesignTable<ItemList>();
    ChangeItemCount(player, items.Token(kUpgradeTokenType, tier).id, card.UpgradeSlotsUsed());
    ChangeItemCount(player, items.Token(kFuseTokenType, tier).id, card.CurrentFuseLevelSum());

    TierCorrectionDataDto& summary = SummaryOf(player, tier);
    summary.upgradeTokenCount += card.UpgradeSlotsUsed();
    summary.fuseTokenCount += card.CurrentFuseLevelSum();
    summary.carsAffectedTotal += 1;

    // The price that FinishFuse returns is dropped on purpose of the reset: a fuse that is still
    // running ends here without a charge.
    FinishFuse(stored, now);
    StoreUpgrades(stored, CardRecord(card.CardData(), true));
    stored.legacyTier = tier;
}

void CorrectCards(Call& call, const CorrectCardsRequest&, CardCorrectionsDto& answer) {
    // The cards are chosen before the loop, because Correct changes the legacyTier and the
    // upgrades by which they are chosen.
    answer.playerCards = CardsToCorrect(call.player->Get<PlayerCards>(), call.server.Now());
    for (const std::shared_ptr<CardRecordDto>& card : *answer.playerCards) {
        call.player->ChangeOnly<PlayerCards>(card.get());
        Correct(*call.player, *card, call.server.Now());
    }
    answer.inventory = HeldItems(*call.player);
}
const Endpoint s_correctCards(&CorrectCards);

void GetSummary(Call& call, const CorrectionSummaryRequest&, CardCorrectionsSummaryResponseDto& answer) {
    answer.corrections = *call.player->Get<PlayerCorrections>().tiers;
}
const Endpoint s_summary(&GetSummary);

void AskForCorrection(Call& call, GameSyncResponseDto& answer) {
    answer.requiresCardCorrection = !CardsToCorrect(call.player->Get<PlayerCards>(), call.server.Now()).empty();
}
const BootSyncPart s_correction(&AskForCorrection);

void GiveOldCardsIfWanted(Call& call) {
    if (call.server.GivesOldCards()) {
        GiveCardsOfOlderTiers(*call.player, call.server.Now());
    }
}
const NewPlayerPart s_oldCards(&GiveOldCardsIfWanted);

}  // namespace

}  // namespace gridlane
