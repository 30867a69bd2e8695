// The three ladders of rewards. Each advert that the player watches earns the next rung of one of them.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "match/prizes/event_prize_data.h"

namespace gridlane {

struct RewardedAdConfigDto;
struct RewardedAdListDto;
struct RewardedAdPlayerDataDto;

NAMED_ENUM(AdsLadderType, int, Cash, Gold, Upgrades)
/// The kinds of prizes as the server numbers them, unlike PrizeType. The value of an upgrade is the highest cost that
/// the advert pays.
NAMED_ENUM(ServerPrizeCode, int, Cash, Gold, CardPack, FlexiblePack, Upgrade)

/// One ladder, of prizes or of upgrades. Claiming the first rung starts a period, and when that ends, the ladder starts
/// again from the bottom.
class AdsLadderData {
public:
    /// Raises an error if a prize has a value that doesn't fit its kind.
    AdsLadderData(AdsLadderType type, const RewardedAdConfigDto& config);

    /// Empty for a prize that is neither cash, gold nor a pack.
    static std::optional<EventPrizeData> ReadPrize(const PrizeDto& prize);

    const std::string& ServerID() const { return m_serverID; }
    AdsLadderType LadderType() const { return m_ladderType; }
    int RungCount() const;
    /// Counts the claims of this period, and so is the index of the next prize.
    int NextPrizeIndex() const { return m_nextPrize; }
    bool HasRungsLeft() const { return m_nextPrize < RungCount(); }
    /// Empty beyond the last rung, and always on the ladder of upgrades.
    std::optional<EventPrizeData> GetPrizeForIndex(int index) const;
    std::optional<EventPrizeData> NextPrize() const { return GetPrizeForIndex(m_nextPrize); }
    /// The highest cost of an upgrade that an advert pays.
    int UpgradeCashCostLimit() const { return m_cashLimit; }

    bool HasTimerStarted() const { return m_nextPrize != 0; }
    DateTime TimerFinishTime() const { return m_timerFinishTime; }
    void UpdatePlayerData(int nextRung, DateTime timerStart);
    /// Starts the ladder again if its period is over. Returns whether it was.
    bool RestartIfOver(DateTime now);

private:
    std::string m_serverID;
    AdsLadderType m_ladderType;
    int m_durationSeconds;
    std::vector<EventPrizeData> m_prizes;
    int m_upgradesAvailable = 0;
    int m_cashLimit = 0;

    int m_nextPrize = 0;
    DateTime m_timerFinishTime;
};

/// Read from the answer of a boot sync. The server reads its own record by the same rules.
class AdsLadders {
public:
    static constexpr AdsLadderType kTypes[] = {AdsLadderType::Cash, AdsLadderType::Gold, AdsLadderType::Upgrades};
    static constexpr const char* kServerNameForCashLadder = "adlist_cash";
    static constexpr const char* kServerNameForGoldLadder = "adlist_gold";
    static constexpr const char* kServerNameForUpgradeLadder = "adlist_upgrade";
    static constexpr const char* kServerNames[] = {kServerNameForCashLadder, kServerNameForGoldLadder,
                                                   kServerNameForUpgradeLadder};

    AdsLadders() = default;
    explicit AdsLadders(const RewardedAdListDto& record);

    bool HasAll() const;
    /// Raises std::bad_optional_access if that ladder is missing.
    const AdsLadderData& operator[](AdsLadderType type) const { return m_ladders[static_cast<size_t>(type)].value(); }
    /// Null when there is no such ladder.
    AdsLadderData* Find(const std::string& serverId);

    /// Ignores the progress on an unknown ladder.
    void ReadPlayerData(const RewardedAdPlayerDataDto& progress);
    /// Starts all ladders again whose period is over. Returns whether there was any.
    bool RestartThoseOver(DateTime now);

private:
    std::optional<AdsLadderData> m_ladders[std::size(kTypes)];
};

}  // namespace gridlane
