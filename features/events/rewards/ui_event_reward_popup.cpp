/*
 * Presents the result of a finished event and then hands its prizes over to the pack opening
 * popup. OnRefreshContent works out the tier and its prizes and fills the labels; after the
 * transition, a routine counts the trophies and the rank. The button stays off until
 * OnTransInEndFinish runs. A click then builds one pack from m_prizes, joins the cards already in
 * m_rewardData to it and opens it. Everything after the refresh relies on m_rewardData, m_tierNum
 * and m_prizes as set there.
 */
#include "features/events/rewards/ui_event_reward_popup.h"

#include <numbers>

#include "cards/packs/card_pack_list.h"
#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/view/look.h"
#include "features/events/rewards/ui_event_match_prize.h"
#include "features/prizes/ui_prize_display.h"
#include "features/store/packs/card_pack_popup_purchase_controller.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/local_text.h"
#include "match/prizes/event_prize_data_sort_helper.h"
#include "match/prizes/event_reward_data.h"
#include "match/prizes/percentage_prize_tier_data_provider.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventRewardPopupPrizeDisplay)
DESCRIBED(UIEventRewardPopup)

namespace {

constexpr const char* kPopupInMid = "TransMid";
constexpr const char* kPopupInEnd = "TransInEnd";
constexpr const char* kPrizeTierPackImageNameFormat = "EventPrizeTier{0}";
constexpr const char* kPackSource = "EventPrizePack";
constexpr const char* kCardSource = "EventPrizeCard";
constexpr float kCountingTime = 2;  // in seconds
constexpr int kFirstRankShown = 100;
constexpr int kTiersWithAPicture = 6;

// Maps each prize type that is a plain amount to the PackRewards field it adds to. A new amount
// type needs an entry here, or RewardsAmong logs it as unsupported.
constexpr std::pair<PrizeType, int PackRewards::*> kAmounts[] = {
    {PrizeType::XP, &PackRewards::xp},
    {PrizeType::Cash, &PackRewards::cash},
    {PrizeType::Gold, &PackRewards::gold},
    {PrizeType::RaceQuota, &PackRewards::levels},
    {PrizeType::GarageSlots, &PackRewards::freeSlots},
    {PrizeType::FestivalPasses, &PackRewards::festivalPasses}};

// Amounts of the same type add up, so Cash prizes of 100 and 50 give 150, while items are appended
// one by one. Cards and packs are passed over without an error, because OnClaimPrizesClicked hands
// their cards to the opener separately.
PackRewards RewardsAmong(const EventPrizes& prizes) {
    PackRewards rewards;
    for (const std::shared_ptr<EventPrizeData>& prize : prizes) {
        auto amount = std::ranges::find(kAmounts, prize->Type(), &std::pair<PrizeType, int PackRewards::*>::first);
        if (amount != std::end(kAmounts)) {
            rewards.*amount->second += prize->IntValue();
        } else if (prize->Type() == PrizeType::InventoryItems) {
            rewards.items.push_back({prize->Guid(), prize->IntValue()});
        } else if (prize->Type() != PrizeType::Card && !prize->IsCardPackType()) {
            DebugUtils::LogErrorFromStatic("Unsupported reward type used: " + ToText(prize->Type()),
                                           "OnClaimPrizesClicked");
        }
    }
    return rewards;
}

}  // namespace

void UIEventRewardPopupPrizeDisplay::Setup(const EventPrizes& prizes) {
    SortedPrizes sorted(prizes);
    if (sorted.cards.empty() && !sorted.lines.empty()) {  // something is always large here
        // The best line moves up to the large display and is erased from the lines, so that it
        // isn't shown twice.
        sorted.cards.push_back(sorted.lines.front());
        sorted.lines.erase(sorted.lines.begin());
    }
    for (size_t i = 0; i < m_largeDisplays.size(); ++i) {
        m_largeDisplays[i]->SetActive(i < sorted.cards.size());
        if (i < sorted.cards.size()) {
            m_largeDisplays[i]->SetupPrize(*sorted.cards[i]);
        }
    }
    m_currencyDisplaysRoot->SetActive(!sorted.lines.empty());
    UIEventMatchPrize::SetupAll(m_currencyDisplays, sorted.lines);
}

