#include "server/players.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/VariadicBind.h>
#include <sqlite3.h>
#include <sys/random.h>

#include "engine/core/guid.h"

namespace gridlane {

namespace {

constexpr const char* kTables = R"(
    CREATE TABLE IF NOT EXISTS player (id TEXT PRIMARY KEY) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS matter (player TEXT REFERENCES player ON DELETE CASCADE, name TEXT, record TEXT,
                                       PRIMARY KEY (player, name)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS social_account (type TEXT, id TEXT, player TEXT REFERENCES player ON DELETE CASCADE,
                                               PRIMARY KEY (type, id)) WITHOUT ROWID;
    CREATE TABLE IF NOT EXISTS signing_key (key BLOB);
)";

std::string NewKey() {
    std::string key(32, '\0');
    if (getentropy(key.data(), key.size()) != 0) {
        throw std::runtime_error("The system gives no random numbers");
    }
    return key;
}

}  // namespace

std::string ServerPlayer::Load(std::type_index type) const {
    SQLite::Statement query(m_database, "SELECT record FROM matter WHERE player = ? AND name = ?");
    SQLite::bind(query, m_id, TypeName(type));
    return query.executeStep() ? query.getColumn(0).getString() : "";
}

void ServerPlayer::KeepChanges() {
    if (std::ranges::none_of(m_matters, [](const auto& matter) { return matter.second.changed; })) {
        return;
    }
    SQLite::Transaction transaction(m_database);
    for (auto& [type, matter] : m_matters) {
        if (matter.changed) {
            SQLite::Statement write(m_database, "INSERT OR REPLACE INTO matter VALUES (?, ?, ?)");
            SQLite::bind(write, m_id, TypeName(type), WriteRecord(*matter.record));
            write.exec();
        }
    }
    transaction.commit();
    for (auto& [type, matter] : m_matters) {
        matter.changed = false;
    }
}

void ServerPlayer::TakeBackChanges() {
    std::erase_if(m_matters, [](const auto& matter) { return matter.second.changed; });
}

Players::Players(const std::string& file)
    : m_database(std::make_unique<SQLite::Database>(file.empty() ? ":memory:" : file,
                                                    SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE)) {
    // Players are held in memory, so no second server may work on the same file. The wait is for one that is ending.
    m_database->setBusyTimeout(1000);
    try {
        m_database->exec(
            "PRAGMA locking_mode = EXCLUSIVE; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;"
            "PRAGMA foreign_keys = ON");
    } catch (const SQLite::Exception& error) {
        if (error.getErrorCode() == SQLITE_BUSY) {
            throw std::runtime_error("The game is running already: " + file + " is in use");
        }
        throw;
    }
    m_database->exec(kTables);
}
Players::~Players() = default;

std::shared_ptr<ServerPlayer> Players::Create() {
    auto player = std::make_shared<ServerPlayer>(*m_database, GUID::Generate().ToString());
    SQLite::Statement insert(*m_database, "INSERT INTO player VALUES (?)");
    SQLite::bind(insert, player->Id());
    insert.exec();
    return m_players[player->Id()] = player;
}

std::shared_ptr<ServerPlayer> Players::Find(const std::string& id) {
    if (auto seen = m_players.find(id); seen != m_players.end()) {
        return seen->second;
    }
    SQLite::Statement query(*m_database, "SELECT 1 FROM player WHERE id = ?");
    SQLite::bind(query, id);
    return query.executeStep() ? m_players[id] = std::make_shared<ServerPlayer>(*m_database, id) : nullptr;
}

void Players::Delete(const std::string& id) {
    SQLite::Statement remove(*m_database, "DELETE FROM player WHERE id = ?");
    SQLite::bind(remove, id);
    remove.exec();
    m_players.erase(id);
}

void Players::Attach(const ServerPlayer& player, const SocialAccount& account) {
    SQLite::Statement insert(*m_database, "INSERT OR REPLACE INTO social_account VALUES (?, ?, ?)");
    SQLite::bind(insert, account.type, account.id, player.Id());
    insert.exec();
}

std::shared_ptr<ServerPlayer> Players::FindByAccount(const SocialAccount& account) {
    SQLite::Statement query(*m_database, "SELECT player FROM social_account WHERE type = ? AND id = ?");
    SQLite::bind(query, account.type, account.id);
    return query.executeStep() ? Find(query.getColumn(0).getString()) : nullptr;
}

std::vector<Players::SocialAccount> Players::AccountsOf(const ServerPlayer& player) const {
    SQLite::Statement query(*m_database, "SELECT type, id FROM social_account WHERE player = ? ORDER BY type");
    SQLite::bind(query, player.Id());
    std::vector<SocialAccount> accounts;
    while (query.executeStep()) {
        accounts.push_back({query.getColumn(0).getString(), query.getColumn(1).getString()});
    }
    return accounts;
}

std::string Players::SigningKey() {
    SQLite::Statement query(*m_database, "SELECT key FROM signing_key");
    if (query.executeStep()) {
        return query.getColumn(0).getString();
    }
    std::string key = NewKey();
    SQLite::Statement insert(*m_database, "INSERT INTO signing_key VALUES (?)");
    insert.bind(1, key.data(), static_cast<int>(key.size()));
    insert.exec();
    return key;
}

}  // namespace gridlane
