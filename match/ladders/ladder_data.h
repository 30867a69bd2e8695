// What the server tells about a ladder. It is the same for all players.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "contracts/match/flexible_criteria_data.h"
#include "contracts/player/inventory_requirement_data.h"
#include "engine/core/date_time.h"
#include "match/ladders/ladder_prize.h"

namespace gridlane {

class CardPackList;
class ILadderModeManager;
class LadderRequirementCollection;
struct LadderDto;

/// The opponent on one rung: five cards in the order of the races.
struct LadderOpponentData {
    CardRecordList m_cards{};
};

/// A ladder is a series of rungs, each a match against a fixed hand. Zones group the rungs in equal numbers, and each
/// zone has its own races, its own limit for the rating and its own rules for the hand. Rungs and zones count from 0.
class LadderData {
public:
    static constexpr int kDefaultMaxAttemptsValue = 5;
    static constexpr int kMaxBonusMultiplierValue = 100;
    /// The group that means "no group".
    static inline const GUID kCardGroupNoFilterGUID{"9ed04466-15e1-4b93-b8d1-ac64568d9624"};

    /// What the record leaves out mostly stays as it was. Throws if the record makes no sense.
    void OnNetworkRefresh(const LadderDto& record, Ref<ILadderModeManager> ladders);
    void SetIsUsingFlexiblePacks(const CardPackList& packs);

    /// `now` is always the server's time.
    TimeSpan GetTimeLeft(DateTime now) const { return m_endDateTime - now; }
    TimeSpan GetTimeToStart(DateTime now) const { return m_startDateTime - now; }
    bool IsStarted(DateTime now) const { return m_startDateTime < now; }
    bool IsFinished(DateTime now) const { return m_endDateTime <= now; }
    bool IsRunning(DateTime now) const { return IsStarted(now) && !IsFinished(now); }

    const std::string& AnalyticsName() const { return m_analyticsName.empty() ? m_name : m_analyticsName; }
    bool RequiresIntroDialogue() const { return !m_bossStartQuote.empty() && !m_bossImageName.empty(); }
    bool RequiresOutroDialogue() const { return !m_bossEndQuote.empty() && !m_bossImageName.empty(); }
    bool HasValidCardGroupsSet() const;
    bool IsUsingFlexibleCriteria() const { return !m_flexibleCriteria.empty() && !HasValidCardGroupsSet(); }

    GUID m_ladderId;
    std::string m_name;  // in the player's language, like the quotes
    std::string m_analyticsName;
    std::string m_tag;
    GUID m_ladderCategoryID;
    int m_priority = 0;  // the highest priority is listed first
    DateTime m_startDateTime, m_endDateTime;
    std::string m_tileImage;
    std::string m_bossStartQuote, m_bossEndQuote, m_bossImageName;
    GUID m_ladderPackId;  // the pack that is offered beside the ladder

    // Who may play it.
    int m_minRQ = 0, m_maxRQ = 0;  // levels
    GUID m_requiredAccessKey;
    GUID m_prizeCardEntryRequirement;  // a car that the player must have had, or must not, as the next member says
    bool m_requirePrizeCard = false;
    bool m_isUsingAttemptsSystemFlag = false;
    int m_maxAttempts = kDefaultMaxAttemptsValue;
    std::shared_ptr<LadderRequirementCollection> m_ladderRequirementCollection;  // null when the ladder is open to all
    std::optional<InventoryRequirementData> m_ladderInventoryRequirement;        // what the first match costs

    // The zones. Each list has an entry for each of them.
    int m_zoneSize = 0, m_numZones = 0;
    std::vector<GUID> m_challengeSets;
    std::vector<int> m_zoneRQTargetNumbers;
    std::vector<std::optional<std::string>> m_zoneRQComparitors;            // empty for a zone without a limit
    std::vector<std::shared_ptr<FlexibleCriteriaData>> m_flexibleCriteria;  // null for a zone without criteria
    std::vector<GUID> m_zoneEligibilityCardGroups;
    std::vector<int> m_zoneNumEligibilityCardsRequired;
    bool m_isFlexibleCriteriaFlag = false;

    // The rungs. Each list has an entry for each of them.
    int m_numRungs = 0;
    std::vector<LadderOpponentData> m_opponents;
    std::vector<std::optional<InventoryRequirementData>> m_rungInventoryRequirement;
    std::vector<LadderPrizes> m_rungMultiplePrizes;
    std::shared_ptr<LadderPrize> m_finalPrize;  // the best prize of the highest rung that has any

    GUID m_bonusPointGroup;                                 // cars of this group win more points
    int m_bonusPointMultiplier = kMaxBonusMultiplierValue;  // percent

    // Which features the ladder uses. LadderUtils::IsKillSwitchLegal tells which of them must be switched on for it.
    bool m_isUsingInventory = false;
    bool m_isUsingFlexiblePacks = false;
    bool m_isUsingMultiClaimPrizes = false;
    bool m_isUsingMultiplePrizes = false;
    bool m_isUsingInfinitePrizes = false;
    bool m_isUsingMultipleItemPrizes = false;
    bool m_isUsingLockHideRequirements = false;

private:
    void ReadLooks(const LadderDto& record);
    void ReadTerms(const LadderDto& record, Ref<ILadderModeManager> ladders);
    void ReadOpponents(const LadderDto& record);
    void ReadZones(const LadderDto& record);
    void ReadZoneEligibility(const LadderDto& record);
    void ReadEntryCosts(const LadderDto& record);
    void ReadPrizes(const LadderDto& record);
    /// Does nothing if `prize` is null.
    void PlacePrize(const std::shared_ptr<LadderPrize>& prize, size_t rung);
    /// Sorts the prizes of each rung, the best first, and so finds the ladder's final prize.
    void FindFinalPrize();
};

}  // namespace gridlane
