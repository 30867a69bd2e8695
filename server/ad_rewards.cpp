// The rewards for adverts. The server can't know whether an advert was really watched, so limits are its only
// protection.

#include "cards/card_record.h"
#include "features/ads/rewards/ad_reward_list.h"
#include "features/ads/rewards/rewarded_ad_config.h"
#include "foundation/sheets/design_table.h"
#include "network/formatters/member_formats.h"
#include "network/records/prize_records.h"
#include "network/requests/ad_requests.h"
#include "platform/time/time_utils.h"
#include "player/player_ads.h"
#include "server/cards/workshop.h"
#include "server/game_server.h"
#include "server/matches/prizes.h"
#include "server/player_cards.h"
#include "server/progression/goal_counter.h"
#include "server/progression/prize_growth.h"

namespace gridlane {

// FillPip and PayBonus move `pips` and `bonusAt` together. PayBonus reads the date without asking
// whether it is there, so code that fills the pips must set it too.
struct PlayerAdRewards : Record {
    OptionalRecords<RewardedAdPlayerDataDto> uses;  // one for each ladder, and one for the offer after matches
    int32_t pips = 0;
    int32_t totalVideos = 0;  // counts towards the bonus
    OptionalText bonusAt;     // when the bonus is due; only set while all pips are filled

