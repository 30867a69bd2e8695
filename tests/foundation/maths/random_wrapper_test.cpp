/*
 * Draws often enough that each permitted integer turns up, and checks that the upper bound
 * doesn't.
 */
#include "spare/foundation/random_wrapper.h"

#include <set>

namespace gridlane {
namespace {

TEST(RandomWrapper, NeverReachesTheUpperBound) {
    RandomWrapper random;
    std::set<int> drawn;
    for (int i = 0; i < 200; ++i) {
        drawn.insert(random.Range(3, 6));
    }
    EXPECT_THAT(drawn, ::testing::ElementsAre(3, 4, 5));
}

}  // namespace
}  // namespace gridlane
