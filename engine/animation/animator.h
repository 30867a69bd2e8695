// Moves an object and what lies below it: plays the states of an animation.
#pragma once

#include <glm/vec4.hpp>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/animation.h"
#include "engine/scene/component.h"

namespace engine {

class StateBehaviour;

/// States are known by name. One that nobody has drawn is absent when asked for, and over at once when played: so an
/// animator does its part before there is an animation.
/// Switching the component off freezes the pose. When its object is switched off and on again it starts anew, without
/// parameters.
class Animator : public Component {
    DESCRIBE(Animator, Component, animation)
public:
    Animator();
    ~Animator() override;

    const std::shared_ptr<Animation>& GetAnimation() const { return animation; }
    /// Begins with its start state.
    void SetAnimation(std::shared_ptr<Animation> newAnimation);

    bool HasState(std::string_view state) const { return animation && animation->Find(state); }
    /// From its start, which shows at once.
    void Play(std::string_view state) { Enter(std::string(state), false); }
    /// The state as it is after so many seconds. It stands there until the next call: for those who keep the time.
    void ShowAt(std::string_view state, float seconds);
    /// The one that plays, or played last; empty when there was none.
    const std::string& State() const { return m_stateName; }
    /// In lengths of the state: 1 at its end, and more from there on.
    float NormalisedTime() const;
    /// Whether it is the state that plays, and has reached its end.
    bool HasFinished(std::string_view state) const { return m_stateName == state && NormalisedTime() >= 1; }

    /// Parameters decide what follows a state. They are numbers, flags and triggers; one that was never set is 0.
    void Set(std::string_view parameter, float value) { ParameterCalled(parameter) = {std::string(parameter), value}; }
    float Get(std::string_view parameter) const;
    /// Set until it has led to another state.
    void SetTrigger(std::string_view parameter) { ParameterCalled(parameter) = {std::string(parameter), 1, true}; }
    void ResetTrigger(std::string_view parameter) { Set(parameter, 0); }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Parameter {
        std::string name{};
        float value = 0;
        bool isTrigger = false;
    };
    /// What a track of the present state moves.
    struct Moved {
        const Animation::Track* track;
        Ref<Component> component;
        float* values;
        glm::vec4 start;
    };
    using Behaviours = std::vector<std::unique_ptr<StateBehaviour>>;

    Parameter& ParameterCalled(std::string_view name);

    static void RunAll();
    void Run();
    void Start();
    void Forget();
    void Enter(std::string state, bool atEnd);
    void FindMoved();
    void Show();
    /// Ends early and says false when one of them plays another state.
    bool RaiseEvents(float until);
    void Call(const Animation::Event& call);
    void Change(const Animation::Event& change);
    bool FollowNext(const std::vector<Animation::Next>& ways);
    bool HasMoreToDo() const;
    Behaviours& BehavioursOf(const Animation::State& state);

    std::shared_ptr<Animation> animation;

    const Animation::State* m_state = nullptr;  // null: nobody has drawn it
    std::string m_stateName;
    float m_time = 0;       // in seconds, since the state began
    float m_shownTime = 0;  // within the state
    int64_t m_startFrame = 0;
    uint32_t m_plays = 0;  // moves on with each state
    size_t m_nextEvent = 0;
    bool m_isHeld = false;  // at a time that is given from outside
    bool m_rests = false;   // nothing more happens by itself
    std::vector<Moved> m_moved;
    std::vector<Parameter> m_parameters;
    std::vector<Behaviours> m_behaviours;  // of each state that was played, by its place in the animation
};

}  // namespace engine
