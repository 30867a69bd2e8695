// The debug pages of the milestones, the achievements and the item leaderboards.
#include "contracts/ui/i_screen_manager.h"
#include "features/progression/achievements/achievements_context.h"
#include "features/progression/achievements/achievements_local_server_network_handler.h"
#include "features/progression/achievements/screen/ui_achievements_screen.h"
#include "features/progression/item_leaderboards/item_leaderboards_context.h"
#include "features/progression/item_leaderboards/ui_item_leaderboards_screen.h"
#include "features/progression/milestones/milestone_context.h"
#include "features/progression/milestones/milestone_manager.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// Shows the milestones, the achievements and the item leaderboards, and lets a tester move them
// on. Milestones change through the network calls of BattlePassManager, one at a time.
// Achievements can be changed here only while the local test server is in use; its answers are fed
// back into the manager. The leaderboards can run on mock boards, and a change to their settings
// initialises the context again. The last two pages ask IsInTheWay before they offer a switch.
constexpr float kGoalWidth = 22;

/// Whether a screen is open that would keep using the manager that is about to be replaced.
template <class Screen>
bool IsInTheWay() {
    bool isOpen = Game::Find<IScreenManager>()->TopScreen().As<Screen>();
    // The question itself draws the hint, so callers only have to leave out their controls. Asking
    // twice in one draw would show the hint twice.
    if (isOpen) {
        DebugHint("Leave their screen to switch servers.");
    }
    return isOpen;
}

// ---- Milestones

void DrawGoal(BattlePassManager& pass, const GoalProgress& progress, bool isFree) {
    // The progress holds just an index; the type and the target come from the dictionary, which
    // must have that entry, as there is no fallback here.
    const Goal& goal = *pass.DailyGoalDictionary().at(progress.goalIndex);
    const GUID& id = pass.GetCurrentPass()->id;
    // The cast drops any fraction: 3.7 would show as 3, and "+1" would then ask for 4.
    int reached = static_cast<int>(progress.progression);
    DebugRow row(Format("Goal {0}", goal.goalIndex));
    row.Text(ToText(static_cast<ObjectiveType>(goal.type)), DebugRow::kWide);
    row.Text(Format("{0}/{1}", reached, goal.targetAmount), 6);
    // The call takes the new total, not the step: at 3 of 10, "+1" sends 4 and "Complete" sends
    // 10. Both are held back once the goal is complete or while an answer is awaited.
    if (row.Button("+1", isFree && !progress.isComplete)) {
        pass.NetworkDebugSetGoalPoints(id, goal.goalIndex, reached + 1, false);
    }
    if (row.Button("Complete", isFree && !progress.isComplete)) {
        pass.NetworkDebugSetGoalPoints(id, goal.goalIndex, goal.targetAmount, false);
    }
    if (row.Button("Swap", isFree && !progress.isComplete)) {
        pass.NetworkDebugSwapGoal(goal.goalIndex, false, -1);
    }
}

void DrawMilestones(MilestoneContext& context) {
    // The order matters, since each check relies on the one before it. All three are needed: the
    // code below uses the manager, the pass and the player data without asking again.
    if (!context.Manager() || !context.Manager()->BattlePass().GetCurrentPass() ||
        !context.Manager()->BattlePass().GetBattlePassPlayerData()) {
        return DebugHint("No season's pass has come yet.");
    }
    BattlePassManager& pass = context.Manager()->BattlePass();
    const GUID& id = pass.GetCurrentPass()->id;
    // One flag guards all the buttons of this page, DrawGoal's included, so no change is sent
    // while the answer to an earlier one is awaited.
    bool isFree = !pass.WaitingForNetworkResponse();
    DebugLine("Points: {0}, level {1} of {2}, pro: {3}", pass.GetCurrentPoints(), pass.GetCurrentLevel(),
              pass.GetPassLevelAmount(), pass.IsProUnlocked());
    DebugRow season;
    for (int points : {10, 100, 1000}) {
        if (season.Button(Format("+{0} points", points), isFree)) {
            pass.NetworkDebugAddPassPoints(id, points);
        }
    }
    if (season.Button("Set pro", isFree && !pass.IsProUnlocked())) {
        pass.NetworkDebugSetIsPro(id, false);
    }
    if (season.Button("Reset pass", isFree)) {
        pass.NetworkDebugResetBattlePassData(id);
    }
    DebugHeading("Today's goals");
    for (const auto& progress : *pass.GetBattlePassPlayerData()->dailyGoalProgress) {
        DrawGoal(pass, *progress, isFree);
    }
    DebugRow goals;
    // Both buttons make the same call and differ only in the flag: false clears the progress of
    // the goals, true asks for new ones.
    for (auto [label, drawsNew] : {std::pair("Clear their progress", false), {"Draw new goals", true}}) {
        if (goals.Button(label, isFree)) {
            pass.NetworkDebugResetGoalProgress(id, drawsNew, false);
        }
    }
}
const DebugPage s_milestones("Milestones", DebugPage::Progress, &DrawMilestones);

// ---- Achievements

using LocalAchievements = AchievementsLocalServerNetworkHandler;

