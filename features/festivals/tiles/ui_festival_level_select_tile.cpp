/*
 * Draws the tile of a festival match and passes its taps to a controller. Refresh connects the
 * prizes and the tile itself to one controller, then lets that controller fill in the tile through
 * the setters. Clear stops a running load and frees the pictures, but keeps the controller and the
 * click handlers until the next Refresh replaces them.
 */
#include "features/festivals/tiles/ui_festival_level_select_tile.h"

#include "cards/card_data.h"
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "engine/view/look.h"
#include "features/campaign/matches/weather_sprites.h"
#include "features/festivals/progress/festival_player_data.h"
#include "platform/haptics.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(UIFestivalLevelSelectTilePrize)
DESCRIBED(UIFestivalLevelSelectTileFirstPrize)
DESCRIBED(UIFestivalLevelSelectTileSecondPrize)
DESCRIBED(UIFestivalLevelSelectTile)

void UIFestivalLevelSelectTilePrize::SetCardInfo(const CardData& car) {
    SetImage(car.GetCardThumbnailPath());
    // SetImage alone leaves the car's preview object as it was, so it is switched on here.
    SetActiveCarDisplayObjects(true);
    UIUtils::SetText(m_ratingLabel, car.HandRating());
    UIUtils::SetColour(m_tierImage, UIUtils::GetTierColour(car.Tier()));
}

void UIFestivalLevelSelectTileSecondPrize::SetChance(int percent) {
    UIUtils::SetText(m_chanceLabel, Localisation::LocaliseFormat("PERCENT", percent));
}

void UIFestivalLevelSelectTile::Refresh(IUIFestivalLevelSelectTileController& controller) {
    m_controller = controller;
    // A prize calls Clicked without testing it, and an empty std::function throws, so the handlers
    // are set before the controller draws the tile.
    m_firstPrize->Clicked = WhileAlive(&controller, &IUIFestivalLevelSelectTileController::OnFirstPrizeButtonClick);
    for (size_t slot = 0; slot < m_secondPrizes.size(); ++slot) {
        // Each handler captures its own copy of slot, so the third prize still reports index 2
        // after the loop has ended.
        m_secondPrizes[slot]->Clicked =
            WhileAlive(&controller, [&controller, slot] { controller.OnSecondPrizeButtonClick(slot); });
    }
    controller.RefreshUI(*this);
}

void UIFestivalLevelSelectTile::Clear() {
    // A load that is still running could otherwise put its picture back after the clear.
    StopAllRoutines();
    m_matchImage->Clear();
    m_firstPrize->Clear();
    for (const auto& prize : m_secondPrizes) {
        prize->Clear();
    }
}

void UIFestivalLevelSelectTile::OnClicked() {
    if (m_controller) {
        Haptics::Play(HapticFeedback::LightImpact);
        m_controller->OnButtonClicked();
    }
}

void UIFestivalLevelSelectTile::LoadMatchImage(const std::string& path, const std::string& fallback) {
    // Stops an earlier load, so that a slow one cannot overwrite the picture asked for last. It
    // stops the tile's other routines as well.
    StopAllRoutines();
    StartRoutine(UIUtils::LoadImageAsync(m_matchImage, path, fallback));
}

void UIFestivalLevelSelectTile::SetStarsIndicator(int stars) {
    // A count of 2 plays "Stars2". A count outside the range leaves the indicator as it was.
    if (stars >= 0 && stars <= FestivalMatchPlayerData::kMaxStars) {
        m_starsIndicator->Play(Format("Stars{0}", stars));
    }
}

void UIFestivalLevelSelectTile::SetHasUnlocked(bool isUnlocked, bool isWon) {
    UIUtils::SetButtonInteractable(m_button, isUnlocked);
    UIUtils::SetGameObjectActive(m_lockedObject, !isUnlocked);
    // Being locked comes first: a locked match gets kRaised even if isWon is true. An open one
    // gets kLine when won and kAccent when not.
    UIUtils::SetColour(m_playObject, !isUnlocked ? Look::kRaised : isWon ? Look::kLine : Look::kAccent);
    for (const Ref<Label>& label : m_playObject->Owner().FindAllBelow<Label>(Inactive::Include)) {
        UIUtils::SetTextColour(label, isUnlocked ? Look::kText : Look::kDisabled);
    }
    m_matchImage->SetMaterialFloatPropertyAsInstance(ValueId("_EffectAmount"), isUnlocked ? 0 : 1);
}

void UIFestivalLevelSelectTile::SetWeather(WeatherType weather) {
    ShowWeather(weather, m_weatherIcon, m_weatherOverlay);
}

}  // namespace gridlane
