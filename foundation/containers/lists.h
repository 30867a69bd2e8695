// Small operations on lists, and on values by reference.
#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <numeric>
#include <span>
#include <string>
#include <vector>

#include "engine/core/entropy.h"
#include "engine/core/format.h"

namespace gridlane {

template <class T>
using Table = std::vector<std::vector<T>>;  // rows of equal length

template <class T>
std::vector<T> ToList(std::span<const T> array) {
    return {array.begin(), array.end()};
}

template <class T>
void Swap(T& a, T& b) {
    std::swap(a, b);
}

/// Shuffles the list in place.
template <class T>
std::vector<T>& Shuffle(std::vector<T>& list) {
    std::ranges::shuffle(list, engine::Entropy());
    return list;
}

/// 1 * 2 * ... * x; x itself below 2. Wraps around above 12.
constexpr int Factorial(int x) {
    uint32_t product = static_cast<uint32_t>(x);
    for (uint32_t factor = 2; x > 2 && factor < static_cast<uint32_t>(x); ++factor) {
        product *= factor;
    }
    return static_cast<int>(product);
}

/// Overwrites the list with 0, 1, 2...
inline std::vector<int>& ToIndexArray(std::vector<int>& x) {
    std::iota(x.begin(), x.end(), 0);
    return x;
}

/// All orders of the elements, one in each row. Callers rely on the order of the rows: 123, 132, 213, 231, 321, 312.
template <class T>
Table<T> GetPermutations(std::vector<T> x) {
    Table<T> rows;
    auto permute = [&](auto& self, size_t k) -> void {
        if (k + 1 >= x.size()) {
            rows.push_back(x);
            return;
        }
        for (size_t i = k; i < x.size(); ++i) {
            std::swap(x[k], x[i]);
            self(self, k + 1);
            std::swap(x[k], x[i]);
        }
    };
    if (!x.empty()) {
        permute(permute, 0);
    }
    return rows;
}

template <class T>
const std::vector<T>& Row(const Table<T>& table, int rowNumber) {
    return table.at(static_cast<size_t>(rowNumber));
}

/// The map as text: a line "key = value" for each entry, in the map's order.
std::string ToStringKeyValue(const auto& dictionary) {
    std::string text;
    for (const auto& [key, value] : dictionary) {
        text += (text.empty() ? "" : "\n") + Format("{0} = {1}", key, value);
    }
    return text;
}

/// If the new value differs, writes it and calls back.
template <class T>
void OnChange(T& originalValue, const T& newValue, const auto& callback) {
    if (!(originalValue == newValue)) {
        originalValue = newValue;
        callback();
    }
}

}  // namespace gridlane
