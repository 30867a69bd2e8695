// The debug pages of the campaign: its locations, its prize boards, and questions that designers have about matches.
#include <fmt/ranges.h>

#include <sstream>

#include "cards/card_data.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "foundation/events/event_router.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/campaign/match_list.h"
#include "match/engine/match.h"
#include "match/prizes/match_prize_record.h"
#include "network/requests/campaign_progress_requests.h"
#include "platform/corvex_player_prefs.h"
#include "platform/languages/localisation.h"
#include "player/progress/player_match_history.h"
#include "player/progress/player_match_prizes.h"
#include "tools/debug/debug_page.h"
#include "tools/test_screens/autoplay_helper.h"

namespace gridlane {

namespace {

// Leaves out the comma if there is no region: "Harbour" with region "North" gives "Harbour,
// North", without one just "Harbour".
std::string NameOf(const LocationData& location) {
    return location.Region().empty() ? location.Name() : location.Name() + ", " + location.Region();
}

// ---- Locations

void ReceiveLocation(CampaignUnlockLocationResponseDto& answer) {
    Game::Find<PlayerMatchHistory>()->ReceiveNetworkCampaignProgressLocation(*answer.campaignProgress);
    if (answer.prizeBoards) {
        Route(GameEventCode::Network_RecievedUnlockedCampaignPrizeBoard, *answer.prizeBoards);
    }
}

// A null state means that the location is locked. Then the row offers only unlocking and the
// method returns, so that everything after that may read the state.
void DrawLocation(const LocationData& location, const PlayerLocationState* state) {
    constexpr int kStarsOfAMatch = 3;
    DebugRow row(NameOf(location));
    row.Text(NameOf(location), DebugRow::kWide).Text(state ? "Unlocked" : "Locked", 5);
    // With 10 matches the most is 30 stars, so 12 won stars show as "12/30".
    row.Text(state ? Format("{0}/{1}", state->Stars(), kStarsOfAMatch * location.NumMatches()) : "No Stars", 5);
    if (!state) {
        if (row.Button("Unlock", DebugPages::CanSend())) {
            DebugPages::Send(DebugUnlockLocationRequest{location.Guid()},
                             "PlayerMatchHistory:DebugNetworkUnlockCampaignLocation - ", &ReceiveLocation);
        }
        return;
    }
    if (row.Button("Lock", DebugPages::CanSend())) {
        // The answer comes in a later frame, so the lambda's reference needs the location to stay
        // in the campaign list until then. The state is removed only after the server has agreed.
        DebugPages::Send(DebugLockLocationRequest{location.Guid()},
                         "PlayerMatchHistory:DebugNetworkLockCampaignLocation - ",
                         [&location](auto&) { Game::Find<PlayerMatchHistory>()->RemoveLocationState(location); });
    }
    // The button is left out once all matches are won. If Lock was pressed just above, CanSend is
    // already false and this one is drawn disabled, so one frame can't send both.
    if (state->MatchesWon() < location.NumMatches() && row.Button("Unlock Matches", DebugPages::CanSend())) {
        DebugPages::Send(DebugUnlockAllMatchesRequest{location.Guid()},
                         "PlayerMatchHistory:DebugNetworkUnlockAllLocationMatches - ", &ReceiveLocation);
    }
}

void DrawLocations(const PlayerMatchHistory& history) {
    DebugLine("Location Stars Won: {0}", history.GetTotalNumLocationStarsWon());
    for (const CampaignData& campaign : Game::CampaignList()->Campaigns()) {
        DebugHeading(Localisation::Localise(campaign.Name()));
        for (const LocationData* location : campaign.Locations()) {
            DrawLocation(*location, history.GetLocationState(*location).get());
        }
    }
}

void DrawQuickMatches(const PlayerMatchHistory& history) {
    const std::vector<GUID>& ids = history.QuickMatchGuids();
    // Pairs the difficulties with the ids by position. With two ids, Hard finds none left and
    // shows the text for a missing match, as does an id that the match list doesn't know.
    for (size_t index = 0; const char* difficulty : {"Easy", "Normal", "Hard"}) {
        const MatchData* match = index < ids.size() ? Game::MatchList()->GetEntryByGuid(ids[index++]) : nullptr;
        DebugLine(
            "{0}: {1}", difficulty,
            match ? Format("{0} - {1}", match->Name(), match->GetWeatherType()) : "Not yet received from the server.");
    }
}

void DrawHistory(PlayerMatchHistory& history) {
    // Without progress there is nothing to list, so the page ends after the button, which is
    // disabled once a request has been made.
    if (!history.NetworkCampaignProgressReceived()) {
        DebugHint("The game hasn't asked for the player's progress yet.");
        if (ImmediateGui::Button("Fetch progress", !history.NetworkCampaignProgressRequested())) {
            history.NetworkRequestCampaignProgress(true);
        }
        return;
    }
    // Both foldables share the row, so that their folded buttons stand side by side. Their lambdas
    // may capture by reference, because Foldable runs them before it returns.
    DebugRow folds;
    DebugPanel::Foldable(folds, "Locations", [&] { DrawLocations(history); });
    DebugPanel::Foldable(folds, "Quick Matches", [&] { DrawQuickMatches(history); });
}
// Constructing this object registers the page. The PlayerMatchHistory is looked up whenever the
// page is drawn, so it needn't exist yet at this point.
const DebugPage s_history("Match History", DebugPage::Progress, &DrawHistory);

// ---- Prize boards

std::string TextOf(const PrizeEntryRecord& entry) {
    // Comes before the type, so a claimed entry no longer shows what it was.
    if (entry.m_isClaimed) {
        return "CLAIMED";
    }
    switch (entry.m_prizeType) {
        case PrizeType::Card:
            // The card's data can be null, and then the text says so instead of reading a name.
            // Cash of 500 shows as "$500", gold of 20 as "G20", and other types as their name and
            // value.
            return entry.m_prizeCardData ? entry.m_prizeCardData->FullDisplayName()
                                         : "Client/Server card prize mismatch!";
        case PrizeType::Cash:
            return Format("${0}", entry.m_prizeValue);
        case PrizeType::Gold:
            return Format("G{0}", entry.m_prizeValue);
        default:
            return Format("{0} {1}", entry.m_prizeType, entry.m_prizeValue);
    }
}

void DrawBoard(const MatchPrizeRecord& board) {
    std::vector<std::string> entries;
    for (const std::shared_ptr<PrizeEntryRecord>& entry : board.PrizeEntries()) {
        entries.push_back(TextOf(*entry));
    }
    DebugFacts(entries, 15);
}

void DrawBoards(const LocationData& location, const PlayerMatchPrizes& prizes) {
    ImmediateGui::Group group(NameOf(location));
    DebugRow folds;
    bool hasHeading = false;
    for (const GUID& match : location.m_matchGuids) {
        if (std::shared_ptr<MatchPrizeRecord> board = prizes.GetCampaignMatchPrizeRecord(match)) {
            // The exchange returns the old value, so the heading is drawn before the first board
            // that is found. A location without boards gets no heading.
            if (!std::exchange(hasHeading, true)) {
                DebugHeading(NameOf(location));
            }
            DebugPanel::Foldable(folds, Game::MatchList()->GetEntryByGuid(match)->Name(), [&] { DrawBoard(*board); });
        }
    }
}

void DrawPrizes(PlayerMatchPrizes& prizes) {
    ImmediateGui::Toggle("Enough Picks To Clear Board", prizes.DebugEnoughPicksToClearBoard);
    // The button disappears when the prizes have arrived and is disabled while they are awaited.
    // The boards below are drawn either way, from whatever records there are.
    if (!prizes.NetworkCampaignPrizesReceived() &&
        ImmediateGui::Button("Fetch boards", !prizes.NetworkCampaignPrizesRequested())) {
        prizes.RequestAllCampaignPrizes();
    }
    for (const LocationData& location : Game::AllLocationsList()->Locations()) {
        DrawBoards(location, prizes);
    }
}
const DebugPage s_prizes("Match Prizes", DebugPage::Progress, &DrawPrizes);

// ---- The match engine

void DrawBestOrder(Match& match) {
    // Static, because the page is redrawn in each frame and the result must stay. The callback can
    // also write to it after this call has returned, without capturing anything.
    static std::string found;
    DebugRow row;
    // The search needs a full hand, so the button is disabled until the opponent has k_maxHandSize
    // cards set.
    if (row.Button("Find best opponent play order", match.OpponentHand()->NumCardsSet() == Hand::k_maxHandSize)) {
        // Set before the search begins, so that it can't overwrite a result that the callback
        // delivers at once. An order of 2, 0, 1 worth 14 points then reads "Best order of the
        // slots: 2 0 1, for 14 points".
        found = "Searching...";
        match.FindBestPlayOrder(
            HandUtils::CreateCardRecordList(*match.OpponentHand()), [](const std::vector<int>& order, int total) {
                found = fmt::format("Best order of the slots: {}, for {} points", fmt::join(order, " "), total);
            });
    }
    row.Text(match.OpponentHand()->NumCardsSet() == 0 ? "<color=quiet>Begin a match first.</color>" : found);
}

/// Works only on the home screen: it uses the match engine, which would forget a match that is being played.
void DrawCampaignDifficulty() {
    // Keeps the table between frames, so the scores are worked out once for each press and not
    // whenever the page is drawn.
    static std::string table;
    bool isAtHome = Game::Find<IScreenManager>()->TopScreen().As<UIHomeScreen>();
    DebugRow row;
    if (row.Button("Check Campaign Difficulty", isAtHome)) {
        table = AutoplayHelper::GetCampaignScores();
    }
    row.Text("<color=quiet>From the home screen. The table is also written to the log.</color>");
    // Splits the table so that each line becomes a text of its own. Before the first press it is
    // empty and the loop draws nothing.
    std::istringstream lines(table);
    for (std::string line; std::getline(lines, line);) {
        ImmediateGui::Text(line);
    }
}

void DrawMatch(Match& match) {
    constexpr const char* k_opponentHandCacheKey = "Match{0}OpponentHand";
    if (ImmediateGui::Button("Reset cached opponent hands")) {
        // Each key contains a match's id, so one entry is deleted for each match in the list.
        // Entries of matches that are no longer listed stay.
        for (const MatchData& listed : Game::MatchList()->Matches()) {
            CorvexPlayerPrefs::DeleteKey(Format(k_opponentHandCacheKey, listed.Guid()));
        }
    }
    DrawBestOrder(match);
    DrawCampaignDifficulty();
}
// Since DrawMatch takes a Match, the page shows its hint instead of any of these buttons while the
// game has none.
const DebugPage s_match("Match", DebugPage::Progress, &DrawMatch);

}  // namespace

}  // namespace gridlane
