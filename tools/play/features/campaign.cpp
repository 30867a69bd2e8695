/*
 * Gives a player campaign progress on the server, and leads the scripted player through the
 * campaign's screens. The way from home is built in stages, map, first location and match, each
 * calling the one before. PlayBestHand goes on from the hand screen: it chooses a hand from the
 * cards that can race, builds it, places the cards in the chosen order and lets the given function
 * finish the match.
 */
#include "tools/play/features/campaign.h"

#include <algorithm>
#include <ranges>

#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/player/i_player_level_service.h"
#include "engine/scene/scene.h"
#include "features/campaign/matches/ui_match_grid.h"
#include "foundation/sheets/design_table.h"
#include "match/campaign/location_list.h"
#include "match/engine/hand.h"
#include "server/matches/campaign_progress.h"
#include "server/matches/matches.h"
#include "server/matches/prize_boards.h"
#include "server/players.h"
#include "tools/play/script.h"

namespace gridlane {

namespace {

constexpr int kMostWheelTurns = 200;

using A = const Arguments&;

// clang-format off
const ScriptStep s_steps[] = {
    {"give starter cards", "", "in place of all others", [](A) { return gifts::StarterCards(); }},
    {"give campaign wins", "COUNT COUNT", "of the first so many matches, with so many stars each", [](A a) { return gifts::CampaignWins(a.Count(0), a.Count(1)); }},
    {"reach match", "COUNT", "from home to the hand for that match of the first location", [](Journey& j, A a) { ReachMatch(j, a.Count(0)); }},
    {"play match", "", "from the hand screen to the result, with the best hand in the best order", [](Journey& j, A) { PlayBestHand(j); }},
};
// clang-format on

/// Uses the picks for the last prizes of the board, which aren't cars. The player doesn't get them.
void SpendPicks(ServerPlayer& player, const std::string& boardId, int picks) {
    const RecordList<PrizeDto>& prizes = *FindPrizeBoard(player, boardId)->prizes;
    // Goes from the end of the board: 3 picks on a board of 10 claim the tenth, ninth and eighth
    // prize. With more picks than prizes, it stops at the first prize.
    for (const std::shared_ptr<PrizeDto>& prize : prizes | std::views::reverse | std::views::take(picks)) {
        prize->claimed = true;
    }
    SetPrizePicks(player, boardId, 0);
}

/// Turns the wheel over a list, first forwards and then back, until `find` returns something. Null if it never does.
Ref<SceneObject> LeafTo(Journey& journey, const std::function<Ref<SceneObject>()>& find) {
    // The list may stand anywhere at first. So 200 turns go forwards and up to 400 back, which
    // undo those 200 and leave 200 for what lay before the start.
    for (int turn = 0; turn < 3 * kMostWheelTurns && !find(); ++turn) {
        journey.TurnWheel("@0.5,0.55", turn < kMostWheelTurns ? -1 : 1);
    }
    return find();
}

}  // namespace

Gift gifts::StarterCards() {
    return [](ServerPlayer& player, GameServer& server) {
        // Must come first, since it would take away the cards that follow.
        EmptyGarage()(player, server);
        for (const char* car : {"Dallae (1987)", "Pappel (1977)", "Erle (2002)", "Suurveld (1981)", "Qiulu (2010)"}) {
            Card(car)(player, server);
        }
    };
}

Gift gifts::CampaignWins(int matches, int stars) {
    return [matches, stars](ServerPlayer& player, GameServer&) {
        int left = matches;
        for (const LocationData& location : DesignTable<LocationList>()->Locations()) {
            // With 12 wins and locations of 10 matches, the first gets 10 and the second 2. Later
            // locations never enter this loop, so they aren't unlocked.
            for (int index = 0; index < location.NumMatches() && left > 0; ++index, --left) {
                CountMatch(*UnlockLocation(player, location), index, location.NumMatches(),
                           {.winner = ChallengeWinner::Car1, .stars = stars});
                SpendPicks(player, location.m_matchGuids[static_cast<size_t>(index)].ToString(), stars);
            }
        }
        player.Change<PlayerCampaign>();
    };
}

void ReachMap(Journey& journey) {
    journey.Tap("HomeScreen/Race");
    journey.Tap("SinglePlayerModeSelectScreen/Campaign");
    journey.See("PickLocationScreen");
}

SceneObject& MatchTile(Journey& journey, int number) {
    journey.See("PickMatchScreen");
    Ref<SceneObject> tile = LeafTo(journey, [&]() -> Ref<SceneObject> {
        const auto& shown = Scene::Find<UIMatchGrid>(Inactive::Skip)->GridEntriesUsed();
        // DataIndex counts from 0, so match 1 is entry 0. Only the entries in use are searched,
        // hence a match further down may be found only after some turns of the wheel.
        auto entry = std::ranges::find(shown, number - 1, [](const auto& one) { return one->DataIndex(); });
        Ref<SceneObject> face = entry == shown.end() ? nullptr : (*entry)->Owner().FindChild("Face");
        // Only called once face is known not to be null, thanks to the order of the condition
        // below.
        auto shows = [&](const char* part) { return journey.Shows(*face->FindChild(part)); };
        return face && shows("View/Number") && shows("Terms/Prizes/Count") ? face : nullptr;  // both ends of the tile
    });
    if (!tile) {
        journey.GetLookout().Fail(fmt::format("There is no match {} here.", number));
    }
    return *tile;
}

void ReachFirstLocation(Journey& journey) {
    ReachMap(journey);
    journey.ScrollTo("LOCATION_UK_REGION");
    journey.Tap("LOCATION_UK_REGION");
}

void ReachMatch(Journey& journey, int number) {
    ReachFirstLocation(journey);
    journey.Tap(MatchTile(journey, number));
    journey.See("PickPlayerDeckScreen");
}

void PlayBestHand(Journey& journey, void (*play)(Journey&)) {
    journey.See("PickPlayerDeckScreen");
    PlayBestHand(journey, HandChooser::Task::Of(*Game::Find<IMatchEngine>()->SelectedMatch()), play);
}

void PlayBestHand(Journey& journey, const HandChooser::Task& match, void (*play)(Journey&)) {
    CardRecordList cards = Game::Find<IPlayerDeckService>()->KeptCards();
    // The chooser could otherwise pick cards that can't race at this moment of the server's time.
    std::erase_if(cards, [](const auto& card) { return !HandUtils::CanRace(*card, Game::ServerTime()); });
    CardRecordList byRace = HandChooser().Choose(match, cards, Game::Find<IPlayerLevelService>()->Level()).hand;
    BuildHand(journey, byRace);
    journey.Tap("GoButton");
    // Takes the cards in the order that Choose returned, because that order is part of its choice.
    PlaceCards(journey, byRace);
    play(journey);
}

}  // namespace gridlane
