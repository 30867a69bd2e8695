/*
 * Checks the list helpers for exact results, including the order of permutations and the values at
 * the edges.
 */
#include "foundation/containers/lists.h"

namespace gridlane {
namespace {

using Ints = std::vector<int>;

TEST(Lists, PermuteInTheirKnownOrder) {
    // The order isn't sorted: 3 2 1 comes before 3 1 2, as when each entry in turn is swapped to
    // the front.
    EXPECT_EQ(GetPermutations(Ints{1, 2, 3}),
              (Table<int>{{1, 2, 3}, {1, 3, 2}, {2, 1, 3}, {2, 3, 1}, {3, 2, 1}, {3, 1, 2}}));
    EXPECT_EQ(GetPermutations(Ints{5}), (Table<int>{{5}}));
    EXPECT_TRUE(GetPermutations(Ints{}).empty());
    Ints hand(5);
    EXPECT_EQ(static_cast<int>(GetPermutations(ToIndexArray(hand)).size()), Factorial(5));
    EXPECT_THROW(Row(Table<int>{{1}}, 1), std::out_of_range);
}

// Numbers below 1 come back unchanged, so 0 gives 0, which agrees with an empty list having no
// permutations. 13! is 6227020800 and wraps around in 32 bits: less 4294967296 it is 1932053504.
TEST(Lists, HaveFactorials) {
    for (auto [x, factorial] : {std::pair(-3, -3), std::pair(0, 0), std::pair(1, 1), std::pair(2, 2), std::pair(5, 120),
                                std::pair(13, 1932053504)}) {
        EXPECT_EQ(Factorial(x), factorial);
    }
}

TEST(Lists, AreShuffledInPlace) {
    Ints list(100);
    Ints sorted = ToIndexArray(list);
    EXPECT_EQ(&Shuffle(list), &list);
    // With 100 entries, a shuffle that happens to keep the order is practically impossible.
    EXPECT_NE(list, sorted);
    EXPECT_THAT(list, testing::UnorderedElementsAreArray(sorted));
}

TEST(Lists, AreWrittenLineByLine) {
    EXPECT_EQ(ToStringKeyValue(std::map<std::string, bool>{{"a", true}, {"b", false}}), "a = True\nb = False");
    EXPECT_EQ(ToStringKeyValue(std::map<int, int>{}), "");
}

TEST(OnChange, CallsBackForAnotherValueOnly) {
    int value = 1;
    int calls = 0;
    OnChange(value, 1, [&] { ++calls; });
    EXPECT_EQ(calls, 0);
    OnChange(value, 2, [&] { ++calls; });
    EXPECT_EQ(calls, 1);
    EXPECT_EQ(value, 2);
}

}  // namespace
}  // namespace gridlane
