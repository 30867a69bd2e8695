// How the options bar shows the requirements of a match, and filters the grid by them. A single group of cards is a
// switch on the bar. Anything else is a list that drops down, with a switch for each requirement.
#include "contracts/match/i_match_engine.h"
#include "contracts/platform/i_localisation_service.h"
#include "engine/core/format.h"
#include "features/garage/filters/ui_card_filter_criteria.h"
#include "features/garage/ui_card_deck_options.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

// The query fills two parallel lists, in which each count belongs to the group with the same
// index.
void UICardDeckOptions::SetMatchEligibility(const std::shared_ptr<CardFilterOptionsQueryBase>& query) {
    std::vector<int> counts;
    std::vector<GroupData> groups;
    query->AddEligibilityDataForUI(*m_matchEngine, counts, groups);

    // A query that asks for no card is listed too, because such cards win bonus points.
    bool isOpen = counts.empty() || (counts.front() < 1 && !std::holds_alternative<std::string>(groups.front()));
    // Stays empty for an open match, which is how ShowRequirements recognises one. If the first
    // count is 0, a group of cards makes the match open, while a text is still listed.
    std::vector<Requirement> requirements;
    for (size_t i = 0; !isOpen && i < groups.size(); ++i) {
        requirements.push_back({.group = groups[i],
                                .cardsRequired = counts[i],
                                .summary = Format("{0} x {1}", query->GetDisplayName(groups[i]), counts[i]),
                                .lines = query->GetDisplayNames(groups[i])});
    }
    ShowRequirements(requirements);
}

// Null rules give an empty list and so an open match. A rule has a single line without a label,
// and its full name serves as the summary.
void UICardDeckOptions::SetMatchEligibility(const MatchEligibilityGroup* rules) {
    std::vector<Requirement> requirements;
    for (int i = 0; rules && i < rules->Count(); ++i) {
        std::shared_ptr<MatchEligibility> rule = rules->GetEligiblity(i);
        requirements.push_back({.group = rule->Data(),
                                .cardsRequired = rule->CardsRequiredCount(),
                                .summary = rule->FullDisplayName(),
                                .lines = {.labels = {""}, .values = {rule->DisplayName()}}});
    }
    ShowRequirements(requirements);
}

void UICardDeckOptions::ForgetRequirements() {
    // The rows leave the member before they are destroyed, so nobody finds a dying row there. The
    // groups are cleared along with them, because rows and groups are paired by index.
    for (const Ref<UICardFilterCriteria>& row : std::exchange(m_cardFilterCriterias, {})) {
        row->Owner().Destroy();
    }
    m_matchEligibilityCardGroupData.clear();
    m_eligibilityRoot->SetActive(false);
    m_eligibilityFilterActive->SetActive(false);
}

void UICardDeckOptions::ShowRequirements(const std::vector<Requirement>& requirements) {
    ForgetRequirements();
    for (const Requirement& requirement : requirements) {
        // The groups must be stored before the rest, since IsOneGroupRequired and the rows'
        // switches read them.
        m_matchEligibilityCardGroupData.push_back(requirement.group);
    }

    bool isOpen = requirements.empty();
    m_eligibilityRoot->SetActive(true);
    m_eligibilityButton->SetInteractable(!isOpen);
    // No requirement gives the title of an open match, one gives the plain title, and two or more
    // give the one for several.
    m_eligibilityTitle->SetText(Localisation::Localise(isOpen                    ? "ENTRANCE_RULE_OPEN_MATCH"
                                                       : requirements.size() > 1 ? "MULTIPLE_REQUIREMENTS"
                                                                                 : "REQUIRED_LABEL"));
    m_eligibilityTitle->SetColor(isOpen ? m_eligibilityOpenMatchTextColor : m_eligibilityWithCriteriaTextColor);
    UIUtils::SetGameObjectActive(m_eligibilityLabel, IsOneGroupRequired());
    // A single group of cards has its summary on the bar and gets no row. A single text still gets
    // one, in the list.
    if (IsOneGroupRequired()) {
        m_eligibilityLabel->SetText(requirements.front().summary);
    } else {
        for (const Requirement& requirement : requirements) {
            AddRequirementRow(requirement);
        }
    }
    // Comes last because it sets the switches of the rows made above. Groups that the filter
    // already holds start switched on.
    ShowRequirementsThatFilter();
}

