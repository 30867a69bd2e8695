/*
 * Prepares a player for the ladders, leads them to the rungs, plays a hand and collects the
 * prizes, and compares the progress in the game with that on the server. The design of a ladder
 * and its opponents come from LadderRun, which the gifts and the choice of a hand both use. Gifts
 * write to the stored progress of a ladder that is running at the server's time. On the screens
 * the order is the ladder, the play button of a rung, the hand, and then the prizes until the
 * rungs are back.
 */
#include "tools/play/features/ladders.h"

#include "cards/card_list.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/scene/scene.h"
#include "features/ladders/ladder_manager.h"
#include "features/ladders/rungs/ui_dungeon_ladder_match_screen.h"
#include "features/ladders/rungs/ui_dungeon_ladder_prize_grid_entry.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_set_list.h"
#include "server/game_server.h"
#include "server/ladders/ladder_progress.h"
#include "server/player_cards.h"
#include "server/player_language.h"
#include "tools/play/comparison.h"
#include "tools/play/features/campaign.h"
#include "tools/play/script.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

namespace {

using A = const Arguments&;
// clang-format off
const ScriptStep s_steps[] = {
    {"give good garage", "", "level 150, and cars that can climb the first ladder", [](A) { return gifts::ReadyForLadders(); }},
    {"play rung", "", "from the hand screen to the result, with the best hand in the best order", [](Journey& j, A) { PlayBestLadderHand(j); }},
};
// clang-format on

std::string Standing(int rungs, int stars, int attempts) {
    return fmt::format("{} rungs, {} stars, {} attempts; ", rungs, stars, attempts);
}

std::string InGame() {
    std::string all;
    for (const std::shared_ptr<LadderGL>& ladder : Game::Find<LadderManager>()->Ladders()) {
        // Ladders that were never played are left out, as the server's side leaves out those
        // without stored progress.
        if (const LadderPlayerData& own = ladder->m_playerData; own.HasPlayedBefore()) {
            all += Standing(own.m_numOpponentsBeaten, own.m_highestMatchScoreReached, own.m_numAttempts);
        }
    }
    return all;
}

// Goes through the game's list of ladders, not the server's, so that both texts have the same
// order and need no names. Progress in a ladder that the game doesn't list is therefore not
// compared.
std::string OnServer(ServerPlayer& player) {
    std::string all;
    for (const std::shared_ptr<LadderGL>& ladder : Game::Find<LadderManager>()->Ladders()) {
        if (auto stored = LadderProgressOf(player, LadderRun::WithId(ladder->Id()), Game::ServerTime())) {
            all += Standing(*stored->currentRung, *stored->starsWon, *stored->numTickets);
        }
    }
    return all;
}

const Comparison s_ladders("ladders", &InGame, &OnServer);

std::shared_ptr<LadderPlayerDataDto> Progress(ServerPlayer& player, const std::string& ladder, DateTime now) {
    // The ladder must be running at that time, because value() has nothing to return otherwise.
    return ChangeLadderProgress(player, LadderRun::Running(ladder, now).value(), now);
}

}  // namespace

CardDataList GoodGarage() {
    constexpr size_t kEvery = 4;
    CardDataList cars;
    for (int tier = 1; tier <= 4; ++tier) {
        const CardDataList& all = DesignTable<CardList>()->GetNormalCardsForTier(tier);
        // Takes the first car of each complete group of four. Of 10 cars these are the ones at 0
        // and 4; index 8 is left out because 8 + 4 is more than 10. A tier with fewer than four
        // cars adds none.
        for (size_t index = 0; index + kEvery <= all.size(); index += kEvery) {
            cars.push_back(all[index]);
        }
    }
    return cars;
}

// Collects what the search for a hand has to know. The races, the requirements and the limit of
// the rating belong to the zone around the rung, while the opponent belongs to the rung itself,
// which counts from 0.
HandChooser::Task MatchOnRung(const LadderRun& run, int rung, ICardFilteringManager& filtering) {
    const LadderZoneRow& zone = run.design.ZoneOf(rung);
    return {zone.Races().Challenges(), run.Opponents().at(rung), RequirementsOf(zone, filtering), zone.handRating};
}

