// The entries of a recycling list: those that show an item, in the order of the items, and those that are free.
#pragma once

#include "ui/lists/list_ruler.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class ListEntries {
public:
    enum class End { Front, Back };
    using Entries = std::vector<Ref<UIGridEntry>>;

    const Entries& All() const { return m_all; }
    const Entries& Used() const { return m_used; }
    const Entries& Unused() const { return m_unused; }
    /// The items that are shown.
    IndexRange Range() const {
        return m_used.empty() ? IndexRange() : IndexRange{m_used.front()->DataIndex(), m_used.back()->DataIndex()};
    }

    void Add(const Ref<UIGridEntry>& entry) {
        m_all.push_back(entry);
        m_unused.push_back(entry);
    }
    /// Null when all are in use.
    Ref<UIGridEntry> Next() const { return m_unused.empty() ? nullptr : m_unused.back(); }
    /// Uses the entry before or after the others. It may be one that was made for this item alone.
    void Take(const Ref<UIGridEntry>& entry, End end) {
        m_used.insert(end == End::Front ? m_used.begin() : m_used.end(), entry);
        std::erase(m_unused, entry);
    }
    Ref<UIGridEntry> Return(End end) {
        auto place = end == End::Front ? m_used.begin() : std::prev(m_used.end());
        Ref<UIGridEntry> entry = *place;
        m_used.erase(place);
        if (std::ranges::count(m_all, entry) > 0) {
            m_unused.push_back(entry);
        }
        return entry;
    }
    /// Moves the entries for which this holds to that end.
    void Gather(End end, const auto& holds) {
        std::ranges::stable_partition(m_used, [&](const auto& entry) { return holds(*entry) == (end == End::Front); });
    }

private:
    Entries m_all, m_used, m_unused;  // the next one is taken from the end
};

}  // namespace gridlane