void UICardDeckOptions::AddRequirementRow(const Requirement& requirement) {
    SceneObject& object = m_cardFilterCriteria->Instantiate(m_dropDownEligibilityRootFlexibleCriteria.Get());
    // Rows are added in the order of the requirements, one for each, so a row's index is also that
    // of its group.
    UICardFilterCriteria& row = *m_cardFilterCriterias.emplace_back(object.Find<UICardFilterCriteria>());
    row.SetupCriteria(requirement.lines.labels, requirement.lines.values, requirement.cardsRequired,
                      *m_localisationService);
    row.OnEnableToggle.Add(this, &UICardDeckOptions::OnEligibilityToggled);
}

// The number alone isn't enough: one requirement that is a text doesn't count, and a click then
// opens the list.
bool UICardDeckOptions::IsOneGroupRequired() const {
    return m_matchEligibilityCardGroupData.size() == 1 &&
           std::holds_alternative<const CardGroupData*>(m_matchEligibilityCardGroupData.front());
}

void UICardDeckOptions::OnEligibilityClicked() {
    if (!IsOneGroupRequired()) {
        DropDown(*m_dropDownEligibilityRootFlexibleCriteria);
        return;
    }
    CardFilterOptionsQueryBase& query = PrepareQuery();
    const GroupData& group = m_matchEligibilityCardGroupData.front();
    // The query itself remembers whether the group filters, so a second click takes back the
    // first.
    if (query.HasEligibilityCriteriaGroup(group)) {
        query.RemoveEligibilityCriteriaGroup(group);
    } else {
        query.AddEligibilityCriteriaGroup(group);
    }
    ShowRequirementsThatFilter();
    TriggerEligibilityFilterQueryChangeEvent();
}

/// If there is only one requirement, it filters the grid at once. If there are several, the player chooses.
void UICardDeckOptions::ShowFittingCars() {
    if (m_matchEligibilityCardGroupData.size() > 1) {
        DropDown(*m_dropDownEligibilityRootFlexibleCriteria);
    } else if (!m_matchEligibilityCardGroupData.empty()) {
        // Only adds, where a click on the bar would toggle, so a group that filters already isn't
        // switched off here.
        PrepareQuery().AddEligibilityCriteriaGroup(m_matchEligibilityCardGroupData.front());
        ShowRequirementsThatFilter();
        TriggerEligibilityFilterQueryChangeEvent();
    }
}

void UICardDeckOptions::OnEligibilityToggled() {
    // ShowRequirementsThatFilter sets the rows from the query. Without this guard, the first
    // changed row would write the others, not yet set, back into the query.
    if (m_isSettingRows) {
        return;
    }
    // Two rows may stand for the same cards, so the groups are first removed and then added again for the rows that are
    // on.
    CardFilterOptionsQueryBase& query = PrepareQuery();
    for (const GroupData& group : m_matchEligibilityCardGroupData) {
        query.RemoveEligibilityCriteriaGroup(group);
    }
    // If rows 0 and 1 stand for the same cards and only row 1 is switched off, row 0 adds the
    // group again here. Removing the group of row 1 alone would have lost it for both.
    for (size_t i = 0; i < m_cardFilterCriterias.size(); ++i) {
        if (m_cardFilterCriterias[i]->IsOn()) {
            query.AddEligibilityCriteriaGroup(m_matchEligibilityCardGroupData[i]);
        }
    }
    m_eligibilityFilterActive->SetActive(
        std::ranges::any_of(m_cardFilterCriterias, [](const Ref<UICardFilterCriteria>& row) { return row->IsOn(); }));
    TriggerEligibilityFilterQueryChangeEvent();
}

void UICardDeckOptions::ShowRequirementsThatFilter() {
    // Without any filter data yet, no group counts as filtering, so all the switches are off.
    auto filters = [this](const GroupData& group) {
        return m_lastCardFilterPopupData && m_lastCardFilterPopupData->HasEligibilityCriteriaGroup(group);
    };
    // Setting a row may call OnEligibilityToggled, which does nothing while this flag is set.
    m_isSettingRows = true;
    for (size_t i = 0; i < m_cardFilterCriterias.size(); ++i) {
        m_cardFilterCriterias[i]->SetIsOn(filters(m_matchEligibilityCardGroupData[i]));
    }
    m_isSettingRows = false;
    // Asks the groups and not the rows, because a single group on the bar has no row.
    m_eligibilityFilterActive->SetActive(std::ranges::any_of(m_matchEligibilityCardGroupData, filters));
}

}  // namespace gridlane
