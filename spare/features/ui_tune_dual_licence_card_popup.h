// Shows a stock card, the player's components, and the tuner cars that the card can become.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/assets/object_template.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

class CardData;
class CardRecord;
class IDualLicenceCardsService;
class UICard;
class UIInventoryItemStock;
class UITunableDualLicenceCardElement;

/// Opened with the stock card. It closes when the tune is complete.
class UITuneDualLicenceCardPopup : public PopupBase {
    DESCRIBE(UITuneDualLicenceCardPopup, PopupBase, m_elementTemplate, m_stockTunerCard, m_componentStocks,
             m_maxUpgradeRequiredWarningText, m_tunerDualLicenceCardsParent, m_dualLicenceCardsService)
public:
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;

private:
    /// First the car into which the card is being tuned, then the others, the best first.
    CardDataList TunerCars() const;
    bool IsChosen(const CardData& tunerCar) const;
    void Show();
    void ShowBlueprintStock(GUID blueprint);
    UITunableDualLicenceCardElement& Element(size_t index);

    std::shared_ptr<ObjectTemplate> m_elementTemplate;
    Ref<UICard> m_stockTunerCard;
    std::vector<Ref<UIInventoryItemStock>> m_componentStocks;  // indexed by DualLicenceComponentType
    Ref<SceneObject> m_maxUpgradeRequiredWarningText;
    Ref<SceneObject> m_tunerDualLicenceCardsParent;
    Use<IDualLicenceCardsService> m_dualLicenceCardsService;

    std::shared_ptr<CardRecord> m_stockCardRecord;
    std::vector<Ref<UITunableDualLicenceCardElement>> m_tunerDualLicenceCardElements;
};

}  // namespace gridlane
