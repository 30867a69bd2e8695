/*
 * Collects what a player does during a request as a list of deeds, and works out how much a deed
 * adds to a given goal. Finished matches arrive through a listener; other features call CountDeed,
 * through which all additions here pass. CountAsWonIn adds copies of earlier deeds under the types
 * of one mode. The ProgressBy functions only read a deed and leave the adding up to their callers.
 */
#include "server/progression/goal_counter.h"

#include <algorithm>

#include "cards/card_data.h"
#include "cards/query/card_filtering_manager.h"
#include "server/features.h"

namespace gridlane {

namespace {

using enum ObjectiveType;

// None marks a kind of goal that the mode doesn't have. CountDeed drops deeds of that type, so
// nobody needs to test for it.
struct ModeGoals {
    MatchMode mode;
    ObjectiveType completed;
    ObjectiveType won;
    ObjectiveType cash = None;
    ObjectiveType gold = None;
    ObjectiveType cars = None;
};

constexpr ModeGoals kModeGoals[] = {
    {MatchMode::Campaign, CompleteMatchCampaign, WinMatchCampaign, EarnCashCampaign, EarnGoldCampaign},
    {MatchMode::Event, CompleteMatchEvents, WinMatchEvents, EarnCashEvents, EarnGoldEvents, CollectCarEvents},
    {MatchMode::ClubEvent, CompleteMatchClubs, WinMatchClubs, EarnCashClubs, EarnGoldClubs},
    {MatchMode::Ladder, CompleteMatchLadder, WinMatchLadder},
    {MatchMode::Festival, CompleteMatchFestival, WinMatchFestival},
};

const ModeGoals& GoalsOf(MatchMode mode) {
    // Each mode that gets here must have a row in kModeGoals, because the result of the search is
    // dereferenced directly.
    return *std::ranges::find(kModeGoals, mode, &ModeGoals::mode);
}

/// For each deed, the goal for any car and the goal for a common one. The goals for the other rarities follow that one.
constexpr std::pair<ObjectiveType, ObjectiveType> kCarGoals[] = {{CollectCarAnywhere, CollectCarCommon},
                                                                 {UpgradeCarAny, UpgradeCarCommon},
                                                                 {FuseCarAny, FuseCarCommon},
                                                                 {SellCarAny, SellCarCommon}};

// Depends on the rarities following each other in ObjectiveType in the order of the tiers, with
// common as tier 1. A fused car of tier 3 thus counts for FuseCarCommon + 2.
bool IsGoalOfItsRarity(const Deed& deed, ObjectiveType goal) {
    return deed.car && std::ranges::any_of(kCarGoals, [&](const auto& goals) {
               return deed.type == goals.first &&
                      static_cast<int>(goal) == static_cast<int>(goals.second) + deed.car->Tier() - 1;
           });
}

/// Goals that count only some cars. The goal's parameter is the value of `keyword`; without a keyword it is a whole
/// query.
struct CarChoice {
    ObjectiveType goal;
    ObjectiveType deed;
    const char* keyword = nullptr;
};

constexpr CarChoice kCarChoices[] = {
    {CollectCarRarity, CollectCarAnywhere, "tier"},
    {CollectCarTyreType, CollectCarAnywhere, "tyretype"},
    {CollectCarDriveType, CollectCarAnywhere, "drivetype"},
    {CollectCarCountry, CollectCarAnywhere, "country"},
    {CollectCarGroundClearance, CollectCarAnywhere, "groundclearancetype"},
    {CollectCarFlexibleCriteria, CollectCarAnywhere},
    {UpgradeCarFlexibleCriteria, UpgradeCarAny},
    {FuseCarFlexibleCriteria, FuseCarAny},
};

bool IsChosen(const CardData& car, const CarChoice& choice, const std::string& parameter) {
    std::string query =
        choice.keyword ? CardFilteringManager::CreateQueryStringFromData({{choice.keyword, {parameter}}}) : parameter;
    // The filter runs on a list with just this car, so a list that isn't empty means the car
    // matches. If the filter returns no list at all, the car doesn't count.
    std::optional<CardDataList> chosen = CardFilteringManager().ApplyQueryCardDataList(query, {&car});
    return chosen && !chosen->empty();
}

// One match can bring several deeds: a campaign match won with three stars brings five. Each
// carries the id of the match, so goals for one particular match can find it.
void CountMatch(Call& call, const PlayedMatch& match) {
    auto count = [&](ObjectiveType type) {
        CountDeed(*call.player, {.type = type, .subject = match.matchId.ToString()});
    };
    count(CompleteMatchAny);
    count(GoalsOf(match.mode).completed);
    if (match.IsWon()) {
        count(WinMatchAny);
        count(GoalsOf(match.mode).won);
    }
    if (match.mode == MatchMode::Campaign && match.stars == 3) {
        count(CompleteCampaignMatchThreeStars);
    }
}
const MatchListener s_matches(&CountMatch);

}  // namespace

void CountDeed(ServerPlayer& player, Deed deed) {
    if (deed.type != None && deed.amount > 0) {
        player.Deeds().push_back(std::move(deed));
    }
}

void CountAsWonIn(ServerPlayer& player, MatchMode mode) {
    const ModeGoals& goals = GoalsOf(mode);
    // Loops over a copy, because CountDeed appends to the very list that is being read.
    for (Deed deed : std::vector(player.Deeds())) {
        // Only the type changes, and the original deed stays. After an event, 500 cash counts for
        // EarnCashAnywhere and again for EarnCashEvents; in a ladder the copy becomes None and is
        // dropped. A second call in the same request would copy the originals again and count them
        // twice.
        deed.type = deed.type == EarnCashAnywhere     ? goals.cash
                    : deed.type == EarnGoldAnywhere   ? goals.gold
                    : deed.type == CollectCarAnywhere ? goals.cars
                                                      : None;
        CountDeed(player, std::move(deed));
    }
}

int ProgressBy(const Deed& deed, ObjectiveType goal) {
    return deed.type == goal || IsGoalOfItsRarity(deed, goal) ? deed.amount : 0;
}

int ProgressBy(const Deed& deed, ObjectiveType goal, const std::string& parameter) {
    // For these goals the parameter describes the car, so it must not be compared with the subject
    // of the deed.
    if (const CarChoice* choice = std::ranges::find(kCarChoices, goal, &CarChoice::goal);
        choice != std::end(kCarChoices)) {
        return deed.type == choice->deed && deed.car && IsChosen(*deed.car, *choice, parameter) ? deed.amount : 0;
    }
    // Without a parameter any subject will do. Otherwise the subject must be exactly the same.
    return parameter.empty() || parameter == deed.subject ? ProgressBy(deed, goal) : 0;
}

}  // namespace gridlane
