// The computer drivers, who fill the places that no person has taken in events and in the club war.
#pragma once

#include <vector>

#include "engine/core/describe.h"
#include "foundation/sheets/columns.h"
#include "foundation/sheets/google_worksheet.h"

namespace gridlane {

/// A row of the sheet "ComputerPlayers". Computer drivers have no id. On a leaderboard the game recognises them by
/// their names, which are unique.
struct ComputerPlayer {
    std::string name{};
    std::string picture{};  // the name of a picture in data/pictures/drivers
    int trophies = 0;

    /// Fills in the driver's name, picture and standing, in an OpponentDto or a PlayerLeaderboardEntryDto.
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
    /// The driver in that row of the sheet; the server stores only the number. Numbers beyond the last row begin again
    /// at the first.
    static const ComputerPlayer& At(int number);
    /// The numbers of `count` different drivers, the same for the same seed.
    static std::vector<int> Draw(int count, uint64_t seed);

private:
    std::vector<ComputerPlayer> m_players;
};

}  // namespace gridlane
