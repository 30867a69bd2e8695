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

/// Links come from the buttons of messages and, through the attribution service, from outside the game. Each becomes a
/// command in a queue. A command that can't be carried out when its turn comes is dropped, and a failed request drops
/// all of them. A link from outside waits until the start of the game is over, and never takes the player out of a
/// match or a lesson.
class DeepLinksManager : public Component, public IDeepLinksService {
    DESCRIBE(DeepLinksManager, Component, m_availableScreensToSwitchTo, m_availablePopupsToInstantiate)
public:
    static constexpr std::string_view PACK_ID_QUERY_OP_NAME = "pack";
    static constexpr std::string_view STORE_TAB_ID_QUERY_OP_NAME = "storetab";
    static constexpr std::string_view STORE_SUBCATEGORY_ID_QUERY_OP_NAME = "storesubcategory";
    static constexpr std::string_view TARGET_SCREEN_QUERY_OP_NAME = "targetscreen";

    static constexpr const char* PICK_EVENT_MATCH_SCREEN_NAME = "PickEventMatchScreen";
    static constexpr const char* LADDER_MATCH_SCREEN_NAME = "LadderMatchScreen";
    static constexpr const char* CLUBS_MAP_SCREEN_NAME = "ClubsMapScreen";
    static constexpr const char* STORE_SCREEN_NAME = "StoreScreen";
    static constexpr const char* GARAGE_SCREEN_NAME = "PickPlayerDeckScreen";

    void HandleDeepLink(const std::shared_ptr<DeepLinkData>& link) override;
    bool IsFollowingLink() const override { return m_commandQueue.HasCommands(); }

    /// True until the player follows a link by a button. Until then no link leads away from an open popup.
    bool IsPopupCheckEnforced() const { return m_popupCheckEnforced; }
    bool MayOpenScreen(const std::string& name) const;
    bool MayOpenPopup(const std::string& name) const;
    /// What the debug page shows: the last link of each kind.
    std::vector<std::string> DebugLines() const;

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void OnAppsFlyerConversionDataReceived(bool success, Json data);
    void OnAppseFlyerAppOpenAttributionDataReceived(bool success, Json data);
    std::shared_ptr<DeepLinkData> KeepLinkFromOutside(const Json& data);
    void FollowLinksFromOutside();
    void HandleDeepLinkData(const DeepLinkData& link);
    /// Adds a command to the queue, unless one of the same kind is already waiting there.
    template <class Kind, class Argument>
    void Enqueue(const Argument& argument);
    void OnRequestFailed() { m_commandQueue.Clear(this); }

    std::vector<std::string> m_availableScreensToSwitchTo{"HomeScreen",
                                                          STORE_SCREEN_NAME,
                                                          "CardPackStoreScreen",
                                                          PICK_EVENT_MATCH_SCREEN_NAME,
                                                          LADDER_MATCH_SCREEN_NAME,
                                                          CLUBS_MAP_SCREEN_NAME,
                                                          GARAGE_SCREEN_NAME};
    std::vector<std::string> m_availablePopupsToInstantiate{"DailyRewardInfoPopup"};
    std::shared_ptr<DeepLinkData> m_attributionLinkData;
    std::shared_ptr<DeepLinkData> m_conversionLinkData;
    std::vector<std::shared_ptr<DeepLinkData>> m_linksFromOutside;  // wait until the start of the game is over
    bool m_popupCheckEnforced = true;
    CommandQueue m_commandQueue;
    RouterSubscription m_routerSub;
};

}  // namespace gridlane
