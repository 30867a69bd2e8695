// The tables of design data, such as all cars or all packs, found by their type.
#pragma once

#include <memory>

namespace gridlane {

namespace detail {
template <class Table>
inline constinit std::shared_ptr<Table> g_designTable;
}

/// The one table of its type, such as DesignTable<CardList>(). It stays for the whole run, and is null until its sheet
/// is read.
template <class Table>
Table* DesignTable() {
    return detail::g_designTable<Table>.get();
}

/// Called for each table when the game's data is loaded, and by tests that bring their own rows.
template <class Table>
void SetDesignTable(std::shared_ptr<Table> table) {
    detail::g_designTable<Table> = std::move(table);
}

}  // namespace gridlane
