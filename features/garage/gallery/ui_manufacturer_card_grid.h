// All cars of one maker, in columns of three. Cars that the player doesn't have are grey.
#pragma once

#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "foundation/injectable.h"
#include "ui/lists/ui_grid_entry.h"
#include "ui/lists/ui_pooled_scroller.h"

namespace gridlane {

class IPlayerDeckService;
class UICard;
class UILoadedImage;

/// One car, shown as a stock card.
class UIManufacturerCard : public UIElement {
    DESCRIBE(UIManufacturerCard, UIElement, m_blocker, m_card)

public:
    virtual void Setup(const gridlane::CardData& cardData, bool isGreyedOut);
    virtual void Clear();
    const gridlane::CardData* CardData() const { return m_cardData; }

private:
    Ref<Image> m_blocker;
    Ref<UICard> m_card;
    const gridlane::CardData* m_cardData = nullptr;
};

class UIManufacturerCardGridEntry : public UIGridEntry, public IInjectable {
    DESCRIBE(UIManufacturerCardGridEntry, UIGridEntry, m_cardPanelCards, m_playerDeck)

public:
    const std::vector<Ref<UIManufacturerCard>>& CardPanelCards() const { return m_cardPanelCards; }

    void IsOnscreenCallback() override;
    void IsOffscreenCallback() override;

private:
    std::vector<Ref<UIManufacturerCard>> m_cardPanelCards;
    Use<IPlayerDeckService> m_playerDeck;
};

/// Refresh it with the CardManufacturerData.
class UIManufacturerCardGrid : public UIPooledScroller {
    DESCRIBE(UIManufacturerCardGrid, UIPooledScroller)

public:
    GridItems GridDataSource() const override { return m_manufacturerCardTriples; }
    void OnRefreshContent(const Param& parameter) override;

private:
    std::vector<std::shared_ptr<GridRow>> m_manufacturerCardTriples;
};

/// Shown beside that grid, and refreshed with the same data: the maker, and the share of its cars that the player has.
class UIManufacturerCardProgress : public UIElement, public IInjectable {
    DESCRIBE(UIManufacturerCardProgress, UIElement, m_logo, m_nameLabel, m_progressLabel, m_progressBarFill,
             m_playerDeck)

public:
    void OnRefreshContent(const Param& parameter) override;

private:
    Ref<UILoadedImage> m_logo;
    Ref<Label> m_nameLabel;
    Ref<Label> m_progressLabel;
    Ref<Image> m_progressBarFill;
    Use<IPlayerDeckService> m_playerDeck;
};

}  // namespace gridlane
