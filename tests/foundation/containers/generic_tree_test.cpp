/*
 * Checks that child numbers start at 1, so with two children 0 and 3 give null, and that a node is
 * visited before its children.
 */
#include "spare/foundation/generic_tree.h"

namespace gridlane {
namespace {

TEST(GenericTree, CountsChildrenFromOneAndWalksDepthFirst) {
    auto root = std::make_shared<GenericNode<std::string>>("R");
    root->AddChild("A");
    root->AddChildren({std::make_shared<GenericNode<std::string>>("B")});
    GenericTree<std::string> tree("R");
    // The tree works on the node it is given, here A below `root`.
    tree.AddChild(tree.GetChild(root, 1), "A1");
    EXPECT_EQ(tree.GetChild(root, 2)->Data(), "B");
    EXPECT_EQ(root->GetChild(0), nullptr);
    EXPECT_EQ(root->GetChild(3), nullptr);

    std::string visited;
    auto visitor = [&](const std::string& data) { visited += data + " "; };
    root->Traverse(visitor);
    EXPECT_EQ(visited, "R A A1 B ");
    tree.Traverse(root, visitor);
    // The second walk adds "R R A A1 B ", with one R more than root->Traverse.
    EXPECT_EQ(visited, "R A A1 B R R A A1 B ");
}

}  // namespace
}  // namespace gridlane
