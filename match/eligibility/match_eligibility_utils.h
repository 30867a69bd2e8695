// Builds the requirements of events and ladders, and tells the player which of them a hand fails.
#pragma once

#include <functional>

#include "contracts/match/match_fwd.h"
#include "match/eligibility/match_eligibility.h"

namespace gridlane {

class ILocalisationService;
class IMatchEngine;
class IScreenManager;
class PopupBase;

/// The functions that return a group return null when there are no requirements.
struct MatchEligibilityUtils {
    /// Whether the requirements are queries, not groups of cards. An event's bonus criteria count too.
    static bool IsFlexibleCriteria(const EventGL& event);
    static bool IsFlexibleCriteria(const LadderGL& ladder);

    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const EventGL& event,
                                                                              const CardGroupList& cardGroups);
    /// The requirements as queries, with the bonus criteria last.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const EventGL& event,
                                                                              ICardFilteringManager& filtering);
    /// The requirements as queries or as groups of cards, whichever the event uses.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligilityGroup(const EventGL& event,
                                                                            ICardFilteringManager& filtering,
                                                                            const CardGroupList& cardGroups);

    /// Which cards win more points.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchBonusEligibilityGroup(const EventGL& event,
                                                                                   const CardGroupList& cardGroups);
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchBonusEligibilityGroup(const EventGL& event,
                                                                                   ICardFilteringManager& filtering);

    /// The requirements of the zone that the player is in.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const LadderGL& ladder,
                                                                              const CardGroupList& cardGroups);
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const LadderGL& ladder,
                                                                              ICardFilteringManager& filtering);

    /// The groups of cards that are demanded by what the match engine has selected: an event, else a match, else a
    /// ladder.
    static std::shared_ptr<MatchEligibilityGroup> SelectedRequirements(const IMatchEngine& matchEngine);

    /// Opens a popup that says what the hand lacks, naming two requirements at most. Does nothing for an empty list.
    /// `opened` is called with the popup only if a single group of cards has failed.
    static void ShowDefaultNotEligibleReason(const MatchEligibilityList& failed, IScreenManager& screenManager,
                                             const ILocalisationService& localisation,
                                             const std::function<void(PopupBase&)>& opened = nullptr);
};

}  // namespace gridlane
