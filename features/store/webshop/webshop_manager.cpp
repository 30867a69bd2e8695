/*
 * Turns the web shop purchases of a boot sync into a queue of packs to show. RefreshData rebuilds
 * the queue, reports each purchase to analytics and confirms the readable ones to the server.
 * DisplayPopups then runs on the home screen and hands the front of the queue to Show, whose
 * callback removes the item and allows the next. The flag m_isDisplayingPopup links the two, so
 * that one popup is open at a time.
 */
#include "features/store/webshop/webshop_manager.h"

#include "cards/card_record.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/game.h"
#include "contracts/game/module_table.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_interruptions.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/scene/routine.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/store/purchase/purchase_flow_handler.h"
#include "features/store/store_context.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/store_requests.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/time/time_utils.h"
#include "player/inventory/inventory_analytics.h"
#include "player/progress/prize_award_helper.h"

namespace gridlane {

DESCRIBED(WebshopManager)

namespace {

const bool s_registered = ModuleTable::Register<WebshopManager>();

class CurrencyReceivedAnalyticHandler : public PlainAnalytic {
public:
    CurrencyReceivedAnalyticHandler(const std::string& source, CurrencyType type, int amount)
        : PlainAnalytic("CurrencyReceived",
                        {{"CurrencyType", ToText(type)}, {"Source", source}, {"Amount", std::to_string(amount)}}) {}
};

}  // namespace

WebshopPackDatum::WebshopPackDatum(const WebshopPackDto& record, const IPlayerDeckService& deck)
    : ReceivedAt(TimeUtils::ParseJavaScriptISODateTimeString(*record.receivedAt)), Source(*record.source) {
    if (!record.currency) {
        throw FormatError("it has no currency");
    }
    for (const OptionalText& id : *record.cards) {
        // A held card is preferred to a kept one. An id that the deck knows in neither place is
        // left out without an error, so Cards can be shorter than the record's list.
        std::shared_ptr<CardRecord> held = deck.GetHeldCard(GUID(*id));
        if (std::shared_ptr<CardRecord> card = held ? held : deck.GetKeptCard(GUID(*id))) {
            Cards.push_back(card);
        }
    }
    // Amounts that the record leaves out count as 0.
    PackRewards rewards{.cash = record.currency->softCurrency1.value_or(0),
                        .gold = record.currency->hardCurrency1.value_or(0),
                        .xp = record.currency->xp.value_or(0),
                        .freeSlots = record.currency->garageSlots.value_or(0),
                        .items = InventoryUtils::GetItemHandles(*record.inventoryItems)};
    PackData =
        std::make_shared<CardPackData>(GUID(*record.packId), *record.name, *record.description, *record.imageName,
                                       *record.analyticsName, record.uiElements.get(), rewards);
}

void WebshopManager::RefreshData(const std::vector<std::shared_ptr<WebshopPackDto>>& packs,
                                 Ref<IPlayerDeckService> playerDeck) {
    // The new answer replaces the queue, including purchases not yet shown. The display flag stays
    // as it is, because a popup may be open at this moment.
    m_webshopPackDatas.clear();
    for (const std::shared_ptr<WebshopPackDto>& record : packs) {
        // Each record has its own try, so a faulty one is logged and the rest still get through.
        // If the constructor throws, nothing has been queued; if the analytics throw, the purchase
        // is already in the queue and stays there.
        try {
            if (record) {
                m_webshopPackDatas.push_back(std::make_shared<WebshopPackDatum>(*record, *playerDeck));
                SendAnalytics(*m_webshopPackDatas.back());
            }
        } catch (const std::exception& failure) {
            DebugUtils::LogError(this, Format("Couldn't add webshop pack data for {0} - {1}. Exception: {2}",
                                              *record->packId, *record->analyticsName, failure.what()));
        }
    }
    // Records that couldn't be read aren't in the queue and so aren't confirmed. If none could be
    // read, no request is sent.
    if (HasData()) {
        AcknowledgeReceivedData();
    }
}

void WebshopManager::ForgetPlayer() {
    m_webshopPackDatas.clear();
    m_isDisplayingPopup = false;
}

void WebshopManager::SendAnalytics(const WebshopPackDatum& item) const {
    // Sends one analytic per currency that was really received: 500 cash and 0 gold give a single
    // one, for cash.
    for (auto [type, amount] : {std::pair(CurrencyType::Cash, item.PackData->CashReward()),
                                std::pair(CurrencyType::Gold, item.PackData->GoldReward())}) {
        if (amount > 0) {
            CurrencyReceivedAnalyticHandler received(item.Source, type, amount);
            m_analyticsService->SendAnalytic(received);
        }
    }
    if (!FeatureSetManager::WebshopV2()) {  // WebshopV2 reports it when it is shown
        Route(UIEventCode::CardPack_Get, CardPackGetData{item.PackData, CurrencyType::Free, item.Source});
        for (const std::shared_ptr<CardRecord>& card : item.Cards) {
            Route(AnalyticsEventCode::Card_Get, CardGetData{nullptr, item.Source, &card->CardData(), item.Source});
        }
    }
}

void WebshopManager::AcknowledgeReceivedData() {
    OpenPurchasedPacksRequest request;
    for (const std::shared_ptr<WebshopPackDatum>& item : m_webshopPackDatas) {
        // The request names the purchases by their times of receipt, written back in the
        // JavaScript format they were parsed from.
        request.receivedAt.push_back(TimeUtils::BuildJavaScriptTimeString(item->ReceivedAt));
    }
    // A failure is just logged, and the queue keeps its items, so the player still sees the
    // purchases. The handler captures nothing and therefore doesn't depend on this object when the
    // answer comes.
    auto failed = [](int statusCode, const std::string& message) {
        DebugUtils::LogErrorFromStatic(
            Format("api/playerdeck/openpurchasedpack request failed. Code: {0} - Message: {1}. Please work with the "
                   "server team on resolving this issue.",
                   statusCode, message));
    };
    m_networkRequestHandler->Send(request, nullptr, failed, {.quiet = true});
}

Routine WebshopManager::DisplayPopups(Ref<IScreenManager> screenManager) {
    // The flag matters when a boot sync empties the queue under an open popup: the routine then
    // goes on until that popup has closed. Leaving the home screen ends it at once, with the
    // remaining items still queued.
    while (screenManager && screenManager->TopScreen().As<UIHomeScreen>() && (HasData() || m_isDisplayingPopup)) {
        // If an interruption isn't allowed now, the item stays at the front and is tried again in
        // the next frame.
        if (!m_isDisplayingPopup && Game::Find<IInterruptions>()->MayInterrupt(Interruption::Popup)) {
            Show(m_webshopPackDatas.front());
        }
        AWAIT(NextFrame);
    }
}

void WebshopManager::Show(const std::shared_ptr<WebshopPackDatum>& item) {
    // Must be set before the award starts, since the item stays in the queue until it has been
    // shown and DisplayPopups would otherwise open it again in the next frame.
    m_isDisplayingPopup = true;
    PrizeAwardHelper awards;
    Game::Get()->DependencyInjector().Inject(awards);
    // Holds its own share of the item, which therefore outlives a queue that is cleared while the
    // popup is open.
    auto shown = [this, item] {
        m_isDisplayingPopup = false;
        std::erase(m_webshopPackDatas, item);  // has no effect if a boot sync has filled the queue anew
        Game::Find<StoreContext>()->PurchaseFlow().OnShown(item->PackData, item->Cards);
    };
    awards.AwardPrizes(item->Source, item->PackData, item->Cards, WhileAlive(this, shown));
}

}  // namespace gridlane
