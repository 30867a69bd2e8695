// An entry of a list or a grid.
#pragma once

#include "engine/ui/canvas.h"
#include "ui/framework/ui_element.h"

namespace engine {
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

/// This component is at the root of an entry's template. In a recycling list one entry shows different items one after
/// the other, so IsOnscreenCallback must set everything that differs between items.
class UIGridEntry : public UIElement {
    DESCRIBE(UIGridEntry, UIElement, m_canvas, m_graphicRaycaster)
public:
    /// Creates an entry from the template below a list, initialises it and localises its texts. Returns null and logs
    /// an error if the template has no UIGridEntry.
    static Ref<UIGridEntry> Make(const ObjectTemplate& prefab, SceneObject& list);

    const Param& DataObject() const { return m_dataObject; }
    void SetDataObject(const Param& item) { m_dataObject = item; }
    /// -1 while the entry shows no item.
    int DataIndex() const { return m_dataIndex; }
    void SetDataObjectAndIndex(const Param& item, int index);
    void ClearDataObjectAndIndex() { SetDataObjectAndIndex({}, -1); }

    /// Shows or hides the entry by its canvas, while its object stays active. An entry without a canvas gets one.
    void SetEnabled(bool isShown);
    RectTransform& GetRectTransform() const;

    /// Called in a UIGrid after each change.
    virtual void SetupCallback() {}
    /// Called when the entry has been given an item and must show it.
    virtual void IsOnscreenCallback() {}
    /// Called when the entry is about to lose its item.
    virtual void IsOffscreenCallback() {}

protected:
    /// Calls OnRefreshContent for all elements on the object and below it that are switched on.
    static void RefreshActiveElements(const SceneObject& object, const Param& parameter);

    Param m_dataObject;
    int m_dataIndex = -1;

private:
    void GetReferences();

    OptionalRef<Canvas> m_canvas;  // if not set, the one on its own object
    OptionalRef<CanvasInput> m_graphicRaycaster;
};

}  // namespace gridlane
