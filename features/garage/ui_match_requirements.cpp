/*
 * Turns an eligibility query into a button with either one label or a list of switchable rows.
 * Show has the query fill two parallel lists, the groups and the number of cards needed from each,
 * and the other methods work from these by index. Whether a requirement is on is not stored here:
 * the grid's filter is asked each time, and the rows and the indicator are set from its answer. A
 * click on the button or on a row changes that filter and then applies it to the grid.
 */
#include "features/garage/ui_match_requirements.h"

#include "contracts/game/game.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/platform/i_localisation_service.h"
#include "engine/core/format.h"
#include "features/garage/filters/ui_card_filter_criteria.h"
#include "features/garage/ui_card_deck_options.h"
#include "platform/languages/localisation.h"
#include "ui/cards/grids/ui_card_grid_base.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIMatchRequirements)

void UIMatchRequirements::Hide() {
    // The member is emptied before the first row is destroyed, so it doesn't hold references to
    // rows that are going away.
    for (const Ref<UICardFilterCriteria>& row : std::exchange(m_cardFilterCriterias, {})) {
        row->Owner().Destroy();
    }
    m_matchEligibilityCardGroupData.clear();
    m_cardsRequired.clear();
    Owner().SetActive(false);
}

void UIMatchRequirements::Show(const CardFilterOptionsQueryBase& query) {
    // Removes the rows and data of an earlier query, so the lists below start empty.
    Hide();
    std::vector<GroupData>& groups = m_matchEligibilityCardGroupData;
    std::vector<int>& counts = m_cardsRequired;
    query.AddEligibilityDataForUI(*m_matchEngine, counts, groups);
    // A query that asks for no card is listed too, because such cards win bonus points.
    if (!counts.empty() && counts.front() < 1 && !std::holds_alternative<std::string>(groups.front())) {
        // With no groups left, the code below treats the match as open. The counts may stay,
        // because the loops run over the groups.
        groups.clear();
    }

    Owner().SetActive(true);
    m_eligibilityButton->SetInteractable(!groups.empty());
    // No group gives the open-match title, one gives "REQUIRED_LABEL", and two or more give
    // "MULTIPLE_REQUIREMENTS".
    m_eligibilityTitle->SetText(Localisation::Localise(groups.empty()      ? "ENTRANCE_RULE_OPEN_MATCH"
                                                       : groups.size() > 1 ? "MULTIPLE_REQUIREMENTS"
                                                                           : "REQUIRED_LABEL"));
    m_eligibilityTitle->SetColor(groups.empty() ? m_eligibilityOpenMatchTextColor : m_eligibilityWithCriteriaTextColor);
    UIUtils::SetGameObjectActive(m_eligibilityLabel, IsOneGroupRequired());
    if (IsOneGroupRequired()) {
        // A group displayed as "Rare" with a count of 3 reads "Rare x 3".
        m_eligibilityLabel->SetText(Format("{0} x {1}", query.GetDisplayName(groups.front()), counts.front()));
    } else {
        // A lone requirement held as a string also comes here and gets a row. With no groups the
        // loop does nothing.
        for (size_t i = 0; i < groups.size(); ++i) {
            AddRow(query, groups[i], counts[i]);
        }
    }
    // The filter may already hold one of these groups, so the new rows take their state from it.
    ShowWhichFilter();
}

void UIMatchRequirements::AddRow(const CardFilterOptionsQueryBase& query, const GroupData& requirement,
                                 int cardsRequired) {
    SceneObject& object = m_cardFilterCriteria->Instantiate(m_dropDownEligibilityRootFlexibleCriteria.Get());
    UICardFilterCriteria& row = *m_cardFilterCriterias.emplace_back(object.Find<UICardFilterCriteria>());
    CardFilterOptionsQueryBase::DisplayNames lines = query.GetDisplayNames(requirement);
    row.SetupCriteria(lines.labels, lines.values, cardsRequired, *Game::Find<ILocalisationService>());
    // The requirement is copied into the handler, because the parameter refers to an element of a
    // list that Hide clears.
    row.OnEnableToggle.Add(this, [this, &row, requirement] { SwitchFilter(requirement, row.IsOn()); });
}

bool UIMatchRequirements::IsOneGroupRequired() const {
    return m_matchEligibilityCardGroupData.size() == 1 &&
           std::holds_alternative<const CardGroupData*>(m_matchEligibilityCardGroupData.front());
}

// ---- Filtering the grid

bool UIMatchRequirements::Filters(const GroupData& requirement) const {
    return m_bar->Grid()->Filter()->HasEligibilityCriteriaGroup(requirement);
}

void UIMatchRequirements::SwitchFilter(const GroupData& requirement, bool isOn) {
    if (isOn == Filters(requirement)) {
        return;  // the row was switched by the function below
    }
    CardFilterOptionsQueryBase& filter = *m_bar->Grid()->Filter();
    isOn ? filter.AddEligibilityCriteriaGroup(requirement) : filter.RemoveEligibilityCriteriaGroup(requirement);
    ShowWhichFilter();
    m_bar->Grid()->ApplyFilter();
}

void UIMatchRequirements::ShowWhichFilter() {
    bool isAnyOn = false;
    for (size_t i = 0; i < m_matchEligibilityCardGroupData.size(); ++i) {
        bool isOn = Filters(m_matchEligibilityCardGroupData[i]);
        isAnyOn |= isOn;
        // Rows share their index with the groups, but a single card group has no row; then only
        // the indicator is set.
        if (i < m_cardFilterCriterias.size()) {
            m_cardFilterCriterias[i]->SetIsOn(isOn);
        }
    }
    m_eligibilityFilterActive->SetActive(isAnyOn);
}

void UIMatchRequirements::OnEligibilityClicked() {
    if (IsOneGroupRequired()) {
        const GroupData& group = m_matchEligibilityCardGroupData.front();
        SwitchFilter(group, !Filters(group));
    } else {
        // Not reached with an empty list by a click, since Show makes the button interactable only
        // if there are groups.
        m_bar->DropDown(*m_dropDownEligibilityRootFlexibleCriteria);
    }
}

void UIMatchRequirements::ShowFittingCars() {
    // Counts of {2, 0} leave one demanded group, which is switched on at once although the list
    // has two rows. Counts of {2, 1} open the list instead, and if nothing is demanded the grid
    // stays as it is.
    std::vector<GroupData> demanded;
    for (size_t i = 0; i < m_matchEligibilityCardGroupData.size(); ++i) {
        if (m_cardsRequired[i] > 0) {  // the others only win bonus points
            demanded.push_back(m_matchEligibilityCardGroupData[i]);
        }
    }
    if (demanded.size() > 1) {
        m_bar->DropDown(*m_dropDownEligibilityRootFlexibleCriteria);
    } else if (!demanded.empty()) {
        SwitchFilter(demanded.front(), true);
    }
}

}  // namespace gridlane
