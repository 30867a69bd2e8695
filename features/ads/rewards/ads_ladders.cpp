/*
 * Turns the server's rewarded-ad record into ladders and tracks how far the player has climbed
 * each. Configurations are read before progress, because progress finds its ladder by server id. A
 * ladder holds either a list of prizes or, for upgrades, a number of rungs and a cost limit; both
 * kinds share the same counter of claims and finish time. Progress from a later claim goes through
 * the same lookup.
 */
#include "features/ads/rewards/ads_ladders.h"

#include <algorithm>

#include "network/records/prize_records.h"
#include "network/records/rewarded_ad_records.h"
#include "platform/time/time_utils.h"

namespace gridlane {

namespace {

// A missing type becomes -1, which matches no known kind, so the prize is skipped rather than
// taken for cash.
ServerPrizeCode CodeOf(const PrizeDto& prize) {
    return static_cast<ServerPrizeCode>(prize.prizeType.value_or(-1));
}

}  // namespace

// The id and the list of prizes must be present. A missing period counts as 0 seconds, so it ends
// the moment it starts.
AdsLadderData::AdsLadderData(AdsLadderType type, const RewardedAdConfigDto& config)
    : m_serverID(*config.id), m_ladderType(type), m_durationSeconds(config.capPeriod.value_or(0)) {
    for (const std::shared_ptr<PrizeDto>& rung : *config.prizes) {
        // The first upgrade settles the whole ladder: its value is the cost limit, and the length
        // of the list is the number of rungs. Five entries whose first upgrade is worth 3000 give
        // five rungs with a limit of 3000.
        if (rung && CodeOf(*rung) == ServerPrizeCode::Upgrade) {
            m_cashLimit = std::stoi(*rung->prizeValue);
            m_upgradesAvailable = static_cast<int>(config.prizes->size());
            break;
        }
        // Skipped prizes leave no gap: cash, an unknown kind and gold give two rungs, with gold at
        // index 1.
        if (std::optional<EventPrizeData> prize = rung ? ReadPrize(*rung) : std::nullopt) {
            m_prizes.push_back(*prize);
        }
    }
}

std::optional<EventPrizeData> AdsLadderData::ReadPrize(const PrizeDto& prize) {
    switch (CodeOf(prize)) {
        case ServerPrizeCode::Cash:
            return EventPrizeData(PrizeType::Cash, std::stoi(*prize.prizeValue), GUID());
        case ServerPrizeCode::Gold:
            return EventPrizeData(PrizeType::Gold, std::stoi(*prize.prizeValue), GUID());
        case ServerPrizeCode::CardPack:
        case ServerPrizeCode::FlexiblePack:
            // The value of a pack is its GUID, not a number, so the amount is fixed at 1.
            return EventPrizeData(PrizeType::CardPack, 1, GUID(*prize.prizeValue));
        default:
            return std::nullopt;
    }
}

int AdsLadderData::RungCount() const {
    return m_ladderType == AdsLadderType::Upgrades ? m_upgradesAvailable : static_cast<int>(m_prizes.size());
}

std::optional<EventPrizeData> AdsLadderData::GetPrizeForIndex(int index) const {
    // The ladder of upgrades has rungs but no stored prizes, so even an index within RungCount()
    // must not reach the vector.
    if (m_ladderType == AdsLadderType::Upgrades || index < 0 || index >= RungCount()) {
        return std::nullopt;
    }
    return m_prizes[static_cast<size_t>(index)];
}

void AdsLadderData::UpdatePlayerData(int nextRung, DateTime timerStart) {
    m_nextPrize = nextRung;
    // With a count of 0 the old finish time may stay, because HasTimerStarted() goes by the
    // counter alone.
    if (nextRung > 0) {
        m_timerFinishTime = timerStart + TimeSpan::FromSeconds(m_durationSeconds);
    }
}

bool AdsLadderData::RestartIfOver(DateTime now) {
    // The end is inclusive: 3600 seconds from 12:00 are over at exactly 13:00. Setting the counter
    // to 0 also stops the timer, so the next call returns false.
    bool isOver = HasTimerStarted() && m_timerFinishTime <= now;
    if (isOver) {
        m_nextPrize = 0;
    }
    return isOver;
}

AdsLadders::AdsLadders(const RewardedAdListDto& record) {
    for (const std::shared_ptr<RewardedAdConfigDto>& config : *record.config) {
        // The same place indexes names, types and ladders, and operator[] uses the type's value as
        // that index, so all these orders must agree. If an id comes twice, the later
        // configuration wins.
        for (size_t place = 0; config && place < std::size(kTypes); ++place) {
            if (*config->id == kServerNames[place]) {
                m_ladders[place].emplace(kTypes[place], *config);
            }
        }
    }
    for (const std::shared_ptr<RewardedAdPlayerDataDto>& progress : *record.playerdata) {
        if (progress) {
            ReadPlayerData(*progress);
        }
    }
}

bool AdsLadders::HasAll() const {
    return std::ranges::all_of(m_ladders, [](const auto& ladder) { return ladder.has_value(); });
}

AdsLadderData* AdsLadders::Find(const std::string& serverId) {
    auto* found =
        std::ranges::find_if(m_ladders, [&](const auto& ladder) { return ladder && ladder->ServerID() == serverId; });
    // The pointer leads into m_ladders, so don't keep it once the ladders are replaced.
    return found == std::end(m_ladders) ? nullptr : &**found;
}

void AdsLadders::ReadPlayerData(const RewardedAdPlayerDataDto& progress) {
    if (AdsLadderData* ladder = Find(*progress.listId)) {
        ladder->UpdatePlayerData(progress.numAdsWatched.value(),
                                 TimeUtils::ParseJavaScriptISODateTimeString(*progress.firstAdWatchedInPeriod));
    }
}

bool AdsLadders::RestartThoseOver(DateTime now) {
    // Counting visits every ladder. A search that stops at the first hit would leave other
    // finished ladders without their restart.
    return std::ranges::count_if(m_ladders, [now](auto& ladder) { return ladder && ladder->RestartIfOver(now); }) > 0;
}

}  // namespace gridlane
