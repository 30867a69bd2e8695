// The requirements of events and ladders, and how the player is told which of them a hand fails.
#pragma once

#include <functional>

#include "contracts/match/match_fwd.h"
#include "match/eligibility/match_eligibility.h"

namespace gridlane {

class ILocalisationService;
class IMatchEngine;
class IScreenManager;
class PopupBase;

/// Each group is null where nothing is asked.
struct MatchEligibilityUtils {
    /// Whether it asks by queries, and not by groups of cards. An event's bonus criteria count too.
    static bool IsFlexibleCriteria(const EventGL& event);
    static bool IsFlexibleCriteria(const LadderGL& ladder);

    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const EventGL& event,
                                                                              const CardGroupList& cardGroups);
    /// The bonus criteria come last.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const EventGL& event,
                                                                              ICardFilteringManager& filtering);
    /// By its criteria or by its groups of cards, whichever the event uses.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligilityGroup(const EventGL& event,
                                                                            ICardFilteringManager& filtering,
                                                                            const CardGroupList& cardGroups);

    /// The cards that win more points.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchBonusEligibilityGroup(const EventGL& event,
                                                                                   const CardGroupList& cardGroups);
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchBonusEligibilityGroup(const EventGL& event,
                                                                                   ICardFilteringManager& filtering);

    /// Of the zone that the player is in.
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const LadderGL& ladder,
                                                                              const CardGroupList& cardGroups);
    static std::shared_ptr<MatchEligibilityGroup> CreateMatchEligibilityGroup(const LadderGL& ladder,
                                                                              ICardFilteringManager& filtering);

    /// By groups of cards, of what the engine has selected: an event, else a match, else a ladder.
    static std::shared_ptr<MatchEligibilityGroup> SelectedRequirements(const IMatchEngine& matchEngine);

    /// Opens a popup that names the first two; none for an empty list. `opened` gets the one for a single group.
    static void ShowDefaultNotEligibleReason(const MatchEligibilityList& failed, IScreenManager& screenManager,
                                             const ILocalisationService& localisation,
                                             const std::function<void(PopupBase&)>& opened = nullptr);
};

}  // namespace gridlane
