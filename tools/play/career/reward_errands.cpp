#include "tools/play/career/reward_errands.h"

#include <set>

#include "contracts/game/game.h"
#include "features/store/offers/player_offers.h"

namespace gridlane::errands {

namespace {

/// Visits the screen behind a button of the home screen; with `needsDot`, only if the button has a dot. `takeSomething`
/// returns false when nothing is left there.
Errand Visit(Journey& journey, const std::string& button, const std::string& screen, bool needsDot,
             std::function<bool()> takeSomething) {
    auto isDone = std::make_shared<bool>(false);
    auto enter = [=, &journey] {
        *isDone = !journey.Shows(needsDot ? button + "/Dot/Value" : button);
        if (!*isDone) {
            journey.Tap(button);
        }
    };
    return {"visit " + screen,
            [isDone] { return *isDone; },
            {{"HomeScreen", enter}, {screen, [=] { *isDone = !takeSomething(); }}}};
}

bool TapIfThere(Journey& journey, std::initializer_list<const char*> targets) {
    auto target = std::ranges::find_if(targets, [&](const char* any) { return journey.CanTap(any); });
    if (target != targets.end()) {
        journey.Tap(*target);
    }
    return target != targets.end();
}

/// Opens a tab that hasn't been looked at yet, from the lower row first.
bool OpenAnotherTab(Journey& journey, std::set<std::string>& seen) {
    const Sight& sight = journey.GetLookout().Look();
    std::vector<std::string> group = journey.ReadAll("[TabMenu] GroupButtons/Selected");
    for (const char* row : {"[TabMenu] SubGroupButtons", "[TabMenu] GroupButtons"}) {
        for (const Thing* tab : sight.FindAll(std::string(row) + "/Deselected", Purpose::Tap)) {
            std::string name = sight.TextOn(*tab);
            bool isGroup = std::string_view(row) == "[TabMenu] GroupButtons";
            if (seen.insert(isGroup || group.empty() ? name : group.front() + name).second) {
                journey.Tap(*tab->object);
                return true;
            }
        }
    }
    return false;
}

}  // namespace

Errand ClaimDailyGift(Journey& journey) {
    return Visit(journey, "Modes/DailyReward", "DailyRewardInfoPopup", true, [] { return false; });
}

Errand ClaimMilestones(Journey& journey) {
    return Visit(journey, "MilestonesButton", "MilestoneScreen", true,
                 [&journey] { return TapIfThere(journey, {"Claim prizes"}); });
}

Errand ClaimAchievements(Journey& journey) {
    return Visit(journey, "EnterAchievementsButton", "AchievementsScreen", true,
                 [&journey, seen = std::make_shared<std::set<std::string>>()] {
                     return TapIfThere(journey, {"Goals/BUTTON_CLAIM", "Timeline/BUTTON_CLAIM"}) ||
                            OpenAnotherTab(journey, *seen);
                 });
}

Errand WatchAdverts(Journey& journey) {
    return Visit(journey, "AdsButton", "ProgressiveAdsScreen", false,
                 [&journey] { return TapIfThere(journey, {"CashLadder/Watch", "GoldLadder/Watch"}); });
}

std::optional<Errand> OpenBox(Journey& journey) {
    Ref<PlayerOffers> offers = Game::Find<PlayerOffers>();
    for (const std::shared_ptr<OfferData>& box : offers->AvailableOffers().value_or(OfferList())) {
        if (box->OfferType == OfferData::Type::LockBox && offers->CanOfferBeClaimed(*box)) {
            auto open = [&journey] {
                if (journey.CanTap("SpecialsTab")) {
                    journey.Tap("SpecialsTab");
                }
                journey.ScrollTo("Shelf/Open now");
                journey.Tap("Shelf/Open now");
            };
            return Errand{"open the " + box->Name(),
                          [offers, box] { return !offers->CanOfferBeClaimed(*box); },
                          {{"HomeScreen", [&journey] { journey.Tap("StoreButton"); }}, {"StoreScreen", open}}};
        }
    }
    return std::nullopt;
}

}  // namespace gridlane::errands
