/*
 * Keeps the rows of a matter in step with its record in memory. Reading fills m_stored, which
 * pairs each list entry with the number of its row; writing compares that with the current entries
 * and deletes, rewrites or adds rows. Kept entries are rewritten only if a change was noted since
 * the last ForgetChanges, so that call must follow the write, not precede it.
 */
#include "server/matter.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/VariadicBind.h>

#include "engine/core/log.h"
#include "server/players_file.h"

namespace gridlane {

namespace {

void Run(SQLite::Statement& statement, const auto&... values) {
    statement.reset();
    SQLite::bind(statement, values...);
    statement.exec();
}

}  // namespace

void Matter::NoteChangeOf(const Record* entry) {
    m_hasChanges = true;
    if (entry) {
        m_changedEntries.insert(entry);
    }
}

void Matter::ForgetChanges() {
    m_hasChanges = m_allEntriesChanged = false;
    m_changedEntries = {};
}

void Matter::LookForUnreportedChange() {
    if (!s_isWatching) {
        return;
    }
    // The first look has nothing to compare with and only sets the baseline. The keys own their
    // entries, so a removed one stays alive and a new one can't be mistaken for it by having the
    // same address.
    Texts before = std::exchange(m_lastTexts, WriteAll());
    for (const auto& [entry, text] : m_lastTexts) {
        auto last = before.find(entry);
        // Any note covers the record without its list, because WriteRows writes that row each
        // time.
        bool isReported = entry ? m_allEntriesChanged || m_changedEntries.contains(entry.get()) : m_hasChanges;
        if (last != before.end() && last->second != text && !isReported) {
            Log::Error(fmt::format("{} was changed without Change(): {} became {}", m_name, last->second, text));
        }
    }
}

std::string Matter::ReadRow() const {
    SQLite::Statement query(m_database, "SELECT record FROM matter WHERE player = ? AND name = ?");
    SQLite::bind(query, m_player, m_name);
    return query.executeStep() ? query.getColumn(0).getString() : "";
}

RecordList<Record> Matter::ReadEntries(const RecordFormatter& formatter) {
    SQLite::Statement query(m_database,
                            "SELECT name, record FROM matter WHERE player = ? AND name GLOB ? ORDER BY name");
    SQLite::bind(query, m_player, m_name + "/*");
    RecordList<Record> entries;
    while (query.executeStep()) {
        JsonReader json(query.getColumn(1).getText());
        entries.push_back(formatter.Read(json));
        m_stored.push_back({entries.back(), std::stoll(query.getColumn(0).getString().substr(m_name.size() + 1))});
    }
    return entries;
}

/// Walks along the old and the new list together. An old entry that isn't found at its place has been removed, and what
/// remains of the new list is added at the end. An entry that has moved therefore gets a new row.
void Matter::WriteRows(const std::string& record, const RecordList<Record>& entries) {
    SQLite::Statement write(m_database, fmt::format("INSERT OR REPLACE INTO matter SELECT *, {} FROM "
                                                    "(SELECT ? AS player, ? AS name, ? AS record)",
                                                    PlayersFile::kCheckValue));
    Run(write, m_player, m_name, record);

    size_t numKept = 0;
    for (StoredEntry& stored : m_stored) {
        // Compares pointers, not contents. With A, B, C stored as 0, 1, 2 and a new list A, C, D,
        // row 1 is deleted, A and C stay, and D becomes row 3.
        if (numKept == entries.size() || stored.entry != entries[numKept]) {
            SQLite::Statement remove(m_database, "DELETE FROM matter WHERE player = ? AND name = ?");
            Run(remove, m_player, RowName(stored));
            continue;
        }
        if (m_allEntriesChanged || m_changedEntries.contains(stored.entry.get())) {
            Run(write, m_player, RowName(stored), WriteRecord(*stored.entry));
        }
        // Moves the kept entries to the front. numKept is never ahead of the current place, so no
        // entry is moved before its turn.
        std::swap(m_stored[numKept++], stored);
    }
    m_stored.resize(numKept);
    for (const std::shared_ptr<Record>& entry : std::span(entries).subspan(numKept)) {
        // If the last entry was removed, its number is used again, which works because its row has
        // been deleted above.
        m_stored.push_back({entry, m_stored.empty() ? 0 : m_stored.back().number + 1});
        Run(write, m_player, RowName(m_stored.back()), WriteRecord(*entry));
    }
}

std::string Matter::RowName(const StoredEntry& stored) const {
    // Padding to 12 digits makes sorting by name, as ReadEntries does, the same as sorting by
    // number: 2 comes before 10.
    return fmt::format("{}/{:012}", m_name, stored.number);
}

}  // namespace gridlane
