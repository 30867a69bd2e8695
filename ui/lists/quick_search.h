// The search box over a grid of cards.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text_field.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// What a search box writes into: the query that filters the cards.
class ISearchableQuery {
public:
    virtual ~ISearchableQuery() = default;
    /// Makes a text the one value of a filter; an empty text removes that filter.
    virtual void SetFilterText(const std::string& key, const std::string& text) = 0;
};

/// A magnifying glass that unfolds a line to write in. It is emptied and folded whenever it is switched on or off, and
/// when the player turns to the held cards. Its template is SearchBox.
class QuickSearch : public Component {
    DESCRIBE(QuickSearch, Component, m_magnifyingGlassImage, m_closeImage, m_toggleButton, m_resetButton, m_searchField,
             m_searchEnabledObj)
public:
    /// Called with each change of the text.
    std::function<void()> OnValueChangedCallback;
    void Setup(std::function<void()> callback) { OnValueChangedCallback = std::move(callback); }

    void HandleSearchString(ISearchableQuery& query) const {
        query.SetFilterText("stringsearch", m_searchField->Text());
    }
    bool IsSearchActive() const { return !m_searchField->Text().empty(); }
    void ResetInput() { m_searchField->SetText(""); }
    void ManualToggleSearchOff() { ResetInput(); }
    void ShowSearchbox(bool show);

protected:
    void OnCreated() override;
    void OnEnabled() override { Close(); }
    void OnDisabled() override;

private:
    void Close();
    void OnToggleSearchBox();
    void OnSearchValueChanged();
    void SetSearchActiveObjectState();

    Ref<Image> m_magnifyingGlassImage;
    Ref<Image> m_closeImage;
    Ref<Button> m_toggleButton;
    Ref<Button> m_resetButton;
    Ref<TextField> m_searchField;                 // its parent is what unfolds
    OptionalRef<SceneObject> m_searchEnabledObj;  // shown while there is a text
    RouterSubscription m_subscription;
};

}  // namespace gridlane
