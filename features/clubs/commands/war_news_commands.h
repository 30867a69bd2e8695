// The news of the war map. Each command changes the game's copy of the map, and tells the screens.
#pragma once

#include "features/clubs/commands/club_socket_command.h"
#include "features/clubs/sockets/club_socket_news.h"

namespace gridlane {

/// Ignores news of another season, and of a place that isn't on the map.
class SectorNewsCommand : public ClubSocketCommand {
public:
    explicit SectorNewsCommand(SectorNews news) : m_news(std::move(news)) {}
    const GUID& EventId() const { return m_news.clubEvent->Id(); }
    ExecuteResult Execute(ClubsManager& manager) final;

protected:
    virtual void Apply(ClubsManager& manager, const ClubsWarMapSector& liveSector) = 0;

    SectorNews m_news;
};

/// A sector gets a new event, and perhaps a new owner.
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

/// Comes from the server, or from the game itself when its own countdown has ended.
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
    /// Takes over the later report if it is about the same battle; returns false otherwise.
    bool TryReplace(const ClubEventBalanceOfPowerUpdateMessage& later);
    ExecuteResult Execute(ClubsManager& manager) override;

private:
    ClubEventBalanceOfPowerUpdateMessage m_message;
};

/// Waits until the player is on the map or on the reward screen of a battle and may be interrupted there. The game's
/// clock and the server both announce a season's end; the player is told once.
class EndOfSeasonCommand final : public ClubSocketCommand {
public:
    ExecuteResult Execute(ClubsManager& manager) override;
};

}  // namespace gridlane
