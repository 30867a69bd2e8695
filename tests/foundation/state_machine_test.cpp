/*
 * Checks the order in which a StateMachine calls its states and which changes it ignores. Light
 * owns the machine and is also what the states are handed, so each Colour writes its calls into
 * the one list that the test compares at the end.
 */
#include "spare/foundation/state_machine.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

struct Light {
    std::vector<std::string> seen;
    StateMachine<Light> states{*this, 2};
};

class Colour : public State<Light> {
public:
    explicit Colour(std::string name) : m_name(std::move(name)) {}
    void Enter(Light& light) override {
        // The index is still that of the old state while the new one is entered; before the first
        // state it is -1.
        light.seen.push_back("enter " + m_name + " from " + std::to_string(light.states.CurrentStateIndex));
    }
    void Update(Light& light) override { light.seen.push_back(m_name); }
    void Exit(Light& light) override { light.seen.push_back("exit " + m_name); }

private:
    std::string m_name;
};

TEST(StateMachine, LeavesTheOldStateBeforeItEntersTheNew) {
    Light light;
    auto red = std::make_shared<Colour>("red");
    // The second red is a duplicate and gets no index, so green is 1; blue finds no room in a
    // machine made for 2.
    for (const auto& state : {red, red, std::make_shared<Colour>("green"), std::make_shared<Colour>("blue")}) {
        light.states.AddState(state);
    }
    light.states.Update();
    light.states.ChangeState(0);
    light.states.ChangeState(1);
    light.states.ChangeState(1);
    light.states.ChangeState(-1);
    light.states.ChangeState(2);
    light.states.Update();
    // Without the flag, a change to the current state does nothing; with it, green is left and
    // entered again.
    light.states.ChangeState(1, true);
    EXPECT_THAT(light.seen, ElementsAre("enter red from -1", "exit red", "enter green from 0", "green", "exit green",
                                        "enter green from 1"));
    EXPECT_THROW(light.states.ChangeState(2, true), std::out_of_range);
    EXPECT_EQ(light.states.CurrentStateIndex, 1);
}

}  // namespace
}  // namespace gridlane
