// A part of a scene object that does something: the base of screens, widgets, managers, cameras and all others.
#pragma once

#include "engine/core/describe.h"
#include "engine/scene/routine.h"

namespace engine {

class SceneObject;
class Transform;

namespace detail {

/// Remembers where a class or interface lies within the components of each described class, because dynamic_cast takes
/// long: it compares the names of classes.
class CastTable {
public:
    static constexpr int32_t kUnknown = INT32_MIN;
    static constexpr int32_t kAbsent = INT32_MIN + 1;

    int32_t Find(uint32_t classNumber) const { return classNumber < m_size ? m_offsets[classNumber] : kUnknown; }
    void Note(uint32_t classNumber, int32_t offset);

private:
    int32_t* m_offsets = nullptr;  // lives for the whole run
    uint32_t m_size = 0;
};
template <class T>
inline constinit CastTable s_casts;

}  // namespace detail

/// Every class derived from it is described with DESCRIBE and DESCRIBED. Only those that override a per-frame hook cost
/// anything in a frame. An error in a hook ends that call only; it is logged.
class Component : public Object {
    DESCRIBE(Component, Object)
public:
    Component() = default;
    Component(const Component&) = delete;
    Component& operator=(const Component&) = delete;
    ~Component() override;

    SceneObject& Owner() const { return *m_owner; }
    /// The component as another class or interface, or null. Much quicker than dynamic_cast.
    template <class T>
    T* As() {
        int32_t offset = detail::s_casts<T>.Find(m_class->number);
        if (offset == detail::CastTable::kUnknown) [[unlikely]] {
            T* found = dynamic_cast<T*>(this);
            offset = found ? static_cast<int32_t>(reinterpret_cast<char*>(found) - reinterpret_cast<char*>(this))
                           : detail::CastTable::kAbsent;
            detail::s_casts<T>.Note(m_class->number, offset);
        }
        return offset == detail::CastTable::kAbsent ? nullptr
                                                    : reinterpret_cast<T*>(reinterpret_cast<char*>(this) + offset);
    }
    Transform& GetTransform() const;

    /// A component works while it is enabled and its object is active together with all of the object's parents.
    bool IsEnabled() const { return m_enabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const;

    /// Takes this component off its object at the end of the frame.
    void Destroy();

    /// Starts a routine, whose first step runs at once. It ends when this component's object is deactivated or
    /// destroyed, or when the object whose member function it is has gone. On an inactive object nothing starts.
    Started StartRoutine(Routine routine);
    /// The same for a lambda: StartRoutine([this, text]() -> Routine { ... });
    template <class F>
        requires std::is_invocable_r_v<Routine, F&>
    Started StartRoutine(F function) {
        return StartRoutine(detail::Hold(std::move(function)));
    }
    /// It is no error when the routine has ended.
    void StopRoutine(const Started& routine);
    void StopAllRoutines();

protected:
    /// Called once, when the object is first active in the hierarchy, before the call that made it active returns. All
    /// components of the object exist by then, with their authored fields and services filled in.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    /// Called once, at the start of the first frame in which the component is active and enabled.
    virtual void OnFirstFrame() {}
    virtual void OnFrame() {}
    /// Called in every frame after routines and animation, and before layout and drawing.
    virtual void OnLateFrame() {}
    virtual void OnDisabled() {}
    /// Called only for components whose OnCreated was called.
    virtual void OnDestroyed() {}
    /// The program stops running frames (true) or goes on (false).
    virtual void OnPause(bool /*paused*/) {}
    virtual void OnQuit() {}
    /// Called when an animation has written one of the described fields. Makes sure that the change is drawn, which an
    /// override must do, too.
    virtual void OnFieldChanged(const FieldInfo& field);

private:
    friend class Animator;
    friend class SceneObject;
    friend class FrameHooks;
    friend class Scene;
    friend class detail::RoutineRun;

    void CreateOnce();
    /// Tells the component whether it works now, if that has changed.
    void UpdateRunning();

    const ClassInfo* m_class = nullptr;  // set once the component has an owner
    SceneObject* m_owner = nullptr;
    detail::RoutineRun* m_routines = nullptr;  // the first in the list of this component's routines
    bool m_enabled = true;
    bool m_injected = false;
    bool m_created = false;
    bool m_running = false;  // whether it is enabled, on an active object
    bool m_hadFirstFrame = false;
    bool m_queued = false;  // waits for its first frame
    bool m_inFrameList = false;
    bool m_inLateFrameList = false;
};

}  // namespace engine