// ---- The result

void UIEventRewardPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_rewardData = parameter.Share<EventRewardData>();
    // Without data the button works at once, and a click just closes the popup. With data it is
    // off until the counting and the last transition are over.
    UIUtils::SetButtonInteractable(m_yesButton, !m_rewardData);
    if (!m_rewardData) {
        return;
    }
    const EventRewardData& reward = *m_rewardData;
    // An awarded tier takes precedence over the one worked out from the position. The argument of
    // value_or is evaluated in either case, so GetTierNumber is called even when its result is
    // dropped.
    m_tierNum = reward.m_prizeTierAwarded.value_or(
        m_eventModeManager->GetTierNumber(reward.m_prizeId, reward.m_leaderboardPosition));
    m_prizes = reward.GetPrizes(m_tierNum);
    m_multiItemPrizeDisplay->Setup(m_prizes);
    m_eventTypeBG->SetColor(UIUtils::GetEventTierColour(m_tierNum - 1));
    m_eventNameLabel->SetText(reward.m_eventName);
    m_tierLabel->SetText(TierText());
    m_rejectedNote->SetActive(reward.m_wasRejectedFromTier);

    int gain = reward.m_trophyScoreFinish - reward.m_trophyScoreStart;
    // A gain of 12 reads "+12" and a loss of 5 reads "-5", as negative numbers bring their own
    // sign. Zero has no sign but still gets the good colour.
    m_eventScoreLabel->SetText(Format("{0}{1}", gain >= 1 ? "+" : "", gain));
    m_eventScoreLabel->SetColor(gain < 0 ? Look::kBad : Look::kGood);
    m_trophyScoreLabel->SetText(LocalText::Number(reward.m_trophyScoreStart));
    m_rankNumberLabel->SetText("-");
    m_entrantsLabel->SetText(Localisation::LocaliseFormat("EVENT_REWARD_OF_ENTRANTS", reward.m_leaderboardEntrants));
}

/// The tier's name, followed by its places if it has several.
std::string UIEventRewardPopup::TierText() const {
    std::string name = Localisation::Localise(Format("EVENTS_PRIZES_TIER{0}", m_tierNum));
    std::shared_ptr<TieredEventPrizeData> table = m_eventModeManager->GetTieredEventPrizeData(m_rewardData->m_prizeId);
    // Tiers that aren't listed, such as the default tier, keep the bare name. The check also
    // guards the index m_tierNum - 1 below.
    if (!table || m_tierNum < 1 || m_tierNum > table->NumListedTiers()) {
        return name;
    }
    // Some tables need the number of entrants to turn their tiers into places. That list counts
    // from 0, so tier 1 reads element 0, whereas GetRankingRangeForTier takes the tier number
    // itself.
    PositionRange places = PercentagePrizeTierDataProvider::AppliesTo(*table)
                               ? PercentagePrizeTierDataProvider(*table, m_rewardData->m_leaderboardEntrants)
                                     .PlayerPositionRanges()[m_tierNum - 1]
                               : table->GetRankingRangeForTier(m_tierNum);
    // A tier for places 4 to 10 gets the range behind its name; one for place 1 alone does not.
    return places.first < places.last
               ? name + "  ·  " +
                     Localisation::LocaliseFormat("EVENT_TIER_RANGE",
                                                  LocalText::Format("{0} - {1}", places.first, places.last))
               : name;
}

void UIEventRewardPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    if (m_rewardData) {
        StartRoutine(TickRankAndTierThenContinue());
    }
}

// The steps run strictly one after another: trophies, middle transition, rank, end transition. The
// rank label shows a dash until its count begins.
Routine UIEventRewardPopup::TickRankAndTierThenContinue() {
    const EventRewardData& reward = *m_rewardData;
    AWAIT(Count(m_trophyScoreLabel, reward.m_trophyScoreStart, reward.m_trophyScoreFinish));
    PlayTransition(kPopupInMid);
    // The count starts at 100 or at the number of entrants, whichever is larger: 30 entrants start
    // at 100, and 250 start at 250.
    AWAIT(Count(m_rankNumberLabel, std::max(kFirstRankShown, reward.m_leaderboardEntrants),
                reward.m_leaderboardPosition));
    PlayTransition(kPopupInEnd);
}

