// The player's age, as far as the game has to know it.
#pragma once

#include <string_view>

#include "engine/core/enum_type.h"

namespace gridlane {

/// The ages 0 to 12, 13 to 15, 16 and 17, and 18 or older. The numbers are stored.
NAMED_ENUM(AgeGroup, int, None = -1, AgeGroup0, AgeGroup1, AgeGroup2, AgeGroup3)

/// The ages as text, such as "13-15"; "N/A" if the player wasn't asked.
std::string_view ToAgeGroupUIString(AgeGroup group);

/// What a player of a certain age may be asked to agree to.
struct AgeRestrictions {
    std::string_view name;
    bool CanConsentToAtt;  // the system's question whether apps may track the player
    bool CanConsentToCmp;  // the consent dialog
    bool CanConsentToAnyTracking;
    bool CanConsentToPersonalizedAds;
    bool IsAgeRestricted;  // a child: no outside service may keep their data

    /// An unknown age counts as the youngest.
    static const AgeRestrictions& Of(AgeGroup group);
};

/// Stores the age group that the player has chosen.
class IAge {
public:
    virtual ~IAge() = default;
    virtual AgeGroup GetAgeGroup() const = 0;
    virtual void SetAgeGroup(AgeGroup group) = 0;
    virtual void Reset() = 0;
    bool HasAge() const { return GetAgeGroup() != AgeGroup::None; }
};

/// Stores it in the game's settings.
class AgeLocalStorageStrategy : public IAge {
public:
    AgeGroup GetAgeGroup() const override;
    void SetAgeGroup(AgeGroup group) override;
    void Reset() override { SetAgeGroup(AgeGroup::None); }
};

/// Stores nothing, so the player is asked at each start.
class AgeGateAlwaysStrategy : public IAge {
public:
    AgeGroup GetAgeGroup() const override { return AgeGroup::None; }
    void SetAgeGroup(AgeGroup) override {}
    void Reset() override {}
};

}  // namespace gridlane
