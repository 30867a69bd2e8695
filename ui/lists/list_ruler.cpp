/*
 * Stores the running sum of lengths and gaps once, so that positions and lengths are simple
 * subtractions and the visible range is a binary search.
 */
#include "ui/lists/list_ruler.h"

#include <algorithm>

namespace gridlane {

void ListRuler::Lay(int count, const Gaps& gaps, const std::function<float(int)>& lengthOf) {
    m_gaps = gaps;
    m_starts.assign(1, gaps.before);
    m_starts.reserve(static_cast<size_t>(count) + 1);
    for (int i = 0; i < count; ++i) {
        // With 10 before, 5 between and lengths 100 and 50, the starts are 10, 115 and 170.
        // Negative lengths count as 0, because the searches need ascending starts.
        m_starts.push_back(m_starts.back() + std::max(lengthOf(i), 0.f) + gaps.between);
    }
}

float ListRuler::Length() const {
    return m_gaps.before + LengthOf({0, Count() - 1}) + m_gaps.after;
}

float ListRuler::StartOf(int index) const {
    return static_cast<float>(m_starts[static_cast<size_t>(std::clamp(index, 0, Count()))]);
}

float ListRuler::LengthOf(int index) const {
    return LengthOf({index, index});
}

float ListRuler::LengthOf(IndexRange items) const {
    auto first = static_cast<size_t>(std::clamp(items.first, 0, Count()));
    auto behind = static_cast<size_t>(std::clamp(items.last + 1, 0, Count()));
    // The start behind the range includes one gap too many. In that example both items give 170 -
    // 10 - 5 = 155.
    return behind > first ? static_cast<float>(m_starts[behind] - m_starts[first] - m_gaps.between) : 0;
}

IndexRange ListRuler::Within(float from, float to) const {
    // The clamps below need at least one item, or their upper limit would be -1.
    if (Count() == 0) {
        return {};
    }
    // An item ends where the gap before the next one begins.
    auto first = std::ranges::upper_bound(m_starts, double{from} + m_gaps.between) - m_starts.begin() - 1;
    // An item that starts exactly at `to` is left out: with those starts, Within(20, 115) is item
    // 0 alone.
    auto last = std::ranges::lower_bound(m_starts, double{to}) - m_starts.begin() - 1;
    int firstItem = std::clamp(static_cast<int>(first), 0, Count() - 1);
    // A window inside a gap, such as 110 to 115, gives the item after it.
    return {firstItem, std::clamp(static_cast<int>(last), firstItem, Count() - 1)};
}

int ListRuler::MostWithin(float window) const {
    size_t most = 0;
    for (size_t first = 0, last = 0; last + 1 < m_starts.size(); ++last) {
        // Two items are visible together if the distance from the end of the first to the start of
        // the last is less than the window. With a gap of 5, a window of 6 can show parts of two
        // neighbours, but a window of 5 cannot.
        while (first < last && m_starts[last] - (m_starts[first + 1] - m_gaps.between) >= window) {
            ++first;
        }
        most = std::max(most, last - first + 1);
    }
    return static_cast<int>(most);
}

}  // namespace gridlane
