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

/// States are known by name. Playing one that the animation doesn't have is no error: it counts as finished at once, so
/// the game works before an animation is drawn. Switching the component off freezes the pose. When its object is
/// switched off and on again, the animation starts anew and all parameters are forgotten.
class Animator : public Component {
    DESCRIBE(Animator, Component, animation)
public:
    Animator();
    ~Animator() override;

    const std::shared_ptr<Animation>& GetAnimation() const { return animation; }
    /// Replaces the animation. It begins with the pose at the end of its start state.
    void SetAnimation(std::shared_ptr<Animation> newAnimation);

    bool HasState(std::string_view state) const { return animation && animation->Find(state); }
    /// Plays a state from its start; the first pose shows at once.
    void Play(std::string_view state) { Enter(std::string(state), false); }
    /// Shows the pose that a state has after so many seconds and holds it until the next call, for callers that keep
    /// the time themselves.
    void ShowAt(std::string_view state, float seconds);
    /// The state that plays, or played last; empty before the first one.
    const std::string& State() const { return m_stateName; }
    /// How far the state has played, in lengths of the state: 1 at its end, and more from there on.
    float NormalisedTime() const;
    /// Whether this state plays and has reached its end.
    bool HasFinished(std::string_view state) const { return m_stateName == state && NormalisedTime() >= 1; }

    /// Parameters decide what follows a state. They are numbers, flags and triggers; one that was never set is 0.
    void Set(std::string_view parameter, float value) { ParameterCalled(parameter) = {std::string(parameter), value}; }
    float Get(std::string_view parameter) const;
    /// A trigger stays set until it has led to another state.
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
    /// Raises the events that are due up to that time. Stops and returns false when one of them plays another state.
    bool RaiseEvents(float until);
    void Call(const Animation::Event& call);
    void Change(const Animation::Event& change);
    bool FollowNext(const std::vector<Animation::Next>& ways);
    bool HasMoreToDo() const;
    Behaviours& BehavioursOf(const Animation::State& state);

    std::shared_ptr<Animation> animation;

    const Animation::State* m_state = nullptr;  // null: the animation has no such state
    std::string m_stateName;
    float m_time = 0;       // in seconds, since the state began
    float m_shownTime = 0;  // the time in the state that was shown last
    int64_t m_startFrame = 0;
    uint32_t m_plays = 0;  // counts the states played, to notice when a callback has played another
    size_t m_nextEvent = 0;
    bool m_isHeld = false;  // ShowAt gives the time
    bool m_rests = false;   // nothing changes by itself until another state is played
    std::vector<Moved> m_moved;
    std::vector<Parameter> m_parameters;
    std::vector<Behaviours> m_behaviours;  // for each state, by its index in the animation
};

}  // namespace engine
