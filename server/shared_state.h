// What the players of one server have in common, such as an event's leaderboard or the map of the club war.
#pragma once

#include <map>
#include <set>

#include "server/matter.h"

namespace gridlane {

/// Records like those of a player, but any number of a kind, each under a key of the server's own making:
///
///   EventBucket& bucket = call.server.Shared().Change<EventBucket>(bucketId.ToString());
///
/// Changes are written together with those of the player who asked, in one transaction, and are taken back with them
/// when the request is refused. Taking back destroys the records: keep no reference from one request to the next.
class SharedState {
public:
    /// In the place of a player's id in the database.
    static constexpr const char* kOwner = "everybody";

    explicit SharedState(SQLite::Database& database);

    /// One that the server has never heard of is a new, empty record.
    template <std::derived_from<Record> T>
    const T& Get(const std::string& key = "") {
        return Find<T>(key).Content();
    }
    template <std::derived_from<Record> T>
    T& Change(const std::string& key = "") {
        MatterOf<T>& matter = Find<T>(key);
        matter.NoteChangeOfAll();
        return matter.Content();
    }
    /// Quick for a long list: entries may come and go, and of those that stay only this one may change.
    template <HasLongList T>
    T& ChangeOnly(const std::string& key, const Record* entry = nullptr) {
        MatterOf<T>& matter = Find<T>(key);
        matter.NoteChangeOf(entry);
        return matter.Content();
    }
    /// It is gone once the changes are kept.
    template <std::derived_from<Record> T>
    void Remove(const std::string& key) {
        m_removed.insert(NameOf<T>(key));
    }

    /// For what changes outside a request, by a timer or on a socket.
    void KeepChanges();
    void TakeBackChanges();

    // The steps of keeping, for a player who takes these changes into their own transaction.
    bool HasChanges() const;
    void Write();
    void ForgetChanges();

private:
    template <class T>
    static std::string NameOf(const std::string& key) {
        return TypeName(typeid(T)) + (":" + key);
    }
    template <class T>
    MatterOf<T>& Find(const std::string& key) {
        std::string name = NameOf<T>(key);
        auto found = m_matters.find(name);
        if (found == m_matters.end()) {
            found = m_matters.emplace(name, std::make_unique<MatterOf<T>>(m_database, kOwner, name)).first;
        }
        return static_cast<MatterOf<T>&>(*found->second);
    }

    SQLite::Database& m_database;
    std::map<std::string, std::unique_ptr<Matter>> m_matters;
    std::set<std::string> m_removed;
};

}  // namespace gridlane
