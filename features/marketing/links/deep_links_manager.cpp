#include "features/marketing/links/deep_links_manager.h"

#include <algorithm>

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "features/marketing/links/deep_link_store_commands.h"
#include "features/marketing/links/deep_link_target_screen_command.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(DeepLinksManager)

namespace {

const bool s_registered = ModuleTable::Register<DeepLinksManager>();

/// Invalid for a text that is none.
GUID IdentifierOf(const DeepLinkData& link) {
    try {
        return GUID(link.Value());
    } catch (const std::exception&) {
        return GUID::Invalid;
    }
}

}  // namespace

void DeepLinksManager::OnCreated() {
    CorvexAnalytics::OnDidReceiveConversionData.Add(this, &DeepLinksManager::OnAppsFlyerConversionDataReceived);
    CorvexAnalytics::OnAppOpenAttribution.Add(this, &DeepLinksManager::OnAppseFlyerAppOpenAttributionDataReceived);
    m_routerSub = EventRouter::Global().Subscribe(this, {GameEventCode::Network_RequestFailed},
                                                  &DeepLinksManager::OnRequestFailed);
}

void DeepLinksManager::HandleDeepLink(const std::shared_ptr<DeepLinkData>& link) {
    m_popupCheckEnforced = false;
    m_attributionLinkData = link;
    HandleDeepLinkData(*link);
}

void DeepLinksManager::OnAppsFlyerConversionDataReceived(bool success, Json data) {
    if (success) {
        m_conversionLinkData = FollowAttribution(data);
    } else {
        DebugUtils::LogError(this,
                             "DeepLinksManager:OnConversionDataReceived - Expected to a receive a non-empty string");
    }
}

void DeepLinksManager::OnAppseFlyerAppOpenAttributionDataReceived(bool success, Json data) {
    if (success) {
        m_attributionLinkData = FollowAttribution(data);
    } else {
        DebugUtils::LogError(
            this, "DeepLinksManager:OnAppOpenAttributionDataReceived - Expected to a receive a non-empty string");
    }
}

std::shared_ptr<DeepLinkData> DeepLinksManager::FollowAttribution(const Json& data) {
    auto link = std::make_shared<DeepLinkData>();
    link->SetupFromDictionaryData(data);
    HandleDeepLinkData(*link);
    return link;
}

template <class Kind, class Argument>
void DeepLinksManager::Enqueue(const Argument& argument) {
    if (!m_commandQueue.HasCommandType<Kind>()) {
        m_commandQueue.Enqeue(std::make_shared<Kind>(argument));
    }
}

void DeepLinksManager::HandleDeepLinkData(const DeepLinkData& link) {
    std::string operation = ToLower(link.OpCode());
    if (operation == "pack") {
        Enqueue<DeepLinkPackQueryCommand>(IdentifierOf(link));
    } else if (operation == "storetab") {
        Enqueue<DeepLinkStoreTabQueryCommand>(IdentifierOf(link));
    } else if (operation == "storesubcategory") {
        Enqueue<DeepLinkStoreSubcategoryQueryCommand>(IdentifierOf(link));
    } else if (operation == "targetscreen") {
        Enqueue<DeepLinkTargetScreenCommand>(link.Value());
    }
}

bool DeepLinksManager::MayOpenScreen(const std::string& name) const {
    return std::ranges::count(m_availableScreensToSwitchTo, name) > 0;
}

bool DeepLinksManager::MayOpenPopup(const std::string& name) const {
    return std::ranges::count(m_availablePopupsToInstantiate, name) > 0;
}

std::vector<std::string> DeepLinksManager::DebugLines() const {
    auto tell = [](const std::shared_ptr<DeepLinkData>& link, const std::string& name) {
        return link ? "Last " + name + " received:\n   - Target Screen: " + link->Value() : "";
    };
    return {
        m_conversionLinkData ? tell(m_conversionLinkData, "ConversionLinkData") : "No Conversion LinkData received.",
        m_attributionLinkData ? tell(m_attributionLinkData, "Attribution LinkData")
                              : "No Attribution LinkData received."};
}

}  // namespace gridlane
