/*
 * Picks a match in each mode of the game and turns it into an errand. A plan first checks that the
 * mode is open, that the match can be paid for and that the tactician has a hand for it, and
 * returns none if nothing fits. It then describes the way by screens and hands it to a shared
 * function, which adds the choice of the hand and ends the errand when the diary has one more
 * match. Flags that the steps share tell screens that this errand has opened from those that were
 * open before, which are left again. The steps keep a pointer to the object that planned them, so
 * it has to outlive its errands.
 */
#include "tools/play/career/racing_errands.h"

#include <ranges>

#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_inventory_service.h"
#include "contracts/player/i_player_prize_service.h"
#include "contracts/player/i_single_player_match_history_service.h"
#include "engine/scene/scene.h"
#include "features/campaign/locations/campaign_pick_location_controller.h"
#include "features/campaign/locations/ui_location_grid.h"
#include "features/clubs/clubs_manager.h"
#include "features/events/event_manager.h"
#include "features/festivals/festival_mode_manager.h"
#include "features/festivals/screens/ui_festival_grids.h"
#include "features/garage/ui_pick_player_deck_screen.h"
#include "features/ladders/ladder_manager.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/festivals/festival_match_data_list.h"
#include "match/festivals/festival_prizes_data_list.h"
#include "match/festivals/festivals_data_list.h"
#include "match/prizes/match_prize_record.h"
#include "player/player_default_user_profile.h"
#include "server/clubs/battle_kinds.h"
#include "server/clubs/wars.h"
#include "server/events/scheduled_event.h"
#include "server/player_language.h"
#include "server/players.h"
#include "tools/play/career/diary.h"
#include "tools/play/features/campaign.h"
#include "tools/play/features/club_screens.h"
#include "tools/play/features/ladders.h"
#include "tools/play/features/match.h"

