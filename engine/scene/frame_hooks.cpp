/*
 * Calls the per-frame hooks of components and carries out destruction at the end of a frame. A
 * component is queued as a newcomer; RunFirstFrames then enters it in the frame and late-frame
 * lists, which the later passes walk in order. These steps share s_lists, which holds plain
 * component pointers, so a stopped component is skipped during the frame and taken out before
 * anything is deleted. An exception from a hook is logged, and the remaining hooks still run.
 */
#include "engine/scene/frame_hooks.h"

#include <fmt/format.h>

#include "engine/core/log.h"
#include "engine/scene/scene.h"

namespace engine {

namespace {

/// Components whose hooks the frame calls. One that was switched off stays in its list, in its place, until the end of
/// the frame.
struct Lists {
    std::vector<Component*> newcomers;
    std::vector<Component*> frame;
    std::vector<Component*> lateFrame;
    bool outdated = false;  // some of the components in the lists no longer run
    std::vector<Ref<SceneObject>> destroyedObjects;
    std::vector<Ref<Component>> destroyedComponents;
};
Lists s_lists;

}  // namespace

void FrameHooks::LogFailure(const Component& component, std::string_view hook) {
    Log::Exception(fmt::format("{}::{} of {}", component.Class().name, hook, component.Owner().Path()));
}

void FrameHooks::Call(Component& component, Hook hook, std::string_view name) {
    try {
        (component.*hook)();
    } catch (...) {
        LogFailure(component, name);
    }
}

// Components without any of the three frame hooks never enter a list, and m_queued keeps a
// component from standing in the queue twice.
void FrameHooks::Queue(Component& component) {
    const FrameHookSet& hooks = component.m_class->hooks;
    if (!component.m_queued && (hooks.firstFrame || hooks.frame || hooks.lateFrame)) {
        component.m_queued = true;
        s_lists.newcomers.push_back(&component);
    }
}

void FrameHooks::RunFirstFrames() {
    // Components that are created by these hooks have their first frame now, too.
    for (size_t i = 0; i < s_lists.newcomers.size(); ++i) {
        Component& component = *s_lists.newcomers[i];
        // Cleared before the hook runs, so that the component can be queued again while this loop
        // is still going; the loop reads the size anew each time and reaches it.
        component.m_queued = false;
        if (!component.m_running) {
            continue;
        }
        const FrameHookSet& hooks = component.m_class->hooks;
        if (!component.m_hadFirstFrame) {
            component.m_hadFirstFrame = true;
            if (hooks.firstFrame) {
                Call(component, &Component::OnFirstFrame, "OnFirstFrame");
            }
        }
        // A component that was stopped and started again within one frame still stands in the
        // list, and the flag keeps it from being entered twice and called twice per frame.
        if (hooks.frame && !component.m_inFrameList) {
            component.m_inFrameList = true;
            s_lists.frame.push_back(&component);
        }
        if (hooks.lateFrame && !component.m_inLateFrameList) {
            component.m_inLateFrameList = true;
            s_lists.lateFrame.push_back(&component);
        }
    }
    s_lists.newcomers.clear();
}

template <void (Component::*hook)()>
void FrameHooks::RunList(const std::vector<Component*>& list, std::string_view name) {
    for (size_t i = 0; i < list.size(); ++i) {
        if (!list[i]->m_running) {
            continue;
        }
        try {
            (list[i]->*hook)();
        } catch (...) {
            LogFailure(*list[i], name);
        }
    }
}

void FrameHooks::RunFrames() {
    RunList<&Component::OnFrame>(s_lists.frame, "OnFrame");
}

void FrameHooks::RunLateFrames() {
    RunList<&Component::OnLateFrame>(s_lists.lateFrame, "OnLateFrame");
}

void FrameHooks::Outdated() {
    s_lists.outdated = true;
}

void FrameHooks::DropStopped() {
    if (!std::exchange(s_lists.outdated, false)) {
        return;
    }
    auto drop = [](std::vector<Component*>& list, bool Component::* isInList) {
        std::erase_if(list, [isInList](Component* component) {
            component->*isInList = component->m_running;
            return !component->m_running;
        });
    };
    drop(s_lists.newcomers, &Component::m_queued);
    drop(s_lists.frame, &Component::m_inFrameList);
    drop(s_lists.lateFrame, &Component::m_inLateFrameList);
}

// The routines are stopped after the hook, so those that OnDestroyed may have started end as well.
// A component that was never created gets no hook, but its routines are still stopped.
void FrameHooks::End(Component& component) {
    if (component.m_created) {
        Call(component, &Component::OnDestroyed, "OnDestroyed");
    }
    component.StopAllRoutines();
}

void FrameHooks::End(SceneObject& object) {
    for (size_t i = 0; i < object.m_components.size(); ++i) {
        End(*object.m_components[i]);
    }
    // Works on a copy of the list, as hooks may add or move children and so change the original.
    for (SceneObject* child : std::vector(object.m_children)) {
        if (child->m_parent == &object) {  // a hook may have moved it elsewhere
            End(*child);
        }
    }
}

void FrameHooks::DestroyQueued() {
    Scene::DestroyUnloaded();
    // Hooks may destroy further objects, so the lists may grow while they are worked off.
    std::vector<SceneObject*> objects;
    std::vector<std::unique_ptr<Component>> components;
    size_t nextObject = 0;
    size_t nextComponent = 0;
    // Objects go first: a component is taken only when no object is left in the queue, so objects
    // that its hook destroys come before the next component.
    while (nextObject < s_lists.destroyedObjects.size() || nextComponent < s_lists.destroyedComponents.size()) {
        if (nextObject < s_lists.destroyedObjects.size()) {
            SceneObject* object = s_lists.destroyedObjects[nextObject++].Get();
            if (!object) {
                continue;
            }
            object->m_destroying = true;
            object->UpdateActive();
            End(*object);
            std::erase(object->Siblings(), object);
            object->EndAllWatches();
            objects.push_back(object);
        } else if (Component* component = s_lists.destroyedComponents[nextComponent++].Get()) {
            component->SetEnabled(false);
            End(*component);
            Watch::End(*component);
            auto& all = component->Owner().m_components;
            auto at = std::ranges::find(all, component, [](const auto& c) { return c.get(); });
            // Ownership moves out of the owner here, but the component lives on until DropStopped
            // has gone through the lists, which may still point to it.
            components.push_back(std::move(*at));
            all.erase(at);
        }
    }
    s_lists.destroyedObjects.clear();
    s_lists.destroyedComponents.clear();
    // Must come before anything is deleted, since it reads m_running through the plain pointers in
    // the lists.
    DropStopped();
    components.clear();  // the components must go before their owners
    for (SceneObject* object : objects) {
        delete object;
    }
    Scene::DropUnloaded();
}

void FrameHooks::TellPause(bool paused) {
    for (const Ref<Component>& component : Scene::FindAll<Component>(Inactive::Skip)) {
        // OnPause takes an argument and so does not fit Hook; the call is therefore guarded here
        // and not by Call.
        try {
            component->OnPause(paused);
        } catch (...) {
            LogFailure(*component, "OnPause");
        }
    }
}

void FrameHooks::TellQuit() {
    for (const Ref<Component>& component : Scene::FindAll<Component>(Inactive::Skip)) {
        Call(*component, &Component::OnQuit, "OnQuit");
    }
}

void FrameHooks::Queue(SceneObject& destroyed) {
    s_lists.destroyedObjects.emplace_back(destroyed);
}

void FrameHooks::QueueDestroy(Component& component) {
    s_lists.destroyedComponents.emplace_back(component);
}

}  // namespace engine
