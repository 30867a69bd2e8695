// The database in which the players lie, and the last good copy that it goes back to.
#pragma once

#include <chrono>
#include <memory>
#include <string>

namespace SQLite {
class Database;
}

namespace gridlane {

/// It is looked through whenever it is opened or copied. One that is damaged, missing or older than its copy is set
/// aside, and the copy takes its place; without a copy the server begins without players.
class PlayersFile {
public:
    /// The check value of a row of "matter", in SQL. It vouches for the signing key too.
    static constexpr const char* kCheckValue = "crc(hex((SELECT key FROM signing_key)) || player || name || record)";

    /// An empty name: in memory, until the program ends. Raises when the file is in use or can't be written.
    explicit PlayersFile(std::string path);
    ~PlayersFile();

    SQLite::Database& Database() const { return *m_database; }
    bool WentBackToCopy() const { return m_wentBackToCopy; }

    /// Neither does anything while nothing has changed, and neither raises.
    void KeepCopy();
    void KeepCopyNowAndThen();

private:
    void Open();
    /// Empty when nothing is wrong.
    std::string OpenAndLookThrough(int copyNumber);
    std::string FindDamage() const;
    void SetAside() const;

    std::string m_path;
    std::unique_ptr<SQLite::Database> m_database;
    bool m_wentBackToCopy = false;
    int m_changesCopied = -1;
    std::chrono::steady_clock::time_point m_nextCopyAt;
};

}  // namespace gridlane
