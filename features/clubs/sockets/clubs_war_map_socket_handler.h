// Listens to the war map's socket, and turns its messages into commands.
#pragma once

#include <variant>

#include "features/clubs/commands/process_full_sync_command.h"
#include "features/clubs/sockets/base_clubs_socket_handler.h"

namespace gridlane {

class ReplayMissedMessageCommand;

/// First it waits for the full sync, and keeps the messages that follow until that is applied. From then on it checks
/// that no control message is missing. If one is, it requests that message again, and keeps later ones until it can go
/// on in the right order.
class ClubsWarMapSocketHandler final : public BaseClubsSocketHandler {
public:
    NAMED_ENUM_IN_CLASS(HandlerStateEnum, int, IDLE, WAITING_FOR_FULLSYNC_MESSAGE, FULLSYNC_FAILED,
                        WAITING_FOR_MISSING_MESSAGE, NORMAL)

    using BaseClubsSocketHandler::BaseClubsSocketHandler;

    HandlerStateEnum CurrentState() const { return m_state; }
    bool HasFullSync() const {
        return m_state == HandlerStateEnum::NORMAL || m_state == HandlerStateEnum::WAITING_FOR_MISSING_MESSAGE;
    }
    /// Why the full sync has failed; empty if it hasn't.
    std::optional<ProcessFullSyncCommand::FailReason> FailReason() const { return m_failReason; }

    void OnOpen(IGameSocket& socket) override;
    void OnClose(IGameSocket& socket, const std::string& closeMessage, int closeCode) override;
    void OnError(IGameSocket& socket, const std::string& errorMessage, GameSocketErrorCode errorCode) override;
    void OnPingSuccess(IGameSocket& socket, int pingTimeMS) override;
    void OnPingFail(IGameSocket& socket, int pingTimeMS) override;

private:
    using Frame = MessagingContainer<WarMapWebSocketMessageType>;
    /// Empty if this kind of message has no content, or if the content can't be read.
    using Body = std::variant<std::monostate, std::shared_ptr<FullSync>, SectorNews, ResultsAvailableMessage,
                              ClubEventBalanceOfPowerUpdateMessage>;
    struct Message : Frame {
        Body body;
    };

    void ReadFrame(const std::string& text) override;
    static Body ReadBody(WarMapWebSocketMessageType type, const Json& json);

    void Receive(const Message& message);
    void GoOnWithKeptMessages();
    void NoteClose(int closeCode);
    void ChangeState(HandlerStateEnum state);

    void WaitForFullSync();
    void ReceiveWhileWaitingForFullSync(const Message& message);
    void OnFullSyncFinishSuccess();

    void ReceiveNormally(const Message& message);
    bool RevealsGap(const Message& message) const;
    void NormalProcessMessage(const Message& message);

    void WaitForMissingMessage(int64_t messageId);
    void ReceiveWhileWaitingForMissingMessage(const Message& message);

    HandlerStateEnum m_state = HandlerStateEnum::IDLE;
    bool m_hasClosed = false;  // the game's close can overtake messages from the sockets' thread
    std::optional<ProcessFullSyncCommand::FailReason> m_failReason;
    std::shared_ptr<ProcessFullSyncCommand> m_fullSyncProcessCommand;

    int64_t m_receivedLastControlMessageId = Frame::NULL_MESSAGE_ID;
    int64_t m_missingMessageId = Frame::NULL_MESSAGE_ID;
    std::vector<Message> m_receivedMessagesBuffer;
    std::shared_ptr<ReplayMissedMessageCommand> m_replayMissedMessageCommand;
};

}  // namespace gridlane
