/*
 * Builds a column of headers and term rows that compare the cards a player keeps with what is
 * asked. Both Setup methods and SetupWithPrecalculatedData clear the old lines first, then Add
 * takes headers and rows from two pools in the order in which they are to appear. The counts come
 * either from a search of the kept cards or from the caller. Clear gives the lines back to their
 * pools for the next use.
 */
#include "ui/cards/requirements/ui_flexible_criteria_event_display.h"

#include "cards/card_record_utils.h"
#include "cards/filters/card_group.h"
#include "cards/query/filter_group_tree_node.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/match/flexible_criteria_data.h"
#include "contracts/player/i_player_deck_service.h"
#include "engine/core/format.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIRequirementPanelEventHeader)
DESCRIBED(UIFlexibleCriteriaEventFilter)
DESCRIBED(UIFlexibleCriteriaEventDisplay)

void UIRequirementPanelEventHeader::Set(int needed, int owned) {
    bool isSatisfied = owned >= needed;
    m_title->SetText(Localisation::LocaliseFormat("FLEXIBLE_CRITERIA_MUST_HAVE", needed));
    // The first number stops at what is needed, and a plus marks a surplus: with 3 needed, 5 owned
    // gives 3+/3 and 2 owned gives 2/3.
    m_count->SetText(Format("{0}{1}/{2}", std::min(owned, needed), owned > needed ? "+" : "", needed));
    m_count->SetColor(isSatisfied ? Look::kGood : Look::kBad);
    m_tickBox->SetActive(isSatisfied);
    m_cross->SetActive(!isSatisfied);
    m_background->SetColor(Look::kText.WithAlpha(m_background->GetColor().a));
}

// Sets the same parts as Set, since a pooled header may have shown a requirement before. A bonus
// can't be failed, so neither mark is shown.
void UIRequirementPanelEventHeader::SetBonus(int owned) {
    m_title->SetText(Localisation::Localise("BONUS_POINTS"));
    m_count->SetText(Localisation::LocaliseFormat("FLEXIBLE_CRITERIA_OWNED", owned));
    m_count->SetColor(m_bonusHeaderBgColor);
    m_tickBox->SetActive(false);
    m_cross->SetActive(false);
    m_background->SetColor(m_bonusHeaderBgColor.WithAlpha(m_background->GetColor().a));
}

void UIFlexibleCriteriaEventFilter::Setup(const std::string& filterTitle, const std::string& filterValue,
                                          bool isSatisfied) {
    // The title is hidden if it would say nothing new, as with the empty one that AddGroup passes.
    m_title->Owner().SetActive(!filterTitle.empty() && filterTitle != filterValue);
    m_title->SetText(filterTitle);
    m_value->SetText(filterValue);
    m_value->SetColor(isSatisfied ? Look::kGood : Look::kText);
}

template <class Line>
Line& UIFlexibleCriteriaEventDisplay::Add(Lines<Line>& lines, const std::shared_ptr<ObjectTemplate>& lineTemplate) {
    if (!lines.pool) {
        lines.pool.emplace(lineTemplate, 1, true, Owner());
    }
    Line& line = *lines.shown.emplace_back(lines.pool->Alloc());
    line.Owner().SetActive(true);
    // A reused line may still have its old place among the children, so it is moved behind the
    // others to keep headers and rows in the order of the calls.
    line.Owner().SetSiblingIndex(static_cast<int>(Owner().Children().size()));
    return line;
}

void UIFlexibleCriteriaEventDisplay::Setup(const FlexibleCriteriaData* criteria, Purpose purpose) {
    Clear();
    // The null check comes first, so the lists aren't touched without criteria. A query without a
    // number, or a number without a query, is left out.
    for (size_t i = 0; criteria && i < std::min(criteria->CriteriaQuery().size(), criteria->CardsRequired().size());
         ++i) {
        const std::string& query = criteria->CriteriaQuery()[i];
        std::optional<CardRecordList> cards =
            m_cardFilteringManager->ApplyQueryCardRecordList(query, m_playerDeckService->KeptCards());
        int owned = cards ? static_cast<int>(cards->size()) : 0;
        // For a bonus a single matching card is enough to mark the rows as satisfied, whatever
        // number the criteria give.
        int needed = purpose == Purpose::Bonus ? 1 : criteria->CardsRequired()[i];
        UIRequirementPanelEventHeader& header = Add(m_headers, m_headerTemplate);
        purpose == Purpose::Bonus ? header.SetBonus(owned) : header.Set(needed, owned);
        AddRows(m_cardFilteringManager->GetLocalisedFilterGroups(query).get(), owned >= needed);
    }
}

void UIFlexibleCriteriaEventDisplay::SetupWithPrecalculatedData(const FlexibleCriteriaData* criteria,
                                                                const std::vector<int>& satisfiedCardCounts) {
    Clear();
    if (!criteria) {
        return;
    }
    const auto& terms = criteria->LocalisedFilterQueryGroups();
    // Stops at the shortest list: 3 groups of terms with 2 numbers and 3 counts give 2
    // requirements.
    for (size_t i = 0; i < std::min({terms.size(), criteria->CardsRequired().size(), satisfiedCardCounts.size()});
         ++i) {
        Add(m_headers, m_headerTemplate).Set(criteria->CardsRequired()[i], satisfiedCardCounts[i]);
        AddRows(terms[i].get(), satisfiedCardCounts[i] >= criteria->CardsRequired()[i]);
    }
}

void UIFlexibleCriteriaEventDisplay::Setup(const CardGroupData* group, int carsNeeded) {
    Clear();
    if (group) {
        AddGroup(*group, carsNeeded);
    }
}

void UIFlexibleCriteriaEventDisplay::AddGroup(const CardGroupData& group, int carsNeeded) {
    auto owned =
        static_cast<int>(CardRecordUtils::GetCardsUsingCardGroupData(m_playerDeckService->KeptCards(), &group).size());
    Add(m_headers, m_headerTemplate).Set(carsNeeded, owned);
    Add(m_filters, m_filterTemplate).Setup("", group.DisplayName(), owned >= carsNeeded);
}

void UIFlexibleCriteriaEventDisplay::AddRows(const FilterGroupTreeNode* terms, bool isSatisfied) {
    if (!terms) {
        return;
    }
    for (const FilterGroupNodeData& row : terms->Rows()) {
        Add(m_filters, m_filterTemplate).Setup(row.FilterGroupType, row.FilterGroupValue, isSatisfied);
    }
}

void UIFlexibleCriteriaEventDisplay::Clear() {
    auto giveBack = [](auto& lines) {
        // Only Add puts lines into shown, and it makes the pool first, so the pool exists whenever
        // there is a line to free.
        for (const auto& line : std::exchange(lines.shown, {})) {
            lines.pool->Free(line);
        }
    };
    giveBack(m_headers);
    giveBack(m_filters);
}

void UIFlexibleCriteriaEventDisplay::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    Clear();
}

}  // namespace gridlane
