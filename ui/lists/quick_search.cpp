/*
 * Opens and closes a search box and tells its owner when the text changes. Whether the box is open
 * and whether a search is active are separate states: the toggle button changes only the first,
 * and a marker object shows the second.
 */
#include "ui/lists/quick_search.h"

#include "contracts/game/game_event_code.h"
#include "foundation/events/event_router.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(QuickSearch)

void QuickSearch::OnCreated() {
    m_toggleButton->clicked.Add(this, &QuickSearch::OnToggleSearchBox);
    m_resetButton->clicked.Add(this, &QuickSearch::ResetInput);
    m_searchField->changed.Add(this, &QuickSearch::OnSearchValueChanged);
    m_subscription =
        EventRouter::Global().Subscribe(this, {GameEventCode::Garage_HoldingPoolRequested}, &QuickSearch::Close);
}

void QuickSearch::OnDisabled() {
    if (m_searchField) {
        // Emptied silently, so that this step doesn't run the owner's callback while the object is
        // being disabled.
        m_searchField->SetTextSilently("");
        Close();
    }
}

void QuickSearch::Close() {
    ResetInput();
    ShowSearchbox(false);
    SetSearchActiveObjectState();
}

void QuickSearch::ShowSearchbox(bool show) {
    // The parent is switched, so whatever else lies below it appears and disappears with the
    // field. That is why OnToggleSearchBox asks for the state in the hierarchy.
    m_searchField->Owner().Parent()->SetActive(show);
    UIUtils::SetGameObjectActive(m_magnifyingGlassImage, !show);
    UIUtils::SetGameObjectActive(m_closeImage, show);
}

void QuickSearch::ShowSearchOf(const ISearchableQuery& query) {
    // Nothing happens if the text is the same, so an empty box that the player has just opened
    // stays open. The query already holds the new text, so it is set silently.
    if (std::string text = query.FilterText(kFilter); text != m_searchField->Text()) {
        m_searchField->SetTextSilently(text);
        ShowSearchbox(IsSearchActive());
        SetSearchActiveObjectState();
    }
}

void QuickSearch::OnToggleSearchBox() {
    bool show = !m_searchField->Owner().IsActiveInHierarchy();
    ShowSearchbox(show);
    if (show) {
        // The field is activated only after its parent has been shown.
        m_searchField->Activate();
    }
}

void QuickSearch::OnSearchValueChanged() {
    if (OnValueChangedCallback) {
        OnValueChangedCallback();
    }
    // Comes after the callback, so the marker reflects any change that the owner made to the
    // search.
    SetSearchActiveObjectState();
}

void QuickSearch::SetSearchActiveObjectState() {
    UIUtils::SetGameObjectActive(m_searchEnabledObj, IsSearchActive());
}

}  // namespace gridlane
