// What a part of the game can do at the fixed moments of the start.
#pragma once

namespace gridlane {

struct GameSyncResponseDto;

/// The root calls these functions on all parts of the module table that implement this interface, in the order of the
/// table.
class IGamePart {
public:
    virtual ~IGamePart() = default;
    /// All parts exist, and it is known which features are on. No part has its services yet, and few components are
    /// active.
    virtual void OnGameCreated() {}
    /// Called after each boot sync, before the game hears that the server is available. If an earlier run left a match
    /// open on the server, the part gives it up without telling the player.
    virtual void QuitOpenMatch() {}
    /// Called when all parts have received the player's state by events: time to ask the server for what only this part
    /// needs.
    virtual void OnBootSynced(const GameSyncResponseDto& /*answer*/) {}
    /// Another player has logged in without a restart, and their boot sync follows. Drop everything that it wouldn't
    /// replace. Requests under way still end with an answer or a failure, so don't reset a count of them.
    virtual void ForgetPlayer() {}
};

}  // namespace gridlane
