// The players of this server and all that it remembers of them between runs.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "server/progression/deed.h"
#include "server/shared_state.h"

namespace gridlane {

class PlayersFile;

/// A player's state is one record for each matter: the profile, the deck, the progress in the campaign. A matter that
/// the server has never heard of is a new, empty record.
class ServerPlayer {
public:
    ServerPlayer(SQLite::Database& database, std::string id, SharedState& shared)
        : m_database(database), m_id(std::move(id)), m_shared(shared) {}

    const std::string& Id() const { return m_id; }

    template <std::derived_from<Record> T>
    const T& Get() {
        return Find<T>().Content();
    }
    /// Returns the record to be changed. The change is kept once the request has been answered, and taken back if the
    /// request is refused.
    template <std::derived_from<Record> T>
    T& Change() {
        Find<T>().NoteChangeOfAll();
        return Find<T>().Content();
    }
    /// The same, but fast for records with a long list. Entries may be added and removed, but of the others only
    /// `entry` may change.
    template <HasLongList T>
    T& ChangeOnly(const Record* entry = nullptr) {
        Find<T>().NoteChangeOf(entry);
        return Find<T>().Content();
    }

    /// What the player has done since the last changes were kept or taken back: see goal_counter.h.
    std::vector<Deed>& Deeds() { return m_deeds; }

    /// These include the changes to the state that all players share.
    bool HasChanges() const;
    void KeepChanges();
    void TakeBackChanges();

private:
    template <class T>
    MatterOf<T>& Find() {
        auto found = m_matters.find(typeid(T));
        if (found == m_matters.end()) {
            found = m_matters.emplace(typeid(T), std::make_unique<MatterOf<T>>(m_database, m_id)).first;
        }
        return static_cast<MatterOf<T>&>(*found->second);
    }

    void LookForUnreportedChanges();

    SQLite::Database& m_database;
    std::string m_id;
    SharedState& m_shared;
    std::map<std::type_index, std::unique_ptr<Matter>> m_matters;
    std::vector<Deed> m_deeds;
};

class Players {
public:
    /// Opens the file, or creates it. With an empty name, the players are kept only until the program ends.
    explicit Players(const std::string& file);
    ~Players();

    std::shared_ptr<ServerPlayer> Create();
    /// Null if there is no such player, or if they were deleted.
    std::shared_ptr<ServerPlayer> Find(const std::string& id);
    /// In one transaction with the changes to the state that all players share, such as a leaderboard without them.
    /// Their own changes go with them.
    void Delete(const std::string& id);
    SharedState& Shared() { return m_shared; }

    /// An account at a social provider belongs to one player at most.
    struct SocialAccount {
        std::string type;
        std::string id;
    };
    void Attach(const ServerPlayer& player, const SocialAccount& account);
    std::shared_ptr<ServerPlayer> FindByAccount(const SocialAccount& account);
    std::vector<SocialAccount> AccountsOf(const ServerPlayer& player) const;

    /// The random text with which tokens are signed. It stays the same as long as the file exists.
    std::string SigningKey();

    /// Call it after each request. Renews the last good copy of the file now and then, and at once if a player was
    /// added or deleted.
    void KeepCopyWhenDue();
    /// Returns true once if the file was damaged and has been replaced by its copy.
    bool TakeNewsOfGoingBack() { return std::exchange(m_hasNewsOfGoingBack, false); }

private:
    std::unique_ptr<PlayersFile> m_file;
    SQLite::Database* m_database;
    SharedState m_shared;
    bool m_hasNewsOfGoingBack;
    bool m_hasOtherPlayers = false;                                  // whether anybody came or went since the last copy
    std::map<std::string, std::shared_ptr<ServerPlayer>> m_players;  // only those who have been asked for in this run
};

}  // namespace gridlane
