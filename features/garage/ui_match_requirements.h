// What the match asks of a hand, as a button of the options bar. The player can make the grid show only the cars that
// fit.
#pragma once

#include <vector>

#include "engine/assets/object_template.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "ui/cards/filter_options/card_filter_options_query_base.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class UICardDeckOptions;
class UICardFilterCriteria;

/// A single group of cards is a switch on the bar. Anything else is a list that drops down, with a switch for each
/// requirement. No requirement filters the grid until the player switches it on.
class UIMatchRequirements : public UIElement {
    DESCRIBE(UIMatchRequirements, UIElement, m_bar, m_eligibilityTitle, m_eligibilityLabel, m_cardFilterCriteria,
             m_eligibilityButton, m_eligibilityOpenMatchTextColor, m_eligibilityWithCriteriaTextColor,
             m_eligibilityFilterActive, m_dropDownEligibilityRootFlexibleCriteria, m_matchEngine, OnEligibilityClicked)

public:
    /// Shows the requirements that the query knows.
    void Show(const CardFilterOptionsQueryBase& query);
    void Hide();
    /// If the match demands only one kind of cards, the grid shows them at once. If several, the player chooses.
    void ShowFittingCars();

private:
    using GroupData = CardFilterOptionsQueryBase::GroupData;

    bool IsOneGroupRequired() const;
    bool Filters(const GroupData& requirement) const;
    void SwitchFilter(const GroupData& requirement, bool isOn);
    void ShowWhichFilter();
    void AddRow(const CardFilterOptionsQueryBase& query, const GroupData& requirement, int cardsRequired);
    void OnEligibilityClicked();

    Ref<UICardDeckOptions> m_bar;
    Ref<Label> m_eligibilityTitle;
    Ref<Label> m_eligibilityLabel;
    std::shared_ptr<ObjectTemplate> m_cardFilterCriteria;
    Ref<Button> m_eligibilityButton;
    Color m_eligibilityOpenMatchTextColor = Look::kQuiet;
    Color m_eligibilityWithCriteriaTextColor = Look::kCareful;
    Ref<SceneObject> m_eligibilityFilterActive;                  // shown while a requirement filters the grid
    Ref<SceneObject> m_dropDownEligibilityRootFlexibleCriteria;  // the parent of the rows
    Use<IMatchEngine> m_matchEngine;

    std::vector<GroupData> m_matchEligibilityCardGroupData;
    std::vector<int> m_cardsRequired;                              // of each; 0 for cards that only win bonus points
    std::vector<Ref<UICardFilterCriteria>> m_cardFilterCriterias;  // one for each, unless it is a single group
};

}  // namespace gridlane
