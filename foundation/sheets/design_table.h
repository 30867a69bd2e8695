// Where the tables of design data are found.
#pragma once

#include <memory>

namespace gridlane {

namespace detail {
template <class Table>
inline constinit std::shared_ptr<Table> g_designTable;
}

/// The one table of its type, for the whole run; null until its sheet was read. DesignTable<CardList>()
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
