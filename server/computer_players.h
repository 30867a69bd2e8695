// The computer's drivers, who fill the places that no person has taken in events and in the club war.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "ComputerPlayers". Such a driver has no id: the game knows their row of a leaderboard by the
/// name, which no other has.
struct ComputerPlayer {
    std::string name{};
    std::string picture{};  // in data/pictures/drivers
    int trophies = 0;

    /// Fills in who they are, in an OpponentDto or a PlayerLeaderboardEntryDto.
    void Introduce(auto& record) const {
        record.corvexId = "";
        record.socialId = picture;
        record.socialName = name;
        record.eloScore = trophies;
    }

    COLUMNS(ComputerPlayer, ("Name", name), ("Picture", picture), ("Trophies", trophies))
};

class ComputerPlayers : public Object, public IGoogleWorksheet {
    DESCRIBE(ComputerPlayers, Object)
public:
    void SetEntries(const Sheet& sheet) override;

    static int Count();
    /// By the number of the row, which is what the server remembers of them. Numbers beyond the last begin again.
    static const ComputerPlayer& At(int number);
    /// The numbers of so many different ones, the same for the same seed.
    static std::vector<int> Draw(int count, uint64_t seed);

private:
    std::vector<ComputerPlayer> m_players;
};

}  // namespace gridlane
