// The two sockets of the clubs' manager, and the queues of commands that they fill.
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/clubs/club_screens.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/claim_reward_commands.h"
#include "features/clubs/commands/request_show_war_map_screen_command.h"
#include "features/clubs/commands/war_news_commands.h"
#include "foundation/events/event_router.h"
#include "network/sockets/game_socket_dot_io.h"

namespace gridlane {

namespace {

// Keeps the war map's socket and the leaderboard's socket running, and feeds the queues that do
// their work. Requests and messages are put in a queue as commands, and each frame updates the
// open sockets and then steps every queue. Sockets are opened and closed by commands in the
// important queue, which hand the result back to the manager's two socket fields. Arriving at
// certain screens empties the queues and closes both sockets, while arriving at the map restores a
// lost connection.
void OnWarMapSocketReconnectFail() {
    Route(GameEventCode::ClubEvent_WarMapSocketReconnectFail, ReconnectSocketCommand::FailReason::TIMED_OUT);
}

}  // namespace

// ---- The queues

/// In the order in which each frame steps them.
std::array<CommandQueue*, 5> ClubsManager::Queues() {
    // The important queue is first, so opening and closing sockets is stepped before the work that
    // depends on them. A new queue must be added here, or it is neither stepped nor cleared.
    return {&m_importantCommandQueue, &m_socketProcessingCommandQueue, &m_eventLeaderboardCommandQueue,
            &m_sendMessageCommandQueue, &m_miscellaneousCommandQueue};
}

void ClubsManager::UpdateSocketsAndQueues() {
    // Sockets go before the queues, so a command that a socket adds during its update can be
    // stepped in the same frame. A field without a socket is skipped.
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
    // Checked before the command is added: only a queue that goes from empty to busy asks for the
    // spinner.
    if (!queue.HasCommands()) {
        TryQueueWarMapSpinnerCommand();
    }
    queue.Enqeue(std::move(command));
}

void ClubsManager::TryQueueWarMapSpinnerCommand() {
    // Several queues can become busy at once, but one spinner command serves them all. It is added
    // directly, not through EnqueueCommand, which would come back here.
    if (!m_miscellaneousCommandQueue.HasCommandType<WarMapSpinnerCommand>()) {
        m_miscellaneousCommandQueue.Enqeue(std::make_shared<WarMapSpinnerCommand>());
    }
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
    // Skips EnqueueCommand, so a claim doesn't bring up the war map's spinner.
    m_miscellaneousCommandQueue.Enqeue(std::move(claim));
}

bool ClubsManager::HasWarMapWork() const {
    // The miscellaneous queue is left out because the spinner's own command sits there: counting
    // it would report work when only the spinner is left. Leaderboard commands don't count either.
    return m_socketProcessingCommandQueue.HasCommands() || m_importantCommandQueue.HasCommands() ||
           m_sendMessageCommandQueue.HasCommands();
}

// ---- Entering and leaving the war map

void ClubsManager::OnRequestShowWarMapScreen() {
    // Shares the queue of the map's changes, so it runs after those already waiting.
    // IsRequestShowWarMapScreenInQueue searches this same queue.
    EnqeueClubSocketCommand(std::make_shared<RequestShowWarMapScreenCommand>());
}

void ClubsManager::OnRequestShowWarMapScreenFromDeepLink() {
    EnqeueClubSocketCommand(std::make_shared<RequestShowWarMapScreenCommandFromDeepLink>());
}

bool ClubsManager::IsRequestShowWarMapScreenInQueue() const {
    return m_socketProcessingCommandQueue.HasCommandType<RequestShowWarMapScreenCommand>() ||
           m_socketProcessingCommandQueue.HasCommandType<RequestShowWarMapScreenCommandFromDeepLink>();
}

void ClubsManager::OnScreenHasTransitionedIn(ScreenBase& screen) {
    using namespace club_screens;
    if (Is(&screen, kBootSplash) && IsEntered()) {
        Exit();
    }
    // The list of events is spared while a request to show the map is queued, as clearing the
    // queues would throw that request away.
    if (Is(&screen, kBootSplash) || Is(&screen, kHome) ||
        (Is(&screen, kEventList) && !IsRequestShowWarMapScreenInQueue())) {
        // Must come before LeaveSeason, which queues the commands that close the sockets. Clearing
        // afterwards would drop them and leave the sockets open.
        for (CommandQueue* queue : Queues()) {
            queue->Clear(this);
        }
        LeaveSeason();
    } else if (Is(&screen, kMap)) {
        m_war.SetMapLocked(false);
        StayConnected();
    }
}

void ClubsManager::LeaveSeason() {
    // The season is forgotten at once, but the sockets close only when their commands run, the war
    // map's first.
    m_war.LeaveSeason();
    EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(m_warMapSocket));
    EnqueueImportantCommand(std::make_shared<CloseSocketCommand>(m_eventLeaderboardSocket));
}

void ClubsManager::OnCloseSocketCommandFinish(const ClubSocket& closed) {
    for (ClubSocket* own : {&m_warMapSocket, &m_eventLeaderboardSocket}) {
        // Compares the socket itself, so if a reconnect has put a new one in the field meanwhile,
        // the late end of the old one doesn't wipe it.
        if (own->socket == closed.socket) {
            *own = {};
        }
    }
}

