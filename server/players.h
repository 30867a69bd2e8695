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
    /// To change it: kept once the request has been answered, taken back when the request is refused.
    template <std::derived_from<Record> T>
    T& Change() {
        Find<T>().NoteChangeOfAll();
        return Find<T>().Content();
    }
    /// The same, but quick for a long list: entries may come and go, and of those that stay only this one may change.
    template <HasLongList T>
    T& ChangeOnly(const Record* entry = nullptr) {
        Find<T>().NoteChangeOf(entry);
        return Find<T>().Content();
    }

    /// What the player has done since the last changes were kept or taken back: see goal_counter.h.
    std::vector<Deed>& Deeds() { return m_deeds; }

    /// These also deal with the changes of what all players share.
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

    SQLite::Database& m_database;
    std::string m_id;
    SharedState& m_shared;
    std::map<std::type_index, std::unique_ptr<Matter>> m_matters;
    std::vector<Deed> m_deeds;
};

class Players {
public:
    /// In the file, which is made when it is missing; an empty name keeps them only until the program ends.
    explicit Players(const std::string& file);
    ~Players();

    std::shared_ptr<ServerPlayer> Create();
    /// Null when there is none, or no longer.
    std::shared_ptr<ServerPlayer> Find(const std::string& id);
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

    /// A random text that stays the same as long as the file does.
    std::string SigningKey();

    /// After a request: renews the last good copy now and then, and at once when a player has come or gone.
    void KeepCopyWhenDue();
    /// True once, when the file was damaged and the copy has taken its place.
    bool TakeNewsOfGoingBack() { return std::exchange(m_hasNewsOfGoingBack, false); }

private:
    std::unique_ptr<PlayersFile> m_file;
    SQLite::Database* m_database;
    SharedState m_shared;
    bool m_hasNewsOfGoingBack;
    bool m_hasOtherPlayers = false;                                  // than the copy
    std::map<std::string, std::shared_ptr<ServerPlayer>> m_players;  // those seen in this run
};

}  // namespace gridlane
