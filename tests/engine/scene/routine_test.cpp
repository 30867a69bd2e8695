#include "engine/program/test_frame.h"

namespace engine {
namespace {

std::vector<std::string> s_steps;

class Runner : public Component {
    DESCRIBE(Runner, Component)
public:
    Routine Part(std::string name) {
        s_steps.push_back(name + " begins");
        AWAIT(NextFrame);
        s_steps.push_back(name + " ends");
    }
    Routine Whole() {
        s_steps.emplace_back("whole begins");
        AWAIT(Part("part"));
        Started other = StartRoutine(Part("other"));
        AWAIT(other);
        s_steps.emplace_back("whole ends");
    }
};
DESCRIBED(Runner)

class RoutineTest : public testing::Test, protected TestFrame {
protected:
    RoutineTest() { s_steps.clear(); }
    static std::vector<std::string> Steps() { return std::exchange(s_steps, {}); }
    Runner& runner = SceneObject::Create("Host").AddComponent<Runner>();
};

using Strings = std::vector<std::string>;

TEST_F(RoutineTest, StepsInsideTheStartCallAndThroughItsParts) {
    Started whole = runner.StartRoutine(runner.Whole());
    EXPECT_EQ(Steps(), (Strings{"whole begins", "part begins"}));
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"part ends", "other begins"}));
    EXPECT_TRUE(whole.IsRunning());
    RunFrames(1);
    EXPECT_EQ(Steps(), (Strings{"other ends", "whole ends"}));
    EXPECT_FALSE(whole.IsRunning());
}

}  // namespace
}  // namespace engine