// Sends a request to the local test server and puts the tracks and player data of its answer into
// the manager. LocalServer() must not be null, so callers check it first. The receiver holds a
// reference to the context, and WhileAlive ties it to the context's life, in case the answer comes
// later than that.
void AskLocalServer(AchievementsContext& context, const char* path, const Json& payload = Json::object()) {
    auto receive = [&context](const std::shared_ptr<AchievementsSyncResponseDto>& answer) {
        context.Manager().UpdateData(answer->achievementTracks, answer->achievementsPlayerData);
    };
    context.LocalServer()->NetworkRequest<AchievementsSyncResponseDto>(path, payload, WhileAlive(&context, receive),
                                                                       nullptr);
}

void DrawTrack(AchievementsContext& context, const AchievementsTrackData& track) {
    std::shared_ptr<AchievementsPlayerDatum> datum = context.Manager().GetPlayerDatum(track.Id());
    for (int number = 1; const AchievementsGoal& goal : AchievementsGoals(track.Goals())) {
        // Both the track's datum and the goal's progress may be missing; either way the goal
        // counts as 0 reached, and "+1" asks for 1.
        const AchievementsGoalProgressData* progress = datum ? datum->GetGoalProgress(goal->Id) : nullptr;
        int reached = progress ? progress->Progression : 0;
        DebugRow row(Format("Goal {0}", number++));
        row.Text(goal->AnalyticsName, kGoalWidth).Text(Format("{0}/{1}", reached, goal->TargetAmount), 6);
        for (auto [label, wanted] : {std::pair("+1", reached + 1), {"Complete", goal->TargetAmount}}) {
            // The server is checked first, so without it the buttons aren't drawn at all. With it
            // they are drawn, but held back once the target is reached. The value sent is the new
            // total: at 3 of 5, "+1" sends 4 and "Complete" sends 5.
            if (context.LocalServer() && row.Button(label, reached < goal->TargetAmount)) {
                AskLocalServer(context, LocalAchievements::kSetGoalProgressPath,
                               {{"trackId", track.Id()}, {"goalId", goal->Id}, {"progression", wanted}});
            }
        }
    }
}

void DrawAchievements(AchievementsContext& context) {
    // The toggle changes a copy, and SwitchServer gets the new value. IsInTheWay comes first, so
    // the toggle isn't even drawn while the achievements screen is on top.
    if (bool isLocal = context.m_useLocalServer;
        !IsInTheWay<UIAchievementsScreen>() && ImmediateGui::Toggle("Use the local test server", isLocal)) {
        context.SwitchServer(isLocal);
    }
    if (context.LocalServer()) {
        DebugRow row;
        for (auto [label, path] : {std::pair("Complete all", LocalAchievements::kCompleteAllPath),
                                   {"Reset track", LocalAchievements::kResetTrackPath}}) {
            if (row.Button(label)) {
                AskLocalServer(context, path);
            }
        }
    }
    DebugRow folds;
    // The loop runs over a copy of the list. If a press inside DrawTrack brings new data while the
    // loop is running, UpdateData can change the manager's list without upsetting the iteration.
    for (const AchievementsTrack& track : std::vector(context.Manager().GetLocalTrackDataList())) {
        DebugPanel::Foldable(folds, track->AnalyticsName(), [&] { DrawTrack(context, *track); });
    }
}
const DebugPage s_achievements("Achievements", DebugPage::Progress, &DrawAchievements);

// ---- Item leaderboards

/// Returns true if something has changed.
bool DrawMockSettings(DebugItemLeaderboardConfig& config) {
    using enum ItemLeaderboardData::RunState;
    // A week in minutes, 10,080, is the upper limit of both times below.
    constexpr int kWeek = 7 * 24 * 60;
    bool hasChanged = DebugChoice("Initial state", config.m_initialState,
                                  {{"Pending", Pending}, {"Running", Running}, {"Finished", Finished}});
    // The changes are gathered with |= because it evaluates the control each time. With || the
    // later controls would vanish from the draw in which an earlier one changes.
    hasChanged |=
        DebugPanel::DebugIntControls("Minutes to the next state", config.m_minsToNextTransition, 1, kWeek, 10);
    hasChanged |=
        DebugPanel::DebugIntControls("Minutes to the one after", config.m_minsToSecondTransition, 1, kWeek, 600);
    hasChanged |= ImmediateGui::Toggle("The player has an entry", config.m_hasPlayerEntry);
    return hasChanged;
}

void DrawLeaderboards(ItemLeaderboardsContext& context) {
    auto orNone = [](const std::string& id) { return id.empty() ? "none" : id; };
    DebugLine("Board of the events: {0}", orNone(context.GetActiveEventItemLeaderboardID()));
    DebugLine("Board of the challenges: {0}", orNone(context.GetActiveChallengesItemLeaderboardID()));
    // Both the toggle and the mock settings end in Initialise, so neither is offered while the
    // screen is on top.
    if (IsInTheWay<UIItemLeaderboardsScreen>()) {
        return;
    }
    // A change of the toggle leads straight to Initialise, and the mock settings are skipped for
    // that draw. Otherwise they are drawn only while the mock boards are in use, and any change to
    // them initialises the context too.
    if (ImmediateGui::Toggle("Use mock boards", context.m_useMockDataHandler) ||
        (context.m_useMockDataHandler && DrawMockSettings(context.m_debugConfig))) {
        context.Initialise();
    }
}
const DebugPage s_leaderboards("Item Leaderboards", DebugPage::Progress, &DrawLeaderboards);

}  // namespace

}  // namespace gridlane
