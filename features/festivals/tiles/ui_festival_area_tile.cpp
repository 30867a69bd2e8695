/*
 * Connects each tile to the controller it accepts, which fills the tile in at once through
 * RefreshUI and receives its later taps, while a tap on a tile without a controller does nothing.
 */
#include "features/festivals/tiles/ui_festival_area_tile.h"

#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIFestivalAreaTileBase)
DESCRIBED(UIFestivalAreaTilePrizeDisplay)
DESCRIBED(UIFestivalAreaTile)
DESCRIBED(UIFestivalAreaBossTile)

void UIFestivalAreaTileBase::SetNameWithLocKey(const std::string& key) {
    SetName(Localisation::Localise(key));
}

void UIFestivalAreaTilePrizeDisplay::SetPrizeImage(const std::string& path, float alpha) {
    m_prizeImage->Setup(path, ScreenImageFlags::Panel);
    // An empty path forces the alpha to 0 whatever the caller passes, so the frame goes together
    // with the picture.
    m_group->SetAlpha(path.empty() ? 0 : alpha);
}

void UIFestivalAreaTile::AcceptController(IUIFestivalAreaTileController& controller) {
    m_controller = controller;
    controller.RefreshUI(*this, *m_tileProgression);
}

void UIFestivalAreaTile::OnClicked() {
    if (m_controller) {
        m_controller->OnButtonClick();
    }
}

void UIFestivalAreaBossTile::AcceptController(IUIFestivalAreaBossTileController& controller) {
    m_controller = controller;
    controller.RefreshUI(*this, *m_progression);
}

void UIFestivalAreaBossTile::OnClicked() {
    if (m_controller) {
        m_controller->OnButtonClick();
    }
}

void UIFestivalAreaBossTile::GreyOutBossImage(bool isLocked) {
    // Each call writes 1 or 0, so an opened boss needs a call with false to lose the effect.
    m_bossImageLoader->SetMaterialFloatPropertyAsInstance(ValueId("_EffectAmount"), isLocked ? 1 : 0);
}

}  // namespace gridlane
