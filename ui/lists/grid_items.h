// The items of a list, of whatever type they are.
#pragma once

#include <vector>

#include "engine/core/param.h"

namespace gridlane {

/// A view of a vector that somebody else owns; nothing is copied. An item can be anything that a Param can hold. Mostly
/// it is a shared object, and two items are equal if they are the same object.
///
///     GridItems GridDataSource() const override { return m_cards; }
class GridItems {
public:
    /// This means that there is no data yet, which is different from an empty list. A list that gets it doesn't change
    /// anything.
    GridItems() = default;
    template <class T>
    GridItems(const std::vector<T>& items)
        : m_items(&items),
          m_count([](const void* list) { return static_cast<const std::vector<T>*>(list)->size(); }),
          m_at([](const void* list, size_t i) { return Param((*static_cast<const std::vector<T>*>(list))[i]); }) {}
    template <class T>
    GridItems(const std::vector<T>&&) = delete;

    explicit operator bool() const { return m_items != nullptr; }
    int Count() const { return m_items ? static_cast<int>(m_count(m_items)) : 0; }
    /// Empty for an index outside the list.
    Param operator[](int index) const {
        return index >= 0 && index < Count() ? m_at(m_items, static_cast<size_t>(index)) : Param();
    }
    /// -1 for an empty item, or one that isn't in the list.
    int IndexOf(const Param& item) const {
        for (int i = 0, count = item ? Count() : 0; i < count; ++i) {
            if ((*this)[i] == item) {
                return i;
            }
        }
        return -1;
    }

private:
    const void* m_items = nullptr;
    size_t (*m_count)(const void*) = nullptr;
    Param (*m_at)(const void*, size_t) = nullptr;
};

/// An item that consists of several things side by side, such as the two cards in a column of the garage.
class GridRow : public Object {
public:
    explicit GridRow(std::vector<Param> rowCells = {}) : cells(std::move(rowCells)) {}
    std::vector<Param> cells;
};

/// Marks an item that is created again for each refresh but always means the same, such as a panel of buttons among
/// cards.
class IGridPlaceholder {
public:
    virtual ~IGridPlaceholder() = default;
};

}  // namespace gridlane
