// Small helpers that the start, the support texts and a few screens share.
#pragma once

#include <memory>
#include <string>

#include "contracts/accounts/social_provider.h"

namespace gridlane {

class ILoginService;
class INetworkSyncService;
class IPlayerService;
class IScreenManager;
class ISocialService;
class ITargetedAdsHelper;

class GameUtils {
public:
    static constexpr int kInvalidIndex = -1;

    /// To be called at the start, before anything is written to the settings.
    static void DecideWhetherNewPlayer();
    /// Whether nothing had ever been stored on this device when the game started.
    static bool IsNewPlayer() { return s_isNewPlayer; }
    static bool HasPlayerMadeTargetedAdsDecision(const ITargetedAdsHelper& targetedAdsHelper);

    /// What players are told who have been waiting for the server since that (real) time; empty for the first seconds.
    /// If the disk is full they are told at once, because only they can help.
    static std::string WhyToWait(double since);

    /// "1.2.3"; on any server but the public one also its name: "1.2.3 (Staging)".
    static std::string GetVersionText();
    /// The player's ids in the form that support asks for: "5f3a (https://play.example/) (FB: 123) (GP*: N/A)". The
    /// star marks an account that the player is signed in to, but that isn't linked to the game.
    static std::string GetUserIdString(const ILoginService& loginService);
    static std::string GetSocialProviderString(ESocialProvider provider, const std::string& tag,
                                               const ILoginService& loginService);
    static std::string GetUserDisplayName(const ISocialService& socialService, const IPlayerService& playerService);

    /// Fetches the player's state again, while the splash screen is shown.
    static void ResetGame(INetworkSyncService& networkSync, IScreenManager& screenManager);

private:
    static inline bool s_isNewPlayer = true;
};

}  // namespace gridlane
