// What a part of the game does at the fixed moments of the start.
#pragma once

namespace gridlane {

struct GameSyncResponseDto;

/// The root calls each of these on all parts of the module table that have it, in the order of the table.
class IGamePart {
public:
    virtual ~IGamePart() = default;
    /// All parts exist and the features are known. Nobody has services yet, and few components are active.
    virtual void OnGameCreated() {}
    /// After each boot sync, before the game is told that the server is available: gives up, without a word to the
    /// player, a match that an earlier run left open there.
    virtual void QuitOpenMatch() {}
    /// Everybody has heard the player's state by events: time to ask the server for what only this part needs.
    virtual void OnBootSynced(const GameSyncResponseDto& /*answer*/) {}
    /// Somebody else has logged in without a restart, and their boot sync follows. Drop all that it wouldn't replace.
    /// Requests under way still end, each with its answer or its failure, so whoever counts them goes on counting.
    virtual void ForgetPlayer() {}
};

}  // namespace gridlane
