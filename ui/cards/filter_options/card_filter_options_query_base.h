// What narrows down the cards of a grid: the match's requirements that the player has switched on, the choices of the
// filter popup, the search box, and whether the cards are the player's own or one of every car.
#pragma once

#include "contracts/cards/i_card_filtering_manager.h"
#include "match/eligibility/match_eligibility.h"
#include "ui/lists/quick_search.h"

namespace gridlane {

class CardList;
class IMatchEngine;

/// One object, shared by the options bar, the grid and the filter popup, which hand it on as the parameter of
/// CardFilterQueryEligibility_Apply and CardFilterQueryPopup_Apply. CardFilterOptionsQueryFactory picks the class that
/// fits the match's kind of requirements.
class CardFilterOptionsQueryBase : public Object, public ISearchableQuery {
public:
    using QueryData = ICardFilteringManager::QueryData;
    /// One requirement: a group of cards, or a query.
    using GroupData = MatchEligibility::RequirementData;

    /// The lines that describe a requirement: "Year" and "1990-1999", "Country" and "Japan".
    struct DisplayNames {
        std::vector<std::string> labels{};
        std::vector<std::string> values{};
    };

    // ---- Which cards pass. Where a query can't be read, none does.
    /// The requirements that are switched on.
    virtual CardRecordList GetEligibilityCriteriaFilteredCardRecordsList() const = 0;
    /// Those, the popup's choices and the search.
    CardRecordList GetFilteredCardRecordsList() const;
    bool HasActiveFilters() const { return !m_filterQueryData.empty() || HasAnyEligibilityCriteria(); }

    // ---- Of which cards
    bool IsInAllCarsMode() const { return m_isInAllCarsMode; }
    /// Switching it on drops the choices that are barred from all cars, for good.
    void SetAllCarsModeState(bool isInAllCarsMode);
    /// Shared with whoever keeps it up to date: a copy would still hold a card that was sold.
    void SetUnfilteredPlayerDeckList(std::shared_ptr<const CardRecordList> cards);
    const CardRecordList& UnfilteredPlayerDeck() const { return *m_unfilteredPlayerDeck; }
    const CardDataList& UnfilteredAllCarsData() const;

    // ---- The popup's choices and the search
    const QueryData& FilterQueryData() const { return m_filterQueryData; }
    void SetFilterQueryData(QueryData choices) { m_filterQueryData = std::move(choices); }
    void ClearAllFilterData() { m_filterQueryData.clear(); }
    void SetFilterText(const std::string& key, const std::string& text) override;
    /// Its keywords ask what only a player's card has, such as a lock.
    void SetBarredFromAllCarsFilterQueryData(QueryData barred);

    // ---- The match's requirements
    virtual bool HasEligibilityCriteriaGroup(const GroupData& requirement) const = 0;
    virtual void AddEligibilityCriteriaGroup(const GroupData& requirement) = 0;
    virtual void RemoveEligibilityCriteriaGroup(const GroupData& requirement) = 0;
    virtual DisplayNames GetDisplayNames(const GroupData& requirement) const = 0;
    virtual std::string GetDisplayName(const GroupData& requirement) const = 0;
    /// Appends each requirement with the number of cards that it asks for: those that this was made with, or else those
    /// of what the engine has selected.
    void AddEligibilityDataForUI(const IMatchEngine& matchEngine, std::vector<int>& numEligibilityCardsRequired,
                                 std::vector<GroupData>& eligibilityCardGroupsData) const;

protected:
    struct Requirement {
        GroupData data;
        int cardsRequired = 0;
    };

    CardFilterOptionsQueryBase(ICardFilteringManager& cardFilteringManager, const CardList& cardList)
        : m_cardFilteringManager(cardFilteringManager), m_cardList(cardList) {}

    static std::vector<Requirement> RequirementsOf(const MatchEligibilityGroup* group);
    virtual bool HasAnyEligibilityCriteria() const = 0;
    virtual std::vector<Requirement> RequirementsOfSelection(const IMatchEngine& matchEngine) const = 0;
    /// The player's cards, or a stock card of each car.
    const CardRecordList& UnfilteredCards() const;

    Ref<ICardFilteringManager> m_cardFilteringManager;
    std::vector<Requirement> m_requirements;  // that it was made with

private:
    void RemoveBarredFilters();
    void RemoveFilter(const std::string& keyword);

    const CardList& m_cardList;
    bool m_isInAllCarsMode = false;
    std::shared_ptr<const CardRecordList> m_unfilteredPlayerDeck = std::make_shared<CardRecordList>();
    QueryData m_filterQueryData;
    QueryData m_barredFromAllCarsFilterQueryData;
};

}  // namespace gridlane
