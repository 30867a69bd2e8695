// Files that belong to a player, and go with them.
#pragma once

#include <string>

namespace gridlane {

/// Whoever keeps something about a player in a file of the data folder says so once, beside the code that writes it:
///
///   const PlayerFile s_seen("SeenCampaigns*");
///
/// When the saved game is deleted, all these files are deleted too, also if nobody has used them in this run.
class PlayerFile {
public:
    /// The name of a file in the data folder, or its way through folders of its own: "support/*/ticket.json". Each step
    /// may end with "*".
    explicit PlayerFile(std::string name);
    static void DeleteAll();

    /// Whether the player's id may be a part of a file's name. It comes from the server, so it might hold anything.
    static bool MayHold(const std::string& playerId);
};

}  // namespace gridlane
