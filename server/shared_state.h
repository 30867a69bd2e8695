// The state that all players of the server share, such as an event's leaderboard or the map of the club war.
#pragma once

#include <map>
#include <set>

#include "server/matter.h"

namespace gridlane {

/// Records like those of a player. There can be any number of a kind, each under a key that the server chooses:
///
///   EventBucket& bucket = call.server.Shared().Change<EventBucket>(bucketId.ToString());
///
/// Changes are written in one transaction with those of the player who sent the request, and are taken back with them
/// if the request is refused. Taking back destroys the records, so don't keep references from one request to the next.
class SharedState {
public:
    /// Stands in the database where other records have the id of their player.
    static constexpr const char* kOwner = "everybody";

    explicit SharedState(SQLite::Database& database);

    /// If there is no such record yet, a new, empty one is returned.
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
    /// Fast for records with a long list. Entries may be added and removed, but of the others only `entry` may change.
    template <HasLongList T>
    T& ChangeOnly(const std::string& key, const Record* entry = nullptr) {
        MatterOf<T>& matter = Find<T>(key);
        matter.NoteChangeOf(entry);
        return matter.Content();
    }
    /// The record is deleted once the changes are kept.
    template <std::derived_from<Record> T>
    void Remove(const std::string& key) {
        m_removed.insert(NameOf<T>(key));
    }

    /// Call it after changes outside a request, made by a timer or on a socket.
    void KeepChanges();
    void TakeBackChanges();

    // The steps of keeping the changes, for a player who writes them in the same transaction as their own.
    bool HasChanges() const;
    void Write();
    void ForgetChanges();
    void LookForUnreportedChanges();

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
