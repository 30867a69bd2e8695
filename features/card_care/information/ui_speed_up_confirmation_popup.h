// Counts down the wait for a card's fuse or service, and offers to end it at once.
#pragma once

#include "engine/ui/label.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardRecord;
class ICurrencyService;
class ISpeedUpPopupType;

/// The parameter of the popup.
struct SpeedUpOffer {
    std::shared_ptr<CardRecord> cardRecord{};
    std::shared_ptr<ISpeedUpPopupType> type{};
};

/// The popup only checks that the player can pay, and routes Popup_SpeedUp. Whoever opened it then sends the request.
/// It closes by itself when the wait is over.
class UISpeedUpConfirmationPopup : public PopupBase {
    DESCRIBE(UISpeedUpConfirmationPopup, PopupBase, m_headerText, m_finishesInText, m_finishNowText, m_buyButtonText,
             m_currencyService, OnBuyClicked)
public:
    const ISpeedUpPopupType& SpeedUpPopupType() const { return *m_offer.type; }

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;

private:
    void OnBuyClicked();
    void OnCompleted(const std::shared_ptr<CardRecord>& card);

    Ref<Label> m_headerText, m_finishesInText, m_finishNowText, m_buyButtonText;
    Use<ICurrencyService> m_currencyService;

    SpeedUpOffer m_offer;
};

}  // namespace gridlane
