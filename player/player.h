// The player's object in the scene. This component knows who the player is; what they own is in the others.
#pragma once

#include "contracts/accounts/i_social_service.h"
#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_service.h"
#include "engine/core/json_fwd.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/router_subscription.h"

/// The other components by their classes, for example Game::Player()->PlayerLevel(). Each is null as long as nobody has
/// added it.
// clang-format off
#define GRIDLANE_PLAYER_PARTS(part) \
    part(PlayerAds) part(PlayerCardServicing) part(PlayerCardUpgrades) part(PlayerDeck) \
    part(PlayerHands) part(PlayerHandsV2) part(PlayerLevel) part(PlayerMatchHistory) part(PlayerMatchPrizes) \
    part(PlayerOffers)
// clang-format on

namespace gridlane {

#define GRIDLANE_DECLARE(Name) class Name;
GRIDLANE_PLAYER_PARTS(GRIDLANE_DECLARE)
#undef GRIDLANE_DECLARE

struct SupportMetadata;

/// Takes over the profile from the server's answers. Level, rating and garage slots are passed on to the components
/// that manage them.
class Player : public Component, public IPlayerService, public IGamePart {
    DESCRIBE(Player, Component, m_socialService)
public:
    bool IsFlagSet(ProfileFlags flag) const override { return HasAny(m_profileFlags, flag); }
    std::string DisplayName() const override { return m_displayName; }
    DateTime RegistrationDate() const override { return m_registrationDate; }
    DateTime LastLoginDate() const override { return m_lastLoginDate; }
    ProfileFlags Flags() const override { return m_profileFlags; }
    bool HadPurchasedIAPAtFirstUserProfileUpdate() const override { return m_hadPurchasedIAPAtFirstUserProfileUpdate; }
    int ActiveDaysCounter() const override { return m_activeDaysCounter; }
    DateTime LastActiveDate() const override { return m_lastActiveDate; }
    bool ActiveDaysNew() const override { return m_activeDaysNew; }
    int PlayerRQ() const override;
    std::shared_ptr<UserDto> LastUserDto() const override { return nullptr; }

    /// Also stores the name.
    void SetDisplayName(const std::string& name);
    /// Works before there is a profile, too: it returns the stored name, or makes up a new one.
    std::string GetDisplayName();

#define GRIDLANE_PART(Name)             \
    template <class T = gridlane::Name> \
    Ref<T> Name() const {               \
        return Owner().Find<T>();       \
    }
    GRIDLANE_PLAYER_PARTS(GRIDLANE_PART)
#undef GRIDLANE_PART

    void ForgetPlayer() override { m_receivedFirstUserProfileUpdate = false; }

protected:
    void OnCreated() override;

private:
    struct Figures;

    void OnNetworkReceivedUserProfile(const Param& parameter);
    void HandleReceivedUserProfile(const UserDto& profile);
    void HandleReceivedUserProfile(const Json& profile);
    /// Returns false if the profile is that of another player. Otherwise it also gives the player a display name that
    /// is derived from the identifier.
    bool TakeUserId(const std::string& userId);
    void TakeFigures(const Figures& figures);
    void TakeFlags(std::optional<int64_t> flags);
    void UpdateSupportMetadata(SupportMetadata& support);

    Use<ISocialService> m_socialService;
    std::string m_displayName;
    DateTime m_registrationDate;
    DateTime m_lastLoginDate;
    ProfileFlags m_profileFlags = ProfileFlags::None;
    bool m_receivedFirstUserProfileUpdate = false;
    bool m_hadPurchasedIAPAtFirstUserProfileUpdate = false;
    int m_activeDaysCounter = 0;
    DateTime m_lastActiveDate;
    bool m_activeDaysNew = false;
    RouterSubscription m_subscription;
};

}  // namespace gridlane
