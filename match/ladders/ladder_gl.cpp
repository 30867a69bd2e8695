/*
 * Answers what one player can enter, pay for and win on a ladder, by joining the ladder's fixed
 * data with that player's progress. Refreshing the ladder data gives a provisional number of
 * playable rounds; refreshing the player data afterwards replaces it with one that follows the
 * rungs already won, the costs and the cards owned. Questions about a round mostly become a lookup
 * by rung or by zone, where an index outside the list yields an empty value. The switch for
 * replays changes several answers: which rung is being played, whether its cost is paid and when
 * the ladder counts as beaten.
 */
#include "match/ladders/ladder_gl.h"

#include <algorithm>

#include "contracts/player/i_inventory_service.h"
#include "match/ladders/eligibility_filter_results_cache.h"
#include "match/ladders/ladder_category_data.h"
#include "match/ladders/ladder_requirements.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

// Gives a reference to a shared empty value for an index outside the list, so callers need no
// check of their own, for instance after the last rung. The empty value is static because
// GetRungPrizes passes the reference on to its caller.
template <class T>
const T& EntryOrNone(const std::vector<T>& list, int index) {
    static const T kNone{};
    return index >= 0 && index < std::ssize(list) ? list[index] : kNone;
}

bool Holds(const IInventoryService& inventory, const std::optional<InventoryRequirementData>& items) {
    return !items || inventory.HasEnoughItems(items->ItemGuid, items->ItemCount);
}

bool HasReplays() {
    return FeatureSetManager::ChallengesV3_Replayability();
}

}  // namespace

void LadderGL::OnNetworkRefreshLadderData(const LadderDto& record, Ref<ILadderModeManager> ladders,
                                          const IInventoryService* inventory) {
    m_ladderModeManager = ladders;
    m_ladderData.OnNetworkRefresh(record, ladders);
    // Costs can't be judged before the inventory is populated, so until then the earlier count
    // stays.
    if (inventory && inventory->IsPopulated()) {
        TryEstablishDefaultPlayableRounds(*inventory);
    }
}

void LadderGL::OnNetworkRefreshLadderPlayerData(const LadderPlayerDataDto& record, const IInventoryService* inventory,
                                                const IEligibilityFilterResultsCache& cardCounts) {
    m_playerData.OnNetworkRefresh(record);
    if (inventory && inventory->IsPopulated()) {
        EstablishPlayableRoundsCount(*inventory, cardCounts);
    }
}

std::string LadderGL::GetCategoryAndLadderAnalyticNameString() const {
    auto category = m_ladderModeManager ? m_ladderModeManager->GetCategoryData(*this) : nullptr;
    return (category ? category->AnalyticsName() : "None") + " - " + m_ladderData.AnalyticsName();
}

bool LadderGL::IsUnlocked() const {
    return !m_ladderData.m_ladderRequirementCollection || m_ladderData.m_ladderRequirementCollection->IsUnlocked();
}

bool LadderGL::IsRevealed() const {
    return !m_ladderData.m_ladderRequirementCollection || m_ladderData.m_ladderRequirementCollection->IsRevealed();
}

// ---- Rungs and zones

int LadderGL::GetRungBeingPlayedIndex() const {
    // The rung chosen by the player counts only with replays. Otherwise the next rung is played:
    // rungs count from 0, so after three wins over opponents its index is 3. Once all are beaten,
    // the index lies just past the last rung.
    return m_lastSelectedRound != kNoRound && HasReplays() ? m_lastSelectedRound : m_playerData.m_numOpponentsBeaten;
}

GUID LadderGL::GetChallengeSetForRound(int round) const {
    return EntryOrNone(m_ladderData.m_challengeSets, GetZoneIndexFromRoundNumber(round));
}

const LadderOpponentData* LadderGL::GetCurrentOpponent() const {
    const LadderOpponentData& opponent = EntryOrNone(m_ladderData.m_opponents, GetRungBeingPlayedIndex());
    // An empty hand stands for no opponent, as after the last rung. The pointer leads into the
    // ladder data, so don't keep it across a refresh.
    return opponent.m_cards.empty() ? nullptr : &opponent;
}

int LadderGL::StarsOf(int round) const {
    int next = m_playerData.m_numOpponentsBeaten;
    // With three opponents beaten, rounds 0 to 2 have full stars, round 3 has the best score
    // reached so far and round 4 has 0.
    return round < next ? LadderPlayerData::kStarsOfRung : round == next ? m_playerData.m_highestMatchScoreReached : 0;
}

// ---- What a zone demands of a hand

