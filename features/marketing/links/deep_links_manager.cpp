/*
 * Turns links into commands and runs them from a queue. Links from a button are queued at once,
 * while those from the attribution service are first kept in a list, which OnFrame empties when a
 * screen other than the boot splash is on top. Both then meet in HandleDeepLinkData, which picks
 * the command by the operator. A failed network request clears the queue, but not the list.
 */
#include "features/marketing/links/deep_links_manager.h"

#include <algorithm>

#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "contracts/onboarding/ftue_utils.h"
#include "contracts/onboarding/i_ftue_manager.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "features/home/screens/ui_boot_splash_screen.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/marketing/links/deep_link_store_commands.h"
#include "features/marketing/links/deep_link_target_screen_command.h"
#include "foundation/events/event_router.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/parse.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

DESCRIBED(DeepLinksManager)

namespace {

const bool s_registered = ModuleTable::Register<DeepLinksManager>();

/// The id that the link names, or the invalid one when its text isn't an id.
GUID IdentifierOf(const DeepLinkData& link) {
    // The invalid id isn't an error here: the store command doesn't know it, and finishes without
    // opening the store.
    return Parse<GUID>(link.Value()).value_or(GUID::Invalid);
}

/// False in a match and during lessons: a link must not take the player out of those.
bool MayBeLedAwayFrom(const Ref<ScreenBase>& screen) {
    // Home passes whatever its back key does. Any other screen passes only if the back key would
    // simply go back.
    return (screen.As<UIHomeScreen>() || screen->OnBackKey() == BackKeyAction::GoBack) &&
           !FtueUtils::AreAnyFTUELessonsRunning(Game::FtueManager(), *Game::Find<ITutorialManager>());
}

}  // namespace

void DeepLinksManager::OnCreated() {
    CorvexAnalytics::OnConversionDataReceived.Add(this, &DeepLinksManager::OnAppsFlyerConversionDataReceived);
    CorvexAnalytics::OnAppOpenAttribution.Add(this, &DeepLinksManager::OnAppseFlyerAppOpenAttributionDataReceived);
    m_routerSub = EventRouter::Global().Subscribe(this, {GameEventCode::Network_RequestFailed},
                                                  &DeepLinksManager::OnRequestFailed);
}

void DeepLinksManager::OnFrame() {
    // Comes before the queue's update, so that a link released in this frame can also begin in it.
    if (!m_linksFromOutside.empty()) {
        FollowLinksFromOutside();
    }
    m_commandQueue.Update(this);
}

void DeepLinksManager::HandleDeepLink(const std::shared_ptr<DeepLinkData>& link) {
    // Nothing sets this back, so the check stays lifted for later links from outside too.
    m_popupCheckEnforced = false;
    m_attributionLinkData = link;
    HandleDeepLinkData(*link);
}

void DeepLinksManager::OnAppsFlyerConversionDataReceived(bool success, Json data) {
    if (success) {
        m_conversionLinkData = KeepLinkFromOutside(data);
    } else {
        DebugUtils::LogError(this,
                             "DeepLinksManager:OnConversionDataReceived - Expected to a receive a non-empty string");
    }
}

void DeepLinksManager::OnAppseFlyerAppOpenAttributionDataReceived(bool success, Json data) {
    if (success) {
        m_attributionLinkData = KeepLinkFromOutside(data);
    } else {
        DebugUtils::LogError(
            this, "DeepLinksManager:OnAppOpenAttributionDataReceived - Expected to a receive a non-empty string");
    }
}

std::shared_ptr<DeepLinkData> DeepLinksManager::KeepLinkFromOutside(const Json& data) {
    auto link = std::make_shared<DeepLinkData>();
    link->SetupFromDictionaryData(data);
    // The list and the caller share one link, so the debug page can still show it after it has
    // left the list. Data without a screen or pack is kept too, but its empty operator matches no
    // command later.
    return m_linksFromOutside.emplace_back(std::move(link));
}

void DeepLinksManager::FollowLinksFromOutside() {
    Ref<IScreenManager> screens = Game::Find<IScreenManager>();
    Ref<ScreenBase> top = screens ? screens->TopScreen() : nullptr;
    // The links stay in the list and are tried again in the next frame.
    if (!top || top.As<UIBootSplashScreen>()) {
        return;
    }
    // The list is emptied before the links are handled. A link that may not lead the player away
    // now is therefore dropped, not kept for a later frame.
    for (const std::shared_ptr<DeepLinkData>& link : std::exchange(m_linksFromOutside, {})) {
        if (MayBeLedAwayFrom(top)) {
            HandleDeepLinkData(*link);
        }
    }
}

template <class Kind, class Argument>
void DeepLinksManager::Enqueue(const Argument& argument) {
    // If two pack links come together, only the first is queued, while a pack link and a tab link
    // both are.
    if (!m_commandQueue.HasCommandType<Kind>()) {
        m_commandQueue.Enqeue(std::make_shared<Kind>(argument));
    }
}

void DeepLinksManager::HandleDeepLinkData(const DeepLinkData& link) {
    // The attribution data spells its keys "TargetScreen" and "Pack", while the names below are in
    // lower case. A link with an operator that matches none of them is ignored.
    std::string operation = ToLower(link.OpCode());
    if (operation == PACK_ID_QUERY_OP_NAME) {
        Enqueue<DeepLinkPackQueryCommand>(IdentifierOf(link));
    } else if (operation == STORE_TAB_ID_QUERY_OP_NAME) {
        Enqueue<DeepLinkStoreTabQueryCommand>(IdentifierOf(link));
    } else if (operation == STORE_SUBCATEGORY_ID_QUERY_OP_NAME) {
        Enqueue<DeepLinkStoreSubcategoryQueryCommand>(IdentifierOf(link));
    } else if (operation == TARGET_SCREEN_QUERY_OP_NAME) {
        // The value keeps its letter case, because names are compared exactly: "homescreen"
        // wouldn't be found among the available screens.
        Enqueue<DeepLinkTargetScreenCommand>(link.Value());
    }
}

bool DeepLinksManager::MayOpenScreen(const std::string& name) const {
    // Only listed names can be opened, so a link can't reach just any screen by its name.
    return std::ranges::count(m_availableScreensToSwitchTo, name) > 0;
}

bool DeepLinksManager::MayOpenPopup(const std::string& name) const {
    return std::ranges::count(m_availablePopupsToInstantiate, name) > 0;
}

std::vector<std::string> DeepLinksManager::DebugLines() const {
    auto tell = [](const std::shared_ptr<DeepLinkData>& link, const std::string& heading, const std::string& none) {
        // The value is shown whatever the operator is, so for a pack link this line holds the id
        // of the pack.
        return link ? heading + "\n   - Target Screen: " + link->Value() : none;
    };
    return {tell(m_conversionLinkData, "Last ConversionLinkData received:", "No Conversion LinkData received."),
            tell(m_attributionLinkData, "Last Attribution LinkData received:", "No Attribution LinkData received.")};
}

}  // namespace gridlane
