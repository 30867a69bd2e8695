#include "engine/program/test_frame.h"
#include "engine/scene/transform.h"

namespace engine {
namespace {

std::vector<std::string> s_calls;

struct IGreeter {
    virtual ~IGreeter() = default;
};

class Recorder : public Component, public IGreeter {
    DESCRIBE(Recorder, Component, Note)
public:
    void Note(const Param& param) { Add("note " + param.ToString()); }

protected:
    void Add(const std::string& call) { s_calls.push_back(Owner().Name() + " " + call); }
    void OnCreated() override { Add("created"); }
    void OnEnabled() override { Add("enabled"); }
    void OnFirstFrame() override { Add("first"); }
    void OnFrame() override { Add("frame"); }
    void OnLateFrame() override { Add("late"); }
    void OnDisabled() override { Add("disabled"); }
    void OnDestroyed() override { Add("destroyed"); }
};
DESCRIBED(Recorder)

class ComponentTest : public testing::Test, protected TestFrame {
protected:
    ComponentTest() { s_calls.clear(); }
    std::vector<std::string> Calls() { return std::exchange(s_calls, {}); }
};

using Strings = std::vector<std::string>;

TEST_F(ComponentTest, LivesThroughItsHooksInOrder) {
    SceneObject& parent = SceneObject::CreateInactive("P");
    SceneObject& child = SceneObject::Create("C", &parent);
    child.AddComponent<Recorder>();
    parent.AddComponent<Recorder>();
    EXPECT_EQ(Calls(), Strings{});
    parent.SetActive(true);
    EXPECT_EQ(Calls(), (Strings{"P created", "C created", "P enabled", "C enabled"}));
    RunFrames(2);
    EXPECT_EQ(Calls(), (Strings{"P first", "C first", "P frame", "C frame", "P late", "C late", "P frame", "C frame",
                                "P late", "C late"}));
    Ref<SceneObject> watched = child;
    parent.Destroy();
    EXPECT_TRUE(watched);
    RunFrames(1);
    EXPECT_EQ(Calls(), (Strings{"P frame", "C frame", "P late", "C late", "P disabled", "C disabled", "P destroyed",
                                "C destroyed"}));
    EXPECT_FALSE(watched);
}

}  // namespace
}  // namespace engine