/// Counts quickly at first, and slowly towards the end.
Routine UIEventRewardPopup::Count(Ref<Label> label, int from, int to) {
    for (float time = 0; from != to && time < kCountingTime; time += Clock::FrameTime()) {
        float share = std::sin(time / kCountingTime * std::numbers::pi_v<float> / 2);
        // The sine rises steeply and then flattens. Counting from 100 to 10, half the time gives a
        // share of about 0.707, which takes off 63 and shows 37. A target above the start works
        // too, because from - to is then negative.
        label->SetText(LocalText::Number(from - static_cast<int>(share * static_cast<float>(from - to))));
        AWAIT(NextFrame);
    }
    // The loop ends at the first frame past the time limit, before the share reaches exactly 1, so
    // the target is written here. Equal numbers skip the loop and arrive here at once.
    label->SetText(LocalText::Number(to));
}

void UIEventRewardPopup::OnTransInEndFinish() {
    UIUtils::SetButtonInteractable(m_yesButton, true);
}

// ---- The prizes

std::shared_ptr<CardPackData> UIEventRewardPopup::PackOfPrizes() const {
    std::shared_ptr<EventPrizeData> packPrize = EventPrizeDataSortHelper::TryFindPackPrize(m_prizes);
    std::shared_ptr<CardPackData> won =
        packPrize ? Game::CardPackList()->GetCardPackByGuid(packPrize->Guid()) : nullptr;
    // The calls below change this object, so they work on a copy and not on the object that the
    // list handed out. A pack prize whose id isn't found ends up with an empty pack, just as no
    // pack prize does.
    auto pack = won ? std::make_shared<CardPackData>(*won) : std::make_shared<CardPackData>();
    pack->AddRewards(RewardsAmong(m_prizes));
    pack->SetTexts("EVENT_REWARD_PACK", "EVENT_REWARD_PACK_DESCRIPTION");
    // Pictures exist for tiers 1 to 6 only, so tier 0 takes the first and tier 9 the sixth.
    pack->SetImageName(Format(kPrizeTierPackImageNameFormat, std::clamp(m_tierNum, 1, kTiersWithAPicture)));
    return pack;
}

void UIEventRewardPopup::OnClaimPrizesClicked() {
    if (!m_rewardData) {
        ClosePopup();
        return;
    }
    // Only the first click gets past this line. A second one, made while the pack opens, would
    // otherwise open it again.
    if (std::exchange(m_isClaimingPrize, true)) {
        return;
    }
    const CardRecordList& singleCards = m_rewardData->m_individualCards;
    // A shortfall is only logged, and the cards that did arrive are still shown.
    if (std::ranges::count(m_prizes, PrizeType::Card, &EventPrizeData::Type) > std::ssize(singleCards)) {
        DebugUtils::LogError(this, "The claim has brought fewer cards than the tier has card prizes");
    }
    CardRecordList cards = m_rewardData->m_cardPackCards;
    // The sources run parallel to the cards, entry by entry. With 5 pack cards and 2 single cards,
    // this makes 5 pack sources, and the resize below adds 2 card sources, so the cards must be
    // joined in the same order.
    std::vector<std::string> sources(cards.size(), kPackSource);
    cards.insert(cards.end(), singleCards.begin(), singleCards.end());
    sources.resize(cards.size(), kCardSource);

    std::shared_ptr<CardPackData> pack = PackOfPrizes();
    Route(UIEventCode::CardPack_Get, CardPackGetData{pack, CurrencyType::Free, kPackSource});
    std::string popup;
    auto opener = CardPackPopupPurchaseControllerFactory::Construct(pack, nullptr, kPackSource, sources, popup, cards,
                                                                    {{"ID", m_rewardData->m_eventAnalyticName}});
    m_screenManager->OpenPopup(popup, opener, nullptr, WhileAlive(this, [this] { ClosePopup(); }));
}

}  // namespace gridlane
