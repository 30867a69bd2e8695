// Takes the player to the place that a link names.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "contracts/marketing/i_deep_links_service.h"
#include "engine/core/json.h"
#include "engine/scene/component.h"
#include "features/marketing/links/deep_link_data.h"
#include "foundation/commands/command_queue.h"
#include "foundation/events/router_subscription.h"

namespace gridlane {

/// Links come from the buttons of messages and, from outside, through the attribution service. Each becomes a command
/// in a queue. One that can't be followed at its turn is dropped, and so are all when a request fails.
class DeepLinksManager : public Component, public IDeepLinksService {
    DESCRIBE(DeepLinksManager, Component, m_availableScreensToSwitchTo, m_availablePopupsToInstantiate)
public:
    void HandleDeepLink(const std::shared_ptr<DeepLinkData>& link) override;

    /// Until the player has followed a link themselves, none leads away from an open popup.
    bool IsPopupCheckEnforced() const { return m_popupCheckEnforced; }
    bool MayOpenScreen(const std::string& name) const;
    bool MayOpenPopup(const std::string& name) const;
    /// The lines of its debug page: the last links of both kinds.
    std::vector<std::string> DebugLines() const;

protected:
    void OnCreated() override;
    void OnFrame() override { m_commandQueue.Update(this); }

private:
    void OnAppsFlyerConversionDataReceived(bool success, Json data);
    void OnAppseFlyerAppOpenAttributionDataReceived(bool success, Json data);
    std::shared_ptr<DeepLinkData> FollowAttribution(const Json& data);
    void HandleDeepLinkData(const DeepLinkData& link);
    /// Unless one of its kind is waiting.
    template <class Kind, class Argument>
    void Enqueue(const Argument& argument);
    void OnRequestFailed() { m_commandQueue.Clear(this); }

    std::vector<std::string> m_availableScreensToSwitchTo{
        "HomeScreen",        "StoreScreen",    "CardPackStoreScreen", "PickEventMatchScreen",
        "LadderMatchScreen", "ClubsMapScreen", "PickPlayerDeckScreen"};
    std::vector<std::string> m_availablePopupsToInstantiate{"DailyRewardInfoPopup"};
    std::shared_ptr<DeepLinkData> m_attributionLinkData;
    std::shared_ptr<DeepLinkData> m_conversionLinkData;
    bool m_popupCheckEnforced = true;
    CommandQueue m_commandQueue;
    RouterSubscription m_routerSub;
};

}  // namespace gridlane
