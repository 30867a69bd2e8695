// What happens on the war map, each as the command that brings it into the game's copy and tells the screens.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

/// News of another season, and of a place that the map doesn't have, change nothing.
class SectorNewsCommand : public ClubSocketCommand {
public:
    explicit SectorNewsCommand(SectorNews news) : m_news(std::move(news)) {}
    const GUID& EventId() const { return m_news.clubEvent->Id(); }
    ExecuteResult Execute(ClubsManager& manager) final;

protected:
    virtual void Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) = 0;

    SectorNews m_news;
};

/// A sector gets a new event, and with it perhaps a new owner.
class ProcessEventSpawnedMessageCommand final : public SectorNewsCommand {
public:
    using SectorNewsCommand::SectorNewsCommand;

private:
    void Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) override;
};

class ProcessEventStartedMessageCommand final : public SectorNewsCommand {
public:
    using SectorNewsCommand::SectorNewsCommand;

private:
    void Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) override;
};

/// By the server's word, or because the game's own countdown has run out.
class ProcessEventEndedMessageCommand final : public SectorNewsCommand {
public:
    using SectorNewsCommand::SectorNewsCommand;

private:
    void Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) override;
};

class ProcessBalanceOfPowerUpdateCommand final : public ClubSocketCommand {
public:
    explicit ProcessBalanceOfPowerUpdateCommand(ClubEventBalanceOfPowerUpdateMessage message)
        : m_message(std::move(message)) {}
    /// False for a later report of another battle.
    bool TryReplace(const ClubEventBalanceOfPowerUpdateMessage& later);
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    ClubEventBalanceOfPowerUpdateMessage m_message;
};

/// Waits until the player is on the map or before a battle's reward, so that it never breaks into a match.
class EndOfSeasonCommand final : public ClubSocketCommand {
public:
    ExecuteResult Execute(ClubsManager& manager) override;
};

}  // namespace gridlane
