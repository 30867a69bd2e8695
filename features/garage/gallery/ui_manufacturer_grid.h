// All makers in two rows. Each tile shows how many of the maker's cars the player has collected.
#pragma once

#include <vector>

#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/lists/ui_grid_entry.h"
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

class CardManufacturerData;
class IPlayerDeckService;
class UILoadedImage;

/// The tile of one maker. A tap routes Manufacturer_Selected with this tile.
class UIManufacturer : public UIElement, public IInjectable {
    DESCRIBE(UIManufacturer, UIElement, m_logo, m_name, m_progress, m_progress2, m_playerDeck, OnClicked)

public:
    void Setup(const gridlane::CardManufacturerData& cardManufacturer);
    void Clear();
    const gridlane::CardManufacturerData* CardManufacturerData() const { return m_cardManufacturer; }
    void OnClicked();

private:
    Ref<UILoadedImage> m_logo;
    Ref<Label> m_name;
    Ref<Label> m_progress;   // how many cars the player has collected
    Ref<Label> m_progress2;  // how many there are
    Use<IPlayerDeckService> m_playerDeck;

    const gridlane::CardManufacturerData* m_cardManufacturer = nullptr;
};

class UIManufacturerGridEntry : public UIGridEntry {
    DESCRIBE(UIManufacturerGridEntry, UIGridEntry, m_manufacturers)

public:
    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    std::vector<Ref<UIManufacturer>> m_manufacturers;
};

class UIManufacturerGrid : public UIPooledScroller {
    DESCRIBE(UIManufacturerGrid, UIPooledScroller)

public:
    /// The position to which the next refresh scrolls, from 0 to 1.
    void SetTargetPosition(float position) { m_targetPosition = position; }

    GridItems GridDataSource() const override { return m_manufacturerPairs; }
    float GridDataSourceFocusPosition() const override { return m_targetPosition; }
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<std::shared_ptr<GridRow>> m_manufacturerPairs;
    float m_targetPosition = 0;
};

}  // namespace gridlane