std::optional<std::string> LadderGL::GetCurrentRQComparitor() const {
    return EntryOrNone(m_ladderData.m_zoneRQComparitors, CurrentZoneIndex());
}

int LadderGL::GetZoneRQTargetNumber(int zone) const {
    return EntryOrNone(m_ladderData.m_zoneRQTargetNumbers, zone);
}

bool LadderGL::DoesRQSatisfyCurrentZone(int rating) const {
    std::string sign = GetCurrentRQComparitor().value_or("");
    int target = GetCurrentRQTargetNumber();
    return sign == "="    ? rating == target
           : sign == "!=" ? rating != target
           : sign == "<"  ? rating < target
           : sign == "<=" ? rating <= target
           : sign == ">"  ? rating > target
                          : sign != ">=" || rating >= target;
}

GUID LadderGL::GetZoneEligibilityGroup(int zone) const {
    return EntryOrNone(m_ladderData.m_zoneEligibilityCardGroups, zone);
}

int LadderGL::GetZoneNumEligibilityCardsRequired(int zone) const {
    return EntryOrNone(m_ladderData.m_zoneNumEligibilityCardsRequired, zone);
}

std::shared_ptr<FlexibleCriteriaData> LadderGL::GetZoneFlexibleCriteria(int zone) const {
    return EntryOrNone(m_ladderData.m_flexibleCriteria, zone);
}

std::string LadderGL::GetMatchFlexibleAnalyticNameString(int zone) const {
    std::shared_ptr<FlexibleCriteriaData> criteria = GetZoneFlexibleCriteria(zone);
    return criteria ? EntryOrNone(criteria->AnalyticNameStrings(), 0) : "";
}

// Compares the cards that the player owns, not a chosen hand, with the rules of the round's zone.
// The cache must hold these rules already: one that wasn't counted gives 0 and fails as soon as a
// card is required. A zone without a group or criteria is open.
bool LadderGL::DoesMeetZoneEligibilityCriteria(int round, const IEligibilityFilterResultsCache& cardCounts) const {
    int zone = GetZoneIndexFromRoundNumber(round);
    if (!m_ladderData.m_isFlexibleCriteriaFlag) {
        GUID group = GetZoneEligibilityGroup(zone);
        return !group.IsValid() || cardCounts.GetCardCount(group) >= GetZoneNumEligibilityCardsRequired(zone);
    }
    std::shared_ptr<FlexibleCriteriaData> criteria = GetZoneFlexibleCriteria(zone);
    for (int index = 0; criteria && index < criteria->CriteriaCount(); ++index) {
        // Each criterion is tested by itself, so one card may count towards several of them.
        if (cardCounts.GetCardCount(criteria->CriteriaQuery()[index]) < criteria->CardsRequired()[index]) {
            return false;
        }
    }
    return true;
}

// ---- Prizes

const LadderPrizes& LadderGL::GetRungPrizes(int round) const {
    return EntryOrNone(m_ladderData.m_rungMultiplePrizes, round);
}

std::shared_ptr<LadderPrize> LadderGL::GetPrizeAtIndex(int round) const {
    // FindFinalPrize has put the best prize first. Null for a rung without prizes.
    return EntryOrNone(GetRungPrizes(round), 0);
}

LadderPrizes LadderGL::GetLadderPrizesForRungWin(int round, int win) const {
    // A copy, so that the filter below leaves the ladder's own list whole.
    LadderPrizes prizes = GetRungPrizes(round);
    std::erase_if(prizes, [win](const auto& prize) { return !LadderPrize::IsGivenForWin(prize->MaxClaims(), win); });
    return prizes;
}

bool LadderGL::HasPrizesAvailableForRound(int round) const {
    // Asks about the next win: after two wins on the rung, that is win number 3.
    return !GetLadderPrizesForRungWin(round, m_playerData.GetWinsForRung(round) + 1).empty();
}

int LadderGL::GetMaxClaimsForRound(int round) const {
    int most = 0;
    for (const std::shared_ptr<LadderPrize>& prize : GetRungPrizes(round)) {
        if (prize->IsInfinitelyClaimable()) {
            // An endless prize has no limit, so this gives a number that the attempts can't use
            // up: with 5 attempts and 2 wins it is 8, which leaves 6 replays.
            return m_ladderData.m_maxAttempts + m_playerData.GetWinsForRung(round) + 1;
        }
        most = std::max(most, prize->MaxClaims());
    }
    return most;
}

int LadderGL::RemainingReplaysForRound(int round) const {
    return GetMaxClaimsForRound(round) - m_playerData.GetWinsForRung(round);
}

