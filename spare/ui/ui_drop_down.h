// A button that opens a list of things to choose from.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// One entry of the list. A tap on it routes DropDownEntry_Selected.
class UIDropDownEntry : public Component {
    DESCRIBE(UIDropDownEntry, Component, m_label, OnClicked)
public:
    Param DropDownData;             // the value that the entry stands for
    Ref<SceneObject> DropDownRoot;  // the list that contains it

    const Ref<Label>& GetLabel() const { return m_label; }
    void OnClicked();

private:
    Ref<Label> m_label;
};

/// Unlike the engine's DropDown, it makes its entries from a template, and they can have any value. When the player
/// chooses one, the list closes and the button shows the entry's text. Its template is DropDownList.
class UIDropDown : public Component {
    DESCRIBE(UIDropDown, Component, m_dropDownRoot, m_dropDownPanel, m_dropDownButton, m_dropDownPanelPrefab, Open,
             Close)
public:
    using SetLabel = std::function<void(UIDropDownEntry& entry, const Param& data)>;

    /// Adds an entry for each value after the existing ones.
    void Setup(const std::vector<Param>& entries, const SetLabel& setLabel = {});
    const Ref<SceneObject>& DropDownRoot() const { return m_dropDownRoot; }
    void Open() { m_dropDownRoot->SetActive(true); }
    void Close() { m_dropDownRoot->SetActive(false); }

protected:
    void OnCreated() override;

private:
    void OnEntrySelected(UIDropDownEntry& entry);

    Ref<SceneObject> m_dropDownRoot;   // everything that is visible only while the list is open
    Ref<SceneObject> m_dropDownPanel;  // the parent of the entries
    Ref<Button> m_dropDownButton;
    OptionalRef<SceneObject> m_dropDownPanelPrefab;  // an inactive entry that is copied for each value
    RouterSubscription m_dropDownEntrySubscription;
};

}  // namespace gridlane
