// Small answers that the start, the support texts and a few screens share.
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

    /// At the start, as long as nothing has been written.
    static void DecideWhetherNewPlayer();
    /// Nothing had ever been stored on this device then.
    static bool IsNewPlayer() { return s_isNewPlayer; }
    static bool HasPlayerMadeTargetedAdsDecision(const ITargetedAdsHelper& targetedAdsHelper);

    /// "1.2.3", and the server where it isn't the one that all play on: "1.2.3 (Staging)".
    static std::string GetVersionText();
    /// As support asks for it: "5f3a (https://play.example/) (FB: 123) (GP*: N/A)". The star marks an account that the
    /// player is signed in to, but that isn't linked to the game.
    static std::string GetUserIdString(const ILoginService& loginService);
    static std::string GetSocialProviderString(ESocialProvider provider, const std::string& tag,
                                               const ILoginService& loginService);
    static std::string GetUserDisplayName(const ISocialService& socialService, const IPlayerService& playerService);

    /// Fetches the player's state again, behind the first screen.
    static void ResetGame(INetworkSyncService& networkSync, IScreenManager& screenManager);

private:
    static inline bool s_isNewPlayer = true;
};

}  // namespace gridlane
