// Single errands of a career, for scripts.
#include "tools/play/career/diary.h"
#include "tools/play/career/errand_runner.h"
#include "tools/play/career/garage_errands.h"
#include "tools/play/career/racing_errands.h"
#include "tools/play/career/reward_errands.h"
#include "tools/play/career/tactician.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

// Members are initialised in the order in which they are declared, and the later ones are handed
// the journey, the tactician and the diary from above. So the order has to stay as it is. An
// errand from `racing` keeps a pointer to it, so the player has to outlive the errands that are
// planned with it.
struct Player {
    explicit Player(Journey& itsJourney) : journey(itsJourney) {}

    Journey& journey;
    Diary diary{journey};
    Tactician tactician{journey.Seed()};
    ErrandRunner runner{journey, tactician};
    RacingErrands racing{journey, tactician, diary};
};

/// For the first card that it is possible with.
template <std::optional<Errand> (*plan)(Journey&, const std::shared_ptr<CardRecord>&)>
std::optional<Errand> ForAnyCard(Player& player) {
    // The plan is a template argument and not a parameter, so each instance is an ordinary
    // function that fits into the table below. Cards for which the plan returns none are passed
    // over.
    for (const std::shared_ptr<CardRecord>& card : CardRecordList(Tactician::Garage())) {
        if (std::optional<Errand> errand = plan(player.journey, card)) {
            return errand;
        }
    }
    return std::nullopt;
}

template <CurrencyType currency>
std::optional<Errand> SpendHalf(Player& player) {
    // With 900 in hand the budget is 450. If no pack is to be had for that, the plan is none.
    return errands::BuyPack(player.journey, {currency, Tactician::Balance(currency) / 2});
}

// The lambdas capture nothing, which lets them turn into plain function pointers. Plans that
// always give an errand are wrapped in an optional, so that all entries have one type.
const std::map<std::string, std::optional<Errand> (*)(Player&)> kPlans{
    {"home", [](Player& player) { return std::optional(player.runner.WayHome()); }},
    {"campaign", [](Player& player) { return player.racing.Hurdle(); }},
    {"festival", [](Player& player) { return player.racing.Festival(); }},
    {"ladder", [](Player& player) { return player.racing.Rung(); }},
    {"event", [](Player& player) { return player.racing.Event(); }},
    {"club", [](Player& player) { return player.racing.ClubMatch(); }},
    {"gift", [](Player& player) { return std::optional(errands::ClaimDailyGift(player.journey)); }},
    {"adverts", [](Player& player) { return std::optional(errands::WatchAdverts(player.journey)); }},
    {"milestones", [](Player& player) { return std::optional(errands::ClaimMilestones(player.journey)); }},
    {"achievements", [](Player& player) { return std::optional(errands::ClaimAchievements(player.journey)); }},
    {"box", [](Player& player) { return errands::OpenBox(player.journey); }},
    {"sort", [](Player& player) { return errands::SortOutNewCars(player.journey); }},
    {"upgrade", &ForAnyCard<&errands::Upgrade>},
    {"fuse", &ForAnyCard<&errands::Fuse>},
    {"pack", &SpendHalf<CurrencyType::Cash>},
    {"gold", &SpendHalf<CurrencyType::Gold>},
};

/// From home and back again. Does nothing if the errand isn't possible now.
void DoErrand(Journey& journey, const Arguments& given) {
    auto plan = kPlans.find(given.Text(0));
    if (plan == kPlans.end()) {
        throw std::invalid_argument("there is no errand " + given.Text(0));
    }
    // Only built once the name is known to be right, so a wrong name fails before anything is
    // tapped.
    Player player(journey);
    // This comes before the planning, because presents and a match that is finished on the way can
    // change the cards and balances that the plan looks at. The ways of the errands also begin at
    // the home screen.
    player.runner.Run(player.runner.WayHome());
    if (std::optional<Errand> errand = plan->second(player)) {
        player.runner.Run(*errand);
        // Without an errand this isn't needed, since the player is still at home from the first
        // run.
        player.runner.Run(player.runner.WayHome());
    }
}

const ScriptStep s_errand(
    "errand", "NAME",
    "home; a match: campaign, festival, ladder, event, club; a reward: gift, adverts, milestones, "
    "achievements, box; for the garage: sort, upgrade, fuse, pack, gold",
    &DoErrand);

}  // namespace

}  // namespace gridlane
