// A player with 5,000 cards taps through every main screen and popup. Aims: 4 ms a frame in the mean, and no frame of
// more than 50 ms. Times are the main thread's CPU, without the server's and the scripted player's own: each frame is
// laid out and sent to the graphics driver, which leaves its triangles undrawn.
#include <benchmark/benchmark.h>

#include <numeric>

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/view/window.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/clubs.h"
#include "tools/play/features/deck.h"
#include "tools/play/features/events.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/match.h"
#include "ui/cards/grids/ui_card_grid_entry.h"

namespace gridlane {
namespace {

/// The times of all frames at one screen or popup, in milliseconds. They include those of the taps on it.
struct FramesOfPlace {
    std::vector<double> all;
    double longest = 0;
    std::string stepOfLongest;

    // A frame as long as the longest so far doesn't replace it, so the step kept is the first that
    // took that long.
    void Add(double frame, const std::string& step) {
        all.push_back(frame);
        if (frame > longest) {
            longest = frame;
            stepOfLongest = step;
        }
    }
    // Needs at least one frame, or it divides zero by zero. AllScreens makes a FramesOfPlace only
    // when it has a frame to add.
    double Mean() const { return std::reduce(all.begin(), all.end()) / static_cast<double>(all.size()); }
    /// Nine in ten of the frames are at most this long. Unlike the mean, it isn't low just because most frames stand
    /// still.
    double NineInTen() const {
        std::vector<double> sorted = all;
        std::ranges::sort(sorted);
        // With 100 frames this is index 90, the 91st shortest; with 10 it is index 9, the longest.
        // The list must not be empty.
        return sorted[sorted.size() * 9 / 10];
    }
};

// As many flings go right as left, so the list ends about where it began.
void FlingToAndFro(Journey& journey, const Target& list = "@0.6,0.5") {
    for (Direction direction : {Direction::Left, Direction::Left, Direction::Right, Direction::Right}) {
        journey.Fling(list, direction);
    }
}

void TapAll(Journey& journey, std::initializer_list<const char*> targets) {
    for (const char* target : targets) {
        journey.Tap(target);
    }
}

void Garage(Journey& journey) {
    journey.Tap("MyCarsButton");
    FlingToAndFro(journey);
    TapAll(journey, {"SortButton", "ByTopSpeed", "OK", "FilterButton", "Drive/RWD", "OK"});
    TapAll(journey, {"FilterButton", "CardFilterOptionsPopup/Reset", "OK", "Search/Toggle"});
    journey.Type("Search/Field", "aurillon");
    TapAll(journey, {"Search/Reset", "AllCarsButton"});
    FlingToAndFro(journey);
}

void Gallery(Journey& journey) {
    journey.Tap("Collection");
    FlingToAndFro(journey);
    journey.ScrollTo("Hoshikawa");
    journey.Tap("Hoshikawa");
    FlingToAndFro(journey);
}

void HeldCards(Journey& journey) {
    TapAll(journey, {"MyCarsButton", "HeldCarsButton", "KeepButton", "SellButton", "SellButton"});
    FlingToAndFro(journey);
    journey.Back();
}

// Works on the last of the kept cards, so it depends on the order of the gifts in AllScreens,
// where the one card of tier 7 comes after the 5,000 and their random upgrades. It is the first
// visit, before those that pick prizes or open packs and may put another card last.
void UpgradeAndFuse(Journey& journey) {
    journey.Tap("MyCarsButton");
    journey.Tap("Search/Toggle");
    std::shared_ptr<CardRecord> card = Game::Find<IPlayerDeckService>()->KeptCards().back();  // its engine needs a fuse
    journey.Type("Search/Field", card->CardData().Name());
    // The name may fit several of the 5,000 cards, so the face is looked up by the record. The tap
    // goes to the grid entry above it.
    journey.Tap(FaceInGarage(journey, card).FindAbove<UICardGridEntry>(Inactive::Skip)->Owner());
    TapAll(journey, {"UpgradeCardButton", "Weight/Select", "Weight/Cash", "Engine/Select", "Engine/Cash"});
    journey.See("CardFuseGridPanel");
    FlingToAndFro(journey, "CardFuseGridPanel");
    while (journey.Place() != "PickPlayerDeckScreen") {
        journey.Back();
    }
    // Garage comes next and should start without this card's name in the search.
    journey.Tap("Search/Reset");
}

void CampaignMatch(Journey& journey) {
    ReachMatch(journey, 1);
    PlayBestHand(journey);
    journey.Tap("@0.5,0.05");
    PickPrizes(journey);
}

void Store(Journey& journey) {
    TapAll(journey, {"StoreButton", "PacksTab"});
    FlingToAndFro(journey);
    journey.ScrollTo("Shelf/Barn find");
    TapAll(journey, {"Shelf/Barn find", "StoreScreenPackPurchaseConfirmationPopup/CashButton"});
    journey.See("TapCatcher");
    // Taps on for as long as the pack takes to open; the offer to buy another ends the loop.
    while (journey.Place() != "PackRebuyConfirmationPopup") {
        journey.Tap("TapCatcher");
    }
    journey.Back();
}

void Ladder(Journey& journey) {
    ReachLadder(journey, "Summit");
    FlingToAndFro(journey);
}

void Event(Journey& journey) {
    OpenEvent(journey);
    SpendTicket(journey);
    RaceOpponent(journey);
    LeaveLeaderboard(journey);
}

void Festival(Journey& journey) {
    TapAll(journey, {"HomeScreen/Race", "FESTIVAL_COAST", "FESTIVAL_COAST_BOARDWALK"});
    FlingToAndFro(journey);
}

void Clubs(Journey& journey) {
    EnterClubs(journey);
    OpenBattle(journey, CalmBorderSector(journey.Server(), 0));
    journey.Tap("QuickEventMatchScreen/PlayButton");
}

void Milestones(Journey& journey) {
    journey.Tap("MilestonesButton");
    FlingToAndFro(journey);
}

void Achievements(Journey& journey) {
    journey.Tap("EnterAchievementsButton");
    FlingToAndFro(journey);
}

void Options(Journey& journey) {
    journey.Tap("Options");
    journey.Back();
}

void AllScreens(benchmark::State& state) {
    TemporaryDataFolder dataFolder;
    Journey journey({});
    // The garage is emptied first, so the counts are known: 5,000 + 1 + 20 cards fit into 5,100
    // slots with 79 to spare for prizes and packs.
    journey.Give(gifts::EmptyGarage(), gifts::Cards(5000), gifts::AllUpgradedAtRandom(), gifts::CardsOfTier(7, 1),
                 gifts::Upgraded(3, 0, 0), gifts::CardsOfTier(2, 20, CardServerState::kHeld), gifts::GarageSlots(5100),
                 gifts::Level(150), gifts::Cash(5'000'000), gifts::FestivalPasses(50), gifts::Faction(0),
                 gifts::RungsBeaten("CountryMiles", 15), gifts::RungsBeaten("GrandTour", 10),
                 gifts::RungsBeaten("Summit", 1));
    Window::Get().SetWatched(true);
    // The way to the home screen isn't measured, because onFrame is set only afterwards.
    journey.ReachHome();

    // An entry comes into being with its first frame, so none is empty when the table is printed.
    // The map sorts the places by name.
    std::map<std::string, FramesOfPlace> places;
    const Lookout& lookout = journey.GetLookout();
    journey.GetDevice().onFrame = [&](double frame) {
        places[lookout.LastSight().Place()].Add(frame, lookout.Steps().back());
    };
    for (auto _ : state) {
        for (auto visit : {UpgradeAndFuse, Garage, Gallery, HeldCards, Event, CampaignMatch, Store, Ladder, Festival,
                           Clubs, Milestones, Achievements, Options}) {
            visit(journey);
            // Each visit starts from the home screen, wherever the one before ended. The frames of
            // the way back count too.
            journey.ReachHome();
        }
    }
    // The callback refers to places, which is destroyed before journey is; a frame run after that
    // would write to a dead map.
    journey.GetDevice().onFrame = nullptr;

    fmt::print("{:46} frames   mean  9 in 10  longest, at the step\n", "ms of CPU");
    double highestMean = 0, longest = 0;
    for (const auto& [place, frames] : places) {
        fmt::print("{:46} {:6} {:6.2f} {:8.2f} {:8.1f}  {:.60}\n", place, frames.all.size(), frames.Mean(),
                   frames.NineInTen(), frames.longest, frames.stepOfLongest);
        // Takes the worst place, because a mean over all frames would hide a slow popup. If one
        // place has 900 frames of 1 ms and another 100 of 10 ms, that mean is 1.9 ms, but this is
        // 10.
        highestMean = std::max(highestMean, frames.Mean());
        longest = std::max(longest, frames.longest);
    }
    state.counters["highest mean, ms"] = highestMean;
    state.counters["longest frame, ms"] = longest;
}
// One round is the whole tour. A second would find the player changed, with cards sold, upgrades
// bought and a pack opened.
BENCHMARK(AllScreens)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace gridlane
