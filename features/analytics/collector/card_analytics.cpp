/*
 * Reports what happens to a card, from winning it through upgrades and fuses to its sale.
 * OnCreated ties the codes to handlers, which build a payload from the event's data and send it
 * under a fixed name. Choosing and finishing come as separate events: the upgrade payload must be
 * read from the card before it changes, while the achievement for a full upgrade looks at the card
 * afterwards. Fuses and sales also raise counters in the shared stats, and these drive their
 * achievements.
 */
#include "features/analytics/collector/card_analytics.h"

#include "cards/card_record.h"
#include "cards/fuse_paths.h"
#include "cards/i_card_view.h"
#include "cards/packs/card_pack_list.h"
#include "cards/tables/card_tier_list.h"
#include "contracts/game/game.h"
#include "contracts/match/i_prize_board_card.h"
#include "match/campaign/match_list.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"
#include "match/prizes/match_prize_record.h"

namespace gridlane {

DESCRIBED(CardAnalytics)

namespace {

// Without a car, the type and tier are reported as None and Card_GUID is left out.
void AddCardPayload(AnalyticsPayload& payload, const CardData* car) {
    if (car) {
        payload.Add({{"CardType", car->Name()}, {"CardTier", car->Tier()}, {"Card_GUID", car->Guid()}});
    } else {
        payload.Add({{"CardType", AnalyticsHandlers::kNone}, {"CardTier", AnalyticsHandlers::kNone}});
    }
}

AnalyticsPayload PayloadOf(const std::shared_ptr<CardRecord>& card) {
    AnalyticsPayload payload;
    AddCardPayload(payload, card ? &card->CardData() : nullptr);
    return payload;
}

std::string CurrencyOf(const CardFuseUpgradeConfirmParams& confirmed) {
    // An empty currency stands for cash, so the event names a currency in either case.
    return confirmed.CurrencyUsed.empty() ? "Cash" : confirmed.CurrencyUsed;
}

/// The stage that the part will reach: "S1.3" after an upgrade, "S2" after a fuse. If it can go no further, its present
/// stage.
std::string NextStageText(const UpgradeData& part, const UpgradeStage& stage) {
    // Both indices count from 0, the text from 1. In the first stage with 3 sub-stages, a
    // sub-stage index of 2 gives "S1.3". At 3 the steps are used up: a fuse gate gives "S2", and
    // without one the text stays at "S1.3". A stage without steps or gate gives "S1".
    int number = part.m_stageIndex + 1;
    if (part.m_subStageIndex < stage.NumSubStages()) {
        return fmt::format("S{}.{}", number, part.m_subStageIndex + 1);
    }
    if (stage.HasFuseGateSet()) {
        return fmt::format("S{}", number + 1);
    }
    return part.m_subStageIndex >= 1 ? fmt::format("S{}.{}", number, part.m_subStageIndex) : fmt::format("S{}", number);
}

/// When the card was won, or when it came into the garage.
DateTime LastChangeOf(const CardRecord& card) {
    return card.ServerState() == CardServerState::kHeld ? card.DateStateChanged() : card.DateTime();
}

}  // namespace

void CardAnalytics::OnCreated() {
    Listen({AnalyticsEventCode::Card_Get}, &CardAnalytics::OnCardGet);
    Listen({UIEventCode::PrizeEntry_Claim}, &CardAnalytics::OnPrizePicked);
    Listen({UIEventCode::Card_Upgrade}, &CardAnalytics::OnUpgrade);
    Listen({GameEventCode::PlayerCardUpgrades_CardUpgraded}, &CardAnalytics::OnCardUpgraded);
    Listen({AnalyticsEventCode::Card_FuseStart}, &CardAnalytics::OnFusionStart);
    Listen({UIEventCode::Card_FuseConfirm}, &CardAnalytics::OnFusionComplete);
    Listen({UIEventCode::Card_FuseDelivered}, &CardAnalytics::OnFusionDelivered);
    Listen({UIEventCode::Card_Sell}, &CardAnalytics::OnCardSell);
    // Held and kept cards share one handler, so both kinds of sale raise the same counter.
    Listen({GameEventCode::PlayerDeck_HeldCardSold}, &CardAnalytics::OnCardSold);
    Listen({GameEventCode::PlayerDeck_KeptCardSold}, &CardAnalytics::OnCardSold);
}

// ---- Won

void CardAnalytics::OnCardGet(const CardGetData& got) {
    if (!got.card) {
        return;
    }
    const std::shared_ptr<CardPackData>& pack = got.cardPack;
    // A pack's name goes before the source that the sender gave. If the chosen one is empty, the
    // event is dropped, since it couldn't say where the card came from.
    const std::string& source = pack ? pack->AnalyticsName() : got.source;
    if (source.empty()) {
        return;
    }
    AnalyticsPayload payload;
    AddCardPayload(payload, got.card);
    // "Pack" fills in only if a pack came without a type. A card without a pack keeps the sender's
    // type, even an empty one.
    payload.Add({{"SourceType", pack && got.sourceType.empty() ? "Pack" : got.sourceType}, {"Source", source}});
    AddWishlistCar(payload, *got.card);
    if (pack) {
        payload.Add({{"Pack_GUID", pack->Guid()}, {"PackType", pack->PackType()}, {"SourceTag", TagText(pack->Tag())}});
    }
    Send("Card.Get", payload);
}

/// Also called for prizes that are no cards.
void CardAnalytics::OnPrizePicked(IPrizeBoardCard& picked) {
    std::shared_ptr<PrizeEntryRecord> prize = picked.PrizeEntry();
    if (!prize) {
        return;
    }
    AnalyticsPayload payload;
    // Null for a prize that is no card, and also for a card prize without data; both are reported
    // with None.
    if (const CardData* car = prize->IsCardPrize() ? prize->m_prizeCardData : nullptr) {
        payload.Add({{"CardType", car->Name()}, {"CardTier", car->Tier()}, {"SourceType", "MatchPrize"}});
        AddWishlistCar(payload, *car);
        payload.Add({{"Card_GUID", car->Guid()}});
    } else {
        payload.Add({{"CardType", kNone}, {"CardTier", kNone}, {"SourceType", "MatchPrize"}});
    }
    // An unknown source leaves the key out of the event instead of sending it empty.
    if (std::optional<std::string> source = SourceOf(picked)) {
        payload.Add("Source", *source);
    }
    Send("Card.Get", payload);
}

void CardAnalytics::AddWishlistCar(AnalyticsPayload& payload, const CardData& car) const {
    // Without the service the key is missing, so that "unknown" can be told from "not on a
    // wishlist".
    if (m_wishlistService) {
        payload.Add({{"WishlistCar", m_wishlistService->IsCarInAWishlist(car.Guid())}});
    }
}

std::optional<std::string> CardAnalytics::SourceOf(const IPrizeBoardCard& boardCard) const {
    if (const MatchData* match = boardCard.CampaignMatch()) {
        return match->Name();
    }
    // A valid ladder GUID settles the matter: if the ladder can't be found, there is no source,
    // and the events aren't searched.
    if (GUID id = boardCard.LadderMatchGuid(); id.IsValid()) {
        std::shared_ptr<LadderGL> ladder = m_ladderModeManager->GetLadder(id);
        return ladder ? std::optional(ladder->GetCategoryAndLadderAnalyticNameString()) : std::nullopt;
    }
    for (const std::shared_ptr<EventGL>& event : m_eventModeManager->Events()) {
        if (event->Id() == boardCard.EventMatchGuid()) {
            return event->m_eventData.AnalyticsName();
        }
    }
    return std::nullopt;
}

// ---- Upgraded and fused

/// Called before the card changes.
void CardAnalytics::OnUpgrade(const CardFuseUpgradeConfirmParams& upgrade) {
    const CardRecord& card = *Ref(upgrade.CardRecord.get());
    UpgradeData part = card.GetUpgradeData(upgrade.UpgradeType);
    const CardTierData& tier = *Game::CardTierList()->GetTierData(card.CardData().Tier());
    // The part's stage must be one that the card's tier has, since at() throws otherwise.
    const UpgradeStage& stage = tier.UpgradeStages().at(static_cast<size_t>(part.m_stageIndex));
    // True for a step within the stage, which takes one more slot; a fuse doesn't. With 4 slots
    // used, a step is reported as number 5, a fuse as 4.
    bool isStep = part.m_subStageIndex < stage.NumSubStages();
    AnalyticsPayload payload = PayloadOf(upgrade.CardRecord);
    // The cost has to be read before the upgrade, because afterwards it would be that of the
    // following one.
    payload.Add({{"UsedBoughtCash", m_currencyService->IsBoughtCurrency(
                                        {CurrencyType::Cash, card.GetNextUpgradeCost(upgrade.UpgradeType)})},
                 {"UpgradeStage", NextStageText(part, stage)},
                 {"UpgradeType", upgrade.UpgradeType},
                 {"UpgradeNumber", card.UpgradeSlotsUsed() + (isStep ? 1 : 0)},
                 {"CurrencyUsed", CurrencyOf(upgrade)}});
    Send("Upgrade", payload);
}

void CardAnalytics::OnCardUpgraded(gridlane::CardRecord& upgraded) {
    if (upgraded.IsFullyUpgraded()) {
        // One card is the whole goal, so the first report is already 100 percent.
        ReportProgress("MAX_UPGRADES", 1, 1);
    }
}

void CardAnalytics::OnFusionStart(const CardFuseStartData& fuse) {
    if (!fuse.cardRecord) {
        return;
    }
    AnalyticsPayload payload = PayloadOf(fuse.cardRecord);
    payload.Add({{"CardsAvailable", fuse.numCardsAvailable},
                 {"Affordable", m_currencyService->CanAfford({CurrencyType::Cash, fuse.cashCost})}});
    Send("Fusion.Start", payload);
    // Replaces the context outright, so what is requested next counts towards this fuse.
    // StartRequestContext would instead keep the old one to be restored.
    Game::SetRequestContext(RequestAnalyticsContext::Fuse, fuse.cardRecord->Guid().ToString(), "");
    // The first fuse reports 20 percent and the fifth 100. Later ones still raise the counter, but
    // ReportProgress sends no more.
    ReportProgress("FUSE_5", IncrementIntStat(stats::kFusesStarted), 5);
}

void CardAnalytics::OnFusionComplete(const CardFuseUpgradeConfirmParams& fuse) {
    AnalyticsPayload payload = PayloadOf(fuse.CardRecord);
    payload.Add({{"UpgradeType", fuse.UpgradeType}});
    // The flag is part of the condition, so a fuse without cards adds no keys. Numbers follow the
    // position in the list: if the second entry is null, the event has Car1 and Car3 but no Car2.
    for (size_t i = 0; fuse.IsUsingCardsToFuse && i < fuse.CardsUsedToFuse.size(); ++i) {
        if (const std::shared_ptr<CardRecord>& used = fuse.CardsUsedToFuse[i]) {
            payload.Add({{fmt::format("Car{}_GUID", i + 1), used->CardData().Guid()},
                         {fmt::format("Car{}_Tier", i + 1), used->EconomicTier()}});
        }
    }
    payload.Add("CurrencyUsed", CurrencyOf(fuse));
    Send("Fusion.Complete", payload);
}

void CardAnalytics::OnFusionDelivered(const CardFuseDeliveredData& fuse) {
    // Unlike at the start of a fuse, a missing card doesn't stop the report; PayloadOf puts None
    // in its place.
    AnalyticsPayload payload = PayloadOf(fuse.cardRecord);
    payload.Add({{"UpgradeType", fuse.part}, {"DeliveryMethod", fuse.deliveryMethod}, {"DeliveryCost", fuse.cost}});
    Send("Fusion.Delivered", payload);
}

// ---- Sold

void CardAnalytics::OnCardSell(const Param& view) {
    const CardData* car = ICardView::CarOf(view);
    // Sales below the lowest reported tier send no event, but OnCardSold still counts them towards
    // the achievement.
    if (!car || car->Tier() < kLowestReportedTier) {
        return;
    }
    // Can be null although the car is known. NewCard is then false and Source is None.
    std::shared_ptr<CardRecord> card = ICardView::CardOf(view);
    // SlotsAffordable asks about the first slot pack alone, so the list must hold at least one, or
    // at(0) throws.
    AnalyticsPayload payload{
        {"NewCard", card && (Game::ServerTime() - LastChangeOf(*card)).TotalMinutes() <= kNewTimeMinutes},
        {"Source", card && !card->SourceID().empty() ? card->SourceID() : kNone},
        {"SlotsAffordable", m_currencyService->CanAfford(Game::CardSlotPackList()->CardSlotPacks().at(0).Price())},
        {"SlotsAvailable", m_playerDeckService->NumKeptCardSlotsAvailable()},
        {"CardsHeld", m_playerDeckService->HeldCards().size()},
        {"Decision", CardDecisionType::Sell}};
    AddCardPayload(payload, car);
    Send("CardDecision", payload);
}

void CardAnalytics::OnCardSold() {
    // Counts the sale itself, while OnCardSell reports the decision to sell.
    ReportProgress("SELL_5", IncrementIntStat(stats::kCardsSold), 5);
}

}  // namespace gridlane
