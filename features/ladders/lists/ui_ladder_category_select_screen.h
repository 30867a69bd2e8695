// The screen on which the player chooses a category of ladders.
#pragma once

#include "contracts/ui/i_card_showcase.h"
#include "engine/ui/control.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"
#include "ui/lists/ui_generic_grid.h"

namespace gridlane {

// Must stay a declaration: ladder_tile_controllers.h includes this header, so including it back
// would make a circle.
class LadderCategorySelectTileController;
class UIDotNotificationsElement;
class UILoadedImage;

/// Its parameter must be an IUIScreenController for this screen. It fills the screen and the grid.
class UILadderCategorySelectScreen : public ScreenBase, public ICardShowcase {
    // DESCRIBE names ScreenBase alone; ICardShowcase is a second base that gets no override here.
    DESCRIBE(UILadderCategorySelectScreen, ScreenBase)
public:
    void OnRefreshContent(const Param& parameter) override;
};

// Shows what LadderCategorySelectTileController sets. Unlike the tile of a ladder, it works with
// that concrete class and not with an interface.
class UILadderCategorySelectTile : public UIElement {
    DESCRIBE(UILadderCategorySelectTile, UIElement, m_timerText, m_nameText, m_descriptionText, m_tileButton,
             m_backgroundImage, m_notificationElement, OnButtonClick)
public:
    // Empty when all ladders of the category are over.
    void SetTimerText(const std::string& text) { m_timerText->SetText(text); }
    void SetNameText(const std::string& text) { m_nameText->SetText(text); }
    void SetDescription(const std::string& text) { m_descriptionText->SetText(text); }
    // Off when the category has no running or coming ladder.
    void SetActiveButton(bool isActive) { m_tileButton->SetInteractable(isActive); }
    void SetBackgroundImage(const std::string& imageName);
    void SetRedDotValue(int value);

    void OnButtonClick();
    void OnRefreshContent(const Param& parameter) override;

protected:
    // Passes the frame to the controller, which renews the timer, the button and the dot.
    void UpdateCallback() override;

private:
    Ref<Label> m_timerText, m_nameText, m_descriptionText;
    Ref<Button> m_tileButton;
    Ref<UILoadedImage> m_backgroundImage;
    Ref<UIDotNotificationsElement> m_notificationElement;
    // Shared, so the controller lives at least as long as the tile uses it. Null until the first
    // refresh that brings one.
    std::shared_ptr<LadderCategorySelectTileController> m_tileController;
};

class UILadderCategorySelectGrid : public UIGenericGrid<UILadderCategorySelectTile> {
    DESCRIBE(UILadderCategorySelectGrid, UIPooledScroller)
};

// As in the grid, DESCRIBE names the base behind the template, and m_tile is inherited.
class UILadderCategorySelectGridEntry : public UIGenericGridEntry<UILadderCategorySelectTile> {
    DESCRIBE(UILadderCategorySelectGridEntry, UIGridEntry, m_tile)
};

}  // namespace gridlane
