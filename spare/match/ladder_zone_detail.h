// Everything that a zone demands, for screens that sum up a ladder zone by zone.
#pragma once

#include <optional>

#include "match/ladders/eligibility_filter_results_cache.h"
#include "match/ladders/ladder_data.h"

namespace gridlane {

class ChallengeSurfaceLabelCache;

struct LadderZoneDetail {
    std::string m_challengeSurfaceType{};
    std::string m_surfaceTitleLocalisation{};
    std::string m_rQComparitorString{};
    bool m_isFlexibleCriteria = false;  // otherwise the zone demands cards of a group
    std::shared_ptr<FlexibleCriteriaData> m_flexibleCriteriaData{};
    // Not owned: the group has to outlive this detail.
    const CardGroupData* m_cardGroupData = nullptr;
    std::string m_cardGroupName{};
    int m_numberRequired = 0;
    bool m_isEligible = false;
    std::optional<std::vector<InventoryRequirementData>> m_requiredItems{};

    // Fills the group's half and leaves m_flexibleCriteriaData as it was, so the flag, not a null
    // check, tells which half counts.
    void SetCardGroup(const CardGroupData* group, std::string name, int cardsRequired) {
        m_isFlexibleCriteria = false;
        m_cardGroupData = group;
        m_cardGroupName = std::move(name);
        m_numberRequired = cardsRequired;
    }
    // The group, its name and m_numberRequired keep their old values here; read them only while
    // m_isFlexibleCriteria is false.
    void SetFlexibleCriteria(std::shared_ptr<FlexibleCriteriaData> criteria) {
        m_isFlexibleCriteria = true;
        m_flexibleCriteriaData = std::move(criteria);
    }
    // An empty list still counts as having requirements; only an unset one gives false.
    bool HasInventoryRequirements() const { return m_requiredItems.has_value(); }
};

class ILadderZoneDetailCollection {
public:
    virtual ~ILadderZoneDetailCollection() = default;
    virtual void BuildZoneData(const LadderGL& ladder, ChallengeSurfaceLabelCache& surfaces,
                               const IEligibilityFilterResultsCache& cardCounts) = 0;
    virtual bool RefreshZoneData(const CardRecordList& cards) = 0;
    // Returns a reference: copy the detail if it has to outlast the collection.
    virtual const LadderZoneDetail& GetZoneDetail(int zone) const = 0;
};

}  // namespace gridlane
