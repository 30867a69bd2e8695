#pragma once

#include <algorithm>
#include <functional>
#include <list>
#include <ranges>
#include <span>
#include <stdexcept>
#include <unordered_map>
#include <utility>
#include <vector>

namespace gridlane {

/// A map of limited size that forgets the entry unused for longest when a new one needs its place. Adding an entry and
/// reading it with [] count as use; other ways to read it don't. Loops go from the newest entry to the oldest.
template <class TKey, class TValue>
class LruCache {
public:
    using Entry = std::pair<TKey, TValue>;

    explicit LruCache(int capacity) : m_capacity(static_cast<size_t>(capacity)) {
        if (capacity < 1) {
            throw std::invalid_argument("A cache needs room for at least one entry");
        }
        m_dict.reserve(m_capacity);
    }
    LruCache(const LruCache&) = delete;
    LruCache& operator=(const LruCache&) = delete;

    /// Called for each entry that must make room for a new one, while it is still in the map.
    std::function<void(const TKey&, const TValue&)> Evicted;

    int Count() const { return static_cast<int>(m_dict.size()); }
    int Capacity() const { return static_cast<int>(m_capacity); }

    /// Raises std::out_of_range for a missing key.
    TValue& operator[](const TKey& key) {
        MoveToFront(m_dict.at(key));
        return m_list.front().second;
    }
    void Add(const TKey& key, TValue value) {
        if (auto at = m_dict.find(key); at != m_dict.end()) {
            MoveToFront(at->second);
            m_list.front().second = std::move(value);
        } else {
            DoAdd(key, std::move(value));
        }
    }

    bool ContainsKey(const TKey& key) const { return m_dict.contains(key); }
    bool Contains(const Entry& entry) const {
        const TValue* value = TryGetValue(entry.first);
        return value && *value == entry.second;
    }
    /// The value under the key, or null. This doesn't count as use.
    const TValue* TryGetValue(const TKey& key) const {
        auto at = m_dict.find(key);
        return at == m_dict.end() ? nullptr : &at->second->second;
    }

    bool Remove(const TKey& key) {
        auto at = m_dict.find(key);
        if (at == m_dict.end()) {
            return false;
        }
        m_list.erase(at->second);
        m_dict.erase(at);
        return true;
    }
    bool Remove(const Entry& entry) { return Contains(entry) && Remove(entry.first); }
    void Clear() {
        m_dict.clear();
        m_list.clear();
    }

    /// These four must not be called while the map is empty.
    const TKey& OldestKey() const { return m_list.back().first; }
    const TValue& OldestValue() const { return m_list.back().second; }
    const TKey& NewestKey() const { return m_list.front().first; }
    const TValue& NewestValue() const { return m_list.front().second; }

    /// Keys and values come in no particular order.
    auto Keys() const { return std::views::keys(m_dict); }
    std::vector<TValue> Values() const {
        std::vector<TValue> values;
        std::ranges::transform(m_dict, std::back_inserter(values), [](const auto& e) { return e.second->second; });
        return values;
    }
    void CopyTo(std::span<Entry> array, int arrayIndex) const {
        std::ranges::copy(m_list, array.subspan(static_cast<size_t>(arrayIndex), m_list.size()).begin());
    }
    auto begin() const { return m_list.begin(); }
    auto end() const { return m_list.end(); }

private:
    using Node = typename std::list<Entry>::iterator;

    void MoveToFront(Node node) { m_list.splice(m_list.begin(), m_list, node); }
    void DoAdd(const TKey& key, TValue value) {
        if (m_dict.size() < m_capacity) {
            m_list.emplace_front(key, std::move(value));
        } else {
            if (Evicted) {
                Evicted(OldestKey(), OldestValue());
            }
            m_dict.erase(OldestKey());
            MoveToFront(std::prev(m_list.end()));
            m_list.front() = Entry(key, std::move(value));
        }
        m_dict.emplace(key, m_list.begin());
    }

    std::list<Entry> m_list;  // newest first
    std::unordered_map<TKey, Node> m_dict;
    size_t m_capacity;
};

}  // namespace gridlane
