/*
 * Cuts the makers that have models into pairs and shows them through the pooled scroller. An entry
 * fills its tiles when it comes onscreen and releases their logos when it goes offscreen. A tap
 * sends the tile itself, from which the receiver reads the maker.
 */
#include "features/garage/gallery/ui_manufacturer_grid.h"

#include "cards/tables/card_manufacturer_list.h"
#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "features/garage/gallery/gallery_rows.h"
#include "foundation/text/local_text.h"
#include "player/deck/player_deck.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIManufacturer)
DESCRIBED(UIManufacturerGridEntry)
DESCRIBED(UIManufacturerGrid)

void UIManufacturer::Setup(const gridlane::CardManufacturerData& cardManufacturer) {
    // Kept for whoever handles the tap, so the maker's data must outlive the tile's use of it.
    m_cardManufacturer = &cardManufacturer;
    m_logo->Setup(cardManufacturer.GetLargeImagePath(), ScreenImageFlags::Panel);
    m_name->SetText(cardManufacturer.Name());
    UIUtils::SetText(m_progress,
                     m_playerDeck->PlayerDeckInstance()->GetNumUniqueManufacturerKeptCards(cardManufacturer));
    // The total has its own label with the slash in front: 5 of 12 is shown as "5" and "/12".
    m_progress2->SetText(LocalText::Format("/{0}", cardManufacturer.NumModels()));
}

void UIManufacturer::Clear() {
    m_logo->UnRegister();
}

void UIManufacturer::OnClicked() {
    Route(UIEventCode::Manufacturer_Selected, this);
}

void UIManufacturerGridEntry::IsOnscreenCallback() {
    UIGridEntry::IsOnscreenCallback();
    for (size_t i = 0; i < m_manufacturers.size(); ++i) {
        const auto* maker = m_dataObject.As<GridRow>()->cells.at(i).As<CardManufacturerData>();
        // With an odd number of makers, the last pair has an empty place, and its tile is hidden.
        // Reused tiles are switched on again here.
        m_manufacturers[i]->Owner().SetActive(maker != nullptr);
        if (maker) {
            m_manufacturers[i]->Setup(*maker);
        }
    }
}

void UIManufacturerGridEntry::IsOffscreenCallback() {
    UIGridEntry::IsOffscreenCallback();
    for (const Ref<UIManufacturer>& tile : m_manufacturers) {
        tile->Clear();
    }
}

void UIManufacturerGrid::OnRefreshContent(const Param& parameter) {
    // Five makers make three pairs. They are built before the base class refreshes, because it
    // gets its rows from GridDataSource.
    m_manufacturerPairs = CutIntoRows(Game::CardManufacturerList()->CardManufacturersWithModels(), 2);
    UIPooledScroller::OnRefreshContent(parameter);
}

}  // namespace gridlane
