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

    /// After so many seconds players are told why they are still waiting for the server.
    static constexpr double kPatience = 10;
    /// The key of that text. If the disk is full, the local server can't answer, and only the player can help.
    static std::string GetReasonForLongWait();
    /// Then the server can keep nothing, and refuses every change.
    static bool IsDiskFull();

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
