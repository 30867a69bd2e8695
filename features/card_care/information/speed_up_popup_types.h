// The waits that the player can pay to end at once: a fuse, or the wait until a card's races come back.
#pragma once

#include "contracts/game/game_event_code.h"
#include "contracts/player/currency_amount.h"

namespace gridlane {

class CardRecord;

class ISpeedUpPopupType {
public:
    virtual ~ISpeedUpPopupType() = default;
    /// Routed when the wait is over, with the card as its parameter.
    virtual GameEventCode CompletionEvent() const = 0;
    /// Empty when there is no header.
    virtual std::string GetHeaderText() const = 0;
    virtual std::string GetFinishNowText() const = 0;
    virtual CurrencyAmount GetCurrencyCost(DateTime now) const = 0;
    virtual DateTime GetCompletionTime() const = 0;
};

/// The price falls while the fuse goes on.
class FuseSpeedUpPopupType : public ISpeedUpPopupType {
public:
    explicit FuseSpeedUpPopupType(std::shared_ptr<CardRecord> card) : m_cardRecord(std::move(card)) {}

    GameEventCode CompletionEvent() const override { return GameEventCode::PlayerCardUpgrades_CardFused; }
    std::string GetHeaderText() const override { return ""; }
    std::string GetFinishNowText() const override;
    CurrencyAmount GetCurrencyCost(DateTime now) const override;
    DateTime GetCompletionTime() const override;

private:
    std::shared_ptr<CardRecord> m_cardRecord;
};

class ServiceSpeedUpPopupType : public ISpeedUpPopupType {
public:
    ServiceSpeedUpPopupType(std::shared_ptr<CardRecord> card, const CurrencyAmount& cost)
        : m_cardRecord(std::move(card)), m_serviceCost(cost) {}

    GameEventCode CompletionEvent() const override { return GameEventCode::PlayerCardServicing_CardServiced; }
    std::string GetHeaderText() const override;
    std::string GetFinishNowText() const override;
    CurrencyAmount GetCurrencyCost(DateTime) const override { return m_serviceCost; }
    DateTime GetCompletionTime() const override;

private:
    std::shared_ptr<CardRecord> m_cardRecord;
    CurrencyAmount m_serviceCost;
};

}  // namespace gridlane
