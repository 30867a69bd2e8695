/*
 * Tests the tree of scene objects: searching it, switching parts of it off, calling operations by
 * name, moving objects and copying them. The fixture builds a small tree in which each object
 * carries a Sign with its own name, so a search can be compared as a line of names. One leaf is
 * inactive, which makes the difference between skipping and including inactive objects visible.
 */
#include "engine/scene/scene_object.h"

#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

// Has nothing in common with Component; a search for it must look at the real type of each
// component.
struct INamed {
    virtual ~INamed() = default;
};

class Sign : public Component, public INamed {
    // Change is listed beside the fields, and the broadcast below calls it by that name.
    DESCRIBE(Sign, Component, text, next, all, Change)
public:
    std::string text = "?";
    Ref<Sign> next;
    std::vector<Ref<Sign>> all;
    void Change(const std::string& to) { text = to; }
};
DESCRIBED(Sign)

class Other : public Component {
    DESCRIBE(Other, Component)
};
DESCRIBED(Other)

/// Root: A (a1, inactive a2), B, each with a Sign of its name.
class SceneObjectTest : public testing::Test, protected TestFrame {
protected:
    static SceneObject& Make(const std::string& name, SceneObject* parent) {
        SceneObject& object = SceneObject::Create(name, parent);
        // Comes before the Sign, so a search for a Sign has to pass over a component of another
        // type.
        object.AddComponent<Other>();
        object.AddComponent<Sign>().text = name;
        return object;
    }
    // Runs after the members below have been initialized, so a2 already exists.
    SceneObjectTest() { a2.SetActive(false); }

    static std::string Texts(const std::vector<Ref<Sign>>& signs) {
        std::string texts;
        for (const Ref<Sign>& sign : signs) {
            texts += sign->text + " ";
        }
        return texts;
    }

    // The order of these members matters: each parent has to be declared before its children,
    // which use it as they are initialized.
    SceneObject& root = Make("root", nullptr);
    SceneObject& a = Make("A", &root);
    SceneObject& a1 = Make("a1", &a);
    SceneObject& a2 = Make("a2", &a);
    SceneObject& b = Make("B", &root);
};

TEST_F(SceneObjectTest, IsFoundDepthFirstByTypeInterfaceNameAndPath) {
    EXPECT_EQ(Texts(root.FindAllBelow<Sign>(Inactive::Skip)), "root A a1 B ");
    EXPECT_EQ(Texts(root.FindAllBelow<Sign>(Inactive::Include)), "root A a1 a2 B ");
    // A search below or above an object begins with the object itself.
    EXPECT_EQ(a.FindBelow<INamed>(Inactive::Skip), a.Find<INamed>());
    EXPECT_EQ(a1.FindAbove<Sign>(Inactive::Skip)->text, "a1");
    EXPECT_FALSE(a2.Find<Transform>() == root.Find<Transform>());
    EXPECT_EQ(root.FindChild("A/a2"), &a2);
    // FindChild follows a path from the direct children, while FindDescendant, next, looks at any
    // depth.
    EXPECT_EQ(root.FindChild("a2"), nullptr);
    EXPECT_EQ(root.FindDescendant("a2", Inactive::Include), &a2);
    EXPECT_EQ(root.FindDescendant("a2", Inactive::Skip), nullptr);
    EXPECT_EQ(Scene::FindObject("root/A/a1", Inactive::Skip), &a1);
    // A path may begin at any object, not just at a root, but each further name must be a direct
    // child: "root/a1" finds nothing.
    EXPECT_EQ(Scene::FindObject("A/a1", Inactive::Skip), &a1);
    EXPECT_EQ(Scene::FindObject("A/a2", Inactive::Skip), nullptr);
    EXPECT_EQ(Scene::FindObject("root/a1", Inactive::Include), nullptr);
    EXPECT_EQ(Scene::FindObject("B", Inactive::Skip), &b);
    EXPECT_EQ(Scene::FindAll<Sign>(Inactive::Include).size(), 5);
    // The object has no rectangle, so the search gives an empty reference, which throws when it is
    // used.
    EXPECT_THROW(root.Find<RectTransform>()->Size(), EmptyReference);
    EXPECT_EQ(a2.Path(), "root/A/a2");
}

