// The bar above a grid of cards: sort, filter, search, the requirements of the match, and the saved hands.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_back_button_service.h"
#include "engine/assets/object_template.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "foundation/injectable.h"
#include "ui/cards/filter_options/card_filter_options_query_base.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/input/touch_areas.h"

namespace gridlane {

class ILocalisationService;
class IPlayerDeckService;
class IScreenManager;
class UICardDeckOptions;
class UICardFilterCriteria;

/// For game modes that fill the bar themselves, with SetMode, SetInfoLabel and SetMatchEligibility.
class IUICardDeckOptionsController : public IUIElementController<UICardDeckOptions> {};

/// Uses the template CardDeckOptions. All its controls change one query, which it sends to the visible grid by
/// CardFilterQueryEligibility_Apply. Without a controller it shows the requirements of the selected match, but only
/// while the player picks a hand in the garage.
class UICardDeckOptions : public UIElement, public IInjectable, public IEligibilityDropdownOwner, public IClosesFirst {
    DESCRIBE(UICardDeckOptions, UIElement, m_infoTitle, m_infoLabel, m_eligibilityRoot, m_eligibilityTitle,
             m_eligibilityLabel, m_cardFilterCriteria, m_eligibilityButton, m_eligibilityOpenMatchTextColor,
             m_eligibilityWithCriteriaTextColor, m_eligibilityFilterActive, m_cardSortLabel, m_filterActive,
             m_optionsButton, m_dropDownRoot, m_dropDownSaveHandButton, m_dropDownLoadHandButton,
             m_dropDownEligibilityRootFlexibleCriteria, m_touchDetector, m_quickSearch, m_replaceHandButton,
             m_matchEngine, m_screenManager, m_playerDeck, m_cardFilteringManager, m_localisationService,
             OnBackToStartClicked, OnReplaceHandButtonClicked, OnEligibilityClicked, OnCardSortOptionsClicked,
             OnCardFilterOptionsClicked, OnOptionsClicked, OnDropDownSaveHandClicked, OnDropDownLoadHandClicked,
             OnDropDownRandomHandClicked)

public:
    void SetMode(PickPlayerDeckMode mode);
    /// Shows the text below the title "Surface". An empty text hides both.
    void SetInfoLabel(const std::string& text);
    /// Shows the text without that title.
    void SetPlainInfoLabel(const std::string& text);

    // ---- The match's requirements (ui_card_deck_options_requirements.cpp)

    /// Shows the requirements that the query knows. They don't filter the grid until the player switches them on.
    void SetMatchEligibility(const std::shared_ptr<CardFilterOptionsQueryBase>& query);
    /// Null if the match is open to all cards.
    void SetMatchEligibility(const MatchEligibilityGroup* requirements);
    /// Closes any list that has dropped down.
    void HideEligibilityDropdown() override;
    /// Also leads from all cars back to the player's own.
    bool CloseBeforeGoingBack() override;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    using GroupData = CardFilterOptionsQueryBase::GroupData;

    /// A requirement as the bar shows it.
    struct Requirement {
        GroupData group;
        int cardsRequired = 0;
        std::string summary;  // shown on the button if it is the only requirement
        CardFilterOptionsQueryBase::DisplayNames lines;
    };

    void ShowSelectedMatch();
    void DropDown(SceneObject& list);
    void OnPopupClosed(const Param& popup);

    // Requirements.
    void ShowRequirements(const std::vector<Requirement>& requirements);
    void AddRequirementRow(const Requirement& requirement);
    void ForgetRequirements();
    bool IsOneGroupRequired() const;
    void OnEligibilityClicked();
    void ShowFittingCars();
    void OnEligibilityToggled();
    void ShowRequirementsThatFilter();

    // Sort, filter, search.
    void OnBackToStartClicked();
    void OnCardSortOptionsClicked();
    void OnCardFilterOptionsClicked();
    void OnCardSortSelected(const Param& sort);
    void OnFilterPopupApplied(const Param& query);
    void OnSwitchCars(EnumValue code);
    CardFilterOptionsQueryBase& PrepareQuery();
    void TriggerEligibilityFilterQueryChangeEvent();

    // Saved hands.
    bool CanSaveHand() const;
    void LookForSavedHands();
    void OnOptionsClicked();
    void OnDropDownSaveHandClicked();
    void OnDropDownLoadHandClicked();
    void OnDropDownRandomHandClicked();
    void OnHandSelected(const Param& hand);
    void OnHandNameChanged(const Param& names);
    void OnHandDeleted(const Param& hand);
    void OnReplaceHandButtonClicked();

    Ref<Label> m_infoTitle;
    Ref<Label> m_infoLabel;
    Ref<SceneObject> m_eligibilityRoot;
    Ref<Label> m_eligibilityTitle;
    Ref<Label> m_eligibilityLabel;
    std::shared_ptr<ObjectTemplate> m_cardFilterCriteria;
    Ref<Button> m_eligibilityButton;
    Color m_eligibilityOpenMatchTextColor = Look::kQuiet;
    Color m_eligibilityWithCriteriaTextColor = Look::kCareful;
    Ref<SceneObject> m_eligibilityFilterActive;  // shown while a requirement filters the grid
    Ref<Label> m_cardSortLabel;
    Ref<SceneObject> m_filterActive;  // shown while choices of the filter popup do
    Ref<Button> m_optionsButton;
    Ref<SceneObject> m_dropDownRoot;
    Ref<SceneObject> m_dropDownSaveHandButton;
    Ref<SceneObject> m_dropDownLoadHandButton;
    Ref<SceneObject> m_dropDownEligibilityRootFlexibleCriteria;  // the parent of the rows
    Ref<SceneObject> m_touchDetector;
    Ref<QuickSearch> m_quickSearch;
    Ref<SceneObject> m_replaceHandButton;
    Use<IMatchEngine> m_matchEngine;
    Use<IScreenManager> m_screenManager;
    Use<IPlayerDeckService> m_playerDeck;
    Use<ICardFilteringManager> m_cardFilteringManager;
    Use<ILocalisationService> m_localisationService;

    Param m_lastCardSortEventParameter;
    std::shared_ptr<CardFilterOptionsQueryBase> m_lastCardFilterPopupData;  // null until it is needed
    bool m_isInAllCarsMode = false;
    std::vector<GroupData> m_matchEligibilityCardGroupData;
    std::vector<Ref<UICardFilterCriteria>> m_cardFilterCriterias;  // one for each, unless it is a single group
    bool m_isSettingRows = false;                                  // true while the code switches the rows
    bool m_hasSavedHands = false;
    std::string m_currentLoadedHandName;
};

}  // namespace gridlane
