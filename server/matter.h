// One matter of one player, such as the profile or the cards, and how it lies in the database.
#pragma once

#include <memory>
#include <string>
#include <unordered_set>
#include <vector>

#include "network/formatters/record_formatter.h"

namespace SQLite {
class Database;
}

namespace gridlane {

/// A record with a list that grows to hundreds or thousands of entries names it: `auto& LongList() { return cards; }`.
/// Each entry then has a row of its own, so that a race doesn't write the whole garage.
template <class T>
concept HasLongList = std::derived_from<T, Record> && requires(T& record) { record.LongList(); };

/// Its record lies in the row of its name, the entries of its long list in rows "<name>/<number>", whose numbers rise
/// along the list. Whatever was added to the list or taken from it is noticed without being told.
class Matter {
public:
    Matter(SQLite::Database& database, std::string player, std::string name)
        : m_database(database), m_player(std::move(player)), m_name(std::move(name)) {}
    virtual ~Matter() = default;

    bool HasChanges() const { return m_hasChanges; }
    void NoteChangeOfAll() { m_hasChanges = m_allEntriesChanged = true; }
    /// Only this entry of the long list has changed, or none (null).
    void NoteChangeOf(const Record* entry);

    /// Within a transaction. When that fails, the matter must be read anew.
    virtual void Write() = 0;
    void ForgetChanges();

protected:
    /// Empty when there is none.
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
    }

    T& Content() const { return *m_record; }

    void Write() override {
        if constexpr (HasLongList<T>) {
            auto list = std::exchange(m_record->LongList(), nullptr);
            std::string withoutList = WriteRecord(*m_record);
            m_record->LongList() = list;
            WriteRows(withoutList, {list->begin(), list->end()});
        } else {
            WriteRows(WriteRecord(*m_record), {});
        }
    }

private:
    /// In older files the list stands in the record itself, and moves to its rows with the next change.
    template <class Entry>
    void ReadInto(OptionalRecords<Entry>& list) {
        RecordList<Entry> entries = *list;
        for (const std::shared_ptr<Record>& entry : ReadEntries(Entry::StaticFormatter())) {
            entries.push_back(std::static_pointer_cast<Entry>(entry));
        }
        list = std::move(entries);
    }

    std::shared_ptr<T> m_record;
};

}  // namespace gridlane
