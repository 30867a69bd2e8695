// The filters of a card grid: the requirements of the match that the player has switched on, the choices of the filter
// popup, the text in the search box, and whether the grid shows the player's cards or all cars of the game.
#pragma once

#include "contracts/cards/i_card_filtering_manager.h"
#include "match/eligibility/match_eligibility.h"
#include "ui/lists/quick_search.h"

namespace gridlane {

class CardList;
class IMatchEngine;

/// Each grid has one. The options bar and the filter popup change it. CardFilterOptionsQueryFactory chooses the class
/// that suits the match's kind of requirements.
class CardFilterOptionsQueryBase : public Object, public ISearchableQuery {
public:
    using QueryData = ICardFilteringManager::QueryData;
    /// One requirement: a group of cards, or a query.
    using GroupData = MatchEligibility::RequirementData;

    /// The labels and values that describe a requirement: "Year" and "1990-1999", "Country" and "Japan".
    struct DisplayNames {
        std::vector<std::string> labels{};
        std::vector<std::string> values{};
    };

    /// All these requirements start switched on. The pointer may be null.
    CardFilterOptionsQueryBase(const MatchEligibilityGroup* requirements, ICardFilteringManager& cardFilteringManager,
                               const CardList& cardList);

    // ---- Filtering. If a query can't be read, no card passes.
    /// The cards that meet the requirements that are switched on.
    virtual CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const = 0;
    /// The cards that also match the popup's choices and the search.
    CardRecordList GetFilteredCardRecordsList() const;
    bool HasActiveFilters() const { return !m_filterQueryData.empty() || !m_switchedOn.empty(); }

    // ---- The cards that are filtered
    bool IsInAllCarsMode() const { return m_isInAllCarsMode; }
    /// Switching it on deletes the choices that can't be used for all cars. They don't come back when it is switched
    /// off.
    void SetAllCarsModeState(bool isInAllCarsMode);
    /// The list is shared with its owner, who keeps it up to date. A copy would still contain cards that were sold.
    void SetUnfilteredPlayerDeckList(std::shared_ptr<const CardRecordList> cards);
    const CardRecordList& UnfilteredPlayerDeck() const { return *m_unfilteredPlayerDeck; }
    const CardDataList& UnfilteredAllCarsData() const;

    // ---- The popup's choices and the search
    const QueryData& FilterQueryData() const { return m_filterQueryData; }
    void SetFilterQueryData(QueryData choices) { m_filterQueryData = std::move(choices); }
    void ClearAllFilterData() { m_filterQueryData.clear(); }
    void SetFilterText(const std::string& key, const std::string& text) override;
    std::string FilterText(const std::string& key) const override;
    /// Sets the choices that ask for something that only a player's card has, such as a lock.
    void SetBarredFromAllCarsFilterQueryData(QueryData barred);

    // ---- The match's requirements
    /// Whether it is switched on.
    bool HasEligibilityCriteriaGroup(const GroupData& requirement) const;
    void AddEligibilityCriteriaGroup(const GroupData& requirement);
    void RemoveEligibilityCriteriaGroup(const GroupData& requirement) { std::erase(m_switchedOn, requirement); }
    virtual DisplayNames GetDisplayNames(const GroupData& requirement) const = 0;
    virtual std::string GetDisplayName(const GroupData& requirement) const = 0;
    /// Appends each requirement and the number of cards that it demands. If this object was made without requirements,
    /// it appends those of what the match engine has selected.
    void AddEligibilityDataForUI(const IMatchEngine& matchEngine, std::vector<int>& numEligibilityCardsRequired,
                                 std::vector<GroupData>& eligibilityCardGroupsData) const;

protected:
    struct Requirement {
        GroupData data;
        int cardsRequired = 0;
    };

    static std::vector<Requirement> RequirementsOf(const MatchEligibilityGroup* group);
    virtual std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const = 0;
    /// The player's cards, or in the mode for all cars a stock card of each car.
    const CardRecordList& UnfilteredCards() const;

    Ref<ICardFilteringManager> m_cardFilteringManager;
    std::vector<GroupData> m_switchedOn;  // the requirements that filter the cards

private:
    void RemoveBarredFilters();
    void RemoveFilter(const std::string& keyword);

    const CardList& m_cardList;
    std::vector<Requirement> m_requirements;  // those that it was made with
    bool m_isInAllCarsMode = false;
    std::shared_ptr<const CardRecordList> m_unfilteredPlayerDeck = std::make_shared<CardRecordList>();
    QueryData m_filterQueryData;
    QueryData m_barredFromAllCarsFilterQueryData;
};

}  // namespace gridlane
