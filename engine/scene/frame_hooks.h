// The hooks that components get in each frame, and destruction at its end. The frame loop calls these in its order.
#pragma once

#include "engine/scene/scene_object.h"

namespace engine {

class FrameHooks {
public:
    static void RunFirstFrames();
    static void RunFrames();
    static void RunLateFrames();
    static void DestroyQueued();
    static void TellPause(bool paused);
    static void TellQuit();

private:
    friend class Component;
    friend class SceneObject;
    friend class Scene;

    using Hook = void (Component::*)();
    static void Call(Component& component, Hook hook, std::string_view name);
    template <void (Component::*hook)()>
    static void RunList(const std::vector<Component*>& list, std::string_view name);
    static void LogFailure(const Component& component, std::string_view hook);
    static void Queue(Component& component);
    static void Outdated();  // a component in one of the lists has stopped running
    static void DropStopped();
    static void Queue(SceneObject& destroyed);
    static void QueueDestroy(Component& component);
    static void End(Component& component);
    static void End(SceneObject& object);
};

}  // namespace engine
