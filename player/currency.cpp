/*
 * Brings the balances in CorvexCurrency into line with the server's figures, and turns each change
 * of a configured currency into an event and, where allowed, an analytics report. A server answer
 * runs through ReceiveCurrencyUpdate and SetCurrency into CorvexCurrency, whose callback leads to
 * OnCurrencyBalanceChanged. Two pieces of state decide whether a change is reported: a switch for
 * each currency, and the flag for balances of the last player. Both are set around the calls that
 * change balances, which works only because the callback runs before those calls return.
 */
#include "player/currency.h"

#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_payload.h"
#include "contracts/game/game.h"
#include "contracts/store/webshop_currency_analytics_reporting_exclusion_registry.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/parse.h"
#include "network/records/root_responses.h"
#include "platform/corvex_core.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/services/corvex_notifications.h"

namespace gridlane {

DESCRIBED(Currency)

static const bool s_registered = ModuleTable::Register<Currency>();

void Currency::Initialise() {
    // Both OnCreated and OnGameCreated lead here. A second run would subscribe the handlers twice,
    // and every change would then be routed and reported twice.
    if (std::exchange(m_isInitialised, true)) {
        return;
    }
    CorvexCore::Log(fmt::format("Currencies to add '{}'", m_Currencies.size()));
    Ref<CorvexCurrency> balances = CorvexCurrency::Create();
    if (CorvexStore::Get()) {
        for (const CorvexCurrency::Currency& currency : m_Currencies) {
            CorvexCore::Log(fmt::format("Add currency '{}'.", currency.m_sName));
            balances->AddCurrency(currency);
        }
    } else {
        DebugUtils::LogError(this, "[Currency] - Trying to add currencies when CorvexStore is not initialised!");
    }
    balances->CurrencyBalanceChanged.Add(this, &Currency::OnCurrencyBalanceChanged);
    CorvexNotifications::NotificationReceived.Add(this, &Currency::OnNotificationReceived);
    m_subscriptions.Listen(this, {CurrencyEvent::SetCurrency}, &Currency::OnSetCurrency);
    m_subscriptions.Listen(this, {CurrencyEvent::DebugChangeCurrency}, &Currency::OnDebugChangeCurrency);
}

bool Currency::CanAfford(const CurrencyAmount& cost) const {
    // Something free is affordable without a look at any balance. Without a store GetBalance gives
    // -1, so any other type is refused even at a cost of 0, as -1 >= 0 is false.
    return cost.type == CurrencyType::Free || GetBalance(cost.type) >= cost.quantity;
}

int Currency::GetBalance(CurrencyType type) const {
    return CorvexStore::Get() ? CorvexCurrency::Get()->GetBalance(ToText(type)) : -1;
}

void Currency::SetCurrency(CurrencyType type, int amount) {
    int change = amount - GetBalance(type);
    std::string name = ToText(type);
    // The bound variable is set before the balance, so whoever hears BalanceChanged already finds
    // the new figure on the variable. It is also refreshed when the amount hasn't changed.
    TryUpdateCurrencyVariableReference(type, amount);
    // The difference between two players' balances is no gain or payment, so the figure is set
    // outright. Otherwise only the difference is booked: from 500 to 450 subtracts 50, and equal
    // amounts book nothing.
    if (m_areBalancesOfLastPlayer) {
        CorvexCurrency::Get()->SetBalance(name, amount);
    } else if (change > 0) {
        CorvexCurrency::Get()->SetCurrencyGiveContext(fmt::format("CurrencyChange_{}_{}", name, change), 1);
        CorvexCurrency::Get()->CurrencyAddToBalance(name, change, true);
    } else if (change < 0) {
        CorvexCurrency::Get()->CurrencySubtractFromBalance(name, -change, true);
    }
}

void Currency::ChangeCurrencyLocal(CurrencyType type, int balance, int change) {
    // The balance given by the caller goes only to the variable and the event below.
    // CorvexCurrency gets just the change, which may be negative, and adds it to its own total.
    TryUpdateCurrencyVariableReference(type, balance);
    CorvexCurrency::Get()->CurrencyAddToBalance(ToText(type), change, true);
    // The event is routed once more, with the figures that the caller expects.
    Route(CurrencyEvent::BalanceChanged, CurrencyChangeEventData{type, balance, change});
}

void Currency::ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>& user,
                                     const std::shared_ptr<WebshopPrizeCurrencyDto>& currencyReceived,
                                     const std::string& endPoint) {
    // Cash and gold share one switch here, which is turned on again at the end. For an excluded
    // end point it silences the prize report as well as the balance changes; festival passes
    // aren't affected.
    ReportCashAndGold(!WebshopCurrencyAnalyticsReportingExclusionRegistry::IsExcluded(endPoint));
    if (currencyReceived && FeatureSetManager::WebshopCurrencyReceived()) {
        // Has to come before the switch is turned off, because this report obeys the same switch.
        // With a prize of 100 gold and a balance going from 200 to 300, the 100 is reported here,
        // and the later SetCurrency routes its event without a second report.
        ReportWebshopPrizeCurrencyAnalytics(*currencyReceived);
        if (currencyReceived->hardCurrency1 || currencyReceived->softCurrency1) {
            ReportCashAndGold(false);  // the balances below include this gain, which is reported already
        }
    }
    if (user) {
        for (auto [type, balance] :
             {std::pair(CurrencyType::Cash, user->softCurrency1), std::pair(CurrencyType::Gold, user->hardCurrency1),
              std::pair(CurrencyType::FestivalPasses, user->hardCurrency2)}) {
            // A figure that is absent from the answer leaves its balance as it is.
            if (balance) {
                SetCurrency(type, *balance);
            }
        }
        // Cleared only after the loop, so that all three balances of a new player count as a
        // starting point. An answer without a user leaves the flag set for the next one.
        m_areBalancesOfLastPlayer = false;
    }
    ReportCashAndGold(true);
}

