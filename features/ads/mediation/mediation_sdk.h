// What the game needs from a library that fetches adverts from several networks and plays them.
#pragma once

#include <string>
#include <vector>

#include "engine/core/enum_type.h"
#include "engine/core/signal.h"
#include "engine/view/color.h"

namespace gridlane {

/// Adverts are requested by the id of their unit. All signals are raised on the main thread, in a later frame than the
/// call that leads to them.
class IMediationSdk : public Object {
public:
    NAMED_ENUM_IN_CLASS(ErrorCode, int, NothingToShow = 1, NotLoaded, CannotBePlayed)
    enum class Kind { Rewarded, Interstitial };
    enum class BannerPosition { TopCentre };

    struct AdInfo {
        std::string adUnitIdentifier{}, placement{}, networkName{}, networkPlacement{}, creativeIdentifier{};
        double revenue = 0;
    };
    struct ErrorInfo {
        ErrorCode code{};
        std::string message{};

        std::string ToString() const { return ToText(code) + ": " + message; }
    };
    struct Events {
        Signal<> Loaded;
        Signal<ErrorInfo> LoadFailed;
        Signal<ErrorInfo, AdInfo> DisplayFailed;
        Signal<AdInfo, int> RewardReceived;  // carries the amount
        Signal<> Hidden;
        Signal<AdInfo> RevenuePaid;
    };

    Signal<> Initialized;
    Events RewardedEvents, InterstitialEvents, BannerEvents;
    Events& EventsOf(Kind kind) { return kind == Kind::Rewarded ? RewardedEvents : InterstitialEvents; }

    /// What the networks may do with the player's data. It is read whenever an advert is requested.
    struct Privacy {
        bool hasUserConsent = false;
        bool doNotSell = false;
        bool isAgeRestrictedUser = false;
        std::vector<std::string> audienceNetworkOptions{};  // "LDU" limits the use of data
        std::string userId{};
    } privacy;

    virtual void Initialize(const std::string& key) = 0;
    virtual std::string CountryCode() const = 0;

    virtual void Load(Kind kind, const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    /// Shows the loaded advert, which is then used up. Ends with Hidden or DisplayFailed.
    virtual void Show(Kind kind, const std::string& unit, const std::string& placement) = 0;

    virtual void CreateBanner(const std::string& unit, BannerPosition position, const Color& background) = 0;
    virtual void ShowBanner(const std::string& unit) = 0;
    virtual void HideBanner(const std::string& unit) = 0;
};

}  // namespace gridlane
