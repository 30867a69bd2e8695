/*
 * Fills a list with copies of a template entry and reacts when one is chosen. The entry travels as
 * an event through the router, which every UIDropDown listens to, so each compares the root to
 * recognise its own entries.
 */
#include "spare/ui/ui_drop_down.h"

#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIDropDownEntry)
DESCRIBED(UIDropDown)

void UIDropDownEntry::OnClicked() {
    Route(UIEventCode::DropDownEntry_Selected, this);
}

void UIDropDown::OnCreated() {
    m_dropDownEntrySubscription =
        EventRouter::Global().Subscribe(this, {UIEventCode::DropDownEntry_Selected}, &UIDropDown::OnEntrySelected);
}

void UIDropDown::Setup(const std::vector<Param>& entries, const SetLabel& setLabel) {
    if (!m_dropDownPanelPrefab) {
        return;
    }
    // The template itself must not show up as an entry; only its copies are switched on.
    m_dropDownPanelPrefab->SetActive(false);
    for (const Param& data : entries) {
        SceneObject& object = m_dropDownPanelPrefab->Clone(m_dropDownPanel.Get());
        object.SetActive(true);
        if (Ref<UIDropDownEntry> entry = object.Find<UIDropDownEntry>()) {
            entry->DropDownData = data;
            // Without this, OnEntrySelected would ignore the entry.
            entry->DropDownRoot = m_dropDownRoot;
            if (setLabel) {
                setLabel(*entry, data);
            }
        }
    }
}

void UIDropDown::OnEntrySelected(UIDropDownEntry& entry) {
    if (entry.DropDownRoot == m_dropDownRoot) {
        Close();
        // The label is found even if it is inactive.
        UIUtils::SetText(m_dropDownButton->Owner().FindBelow<Label>(Inactive::Include), entry.GetLabel()->Text());
    }
}

}  // namespace gridlane
