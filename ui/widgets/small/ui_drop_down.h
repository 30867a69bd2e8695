// A button that opens a list of things to choose from.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// One choice. A tap on it routes DropDownEntry_Selected.
class UIDropDownEntry : public Component {
    DESCRIBE(UIDropDownEntry, Component, m_label, OnClicked)
public:
    Param DropDownData;             // what it stands for
    Ref<SceneObject> DropDownRoot;  // the list that it is in

    const Ref<Label>& GetLabel() const { return m_label; }
    void OnClicked();

private:
    Ref<Label> m_label;
};

/// Unlike the engine's DropDown its choices are objects that a template lays out, and carry any value. Once one is
/// chosen the list closes and the button shows its text. Its template is DropDownList.
class UIDropDown : public Component {
    DESCRIBE(UIDropDown, Component, m_dropDownRoot, m_dropDownPanel, m_dropDownButton, m_dropDownPanelPrefab, Open,
             Close)
public:
    using SetLabel = std::function<void(UIDropDownEntry& entry, const Param& data)>;

    /// Adds an entry for each, behind those that it has.
    void Setup(const std::vector<Param>& entries, const SetLabel& setLabel = {});
    const Ref<SceneObject>& DropDownRoot() const { return m_dropDownRoot; }
    void Open() { m_dropDownRoot->SetActive(true); }
    void Close() { m_dropDownRoot->SetActive(false); }

protected:
    void OnCreated() override;

private:
    void OnEntrySelected(const Param& parameter);

    Ref<SceneObject> m_dropDownRoot;   // all that shows while it is open
    Ref<SceneObject> m_dropDownPanel;  // the parent of the entries
    Ref<Button> m_dropDownButton;
    OptionalRef<SceneObject> m_dropDownPanelPrefab;  // an entry that is switched off, to be copied
    RouterSubscription m_dropDownEntrySubscription;
};

}  // namespace gridlane
