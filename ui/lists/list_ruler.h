// Calculates where the items of a list are along its length.
#pragma once

#include <functional>
#include <vector>

namespace gridlane {

/// A range of indexes, including the first and the last.
struct IndexRange {
    int first = 0;
    int last = -1;

    int Count() const { return last - first + 1; }
    bool Contains(int index) const { return index >= first && index <= last; }
    friend bool operator==(const IndexRange&, const IndexRange&) = default;
};

/// The arithmetic of all recycling lists. Distances are canvas units from the list's beginning, which is its top or its
/// left edge, so that lists across and lists down are the same here.
class ListRuler {
public:
    struct Gaps {
        float before = 0;  // the first item
        float between = 0;
        float after = 0;  // the last item
    };

    /// Places the items one after the other. `lengthOf` is called once for each item, in order.
    void Lay(int count, const Gaps& gaps, const std::function<float(int index)>& lengthOf);

    int Count() const { return static_cast<int>(m_starts.size()) - 1; }
    float Length() const;
    /// An index outside the list counts as the nearest end of the list, which has no length.
    float StartOf(int index) const;
    float LengthOf(int index) const;
    /// From the start of the first item to the end of the last one; 0 for an empty range.
    float LengthOf(IndexRange items) const;

    /// The items that are visible between two distances. If there is none, it returns the nearest item. The range is
    /// empty only if the list is.
    IndexRange Within(float from, float to) const;
    /// The largest number of items that can be visible at once in a window of that length.
    int MostWithin(float window) const;

private:
    Gaps m_gaps;
    // The start of each item, and where one more would start. These are doubles because many thousand lengths are added
    // up.
    std::vector<double> m_starts{0};
};

}  // namespace gridlane
