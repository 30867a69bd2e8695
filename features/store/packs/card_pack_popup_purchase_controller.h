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
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class OfferData;
class UICardPackPurchasePopupBase;

/// Whoever knows the cards opens the popup with them. A popup without cards only leads to a purchase: it closes when
/// the player has paid, and PurchaseFlowHandler then opens the pack.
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
    bool IsPreviewPack() const { return m_isPreviewPack; }
    bool IsCardPackOpeningInProgress() const { return m_cardPackCardRecords.has_value(); }
    void OnAllCardsSeen() { m_hasPlayerSeenAll = true; }
    bool HasPlayerSeenAll() const { return m_hasPlayerSeenAll; }

    void RefreshUI(UICardPackPurchasePopupBase& popup) override;
    /// Does nothing while the cards aren't known.
    void OpenCardPack(UICardPackPurchasePopupBase& popup) const;
    void OnOfferExpired(UICardPackPurchasePopupBase& popup, const OfferData* offer);
    void OnOfferTriggered(UICardPackPurchasePopupBase& popup, const OfferData& offer);

private:
    void ShowConfirmation(UICardPackPurchasePopupBase& popup) const;
    void ReportCards() const;

    std::shared_ptr<CardPackData> m_cardPackData;
    std::shared_ptr<OfferData> m_offerData;
    Origin m_origin;
    std::optional<CardRecordList> m_cardPackCardRecords;
    bool m_isPreviewPack = false;
    bool m_hasPlayerSeenAll = false;
};

struct CardPackPopupPurchaseControllerFactory {
    /// Returns null when there is no pack. Otherwise, open the popup `popupName` with this controller.
    static std::shared_ptr<CardPackPopupPurchaseController> Construct(
        const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer,
        const std::string& sourceType, const std::vector<std::string>& sourceTypes, std::string& popupName,
        std::optional<CardRecordList> cards = std::nullopt, const GenericAnalyticDataPackage& more = {});
    /// These do nothing when there is no pack. They return the name of the popup.
    static std::string OpenSale(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer,
                                const std::string& sourceType);
    static void OpenPreview(const std::shared_ptr<CardPackData>& pack);
    /// `ended` learns whether the player has seen all cards. A change of screens may have removed the popup before.
    static void OpenPack(const std::shared_ptr<CardPackData>& pack, const std::shared_ptr<OfferData>& offer,
                         const std::string& sourceType, const CardRecordList& cards,
                         std::function<void(bool isSeen)> ended);
};

}  // namespace gridlane
