// What the game does until the platform's services exist: it may not send notifications, and advertising may not follow
// the player.
#include "game/module_table.h"
#include "platform/services/i_notifications_service.h"
#include "platform/services/i_startup_consent.h"
#include "platform/services/i_targeted_ads_helper.h"

namespace gridlane {
namespace {

class QuietNotifications final : public Object, public INotificationsService {
public:
    // True although nobody was asked, so a caller that prompts only while this is false won't
    // prompt.
    bool NotificationsUserPromptTriggered() const override { return true; }
    bool NotificationsRegistered() const override { return false; }
};

// Holds the choice in memory only, so a new object starts with LimitDataUse again. The three
// setters write the same field, and the last call wins.
class QuietTargetedAds final : public Object, public ITargetedAdsHelper {
public:
    void DontLimitDateUse() override { m_consent = TargetedAdsConsent::DontLimitDataUse; }
    void LimitDataUse() override { m_consent = TargetedAdsConsent::LimitDataUse; }
    void SetConsent(TargetedAdsConsent consent) override { m_consent = consent; }
    TargetedAdsConsent Consent() const override { return m_consent; }

private:
    TargetedAdsConsent m_consent = TargetedAdsConsent::LimitDataUse;
};

// Answers no to both questions and drops what it is told, so callers can go through their startup
// steps without a popup.
class QuietStartupConsent final : public Object, public IStartupConsent {
public:
    bool MustHaveCmp() const override { return false; }
    bool TryShowTargetedAdsPopup() override { return false; }
    void SendBootAnalytics(IAnalyticsService&) override {}
    void SetDataUseLimited(bool) override {}
};

// Exists for its initializer, which makes the StandIn calls during static initialization. They are
// chained with &&, so a later one runs only if those before it returned true.
const bool s_registered = ModuleTable::StandIn<QuietNotifications>() && ModuleTable::StandIn<QuietTargetedAds>() &&
                          ModuleTable::StandIn<QuietStartupConsent>();

}  // namespace
}  // namespace gridlane
