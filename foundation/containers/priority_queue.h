#pragma once

#include <fmt/format.h>

#include <functional>
#include <stdexcept>
#include <vector>

namespace gridlane {

/// A queue whose top is the item that ranks lowest. Items that are pushed before the first read are only collected. The
/// order among equal items follows from how the heap is built, and callers rely on it.
template <class T>
class PriorityQueue {
public:
    /// Below, at or above 0 when the first item ranks lower, equal or higher.
    using Comparer = std::function<int(const T&, const T&)>;
    using Match = std::function<bool(const T&)>;

    PriorityQueue(int capacity, Comparer comparer) : m_comparer(std::move(comparer)) {
        m_items.reserve(static_cast<size_t>(capacity < 1 ? kDefaultCapacity : capacity));
    }

    int Count() const { return static_cast<int>(m_items.size()); }

    void Push(T value) {
        m_items.push_back(std::move(value));
        if (m_isHeap) {
            T last = std::move(m_items.back());
            SiftUp(m_items.size() - 1, std::move(last), 0);
        }
    }
    void Pop() {
        Heapify();
        if (m_items.empty()) {
            return;
        }
        T last = std::move(m_items.back());
        m_items.pop_back();
        if (!m_items.empty()) {
            SiftUp(SiftDown(0), std::move(last), 0);
        }
    }
    /// The item that ranks lowest; an empty T when the queue is empty.
    T Top() {
        Heapify();
        return m_items.empty() ? T() : m_items.front();
    }

    /// These four look at the items in the order in which they are stored, not by rank.
    const T& operator[](int index) const { return m_items.at(static_cast<size_t>(index)); }
    bool Exists(const Match& match) const { return FindIndex(0, Count(), match) >= 0; }
    /// The first stored item that matches; an empty T when none does.
    T Find(const Match& match) const {
        int index = FindIndex(0, Count(), match);
        return index < 0 ? T() : (*this)[index];
    }
    int FindIndex(int startIndex, int count, const Match& match) const {
        if (startIndex < 0 || startIndex > Count()) {
            throw std::out_of_range(
                fmt::format("Arguments out of range. StartIndex {} > Size: {}", startIndex, Count()));
        }
        int limit = Count() - count;
        if (count < 0 || startIndex > limit) {
            throw std::out_of_range(
                fmt::format("Count: {} < 0 or StartIndex: {} > Limit: {}", count, startIndex, limit));
        }
        if (!match) {
            throw std::invalid_argument("match is null. Cannot continue.");
        }
        for (int i = startIndex; i < startIndex + count; ++i) {
            if (match((*this)[i])) {
                return i;
            }
        }
        return -1;
    }

private:
    static constexpr int kDefaultCapacity = 6;

    /// Lets an item rise from a free slot until its parent ranks no higher, never above `boundary`.
    void SiftUp(size_t index, T item, size_t boundary) {
        while (index > boundary) {
            size_t parent = (index - 1) / 2;
            if (m_comparer(m_items[parent], item) <= 0) {
                break;
            }
            m_items[index] = std::move(m_items[parent]);
            index = parent;
        }
        m_items[index] = std::move(item);
    }
    /// Moves a free slot down to a leaf, each time along the child that ranks lower, or the left one of two equal ones.
    size_t SiftDown(size_t index) {
        for (size_t child = 2 * index + 1; child < m_items.size(); child = 2 * index + 1) {
            if (child + 1 < m_items.size() && m_comparer(m_items[child + 1], m_items[child]) < 0) {
                ++child;
            }
            m_items[index] = std::move(m_items[child]);
            index = child;
        }
        return index;
    }
    void Heapify() {
        if (m_isHeap) {
            return;
        }
        for (size_t i = m_items.size() / 2; i-- > 0;) {
            T item = std::move(m_items[i]);
            SiftUp(SiftDown(i), std::move(item), i);
        }
        m_isHeap = true;
    }

    std::vector<T> m_items;
    Comparer m_comparer;
    bool m_isHeap = false;
};

}  // namespace gridlane
