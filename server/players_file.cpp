#include "server/players_file.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <sqlite3.h>
#include <unistd.h>
#include <zlib.h>

#include "engine/core/file.h"
#include "engine/program/workers.h"
#include "network/signature.h"
#include "platform/kept_file.h"

namespace gridlane {

namespace {

constexpr const char* kTables = R"(
    CREATE TABLE IF NOT EXISTS player (id TEXT PRIMARY KEY) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS matter (player TEXT REFERENCES player ON DELETE CASCADE, name TEXT, record TEXT,
                                       check_value INTEGER, PRIMARY KEY (player, name)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS social_account (type TEXT, id TEXT, player TEXT REFERENCES player ON DELETE CASCADE,
                                               PRIMARY KEY (type, id)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS signing_key (key BLOB);
)";

/// Where a database says that it has a journal of its own (2) or none (1), twice. A copy has none.
constexpr size_t kPlaceOfJournalMode = 18;

void Crc(sqlite3_context* context, int, sqlite3_value** arguments) {
    const unsigned char* text = sqlite3_value_text(arguments[0]);
    sqlite3_result_int64(context, static_cast<int64_t>(crc32(0, text, sqlite3_value_bytes(arguments[0]))));
}

/// The number of a copy. It is stored in the database's "user_version", which has four bytes in the file's header.
int NumberOfCopy(std::string_view copy) {
    constexpr size_t kPlace = 60;
    int number = 0;
    for (unsigned char byte : copy.substr(kPlace, 4)) {
        number = number << 8 | byte;
    }
    return number;
}

int NumberOfLastCopy(SQLite::Database& database) {
    return database.execAndGet("PRAGMA user_version").getInt();
}

/// Whether the error shows that the file is damaged. All other errors are the machine's, such as a full disk, and no
/// reason to give up the file.
bool TellsOfDamage(const SQLite::Exception& error) {
    return std::ranges::count(std::array{SQLITE_CORRUPT, SQLITE_NOTADB, SQLITE_ERROR}, error.getErrorCode()) > 0;
}

/// Returns what is wrong with the players; empty if they are in order.
std::string FindDamage(SQLite::Database& database) {
    // Each of these queries finds a row only if something is wrong.
    const std::pair<std::string, const char*> searches[] = {
        {"SELECT 1 FROM pragma_integrity_check WHERE integrity_check != 'ok'", "its pages don't fit together"},
        {"SELECT 1 FROM pragma_foreign_key_check", "something belongs to nobody"},
        {"SELECT 1 FROM social_account WHERE type || id || player IS NULL", "an account can't be read"},
        {fmt::format("SELECT 1 FROM matter WHERE NOT json_valid(record) OR check_value != {}",
                     PlayersFile::kCheckValue),
         "a record has changed"}};
    for (const auto& [search, damage] : searches) {
        if (SQLite::Statement(database, search).executeStep()) {
            return damage;
        }
    }
    return "";
}

std::string FindDamageInCopy(std::string& copy) {
    SQLite::Database database(":memory:", SQLite::OPEN_READWRITE);
    database.createFunction("crc", 1, true, nullptr, &Crc);
    auto size = static_cast<sqlite3_int64>(copy.size());
    if (sqlite3_deserialize(database.getHandle(), "main", reinterpret_cast<unsigned char*>(copy.data()), size, size,
                            SQLITE_DESERIALIZE_READONLY) != SQLITE_OK) {
        return "the copy can't be opened";
    }
    return FindDamage(database);
}

/// Keeps a copy if it is in order. Returns whether it was kept.
bool KeepIfGood(const std::string& path, std::string copy) {
    try {
        if (std::string damage = FindDamageInCopy(copy); !damage.empty()) {
            throw std::runtime_error(damage);
        }
        KeptFile(path).WriteCopy(copy);
        return true;
    } catch (const std::exception& error) {
        Log::Error(fmt::format("No copy of {} was made: {}", path, error.what()));
        return false;
    }
}

}  // namespace

PlayersFile::PlayersFile(std::string path) : m_path(std::move(path)) {
    std::optional<std::string> copy = m_path.empty() ? std::nullopt : KeptFile(m_path).ReadCopy();
    std::string damage = OpenAndLookThrough(copy ? NumberOfCopy(*copy) : 0);
    if (damage.empty()) {
        return;
    }
    m_database = nullptr;
    try {
        SetAside();
        File::Write(m_path, copy.value_or(""), File::For::OwnerOnly);
        Open();
    } catch (const std::exception& error) {
        throw NoPlayersFile(StartFault::PlayersNotKept, error.what());
    }
    m_wentBackToCopy = copy.has_value();
    Log::Warning(fmt::format("{} is damaged or missing ({}): {}.", m_path, damage,
                             copy ? "its last good copy takes its place" : "there is no good copy, so it begins anew"));
}

PlayersFile::~PlayersFile() {
    KeepCopy();
    AwaitCopy();
}

void PlayersFile::Open() {
    m_database = std::make_unique<SQLite::Database>(m_path.empty() ? ":memory:" : m_path,
                                                    SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    // Players are held in memory, so no second server may use the same file. If one is just ending, we wait for it.
    m_database->setBusyTimeout(1000);
    m_database->createFunction("crc", 1, true, nullptr, &Crc);
    // What the game has been told it never asks for again, so it must be on the disk by then, and outlive a power cut.
    // On a solid-state disk this takes a request that changes something 4 ms; without "FULL" it would be 0.04.
    m_database->exec("PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA foreign_keys = ON");
    m_database->exec(OutlivesPowerCuts ? "PRAGMA synchronous = FULL" : "PRAGMA synchronous = NORMAL");
    m_database->exec(kTables);
    if (!SQLite::Statement(*m_database, "SELECT 1 FROM pragma_table_info('matter') WHERE name = 'check_value'")
             .executeStep()) {
        m_database->exec("ALTER TABLE matter ADD COLUMN check_value INTEGER");  // files of the first versions lack it
    }
    std::string key = NewSigningKey();
    SQLite::Statement insert(*m_database,
                             "INSERT INTO signing_key SELECT ? WHERE NOT EXISTS (SELECT key FROM signing_key)");
    insert.bind(1, key.data(), static_cast<int>(key.size()));
    insert.exec();
}

std::string PlayersFile::OpenAndLookThrough(int copyNumber) {
    try {
        Open();
        return NumberOfLastCopy(*m_database) < copyNumber ? "it is older than its copy" : FindDamage(*m_database);
    } catch (const SQLite::Exception& error) {
        if (error.getErrorCode() == SQLITE_BUSY) {
            throw NoPlayersFile(StartFault::PlayersInUse, "The game is running already: " + m_path + " is in use");
        }
        // A damaged header can make a file look as if it were read-only.
        if (TellsOfDamage(error) || (error.getErrorCode() == SQLITE_READONLY && access(m_path.c_str(), W_OK) == 0)) {
            return error.what();
        }
        bool isForbidden = access(m_path.c_str(), R_OK | W_OK) != 0;
        throw NoPlayersFile(StartFault::PlayersNotKept, fmt::format("The players can't be kept in {}: {}", m_path,
                                                                    isForbidden ? strerror(errno) : error.what()));
    }
}

/// Also sets aside the journal that a killed server has left beside the file: it must not be applied to the copy.
void PlayersFile::SetAside() const {
    KeptFile(m_path).SetAside();
    std::error_code missing;
    std::filesystem::rename(m_path + "-wal", m_path + ".damaged-wal", missing);
}

void PlayersFile::AwaitCopy() {
    if (m_copying.valid() && !m_copying.get()) {
        m_changesCopied = -1;
    }
}

void PlayersFile::KeepCopy() {
    AwaitCopy();
    if (m_path.empty() || m_database->getTotalChanges() == m_changesCopied) {
        return;
    }
    m_nextCopyAt = std::chrono::steady_clock::now() + std::chrono::seconds(10);
    try {
        m_database->exec(fmt::format("PRAGMA user_version = {}", NumberOfLastCopy(*m_database) + 1));
        sqlite3_int64 size = 0;
        std::unique_ptr<char, void (*)(void*)> bytes(
            reinterpret_cast<char*>(sqlite3_serialize(m_database->getHandle(), "main", &size, 0)), &sqlite3_free);
        if (!bytes) {
            throw std::bad_alloc();
        }
        std::string copy(bytes.get(), static_cast<size_t>(size));
        copy.replace(kPlaceOfJournalMode, 2, "\1\1");
        m_changesCopied = m_database->getTotalChanges();
        m_copying = Workers::Run(
            [path = m_path, copy = std::move(copy)]() mutable { return KeepIfGood(path, std::move(copy)); });
    } catch (const std::exception& error) {
        Log::Error(fmt::format("No copy of {} was made: {}", m_path, error.what()));
    }
}

void PlayersFile::KeepCopyNowAndThen() {
    if (std::chrono::steady_clock::now() >= m_nextCopyAt) {
        KeepCopy();
    }
}

}  // namespace gridlane
