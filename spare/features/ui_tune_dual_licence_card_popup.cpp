/*
 * Keeps the popup in step with a stock card while it is tuned: Show redraws the card, the
 * component stocks and the elements of the possible cars. It runs when the content arrives and
 * again after a fulfilled component or an inventory update, reusing elements made earlier.
 * Unfolding an element raises Maximized, which leads back to ShowBlueprintStock, so the blueprint
 * stock follows the car that was unfolded last.
 */
#include "spare/features/ui_tune_dual_licence_card_popup.h"

#include "cards/card_data.h"
#include "cards/card_record.h"
#include "cards/dual_licence_card_data.h"
#include "cards/tuner_cards/i_dual_licence_cards_service.h"
#include "cards/tuner_cards/tuning_tables.h"
#include "contracts/game/game_event_code.h"
#include "spare/features/ui_inventory_item_stock.h"
#include "spare/features/ui_tunable_dual_licence_card_element.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UITuneDualLicenceCardPopup)

void UITuneDualLicenceCardPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    m_stockCardRecord = parameter.Share<CardRecord>();
    Show();
}

void UITuneDualLicenceCardPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    Listen({GameEventCode::PlayerCardTuning_ComponentFulfilled, GameEventCode::Inventory_UpdatedPlayerInventory},
           &UITuneDualLicenceCardPopup::Show);
    Listen({GameEventCode::PlayerCardTuning_StockCardTuned}, &PopupBase::ClosePopup);
}

bool UITuneDualLicenceCardPopup::IsChosen(const CardData& tunerCar) const {
    const DualLicenceCardData* begun = m_stockCardRecord->DualLicenceCardTuneData();
    return begun && begun->BlueprintComponentId() == m_dualLicenceCardsService->GetComponentItemGUID(
                                                         DualLicenceComponentType::Blueprint, tunerCar.Guid());
}

CardDataList UITuneDualLicenceCardPopup::TunerCars() const {
    const CardDataList* possible =
        m_dualLicenceCardsService->GetPossibleCompletedCards(m_stockCardRecord->CardData().Guid());
    // Sorting works on a copy, so the service's own list keeps its order. Null counts as no cars.
    CardDataList cars = possible ? *possible : CardDataList();
    // False sorts before true, so the chosen car leads; the negated rating puts higher ones first,
    // and the name settles ties. A chosen car rated 300 beside others rated 400 and 450 gives the
    // order 300, 450, 400.
    std::ranges::sort(
        cars, {}, [this](const CardData* car) { return std::tuple(!IsChosen(*car), -car->HandRating(), car->Name()); });
    return cars;
}

void UITuneDualLicenceCardPopup::Show() {
    if (!m_stockCardRecord) {
        return;
    }
    m_stockTunerCard->Setup(m_stockCardRecord);
    for (DualLicenceComponentType component : kDualLicenceComponents) {
        // The blueprint depends on the car, so its stock is left to ShowBlueprintStock. The other
        // components are looked up without a car.
        if (component != DualLicenceComponentType::Blueprint) {
            m_componentStocks.at(static_cast<size_t>(component))
                ->Setup(m_dualLicenceCardsService->GetComponentItemGUID(component, GUID::Invalid));
        }
    }
    // Has to be read before the loop, because Element() fills this list.
    bool isFirstShowing = m_tunerDualLicenceCardElements.empty();
    bool needsUpgrades = false;
    // Counts only cars that have requirements, so the indexes given to Element() have no gaps. If
    // the second of three cars has none, the others get 0 and 1.
    for (size_t shown = 0; const CardData* car : TunerCars()) {
        if (const auto* requirements = m_dualLicenceCardsService->GetTuningRequirementsForTier(
                m_stockCardRecord->CardData().Tier(), car->Tier())) {
            Element(shown++).Setup(m_stockCardRecord, *car, *requirements);
            needsUpgrades |=
                IsChosen(*car) && requirements->NeedsFullUpgrade() && !m_stockCardRecord->IsFullyUpgraded();
        }
    }
    m_maxUpgradeRequiredWarningText->SetActive(needsUpgrades);
    bool isBegun = m_stockCardRecord->DualLicenceCardTuneData() != nullptr;
    // Only the first showing unfolds a car here, since a later refresh would override the player's
    // choice. If a tune has begun, Setup has already unfolded the chosen car.
    if (isFirstShowing && !isBegun && !m_tunerDualLicenceCardElements.empty()) {
        m_tunerDualLicenceCardElements.front()->SetMaximized(true);  // so that the player sees what a tune takes
    }
}

void UITuneDualLicenceCardPopup::ShowBlueprintStock(GUID blueprint) {
    // Taking the front as the blueprint's stock relies on Blueprint being the first value of the
    // enum.
    m_componentStocks.front()->Owner().SetActive(true);
    m_componentStocks.front()->Setup(blueprint);
}

// Makes an element only when the index is one past the last, so callers must count up from 0
// without gaps.
UITunableDualLicenceCardElement& UITuneDualLicenceCardPopup::Element(size_t index) {
    if (index == m_tunerDualLicenceCardElements.size()) {
        Ref<UITunableDualLicenceCardElement> made =
            m_elementTemplate->Instantiate(m_tunerDualLicenceCardsParent.Get()).Find<UITunableDualLicenceCardElement>();
        made->BroadcastOnInit({});
        made->LocaliseTextComponents();
        // Added once, when the element is made, so reuse doesn't add it twice. It comes before the
        // first Setup, which may already raise the signal.
        made->Maximized.Add(this, &UITuneDualLicenceCardPopup::ShowBlueprintStock);
        m_tunerDualLicenceCardElements.push_back(made);
    }
    return *m_tunerDualLicenceCardElements[index];
}

}  // namespace gridlane
