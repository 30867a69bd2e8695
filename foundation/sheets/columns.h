// How the row type of a table names the columns of its design sheet. The sheet reader and the change reports both work
// from this one list.
#pragma once

#include "engine/core/each.h"

/// Put it in a row type. It lists the stored members in order, each with the header of its column:
///
///     COLUMNS(CardTierData, ("Tier", m_tier), ("Drive", SetDriveType), (m_upgradeStages), (DefaultColumnMethod))
///
/// What a member does follows from its type. A field takes the cell (text, int, float, bool or GUID; an empty cell
/// leaves the default); a method with one text is called with the cell; a method with two texts gets the header and the
/// cell of every column that isn't listed. A field without a header is filled by those methods, and is listed for
/// change reports and copies.
#define COLUMNS(Type, ...)                          \
public:                                             \
    static void Columns(auto&& column) {            \
        using Self = Type;                          \
        GRIDLANE_EACH(GRIDLANE_COLUMN, __VA_ARGS__) \
    }                                               \
                                                    \
private:

#define GRIDLANE_COLUMN(entry) GRIDLANE_COLUMN_PICK entry
#define GRIDLANE_COLUMN_PICK(...) \
    GRIDLANE_COLUMN_PICK_OF(__VA_ARGS__, GRIDLANE_COLUMN_2, GRIDLANE_COLUMN_1)(__VA_ARGS__)
#define GRIDLANE_COLUMN_PICK_OF(a, b, chosen, ...) chosen
#define GRIDLANE_COLUMN_1(member) column("", #member, &Self::member);
#define GRIDLANE_COLUMN_2(header, member) column(header, #member, &Self::member);
