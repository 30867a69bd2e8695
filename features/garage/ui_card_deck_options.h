// The bar above a grid of cards: sort, filter, search, the requirements of the match, and the saved hands.
#pragma once

#include "contracts/ui/hand_mode.h"
#include "contracts/ui/i_back_button_service.h"
#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/input/touch_areas.h"

namespace gridlane {

class CardFilterOptionsQueryBase;
class IMatchEngine;
class IScreenManager;
class PopupBase;
class QuickSearch;
class UICardDeckOptions;
class UICardGridBase;
class UIHandsMenu;
class UIMatchRequirements;

/// For game modes that fill the bar themselves, with SetMode, SetInfoLabel and SetMatchEligibility.
class IUICardDeckOptionsController : public IUIElementController<UICardDeckOptions> {};

/// Uses the template CardDeckOptions. All its controls change the filter of its grid. Without a controller it shows the
/// requirements of the selected match, but only while the player picks a hand in the garage. In a template the bar
/// comes after its grid, which makes the filter when it is refreshed.
class UICardDeckOptions : public UIElement, public IInjectable, public IEligibilityDropdownOwner, public IClosesFirst {
    DESCRIBE(UICardDeckOptions, UIElement, m_grid, m_requirements, m_handsMenu, m_infoTitle, m_infoLabel,
             m_cardSortLabel, m_filterActive, m_touchDetector, m_quickSearch, m_matchEngine, m_screenManager,
             OnBackToStartClicked, OnCardSortOptionsClicked, OnCardFilterOptionsClicked)

public:
    const Ref<UICardGridBase>& Grid() const { return m_grid; }

    void SetMode(PickPlayerDeckMode mode);
    /// Shows the text below the title "Surface". An empty text hides both.
    void SetInfoLabel(const std::string& text);
    /// Shows the text without that title.
    void SetPlainInfoLabel(const std::string& text);
    /// Shows the requirements that the query knows.
    void SetMatchEligibility(const CardFilterOptionsQueryBase& query);
    /// Shows those of the selected match.
    void SetMatchEligibility();

    /// Opens a list below the bar. Only one is open at a time, and a touch beside it closes it.
    void DropDown(SceneObject& list);
    /// Closes any list that has dropped down.
    void HideEligibilityDropdown() override;
    /// Also leads from all cars back to the player's own, if they have come from there.
    bool CloseBeforeGoingBack() override;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnWillTransitionOut() override;

protected:
    void UpdateCallback() override;

private:
    void ShowSelectedMatch();
    void OnPopupClosed(PopupBase& popup);
    void OnSwitchedToMyCars() { m_beganWithAllCars = false; }

    void Search();
    void OnBackToStartClicked();
    void OnCardSortOptionsClicked();
    void OnCardFilterOptionsClicked();
    void OnCardSortSelected(const Param& sort);

    Ref<UICardGridBase> m_grid;
    Ref<UIMatchRequirements> m_requirements;
    Ref<UIHandsMenu> m_handsMenu;
    Ref<Label> m_infoTitle, m_infoLabel;
    Ref<Label> m_cardSortLabel;
    Ref<SceneObject> m_filterActive;   // shown while choices of the filter popup filter the grid
    Ref<SceneObject> m_touchDetector;  // active while a list is open
    Ref<QuickSearch> m_quickSearch;
    Use<IMatchEngine> m_matchEngine;
    Use<IScreenManager> m_screenManager;

    Param m_lastCardSortEventParameter;
    int m_player = 0;  // who has chosen that order: a PlayerOfThisRun
    Ref<SceneObject> m_openList;
    bool m_beganWithAllCars = false;  // and the player hasn't been at their own since
};

}  // namespace gridlane
