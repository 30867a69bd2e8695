/*
 * Checks whether a hand has enough cards of the kinds that a match demands. The base class cleans
 * the hand, lets the subclass filter it by card group or by query, and compares the number of
 * cards left with the required count. A MatchEligibilityGroup holds several such requirements, and
 * a hand satisfies it when `FailedRequirements` returns an empty list.
 */
#include "match/eligibility/match_eligibility.h"

#include <algorithm>
#include <unordered_set>

#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/match/flexible_criteria_data.h"
#include "engine/core/format.h"

namespace gridlane {

MatchEligibilityResult MatchEligibility::IsEligible(const CardRecordList& cards) const {
    std::optional<CardRecordList> found = FindEligibleCardRecords(cards);
    // Values in braces are evaluated from left to right, so the size is read before `found` is
    // moved away. With three cards required and two found, the result is not eligible but still
    // carries the two. Without a list it is not eligible even if the count is 0.
    return {found && std::ssize(*found) >= m_cardsRequiredCount, std::move(found), m_cardsRequiredCount};
}

std::optional<CardRecordList> MatchEligibility::FindEligibleCardRecords(const CardRecordList& cards) const {
    if (cards.empty()) {
        return std::nullopt;
    }
    CardRecordList filled = cards;
    // Hands can have null for empty slots, and the filters should see real cards only. A hand of
    // nothing but nulls goes to the filter as an empty list, while a hand without slots has
    // already returned no list.
    std::erase(filled, nullptr);
    std::optional<CardRecordList> found = Filter(filled);
    if (found) {
        // A filter of alternatives lists a card that matches two of them twice, but it must count only once.
        std::unordered_set<const CardRecord*> seen;
        // Compares addresses: A, B, A becomes A, B, but two records of the same car count as two.
        std::erase_if(*found, [&seen](const auto& card) { return !seen.insert(card.get()).second; });
    }
    return found;
}

// Tests one card against the filter and ignores the required count.
bool MatchEligibility::Admits(const std::shared_ptr<CardRecord>& card) const {
    std::optional<CardRecordList> found = FindEligibleCardRecords({card});
    return found && !found->empty();
}

std::string CardGroupMatchEligibility::DisplayName() const {
    return m_cardGroupData ? m_cardGroupData->DisplayName() : "";
}

std::string CardGroupMatchEligibility::FullDisplayName() const {
    return Format("{0} x {1}", DisplayName(), CardsRequiredCount());
}

bool CardGroupMatchEligibility::IsUpgraded() const {
    // The group holds this flag as text, and nothing but exactly "TRUE" counts as yes.
    return m_cardGroupData && m_cardGroupData->IsUpgraded() == "TRUE";
}

std::optional<CardRecordList> CardGroupMatchEligibility::Filter(const CardRecordList& cards) const {
    return CardRecordUtils::GetCardsUsingCardGroupData(cards, m_cardGroupData);
}

FlexibleCriteriaMatchEligibility::FlexibleCriteriaMatchEligibility(ICardFilteringManager& cardFilteringManager,
                                                                   std::string query, int count)
    : MatchEligibility(count), m_cardFilteringManager(cardFilteringManager), m_queryString(std::move(query)) {}

std::string FlexibleCriteriaMatchEligibility::DisplayName() const {
    return m_cardFilteringManager->GetLocalisedTokenString(m_queryString);
}

std::string FlexibleCriteriaMatchEligibility::FullDisplayName() const {
    return Format("{0} x{1}", DisplayName(), CardsRequiredCount());
}

std::optional<CardRecordList> FlexibleCriteriaMatchEligibility::Filter(const CardRecordList& cards) const {
    return m_cardFilteringManager->ApplyQueryCardRecordList(m_queryString, cards);
}

std::shared_ptr<MatchEligibilityGroup> MatchEligibilityGroup::Create(const std::vector<GUID>& cardGroups,
                                                                     const std::vector<int>& counts,
                                                                     const CardGroupList& table) {
    MatchEligibilityList requirements;
    // Groups and counts are paired by position, and the shorter list decides: two groups with one
    // count make one requirement. A group that isn't in the table still makes one, with null as
    // its data.
    for (size_t i = 0; i < std::min(cardGroups.size(), counts.size()); ++i) {
        requirements.push_back(
            std::make_shared<CardGroupMatchEligibility>(cardGroups[i], table.GetEntryByGuid(cardGroups[i]), counts[i]));
    }
    return cardGroups.empty() ? nullptr : std::make_shared<MatchEligibilityGroup>(std::move(requirements));
}

std::shared_ptr<MatchEligibilityGroup> MatchEligibilityGroup::Create(const FlexibleCriteriaData* criteria,
                                                                     ICardFilteringManager& cardFilteringManager,
                                                                     const FlexibleCriteriaData* bonusCriteria) {
    MatchEligibilityList requirements;
    // The bonus criteria follow the normal ones, which fixes the indices for `GetEligiblity`:
    // after two normal criteria the first bonus has index 2. Either pointer may be null.
    for (const FlexibleCriteriaData* data : {criteria, bonusCriteria}) {
        for (size_t i = 0; data && i < std::min(data->CriteriaQuery().size(), data->CardsRequired().size()); ++i) {
            requirements.push_back(std::make_shared<FlexibleCriteriaMatchEligibility>(
                cardFilteringManager, data->CriteriaQuery()[i], data->CardsRequired()[i]));
        }
    }
    // Criteria without queries still make a group. It has no requirements, so no hand fails it.
    return criteria || bonusCriteria ? std::make_shared<MatchEligibilityGroup>(std::move(requirements)) : nullptr;
}

std::shared_ptr<MatchEligibility> MatchEligibilityGroup::GetEligiblity(int index) const {
    return index >= 0 && index < Count() ? m_eligibilityRequirements[static_cast<size_t>(index)] : nullptr;
}

// Each requirement sees the whole hand, so one card can count towards several of them.
MatchEligibilityList MatchEligibilityGroup::FailedRequirements(const CardRecordList& hand) const {
    MatchEligibilityList failed = m_eligibilityRequirements;
    std::erase_if(failed, [&hand](const auto& requirement) { return requirement->IsEligible(hand).isEligible; });
    return failed;
}

bool MatchEligibilityGroup::IsFlexibleCriteria() const {
    return std::ranges::any_of(m_eligibilityRequirements, [](const auto& requirement) {
        MatchEligibility::RequirementData data = requirement->Data();
        // The text must be ruled out first, because `std::get` throws if the variant holds the
        // other type. A requirement whose card group is null counts as flexible too.
        return std::holds_alternative<std::string>(data) || !std::get<const CardGroupData*>(data);
    });
}

}  // namespace gridlane
