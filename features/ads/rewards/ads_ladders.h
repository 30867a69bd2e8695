// The three ladders of rewards: each advert earns the next rung of one of them.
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
/// What a rung gives, on the wire: these are not the numbers of PrizeType. An upgrade's value is its highest cost.
NAMED_ENUM(ServerPrizeCode, int, Cash, Gold, CardPack, FlexiblePack, Upgrade)

/// One ladder, of prizes or of upgrades. Its first rung starts a period, at whose end it begins again.
class AdsLadderData {
public:
    /// Raises an error for a prize whose value isn't what its kind needs.
    AdsLadderData(AdsLadderType type, const RewardedAdConfigDto& config);

    /// None for a prize that is neither cash, gold nor a pack.
    static std::optional<EventPrizeData> ReadPrize(const PrizeDto& prize);

    const std::string& ServerID() const { return m_serverID; }
    AdsLadderType LadderType() const { return m_ladderType; }
    int RungCount() const;
    /// From 0; as many have been claimed in this period.
    int NextPrizeIndex() const { return m_nextPrize; }
    bool HasRungsLeft() const { return m_nextPrize < RungCount(); }
    /// None beyond the ladder, and on that of upgrades.
    std::optional<EventPrizeData> GetPrizeForIndex(int index) const;
    std::optional<EventPrizeData> NextPrize() const { return GetPrizeForIndex(m_nextPrize); }
    /// No dearer step is paid by an advert.
    int UpgradeCashCostLimit() const { return m_cashLimit; }

    bool HasTimerStarted() const { return m_nextPrize != 0; }
    DateTime TimerFinishTime() const { return m_timerFinishTime; }
    void UpdatePlayerData(int nextRung, DateTime timerStart);
    /// True when it has begun again.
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

/// As a boot sync describes them; the server reads its own record by the same rules.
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
    /// Raises std::bad_optional_access for one that is missing.
    const AdsLadderData& operator[](AdsLadderType type) const { return m_ladders[static_cast<size_t>(type)].value(); }
    /// Null when there is none.
    AdsLadderData* Find(const std::string& serverId);

    /// That of an unknown ladder is passed over.
    void ReadPlayerData(const RewardedAdPlayerDataDto& progress);
    /// True when any has begun again.
    bool RestartThoseOver(DateTime now);

private:
    std::optional<AdsLadderData> m_ladders[std::size(kTypes)];
};

}  // namespace gridlane
