// The database file of the players, and the last good copy that replaces it when it is damaged.
#pragma once

#include <chrono>
#include <future>
#include <memory>
#include <stdexcept>
#include <string>

#include "network/local_server.h"

namespace SQLite {
class Database;
}

namespace gridlane {

/// Without its players the server doesn't start.
struct NoPlayersFile : std::runtime_error {
    NoPlayersFile(StartFault fault, const std::string& why) : std::runtime_error(why), fault(fault) {}
    StartFault fault;
};

/// The file is checked whenever it is opened or copied. If it is damaged, missing or older than its copy, it is set
/// aside and the copy takes its place. If there is no copy either, the server begins without players.
class PlayersFile {
public:
    /// The check value of a row of "matter", in SQL. It covers the signing key too.
    static constexpr const char* kCheckValue = "crc(hex((SELECT key FROM signing_key)) || player || name || record)";
    /// Whether the next file that is opened has each change on the disk at once. Scripted players do without it,
    /// because their journeys would take twice as long.
    static inline bool OutlivesPowerCuts = true;

    /// With an empty name the database is in memory, until the program ends. Throws NoPlayersFile if the file is in
    /// use or can't be written.
    explicit PlayersFile(std::string path);
    ~PlayersFile();

    SQLite::Database& Database() const { return *m_database; }
    bool WentBackToCopy() const { return m_wentBackToCopy; }

    /// These do nothing if nothing has changed since the last copy. They never throw. A worker checks and writes the
    /// copy, because meanwhile everybody would wait for the server.
    void KeepCopy();
    void KeepCopyNowAndThen();

private:
    void Open();
    /// Returns what is wrong with the file; empty if it is in order.
    std::string OpenAndLookThrough(int copyNumber);
    void SetAside() const;
    void AwaitCopy();

    std::string m_path;
    std::unique_ptr<SQLite::Database> m_database;
    bool m_wentBackToCopy = false;
    int m_changesCopied = -1;
    std::future<bool> m_copying;
    std::chrono::steady_clock::time_point m_nextCopyAt;
};

}  // namespace gridlane
