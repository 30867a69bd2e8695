/*
 * Keeps players in memory on top of an SQLite database. Requests change a player's records in
 * memory; KeepChanges then writes them together with the shared state, or TakeBackChanges drops
 * them. Creating, deleting and attaching an account go to the database at once. Players hands out
 * one object per player, so all callers see the same unsaved changes.
 */
#include "server/players.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/VariadicBind.h>

#include "engine/core/guid.h"
#include "server/players_file.h"

namespace gridlane {

namespace {

bool IsChanged(const std::pair<const std::type_index, std::unique_ptr<Matter>>& matter) {
    return matter.second->HasChanges();
}

}  // namespace

bool ServerPlayer::HasChanges() const {
    return std::ranges::any_of(m_matters, IsChanged) || m_shared.HasChanges();
}

// The deeds are forgotten even if there is nothing to write, so that the next request doesn't
// count them again.
void ServerPlayer::KeepChanges() {
    LookForUnreportedChanges();
    m_deeds.clear();
    if (!HasChanges()) {
        return;
    }
    SQLite::Transaction transaction(m_database);
    for (auto& [type, matter] : m_matters) {
        if (matter->HasChanges()) {
            matter->Write();
        }
    }
    m_shared.Write();
    transaction.commit();
    // Only after the commit: if a write throws, the transaction rolls back and the changes still
    // count as unsaved.
    m_shared.ForgetChanges();
    for (auto& [type, matter] : m_matters) {
        matter->ForgetChanges();
    }
}

void ServerPlayer::TakeBackChanges() {
    LookForUnreportedChanges();
    m_deeds.clear();
    // Drops the changed records whole; the next Get or Change builds them anew. References to them
    // are invalid from here on.
    std::erase_if(m_matters, IsChanged);
    m_shared.TakeBackChanges();
}

void ServerPlayer::LookForUnreportedChanges() {
    for (auto& [type, matter] : m_matters) {
        matter->LookForUnreportedChange();
    }
    m_shared.LookForUnreportedChanges();
}

// The file has to be opened first, because the other members use its database. They are destroyed
// in reverse order, so the file also goes last.
Players::Players(const std::string& file)
    : m_file(std::make_unique<PlayersFile>(file)),
      m_database(&m_file->Database()),
      m_shared(*m_database),
      m_hasNewsOfGoingBack(m_file->WentBackToCopy()) {}
Players::~Players() = default;

std::shared_ptr<ServerPlayer> Players::Create() {
    auto player = std::make_shared<ServerPlayer>(*m_database, GUID::Generate().ToString(), m_shared);
    SQLite::Statement insert(*m_database, "INSERT INTO player VALUES (?)");
    SQLite::bind(insert, player->Id());
    // The row must exist before any record is written, because the rows of "matter" refer to it by
    // a foreign key.
    insert.exec();
    m_hasOtherPlayers = true;
    return m_players[player->Id()] = player;
}

std::shared_ptr<ServerPlayer> Players::Find(const std::string& id) {
    if (auto seen = m_players.find(id); seen != m_players.end()) {
        return seen->second;
    }
    SQLite::Statement query(*m_database, "SELECT 1 FROM player WHERE id = ?");
    SQLite::bind(query, id);
    // An unknown id isn't remembered, so it is looked up again next time.
    return query.executeStep() ? m_players[id] = std::make_shared<ServerPlayer>(*m_database, id, m_shared) : nullptr;
}

void Players::Delete(const std::string& id) {
    SQLite::Transaction transaction(*m_database);
    m_shared.Write();
    // The foreign keys cascade, so the player's records and social accounts go too.
    SQLite::Statement remove(*m_database, "DELETE FROM player WHERE id = ?");
    SQLite::bind(remove, id);
    remove.exec();
    transaction.commit();
    // Has to precede TakeBackChanges below, which would otherwise meet shared changes that are
    // already stored.
    m_shared.ForgetChanges();
    if (auto player = m_players.extract(id)) {
        // Somebody may still hold the player; without this, their unsaved records could be written
        // for a deleted id.
        player.mapped()->TakeBackChanges();
    }
    m_hasOtherPlayers = true;
}

void Players::Attach(const ServerPlayer& player, const SocialAccount& account) {
    // Type and id are the key, so an account that belonged to another player moves to this one.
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
    return m_database->execAndGet("SELECT key FROM signing_key").getString();
}

void Players::KeepCopyWhenDue() {
    // The flag is cleared in the same step, so one arrival or departure forces one copy. Otherwise
    // the file waits ten seconds between copies.
    std::exchange(m_hasOtherPlayers, false) ? m_file->KeepCopy() : m_file->KeepCopyNowAndThen();
}

}  // namespace gridlane
