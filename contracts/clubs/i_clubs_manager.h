// The player's faction, and whether the player may join the war of the clubs.
#pragma once

#include <memory>

#include "contracts/analytics/analytics_payload.h"
#include "engine/core/guid.h"
#include "foundation/injectable.h"

namespace gridlane {

class ClubEventPlayerFaction;

/// Adds what clubs know to the events of the analytics. Each function returns the payload to go on with.
class IClubsHelper {
public:
    virtual ~IClubsHelper() = default;
    virtual AnalyticsPayload AddMatchCompleteParameters(AnalyticsPayload payload, const GUID& event) const = 0;
    virtual AnalyticsPayload AddEventRegisterParameters(AnalyticsPayload payload, const GUID& event) const = 0;
    virtual AnalyticsPayload AddClubNameParameter(AnalyticsPayload payload, const GUID& faction) const = 0;
    virtual GUID GetUpsellCardPackID(const GUID& event) const = 0;
};

class IClubsManager : public IInjectable {
public:
    /// The player's place in their faction; null for a player without one.
    virtual std::shared_ptr<ClubEventPlayerFaction> GetClubEventPlayerFaction() const = 0;
    virtual GUID PlayerFactionId() const = 0;
    /// False until the server has sent them, which happens in the background after the start.
    virtual bool KnowsRules() const = 0;
    virtual bool CanPlayClubs(int playerLevel, int playerEloScore) const = 0;
    virtual std::shared_ptr<IClubsHelper> ClubsAnalyticsHelper() const = 0;
};

}  // namespace gridlane
