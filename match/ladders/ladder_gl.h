// A ladder as the player climbs it: what the server says of it, the player's progress, and the rules that join the two.
#pragma once

#include "match/ladders/ladder_data.h"
#include "match/ladders/ladder_player_data.h"

namespace gridlane {

class IEligibilityFilterResultsCache;
class IInventoryService;

/// "Round" is the player's word for a rung; "current" is the rung being played, and its zone. No question fails: for a
/// rung or zone that doesn't exist there is no limit, no rule, no cost and no prize.
class LadderGL : public Object {
public:
    static constexpr int kNoRound = -1;

    /// With an inventory that has arrived, both count the playable rounds anew.
    void OnNetworkRefreshLadderData(const LadderDto& record, Ref<ILadderModeManager> ladders,
                                    const IInventoryService* inventory);
    void OnNetworkRefreshLadderPlayerData(const LadderPlayerDataDto& record, const IInventoryService* inventory,
                                          const IEligibilityFilterResultsCache& cardCounts);

    const GUID& Id() const { return m_ladderData.m_ladderId; }
    /// "Category - Ladder".
    std::string GetCategoryAndLadderAnalyticNameString() const;
    bool IsLadderValid(DateTime now) const { return m_ladderData.IsRunning(now); }
    bool IsUnlocked() const;
    bool IsRevealed() const;

    // ---- Rungs and zones

    /// The one that the player has chosen; without replays always the next.
    int GetRungBeingPlayedIndex() const;
    int RemainingRounds() const { return m_ladderData.m_numRungs - m_playerData.m_numOpponentsBeaten; }
    int GetZoneIndexFromRoundNumber(int round) const {
        return m_ladderData.m_zoneSize == 0 ? 0 : round / m_ladderData.m_zoneSize;
    }
    int CurrentZoneIndex() const { return GetZoneIndexFromRoundNumber(GetRungBeingPlayedIndex()); }
    GUID GetChallengeSetForRound(int round) const;
    GUID GetCurrentChallengeSet() const { return GetChallengeSetForRound(GetRungBeingPlayedIndex()); }
    const LadderOpponentData* GetCurrentOpponent() const;
    /// Three for a beaten rung, the best result for the next.
    int StarsOf(int round) const;

    // ---- What a zone asks of a hand

    /// How the hand's rating must compare with the target; none without such a limit.
    std::optional<std::string> GetCurrentRQComparitor() const;
    int GetZoneRQTargetNumber(int zone) const;
    int GetCurrentRQTargetNumber() const { return GetZoneRQTargetNumber(CurrentZoneIndex()); }
    /// Every rating does where the comparison is none of "=", "!=", "<", "<=", ">" and ">=".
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
    /// Whether the garage holds enough cards for each of its rules.
    bool DoesMeetZoneEligibilityCriteria(int round, const IEligibilityFilterResultsCache& cardCounts) const;

    // ---- Prizes

    const LadderPrizes& GetRungPrizes(int round) const;
    /// The first of them; null without any.
    std::shared_ptr<LadderPrize> GetPrizeAtIndex(int round) const;
    /// What the rung's first, second... win gives.
    LadderPrizes GetLadderPrizesForRungWin(int round, int win) const;
    bool HasPrizesAvailableForRound(int round) const;
    /// With a prize that has no limit, always more than the attempts of a day.
    int GetMaxClaimsForRound(int round) const;
    int RemainingReplaysForRound(int round) const;
    /// With replays, only when no rung has anything left.
    bool HasPlayerBeatenLadder() const;

    // ---- Items that it costs

    std::optional<InventoryRequirementData> GetInventoryRequirementData(int round) const;
    bool HasPaidInventoryItemRungCost(int round) const;
    /// What the next match on that rung still takes: the ladder's own entry item first.
    std::vector<InventoryRequirementData> UnpaidItems(int round) const;
    bool CanPayFor(int round, const IInventoryService& inventory) const;
    bool CanMeetLadderEntryCost(const IInventoryService& inventory) const;
    bool CanMeetRequiredInventoryCosts(int round, const IInventoryService& inventory) const;

    // ---- How many matches could still win something, for the dots

    void TryEstablishDefaultPlayableRounds(const IInventoryService& inventory);
    void EstablishPlayableRoundsCount(const IInventoryService& inventory,
                                      const IEligibilityFilterResultsCache& cardCounts);
    int PlayableRounds() const { return m_playableRounds; }
    bool CanPlayNextRound() const { return m_canPlayNextRound; }

    LadderData m_ladderData;
    LadderPlayerData m_playerData;
    bool m_ladderStartedNotificationSent = false;
    int m_lastSelectedRound = kNoRound;
    int m_lastFarmedRound = kNoRound;  // the beaten rung on which the last match was played

private:
    Ref<ILadderModeManager> m_ladderModeManager;
    bool m_isLadderComplete = false;
    int m_playableRounds = 0;
    bool m_canPlayNextRound = false;
};

}  // namespace gridlane
