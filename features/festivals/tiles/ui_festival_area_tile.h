// The tiles of a festival's areas and of its boss.
#pragma once

#include "engine/ui/control.h"
#include "features/festivals/tiles/ui_festival_tile_badges.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

class UIFestivalAreaBossTile;
class UIFestivalAreaTile;

// Fills in a tile when the tile accepts it, and receives the tile's taps from then on. RefreshUI
// gets the progression as an argument of its own, because the tile keeps it private and has no
// getter for it.
class IUIFestivalAreaTileController : public Object {
public:
    virtual void RefreshUI(UIFestivalAreaTile& tile, UIFestivalTileProgression& progression) = 0;
    virtual void OnButtonClick() = 0;
};

// Works like the area tile's controller, but with the progression that also shows the completed
// areas. The tile does not ask IsOpen before it passes on a tap, so OnButtonClick has to deal with
// a closed boss itself.
class IUIFestivalAreaBossTileController : public Object {
public:
    virtual void RefreshUI(UIFestivalAreaBossTile& tile, UIFestivalAreaBossTileProgression& progression) = 0;
    virtual bool IsOpen() const = 0;
    virtual void OnButtonClick() = 0;
};

// Holds what both kinds of tile share, the name and the button. The controller and the click
// handler stay in the derived tiles, since each takes a different type of controller.
class UIFestivalAreaTileBase : public UIElement {
    DESCRIBE(UIFestivalAreaTileBase, UIElement, m_name, m_button)
public:
    void SetName(const std::string& name) { UIUtils::SetText(m_name, name); }
    void SetNameWithLocKey(const std::string& key);
    void SetInteractableButton(bool isInteractable) { UIUtils::SetButtonInteractable(m_button, isInteractable); }

private:
    Ref<Label> m_name;
    Ref<Button> m_button;
};

/// Shows the prize of an area's last match.
class UIFestivalAreaTilePrizeDisplay : public UIElement {
    DESCRIBE(UIFestivalAreaTilePrizeDisplay, UIElement, m_prizeImage, m_group, m_prizeParticlesImage)
public:
    /// An empty path hides the prize.
    void SetPrizeImage(const std::string& path, float alpha);
    // Writes the alpha of the particles image itself, while SetPrizeImage writes that of m_group,
    // so neither call replaces the other's value.
    void SetPrizeParticlesImageAlpha(float alpha) { UIUtils::SetImageAlpha(m_prizeParticlesImage, alpha); }

private:
    Ref<UILoadedImage> m_prizeImage;
    Ref<CanvasGroup> m_group;  // the picture and its frame
    Ref<Image> m_prizeParticlesImage;
};

class UIFestivalAreaTile : public UIFestivalAreaTileBase {
    DESCRIBE(UIFestivalAreaTile, UIFestivalAreaTileBase, m_tileProgression, m_tilePrizeDisplay, m_backgroundImage,
             OnClicked)
public:
    // The controller is stored before it is asked to refresh, so it is already in place while
    // RefreshUI runs.
    void AcceptController(IUIFestivalAreaTileController& controller);
    void OnClicked();
    UIFestivalAreaTilePrizeDisplay& PrizeDisplay() const { return *m_tilePrizeDisplay; }
    void SetBackgroundImage(const std::string& path) { m_backgroundImage->Setup(path, ScreenImageFlags::Panel); }

private:
    Ref<UIFestivalTileProgression> m_tileProgression;
    Ref<UIFestivalAreaTilePrizeDisplay> m_tilePrizeDisplay;
    Ref<UILoadedImage> m_backgroundImage;
    // Empty until AcceptController runs, which is why OnClicked tests it. Accepting another
    // controller replaces it, and taps then go to the new one.
    Ref<IUIFestivalAreaTileController> m_controller;
};

class UIFestivalAreaBossTile : public UIFestivalAreaTileBase {
    DESCRIBE(UIFestivalAreaBossTile, UIFestivalAreaTileBase, m_progression, m_bossImageLoader, OnClicked)
public:
    void AcceptController(IUIFestivalAreaBossTileController& controller);
    void OnClicked();
    void SetBossImage(const std::string& path) { m_bossImageLoader->Setup(path, ScreenImageFlags::Panel); }
    void GreyOutBossImage(bool isLocked);

private:
    Ref<UIFestivalAreaBossTileProgression> m_progression;
    Ref<UILoadedImage> m_bossImageLoader;
    Ref<IUIFestivalAreaBossTileController> m_controller;
};

}  // namespace gridlane
