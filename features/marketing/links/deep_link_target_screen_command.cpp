/*
 * Follows a link to a screen or popup by name. The command starts one routine on the manager and
 * reports progress until that routine ends. The routine opens popups directly, sends screens
 * through SwitchTo, and takes the clubs on a longer way, because their rules and the events may
 * first have to come from the server. After each wait it checks again whether the player can still
 * be led away.
 */
#include "features/marketing/links/deep_link_target_screen_command.h"

#include "contracts/events/i_event_mode_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_level_service.h"
#include "contracts/ui/hand_mode.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/assets.h"
#include "engine/program/clock.h"
#include "features/clubs/clubs_manager.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/match_flow/modes/game_mode_manager.h"
#include "foundation/text/letter_case.h"
#include "platform/languages/localisation.h"
#include "player/player_default_user_profile.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

namespace {

constexpr double kSecondsToWaitForClubs = 10;

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

void EnterMode(const std::string& mode) {
    Route(GameEventCode::GameMode_RequestEnterGameMode, Assets::Get<GameModeEnum>(mode));
}

/// The clubs count as open here, because their rules may have to be asked for first.
bool IsOpen(const std::string& screen) {
    if (screen == DeepLinksManager::LADDER_MATCH_SCREEN_NAME) {
        // Reaching the level is enough: if the ladder unlocks at 5, level 5 is open and level 4 is
        // not.
        return Game::Find<IPlayerLevelService>()->Level() >=
               Game::PlayerDefaultUserProfile()->DefaultUserProfile().LadderUnlockRQ();
    }
    // Any screen other than the events and the ladder counts as open.
    return screen != DeepLinksManager::PICK_EVENT_MATCH_SCREEN_NAME ||
           Game::Find<IEventModeManager>()->HasUnlockedEvents();
}

/// Tells the player when a feature is still locked: a button that does nothing would leave them guessing.
bool IsOpenOrTell(bool isOpen) {
    if (!isOpen) {
        Screens().ShowMessage(Localisation::Localise("OBJECTIVES_FEATURE_LOCKED"));
    }
    return isOpen;
}

/// False where a link would disturb the player, or lead nowhere.
bool MayLeadTo(const std::string& screen, const DeepLinksManager& manager) {
    Ref<ScreenBase> top = Screens().TopScreen();
    // Being on the target already also ends the link. The test for a top screen has to come first,
    // since its name is read next. An open popup only matters while the manager still enforces
    // that check.
    return top && top->Owner().Name() != screen && manager.MayOpenScreen(screen) &&
           !Game::Find<ITutorialManager>()->ActiveScreenTutorialOverlay() &&
           !(manager.IsPopupCheckEnforced() && Screens().IsPopupOpen());
}

void SwitchTo(const std::string& screen) {
    // Locked features stop here, after the player has been told, so none of the requests below is
    // sent for them.
    if (!IsOpenOrTell(IsOpen(screen))) {
        return;
    }
    if (screen == DeepLinksManager::PICK_EVENT_MATCH_SCREEN_NAME) {
        Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
    } else if (screen == DeepLinksManager::LADDER_MATCH_SCREEN_NAME) {
        EnterMode("LadderMode");
    } else if (screen == DeepLinksManager::STORE_SCREEN_NAME) {
        Route(GameEventCode::Store_RequestStoreScreen);
    } else {
        // The garage needs a mode as its parameter, and is then switched to the player's own cars.
        // Other screens get an empty parameter.
        bool isGarage = screen == DeepLinksManager::GARAGE_SCREEN_NAME;
        Screens().ShowScreen(screen, isGarage ? Param(PickPlayerDeckMode::CardManagement) : Param());
        if (isGarage) {
            Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
        }
        // Makes the back key lead home from the linked screen, wherever the player came from. Home
        // itself is left out, or it would become its own previous screen.
        if (Ref<ScreenBase> home = Screens().Get<UIHomeScreen>(); Screens().TopScreen() != home) {
            Screens().TopScreen()->SetPrevScreen(home);
        }
    }
}

/// The request for the clubs' rules fails silently, so the player is told here.
Routine LearnClubsRules() {
    Reply sync = Game::ClubsManager()->SyncFactions();
    double giveUpTime = Clock::RealTime() + kSecondsToWaitForClubs;
    // Waits for the reply or the time limit, whichever comes first: a request begun at second 100
    // is given up once the clock passes 110.
    AWAIT(Until([&] { return !sync.IsPending() || Clock::RealTime() > giveUpTime; }));
    // Asks for the rules themselves, not the reply, so a failure and a timeout are treated alike.
    if (!Game::ClubsManager()->KnowsRules()) {
        Screens().ShowMessage(Localisation::Localise("CLUB_EVENTS_SOCKET_GENERAL_ERROR"));
    }
}

Routine EnterClubs() {
    Ref<IPlayerLevelService> player = Game::Find<IPlayerLevelService>();
    // The rules have to be known by now; Follow only comes here when they are.
    if (!IsOpenOrTell(Game::ClubsManager()->CanPlayClubs(player->Level(), player->EloScore()))) {
        co_return;
    }
    Ref<ScreenBase> origin = Screens().TopScreen();
    Reply sync = Game::Find<IEventModeManager>()->SyncEvents();
    AWAIT(sync);
    // The player may have gone elsewhere during the sync, and is then left there. A failed sync
    // also ends the link, without a message.
    if (!sync || Screens().TopScreen() != origin) {
        co_return;
    }
    if (Game::ClubsManager()->War().HasJoinedFaction()) {
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreenFromDeepLink);
    } else {
        EnterMode(ClubsManager::kGameMode);  // the player chooses a faction there first
    }
}

// The target is taken by value, so the routine has its own copy throughout its waits.
Routine Follow(Ref<DeepLinksManager> manager, std::string target) {
    if (manager->MayOpenPopup(target)) {
        // A popup never opens over another one, even when the manager no longer enforces its popup
        // check.
        if (Screens().TopScreen() && !Screens().IsPopupOpen()) {
            Screens().OpenPopup(target);
        }
        co_return;
    }
    bool isToClubs = target == DeepLinksManager::CLUBS_MAP_SCREEN_NAME;
    // Checks before asking the server, so that a link that would lead nowhere causes no request
    // and no error message.
    if (isToClubs && !Game::ClubsManager()->KnowsRules() && MayLeadTo(target, *manager)) {
        AWAIT(LearnClubsRules());
    }
    // Checked again because the wait above gives the player time to open a popup or change
    // screens.
    if (!MayLeadTo(target, *manager)) {
        co_return;
    }
    if (!isToClubs) {
        SwitchTo(target);
    } else if (Game::ClubsManager()->KnowsRules()) {
        AWAIT(EnterClubs());
    }
}

}  // namespace

bool DeepLinkTargetScreenCommand::LeadsToLock(const std::string& url) {
    DeepLinkData link;
    link.SetupFromCrossPromo(url);
    return ToLower(link.OpCode()) == DeepLinksManager::TARGET_SCREEN_QUERY_OP_NAME && !IsOpen(link.Value());
}

Command::ExecuteResult DeepLinkTargetScreenCommand::Execute(DeepLinksManager* manager) {
    // Execute is called again while it returns PROCESSING, and only the first call may start the
    // routine.
    if (!std::exchange(m_hasBegun, true)) {
        m_following = manager->StartRoutine(Follow(manager, m_targetScreenName));
    }
    return m_following.IsRunning() ? ExecuteResult::PROCESSING : ExecuteResult::FINISHED;
}

}  // namespace gridlane
