// The player's money, as the server last reported it.
#pragma once

#include <map>

#include "contracts/game/i_game_part.h"
#include "contracts/player/currency_event.h"
#include "contracts/player/i_currency_service.h"
#include "foundation/events/event_router.h"
#include "platform/services/corvex_currency.h"
#include "platform/variables/variable.h"

namespace gridlane {

/// CorvexCurrency holds the balances. This class sets them to the server's figures, and routes an event for every
/// change before the call that caused it returns.
class Currency : public Component,
                 public ICurrencyService,
                 public ICurrencyAdjustmentService,
                 public ICurrencyReceiver,
                 public IGamePart {
    DESCRIBE(Currency, Component, m_Currencies, m_currencyVariables)
public:
    /// Only the first call has an effect.
    void Initialise();
    void OnGameCreated() override { Initialise(); }
    void ForgetPlayer() override { m_areBalancesOfLastPlayer = true; }

    bool IsBoughtCurrency(const CurrencyAmount& /*cost*/) const override { return false; }
    bool CanAfford(const CurrencyAmount& cost) const override;
    int GetBalance(CurrencyType type) const override;
    void ChangeCurrencyLocal(CurrencyType type, int balance, int change) override;
    void ReceiveCurrencyUpdate(const std::shared_ptr<UserDto>& user,
                               const std::shared_ptr<WebshopPrizeCurrencyDto>& currencyReceived,
                               const std::string& endPoint) override;

    const std::vector<CorvexCurrency::Currency>& Currencies() const { return m_Currencies; }

protected:
    void OnCreated() override { Initialise(); }

private:
    void SetCurrency(CurrencyType type, int amount);
    void TryUpdateCurrencyVariableReference(CurrencyType type, int newBalance);
    void ReportCashAndGold(bool isReported);
    void ReportWebshopPrizeCurrencyAnalytics(const WebshopPrizeCurrencyDto& received);
    void ReportCurrencyChangeAnalytic(CurrencyType type, int change);

    void OnSetCurrency(const CurrencyBalance& wanted);
    void OnDebugChangeCurrency(const CurrencyBalance& parameter);
    void OnCurrencyBalanceChanged(std::string name, int newBalance, int change);
    void OnNotificationReceived(std::map<std::string, std::string> parameters);

    std::vector<CorvexCurrency::Currency> m_Currencies;
    std::vector<std::shared_ptr<CurrencyVariable>> m_currencyVariables;  // screens are bound to these copies
    /// Whether changes are reported to the analytics. A currency without an entry is never reported.
    std::map<CurrencyType, bool> m_reportCurrencyChangeAnalytics{
        {CurrencyType::Cash, true}, {CurrencyType::Gold, true}, {CurrencyType::FestivalPasses, true}};
    Subscriptions m_subscriptions;
    bool m_isInitialised = false;
    bool m_areBalancesOfLastPlayer = false;  // then the next balances are neither a gain nor a payment
};

}  // namespace gridlane
