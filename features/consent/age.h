// How old the player is, where the game has to know.
#pragma once

#include <string_view>

#include "engine/core/enum_type.h"

namespace gridlane {

/// 0 to 12, 13 to 15, 16 and 17, from 18. The numbers are stored.
NAMED_ENUM(AgeGroup, int, None = -1, AgeGroup0, AgeGroup1, AgeGroup2, AgeGroup3)

/// "13-15"; "N/A" where nobody was asked.
std::string_view ToAgeGroupUIString(AgeGroup group);

/// What a player of an age may be asked to agree to.
struct AgeRestrictions {
    std::string_view name;
    bool CanConsentToAtt;  // that the system lets apps follow the player
    bool CanConsentToCmp;  // in the consent dialog
    bool CanConsentToAnyTracking;
    bool CanConsentToPersonalizedAds;
    bool IsAgeRestricted;  // a child: no outside service may keep its data

    /// An unknown age counts as the youngest.
    static const AgeRestrictions& Of(AgeGroup group);
};

/// Where the chosen age group is kept.
class IAge {
public:
    virtual ~IAge() = default;
    virtual AgeGroup GetAgeGroup() const = 0;
    virtual void SetAgeGroup(AgeGroup group) = 0;
    virtual void Reset() = 0;
    bool HasAge() const { return GetAgeGroup() != AgeGroup::None; }
};

/// In the game's settings.
class AgeLocalStorageStrategy : public IAge {
public:
    AgeGroup GetAgeGroup() const override;
    void SetAgeGroup(AgeGroup group) override;
    void Reset() override { SetAgeGroup(AgeGroup::None); }
};

/// Nowhere: the player is asked at each start.
class AgeGateAlwaysStrategy : public IAge {
public:
    AgeGroup GetAgeGroup() const override { return AgeGroup::None; }
    void SetAgeGroup(AgeGroup) override {}
    void Reset() override {}
};

}  // namespace gridlane
