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
#include "features/match_flow/modes/game_mode_manager.h"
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

/// Tells the player when a feature is still locked: a button that does nothing would leave them guessing.
bool IsOpenOrTell(bool isOpen) {
    if (!isOpen) {
        Screens().OpenPopup("MessagePopup", Localisation::Localise("OBJECTIVES_FEATURE_LOCKED"));
    }
    return isOpen;
}

Routine EnterClubsOnceEventsAreKnown() {
    Ref<ScreenBase> origin = Screens().TopScreen();
    Route(GameEventCode::Events_RequestEventsSync);
    Ref<IEventModeManager> events = Game::Find<IEventModeManager>();
    AWAIT(Until([&] { return !events->NetworkEventsSyncRequested(); }));
    if (!events->NetworkEventsSyncReceived() || Screens().TopScreen() != origin) {
        co_return;
    }
    if (Game::ClubsManager()->HasJoinedFaction()) {
        Route(UIEventCode::ClubEvent_RequestShowWarMapScreenFromDeepLink);
    } else {
        EnterMode(ClubsManager::kGameMode);  // the player chooses a faction there first
    }
}

}  // namespace

Command::ExecuteResult DeepLinkTargetScreenCommand::Execute(DeepLinksManager* manager) {
    if (m_state == State::START) {
        ListenToClubs();
        m_state = m_targetScreenName.empty() ? State::FINISH : State::SWITCH_TO_SCREEN;
    } else if (m_state == State::SWITCH_TO_SCREEN) {
        m_state = Follow(*manager);
    } else if (Clock::RealTime() > m_giveUpTime) {
        GiveUpWaitingForClubs();
    }
    if (m_state != State::FINISH) {
        return ExecuteResult::PROCESSING;
    }
    m_routerSubs.clear();
    return ExecuteResult::FINISHED;
}

void DeepLinkTargetScreenCommand::ListenToClubs() {
    using Self = DeepLinkTargetScreenCommand;
    auto listen = [this](std::vector<EnumValue> codes, auto handler) {
        m_routerSubs.push_back(EventRouter::Global().Subscribe(this, std::move(codes), handler));
    };
    listen({GameEventCode::ClubEvent_SocketClosedError}, &Self::OnSocketClosed);
    listen({GameEventCode::ClubEvent_SocketGeneralError}, &Self::OnSocketError);
    listen({GameEventCode::ClubEvent_SeasonEnded}, &Self::OnSeasonEnded);
    listen({GameEventCode::ClubEvent_UpdatedClubEventConfig}, &Self::OnClubConfig);
    listen({GameEventCode::Network_FactionSyncComplete}, &Self::GiveUpWaitingForClubs);
    listen({GameEventCode::ClubEvent_WarMapSocketReconnectFail, UIEventCode::ClubEvent_RequestShowWarMapScreen_Success,
            UIEventCode::ClubEvent_RequestShowWarMapScreen_Fail},
           &Self::OnClubsEnded);
}

DeepLinkTargetScreenCommand::State DeepLinkTargetScreenCommand::Follow(DeepLinksManager& manager) {
    Ref<ScreenBase> top = Screens().TopScreen();
    if (!top) {
        return State::FINISH;
    }
    if (manager.MayOpenPopup(m_targetScreenName)) {
        if (!Screens().IsPopupOpen()) {
            Screens().OpenPopup(m_targetScreenName);
        }
        return State::FINISH;
    }
    bool isAccessible =
        manager.MayOpenScreen(m_targetScreenName) && !Game::Find<ITutorialManager>()->ActiveScreenTutorialOverlay();
    bool isHeldBack = manager.IsPopupCheckEnforced() && Screens().IsPopupOpen();
    if (!isAccessible || isHeldBack || top->Owner().Name() == m_targetScreenName) {
        return State::FINISH;
    }
    if (m_targetScreenName == DeepLinksManager::CLUBS_MAP_SCREEN_NAME) {
        return GoToClubs(manager);
    }
    SwitchScreen();
    return State::FINISH;
}

void DeepLinkTargetScreenCommand::SwitchScreen() {
    if (m_targetScreenName == DeepLinksManager::PICK_EVENT_MATCH_SCREEN_NAME) {
        if (IsOpenOrTell(Game::Find<IEventModeManager>()->HasUnlockedEvents())) {
            Route(GameEventCode::MultiPlayerMode_RequestShowModeSelectScreen);
        }
    } else if (m_targetScreenName == DeepLinksManager::LADDER_MATCH_SCREEN_NAME) {
        int needed = Game::PlayerDefaultUserProfile()->DefaultUserProfile().LadderUnlockRQ();
        if (IsOpenOrTell(Game::Find<IPlayerLevelService>()->Level() >= needed)) {
            EnterMode("LadderMode");
        }
    } else if (m_targetScreenName == DeepLinksManager::STORE_SCREEN_NAME) {
        Route(GameEventCode::Store_RequestStoreScreen);
    } else {
        bool isGarage = m_targetScreenName == DeepLinksManager::GARAGE_SCREEN_NAME;
        Screens().ShowScreen(m_targetScreenName, isGarage ? Param(PickPlayerDeckMode::CardManagement) : Param());
        if (isGarage) {
            Route(UIEventCode::CardFilterQuery_SwitchToMyCars, Localisation::Localise("BOTTOM_BAR_MY_CARS"));
        }
        if (Ref<ScreenBase> home = Screens().GetScreen("HomeScreen"); Screens().TopScreen() != home) {
            Screens().TopScreen()->SetPrevScreen(home);
        }
    }
}

DeepLinkTargetScreenCommand::State DeepLinkTargetScreenCommand::GoToClubs(DeepLinksManager& manager) {
    Ref<ClubsManager> clubs = Game::ClubsManager();
    if (!clubs->Config()) {
        Route(GameEventCode::Network_RequestFactionSync);
        m_giveUpTime = Clock::RealTime() + kSecondsToWaitForClubs;
        return State::WAIT_FOR_CLUBS_SCREEN_SWITCH;
    }
    Ref<IPlayerLevelService> player = Game::Find<IPlayerLevelService>();
    if (IsOpenOrTell(clubs->CanPlayClubs(player->Level(), player->EloScore()))) {
        manager.StartRoutine(EnterClubsOnceEventsAreKnown());
    }
    return State::FINISH;
}

void DeepLinkTargetScreenCommand::OnClubConfig(const Param& config) {
    if (m_state == State::WAIT_FOR_CLUBS_SCREEN_SWITCH) {
        m_state = config ? State::SWITCH_TO_SCREEN : State::FINISH;
    }
}

/// The request for the clubs' configuration fails silently, so the player is told here.
void DeepLinkTargetScreenCommand::GiveUpWaitingForClubs() {
    if (m_state == State::WAIT_FOR_CLUBS_SCREEN_SWITCH && !Game::ClubsManager()->Config()) {
        Screens().OpenPopup("MessagePopup", Localisation::Localise("CLUB_EVENTS_SOCKET_GENERAL_ERROR"));
        m_state = State::FINISH;
    }
}

void DeepLinkTargetScreenCommand::FailWith(std::string_view messageKey) {
    Screens().OpenPopup("MessagePopup", Localisation::Localise(messageKey), nullptr, [] { Screens().SwitchBack(); });
    m_state = State::FINISH;
}

}  // namespace gridlane
