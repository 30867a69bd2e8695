/*
 * Searches the scene from its roots downwards, depth first, and returns the first visible object
 * that fits the name. A hidden object ends the search of its branch.
 */
#include "features/onboarding/guides/guide_step.h"

#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"

namespace gridlane {

namespace {

bool HidesAllBelow(const SceneObject& object) {
    Ref<CanvasGroup> group = object.Find<CanvasGroup>();
    Ref<Canvas> canvas = object.Find<Canvas>();
    // The object's own switch is enough here, because the search has already checked everything
    // above it on the way down.
    return !object.IsActiveSelf() || (group && group->Alpha() == 0) || (canvas && !canvas->IsEnabled());
}

Ref<SceneObject> FindShown(SceneObject& object, std::string_view path) {
    if (HidesAllBelow(object)) {
        return nullptr;
    }
    // For "Panel/Button" the object itself must be called "Panel", and "Button" is then looked up
    // below it. Without a slash, the whole path is the name of the object.
    std::string_view first = path.substr(0, path.find('/'));
    if (object.Name() == first) {
        Ref<SceneObject> found = first == path ? Ref(object) : object.FindChild(path.substr(first.size() + 1));
        if (found && found->IsActiveInHierarchy()) {
            return found;
        }
    }
    for (SceneObject* child : object.Children()) {
        if (Ref<SceneObject> found = FindShown(*child, path)) {
            return found;
        }
    }
    return nullptr;
}

}  // namespace

Ref<SceneObject> GuideTarget::Find() const {
    if (m_name.empty()) {
        return m_object;
    }
    for (SceneObject* root : Scene::AllRoots()) {
        if (Ref<SceneObject> found = FindShown(*root, m_name)) {
            return found;
        }
    }
    return nullptr;
}

}  // namespace gridlane
