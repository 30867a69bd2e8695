// The tile of one ladder, which is running, locked or coming soon.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

class UIChallengeSelectTile;
// Held through Ref here, so declarations are enough. An inline method that calls into one of these
// would need its full header.
class UIColouriser;
class UIDotNotificationsElement;
class UILoadedImage;

/// Knows the ladder. The tile only shows what this tells it.
class IChallengeSelectTileController : public IUIElementController<UIChallengeSelectTile> {
public:
    /// Called in every frame, to update the times and the dot.
    virtual void UpdateUI(UIChallengeSelectTile& tile) = 0;
    // Reached through the tile's own OnButtonClick, which first checks that there is a controller.
    virtual void OnButtonClick(UIChallengeSelectTile& tile) = 0;
};

// Has two panels, running and coming soon, each with its own title, timer and image. The locked
// panel is switched apart from them, so it can be combined with either.
class UIChallengeSelectTile : public UIElement {
    DESCRIBE(UIChallengeSelectTile, UIElement, m_uIColouriser, m_runningPanel, m_runningBGImage, m_nameText,
             m_timerText, m_tileButton, m_newNotificationPanel, m_notificationElement, m_starsObject, m_silverStar,
             m_finishedStar, m_playerStarsCountText, m_ladderTotalStarsCountText, m_comingSoonPanel,
             m_comingSoonBGImage, m_comingSoonTitleText, m_comingSoonTimerText, m_lockedPanel, OnButtonClick)
public:
    /// True if the ladder is running, false if it is coming soon.
    void SetUIElementsToIsRunningMode(bool isRunning);
    // Fills the titles of both panels.
    void SetNameTexts(const std::string& name);
    void SetTimeTexts(const std::string& time);
    void SetLockedPanelActive(bool isActive) { m_lockedPanel->SetActive(isActive); }
    // SetUIElementsToIsRunningMode sets this too, as it does the new badge and the dot, so an
    // earlier call is overwritten.
    void SetStarsAndScoreActive(bool isActive) { m_starsObject->SetActive(isActive); }
    void SetNewNotificationActive(bool isActive) { m_newNotificationPanel->SetActive(isActive); }
    // Follows from SetUIElementsToIsRunningMode, which keeps it the opposite of the running panel.
    void SetComingSoonPanelStateActive(bool isActive) { m_comingSoonPanel->SetActive(isActive); }
    void SetActiveButton(bool isActive) { m_tileButton->SetInteractable(isActive); }
    void SetRunningBGImage(const std::string& imageName);
    void SetComingSoonBGImage(const std::string& imageName);
    // Switches the object that owns the tile, not one of its panels.
    void SetActive(bool isActive) { Owner().SetActive(isActive); }
    void EnableRedDotUsage(bool isEnabled);
    void SetRedDotValue(int value);
    // True when all stars of the ladder are won.
    void SetStars(bool isFinished);
    // Takes the plain numbers; the slash before the total is added inside.
    void SetStarsCount(int playerStarsCount, int ladderTotalStarsCount);
    void SetPanelBackgroundColor(const Color& colour);

    void OnButtonClick();
    void OnRefreshContent(const Param& parameter) override;

protected:
    void UpdateCallback() override;

private:
    Ref<UIColouriser> m_uIColouriser;
    Ref<SceneObject> m_runningPanel, m_comingSoonPanel, m_lockedPanel, m_newNotificationPanel;
    Ref<UILoadedImage> m_runningBGImage, m_comingSoonBGImage;
    Ref<Label> m_nameText, m_timerText, m_comingSoonTitleText, m_comingSoonTimerText;
    Ref<Button> m_tileButton;
    Ref<UIDotNotificationsElement> m_notificationElement;
    Ref<SceneObject> m_starsObject, m_silverStar, m_finishedStar;
    Ref<Label> m_playerStarsCountText, m_ladderTotalStarsCountText;
    // Set by OnRefreshContent and kept until a refresh brings another controller. Null before the
    // first one, so check it before use.
    Use<IChallengeSelectTileController> m_tileController;
};

// DESCRIBE names UIPooledScroller here, not the direct base, which is a template.
class UIChallengeSelectGrid : public UIGenericGrid<UIChallengeSelectTile> {
    DESCRIBE(UIChallengeSelectGrid, UIPooledScroller)
};

// m_tile is inherited from the entry template, but is listed here, with the concrete class.
class UIChallengeSelectGridEntry : public UIGenericGridEntry<UIChallengeSelectTile> {
    DESCRIBE(UIChallengeSelectGridEntry, UIGridEntry, m_tile)
};

}  // namespace gridlane
