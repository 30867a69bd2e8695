/*
 * Checks that CloneByBytes also copies what shared pointers lead to: after the original's twig
 * goes from 3 leaves to 0, the copy's still has 3, and a null twig stays null.
 */
#include "spare/foundation/clone.h"

#include "engine/core/members.h"

namespace gridlane {
namespace {

struct Branch {
    int leaves = 0;
    std::string name{};
    std::vector<std::shared_ptr<Branch>> twigs{};
    MEMBERS(Branch, leaves, name, twigs)
};

TEST(CloneByBytes, SharesNothing) {
    Branch tree{.twigs = {std::make_shared<Branch>(Branch{.leaves = 3}), nullptr}};
    std::shared_ptr<Branch> copy = CloneByBytes(&tree);
    tree.twigs[0]->leaves = 0;
    EXPECT_EQ(copy->twigs[0]->leaves, 3);
    EXPECT_EQ(copy->twigs[1], nullptr);
}

}  // namespace
}  // namespace gridlane
