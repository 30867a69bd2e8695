// One tier in an event's table of prizes: its places, its prizes, and what the player still lacks for it.
#pragma once

#include "engine/animation/animator.h"
#include "engine/ui/image.h"
#include "features/prizes/prize_display_pool_manager.h"
#include "match/prizes/tiered_event_prize_data.h"

namespace gridlane {

class UIEventMatchPrize;
class UIPrizeDisplay;

/// Cars and packs are shown side by side as cards, which come from a pool. Amounts and items follow. A tier that
/// doesn't concern the player yet is a narrow strip, too low for cards, so it names them beside a small picture.
class UIEventMatchTierFullEntry : public UIElement {
    DESCRIBE(UIEventMatchTierFullEntry, UIElement, m_tierNameLabel, m_tierRequirementLabel, m_tierColourImages,
             m_tierFxImage, m_yourRankObjects, m_headerLockedPanel, m_ticketsToUnlockText, m_largePrizePanel,
             m_foldedCards, m_smallPrizes, m_animator)
public:
    /// `tierIndex` counts from 0.
    void Setup(int tierIndex, PositionRange places, EventPrizes prizes,
               const std::shared_ptr<PrizeDisplayPoolManager>& prizeDisplays);
    /// Returns the cards to the pool.
    void Clear();

    PositionRange Places() const { return m_places; }
    /// If `places` is empty, the tier is for everybody else.
    void SetTierRequirementLabel(PositionRange places);
    /// Shows the percentage in place of the tier's name.
    void SetTierRequirementPercentage(float percentage);
    /// The tier is locked while the player lacks tickets.
    void SetMinTicketsStatus(int ticketsMissing);
    void SetLocked(bool isLocked);
    void SetPlayersRank(bool isPlayers);
    void SetLarge(bool isLarge) { m_animator->Play(isLarge ? "Large" : "Strip"); }

private:
    void PopulatePrizes(EventPrizes prizes);

    Ref<Label> m_tierNameLabel, m_tierRequirementLabel, m_ticketsToUnlockText;
    std::vector<Ref<Graphic>> m_tierColourImages;
    Ref<Image> m_tierFxImage;
    std::vector<Ref<SceneObject>> m_yourRankObjects;
    Ref<SceneObject> m_headerLockedPanel;
    Ref<RectTransform> m_largePrizePanel;
    std::vector<Ref<UIPrizeDisplay>> m_foldedCards;  // the cars and packs as the strip shows them
    std::vector<Ref<UIEventMatchPrize>> m_smallPrizes;
    Ref<Animator> m_animator;

    int m_tierIndex = 0;
    PositionRange m_places;
    std::shared_ptr<PrizeDisplayPoolManager> m_prizeDisplayPoolManager;
    std::vector<Ref<UIPooledPrizeDisplayEntry>> m_panels;
};

}  // namespace gridlane
