// Where the items of a list lie along it.
#pragma once

#include <functional>
#include <vector>

namespace gridlane {

/// From the first to the last, both included.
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

    /// Lays the items one behind the other; `lengthOf` is asked once for each, in order.
    void Lay(int count, const Gaps& gaps, const std::function<float(int index)>& lengthOf);

    int Count() const { return static_cast<int>(m_starts.size()) - 1; }
    float Length() const;
    /// An index outside the list counts as the nearest end of it.
    float StartOf(int index) const;
    float LengthOf(int index) const;
    /// From the start of the first of them to the end of the last; 0 for none.
    float LengthOf(IndexRange items) const;

    /// The items that show between two distances; where there is none, the nearest. Empty only for an empty list.
    IndexRange Within(float from, float to) const;
    /// The most items that a window of that length ever shows at once.
    int MostWithin(float window) const;

private:
    Gaps m_gaps;
    // Of each item, and of one more that would follow. Doubles, because many thousand lengths are added up.
    std::vector<double> m_starts{0};
};

}  // namespace gridlane
