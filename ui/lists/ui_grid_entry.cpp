/*
 * Creates list entries from templates, shows and hides them, and refreshes the elements on them.
 * Make hands out an entry that is active, initialised and localised, so a list only has to give it
 * an item and call its callbacks. The canvas and its input component are looked up when SetEnabled
 * first needs them.
 */
#include "ui/lists/ui_grid_entry.h"

#include "engine/assets/object_template.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(UIGridEntry)

namespace {

void CollectActiveElements(const SceneObject& object, std::vector<Ref<UIElement>>& elements) {
    // An object that is switched off ends the recursion, so children below it are left out even if
    // they are switched on themselves.
    if (object.IsActiveSelf()) {
        std::ranges::copy(object.FindAll<UIElement>(), std::back_inserter(elements));
        for (const SceneObject* child : object.Children()) {
            CollectActiveElements(*child, elements);
        }
    }
}

}  // namespace

Ref<UIGridEntry> UIGridEntry::Make(const ObjectTemplate& prefab, SceneObject& list) {
    SceneObject& object = prefab.Instantiate(&list);
    Ref<UIGridEntry> entry = object.Find<UIGridEntry>();
    if (!entry) {
        DebugUtils::LogErrorFromStatic("The template " + prefab.name + " has no UIGridEntry at its root");
        // The new object already hangs below the list, where it would otherwise remain without an
        // entry to control it.
        object.SetActive(false);
        object.Destroy();
        return nullptr;
    }
    object.SetActive(true);
    entry->BroadcastOnInit({});
    entry->LocaliseTextComponents();
    return entry;
}

void UIGridEntry::SetDataObjectAndIndex(const Param& item, int index) {
    m_dataObject = item;
    m_dataIndex = index;
}

void UIGridEntry::GetReferences() {
    if (!m_canvas) {
        m_canvas = Owner().Find<Canvas>().Get();
    }
    if (!m_canvas) {
        m_canvas = Owner().AddComponent<Canvas>();
        Owner().AddComponent<CanvasInput>();
    }
    if (!m_graphicRaycaster) {
        // The search starts from the canvas, which the template may have set to one on another
        // object. The result can be null, so SetEnabled checks it.
        m_graphicRaycaster = m_canvas->Owner().Find<CanvasInput>().Get();
    }
}

void UIGridEntry::SetEnabled(bool isShown) {
    GetReferences();
    m_canvas->SetEnabled(isShown);
    if (m_graphicRaycaster) {
        m_graphicRaycaster->SetEnabled(isShown);
    }
}

RectTransform& UIGridEntry::GetRectTransform() const {
    return *Owner().GetRect();
}

void UIGridEntry::RefreshActiveElements(const SceneObject& object, const Param& parameter) {
    // The elements are collected first. One that is switched on during this refresh was already refreshed by the
    // element that has done that.
    std::vector<Ref<UIElement>> elements;
    CollectActiveElements(object, elements);
    for (const Ref<UIElement>& element : elements) {
        element->OnRefreshContent(parameter);
    }
}

}  // namespace gridlane