bool LadderGL::HasPlayerBeatenLadder() const {
    // With replays, beating every opponent isn't enough: the ladder is complete when no rung has a
    // prize left, as EstablishPlayableRoundsCount last found.
    return HasReplays() ? m_isLadderComplete : RemainingRounds() == 0;
}

// ---- Items that the matches cost

std::optional<InventoryRequirementData> LadderGL::GetInventoryRequirementData(int round) const {
    return EntryOrNone(m_ladderData.m_rungInventoryRequirement, round);
}

bool LadderGL::HasPaidInventoryItemRungCost(int round) const {
    if (HasReplays()) {
        return m_playerData.IsSpecificRungInventoryItemEntryCostPaid(round);
    }
    int next = m_playerData.m_numOpponentsBeaten;
    // Without replays only the next rung has a flag, and beaten rungs count as paid. With two
    // beaten, rounds 0 and 1 are paid, round 2 follows the flag and round 3 is unpaid.
    return round < next || (round == next && m_playerData.m_rungInventoryItemEntryCostPaid);
}

std::vector<InventoryRequirementData> LadderGL::UnpaidItems(int round) const {
    std::vector<InventoryRequirementData> items;
    // The ladder's own cost is due once, before the first match ever played, and comes on top of
    // the cost of rung 0.
    if (round == 0 && !m_playerData.HasPlayedBefore() && m_ladderData.m_ladderInventoryRequirement) {
        items.push_back(*m_ladderData.m_ladderInventoryRequirement);
    }
    if (std::optional cost = GetInventoryRequirementData(round); cost && !HasPaidInventoryItemRungCost(round)) {
        items.push_back(*cost);
    }
    return items;
}

bool LadderGL::CanPayFor(int round, const IInventoryService& inventory) const {
    return std::ranges::all_of(UnpaidItems(round), [&](const auto& items) { return Holds(inventory, items); });
}

bool LadderGL::CanMeetLadderEntryCost(const IInventoryService& inventory) const {
    return m_playerData.HasPlayedBefore() || Holds(inventory, m_ladderData.m_ladderInventoryRequirement);
}

bool LadderGL::CanMeetRequiredInventoryCosts(int round, const IInventoryService& inventory) const {
    return HasPaidInventoryItemRungCost(round) || Holds(inventory, GetInventoryRequirementData(round));
}

// ---- How many matches could still win something

void LadderGL::TryEstablishDefaultPlayableRounds(const IInventoryService& inventory) {
    m_playableRounds = 0;
    if (!CanMeetLadderEntryCost(inventory) || !CanMeetRequiredInventoryCosts(0, inventory)) {
        return;
    }
    for (int round = 0; round < m_ladderData.m_numRungs; ++round) {
        // A rung counts for at least one match, even without prizes. Limits of 1, 0 and 2 give 1 +
        // 1 + 2 = 4 matches, which a maximum of 3 attempts cuts to 3.
        m_playableRounds += std::max(GetMaxClaimsForRound(round), 1);
    }
    m_playableRounds = std::min(m_playableRounds, m_ladderData.m_maxAttempts);
}

void LadderGL::EstablishPlayableRoundsCount(const IInventoryService& inventory,
                                            const IEligibilityFilterResultsCache& cardCounts) {
    m_playableRounds = 0;
    m_canPlayNextRound = false;
    if (m_isLadderComplete) {
        return;
    }
    int round = 0;
    int complete = 0;
    for (LadderPlayerData::LadderPlayerRungData& rung : m_playerData.m_rungData) {
        // Once complete, a rung stays so. This has to be settled before the replays are counted,
        // because a complete rung adds none.
        rung.m_isComplete = rung.m_isComplete || !HasPrizesAvailableForRound(round);
        if (rung.m_isComplete) {
            ++complete;
        } else if (CanMeetRequiredInventoryCosts(round, inventory)) {
            m_playableRounds += RemainingReplaysForRound(round);
        }
        ++round;
    }
    // Rungs without player data aren't counted as complete, so a ladder of ten needs ten complete
    // entries.
    m_isLadderComplete = complete == m_ladderData.m_numRungs;
    // After the loop, `round` is the first rung without player data. Only this one is checked
    // against the zone's rules; the replays above aren't. With three entries that leave 0, 1 and 1
    // replays and a limit of 2 on rung 3, the count is 4.
    if (round < m_ladderData.m_numRungs && CanMeetRequiredInventoryCosts(round, inventory) &&
        DoesMeetZoneEligibilityCriteria(round, cardCounts)) {
        m_playableRounds += RemainingReplaysForRound(round);
        // Set apart from the count, because a next rung without prizes adds 0 and can still be
        // played.
        m_canPlayNextRound = true;
    }
}

}  // namespace gridlane
