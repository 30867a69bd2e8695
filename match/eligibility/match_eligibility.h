// What a match demands of a hand: "two open-top cars", "five from before 1970".
#pragma once

#include <optional>
#include <string>
#include <variant>

#include "contracts/cards/card_fwd.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

class CardGroupList;
class FlexibleCriteriaData;
class ICardFilteringManager;

struct MatchEligibilityResult {
    bool isEligible = false;
    std::optional<CardRecordList> filteredHandCardRecords{};
    int cardsRequiredCount = 0;
};

/// One requirement: a number of cards of a certain kind. Lists of cards may hold null for empty slots.
class MatchEligibility : public Object {
public:
    using RequirementData = std::variant<const CardGroupData*, std::string>;

    MatchEligibilityResult IsEligible(const CardRecordList& cards) const;
    /// The cards that are of the required kind, each once. Returns nothing for an empty list, or if the query can't be
    /// read.
    std::optional<CardRecordList> FindEligibleCardRecords(const CardRecordList& cards) const;
    /// Whether this single card is of the required kind.
    bool Admits(const std::shared_ptr<CardRecord>& card) const;
    int CardsRequiredCount() const { return m_cardsRequiredCount; }

    /// The requirement in the player's language. Only the full name says how many cards it takes.
    virtual std::string DisplayName() const = 0;
    virtual std::string FullDisplayName() const = 0;
    /// The group of cards or the query that decides.
    virtual RequirementData Data() const = 0;
    /// Whether it demands upgraded cards, which no pack contains.
    virtual bool IsUpgraded() const = 0;

protected:
    explicit MatchEligibility(int cardsRequiredCount) : m_cardsRequiredCount(cardsRequiredCount) {}
    virtual std::optional<CardRecordList> Filter(const CardRecordList& cards) const = 0;

private:
    int m_cardsRequiredCount;
};

/// Demands cards of a group of the sheet "CarGroups". If the group doesn't exist, every card will do.
class CardGroupMatchEligibility final : public MatchEligibility {
public:
    CardGroupMatchEligibility(const GUID& cardGroupId, const gridlane::CardGroupData* cardGroup, int count)
        : MatchEligibility(count), m_cardGroupId(cardGroupId), m_cardGroupData(cardGroup) {}

    const GUID& CardGroupId() const { return m_cardGroupId; }
    const gridlane::CardGroupData* CardGroupData() const { return m_cardGroupData; }

    std::string DisplayName() const override;
    std::string FullDisplayName() const override;
    RequirementData Data() const override { return m_cardGroupData; }
    bool IsUpgraded() const override;

private:
    std::optional<CardRecordList> Filter(const CardRecordList& cards) const override;

    GUID m_cardGroupId;
    const gridlane::CardGroupData* m_cardGroupData;
};

/// Demands cards that match a query.
class FlexibleCriteriaMatchEligibility final : public MatchEligibility {
public:
    FlexibleCriteriaMatchEligibility(ICardFilteringManager& cardFilteringManager, std::string query, int count);

    const std::string& QueryString() const { return m_queryString; }

    std::string DisplayName() const override;
    std::string FullDisplayName() const override;
    RequirementData Data() const override { return m_queryString; }
    bool IsUpgraded() const override { return m_queryString.find("isupgraded") != std::string::npos; }

private:
    std::optional<CardRecordList> Filter(const CardRecordList& cards) const override;

    Ref<ICardFilteringManager> m_cardFilteringManager;
    std::string m_queryString;
};

using MatchEligibilityList = std::vector<std::shared_ptr<MatchEligibility>>;

/// All requirements of one match. A match without any often has null in place of an empty group.
class MatchEligibilityGroup : public Object {
public:
    explicit MatchEligibilityGroup(MatchEligibilityList requirements = {})
        : m_eligibilityRequirements(std::move(requirements)) {}

    /// Demands counts[i] cards of cardGroups[i]. Null when there are no groups.
    static std::shared_ptr<MatchEligibilityGroup> Create(const std::vector<GUID>& cardGroups,
                                                         const std::vector<int>& counts, const CardGroupList& table);
    /// The requirements of the criteria, followed by those of the bonus criteria. Null when both are null.
    static std::shared_ptr<MatchEligibilityGroup> Create(const FlexibleCriteriaData* criteria,
                                                         ICardFilteringManager& cardFilteringManager,
                                                         const FlexibleCriteriaData* bonusCriteria = nullptr);

    int Count() const { return static_cast<int>(m_eligibilityRequirements.size()); }
    bool HasRequirements() const { return Count() > 0; }
    /// Null when there is no requirement at that index.
    std::shared_ptr<MatchEligibility> GetEligiblity(int index) const;
    auto begin() const { return m_eligibilityRequirements.begin(); }
    auto end() const { return m_eligibilityRequirements.end(); }

    /// The requirements that keep a hand out of the match. The game and the server both use this rule.
    MatchEligibilityList FailedRequirements(const CardRecordList& hand) const;
    /// Whether any requirement is a query, or names a group that the game doesn't know.
    bool IsFlexibleCriteria() const;

private:
    MatchEligibilityList m_eligibilityRequirements;
};

}  // namespace gridlane