    RECORD(PlayerAdRewards, Record, uses, pips, totalVideos, bonusAt)
};
FORMATTERS(PlayerAdRewards)

namespace {

const AdReward& RewardNamed(std::string_view id) {
    return DesignTable<AdRewardList>()->Get(id);
}

// ---- Counting adverts

std::shared_ptr<RewardedAdPlayerDataDto> UseOf(ServerPlayer& player, const std::string& id) {
    // A stored entry is handed out itself, not as a copy, so callers must not write to it.
    for (const auto& use : *player.Get<PlayerAdRewards>().uses) {
        if (*use->listId == id) {
            return use;
        }
    }
    // An id without an entry gets a blank one that isn't stored, so looking changes nothing for
    // the player.
    auto none = std::make_shared<RewardedAdPlayerDataDto>();
    none->userId = player.Id();
    none->listId = id;
    none->numAdsWatched = 0;
    return none;
}

/// Counts an advert. The first advert of a period also begins that period.
void CountAdvert(Call& call, const std::string& id, int earlierInPeriod) {
    // Works on a copy, as answers can hold the stored entry. The copy then takes its place in the
    // list, which keeps one entry for each id.
    auto use = std::make_shared<RewardedAdPlayerDataDto>(*UseOf(*call.player, id));
    use->lastAdWatched = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    // The caller says how many adverts the period had: 2 makes this the third, while 0 makes it
    // the first and moves the start of the period to now.
    use->numAdsWatched = earlierInPeriod + 1;
    if (earlierInPeriod == 0) {
        use->firstAdWatchedInPeriod = use->lastAdWatched;
    }
    RecordList<RewardedAdPlayerDataDto>& uses = call.player->Change<PlayerAdRewards>().uses.Edit();
    std::erase_if(uses, [&id](const auto& other) { return *other->listId == id; });
    uses.push_back(use);
    CountDeed(*call.player, {ObjectiveType::WatchAd});
}

std::shared_ptr<CardRecordDto> UpgradeForNothing(Call& call, const GUID& card, const std::string& part, int costLimit) {
    std::shared_ptr<CardRecordDto> stored = KeptCard(*call.player, card);
    // The price is known only from UpgradePart, which returns it. It is held against the limit but
    // not charged; a price equal to the limit passes.
    if (UpgradePart(*stored, PartNamed(part), call.server.Now()).quantity > costLimit) {
        throw Refusal(400, "That upgrade costs more than an advert pays");
    }
    CountDeed(*call.player,
              {.type = ObjectiveType::UpgradeCarAny, .car = &CardRecord(*stored, call.server.Now()).CardData()});
    return stored;
}

// ---- The advert that is offered after matches

std::shared_ptr<RewardedAdDto> OfferOf(Call& call) {
    ServerPlayer& player = *call.player;
    const AdReward& reward = RewardNamed(AdRewardList::kAfterMatches);
    auto offer = std::make_shared<RewardedAdDto>();
    offer->playerdata = UseOf(player, reward.id);
    RewardedAdConfigDto& config = *(offer->config = std::make_shared<RewardedAdConfigDto>());
    config.cooldown = reward.cooldownSeconds;
    config.cap = reward.cap;
    config.capPeriod = reward.periodSeconds;
    config.midnightReset = true;
    config.gameConfig = std::make_shared<RewardedAdGameConfigDto>();
    config.gameConfig->triggerAfterNRaces = reward.matchesBetween;
    // The first prize of the reward holds the limit as a number in text, and PrizeGrowth scales it
    // for this player. The reward therefore needs at least one prize.
    config.gameConfig->maxUpgradeCost =
        PrizeGrowth(player, call.server.Now()).Cash(std::stoi(reward.Prizes().front().value));
    return offer;
}

// Upgrades first and counts second: a refused upgrade throws before CountAdvert and uses up no
// advert. The offer is built again at the end so that the answer shows the new count.
void ClaimUpgrade(Call& call, const RewardedAdRequest& request, RewardedAdResponseDto& answer) {
    DateTime now = call.server.Now();
    RewardedAdConfig rules(*OfferOf(call));
    if (!rules.AllowsAdAt(now)) {
        throw Refusal(400, "It is too early for another free upgrade");
    }
    answer.upgradedCard = UpgradeForNothing(call, request.cardRecordId, request.part, rules.MaxUpgradeCost);
    // With 2 adverts in a running period this stores 3. Once the period is over, it stores 1 and
    // starts a new one.
    CountAdvert(call, AdRewardList::kAfterMatches, rules.IsCapPeriodOver(now) ? 0 : rules.NumAdsWatchedThisCapPeriod);
    answer.rewardedAd = OfferOf(call);
}
const Endpoint s_claimUpgrade(&ClaimUpgrade);

// ---- The ladders of rewards

std::shared_ptr<RewardedAdConfigDto> LadderConfig(Call& call, const std::string& id) {
    PrizeGrowth growth(*call.player, call.server.Now());
    const AdReward& reward = RewardNamed(id);
    auto config = std::make_shared<RewardedAdConfigDto>();
    RecordList<PrizeDto>& rungs = config->prizes.emplace();
    for (const auto& [code, value] : reward.Prizes()) {
        PrizeDto& rung = *rungs.emplace_back(std::make_shared<PrizeDto>());
        rung.prizeType = static_cast<int>(code);
        // Only these two kinds hold sums, which are scaled for the player. Other values go out
        // unchanged.
        bool isSum = code == ServerPrizeCode::Cash || code == ServerPrizeCode::Upgrade;
        rung.prizeValue = isSum ? std::to_string(growth.Cash(std::stoi(value))) : value;
    }
    config->id = id;
    config->capPeriod = reward.periodSeconds;
    // Each rung costs one advert, so the cap is the number of rungs: a ladder of 5 ends after 5
    // adverts.
    config->cap = static_cast<int>(rungs.size());
    config->cooldown = 0;
    config->midnightReset = false;
    return config;
}

std::shared_ptr<RewardedAdListDto> LaddersOf(Call& call) {
    auto ladders = std::make_shared<RewardedAdListDto>();
    auto& configs = ladders->config.emplace();
    auto& uses = ladders->playerdata.emplace();
    // Both lists are filled in the same order, so the entries at one index belong to the same
    // ladder.
    for (const char* id : AdsLadders::kServerNames) {
        configs.push_back(LadderConfig(call, id));
        uses.push_back(UseOf(*call.player, id));
    }
    return ladders;
}

void ClaimRung(Call& call, const RewardedAdListRequest& request, RewardedAdListResponseDto& answer) {
    AdsLadders ladders(*LaddersOf(call));
    AdsLadderData* ladder = ladders.Find(request.listId);
    if (!ladder) {
        throw Refusal(400, "There is no such ladder");
    }
    // The period may end while the request is on its way. The advert then earns the first rung of the new period.
    auto asksForNextRung = [&] {
        return ladder->HasRungsLeft() && request.rungBeingClaimed == std::to_string(ladder->NextPrizeIndex());
    };
    // The question is put before and after the restart. The first catches a claim for rung 3 whose
    // period has just run out, the second a claim for rung 0 from a game that has already begun
    // the new period.
    bool wasNextRung = asksForNextRung();
    ladder->RestartIfOver(call.server.Now());
    if (!wasNextRung && !asksForNextRung()) {
        throw Refusal(400, "That is not the next rung");
    }

    if (ladder->LadderType() == AdsLadderType::Upgrades) {
        answer.upgradedCard = UpgradeForNothing(call, request.cardRecordId.value_or(GUID()), request.part.value_or(""),
                                                ladder->UpgradeCashCostLimit());
    } else {
        answer.cardPackCards = GrantPrize(call, ladder->NextPrize().value());
    }
    // The index of the rung is also the number of adverts before it: claiming index 0 begins a
    // period, and index 2 stores a count of 3.
    CountAdvert(call, request.listId, ladder->NextPrizeIndex());
    answer.rewardedAd = std::make_shared<RewardedAdDto>();
    answer.rewardedAd->config = LadderConfig(call, request.listId);
    answer.rewardedAd->playerdata = UseOf(*call.player, request.listId);
    // `ladder` was built before CountAdvert and still points at the claimed rung, not at the one
    // after it.
    answer.prizeRewarded = answer.rewardedAd->config->prizes->at(static_cast<size_t>(ladder->NextPrizeIndex()));
}
const Endpoint s_claimRung(&ClaimRung);

// ---- The video bonus

void DescribeBonus(Call& call, AdsDto& record, int goldAwarded) {
    const auto& rewards = call.player->Get<PlayerAdRewards>();
    record.userId = call.player->Id();
    record.adState = rewards.pips;
    record.totalAdsWatched = rewards.totalVideos;
    // No date is stored while pips are still missing. The answer then gives the present time.
    record.dateBonusAvailable = rewards.bonusAt.value_or(TimeUtils::BuildJavaScriptTimeString(call.server.Now()));
    record.goldAwarded = goldAwarded;
}

void FillPip(Call& call) {
    auto& rewards = call.player->Change<PlayerAdRewards>();
    ++rewards.totalVideos;
    // Only the advert that fills the last pip starts the wait, so the bonus takes one more
    // request.
    if (++rewards.pips == PlayerAds::kNumPipsBeforeBonus) {
        TimeSpan wait = TimeSpan::FromSeconds(RewardNamed(AdRewardList::kVideoBonus).periodSeconds);
        rewards.bonusAt = TimeUtils::BuildJavaScriptTimeString(call.server.Now() + wait);
    }
    CountDeed(*call.player, {ObjectiveType::WatchAd});
}

int PayBonus(Call& call) {
    auto& rewards = call.player->Change<PlayerAdRewards>();
    if (call.server.Now() < TimeUtils::ParseJavaScriptISODateTimeString(*rewards.bonusAt)) {
        throw Refusal(400, "The video bonus isn't ready yet");
    }
    // Both go back together, and the next request fills the first pip of a new round.
    // `totalVideos` runs on.
    rewards.pips = 0;
    rewards.bonusAt.reset();
    int gold = DesignTable<AdRewardList>()->VideoBonusGold();
    GrantPrize(call, EventPrizeData(PrizeType::Gold, gold, GUID()));
    return gold;
}

// One request serves both steps: it fills a pip while one is missing, and otherwise asks for the
// bonus. When it fills a pip, the answer names 0 gold.
void ClaimVideoBonus(Call& call, const VideoBonusRequest&, AdsDto& answer) {
    int gold = 0;
    if (call.player->Get<PlayerAdRewards>().pips < PlayerAds::kNumPipsBeforeBonus) {
        FillPip(call);
    } else {
        gold = PayBonus(call);
    }
    DescribeBonus(call, answer, gold);
}
const Endpoint s_claimVideoBonus(&ClaimVideoBonus);

// Fills the pips without adverts and makes the bonus due now, so the next claim needs no wait.
// `totalVideos` and the goals stay as they are.
void UnlockVideoBonus(Call& call, const DebugUnlockAdBonusRequest&, AdsDto& answer) {
    auto& rewards = call.player->Change<PlayerAdRewards>();
    rewards.pips = PlayerAds::kNumPipsBeforeBonus;
    rewards.bonusAt = TimeUtils::BuildJavaScriptTimeString(call.server.Now());
    DescribeBonus(call, answer, 0);
}
const Endpoint s_unlockVideoBonus(&UnlockVideoBonus);

void TellAdRewards(Call& call, const AdRewardsRequest&, AdRewardsResponseDto& answer) {
    answer.rewardedAd = OfferOf(call);
    answer.rewardedAdList = LaddersOf(call);
}
const Endpoint s_tellAdRewards(&TellAdRewards);

void AddAdRewards(Call& call, GameSyncResponseDto& answer) {
    answer.ads = std::make_shared<AdsDto>();
    DescribeBonus(call, *answer.ads, 0);
    answer.rewardedAd = OfferOf(call);
    answer.rewardedAdList = LaddersOf(call);
}
const BootSyncPart s_adRewards(&AddAdRewards);

}  // namespace

}  // namespace gridlane
