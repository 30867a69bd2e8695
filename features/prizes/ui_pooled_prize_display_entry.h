// The prize displays, in three sizes, that the screens of ladders and events take from a pool.
#pragma once

#include "engine/ui/label.h"
#include "match/prizes/prize_utils.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class LadderPrize;
class UILadderPrizeClaimedAndRemaingPanel;
class UIPrizeDisplay;
class UIPrizeDisplayItemMultiPanel;

class IUIPooledPrizeDisplay {
public:
    virtual ~IUIPooledPrizeDisplay() = default;
    /// With the panel, it also shows how often the rung can still give the prize.
    virtual void Setup(const LadderPrize& prize, int timesWon, bool useClaimedPanel) = 0;
    virtual void Setup(const EventPrizeData& prize) = 0;
    virtual void Destroy() = 0;
    virtual void SetParent(RectTransform& parent) = 0;
    virtual void ClearImages() = 0;
};

class UIPooledPrizeDisplayEntry : public UIElement, public IUIPooledPrizeDisplay {
    DESCRIBE(UIPooledPrizeDisplayEntry, UIElement, m_prizeDisplay, m_claimedAndRemainingPanel)
public:
    void Setup(const LadderPrize& prize, int timesWon, bool useClaimedPanel) override;
    void Setup(const EventPrizeData& prize) override;
    void Destroy() override { Owner().Destroy(); }
    void SetParent(RectTransform& parent) override;
    void ClearImages() override;

protected:
    void ShowClaimsPanel(bool isShown);

private:
    Ref<UIPrizeDisplay> m_prizeDisplay;
    OptionalRef<UILadderPrizeClaimedAndRemaingPanel> m_claimedAndRemainingPanel;
};

class UIPooledPrizeDisplayEntryLarge : public UIPooledPrizeDisplayEntry {
    DESCRIBE(UIPooledPrizeDisplayEntryLarge, UIPooledPrizeDisplayEntry)
};

/// The largest display, which can also show several items.
class UIPooledPrizeDisplayEntryUltra : public UIPooledPrizeDisplayEntry {
    DESCRIBE(UIPooledPrizeDisplayEntryUltra, UIPooledPrizeDisplayEntry, m_fullCardDisplayRoot, m_multiPanelRoot,
             m_multiPanel)
public:
    using UIPooledPrizeDisplayEntry::Setup;
    void Setup(const EventPrizeData& prize) override;
    void Setup(const EventPrizes& items);
    void ClearImages() override;

private:
    Ref<SceneObject> m_fullCardDisplayRoot, m_multiPanelRoot;
    Ref<UIPrizeDisplayItemMultiPanel> m_multiPanel;
};

}  // namespace gridlane