bool ClubsManager::IsReconnecting(const ClubSocketFactory& factory) const {
    // Factories are compared by where they lead, so a leaderboard being opened for one battle
    // doesn't block opening it for another.
    return std::ranges::any_of(m_importantCommandQueue.GetCommandsFromType<ReconnectSocketCommand>(),
                               [&](const auto& queued) { return queued->Factory().LeadsToSameAs(factory); });
}

/// If the same socket is being opened already, the callbacks are dropped.
void ClubsManager::TryQueueReconnectSocketCommand(const ClubSocketFactory& factory, ClubSocket& own,
                                                  std::function<void()> onSuccess, OnFail onFail) {
    if (IsReconnecting(factory)) {
        return;
    }
    // Holds `own` by reference, so it must outlive the command. Both callers pass a field of the
    // manager. The field is set before onSuccess runs, so the callback can already use the new
    // socket.
    auto onConnected = [&own, onSuccess = std::move(onSuccess)](const ClubSocket& socket) {
        own = socket;
        if (onSuccess) {
            onSuccess();
        }
    };
    EnqueueImportantCommand(std::make_shared<ReconnectSocketCommand>(factory, own, onConnected, std::move(onFail)));
}

// ---- The war map's socket

void ClubsManager::ReconnectWarMapSocket() {
    TryQueueReconnectSocketCommand(ClubSocketFactory::ForWarMap(), m_warMapSocket, nullptr,
                                   &OnWarMapSocketReconnectFail);
}

bool ClubsManager::IsConnectedOrConnecting() const {
    // A queued request to show the map counts as connecting. Without that, StayConnected could
    // queue a second opening beside it.
    return m_warMapSocket.IsOpenOrOpening() || IsRequestShowWarMapScreenInQueue() ||
           IsReconnecting(ClubSocketFactory::ForWarMap());
}

void ClubsManager::StayConnected() {
    if (!IsConnectedOrConnecting()) {
        ReconnectWarMapSocket();
    }
}

/// Keeps only the latest report of each battle, so that a game that was minimised for an hour catches up in a moment.
void ClubsManager::EnqueueBalanceOfPower(const ClubEventBalanceOfPowerUpdateMessage& message) {
    // A replaced report keeps its command's place in the queue. If 3 battles send 20 reports each
    // before any is processed, 3 commands remain instead of 60.
    for (const auto& queued :
         m_socketProcessingCommandQueue.GetCommandsFromType<ProcessBalanceOfPowerUpdateCommand>()) {
        if (queued->TryReplace(message)) {
            return;
        }
    }
    EnqeueClubSocketCommand(std::make_shared<ProcessBalanceOfPowerUpdateCommand>(message));
}

void ClubsManager::OnWarMapSocketOpened() {
    m_hasSocketIssueConnectingToServer = false;
    // Numbering starts again with each connection: the next message gets 1, the one after it 2.
    m_sentMessageId = 0;
}

void ClubsManager::SendWebSocketMessage(ClientWebSocketMessageTypes type, Json message) {
    // The number is given when the message is queued, not when it is sent, so it follows the order
    // of the calls.
    CorvexWebSocketMessage<ClientWebSocketMessageTypes, Json> envelope{++m_sentMessageId, type, std::move(message)};
    m_sendMessageCommandQueue.Enqeue(std::make_shared<SendSocketMessage>(Json(envelope).dump()));
}

// ---- The leaderboard's socket

void ClubsManager::OnRequestLeaderboard(GUID eventId) {
    if (std::shared_ptr<ClubEvent> event = m_war.GetClubEvent(eventId)) {
        // Passed as the failure callback only. On success the leaderboard's own event tells the
        // screen.
        auto stopWaiting = [] { Route(UIEventCode::CLubEvent_HideEventDetailLeaderboardLoadingIcon); };
        RequestLeaderboardRefresh(*event, nullptr, stopWaiting);
    }
}

void ClubsManager::RequestLeaderboardRefresh(const ClubEvent& event, std::function<void()> onSuccess, OnFail onFail) {
    // A battle that isn't running has no live leaderboard to follow, so neither callback is
    // called.
    if (!event.IsUnderAttack() || event.HasFinished()) {
        return;
    }
    // The socket already follows this battle, so what is known is announced at once instead of
    // connecting again.
    if (m_eventLeaderboardSocket.IsOpenOrOpening() && m_requestLeaderboardEventId == event.Id()) {
        Route(GameEventCode::Network_ReceivedClubEventLeaderboard, &event);
        return;
    }
    // Set before reconnecting, because ReconnectEventLeaderboardSocket reads the battle from this
    // field. The queue is cleared so that commands left from the previous battle don't run against
    // the new one.
    m_requestLeaderboardEventId = event.Id();
    m_eventLeaderboardCommandQueue.Clear(this);
    ReconnectEventLeaderboardSocket(std::move(onSuccess), std::move(onFail));
}

void ClubsManager::ReconnectEventLeaderboardSocket(std::function<void()> onSuccess, OnFail onFail) {
    // Always takes the battle last asked for, so a caller can restore a lost connection without
    // knowing which battle it was.
    TryQueueReconnectSocketCommand(ClubSocketFactory::ForEventLeaderboard(m_requestLeaderboardEventId),
                                   m_eventLeaderboardSocket, std::move(onSuccess), std::move(onFail));
}

}  // namespace gridlane