void Currency::ReportCashAndGold(bool isReported) {
    m_reportCurrencyChangeAnalytics[CurrencyType::Cash] = isReported;
    m_reportCurrencyChangeAnalytics[CurrencyType::Gold] = isReported;
}

void Currency::ReportWebshopPrizeCurrencyAnalytics(const WebshopPrizeCurrencyDto& received) {
    if (received.hardCurrency1) {
        ReportCurrencyChangeAnalytic(CurrencyType::Gold, received.hardCurrency1->value);
    }
    if (received.softCurrency1) {
        ReportCurrencyChangeAnalytic(CurrencyType::Cash, received.softCurrency1->value);
    }
}

// A currency that no variable is bound to is skipped without an error.
void Currency::TryUpdateCurrencyVariableReference(CurrencyType type, int newBalance) {
    auto at = std::ranges::find(m_currencyVariables, type, [](const auto& variable) { return variable->currencyType; });
    if (at != m_currencyVariables.end()) {
        (*at)->SetValue(newBalance);
        Route(CurrencyEvent::UpdatedCurrencyVariable, *at);
    }
}

void Currency::OnCurrencyBalanceChanged(std::string name, int newBalance, int change) {
    // CorvexCurrency may report names that aren't configured here. Past this check the name is one
    // of m_Currencies, each of which must also be a name in CurrencyType, or value() below fails.
    if (std::ranges::find(m_Currencies, name, &CorvexCurrency::Currency::m_sName) == m_Currencies.end()) {
        return;
    }
    CurrencyType type = EnumFromText<CurrencyType>(name).value();
    Route(CurrencyEvent::BalanceChanged, CurrencyChangeEventData{type, newBalance, change});
    // Listeners still get the event for a new player's first balances, so that screens can follow;
    // only the analytics leave them out.
    if (!m_areBalancesOfLastPlayer) {
        ReportCurrencyChangeAnalytic(type, change);
    }
}

void Currency::ReportCurrencyChangeAnalytic(CurrencyType type, int change) {
    auto reported = m_reportCurrencyChangeAnalytics.find(type);
    if (change == 0 || reported == m_reportCurrencyChangeAnalytics.end() || !reported->second) {
        return;
    }
    AnalyticsPayload payload;
    payload.Add("CurrencyType", ToText(type));
    payload.Add("Source", ToText(Game::RequestContext()));
    payload.Add("ID", Game::RequestContextId());
    payload.Add("Name", Game::RequestContextName());
    // The amount goes without its sign, as the event code tells the direction: a change of -50 is
    // sent as Currency_Spent with 50.
    payload.Add("Amount", std::to_string(std::abs(change)));
    Route(EnumValue(change > 0 ? AnalyticsEventCode::Currency_Given : AnalyticsEventCode::Currency_Spent), payload);
}

void Currency::OnNotificationReceived(std::map<std::string, std::string> parameters) {
    for (const auto& [key, value] : parameters) {
        CorvexCore::Log(fmt::format("Currency notification parameter received: Key: {} - Value: {}", key, value));
        // The value is an amount to add, not a new balance. Parameters that aren't a whole number
        // under a currency's name are only logged.
        if (std::optional<int> amount = Parse<int>(value); amount && EnumFromText<CurrencyType>(key)) {
            CorvexCurrency::Get()->SetCurrencyGiveContext(fmt::format("CurrencyNotification_{}_{}", key, value), 1);
            CorvexCurrency::Get()->CurrencyAddToBalance(key, *amount, true);
        }
    }
}

void Currency::OnSetCurrency(const CurrencyBalance& wanted) {
    SetCurrency(wanted.type, wanted.balance);
}

void Currency::OnDebugChangeCurrency(const CurrencyBalance&) {}

}  // namespace gridlane