namespace gridlane {

namespace {

// The order of this table is the order of the campaign, which the search for the next match and
// the search for a replay both rely on.
const std::vector<LocationData>& Locations() {
    return DesignTable<LocationList>()->Locations();
}

/// Null if the match is locked.
std::shared_ptr<PlayerMatchState> StateOf(const MatchData& match) {
    return Game::Find<ISinglePlayerMatchHistoryService>()->GetMatchState(match);
}

const PlayerDefaultUserProfileData& Terms() {
    return DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile();
}

SceneObject& PlayButtonOfFestivalMatch(Journey& journey, int index) {
    return journey.ScrollUntil("a festival's match", [index]() -> Ref<SceneObject> {
        const auto& shown = Scene::Find<UIFestivalLevelSelectTileGrid>(Inactive::Skip)->GridEntriesUsed();
        // Tiles are told apart by the index of their data and not by their place among the tiles
        // in use, which can change with scrolling.
        auto tile = std::ranges::find(shown, index, [](const auto& any) { return any->DataIndex(); });
        return tile == shown.end() ? nullptr : (*tile)->Owner().FindChild("Play");
    });
}

/// The tile of that location. It is found by the location itself, because names and regions appear more than once on
/// the map.
SceneObject& TileOf(Journey& journey, const LocationData& location) {
    return journey.ScrollUntil(location.Name(), [&location]() -> Ref<SceneObject> {
        for (const auto& tile : Scene::Find<UILocationGrid>(Inactive::Skip)->GridEntriesUsed()) {
            // Addresses are compared, so the location has to be the entry of the design table and
            // not a copy of it.
            if (&tile->DataObject().As<CampaignPickLocationController>()->LocationData() == &location) {
                return tile->Owner().FindChild("Place");
            }
        }
        return nullptr;
    });
}

void ScrollAndTap(Journey& journey, const Target& target) {
    journey.ScrollTo(target);
    journey.Tap(target);
}

}  // namespace

Errand RacingErrands::Match(std::string name, Errand::Steps way, std::function<CardRecordList()> chooseHand) {
    // The player may still be in another mode, or at another match of this one. So the hand is only chosen on a hand
    // screen to which these steps have led.
    auto isOnTheWay = std::make_shared<bool>(false);
    // Each step of the way also notes that it was taken. The step for the hand is added after this
    // loop, because it would otherwise raise the flag itself and accept any hand screen.
    for (auto& [place, step] : way) {
        // The new step holds a copy of the old one. With a reference it would call itself without
        // end.
        step = [isOnTheWay, step] {
            *isOnTheWay = true;
            step();
        };
    }
    way["PickPlayerDeckScreen"] = [this, isOnTheWay, chooseHand] {
        if (!*isOnTheWay || !Scene::Find<UIPickPlayerDeckScreen>(Inactive::Skip)->IsPickingHand()) {
            // From home the way starts afresh, and its steps raise the flag before this screen
            // comes up again.
            return m_journey.Tap("TopBarScreen/Home");
        }
        // The hand is chosen now and not with the plan, so it fits the cards that the player has
        // when the match begins.
        BuildHand(m_journey, chooseHand());
        m_journey.Tap("GoButton");
    };
    // The count is taken when the errand is planned. With 7 matches in the diary, the errand is
    // done at 8, whether the new one was won or lost.
    return {std::move(name), [this, before = m_diary.Matches()] { return m_diary.Matches() > before; }, std::move(way)};
}

// ---- The campaign

const MatchData* RacingErrands::NextHurdle() {
    for (const LocationData& location : Locations()) {
        for (const MatchData* match : location.Matches()) {
            // A locked match is returned as well, so callers have to check its state before they
            // play it. The null test must come first.
            if (!StateOf(*match) || !StateOf(*match)->Won()) {
                return match;
            }
        }
    }
    // Everything has been won.
    return nullptr;
}

Errand RacingErrands::LookAtMap() {
    // No match is played here, so the errand doesn't go through the shared function and is done as
    // soon as the map is open.
    return {"look at the map",
            [this] { return m_journey.Place() == "PickLocationScreen"; },
            {{"HomeScreen", [this] { m_journey.Tap("HomeScreen/Race"); }},
             {"SinglePlayerModeSelectScreen", [this] { m_journey.Tap("SinglePlayerModeSelectScreen/Campaign"); }}}};
}

std::optional<Errand> RacingErrands::Hurdle() {
    const MatchData* match = NextHurdle();
    // A match that is still locked isn't tried, and neither is one where the best hand has no
    // lead.
    if (!match || !StateOf(*match) || m_tactician.BestFor(HandChooser::Task::Of(*match)).lead <= 0) {
        return std::nullopt;
    }
    // The match hasn't been won yet, so all attempts so far were defeats, and the tactician is
    // told their number.
    return CampaignMatch(*match, StateOf(*match)->m_attempts);
}

/// The latest match comes first, because its prizes are the best. But stars come before prizes if the next location
/// needs them.
std::optional<Errand> RacingErrands::Replay() {
    // The next match is locked, which is taken to mean that stars are missing.
    bool lacksStars = NextHurdle() && !StateOf(*NextHurdle());
    // If stars are lacking, the first pass looks for stars and the second for prizes. Otherwise
    // both passes look for prizes.
    for (bool isForStars : {lacksStars, false}) {
        for (const LocationData& location : Locations() | std::views::reverse) {
            for (const MatchData* match : location.Matches() | std::views::reverse) {
                std::shared_ptr<PlayerMatchState> state = StateOf(*match);
                auto board = Game::Find<IPlayerPrizeService>()->GetCampaignMatchPrizeRecord(match->Guid());
                // Passes over matches that are locked, not won yet or without a prize board, and
                // those where this pass has nothing left to gain.
                if (!state || !state->Won() || !board ||
                    (isForStars ? state->m_stars == PlayerMatchState::kNumStarsPerMatch : board->AllPrizesClaimed())) {
                    continue;
                }
                int stars = board->GetStarAwardForScore(m_tactician.BestFor(HandChooser::Task::Of(*match)).lead);
                // For stars, the result has to beat the best one so far: with 2 stars, an expected
                // 3 is worth a replay and another 2 isn't. For prizes, a single star is enough.
                if (stars > (isForStars ? state->m_stars : 0)) {
                    return CampaignMatch(*match, state->m_attempts);
                }
            }
        }
    }
    return std::nullopt;
}

Errand RacingErrands::CampaignMatch(const MatchData& match, int defeats) {
    // The match has to belong to a location, as the result is used without a check.
    const LocationData* location = DesignTable<LocationList>()->GetEntryByMatch(match.Guid());
    // The index counts from zero and the tiles from one.
    int number = location->IndexOfMatch(match.Guid()) + 1;
    // The tile to tap depends on whether the location belongs to the same campaign as the first
    // one on the list. Locations of all other groups are reached through one and the same tile.
    bool isFirstCampaign = location->m_campaignGroupId == Locations().front().m_campaignGroupId;
    // The screen of the map has the same name for each campaign. It is only used after this errand
    // has tapped the tile of the campaign, and left otherwise.
    auto isOnItsMap = std::make_shared<bool>(false);
    Errand::Steps way{
        {"HomeScreen", [this] { m_journey.Tap("HomeScreen/Race"); }},
        {"SinglePlayerModeSelectScreen",
         [=, this] {
             m_journey.Tap(isFirstCampaign ? "SinglePlayerModeSelectScreen/Campaign" : "HOME_CAMPAIGN_1");
             *isOnItsMap = true;
         }},
        {"PickLocationScreen",
         [=, this] { *isOnItsMap ? m_journey.Tap(TileOf(m_journey, *location)) : m_journey.Back(); }},
        {"PickMatchScreen",
         [=, this] {
             // The list of matches looks alike for all locations too, but here the engine can tell
             // which one is selected.
             bool isThere = Game::Find<IMatchEngine>()->SelectedLocation() == location;
             isThere ? m_journey.Tap(MatchTile(m_journey, number)) : m_journey.Back();
         }},
    };
    // The match is held by reference, so it has to be the lasting entry of the design table. The
    // number of defeats is the one from the time of planning.
    return Match(fmt::format("match {} of {}", number, location->Name()), std::move(way),
                 [this, &match, defeats] { return m_tactician.HandFor(HandChooser::Task::Of(match), defeats); });
}

// ---- The other modes

std::optional<Errand> RacingErrands::Festival() {
    std::shared_ptr<FestivalMainPlayerData> progress = Game::Find<FestivalModeManager>()->MainPlayerData();
    if (!progress || Tactician::Level() < Terms().EventsUnlockRQ()) {
        return std::nullopt;
    }
    int stars = progress->TotalStars();
    for (const FestivalData& festival : DesignTable<FestivalsDataList>()->Data()) {
        // Passes are only asked for while the player has no stars at all. With 12 stars, a
        // festival that needs 10 is open whatever the balance; with none, it has to need no stars
        // and the passes must suffice.
        if (stars < festival.m_starsToUnlock ||
            (stars == 0 && Tactician::Balance(CurrencyType::FestivalPasses) < festival.m_passesToUnlock)) {
            continue;
        }
        const FestivalPlayerData& own = progress->GetFestivalPlayerData(festival.Guid());
        for (const FestivalAreaPlayerData& area : own.m_festivalAreasPlayerData) {
            for (const FestivalMatchPlayerData& played : area.m_festivalMatchesPlayerData) {
                // The tactician is only asked about matches that are open, and the first one that
                // is worth it is taken.
                if (own.IsAreaOpen(area.Guid()) && area.IsMatchOpen(played.m_index) && IsWorthItsPasses(played)) {
                    return FestivalMatch(festival, played);
                }
            }
        }
    }
    return std::nullopt;
}

bool RacingErrands::IsWorthItsPasses(const FestivalMatchPlayerData& played) {
    const FestivalMatchData& match = *DesignTable<FestivalMatchDataList>()->GetEntryByGuid(played.Guid());
    // A match is worth it if the passes cover its cost and the best hand promises more stars than
    // it has brought so far. With 1 star won, an expected 2 is enough; with 2 won it isn't.
    return played.m_starsWon < FestivalMatchPlayerData::kMaxStars &&
           match.m_cost <= Tactician::Balance(CurrencyType::FestivalPasses) &&
           match.GetPrizeData()->GetStarAwardForScore(m_tactician.BestFor(HandChooser::Task::Of(match)).lead) >
               played.m_starsWon;
}

Errand RacingErrands::FestivalMatch(const FestivalData& festival, const FestivalMatchPlayerData& played) {
    const FestivalAreaData& area = *DesignTable<FestivalAreaDataList>()->GetEntryByMatch(played.Guid());
    // The last area of a festival is the boss's, and its tile goes by the name of the boss instead
    // of that of the area.
    bool isOfBoss = area.Guid() == festival.m_festivalAreaGuids.back();
    std::string tile = isOfBoss ? area.m_bossFullName : area.m_nameLocalisationKey;
    // The screens of areas and matches may still show another festival, so they are left until
    // this errand has tapped its own.
    auto hasChosen = std::make_shared<bool>(false);
    Errand::Steps way{
        {"HomeScreen", [this] { m_journey.Tap("HomeScreen/Race"); }},
        {"SinglePlayerModeSelectScreen",
         [=, this, name = festival.m_nameLocalisationKey] {
             ScrollAndTap(m_journey, name);
             *hasChosen = true;
         }},
        {"FestivalAreasScreen", [=, this] { *hasChosen ? m_journey.Tap(tile) : m_journey.Back(); }},
        {"FestivalLevelSelectScreen",
         [=, this] {
             *hasChosen ? m_journey.Tap(PlayButtonOfFestivalMatch(m_journey, played.m_index)) : m_journey.Back();
         }},
    };
    return Match(fmt::format("match {} of {}", played.m_index + 1, area.Name()), std::move(way), [=, this] {
        // The step holds a copy of `played`, so index and attempts are those from the time of
        // planning. The design data is looked up again by its GUID.
        const FestivalMatchData& match = *DesignTable<FestivalMatchDataList>()->GetEntryByGuid(played.Guid());
        return m_tactician.HandFor(HandChooser::Task::Of(match), played.m_attempts);
    });
}

std::optional<Errand> RacingErrands::Rung() {
    if (Tactician::Level() < Terms().LadderUnlockRQ()) {
        return std::nullopt;
    }
    for (const std::shared_ptr<LadderGL>& ladder : Game::Find<LadderManager>()->Ladders()) {
        // The number of beaten opponents is also the index of the next one, since rungs count from
        // zero. After 4 wins the index is 4, and the errand is called round 5.
        int rung = ladder->m_playerData.m_numOpponentsBeaten;
        // Each of these rules the ladder out by itself. The price is that of the next rung and not
        // of the whole ladder.
        if (!ladder->IsLadderValid(Game::ServerTime()) || !ladder->IsUnlocked() || ladder->RemainingRounds() == 0 ||
            ladder->m_playerData.m_numAttempts == 0 || !ladder->CanPayFor(rung, *Game::Find<IInventoryService>())) {
            continue;
        }
        LadderRun run = LadderRun::WithId(ladder->Id());
        HandChooser::Task task = MatchOnRung(run, rung, *Game::Find<ICardFilteringManager>());
        // A win alone isn't enough here. If three stars take a lead of 50, a ladder with 50 is
        // played and one with 49 is passed over.
        if (m_tactician.BestFor(task).lead < run.design.threeStars) {
            continue;
        }
        std::string category = DesignTable<LadderCategoryList>()->GetEntryByGuid(run.design.category)->name;
        // The tile is found by the text on it, so the name has to be in the language that the
        // server knows for the player.
        std::string name = InLanguageOf(m_journey.PlayerOnServer(), run.design.nameEN, run.design.nameDE);
        // Raised by the tap on the category. Until then, a list of ladders or a ladder that is
        // open may be another one.
        auto hasChosen = std::make_shared<bool>(false);
        Errand::Steps way{
            {"HomeScreen", [this] { m_journey.Tap("HomeScreen/Modes/Challenges"); }},
            {"LadderCategorySelectScreen",
             [=, this] {
                 m_journey.Tap(category);
                 *hasChosen = true;
             }},
            {"ChallengeSelectScreen", [=, this] { *hasChosen ? ScrollAndTap(m_journey, name) : m_journey.Back(); }},
            {"DungeonLadderMatchScreen",
             [=, this] { *hasChosen ? m_journey.Tap(PlayButtonOfRung(m_journey, rung)) : m_journey.Back(); }},
        };
        // The tactician is given 1 here, where the campaign passes its number of attempts.
        return Match(fmt::format("round {} of {}", rung + 1, name), std::move(way),
                     [=, this] { return m_tactician.HandFor(task, 1); });
    }
    return std::nullopt;
}

/// Plays in the highest event lane that is open to the player.
std::optional<Errand> RacingErrands::Event() {
    const EventManager& events = *Game::EventManager();
    for (const std::shared_ptr<EventGL>& event : events.Events() | std::views::reverse) {
        // The event has to be running in an hour as well, so that it doesn't end during the match.
        // One with 40 minutes left is passed over.
        if (!events.HasUnlockedEvents() || !event->IsRunning(Game::ServerTime()) ||
            !event->IsRunning(Game::ServerTime() + TimeSpan::FromHours(1)) || !events.IsEligibleForEvent(event->Id()) ||
            events.GetNumTickets(event->Id()) == 0) {
            continue;
        }
        // Used twice: now to see whether any hand meets the terms, and again on the hand screen,
        // when the cards may have changed. It keeps only the id of the event.
        auto chooseHand = [this, id = event->Id()] { return m_tactician.HandFor(ScheduledEvent(id).TermsOn(0)); };
        if (chooseHand().empty()) {
            continue;
        }
        std::string name = event->m_eventData.m_name;
        // The tile is looked for by the event's name in capitals.
        Errand::Steps way{
            {"HomeScreen", [this] { m_journey.Tap("Modes/Events"); }},
            {"PickEventMatchScreen", [=, this] { ScrollAndTap(m_journey, ToUpper(name)); }},
            {"EventMatchScreen",
             [this, id = event->Id()] {
                 // The screen is the same for all events, so the selected one is compared by its
                 // id. If it is another, the player goes back to the list.
                 bool isThere = Game::Find<IMatchEngine>()->SelectedEvent()->Id() == id;
                 isThere ? m_journey.Tap("EventMatchScreen/PlayButton") : m_journey.Back();
             }},
        };
        return Match("a match of " + name, std::move(way), chooseHand);
    }
    return std::nullopt;
}

/// The sector of the player's own battle, or else a calm one that they have a hand for, because the battles of others
/// may end at any moment. Empty if there is none.
std::string RacingErrands::SectorToFightIn() {
    const War& war = CurrentWar(m_journey.Server());
    const ClubsManager& clubs = *Game::ClubsManager();
    // Zero stands for a player who hasn't joined a faction yet.
    int faction = clubs.War().HasJoinedFaction() ? war_rules::FactionOf(clubs.PlayerFactionId()) : 0;
    GUID player(m_journey.PlayerOnServer().Id());
    for (const War::Sector& sector : war.Sectors()) {
        // One comparison covers both cases. If the player has a battle, only its sector matches;
        // if not, both sides are null for the sectors without a battle. Headquarters are never
        // chosen.
        if (!sector.isHQ && war.FindBattle(sector.eventId) == war.RunningBattleOf(player) &&
            war.AccessTo(sector.eventId, player, faction) == StartMatchResult::SUCCESS &&
            !m_tactician.HandFor(BattleKinds::At(sector.kind).TermsOn(0, {})).empty()) {
            return NameOf(sector);
        }
    }
    return "";
}

std::optional<Errand> RacingErrands::ClubMatch() {
    // A sector is already looked for here, but only to see whether there is one. Which it is gets
    // decided on the map.
    if (!Game::ClubsManager()->CanPlayClubs(Tactician::Level(), 0) || SectorToFightIn().empty()) {
        return std::nullopt;
    }
    // Filled by the step on the map and read by the later ones. While it is empty, the screen of a
    // battle wasn't opened by this errand and is left again.
    auto sector = std::make_shared<std::string>();
    // The sector is looked for anew each time the map is shown, because battles can begin and end
    // on the way there. A player without a faction joins through the button if it can be tapped,
    // and otherwise picks red.
    Errand::Steps way{
        {"HomeScreen", [this] { m_journey.Tap("Modes/Events"); }},
        {"PickEventMatchScreen", [this] { ScrollAndTap(m_journey, "ClubTile"); }},
        {"ClubEventFactionSelectScreen",
         [this] { m_journey.Tap(m_journey.CanTap("About/Join") ? "About/Join" : "Choice/Red"); }},
        {"ClubsMapScreen", [=, this] { OpenBattle(m_journey, *sector = SectorToFightIn()); }},
        {"QuickEventMatchScreen",
         [=, this] { sector->empty() ? m_journey.Back() : m_journey.Tap("QuickEventMatchScreen/PlayButton"); }},
    };
    return Match("a match in a club's battle", std::move(way), [=, this] {
        // The kind of battle sets the terms for the hand. The name comes from the map step and has
        // to be found among the sectors, as the result isn't checked.
        int kind = std::ranges::find(CurrentWar(m_journey.Server()).Sectors(), *sector, NameOf)->kind;
        return m_tactician.HandFor(BattleKinds::At(kind).TermsOn(0, {}));
    });
}

}  // namespace gridlane
