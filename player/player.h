// The player's object. It says itself who the player is; what they own lies in its other components.
#pragma once

#include "contracts/accounts/i_social_service.h"
#include "contracts/game/i_game_part.h"
#include "contracts/player/i_player_service.h"
#include "engine/core/json_fwd.h"
#include "engine/scene/scene_object.h"
#include "foundation/events/router_subscription.h"

/// The other components, by their classes: Game::Player()->PlayerLevel(). Each reads as none while nobody brings it.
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

/// Takes the profile that an answer of the server brings, and hands level, rating and garage slots on to those who own
/// them.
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

    /// Stores it as well.
    void SetDisplayName(const std::string& name);
    /// Also before there is a profile: the stored name, or a new one at random.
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
    /// False for the profile of another player. Names this one after their identifier.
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
