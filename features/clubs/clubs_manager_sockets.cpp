// The clubs manager's two sockets, and the queues of commands that they fill.
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/claim_reward_commands.h"
#include "features/clubs/commands/request_show_war_map_screen_command.h"
#include "foundation/events/event_router.h"
#include "network/sockets/game_socket_dot_io.h"

namespace gridlane {

namespace {

bool IsBeingOpened(const ClubSocketFactory& factory, const CommandQueue& queue) {
    return std::ranges::any_of(queue.GetCommandsFromType<ReconnectSocketCommand>(),
                               [&](const auto& command) { return command->Factory().LeadsToSameAs(factory); });
}

}  // namespace

// ---- The queues

/// In the order in which they are stepped.
std::array<CommandQueue*, 5> ClubsManager::Queues() {
    return {&m_importantCommandQueue, &m_socketProcessingCommandQueue, &m_eventLeaderboardCommandQueue,
            &m_sendMessageCommandQueue, &m_miscellaneousCommandQueue};
}

void ClubsManager::UpdateSocketsAndQueues() {
    for (const ClubSocket* open : {&m_warMapSocket, &m_eventLeaderboardSocket}) {
        if (open->socket) {
            open->socket->Update(Clock::FrameTime());
        }
    }
    for (CommandQueue* queue : Queues()) {
        queue->Update(this);
    }
}

void ClubsManager::EnqueueCommand(CommandQueue& queue, std::shared_ptr<ClubSocketCommand> command) {
    if (!queue.HasCommands() && !m_miscellaneousCommandQueue.HasCommandType<WarMapSpinnerCommand>()) {
        m_miscellaneousCommandQueue.Enqeue(std::make_shared<WarMapSpinnerCommand>());
    }
    queue.Enqeue(std::move(command));
}

void ClubsManager::EnqeueClubSocketCommand(std::shared_ptr<ClubSocketCommand> command) {
    EnqueueCommand(m_socketProcessingCommandQueue, std::move(command));
}

void ClubsManager::EnqueueImportantCommand(std::shared_ptr<ClubSocketCommand> command) {
    EnqueueCommand(m_importantCommandQueue, std::move(command));
}

void ClubsManager::EnqueueEventLeaderboardCommand(std::shared_ptr<ClubSocketCommand> command) {
    EnqueueCommand(m_eventLeaderboardCommandQueue, std::move(command));
}

void ClubsManager::EnqueueClaim(std::shared_ptr<ClaimRewardCommand> claim) {
    m_miscellaneousCommandQueue.Enqeue(std::move(claim));
}

bool ClubsManager::HasWarMapWork() const {
    return m_socketProcessingCommandQueue.HasCommands() || m_importantCommandQueue.HasCommands() ||
           m_sendMessageCommandQueue.HasCommands();
}

// ---- Coming and going

void ClubsManager::OnRequestShowWarMapScreen(EnumValue code, const Param&) {
    using From = RequestShowWarMapScreenCommand::From;
    EnqeueClubSocketCommand(std::make_shared<RequestShowWarMapScreenCommand>(
        code == UIEventCode::ClubEvent_RequestShowWarMapScreen ? From::Clubs : From::DeepLink));
}

bool ClubsManager::IsRequestShowWarMapScreenInQueue() const {
    return m_socketProcessingCommandQueue.HasCommandType<RequestShowWarMapScreenCommand>();
}

void ClubsManager::OnScreenHasTransitionedIn(const Param& parameter) {
    using namespace club_screens;
    const auto* screen = parameter.As<ScreenBase>();
    if (Is(screen, kBootSplash) || Is(screen, kHome) ||
        (Is(screen, kEventList) && !IsRequestShowWarMapScreenInQueue())) {
        for (CommandQueue* queue : Queues()) {
            queue->Clear(this);
        }
        LeaveSeason();
    } else if (Is(screen, kMap)) {
        m_globalLock = false;
        if (!m_warMapSocket.IsOpenOrOpening() && !IsRequestShowWarMapScreenInQueue()) {
            ReconnectWarMapSocket();
        }
    }
}

void ClubsManager::LeaveSeason() {
    m_active_season.reset();
    EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(m_warMapSocket));
    EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(m_eventLeaderboardSocket));
}

void ClubsManager::OnCloseSocketCommandFinish(const ClubSocket& closed) {
    for (ClubSocket* own : {&m_warMapSocket, &m_eventLeaderboardSocket}) {
        if (own->socket == closed.socket) {
            *own = {};
        }
    }
}

// ---- The war map's socket

void ClubsManager::ReconnectWarMapSocket() {
    ClubSocketFactory factory = ClubSocketFactory::ForWarMap();
    if (!IsBeingOpened(factory, m_importantCommandQueue)) {
        EnqueueImportantCommand(std::make_shared<ReconnectSocketCommand>(
            factory, m_warMapSocket, [this](const ClubSocket& socket) { SetWarMapSocket(socket); },
            [](auto reason) { Route(GameEventCode::ClubEvent_WarMapSocketReconnectFail, reason); }));
    }
}

void ClubsManager::OnWarMapSocketOpened() {
    m_hasSocketIssueConnectingToServer = false;
    m_sentMessageId = 0;
}

void ClubsManager::SendWebSocketMessage(ClientWebSocketMessageTypes type, Json message) {
    CorvexWebSocketMessage<ClientWebSocketMessageTypes, Json> envelope{++m_sentMessageId, type, std::move(message)};
    m_sendMessageCommandQueue.Enqeue(std::make_shared<SendSocketMessage>(Json(envelope).dump()));
}

// ---- The leaderboard's socket

void ClubsManager::OnRequestLeaderboard(const Param& eventId) {
    if (std::shared_ptr<ClubEvent> event = GetClubEvent(eventId.ValueOr(GUID::Invalid))) {
        RequestLeaderboardRefresh(*event);
    }
}

void ClubsManager::RequestLeaderboardRefresh(const ClubEvent& event, std::function<void()> onSuccess, OnFail onFail) {
    if (!event.IsUnderAttack() || event.HasFinished()) {
        return;
    }
    if (m_eventLeaderboardSocket.IsOpenOrOpening() && m_requestLeaderboardEventId == event.Id()) {
        Route(GameEventCode::Network_ReceivedClubEventLeaderboard, &event);
        return;
    }
    m_requestLeaderboardEventId = event.Id();
    m_eventLeaderboardCommandQueue.Clear(this);
    ReconnectEventLeaderboardSocket(std::move(onSuccess), std::move(onFail));
}

void ClubsManager::ReconnectEventLeaderboardSocket(std::function<void()> onSuccess, OnFail onFail) {
    ClubSocketFactory factory = ClubSocketFactory::ForEventLeaderboard(m_requestLeaderboardEventId);
    if (IsBeingOpened(factory, m_importantCommandQueue)) {
        return;
    }
    auto onConnected = [this, onSuccess = std::move(onSuccess)](const ClubSocket& socket) {
        m_eventLeaderboardSocket = socket;
        if (onSuccess) {
            onSuccess();
        }
    };
    auto onFailed = [onFail = std::move(onFail)](auto) {
        if (onFail) {
            onFail();
        }
    };
    EnqueueImportantCommand(
        std::make_shared<ReconnectSocketCommand>(factory, m_eventLeaderboardSocket, onConnected, onFailed));
}

}  // namespace gridlane
