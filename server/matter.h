// Stores one matter of a player, such as the profile or the cards, in the database.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "network/formatters/record_formatter.h"

namespace SQLite {
class Database;
}

namespace gridlane {

/// A record whose list can grow to thousands of entries names that list: `auto& LongList() { return cards; }`. Each
/// entry then gets its own row in the database, so that a race doesn't write the whole garage.
template <class T>
concept HasLongList = std::derived_from<T, Record> && requires(T& record) { record.LongList(); };

/// The record is stored in a row with the matter's name. The entries of its long list are in rows called
/// "<name>/<number>", with numbers that rise along the list. Entries that were added or removed are noticed without
/// being reported.
class Matter {
public:
    Matter(SQLite::Database& database, std::string player, std::string name)
        : m_database(database), m_player(std::move(player)), m_name(std::move(name)) {}
    virtual ~Matter() = default;

    bool HasChanges() const { return m_hasChanges; }
    void NoteChangeOfAll() { m_hasChanges = m_allEntriesChanged = true; }
    /// Says that only this entry of the long list has changed, or no entry at all (null).
    void NoteChangeOf(const Record* entry);

    /// Call it within a transaction. If that fails, the matter must be read again.
    virtual void Write() = 0;
    void ForgetChanges();

    /// A change that nobody reports is in memory, but not in the database, and so lost at the next start. For tests:
    /// from now on such changes are logged as errors. This takes time, because all records are written to be compared.
    static void WatchForUnreportedChanges() { s_isWatching = true; }
    /// Call it before the changes are written or taken back.
    void LookForUnreportedChange();

protected:
    using Texts = std::map<std::shared_ptr<const Record>, std::string>;
    /// The entries of the long list, and the record without that list (null).
    virtual Texts WriteAll() const = 0;
    /// Empty if the row doesn't exist.
    std::string ReadRow() const;
    RecordList<Record> ReadEntries(const RecordFormatter& formatter);
    void WriteRows(const std::string& record, const RecordList<Record>& entries);

private:
    struct StoredEntry {
        std::shared_ptr<Record> entry;
        int64_t number;
    };
    std::string RowName(const StoredEntry& stored) const;

    SQLite::Database& m_database;
    std::string m_player;
    std::string m_name;
    std::vector<StoredEntry> m_stored;

    static inline bool s_isWatching = false;
    Texts m_lastTexts;

    bool m_hasChanges = false;
    bool m_allEntriesChanged = false;
    std::unordered_set<const Record*> m_changedEntries;
};

template <std::derived_from<Record> T>
class MatterOf final : public Matter {
public:
    MatterOf(SQLite::Database& database, std::string player, std::string name = TypeName(typeid(T)))
        : Matter(database, std::move(player), std::move(name)) {
        std::string json = ReadRow();
        m_record = json.empty() ? std::make_shared<T>() : ReadRecord<T>(json);
        if constexpr (HasLongList<T>) {
            ReadInto(m_record->LongList());
        }
        LookForUnreportedChange();
    }

    T& Content() const { return *m_record; }

    void Write() override {
        if constexpr (HasLongList<T>) {
            WriteRows(WriteWithoutList(), {m_record->LongList()->begin(), m_record->LongList()->end()});
        } else {
            WriteRows(WriteRecord(*m_record), {});
        }
    }

protected:
    Texts WriteAll() const override {
        if constexpr (HasLongList<T>) {
            Texts texts{{nullptr, WriteWithoutList()}};
            for (const auto& entry : *m_record->LongList()) {
                texts[entry] = WriteRecord(*entry);
            }
            return texts;
        } else {
            return {{nullptr, WriteRecord(*m_record)}};
        }
    }

private:
    std::string WriteWithoutList() const {
        auto list = std::exchange(m_record->LongList(), nullptr);
        std::string text = WriteRecord(*m_record);
        m_record->LongList() = list;
        return text;
    }
    /// Older files have the list in the record itself. Its entries move to their own rows with the next change.
    template <class Entry>
    void ReadInto(OptionalRecords<Entry>& list) {
        RecordList<Entry>& entries = list.Edit();
        for (const std::shared_ptr<Record>& entry : ReadEntries(Entry::StaticFormatter())) {
            entries.push_back(std::static_pointer_cast<Entry>(entry));
        }
    }

    std::shared_ptr<T> m_record;
};

}  // namespace gridlane
