/*
 * Carries out upgrades, fuses and servicing on stored cards, for the requests below and for other
 * code that deals with cards. The functions build a CardRecord from the stored card, ask it what
 * is allowed and what it costs, and write the result back. They return a price but don't take it:
 * the requests here charge it, while a caller that is paid in tokens can ignore it. A fuse takes
 * effect in the stored upgrades as soon as it begins, and the fields fusing and fuseCompletesAt
 * describe the wait that follows.
 */
#include "server/cards/workshop.h"

#include "cards/card_record.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "cards/query/card_filtering_manager.h"
#include "cards/random_hand.h"
#include "cards/tables/card_tier_list.h"
#include "network/requests/deck_requests.h"
#include "platform/time/time_utils.h"
#include "server/balances.h"
#include "server/game_server.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"

namespace gridlane {

namespace {

/// Does one upgrade step or one fuse, and returns its price.
CurrencyAmount Advance(CardRecordDto& stored, CardRecord& card, CardUpgradeType part) {
    // The price has to be read first, because PerformUpgrade moves the part on and the next price
    // would be that of a later step.
    CurrencyAmount price{CurrencyType::Cash, card.GetNextUpgradeCost(part)};
    card.PerformUpgrade(part);
    StoreUpgrades(stored, card);
    return price;
}

void ForgetFuse(CardRecordDto& stored) {
    stored.fusing.reset();
    stored.fuseCompletesAt.reset();
}

}  // namespace

// Tries the numbers from 0 to kNumCardUpgradeTypes - 1, so the values of the enum must have no
// gaps. The name must match exactly.
CardUpgradeType PartNamed(const std::string& name) {
    for (int number = 0; number < kNumCardUpgradeTypes; ++number) {
        if (auto part = static_cast<CardUpgradeType>(number); PartName(part) == name) {
            return part;
        }
    }
    throw Refusal(400, "A car has no such part");
}

// Returns a kept card on which no fuse is running. Traces of a fuse that is over are cleared, so
// callers can store new upgrades without an old fuse still being noted on the card.
std::shared_ptr<CardRecordDto> IdleCard(ServerPlayer& player, const GUID& id, DateTime now) {
    std::shared_ptr<CardRecordDto> stored = KeptCard(player, id);
    if (CardRecord(*stored, now).FuseRequested()) {
        throw Refusal(400, "That card is being fused");
    }
    ForgetFuse(*stored);
    return stored;
}

CurrencyAmount UpgradePart(CardRecordDto& stored, CardUpgradeType part, DateTime now) {
    CardRecord card(stored, now);
    if (!CanUpgradeNow(card, part)) {
        throw Refusal(400, "That part can't be upgraded now");
    }
    ForgetFuse(stored);
    return Advance(stored, card, part);
}

// Needs no ForgetFuse, since both fields of an earlier fuse are overwritten. When the part can't
// be fused, it throws before anything is changed.
CurrencyAmount BeginFuse(CardRecordDto& stored, CardUpgradeType part, DateTime now) {
    CardRecord card(stored, now);
    if (!CanFuseNow(card, part)) {
        throw Refusal(400, "That part can't be fused now");
    }
    // The waiting time belongs to the stage that the part is at now, so it is read before Advance
    // moves the part on. With 600 seconds, a fuse begun at 12:00 is complete at 12:10.
    int seconds = card.GetUpgradeData(part).Stage(card.CardData().TierData()).m_fuseGateTime;
    stored.fusing = PartName(part);
    stored.fuseCompletesAt = TimeUtils::BuildJavaScriptTimeString(now + TimeSpan::FromSeconds(seconds));
    return Advance(stored, card, part);
}

// The CardRecord is built while the fuse is still noted on the card, because it must tell
// afterwards whether one was running and what skipping it costs. Without a running fuse the price
// is an empty amount, so a repeated request isn't charged again.
CurrencyAmount FinishFuse(CardRecordDto& stored, DateTime now) {
    CardRecord card(stored, now);
    ForgetFuse(stored);
    return card.FuseRequested() ? card.GetFuseSkipCostData(now) : CurrencyAmount();
}

// The card is reset in any case, but a price is only due if its interval had fallen below the full
// one. With a full interval of 10, a card at 4 has to be paid for and a card at 10 doesn't.
CurrencyAmount Service(CardRecordDto& stored, DateTime now) {
    CardRecord card(stored, now);
    int allRaces = card.CardData().TierData().ServiceInterval();
    stored.racesTilService = allRaces;
    stored.serviceCompletesAt.reset();
    return card.ServiceInterval() < allRaces ? card.GetServiceCostData() : CurrencyAmount();
}

namespace {

void UpgradeCard(Call& call, const UpgradeCardRequest& request, UpgradeCardResposeDto& answer) {
    answer.upgradedCard = KeptCard(*call.player, request.cardRecordId);
    CurrencyAmount price = UpgradePart(*answer.upgradedCard, PartNamed(request.part), call.server.Now());
    Charge(*call.player, price);
    CountDeed(*call.player, {ObjectiveType::SpendCashUpgrades, price.quantity});
    // The temporary CardRecord lasts until the end of this statement, and so for the whole call of
    // CountDeed.
    CountDeed(*call.player, {.type = ObjectiveType::UpgradeCarAny,
                             .car = &CardRecord(*answer.upgradedCard, call.server.Now()).CardData()});
}
const Endpoint s_upgradeCard(&UpgradeCard);

/// Whether the feeders are enough for a fuse: three cards, or for a legendary card a second copy of it.
bool AreEnoughToFuse(const CardRecord& card, CardRecordList feeders, const CardRecordList& kept) {
    // The path for duplicates has to be given the card and the kept cards before it can judge the
    // feeders, whereas the standard path judges the feeders alone. Either of them is enough.
    auto queries = std::make_shared<CardFilteringManager>();
    DuplicateLegendariesFusePath duplicates(queries);
    duplicates.SelectFuseableCards(card, kept, feeders);
    return StandardFusePath().CanDoFuse(feeders) || duplicates.CanDoFuse(feeders);
}

void FuseCard(Call& call, const FuseCardRequest& request, FuseCardResponseDto& answer) {
    DateTime now = call.server.Now();
    // This list is made before any feeder is moved, so it still contains them. The count of the
    // remaining cards further down relies on that.
    CardRecordList kept = KeptCardsOf(*call.player, now);
    answer.upgradedCard = KeptCard(*call.player, request.cardRecordId);
    CardRecord card(*answer.upgradedCard, now);

    CardRecordList feeders;
    RecordList<CardRecordDto>& eaten = answer.fusedCards.emplace();
    for (const GUID& id : request.feederCardRecordIds) {
        eaten.push_back(KeptCard(*call.player, id));  // throws for a card that is named twice, since it is gone by then
        feeders.push_back(std::make_shared<CardRecord>(*eaten.back(), now));
        // The feeder is checked before it is moved, while it still counts as a kept card.
        if (!CanFeedFuse(*feeders.back(), card)) {
            throw Refusal(400, "That card can't be fed into this fuse");
        }
        MoveCard(*call.player, *eaten.back(), CardServerState::kFused, now);
    }
    if (!AreEnoughToFuse(card, feeders, kept)) {
        throw Refusal(400, "A fuse takes three cards, or one legendary card that you have twice");
    }
    // With 8 kept cards and 3 feeders, 5 are left, and that must be at least kHandSize. The
    // feeders are different cards out of the kept ones, so the unsigned subtraction can't fall
    // below zero.
    if (kept.size() - feeders.size() < kHandSize) {
        throw Refusal(400, "Without these cards you would have no hand to race with");
    }
    // The fuse itself begins after all checks of the feeders. BeginFuse can still refuse the part.
    CurrencyAmount price = BeginFuse(*answer.upgradedCard, PartNamed(request.part), now);
    Charge(*call.player, price);
    CountDeed(*call.player, {ObjectiveType::SpendCashFusions, price.quantity});
    CountDeed(*call.player, {.type = ObjectiveType::FuseCarAny, .car = &card.CardData()});
}
const Endpoint s_fuseCard(&FuseCard);

void SkipFuse(Call& call, const SkipFuseRequest& request, SkipFuseResponseDto& answer) {
    answer.cardRecord = KeptCard(*call.player, request.cardRecordId);
    Charge(*call.player, FinishFuse(*answer.cardRecord, call.server.Now()));
}
const Endpoint s_skipFuse(&SkipFuse);

void ServiceCard(Call& call, const ServiceCardRequest& request, ServiceCardResponseDto& answer) {
    answer.cardRecord = KeptCard(*call.player, request.cardRecordId);
    Charge(*call.player, Service(*answer.cardRecord, call.server.Now()));
}
const Endpoint s_serviceCard(&ServiceCard);

/// Upgrades engine and weight as far as possible, and the chassis with the slots that are left.
void UpgradeAllCards(Call& call, const DebugUpgradeAllCardsRequest&, DebugUpgradeAllCarsResponseDto& answer) {
    RecordList<CardRecordDto>& upgraded = answer.playerDeck.emplace();
    // These CardRecords are worked on apart from the stored cards. The result reaches the player
    // through StoreUpgrades, for which the stored card is looked up again by its id.
    for (const std::shared_ptr<CardRecord>& card : KeptCardsOf(*call.player, call.server.Now())) {
        for (CardUpgradeType part : {CardUpgradeType::Engine, CardUpgradeType::Weight, CardUpgradeType::Chassis}) {
            while (card->CanUpgrade(part)) {
                card->PerformUpgrade(part);
            }
        }
        upgraded.push_back(KeptCard(*call.player, card->Guid()));
        StoreUpgrades(*upgraded.back(), *card);
        // A fuse that was running is dropped along with its wait, and nothing is charged for it.
        ForgetFuse(*upgraded.back());
    }
}
const Endpoint s_upgradeAllCards(&UpgradeAllCards);

}  // namespace

}  // namespace gridlane
