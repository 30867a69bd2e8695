/*
 * Keeps shared records in memory by name, and writes their changes to the database or drops them.
 * Changes go through Write inside a transaction and, after the commit, through ForgetChanges;
 * TakeBackChanges drops them instead. Removal is put off: names wait in m_removed until Write
 * deletes their rows and ForgetChanges drops the records from memory.
 */
#include "server/shared_state.h"

#include <SQLiteCpp/SQLiteCpp.h>
#include <SQLiteCpp/VariadicBind.h>

namespace gridlane {

namespace {

bool IsChanged(const std::pair<const std::string, std::unique_ptr<Matter>>& matter) {
    return matter.second->HasChanges();
}

}  // namespace

SharedState::SharedState(SQLite::Database& database) : m_database(database) {
    SQLite::Statement insert(m_database, "INSERT OR IGNORE INTO player VALUES (?)");
    SQLite::bind(insert, kOwner);
    insert.exec();
}

void SharedState::KeepChanges() {
    if (!HasChanges()) {
        return;
    }
    SQLite::Transaction transaction(m_database);
    Write();
    transaction.commit();
    // Comes after the commit: if writing throws, the transaction rolls back and the changes are
    // still marked.
    ForgetChanges();
}

void SharedState::TakeBackChanges() {
    std::erase_if(m_matters, IsChanged);
    m_removed.clear();
}

bool SharedState::HasChanges() const {
    return !m_removed.empty() || std::ranges::any_of(m_matters, IsChanged);
}

void SharedState::Write() {
    for (auto& [name, matter] : m_matters) {
        if (matter->HasChanges()) {
            matter->Write();
        }
    }
    // Runs after the records are written, so that removal wins over a change to the same record.
    // Rows below the name go too: `:7/3` goes with `:7`, but `:70` stays.
    for (const std::string& name : m_removed) {
        SQLite::Statement remove(m_database, "DELETE FROM matter WHERE player = ? AND (name = ? OR name GLOB ?)");
        SQLite::bind(remove, kOwner, name, name + "/*");
        remove.exec();
    }
}

void SharedState::LookForUnreportedChanges() {
    for (auto& [name, matter] : m_matters) {
        matter->LookForUnreportedChange();
    }
}

void SharedState::ForgetChanges() {
    for (const std::string& name : std::exchange(m_removed, {})) {
        m_matters.erase(name);
    }
    for (auto& [name, matter] : m_matters) {
        matter->ForgetChanges();
    }
}

}  // namespace gridlane
