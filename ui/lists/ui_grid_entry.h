// One place in a list or a grid.
#pragma once

#include "engine/ui/canvas.h"
#include "ui/framework/ui_element.h"

namespace engine {
class ObjectTemplate;
}  // namespace engine

namespace gridlane {

/// Stands at the root of an entry's template. In a recycling list the same entry shows one item after the other, so
/// IsOnscreenCallback sets everything that differs between items.
class UIGridEntry : public UIElement {
    DESCRIBE(UIGridEntry, UIElement, m_canvas, m_graphicRaycaster)
public:
    /// An instance of the template below a list, initialised and in the player's language. None, with an error in the
    /// log, when the template is no entry.
    static Ref<UIGridEntry> Make(const ObjectTemplate& prefab, SceneObject& list);

    const Param& DataObject() const { return m_dataObject; }
    void SetDataObject(const Param& item) { m_dataObject = item; }
    /// -1 while it shows nothing.
    int DataIndex() const { return m_dataIndex; }
    void SetDataObjectAndIndex(const Param& item, int index);
    void ClearDataObjectAndIndex() { SetDataObjectAndIndex({}, -1); }

    /// Hides or shows it while its object stays active, by its canvas; an entry without one gets one.
    void SetEnabled(bool isShown);
    RectTransform& GetRectTransform() const;

    /// In a UIGrid, after each change.
    virtual void SetupCallback() {}
    /// It has been given an item and is to show it.
    virtual void IsOnscreenCallback() {}
    /// It is about to lose its item.
    virtual void IsOffscreenCallback() {}

protected:
    /// OnRefreshContent for all elements of an object and below it that aren't switched off.
    static void RefreshActiveElements(const SceneObject& object, const Param& parameter);

    Param m_dataObject;
    int m_dataIndex = -1;

private:
    void GetReferences();

    OptionalRef<Canvas> m_canvas;  // the one on its own object, unless another is named
    OptionalRef<CanvasInput> m_graphicRaycaster;
};

}  // namespace gridlane
