// What a match asks of a hand: "two open-top cars", "five from before 1970".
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

/// One requirement: so many cards of a kind. Lists of cards may hold null for empty slots.
class MatchEligibility : public Object {
public:
    using RequirementData = std::variant<const CardGroupData*, std::string>;

    MatchEligibilityResult IsEligible(const CardRecordList& cards) const;
    /// Those of its kind, each once. None for an empty list, and for a query that can't be read.
    std::optional<CardRecordList> FindEligibleCardRecords(const CardRecordList& cards) const;
    /// Whether this one card is of its kind.
    bool Admits(const std::shared_ptr<CardRecord>& card) const;
    int CardsRequiredCount() const { return m_cardsRequiredCount; }

    /// In the player's language; the full one says how many.
    virtual std::string DisplayName() const = 0;
    virtual std::string FullDisplayName() const = 0;
    /// The group of cards, or the query.
    virtual RequirementData Data() const = 0;
    /// It asks for upgrades, which no pack brings.
    virtual bool IsUpgraded() const = 0;

protected:
    explicit MatchEligibility(int cardsRequiredCount) : m_cardsRequiredCount(cardsRequiredCount) {}
    virtual std::optional<CardRecordList> Filter(const CardRecordList& cards) const = 0;

private:
    int m_cardsRequiredCount;
};

/// By a group of the sheet "CarGroups". Every card meets one whose group doesn't exist.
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

/// By a query over cards.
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

/// All requirements of one match. Where there are none, there is often no group either.
class MatchEligibilityGroup : public Object {
public:
    explicit MatchEligibilityGroup(MatchEligibilityList requirements = {})
        : m_eligibilityRequirements(std::move(requirements)) {}

    /// So many cards of each group; null without a group.
    static std::shared_ptr<MatchEligibilityGroup> Create(const std::vector<GUID>& cardGroups,
                                                         const std::vector<int>& counts, const CardGroupList& table);
    /// The criteria, then the bonus criteria; null when both are.
    static std::shared_ptr<MatchEligibilityGroup> Create(const FlexibleCriteriaData* criteria,
                                                         ICardFilteringManager& cardFilteringManager,
                                                         const FlexibleCriteriaData* bonusCriteria = nullptr);

    int Count() const { return static_cast<int>(m_eligibilityRequirements.size()); }
    bool HasRequirements() const { return Count() > 0; }
    /// Null when there is none at that place.
    std::shared_ptr<MatchEligibility> GetEligiblity(int index) const;
    auto begin() const { return m_eligibilityRequirements.begin(); }
    auto end() const { return m_eligibilityRequirements.end(); }

    /// What keeps a hand out of the match. The game and the server both ask this.
    MatchEligibilityList FailedRequirements(const CardRecordList& hand) const;
    /// Whether any requirement is something else than a known group of cards.
    bool IsFlexibleCriteria() const;

private:
    MatchEligibilityList m_eligibilityRequirements;
};

}  // namespace gridlane
