// The gallery, which shows every car of the game, sorted by maker.
#pragma once

#include "contracts/ui/i_card_showcase.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class CardManufacturerData;
class UICard;
class UIManufacturer;
class UIManufacturerCardGrid;
class UIManufacturerGrid;

/// The list of makers. When the player comes back from one of them, the list is where it was.
class UIPickManufacturerScreen : public ScreenBase {
    DESCRIBE(UIPickManufacturerScreen, ScreenBase, m_manufacturerGrid)

public:
    void OnRefreshContent(const Param& parameter) override;
    bool ReadyForTransitionIn() const override;
    void OnWillTransitionIn() override;

private:
    void OnManufacturerSelected(UIManufacturer& maker);

    Ref<UIManufacturerGrid> m_manufacturerGrid;
    float m_lastPosition = 0;
};

/// The cars of one maker. Shown with the CardManufacturerData.
class UIManufacturerCardScreen : public ScreenBase, public ICardShowcase {
    DESCRIBE(UIManufacturerCardScreen, ScreenBase, m_manufacturerCardGrid)

public:
    const CardManufacturerData* CardManufacturer() const { return m_cardManufacturer; }

    void OnRefreshContent(const Param& parameter) override;
    bool ReadyForTransitionIn() const override;
    void OnWillTransitionIn() override;

private:
    void OnCardSelected(UICard& face);

    Ref<UIManufacturerCardGrid> m_manufacturerCardGrid;
    const CardManufacturerData* m_cardManufacturer = nullptr;
};

}  // namespace gridlane
