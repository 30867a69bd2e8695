// All makers, two high, each with how many of its cars the player has collected.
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

/// One maker's tile. A tap routes Manufacturer_Selected with it.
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
    Ref<Label> m_progress;   // cars collected
    Ref<Label> m_progress2;  // of how many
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
    /// Where the next refresh puts it, from 0 to 1.
    void SetTargetPosition(float position) { m_targetPosition = position; }

    GridItems GridDataSource() const override { return m_manufacturerPairs; }
    float GridDataSourceFocusPosition() const override { return m_targetPosition; }
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<std::shared_ptr<GridRow>> m_manufacturerPairs;
    float m_targetPosition = 0;
};

}  // namespace gridlane
