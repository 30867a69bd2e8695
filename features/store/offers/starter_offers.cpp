/*
 * Decides which starter offers stay in the list and when the starter offer may appear.
 * SanitiseStarterOffers reduces several tutorial offers to the one to be used. The timing is
 * checked in layers: a moment chosen by a feature switch decides if it can, and otherwise the
 * default conditions do. NoticeConditionsMet remembers a positive result, after which the
 * conditions aren't checked again.
 */
#include "features/store/offers/starter_offers.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

bool HasLessons() {
    return Game::FtueManager() && Game::FtueManager()->IsUsingNewFtue();
}

// Without the new lessons, every flag counts as complete, so nothing waits for a lesson that can't
// be played.
bool IsLessonComplete(const std::string& flag) {
    return !HasLessons() || Game::FtueManager()->IsTutorialFlagLessonComplete(flag);
}

// Needs a default campaign with at least one location, because front() is undefined on an empty
// list.
const std::vector<const MatchData*>& FirstMatches() {
    return Game::CampaignList()->DefaultCampaign().Locations().front()->Matches();
}

/// None while the match is locked.
std::optional<bool> HasWon(const MatchData& match) {
    auto state = Game::Find<ISinglePlayerMatchHistoryService>()->GetMatchState(match);
    return state ? std::optional(state->Won()) : std::nullopt;
}

/// Checks the moment that is named by the one feature that is switched on. None when the default conditions decide.
std::optional<bool> HasChosenMomentCome() {
    if (FeatureSetManager::StarterOfferTrigger_UK1() || FeatureSetManager::StarterOfferTrigger_UK2()) {
        // An unlocked match that isn't won gives false, which holds the offer back. A locked one
        // gives none, so the default conditions decide.
        return HasWon(*FirstMatches().at(FeatureSetManager::StarterOfferTrigger_UK1() ? 0 : 1));
    }
    bool isComplete = IsLessonComplete(FeatureSetManager::StarterOfferTrigger_FirstTutorial()
                                           ? IFtueManager::LessonIDStarterOfferTriggerFinishFirstLesson
                                           : IFtueManager::kLessonIdStarterOfferTriggerFinishUpgradeFuseLessons);
    // Unlike a match, an unfinished lesson never gives false, so the default conditions can still
    // release the offer.
    return isComplete ? std::optional(true) : std::nullopt;
}

}  // namespace

std::shared_ptr<OfferData> StarterOffers::SanitiseStarterOffers(OfferList& offers) {
    std::shared_ptr<OfferData> byDefault;
    int count = 0;
    for (const std::shared_ptr<OfferData>& offer : offers) {
        if (offer->IsTutorialOffer()) {
            // Puts tutorial offers above the highest priority the server can give.
            offer->Priority = kMaximumServerPriorityValue + 1;
            byDefault = offer->IsCohortAssigned ? byDefault : offer;
            ++count;
        }
    }
    // With one cohort offer A and one default offer B, B is taken out and returned while A stays
    // listed. With the feature off, A is removed, B stays and null is returned.
    if (count == 2 && FeatureSetManager::AllowIAPStarterOffer()) {
        std::erase(offers, byDefault);
        return byDefault;
    }
    if (count >= 2) {
        std::erase_if(offers, [&](const auto& offer) { return offer->IsTutorialOffer() && offer != byDefault; });
    }
    return nullptr;
}

bool StarterOffers::AreDefaultConditionsMet() {
    // A locked last match counts as not won.
    return IsLessonComplete(IFtueManager::kLessonIdUnlockingStarterOffer) ||
           HasWon(*FirstMatches().back()).value_or(false);
}

bool StarterOffers::CanTriggerStarterOffer() const {
    if (!m_starterOfferTriggerKillswitchCount) {
        m_starterOfferTriggerKillswitchCount =
            FeatureSetManager::StarterOfferTrigger_FirstTutorial() + FeatureSetManager::StarterOfferTrigger_UK1() +
            FeatureSetManager::StarterOfferTrigger_UK2() + FeatureSetManager::StarterOfferTrigger_UpgradeFuseLesson();
    }
    if (m_areStarterOfferTriggerConditionsMet || !FeatureSetManager::NewFTUE() || !HasLessons()) {
        return true;
    }
    std::optional<bool> hasCome = HasStarterOfferTriggers() ? HasChosenMomentCome() : std::nullopt;
    // A value of false is final here, even if the default conditions are met.
    return hasCome ? *hasCome : AreDefaultConditionsMet();
}

// Returns true only on the call that first finds the conditions met, so a caller can react to the
// change once.
bool StarterOffers::NoticeConditionsMet() {
    if (m_areStarterOfferTriggerConditionsMet) {
        return false;
    }
    m_areStarterOfferTriggerConditionsMet = CanTriggerStarterOffer();
    return m_areStarterOfferTriggerConditionsMet;
}

}  // namespace gridlane