TEST_F(SceneObjectTest, TellsItsThreeStatesApart) {
    Ref<Sign> sign = a1.Find<Sign>();
    a.SetActive(false);
    // Switching off a parent changes neither the child's own state nor that of its component, only
    // whether the child is active in the hierarchy.
    EXPECT_TRUE(sign->IsEnabled());
    EXPECT_TRUE(a1.IsActiveSelf());
    EXPECT_FALSE(a1.IsActiveInHierarchy());
    a.SetActive(true);
    sign->SetEnabled(false);
    EXPECT_TRUE(a1.IsActiveInHierarchy());
    EXPECT_FALSE(sign->IsActiveAndEnabled());
}

TEST_F(SceneObjectTest, ReachesOperationsByNameAndIgnoresWhoHasNone) {
    root.Broadcast("Change", "new", Inactive::Skip);
    // The inactive a2 was skipped and keeps its text.
    EXPECT_EQ(Texts(root.FindAllBelow<Sign>(Inactive::Include)), "new new new a2 new ");
    EXPECT_NO_THROW(root.Broadcast("NoSuchOperation", {}, Inactive::Include));
}

TEST_F(SceneObjectTest, MovesBelowNewParentsAndAmongItsSiblings) {
    a.GetTransform().SetLocalPosition({1, 2, 3});
    a.GetTransform().SetLocalAngles({0, 90, 0});
    a.GetTransform().SetLocalScale(2);
    a1.GetTransform().SetLocalPosition({0, 0, 1});
    glm::vec3 world = a1.GetTransform().Position();
    // The local (0, 0, 1) is scaled to (0, 0, 2), turned to (2, 0, 0) and moved by (1, 2, 3),
    // which gives (3, 2, 3).
    EXPECT_NEAR(world.x, 3, 1e-5);
    a1.SetParent(&b, Keep::World);
    EXPECT_NEAR(glm::distance(a1.GetTransform().Position(), world), 0, 1e-5);
    EXPECT_NEAR(a1.GetTransform().Scale().y, 2, 1e-5);
    a1.SetParent(&a, Keep::Local);
    // B has neither moved nor turned, so the local position below it equaled the world position.
    // Keep::Local carries those numbers over to the new parent.
    EXPECT_NEAR(glm::distance(a1.GetTransform().LocalPosition(), world), 0, 1e-5);
    EXPECT_EQ(a1.SiblingIndex(), 1);
    a1.SetSiblingIndex(0);
    EXPECT_EQ(a.Children().front(), &a1);
    // An index beyond the end means the last place.
    a1.SetSiblingIndex(99);
    EXPECT_EQ(a.Children().back(), &a1);
    // An object can't become a child of its own descendant, as that would close the tree to a
    // ring.
    EXPECT_THROW(a.SetParent(&a1, Keep::Local), std::invalid_argument);
    a1.SetParent(&a2, Keep::Local);
    EXPECT_FALSE(a1.IsActiveInHierarchy());
}

TEST_F(SceneObjectTest, IsCopiedWithItsInnerReferences) {
    a.Find<Sign>()->next = a2.Find<Sign>();
    // One reference points into the part that is copied, the other out of it. In the copy, the
    // first must lead to the new a1, the second still to the original B.
    a.Find<Sign>()->all = {a1.Find<Sign>(), b.Find<Sign>()};
    a.GetTransform().SetLocalAngles({0, 45, 0});
    SceneObject& copy = a.Clone(&b);
    Ref<Sign> sign = copy.Find<Sign>();
    EXPECT_EQ(copy.Path(), "root/B/A");
    EXPECT_EQ(sign->next, copy.FindChild("a2")->Find<Sign>());
    // The copy of a2 is inactive like its model, although the copy as a whole is active.
    EXPECT_FALSE(sign->next->Owner().IsActiveSelf());
    EXPECT_EQ(sign->all[0], copy.FindChild("a1")->Find<Sign>());
    EXPECT_EQ(sign->all[1], b.Find<Sign>());
    EXPECT_NEAR(copy.GetTransform().LocalAngles().y, 45, 1e-4);
    EXPECT_TRUE(copy.IsActiveInHierarchy());
}

}  // namespace
}  // namespace engine
