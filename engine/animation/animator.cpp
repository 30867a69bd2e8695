/*
 * Once a frame, moves component fields along the tracks of each animator's current state. Enter
 * begins a state and collects the fields its tracks move, Show writes the pose and raises due
 * events, and FollowNext chooses the state that comes after. Events and behaviours can play
 * another state or switch the object off in the middle of these steps. So a step copies m_plays
 * before such calls and goes on with m_state only while the count is unchanged.
 */
#include "engine/animation/animator.h"

#include <cmath>
#include <mutex>

#include "engine/animation/state_behaviour.h"
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/frame.h"
#include "engine/scene/scene_object.h"

namespace engine {

DESCRIBED(Animator)

namespace {

// After a frame of 0.5 s, an animation on the unscaled clock moves on by 1/30 s only.
constexpr float kLongestInterfaceStep = 1.0f / 30;
constexpr float kMostRounds = 1000;  // a loop counts no further, or its time would get too coarse for small steps

/// All animators that are switched on, in the order in which that happened. One that is switched off leaves an empty
/// place until all have run.
std::vector<Animator*>& Working() {
    static std::vector<Animator*> animators;
    return animators;
}

Ref<Component> FindComponent(const SceneObject& object, const ClassInfo& type) {
    auto found = std::ranges::find_if(object.Components(), [&](const auto& c) { return c->Class().IsA(type); });
    return found == object.Components().end() ? nullptr : Ref(found->get());
}

}  // namespace

Animator::Animator() = default;
Animator::~Animator() = default;

// ---- Parameters

Animator::Parameter& Animator::ParameterCalled(std::string_view name) {
    auto present = std::ranges::find(m_parameters, name, &Parameter::name);
    // A new entry has no name yet: Set and SetTrigger assign the whole Parameter, name included.
    return present == m_parameters.end() ? m_parameters.emplace_back() : *present;
}

float Animator::Get(std::string_view parameter) const {
    auto present = std::ranges::find(m_parameters, parameter, &Parameter::name);
    return present == m_parameters.end() ? 0 : present->value;
}

// ---- Coming and going

void Animator::OnEnabled() {
    static std::once_flag joined;
    std::call_once(joined, [] { Frame::Add(FrameStage::Animation, &Animator::RunAll); });
    Working().push_back(this);
    if (m_stateName.empty()) {
        Start();
    }
}

void Animator::OnDisabled() {
    // RunAll may be walking the list by index right now, so no place may move.
    std::ranges::replace(Working(), this, nullptr);
    if (!Owner().IsActiveInHierarchy()) {
        Forget();
        m_parameters.clear();
    }
}

void Animator::Forget() {
    // Tells an Enter, Run or RaiseEvents further up the call stack to stop, since m_state is null
    // from here on.
    ++m_plays;
    m_state = nullptr;
    m_stateName.clear();
    m_moved.clear();
}

void Animator::Start() {
    if (animation && !animation->start.empty()) {
        Enter(animation->start, true);
    }
}

void Animator::SetAnimation(std::shared_ptr<Animation> newAnimation) {
    // Must come before the old animation is let go, because m_state and m_moved point into it.
    // Parameters stay.
    Forget();
    m_behaviours.clear();
    animation = std::move(newAnimation);
    Start();
}

// ---- States

void Animator::ShowAt(std::string_view state, float seconds) {
    if (m_stateName != state) {
        Play(state);
    }
    // Set after Play, because Enter clears it.
    m_isHeld = true;
    m_time = seconds;
    if (m_state) {
        Show();
    }
}

float Animator::NormalisedTime() const {
    // Loops aren't wrapped here: 3 s into a state of 2 s gives 1.5. A state that is missing or has
    // no length gives 1.
    bool takesTime = m_state && m_state->seconds > 0;
    return takesTime ? m_time / m_state->seconds : m_stateName.empty() ? 0 : 1;
}

void Animator::Enter(std::string state, bool atEnd) {
    uint32_t play = ++m_plays;
    // m_state is null before OnExit runs, so a behaviour that plays another state from there
    // doesn't make this one exit twice.
    if (const Animation::State* left = std::exchange(m_state, nullptr)) {
        for (const auto& behaviour : BehavioursOf(*left)) {
            behaviour->OnExit(*this);
        }
    }
    if (play != m_plays) {
        return;  // a behaviour has played another state
    }
    m_stateName = std::move(state);
    m_state = animation ? animation->Find(m_stateName) : nullptr;
    m_startFrame = Clock::Frame();
    // Lies before time 0, so that Show doesn't take the first pose for one already shown.
    m_shownTime = -1;
    m_nextEvent = 0;
    m_isHeld = false;
    m_rests = false;
    m_moved.clear();
    if (!m_state) {
        return;
    }
    m_time = atEnd ? m_state->seconds : 0;
    // Reads the start values while the fields still hold what the last state left, before Show
    // overwrites them. Tracks move from there to their first key.
    FindMoved();
    if (atEnd) {
        // Only value changes are made up for. Calls are left out, and m_nextEvent behind the last
        // event keeps Show from raising them.
        for (const Animation::Event& event : m_state->events) {
            if (event.value) {
                Change(event);
            }
            if (play != m_plays) {
                return;  // the change has switched off the animator's own object
            }
        }
        m_nextEvent = m_state->events.size();
    }
    Show();
    for (size_t i = 0; play == m_plays && i < BehavioursOf(*m_state).size(); ++i) {
        BehavioursOf(*m_state)[i]->OnEnter(*this);
    }
}

Animator::Behaviours& Animator::BehavioursOf(const Animation::State& state) {
    m_behaviours.resize(animation->states.size());
    // The index comes from the address, so the state must be an element of animation->states, not
    // a copy.
    Behaviours& made = m_behaviours[static_cast<size_t>(&state - animation->states.data())];
    while (made.size() < state.behaviours.size()) {
        const Animation::Behaviour& drawn = state.behaviours[made.size()];
        made.emplace_back(static_cast<StateBehaviour*>(drawn.type->create().release()));
        AuthoredReader(animation->name).ReadFields(*made.back(), *drawn.fields);
    }
    return made;
}

void Animator::FindMoved() {
    for (const Animation::Track& track : m_state->tracks) {
        const Animation::Target& target = track.target;
        Ref<SceneObject> object = target.object.empty() ? Ref(Owner()) : Owner().FindChild(target.object);
        Ref<Component> component = object ? FindComponent(*object, *target.type) : nullptr;
        if (component) {
            // Treats the field as a row of floats: first 1 and count 2 move the second and third.
            // The count must not exceed 4, the size of start.
            auto* values = &target.field->In<float>(*component) + track.first;
            glm::vec4 start(0);
            std::copy_n(values, track.count, &start[0]);
            m_moved.push_back({&track, component, values, start});
        }
    }
}

// ---- Every frame

void Animator::RunAll() {
    std::vector<Animator*>& all = Working();
    // Goes by index, since an animator switched on during the run is appended and may move the
    // vector's storage. It still runs in this pass.
    for (size_t i = 0; i < all.size(); ++i) {
        Animator* animator = all[i];
        if (!animator || animator->m_rests) {
            continue;
        }
        try {
            animator->Run();
        } catch (...) {
            Log::Exception("The animator of " + animator->Owner().Path());
        }
    }
    std::erase(all, nullptr);
}

void Animator::Run() {
    if (!HasMoreToDo()) {
        m_rests = true;
        return;
    }
    uint32_t play = m_plays;
    if (m_state) {
        // Time stands still in the frame that entered the state, so its first pose isn't skipped.
        if (m_startFrame != Clock::Frame() && !m_isHeld) {
            m_time += animation->clock == Animation::Clock::Game
                          ? Clock::FrameTime()
                          : std::min(Clock::UnscaledFrameTime(), kLongestInterfaceStep);
            float round = m_state->seconds;
            if (m_state->loops && round > 0 && m_time > kMostRounds * round) {
                // Keeps the place within the loop: with a length of 2 s, 2001 becomes 1 + 999 * 2
                // = 1999.
                m_time = std::fmod(m_time, round) + (kMostRounds - 1) * round;
            }
        }
        Show();
        for (size_t i = 0; play == m_plays && i < BehavioursOf(*m_state).size(); ++i) {
            BehavioursOf(*m_state)[i]->OnUpdate(*this);
        }
    }
    if (play == m_plays && !FollowNext(animation->next) && m_state) {
        FollowNext(m_state->next);
    }
}

bool Animator::HasMoreToDo() const {
    if (!animation || m_stateName.empty()) {
        return false;
    }
    // Tests the time shown, not m_time, so that the last pose is written before the animator
    // rests. A way out keeps it running, as a parameter may open it later.
    bool isOver = !m_state || (!m_state->loops && m_shownTime >= m_state->seconds && m_state->next.empty() &&
                               m_state->behaviours.empty());
    return !isOver || !animation->next.empty();
}

void Animator::Show() {
    float length = m_state->seconds;
    float time = m_state->loops && length > 0 ? std::fmod(m_time, length) : std::min(m_time, length);
    if (time < m_shownTime) {  // a loop has begun anew, or ShowAt went back
        // Finishes the old round first: when a loop of 1 s goes from 0.9 to 0.1, events up to 1
        // come before those of the new round.
        if (!m_isHeld && !RaiseEvents(length)) {
            return;
        }
        m_nextEvent = 0;
    }
    if (time == m_shownTime) {
        return;
    }
    m_shownTime = time;
    for (const Moved& moved : m_moved) {
        const Animation::Track& track = *moved.track;
        glm::vec4 value = ValueAt(track.keys, time, &moved.start);
        if (moved.component && !std::equal(moved.values, moved.values + track.count, &value[0])) {
            std::copy_n(&value[0], track.count, moved.values);
            moved.component->OnFieldChanged(*track.target.field);
        }
    }
    // Comes last, so that events find the new pose in place.
    RaiseEvents(time);
}

bool Animator::RaiseEvents(float until) {
    uint32_t play = m_plays;
    // Events must be sorted by time, as the first that isn't due ends the loop.
    while (play == m_plays && m_nextEvent < m_state->events.size() && m_state->events[m_nextEvent].time <= until) {
        // A called operation may replace the animation, which could free the event while it is in
        // use.
        std::shared_ptr<const Animation> keep = animation;
        // Counted before it is raised, so an event that throws isn't tried again in the next
        // frame.
        const Animation::Event& event = m_state->events[m_nextEvent++];
        if (event.value) {
            Change(event);
        } else {
            Call(event);
        }
    }
    return play == m_plays;
}

void Animator::Call(const Animation::Event& call) {
    Ref<Component> hears = Owner().FindOperationAbove(call.operation);
    if (!hears) {
        throw std::runtime_error("Nothing from here upwards has the operation " + call.operation);
    }
    hears->Class().FindOperation(call.operation)->call(*hears, call.argument);
}

void Animator::Change(const Animation::Event& change) {
    const Animation::Target& target = change.target;
    Ref<SceneObject> object = target.object.empty() ? Ref(Owner()) : Owner().FindChild(target.object);
    if (!object) {
        return;
    }
    if (!target.type) {
        object->SetActive(change.value->get<bool>());
    } else if (Ref<Component> component = FindComponent(*object, *target.type)) {
        AuthoredReader(animation->name).ReadField(*component, *target.field, *change.value);
        component->OnFieldChanged(*target.field);
    }
}

bool Animator::FollowNext(const std::vector<Animation::Next>& ways) {
    for (const Animation::Next& next : ways) {
        // Without this, an open way of the animation would enter its goal anew in every frame. A
        // state's own way may lead back to itself.
        bool isAtGoal = &ways == &animation->next && next.state == m_stateName;
        bool isOpen = !isAtGoal && NormalisedTime() >= next.after &&
                      std::ranges::all_of(next.when, [this](const Animation::Condition& condition) {
                          float value = Get(condition.parameter);
                          // Both bounds belong to the range: 0 to 0 also holds for a parameter
                          // that was never set.
                          return value >= condition.least && value <= condition.most;
                      });
        if (isOpen) {
            for (Parameter& parameter : m_parameters) {
                bool hasLedOn =
                    std::ranges::find(next.when, parameter.name, &Animation::Condition::parameter) != next.when.end();
                // Uses up only the triggers this way asks for, and does so before Enter, so that
                // one set by OnExit or OnEnter stays.
                if (parameter.isTrigger && hasLedOn) {
                    parameter.value = 0;
                }
            }
            Enter(next.state, false);
            return true;
        }
    }
    return false;
}

}  // namespace engine