Gift gifts::ReadyForLadders() {
    return [](ServerPlayer& player, GameServer& server) {
        Level(150)(player, server);
        GarageSlots(100)(player, server);
        for (const CardData* car : GoodGarage()) {
            GiveCard(player, *car, server.Now());
        }
    };
}

Gift gifts::RungsBeaten(std::string ladder, int rungs) {
    return [=](ServerPlayer& player, GameServer& server) {
        std::shared_ptr<LadderPlayerDataDto> progress = Progress(player, ladder, server.Now());
        progress->entryCostPaid = true;
        // Begins at the rung the player has reached, so those already beaten aren't counted again:
        // from rung 2 with a target of 5, it counts 2, 3 and 4. With a target that is already
        // reached, only the paid entry is set.
        for (int rung = *progress->currentRung; rung < rungs; ++rung) {
            CountLadderMatch(*progress, rung, LadderPlayerData::kStarsOfRung);
        }
    };
}

Gift gifts::LadderAttempts(std::string ladder, int attempts) {
    return [=](ServerPlayer& player, GameServer& server) {
        // Replaces the number of attempts and doesn't add to it.
        Progress(player, ladder, server.Now())->numTickets = attempts;
    };
}

void ReachLadder(Journey& journey, const std::string& ladder) {
    const LadderDesign& design = LadderRun::Running(ladder, journey.Server().Now()).value().design;
    journey.Tap("HomeScreen/Modes/Challenges");
    journey.Tap(DesignTable<LadderCategoryList>()->GetEntryByGuid(design.category)->name);
    // The ladder is tapped by its text, so the name has to be in the player's language.
    journey.Tap(InLanguageOf(journey.PlayerOnServer(), design.nameEN, design.nameDE));
    // The screen must have finished its transition before a rung is looked for or tapped.
    journey.WaitUntil("the rungs are shown", [] {
        return Game::Find<IScreenManager>()->Get<UIDungeonLadderMatchScreen>()->HasTransitionedIn();
    });
}

SceneObject& PlayButtonOfRung(Journey& journey, int rung) {
    return journey.ScrollUntil("a rung", [rung]() -> Ref<SceneObject> {
        const auto& shown = Scene::Find<UIDungeonLadderGrid>(Inactive::Skip)->GridEntriesUsed();
        // Only rungs that have an entry in the grid at the moment can be found, and they are
        // recognised by their data index, not by their place in the list. The null for a missing
        // one tells ScrollUntil to go on scrolling.
        auto tile = std::ranges::find(shown, rung, [](const auto& any) { return any->DataIndex(); });
        return tile == shown.end() ? nullptr : (*tile)->Owner().FindChild("Step/PlayThisRound");
    });
}

void PlayBestLadderHand(Journey& journey) {
    journey.See("PickPlayerDeckScreen");
    std::shared_ptr<LadderGL> ladder = Game::Find<IMatchEngine>()->SelectedLadder();
    // The ladder and the rung are the ones the game has selected, so the hand is chosen for the
    // very match whose hand screen is open.
    PlayBestHand(journey, MatchOnRung(LadderRun::WithId(ladder->Id()), ladder->GetRungBeingPlayedIndex(),
                                      *Game::Find<ICardFilteringManager>()));
}

void CollectLadderPrizes(Journey& journey) {
    constexpr int kMostTaps = 20;
    Ref<ScreenBase> rungs = Game::Find<IScreenManager>()->Get<UIDungeonLadderMatchScreen>();
    // The number of prizes needn't be known: the taps go on while the screen of the rungs is fully
    // out, and stop as soon as it begins to return, so that none lands on it. The limit ends the
    // loop if it never returns, and the wait below then reports that.
    for (int taps = 0; taps < kMostTaps && rungs->HasTransitionedOut(); ++taps) {
        journey.Tap("@0.5,0.2");
    }
    journey.WaitUntil("the rungs are shown", [rungs] { return rungs->HasTransitionedIn(); });
}

}  // namespace gridlane
