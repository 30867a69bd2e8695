/*
 * Picks positions in two steps: it fills the hand from the cheap end of a sorted pool, then
 * exchanges cards to get closer to the wanted total. The steps share the pool, the hand and its
 * running total. A position leaves the pool when it enters the hand, so none is picked twice. The
 * pool must stay sorted, because CountUpTo does a binary search; erasing keeps the order.
 */
#include "cards/random_hand.h"

#include <algorithm>
#include <numeric>

#include "engine/program/random.h"

namespace gridlane {

namespace {

class HandPicker {
public:
    HandPicker(const std::vector<int>& ratings, int wantedTotal) : m_ratings(ratings), m_wanted(wantedTotal) {
        m_pool.resize(ratings.size());
        std::iota(m_pool.begin(), m_pool.end(), 0);
        std::ranges::stable_sort(m_pool, {}, [&](size_t place) { return ratings[place]; });
    }

    std::vector<size_t> Pick() {
        int ideal = m_wanted / static_cast<int>(kHandSize);
        int cap = ideal;
        while (!m_pool.empty() && m_hand.size() < kHandSize) {
            // For a total of 100 and ratings 10, 18, 25, 30 and 40, the cap starts at 20 and
            // admits two cards. It then jumps to 25 and to 30, which makes 83. The 40 would exceed
            // 100, so the hand stays at four.
            cap = std::max(cap, Rating(m_pool.front()));
            size_t affordable = CountUpTo(cap);
            // This is taken before PickAmong erases cards. Once the whole pool has been on offer,
            // a higher cap adds nothing.
            bool wasAll = affordable == m_pool.size();
            if (!PickAmong(affordable) || wasAll) {
                break;
            }
            ++cap;
        }
        if (m_hand.size() == kHandSize && m_total < m_wanted) {
            // Only cards above an even share of the total remain for the exchange.
            m_pool.erase(m_pool.begin(), m_pool.begin() + static_cast<std::ptrdiff_t>(CountUpTo(ideal)));
            Improve();
        }
        return m_hand;
    }

private:
    int Rating(size_t place) const { return m_ratings[place]; }
    size_t CountUpTo(int rating) const {
        auto end = std::ranges::upper_bound(m_pool, rating, {}, [this](size_t place) { return Rating(place); });
        return static_cast<size_t>(end - m_pool.begin());
    }
    static size_t RandomBelow(size_t count) { return static_cast<size_t>(Random::Range(0, static_cast<int>(count))); }

    /// Fills the hand with cards from the `count` cheapest, as far as they go. Returns false when the next one would
    /// exceed the wanted total.
    bool PickAmong(size_t count) {
        // This holds for the first round only; later rounds start with a card in hand and ignore
        // the ratings.
        bool prefersBetterOnes = m_hand.empty();
        for (; count > 0 && m_hand.size() < kHandSize; --count) {
            size_t index = prefersBetterOnes ? PickByRating(count) : RandomBelow(count);
            size_t place = m_pool[index];
            if (m_total + Rating(place) > m_wanted) {
                return false;
            }
            m_total += Rating(place);
            m_hand.push_back(place);
            m_pool.erase(m_pool.begin() + static_cast<std::ptrdiff_t>(index));
        }
        return true;
    }

    size_t PickByRating(size_t count) const {
        float sum = 0;
        for (size_t i = 0; i < count; ++i) {
            sum += static_cast<float>(Rating(m_pool[i]));
        }
        // A card's rating is its share of the sum: with 10 and 30, a random value of 0.5 gives 20,
        // which is used up at the second card.
        float rest = Random::Value() * sum;
        for (size_t i = 0; i < count; ++i) {
            rest -= static_cast<float>(Rating(m_pool[i]));
            if (rest <= 0) {
                return i;
            }
        }
        // Rounding can leave a little of `rest` after the last card.
        return count - 1;
    }

    void Improve() {
        // There are no more attempts than cards in the pool, and each removes at most one, so
        // RandomBelow never gets 0 here.
        for (size_t attempts = std::min<size_t>(m_pool.size(), 3); attempts > 0 && m_total != m_wanted; --attempts) {
            size_t index = RandomBelow(m_pool.size());
            size_t& replaced = m_hand[RandomBelow(kHandSize)];
            int gain = Rating(m_pool[index]) - Rating(replaced);
            // At 90 of 100, a gain of 7 is taken; a gain of 15 is refused and still uses up an
            // attempt.
            if (gain > 0 && m_total + gain <= m_wanted) {
                m_total += gain;
                replaced = m_pool[index];
                m_pool.erase(m_pool.begin() + static_cast<std::ptrdiff_t>(index));
            }
        }
    }

    const std::vector<int>& m_ratings;
    int m_wanted;
    std::vector<size_t> m_pool;  // positions in the list, cheapest first
    std::vector<size_t> m_hand;
    int m_total = 0;
};

}  // namespace

std::vector<size_t> PickRandomHand(const std::vector<int>& ratings, int wantedTotal) {
    return HandPicker(ratings, wantedTotal).Pick();
}

}  // namespace gridlane
