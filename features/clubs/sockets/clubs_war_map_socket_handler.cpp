/*
 * Turns the callbacks of the war map's socket into commands for the clubs manager. Frames are read
 * on the sockets' thread, and HandOver carries the result to the main thread, where the handler's
 * state is read and changed. Opening the socket starts the wait for a full sync; once it is
 * applied, kept messages are replayed and the state is NORMAL. From then on each message names the
 * control message before it, and a mismatch starts a wait for the missing one. State changes go
 * through ChangeState, which also cleans up after such a wait.
 */
#include "features/clubs/sockets/clubs_war_map_socket_handler.h"

#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/clubs/clubs_manager.h"
#include "features/clubs/commands/claim_reward_commands.h"
#include "features/clubs/commands/connection_commands.h"
#include "features/clubs/commands/war_news_commands.h"

namespace gridlane {

namespace {

constexpr int kNormalClosure = 1000;
// WebSocket's code for a close frame that carried no status. Like 1000, it counts as an orderly
// end and not as a lost connection.
constexpr int kNoStatus = 1005;

using Type = WarMapWebSocketMessageType;
using enum ClubsWarMapSocketHandler::HandlerStateEnum;

}  // namespace

// ---- On the sockets' thread

void ClubsWarMapSocketHandler::OnOpen(IGameSocket&) {
    HandOver([this] {
        // The close may have been noted before this runs. Without the check, the handler would
        // wait for a full sync that a closed socket can't deliver.
        if (!m_hasClosed) {
            m_clubsManager->OnWarMapSocketOpened();
            WaitForFullSync();
        }
    });
}

void ClubsWarMapSocketHandler::OnClose(IGameSocket&, const std::string&, int closeCode) {
    HandOver([this, closeCode] { NoteClose(closeCode); });
}

void ClubsWarMapSocketHandler::OnError(IGameSocket&, const std::string&, GameSocketErrorCode errorCode) {
    HandOver([this, errorCode] {
        if (errorCode == GameSocketErrorCode::ISSUE_CONNECTING_TO_SERVER) {
            m_clubsManager->NoteConnectionIssue();
            // If a missing message was being awaited, this also cancels its request and drops the
            // kept messages. A general error, below, leaves the state as it is and only routes an
            // event.
            ChangeState(IDLE);
        } else if (errorCode == GameSocketErrorCode::GENERAL_ERROR) {
            m_clubsManager->EnqeueClubSocketCommand(
                std::make_shared<RouteSocketCommand>(GameEventCode::ClubEvent_SocketGeneralError));
        }
    });
}

void ClubsWarMapSocketHandler::OnPingSuccess(IGameSocket&, int pingTimeMS) {
    HandOver([this, pingTimeMS] { m_clubsManager->m_currentWarMapPingMS = pingTimeMS; });
}

void ClubsWarMapSocketHandler::OnPingFail(IGameSocket&, int) {
    HandOver([this] {
        // A socket that has closed isn't replaced from here, and a failed ping doesn't interrupt
        // the wait for the full sync. In the other states it leads to a new connection.
        if (!m_hasClosed && m_state != WAITING_FOR_FULLSYNC_MESSAGE) {
            m_clubsManager->ReconnectWarMapSocket();
        }
    });
}

void ClubsWarMapSocketHandler::ReadFrame(const std::string& text) {
    Message message{Frame::CreateMessagingContainer(text), {}};
    try {
        // The JSON is moved out of the message, so a message that is handed over, copied or kept
        // carries only its finished body.
        message.body = ReadBody(message.messageType, std::exchange(message.messageJToken, nullptr));
    } catch (const std::exception& error) {  // it still counts as received
        // The body stays empty but the ids survive, so the chain can move on. If unreadable
        // message 7 were dropped instead, message 8, which names 7 as its predecessor, would look
        // like the sign of a gap, and 7 would be requested again.
        Log::Warning(fmt::format("A message of the war map can't be read: {}", error.what()));
    }
    HandOver([this, message = std::move(message)] { Receive(message); });
}

// Picks the body's type by the kind of message, and NormalProcessMessage relies on this pairing.
// Kinds without a case get an empty body; CurrentFactionSeasonChanged is one that is recognised by
// its type alone.
ClubsWarMapSocketHandler::Body ClubsWarMapSocketHandler::ReadBody(Type type, const Json& json) {
    switch (type) {
        case Type::FullSync:
            return FullSync::Read(json);
        case Type::EventSpawned:
        case Type::EventStarted:
        case Type::EventEnded:
            return SectorNews::Read(json);
        case Type::EventResultsAvailable:
        case Type::SeasonResultsAvailable:
            return json.get<ResultsAvailableMessage>();
        case Type::BalanceOfPowerUpdate:
            return json.get<ClubEventBalanceOfPowerUpdateMessage>();
        default:
            return {};
    }
}

// ---- On the main thread

void ClubsWarMapSocketHandler::Receive(const Message& message) {
    // In IDLE and FULLSYNC_FAILED a message is dropped. The state is looked up anew for each
    // message, because one message can change how the next must be treated.
    if (m_state == WAITING_FOR_FULLSYNC_MESSAGE) {
        ReceiveWhileWaitingForFullSync(message);
    } else if (m_state == WAITING_FOR_MISSING_MESSAGE) {
        ReceiveWhileWaitingForMissingMessage(message);
    } else if (m_state == NORMAL) {
        ReceiveNormally(message);
    }
}

void ClubsWarMapSocketHandler::GoOnWithKeptMessages() {
    // The kept messages are taken out first for two reasons: ChangeState clears the buffer when it
    // leaves the wait for a missing message, and Receive may fill the buffer again during the loop
    // if it finds another gap.
    std::vector<Message> kept = std::exchange(m_receivedMessagesBuffer, {});
    ChangeState(NORMAL);
    for (const Message& message : kept) {
        Receive(message);
    }
}

void ClubsWarMapSocketHandler::NoteClose(int closeCode) {
    // Set before anything else, so that an OnOpen that is handed over earlier but runs later does
    // nothing.
    m_hasClosed = true;
    bool isLost = closeCode != kNormalClosure && closeCode != kNoStatus;
    if (isLost && !m_clubsManager->HasWarMapSocketBeenCreatedAndConnected()) {
        m_clubsManager->NoteConnectionIssue();
    }
    // If the connection was still being opened, the command that opens it reports the failure, once all attempts have
    // failed.
    if (isLost && m_clubsManager->WarMapSocket().handler.get() == this) {
        m_clubsManager->EnqeueClubSocketCommand(
            std::make_shared<RouteSocketCommand>(GameEventCode::ClubEvent_SocketClosedError));
    }
    if (m_state == WAITING_FOR_FULLSYNC_MESSAGE) {
        // The full sync can't arrive on this socket any more, so the command that waits for it has
        // to be told.
        m_fullSyncProcessCommand->GiveUp(ProcessFullSyncCommand::FailReason::TIMED_OUT);
    }
    if (m_state != FULLSYNC_FAILED) {  // a request for the map may still have to see this state
        ChangeState(IDLE);
    }
}

void ClubsWarMapSocketHandler::ChangeState(HandlerStateEnum state) {
    // Leaving the wait for a missing message ends all that belongs to it: the replay command, the
    // queue of messages to send and the kept messages. A caller that still needs those must move
    // them out first, as GoOnWithKeptMessages does.
    if (std::exchange(m_state, state) == WAITING_FOR_MISSING_MESSAGE) {
        std::exchange(m_replayMissedMessageCommand, nullptr)->Cancel(*m_clubsManager);
        m_clubsManager->ClearSendMessageQueue();
        m_receivedMessagesBuffer.clear();
    }
}

// ---- The full sync

void ClubsWarMapSocketHandler::WaitForFullSync() {
    ChangeState(WAITING_FOR_FULLSYNC_MESSAGE);
    // The callback can run after the handler is gone, so it checks a weak pointer before it
    // touches any member. A shared pointer would form a cycle, since the handler holds the
    // command. The handler itself must be owned by a shared pointer for this to work.
    m_fullSyncProcessCommand = std::make_shared<ProcessFullSyncCommand>(
        [this, watched = weak_from_this()](std::optional<ProcessFullSyncCommand::FailReason> failure) {
            if (watched.expired()) {
                return;
            }
            // A success stores an empty reason, which wipes that of an earlier failure.
            m_failReason = failure;
            if (failure) {
                ChangeState(FULLSYNC_FAILED);
            } else {
                OnFullSyncFinishSuccess();
            }
        });
    m_clubsManager->EnqueueImportantCommand(m_fullSyncProcessCommand);
}

void ClubsWarMapSocketHandler::ReceiveWhileWaitingForFullSync(const Message& message) {
    if (const auto* sync = std::get_if<std::shared_ptr<FullSync>>(&message.body)) {
        m_fullSyncProcessCommand->SetMessage(*sync);
        // What came before the sync is dropped, and what comes after it is kept until the command
        // has finished. If A, the sync and B arrive in turn, only B is replayed.
        m_receivedMessagesBuffer.clear();
    } else if (message.messageType == Type::FullSync) {
        // The type says full sync but the body is something else, so reading it has failed.
        m_fullSyncProcessCommand->GiveUp(ProcessFullSyncCommand::FailReason::DESERIALISATION_ISSUE);
    } else {
        m_receivedMessagesBuffer.push_back(message);  // it can't be requested again, since the chain hasn't begun
    }
}

void ClubsWarMapSocketHandler::OnFullSyncFinishSuccess() {
    m_clubsManager->EnqeueClubSocketCommand(std::make_shared<RouteSocketCommand>(
        UIEventCode::ClubEvent_RefreshUIClubsMapScreen, m_clubsManager->War().WarMap()));
    // After a lost connection, the server announces only the results that come later. A request for the map claims the
    // others itself.
    if (!m_clubsManager->IsRequestShowWarMapScreenInQueue()) {
        for (const std::shared_ptr<ClaimRewardCommand>& claim :
             ClaimRewardCommand::ForAllWaiting(m_clubsManager->War())) {
            m_clubsManager->EnqueueClaim(claim);
        }
    }
    // Comes last, so that commands from kept messages are enqueued after the refresh of the
    // screen. The first control message among them starts the chain.
    GoOnWithKeptMessages();
}

// ---- The chain of control messages

void ClubsWarMapSocketHandler::ReceiveNormally(const Message& message) {
    if (RevealsGap(message)) {
        WaitForMissingMessage(message.lastControlMessageId);
        // The message that reveals the gap isn't processed yet, as that would put it ahead of the
        // missing one. The waiting branch decides whether to keep it.
        ReceiveWhileWaitingForMissingMessage(message);
        return;
    }
    // Other messages mustn't move the chain, or the next control message would name a predecessor
    // that doesn't match.
    if (message.IsControlMessage()) {
        m_receivedLastControlMessageId = message.messageId;
    }
    NormalProcessMessage(message);
}

bool ClubsWarMapSocketHandler::RevealsGap(const Message& message) const {
    // No gap is seen if the message names no predecessor, or if no control message has been
    // received since the chain was reset. Otherwise the ids must match: after 41, a message that
    // names 41 fits, while one that names 42 shows that 42 is missing.
    return message.lastControlMessageId > 0 && m_receivedLastControlMessageId != Frame::NULL_MESSAGE_ID &&
           message.lastControlMessageId != m_receivedLastControlMessageId;
}

// A message whose body couldn't be read matches no branch and has no effect. The plain news branch
// can only be EventEnded, and the plain results branch only SeasonResultsAvailable, because
// ReadBody fills these bodies for no other types.
void ClubsWarMapSocketHandler::NormalProcessMessage(const Message& message) {
    ClubsManager& manager = *m_clubsManager;
    const auto* news = std::get_if<SectorNews>(&message.body);
    const auto* results = std::get_if<ResultsAvailableMessage>(&message.body);
    if (news && message.messageType == Type::EventSpawned) {
        manager.EnqeueClubSocketCommand(std::make_shared<ProcessEventSpawnedMessageCommand>(*news));
    } else if (news && message.messageType == Type::EventStarted) {
        manager.EnqeueClubSocketCommand(std::make_shared<ProcessEventStartedMessageCommand>(*news));
    } else if (news) {
        manager.EnqeueClubSocketCommand(std::make_shared<ProcessEventEndedMessageCommand>(*news));
    } else if (results && message.messageType == Type::EventResultsAvailable) {
        manager.EnqueueClaim(std::make_shared<ClaimEndOfEventRewardCommand>(results->Id));
    } else if (results) {
        manager.EnqueueClaim(std::make_shared<ClaimEndOfSeasonRewardCommand>(
            results->Id, ClaimEndOfSeasonRewardCommand::Then::EndSeason));
    } else if (const auto* balance = std::get_if<ClubEventBalanceOfPowerUpdateMessage>(&message.body)) {
        manager.EnqueueBalanceOfPower(*balance);
    } else if (message.messageType == Type::CurrentFactionSeasonChanged) {
        manager.EnqeueClubSocketCommand(std::make_shared<EndOfSeasonCommand>());
    }
}

void ClubsWarMapSocketHandler::WaitForMissingMessage(int64_t messageId) {
    ChangeState(WAITING_FOR_MISSING_MESSAGE);
    m_missingMessageId = messageId;
    // Only the direct predecessor is requested. If 5 was the last and 8 names 7, then 7 is
    // requested; once it arrives and names 6, that is requested next, while 7 and 8 are kept
    // again.
    m_replayMissedMessageCommand = std::make_shared<ReplayMissedMessageCommand>(messageId);
    m_clubsManager->EnqueueImportantCommand(m_replayMissedMessageCommand);
}

void ClubsWarMapSocketHandler::ReceiveWhileWaitingForMissingMessage(const Message& message) {
    // Older than the one requested. If it is needed after all, the replayed message will name it
    // as its predecessor.
    if (message.messageId < m_missingMessageId) {
        return;
    }
    if (message.messageId == m_missingMessageId) {
        // If two in a row were missed, this one reveals the next gap.
        m_receivedMessagesBuffer.insert(m_receivedMessagesBuffer.begin(), message);
        GoOnWithKeptMessages();
    } else if (const auto* sync = std::get_if<std::shared_ptr<FullSync>>(&message.body)) {
        // A new full sync makes the gap irrelevant: the request is cancelled and the kept messages
        // are dropped. The chain restarts with the next control message. The command gets no
        // callback, since the state is NORMAL already.
        ChangeState(NORMAL);
        m_receivedLastControlMessageId = Frame::NULL_MESSAGE_ID;
        auto command = std::make_shared<ProcessFullSyncCommand>(nullptr);
        command->SetMessage(*sync);
        m_clubsManager->EnqueueImportantCommand(command);
    } else if (message.messageType == Type::BalanceOfPowerUpdate) {
        NormalProcessMessage(message);
    } else if (message.IsControlMessage()) {
        m_receivedMessagesBuffer.push_back(message);
    }
}

}  // namespace gridlane
