/*
 * Cuts one maker's cars into rows of three and lets the pooled scroller show them through reusable
 * entries. An entry fills its cards when it comes onscreen and clears them when it goes offscreen.
 * The progress panel works on its own from the same maker and compares the player's collected cars
 * with the maker's models.
 */
#include "features/garage/gallery/ui_manufacturer_card_grid.h"

#include "cards/card_list.h"
#include "cards/tables/card_manufacturer_list.h"
#include "contracts/game/game.h"
#include "features/garage/gallery/gallery_rows.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/local_text.h"
#include "player/deck/player_deck.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIManufacturerCard)
DESCRIBED(UIManufacturerCardGridEntry)
DESCRIBED(UIManufacturerCardGrid)
DESCRIBED(UIManufacturerCardProgress)

// ---- One car

void UIManufacturerCard::Setup(const gridlane::CardData& cardData, bool isGreyedOut) {
    // Only the address is kept, so the data must outlive its use here. Clear leaves it in place.
    m_cardData = &cardData;
    m_card->SetupAsStockCar(cardData);
    m_blocker->SetEnabled(isGreyedOut);
}

void UIManufacturerCard::Clear() {
    m_card->Clear();
}

// ---- All of them

void UIManufacturerCardGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    for (size_t i = 0; i < m_cardPanelCards.size(); ++i) {
        // The entry must not have more cards than the row has cells, which is three. Empty places
        // at the end of the last row give null, and their cards are hidden.
        const auto* car = m_dataObject.As<GridRow>()->cells.at(i).As<CardData>();
        m_cardPanelCards[i]->Owner().SetActive(car != nullptr);
        if (car) {
            m_cardPanelCards[i]->Setup(*car, !m_playerDeck->HasKeptCardOfType(*car));
        }
    }
}

void UIManufacturerCardGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    for (const Ref<UIManufacturerCard>& cell : m_cardPanelCards) {
        cell->Clear();
    }
}

void UIManufacturerCardGrid::OnRefreshContent(const Param& parameter) {
    if (const auto* maker = parameter.As<CardManufacturerData>()) {
        // Seven cars make three rows, the last with one car and two empty places. The rows must be
        // ready before the base class refreshes, since GridDataSource hands them out.
        m_manufacturerCardTriples = CutIntoRows(Game::CardList()->GetCardsForManufacturer(maker->Guid()), 3);
    } else {
        DebugUtils::LogError(this,
                             "UIManufacturerCardGrid.OnRefreshContent expected to receive a CardManufacturerData!");
    }
    UIPooledScroller::OnRefreshContent(parameter);
}

void UIManufacturerCardProgress::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    const auto* maker = parameter.As<CardManufacturerData>();
    if (!maker) {
        DebugUtils::LogError(this,
                             "UIManufacturerCardProgress.OnRefreshContent expected to receive a CardManufacturerData!");
        return;
    }
    int collected = m_playerDeck->PlayerDeckInstance()->GetNumUniqueManufacturerKeptCards(*maker);
    m_logo->Setup(maker->GetLargeImagePath(), ScreenImageFlags::Card);
    m_nameLabel->SetText(maker->Name());
    m_progressLabel->SetText(LocalText::Format("{0}/{1}", collected, maker->NumModels()));
    // The casts avoid an integer division, which would give 0 for 3 of 12 instead of 0.25. The
    // lower bound of 1 prevents a division by zero for a maker without models.
    UIUtils::SetImageFillAmount(m_progressBarFill,
                                static_cast<float>(collected) / static_cast<float>(std::max(maker->NumModels(), 1)));
}

}  // namespace gridlane
