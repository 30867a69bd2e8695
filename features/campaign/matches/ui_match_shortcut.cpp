/*
 * Prepares a button for one match and decides what a tap does. Setup must run first: it stores the
 * match and the requirement that the kept cards fail, if there is one. OnClicked then relies on
 * that stored result, showing a message or routing the selection.
 */
#include "features/campaign/matches/ui_match_shortcut.h"

#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "contracts/ui/ui_event_code.h"
#include "features/campaign/outstanding_prize_picks.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/match_list.h"
#include "match/eligibility/match_eligibility.h"
#include "match/engine/hand.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMatchShortcut)

namespace {

std::string WhatIsMissing(const MatchEligibility& requirement) {
    std::string kind = ToUpper(requirement.DisplayName());
    switch (int count = requirement.CardsRequiredCount()) {
        // The count picks the wording. A full hand and a single card have texts of their own, so
        // only the general text is given the number.
        case Hand::k_maxHandSize:
            return Localisation::LocaliseFormat("ELIGIBILITY_FULL_HAND_REQUIRED", kind);
        case 1:
            return Localisation::LocaliseFormat("ELIGIBILITY_ONE_CARD_REQUIRED", kind);
        default:
            return Localisation::LocaliseFormat("ELIGIBILITY_MULTIPLE_CARDS_REQUIRED", count, kind);
    }
}

}  // namespace

void UIMatchShortcut::Setup(const LocationData& location, const gridlane::MatchData& match) {
    m_matchData = &match;
    std::shared_ptr<MatchEligibilityGroup> requirements = match.EligibilityGroup();
    std::shared_ptr<MatchEligibility> first = requirements ? requirements->GetEligiblity(0) : nullptr;
    // Only the requirement at index 0 is checked. No group or no first entry means nothing is
    // unmet. The result is as old as the last Setup, so a later change to the cards needs another
    // call.
    m_unmetRequirement = first && !first->IsEligible(m_deck->KeptCards()).isEligible ? first : nullptr;
    UIUtils::SetText(m_nameLabel, MatchNameIn(location, match));
    // A match outside the campaign can be tapped at once, while a campaign match needs a state in
    // the history.
    UIUtils::SetButtonInteractable(m_button, !match.IsCampaignMatch() || m_history->GetMatchState(match));
}

void UIMatchShortcut::OnClicked() {
    if (m_unmetRequirement) {
        m_screenManager->ShowMessage(WhatIsMissing(*m_unmetRequirement));
    } else {
        Route(UIEventCode::Match_Selected, this);
    }
}

}  // namespace gridlane
