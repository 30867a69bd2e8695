// The players of this server and all that it remembers of them between runs.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <typeindex>

#include "network/formatters/record_formatter.h"

namespace SQLite {
class Database;
}

namespace gridlane {

class PlayersFile;

/// A player's state is one record for each matter: the profile, the deck, the progress in the campaign. A matter that
/// the server has never heard of is a new, empty record.
class ServerPlayer {
public:
    ServerPlayer(SQLite::Database& database, std::string id) : m_database(database), m_id(std::move(id)) {}

    const std::string& Id() const { return m_id; }

    template <std::derived_from<Record> T>
    const T& Get() {
        return static_cast<const T&>(*Find<T>().record);
    }
    /// To change it: kept once the request has been answered, taken back when the request is refused.
    template <std::derived_from<Record> T>
    T& Change() {
        Matter& matter = Find<T>();
        matter.changed = true;
        return static_cast<T&>(*matter.record);
    }

    void KeepChanges();
    void TakeBackChanges();

private:
    struct Matter {
        std::shared_ptr<Record> record{};
        bool changed = false;
    };

    template <class T>
    Matter& Find() {
        Matter& matter = m_matters[typeid(T)];
        if (!matter.record) {
            std::string json = Load(typeid(T));
            matter.record = json.empty() ? std::make_shared<T>() : ReadRecord<T>(json);
        }
        return matter;
    }
    std::string Load(std::type_index type) const;

    SQLite::Database& m_database;
    std::string m_id;
    std::map<std::type_index, Matter> m_matters;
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
    bool m_hasNewsOfGoingBack;
    bool m_hasOtherPlayers = false;                                  // than the copy
    std::map<std::string, std::shared_ptr<ServerPlayer>> m_players;  // those seen in this run
};

}  // namespace gridlane
