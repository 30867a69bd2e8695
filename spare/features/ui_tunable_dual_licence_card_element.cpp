/*
 * Fills one element for a pair of stock card and tuner car, and turns button taps into service
 * calls. Setup derives what is shown from the card's tune data, the inventory and the
 * requirements. It also keeps the card record and the blueprint id that the click handlers send,
 * so it has to run before them. The handlers redraw nothing themselves; another Setup shows their
 * effect.
 */
#include "spare/features/ui_tunable_dual_licence_card_element.h"

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/tuner_cards/i_dual_licence_cards_service.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/player/currency_amount.h"
#include "contracts/player/currency_type.h"
#include "contracts/player/i_inventory_service.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "features/card_care/price_text.h"
#include "platform/languages/localisation.h"
#include "player/inventory/inventory_item.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UITunableDualLicenceCardElement)

void UITunableDualLicenceCardElement::Setup(std::shared_ptr<CardRecord> stockCard, const CardData& tunerCar,
                                            const TunableCardRequirementData& requirements) {
    m_stockCardRecord = std::move(stockCard);
    m_blueprintComponentId =
        m_dualLicenceCardsService->GetComponentItemGUID(DualLicenceComponentType::Blueprint, tunerCar.Guid());
    // Null until a tune has begun. Three cases follow from it: nothing begun, begun for this car,
    // or begun for another one.
    const DualLicenceCardData* begun = m_stockCardRecord->DualLicenceCardTuneData();
    bool isChosen = begun && begun->BlueprintComponentId() == m_blueprintComponentId;
    // isChosen implies that begun isn't null, so testing it first guards the call here and the one
    // in the loop below.
    bool isComplete = isChosen && begun->AreAllComponentsComplete();

    m_titleText->SetText(tunerCar.Name());
    m_completedTunerCard->SetupAsStockCar(tunerCar);
    m_sidePanelHighlightedImage->SetColor(isComplete ? Look::kGood : isChosen ? Look::kLink : Look::kClear);
    std::shared_ptr<VirtualItem> blueprints = m_inventoryService->GetItem(m_blueprintComponentId);
    m_ownedBlueprintComponentCountText->SetText(
        Localisation::LocaliseFormat("TUNER_BLUEPRINTS", blueprints ? blueprints->ItemCount() : 0,
                                     requirements.Component(DualLicenceComponentType::Blueprint).componentCount));
    // Hidden only when the tune was begun for another car.
    m_tunerComponentGroupsParent->SetActive(isChosen || !begun);
    for (DualLicenceComponentType component : kDualLicenceComponents) {
        ShowComponent(component, requirements.Component(component), isChosen && begun->IsComponentComplete(component));
    }
    m_goldCostText->SetText(PriceText({CurrencyType::Gold, requirements.TuneCompletionGoldCost()}));
    m_completeTuneButton->SetInteractable(isComplete);
    // Before a tune has begun the fold state is left alone, so a refresh doesn't undo what the
    // player unfolded. Afterwards each Setup of the chosen car raises Maximized again.
    if (begun) {
        SetMaximized(isChosen);
    }
}

void UITunableDualLicenceCardElement::ShowComponent(DualLicenceComponentType component, const TuningComponentCost& cost,
                                                    bool isComplete) {
    // The layout must supply a group for each component, in enum order; at() throws
    // std::out_of_range if one is missing.
    const TunerComponentGroup& group = m_componentGroups.at(static_cast<size_t>(component));
    group.CompleteComponentButton->SetInteractable(!isComplete);
    group.RequiredComponentsCountText->SetText(isComplete ? "" : Format("x{0}", cost.componentCount));
    group.CompleteComponentCostText->SetText(isComplete ? "" : PriceText({CurrencyType::Cash, cost.cashCost}));
    group.ComponentCompletedImage->SetActive(isComplete);
}

// Only unfolding raises the signal, so after folding, listeners keep the blueprint that they heard
// of last.
void UITunableDualLicenceCardElement::SetMaximized(bool isMaximized) {
    m_details->SetActive(isMaximized);
    if (isMaximized) {
        Maximized.Raise(m_blueprintComponentId);
    }
}

// The number must be a value of DualLicenceComponentType, as the cast doesn't check it.
void UITunableDualLicenceCardElement::OnCompleteComponentClicked(int component) {
    m_dualLicenceCardsService->FulfilComponentForCard(m_stockCardRecord->Guid(), m_blueprintComponentId,
                                                      static_cast<DualLicenceComponentType>(component));
}

void UITunableDualLicenceCardElement::OnCompleteTuneClicked() {
    m_dualLicenceCardsService->TuneStockIntoTunerCard(m_stockCardRecord->Guid(), {});
}

}  // namespace gridlane
