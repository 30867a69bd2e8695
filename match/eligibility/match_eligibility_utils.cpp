/*
 * Turns the design data of events and ladders into requirement groups, and a list of failed
 * requirements into one popup. An event can state its demands as ids of card groups or as queries,
 * and IsFlexibleCriteria decides which of the two is read. A ladder's demands depend on the zone
 * the player is in. The functions keep no state of their own between calls.
 */
#include "match/eligibility/match_eligibility_utils.h"

#include "cards/filters/card_group.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/match/i_single_player_match_data.h"
#include "contracts/platform/i_localisation_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "foundation/events/event_router.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "match/engine/hand.h"
#include "match/events/event_gl.h"
#include "match/ladders/ladder_gl.h"

namespace gridlane {

namespace {

using Group = std::shared_ptr<MatchEligibilityGroup>;

// Null criteria and criteria that hold no query both count as having none.
bool HasQueries(const std::shared_ptr<FlexibleCriteriaData>& criteria) {
    return criteria && criteria->CriteriaCount() > 0;
}

// Uses the short name, since the message itself says how many cards are needed. One card and a
// full hand of five have texts of their own. A count of 3, for example, falls to the default text,
// which gets the 3 before the name.
std::string WhatIsMissing(const MatchEligibility& failed, const ILocalisationService& localisation) {
    std::string name = ToUpper(failed.DisplayName());
    switch (int count = failed.CardsRequiredCount()) {
        case Hand::k_maxHandSize:
            return localisation.LocaliseFormat("POPUP_HAND_ELIGIBILITY_FULL_HAND_REQUIRED", {name});
        case 1:
            return localisation.LocaliseFormat("POPUP_HAND_ELIGIBILITY_ONE_CARD_REQUIRED", {name});
        default:
            return localisation.LocaliseFormat("POPUP_HAND_ELIGIBILITY_MULTIPLE_CARDS_REQUIRED", {count, name});
    }
}

}  // namespace

// The main criteria must hold a query to count, whereas the bonus criteria count as soon as they
// exist.
bool MatchEligibilityUtils::IsFlexibleCriteria(const EventGL& event) {
    return HasQueries(event.m_eventData.m_flexibleCriteria) || event.m_eventData.m_bonusFlexibleCriteria;
}

bool MatchEligibilityUtils::IsFlexibleCriteria(const LadderGL& ladder) {
    return ladder.m_ladderData.m_isFlexibleCriteriaFlag;
}

Group MatchEligibilityUtils::CreateMatchEligibilityGroup(const EventGL& event, const CardGroupList& cardGroups) {
    const EventData& data = event.m_eventData;
    return MatchEligibilityGroup::Create(data.m_eligibilityCardGroupIds, data.m_eligibilityCardsRequired, cardGroups);
}

// The main criteria must exist, even if they hold no query. An event with bonus criteria alone
// gets null here, though IsFlexibleCriteria is true for it.
Group MatchEligibilityUtils::CreateMatchEligibilityGroup(const EventGL& event, ICardFilteringManager& filtering) {
    const EventData& data = event.m_eventData;
    if (!data.m_flexibleCriteria || !IsFlexibleCriteria(event)) {
        return nullptr;
    }
    return MatchEligibilityGroup::Create(data.m_flexibleCriteria.get(), filtering, data.m_bonusFlexibleCriteria.get());
}

Group MatchEligibilityUtils::CreateMatchEligilityGroup(const EventGL& event, ICardFilteringManager& filtering,
                                                       const CardGroupList& cardGroups) {
    return IsFlexibleCriteria(event) ? CreateMatchEligibilityGroup(event, filtering)
                                     : CreateMatchEligibilityGroup(event, cardGroups);
}

// A requirement whose group doesn't exist accepts every card, so an unset id has to end as null
// here and not as a requirement.
Group MatchEligibilityUtils::CreateMatchBonusEligibilityGroup(const EventGL& event, const CardGroupList& cardGroups) {
    const GUID& group = event.m_eventData.m_bonusPointRequirement;
    return group.IsValid() ? MatchEligibilityGroup::Create({group}, {1}, cardGroups) : nullptr;
}

// Passes the bonus criteria in the place of the main ones, so the group is made from the bonus
// queries alone.
Group MatchEligibilityUtils::CreateMatchBonusEligibilityGroup(const EventGL& event, ICardFilteringManager& filtering) {
    const std::shared_ptr<FlexibleCriteriaData>& criteria = event.m_eventData.m_bonusFlexibleCriteria;
    return HasQueries(criteria) ? MatchEligibilityGroup::Create(criteria.get(), filtering) : nullptr;
}

// The test for an empty list comes first, so that no zone is looked up in a ladder without card
// groups. Both lists passed on have one entry, because a zone names one group and one count.
Group MatchEligibilityUtils::CreateMatchEligibilityGroup(const LadderGL& ladder, const CardGroupList& cardGroups) {
    if (ladder.m_ladderData.m_zoneEligibilityCardGroups.empty()) {
        return nullptr;
    }
    return MatchEligibilityGroup::Create({ladder.GetCurrentZoneEligibilityGroup()},
                                         {ladder.GetCurrentZoneNumEligibilityCardsRequired()}, cardGroups);
}

// A zone whose criteria are null gives null as well, because Create turns null criteria into a
// null group.
Group MatchEligibilityUtils::CreateMatchEligibilityGroup(const LadderGL& ladder, ICardFilteringManager& filtering) {
    if (ladder.m_ladderData.m_flexibleCriteria.empty()) {
        return nullptr;
    }
    return MatchEligibilityGroup::Create(ladder.GetZoneFlexibleCriteria(ladder.CurrentZoneIndex()).get(), filtering);
}

// The first selection found decides alone: an event without card groups gives null and doesn't
// fall through to the match or the ladder. A match brings a group of its own, so nothing is built
// for it.
std::shared_ptr<MatchEligibilityGroup> MatchEligibilityUtils::SelectedRequirements(const IMatchEngine& matchEngine) {
    const CardGroupList& groups = *DesignTable<CardGroupList>();
    if (std::shared_ptr<EventGL> event = matchEngine.SelectedEvent()) {
        return CreateMatchEligibilityGroup(*event, groups);
    }
    if (Ref<const ISinglePlayerMatchData> match = matchEngine.SelectedMatch()) {
        return match->EligibilityGroup();
    }
    std::shared_ptr<LadderGL> ladder = matchEngine.SelectedLadder();
    return ladder ? CreateMatchEligibilityGroup(*ladder, groups) : nullptr;
}

void MatchEligibilityUtils::ShowDefaultNotEligibleReason(const MatchEligibilityList& failed,
                                                         IScreenManager& screenManager,
                                                         const ILocalisationService& localisation,
                                                         const std::function<void(PopupBase&)>& opened) {
    // Calling front() on an empty list is undefined, so this test must stay ahead of it.
    if (failed.empty()) {
        return;
    }
    const MatchEligibility& first = *failed.front();
    // A query is held as a string, a card group as a pointer. The text for a query is a fixed one
    // that names no requirement, however many have failed.
    if (std::holds_alternative<std::string>(first.Data())) {
        screenManager.OpenPopup("NotEligiblePopup", localisation.Localise("FLEXIBLE_CRITERIA_DONT_MEET_REQUIREMENTS"));
    } else if (failed.size() > 1) {
        // The full names are needed because this text isn't given the counts. If three
        // requirements have failed, the third isn't mentioned.
        screenManager.OpenPopup("NotEligiblePopup",
                                localisation.LocaliseFormat(
                                    "POPUP_HAND_COMPLEX_ELIGIBILITY_MULTIPLE_CARDS_REQUIRED",
                                    {ToUpper(first.FullDisplayName()), "", ToUpper(failed[1]->FullDisplayName()), ""}));
    } else if (first.IsUpgraded()) {
        // The other popup would send the player to the store, which sells no upgraded cars.
        screenManager.OpenPopup("MessagePopup", WhatIsMissing(first, localisation), opened);
    } else {
        // Of the four popups, this is the one that also routes an analytics event, just before it
        // opens.
        Route(AnalyticsEventCode::Flow_Requirements);
        screenManager.OpenPopup("NotEligiblePopup", WhatIsMissing(first, localisation), opened);
    }
}

}  // namespace gridlane
