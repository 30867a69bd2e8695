/*
 * Checks which entry a full cache drops and when its listener hears of it. Iteration goes from the
 * newest entry to the oldest, so the lists show the order of use.
 */
#include "spare/foundation/lru_cache.h"

namespace gridlane {
namespace {

using Cache = LruCache<std::string, int>;
using Entries = std::vector<Cache::Entry>;

Entries EntriesOf(const Cache& cache) {
    return {cache.begin(), cache.end()};
}

TEST(LruCache, ForgetsTheEntryUnusedForLongest) {
    Cache cache(2);
    std::string evicted;
    cache.Evicted = [&](const std::string& key, int value) {
        // The listener is called while the entry is still in the cache.
        EXPECT_TRUE(cache.ContainsKey(key));
        evicted += key + std::to_string(value);
    };
    cache.Add("a", 1);
    cache.Add("b", 2);
    // This read makes "a" newer than "b", so "b" has to go next.
    EXPECT_EQ(cache["a"], 1);
    cache.Add("c", 3);
    EXPECT_EQ(evicted, "b2");
    EXPECT_EQ(EntriesOf(cache), (Entries{{"c", 3}, {"a", 1}}));

    EXPECT_EQ(*cache.TryGetValue("a"), 1);  // this doesn't count as a use
    cache.Add("d", 4);
    EXPECT_EQ(evicted, "b2a1");

    cache.Add("c", 5);  // replaces the value, and makes the entry the newest
    EXPECT_EQ(EntriesOf(cache), (Entries{{"c", 5}, {"d", 4}}));
    EXPECT_EQ(cache.OldestKey(), "d");
    EXPECT_THROW(cache["a"], std::out_of_range);

    // Key and value must both match, and "c" holds 5 by now.
    EXPECT_FALSE(cache.Remove(Cache::Entry("c", 4)));
    EXPECT_TRUE(cache.Remove(Cache::Entry("c", 5)));
    cache.Clear();
    EXPECT_EQ(cache.Count(), 0);
    // Neither Remove nor Clear calls the listener.
    EXPECT_EQ(evicted, "b2a1");
}

TEST(LruCache, StaysAsItWasWhenAListenerFails) {
    Cache cache(1);
    cache.Add("a", 1);
    cache.Evicted = [](const std::string&, int) { throw std::runtime_error("no"); };
    // The exception comes before anything has changed, so "a" stays and "b" isn't added.
    EXPECT_THROW(cache.Add("b", 2), std::runtime_error);
    EXPECT_EQ(EntriesOf(cache), (Entries{{"a", 1}}));
}

}  // namespace
}  // namespace gridlane
