// A ladder as the player climbs it: the server's data, the player's progress, and the rules that combine them.
#pragma once

#include "match/ladders/ladder_data.h"
#include "match/ladders/ladder_player_data.h"

namespace gridlane {

class IEligibilityFilterResultsCache;
class IInventoryService;

/// "Round" is the player's word for a rung; "current" means the rung that is being played, and its zone. For a rung or
/// zone that doesn't exist, the answers are no limit, no rule, no cost and no prize.
class LadderGL : public Object {
public:
    static constexpr int kNoRound = -1;

    /// If the inventory has arrived, both also count the playable rounds again.
    void OnNetworkRefreshLadderData(const LadderDto& record, Ref<ILadderModeManager> ladders,
                                    const IInventoryService* inventory);
    void OnNetworkRefreshLadderPlayerData(const LadderPlayerDataDto& record, const IInventoryService* inventory,
                                          const IEligibilityFilterResultsCache& cardCounts);

    const GUID& Id() const { return m_ladderData.m_ladderId; }
    /// For the analytics: "Category - Ladder".
    std::string GetCategoryAndLadderAnalyticNameString() const;
    bool IsLadderValid(DateTime now) const { return m_ladderData.IsRunning(now); }
    bool IsUnlocked() const;
    bool IsRevealed() const;

    // ---- Rungs and zones

    /// The rung that the player has chosen. A ladder without replays always plays the next one.
    int GetRungBeingPlayedIndex() const;
    int RemainingRounds() const { return m_ladderData.m_numRungs - m_playerData.m_numOpponentsBeaten; }
    int GetZoneIndexFromRoundNumber(int round) const {
        return m_ladderData.m_zoneSize == 0 ? 0 : round / m_ladderData.m_zoneSize;
    }
    int CurrentZoneIndex() const { return GetZoneIndexFromRoundNumber(GetRungBeingPlayedIndex()); }
    GUID GetChallengeSetForRound(int round) const;
    GUID GetCurrentChallengeSet() const { return GetChallengeSetForRound(GetRungBeingPlayedIndex()); }
    const LadderOpponentData* GetCurrentOpponent() const;
    /// Three for a rung that is beaten, the best result so far for the next one, 0 for those above.
    int StarsOf(int round) const;

    // ---- What a zone demands of a hand

    /// The sign by which the hand's rating is compared with the target. Empty when the zone has no such limit.
    std::optional<std::string> GetCurrentRQComparitor() const;
    int GetZoneRQTargetNumber(int zone) const;
    int GetCurrentRQTargetNumber() const { return GetZoneRQTargetNumber(CurrentZoneIndex()); }
    /// If the sign isn't one of "=", "!=", "<", "<=", ">" and ">=", every rating will do.
    bool DoesRQSatisfyCurrentZone(int rating) const;
    GUID GetZoneEligibilityGroup(int zone) const;
    GUID GetCurrentZoneEligibilityGroup() const { return GetZoneEligibilityGroup(CurrentZoneIndex()); }
    int GetZoneNumEligibilityCardsRequired(int zone) const;
    int GetCurrentZoneNumEligibilityCardsRequired() const {
        return GetZoneNumEligibilityCardsRequired(CurrentZoneIndex());
    }
    std::shared_ptr<FlexibleCriteriaData> GetZoneFlexibleCriteria(int zone) const;
    /// Empty for a zone without criteria.
    std::string GetMatchFlexibleAnalyticNameString(int zone) const;
    /// Whether the garage holds enough cards for each rule of the zone.
    bool DoesMeetZoneEligibilityCriteria(int round, const IEligibilityFilterResultsCache& cardCounts) const;

    // ---- Prizes

    const LadderPrizes& GetRungPrizes(int round) const;
    /// The rung's first prize; null when it has none.
    std::shared_ptr<LadderPrize> GetPrizeAtIndex(int round) const;
    /// The prizes of the rung's first, second... win.
    LadderPrizes GetLadderPrizesForRungWin(int round, int win) const;
    bool HasPrizesAvailableForRound(int round) const;
    /// How many wins of the rung bring a prize. If a prize has no limit, this is always more than the attempts of a
    /// day.
    int GetMaxClaimsForRound(int round) const;
    int RemainingReplaysForRound(int round) const;
    /// If the ladder has replays, it is beaten only when no rung has a prize left.
    bool HasPlayerBeatenLadder() const;

    // ---- Items that the matches cost

    std::optional<InventoryRequirementData> GetInventoryRequirementData(int round) const;
    bool HasPaidInventoryItemRungCost(int round) const;
    /// The items that the next match on that rung still costs. Those for entering the ladder come first.
    std::vector<InventoryRequirementData> UnpaidItems(int round) const;
    bool CanPayFor(int round, const IInventoryService& inventory) const;
    bool CanMeetLadderEntryCost(const IInventoryService& inventory) const;
    bool CanMeetRequiredInventoryCosts(int round, const IInventoryService& inventory) const;

    // ---- How many matches could still win something, which the red dots show

    void TryEstablishDefaultPlayableRounds(const IInventoryService& inventory);
    void EstablishPlayableRoundsCount(const IInventoryService& inventory,
                                      const IEligibilityFilterResultsCache& cardCounts);
    int PlayableRounds() const { return m_playableRounds; }
    bool CanPlayNextRound() const { return m_canPlayNextRound; }

    LadderData m_ladderData;
    LadderPlayerData m_playerData;
    bool m_ladderStartedNotificationSent = false;
    int m_lastSelectedRound = kNoRound;
    int m_lastFarmedRound = kNoRound;  // the rung of the last match if it was beaten before, else kNoRound

private:
    Ref<ILadderModeManager> m_ladderModeManager;
    bool m_isLadderComplete = false;
    int m_playableRounds = 0;
    bool m_canPlayNextRound = false;
};

}  // namespace gridlane
