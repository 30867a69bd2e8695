// One tier of an event's prize table: its places, its prizes, and what still keeps the player out of it.
#pragma once

#include "engine/ui/image.h"
#include "features/prizes/prize_display_pool_manager.h"
#include "match/prizes/tiered_event_prize_data.h"

namespace gridlane {

class UIEventMatchPrize;

/// Cars and packs stand side by side as cards, which it borrows; amounts and items are listed below them.
class UIEventMatchTierFullEntry : public UIElement {
    DESCRIBE(UIEventMatchTierFullEntry, UIElement, m_tierNameLabel, m_tierRequirementLabel, m_tierColourImages,
             m_tierFxImage, m_yourRankObjects, m_headerLockedPanel, m_ticketsToUnlockText, m_largePrizePanel,
             m_smallPrizes)
public:
    /// Tiers are counted from 0 here.
    void Setup(int tierIndex, PositionRange places, EventPrizes prizes,
               const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays);
    /// Gives the cards back.
    void Clear();

    PositionRange Places() const { return m_places; }
    /// A tier without places is for everybody else.
    void SetTierRequirementLabel(PositionRange places);
    /// In place of its name.
    void SetTierRequirementPercentage(float percentage);
    /// Locked while tickets are missing.
    void SetMinTicketsStatus(int ticketsMissing);
    void SetLocked(bool isLocked);
    void SetPlayersRank(bool isPlayers);

private:
    void PopulatePrizes(EventPrizes prizes);

    Ref<Label> m_tierNameLabel, m_tierRequirementLabel, m_ticketsToUnlockText;
    std::vector<Ref<Graphic>> m_tierColourImages;
    Ref<Image> m_tierFxImage;
    std::vector<Ref<SceneObject>> m_yourRankObjects;
    Ref<SceneObject> m_headerLockedPanel;
    Ref<RectTransform> m_largePrizePanel;
    std::vector<Ref<UIEventMatchPrize>> m_smallPrizes;

    int m_tierIndex = 0;
    PositionRange m_places;
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
    std::vector<Ref<UIPooledPrizeDisplayEntry>> m_panels;
};

}  // namespace gridlane
