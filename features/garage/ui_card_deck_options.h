// The bar above a grid of cards: sort, filter, search, what the match asks of a hand, and the saved hands.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "contracts/ui/hand_mode.h"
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

/// A mode that fills the bar itself, with SetMode, SetInfoLabel and SetMatchEligibility.
class IUICardDeckOptionsController : public IUIElementController<UICardDeckOptions> {};

/// Its template is CardDeckOptions. It keeps one query in step with its controls and hands it to the current grid by
/// CardFilterQueryEligibility_Apply. Without a controller it shows what the match engine has selected, as long as the
/// garage on top is picking a hand.
class UICardDeckOptions : public UIElement, public IInjectable, public IEligibilityDropdownOwner {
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
    /// Beneath the title "Surface"; an empty text takes both away.
    void SetInfoLabel(const std::string& text);
    /// Without that title.
    void SetPlainInfoLabel(const std::string& text);

    // ---- The match's requirements (ui_card_deck_options_requirements.cpp)

    /// Those that the query knows. None of them filters the grid until the player switches it on.
    void SetMatchEligibility(const std::shared_ptr<CardFilterOptionsQueryBase>& query);
    /// Null for a match that is open to all.
    void SetMatchEligibility(const MatchEligibilityGroup* requirements);
    /// Closes whatever has dropped down.
    void HideEligibilityDropdown() override;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    using GroupData = CardFilterOptionsQueryBase::GroupData;

    /// What the bar shows of a requirement.
    struct Requirement {
        GroupData group;
        int cardsRequired = 0;
        std::string summary;  // on the button, when it is the only one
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
    Ref<SceneObject> m_filterActive;  // and while the popup's choices do
    Ref<Button> m_optionsButton;
    Ref<SceneObject> m_dropDownRoot;
    Ref<SceneObject> m_dropDownSaveHandButton;
    Ref<SceneObject> m_dropDownLoadHandButton;
    Ref<SceneObject> m_dropDownEligibilityRootFlexibleCriteria;  // the rows' parent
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
    std::vector<Ref<UICardFilterCriteria>> m_cardFilterCriterias;  // one for each, unless one group is all there is
    bool m_isSettingRows = false;                                  // they tell of that too
    bool m_hasSavedHands = false;
    std::string m_currentLoadedHandName;
};

}  // namespace gridlane
