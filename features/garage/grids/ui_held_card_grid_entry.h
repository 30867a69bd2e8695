// A new card with the buttons to keep it, keep and lock it, sell it, and compare it.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/view/look.h"
#include "foundation/injectable.h"
#include "ui/lists/ui_grid_entry.h"

namespace gridlane {

class IScreenManager;
class UICard;
class UICarPurchaseButton;
class UISlotPurchaseButton;

/// Selling needs a second tap, which the keep buttons cancel; for a prize car the player must also confirm a popup. The
/// grid's first item shows the purchase buttons in place of a card.
class UIHeldCardGridEntry : public UIGridEntry, public IInjectable {
    DESCRIBE(UIHeldCardGridEntry, UIGridEntry, m_heldCardRoot, m_gridCard, m_sellButtonValueLabel,
             m_sellButtonConfirmLabel, m_sellButtonBackground, m_sellButtonDefaultColour, m_sellButtonConfirmColour,
             m_keepButtonTitleLabel, m_keepButtonCancelLabel, m_purchaseButtonsRoot, m_carPurchaseButton,
             m_slotPurchaseButton, m_newCardImage, m_keptModelCountPanel, m_keptModelCount, m_screenManager,
             OnKeepClicked, OnKeepAndLockClicked, OnSellClicked, OnCompareClicked, OnViewCardClicked)

public:
    const Ref<UICard>& GridCard() const { return m_gridCard; }
    /// Null if the entry shows the purchase buttons.
    std::shared_ptr<gridlane::CardRecord> CardRecord() const;

    void OnKeepClicked();
    void OnKeepAndLockClicked();
    void OnSellClicked();
    void OnCompareClicked();
    void OnViewCardClicked();

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    void ShowCard(const std::shared_ptr<gridlane::CardRecord>& card);
    void ShowNewBadge(const CardData& car);
    void SetSellConfirmation(bool isShown);
    void Keep(EnumValue how);
    void AskAboutPrizeCar(const std::shared_ptr<gridlane::CardRecord>& card);
    void Sell();

    Ref<SceneObject> m_heldCardRoot;
    Ref<UICard> m_gridCard;
    Ref<Label> m_sellButtonValueLabel;
    Ref<Label> m_sellButtonConfirmLabel;
    Ref<Image> m_sellButtonBackground;
    Color m_sellButtonDefaultColour = Look::kRaised;
    Color m_sellButtonConfirmColour = Look::kBad;
    Ref<Label> m_keepButtonTitleLabel;
    Ref<Label> m_keepButtonCancelLabel;
    Ref<SceneObject> m_purchaseButtonsRoot;
    Ref<UICarPurchaseButton> m_carPurchaseButton;
    Ref<UISlotPurchaseButton> m_slotPurchaseButton;
    Ref<Image> m_newCardImage;
    Ref<SceneObject> m_keptModelCountPanel;
    Ref<Label> m_keptModelCount;
    Use<IScreenManager> m_screenManager;

    bool m_sellConfirmationEnabled = false;
};

}  // namespace gridlane
