// An object's states, of which one is current.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

namespace gridlane {

template <class T>
class State {
public:
    virtual ~State() = default;
    virtual void Enter(T& /*owner*/) {}
    virtual void Update(T& /*owner*/) {}
    virtual void FixedStepUpdate(T& /*owner*/) {}
    virtual void Exit(T& /*owner*/) {}
};

/// The owner holds the machine and passes its own updates on to it. States are known by their index, in the order in
/// which they were added.
template <class T>
class StateMachine {
public:
    StateMachine(T& owner, int maxNumberOfStates) : m_owner(owner), m_maxNumberOfStates(maxNumberOfStates) {}

    /// Adds a state, unless it is there already or the machine is full.
    void AddState(const std::shared_ptr<State<T>>& state) {
        if (std::ssize(m_statesList) < m_maxNumberOfStates && std::ranges::count(m_statesList, state) == 0) {
            m_statesList.push_back(state);
        }
    }

    /// Leaves the present state and enters another one. Without `force`, the same state again and an index that the
    /// machine has no room for are ignored. Any other index without a state raises std::out_of_range.
    void ChangeState(int newIndex, bool force = false) {
        bool isValid = newIndex >= 0 && newIndex < m_maxNumberOfStates;
        if (!force && (!isValid || newIndex == CurrentStateIndex)) {
            return;
        }
        std::shared_ptr<State<T>> next = m_statesList.at(static_cast<size_t>(newIndex));
        if (m_currentState) {
            m_currentState->Exit(m_owner);
        }
        m_currentState = next;
        next->Enter(m_owner);
        CurrentStateIndex = newIndex;
    }

    void Update() {
        if (std::shared_ptr<State<T>> state = m_currentState) {
            state->Update(m_owner);
        }
    }
    void FixedStepUpdate() {
        if (std::shared_ptr<State<T>> state = m_currentState) {
            state->FixedStepUpdate(m_owner);
        }
    }

    const std::shared_ptr<State<T>>& CurrentState() const { return m_currentState; }

    int CurrentStateIndex = -1;  // read it; use ChangeState to change the state

protected:
    T& Owner() const { return m_owner; }

private:
    T& m_owner;
    std::shared_ptr<State<T>> m_currentState;
    std::vector<std::shared_ptr<State<T>>> m_statesList;
    int m_maxNumberOfStates;
};

}  // namespace gridlane
