// Controls the popup of a pack, which sells the pack, shows a preview of it, or opens it when its cards are known.
#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "cards/packs/card_pack_data.h"
#include "contracts/analytics/plain_analytic.h"
#include "contracts/cards/card_fwd.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/currency_type.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class OfferData;
class UICardPackPurchasePopupBase;
struct OfferClaimedData;

/// It buys the pack only when a button of its own popup is pressed. It doesn't act on the event CardPack_Get, which is
/// also sent for prizes.
class CardPackPopupPurchaseController : public Object, public IUIGenericPopupController<UICardPackPurchasePopupBase> {
public:
    /// Where a pack came from, for analytics.
    struct Origin {
        std::string source{};
        std::vector<std::string> sourceOfEachCard{};
        GenericAnalyticDataPackage more{};
    };

    CardPackPopupPurchaseController(std::shared_ptr<CardPackData> pack, std::shared_ptr<OfferData> offer, Origin origin,
                                    std::optional<CardRecordList> cards)
        : m_cardPackData(std::move(pack)),
          m_offerData(std::move(offer)),
          m_origin(std::move(origin)),
          m_cardPackCardRecords(std::move(cards)) {}

    void SetIsPreviewPack(bool isPreview) { m_isPreviewPack = isPreview; }
    /// With a buyer the popup only closes: the screen below buys and opens the pack.
    void SetBuyer(std::function<void(CurrencyType)> buyer) { m_buyer = std::move(buyer); }
    bool IsCardPackOpeningInProgress() const { return m_cardPackCardRecords.has_value(); }

    void RefreshUI(UICardPackPurchasePopupBase& popup) override;
    void OpenCardPack(UICardPackPurchasePopupBase& popup);
    void OnBuyClicked(UICardPackPurchasePopupBase& popup, CurrencyType currency);
    void OnPaymentEnded(UICardPackPurchasePopupBase& popup, GameEventCode how);
    void OnOfferExpired(UICardPackPurchasePopupBase& popup, const OfferData* offer);
    void OnOfferTriggered(UICardPackPurchasePopupBase& popup, const OfferData& offer);
    void OnOfferClaimed(UICardPackPurchasePopupBase& popup, const OfferClaimedData& claim);

private:
    void ShowConfirmation(UICardPackPurchasePopupBase& popup) const;
    void NetworkPurchaseCardPack(UICardPackPurchasePopupBase& popup, CurrencyType currency);
    void IAPPurchaseButtonClicked();
    void ReportCards() const;

    std::shared_ptr<CardPackData> m_cardPackData;
    std::shared_ptr<OfferData> m_offerData;
    Origin m_origin;
    std::optional<CardRecordList> m_cardPackCardRecords;  // none while the pack is only on offer
    std::function<void(CurrencyType)> m_buyer;
    bool m_isPreviewPack = false;
    bool m_isPurchaseProcessing = false;
    bool m_hasOpened = false;
    bool m_hasLostOffer = false;
};

struct CardPackPopupPurchaseControllerFactory {
    /// Returns null when there is no pack. Otherwise, open the popup `popupName` with this controller.
    static std::shared_ptr<CardPackPopupPurchaseController> Construct(
        const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer,
        const std::string& sourceType, const std::vector<std::string>& sourceTypes, std::string& popupName,
        std::optional<CardRecordList> cards = std::nullopt, const GenericAnalyticDataPackage& more = {});
    /// Returns the name of the popup.
    static std::string OpenSale(const std::shared_ptr<OfferData>& offer, const std::string& sourceType);
    static void OpenPreview(const std::shared_ptr<CardPackData>& pack);
};

}  // namespace gridlane
