// The search box above a grid of cards.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text_field.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// The query that filters the cards. The search box changes it.
class ISearchableQuery {
public:
    virtual ~ISearchableQuery() = default;
    /// Makes the text the only value of a filter. An empty text removes the filter.
    virtual void SetFilterText(const std::string& key, const std::string& text) = 0;
    /// Empty without such a filter.
    virtual std::string FilterText(const std::string& key) const = 0;
};

/// A magnifying glass that opens a text field. The field is cleared and closed whenever the search box is switched on
/// or off, and when the player switches to the held cards. Its template is SearchBox.
class QuickSearch : public Component {
    DESCRIBE(QuickSearch, Component, m_magnifyingGlassImage, m_closeImage, m_toggleButton, m_resetButton, m_searchField,
             m_searchEnabledObj)
public:
    /// Called whenever the text changes.
    std::function<void()> OnValueChangedCallback;
    void Setup(std::function<void()> callback) { OnValueChangedCallback = std::move(callback); }

    void HandleSearchString(ISearchableQuery& query) const { query.SetFilterText(kFilter, m_searchField->Text()); }
    /// Shows the text for which the cards are filtered already.
    void ShowSearchOf(const ISearchableQuery& query);
    bool IsSearchActive() const { return !m_searchField->Text().empty(); }
    void ResetInput() { m_searchField->SetText(""); }
    void ManualToggleSearchOff() { ResetInput(); }
    void ShowSearchbox(bool show);

protected:
    void OnCreated() override;
    void OnEnabled() override { Close(); }
    void OnDisabled() override;

private:
    static constexpr const char* kFilter = "stringsearch";

    void Close();
    void OnToggleSearchBox();
    void OnSearchValueChanged();
    void SetSearchActiveObjectState();

    Ref<Image> m_magnifyingGlassImage;
    Ref<Image> m_closeImage;
    Ref<Button> m_toggleButton;
    Ref<Button> m_resetButton;
    Ref<TextField> m_searchField;                 // its parent is the part that opens
    OptionalRef<SceneObject> m_searchEnabledObj;  // shown while the field has a text
    RouterSubscription m_subscription;
};

}  // namespace gridlane
