// Tells the player that no ticket is left, and offers to fill them up for gold.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class EventGL;
class EventPlayerData;
class ICurrencyService;
class IEventModeManager;

/// Its parameter is the event. It closes by itself when a ticket comes back or the event ends.
class UIEventTicketConfirmationPopup : public PopupBase {
    DESCRIBE(UIEventTicketConfirmationPopup, PopupBase, m_nextOneLabel, m_buyButtonLabel, m_currencyService,
             m_eventModeManager, OnBuyClicked)
public:
    bool PurchaseStarted() const { return m_purchaseStarted; }
    void OnBuyClicked();

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override { UpdateNextOneLabel(); }

private:
    void UpdateNextOneLabel();
    void OnTicketsRefreshed(EventPlayerData& player);
    void OnEventFinished(EventGL& ended);

    Ref<Label> m_nextOneLabel, m_buyButtonLabel;
    Use<ICurrencyService> m_currencyService;
    Use<IEventModeManager> m_eventModeManager;

    std::shared_ptr<EventGL> m_eventGL;
    bool m_purchaseStarted = false;
};

}  // namespace gridlane
