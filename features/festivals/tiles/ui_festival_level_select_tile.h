// The tile of a match in a festival: its races, its requirements, its prizes and its price.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/race_types.h"
#include "engine/animation/animator.h"
#include "engine/ui/control.h"
#include "features/campaign/matches/ui_match_eligibility.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

class UIFestivalLevelSelectTile;

class IUIFestivalLevelSelectTileController : public Object {
public:
    virtual void RefreshUI(UIFestivalLevelSelectTile& tile) = 0;
    virtual void OnButtonClicked() = 0;
    virtual void OnFirstPrizeButtonClick() = 0;
    virtual void OnSecondPrizeButtonClick(size_t prizeIndex) = 0;
};

/// The picture of a car or a pack. A car is shown with its rating and the colour of its tier.
class UIFestivalLevelSelectTilePrize : public UIElement {
    DESCRIBE(UIFestivalLevelSelectTilePrize, UIElement, m_image, m_cardPreview, m_ratingLabel, m_tierImage, OnClicked)
public:
    std::function<void()> Clicked;

    void OnClicked() { Clicked(); }
    void SetImage(const std::string& path) { m_image->Setup(path, ScreenImageFlags::Panel); }
    void SetActiveCarDisplayObjects(bool isShown) { UIUtils::SetGameObjectActive(m_cardPreview, isShown); }
    void SetCardInfo(const CardData& car);
    void Clear() { m_image->Clear(); }

private:
    Ref<UILoadedImage> m_image;
    Ref<SceneObject> m_cardPreview;
    Ref<Label> m_ratingLabel;
    Ref<Image> m_tierImage;
};

/// The prize for the first win.
class UIFestivalLevelSelectTileFirstPrize : public UIFestivalLevelSelectTilePrize {
    DESCRIBE(UIFestivalLevelSelectTileFirstPrize, UIFestivalLevelSelectTilePrize, m_tickImage, m_nameLabel)
public:
    void SetHasBeenCollected(bool isCollected) { UIUtils::SetGameObjectActive(m_tickImage, isCollected); }
    void SetName(const std::string& name) { UIUtils::SetText(m_nameLabel, name); }

private:
    Ref<SceneObject> m_tickImage;
    Ref<Label> m_nameLabel;
};

/// A prize that later wins may bring.
class UIFestivalLevelSelectTileSecondPrize : public UIFestivalLevelSelectTilePrize {
    DESCRIBE(UIFestivalLevelSelectTileSecondPrize, UIFestivalLevelSelectTilePrize, m_chanceLabel)
public:
    void SetChance(int percent);

private:
    Ref<Label> m_chanceLabel;
};

class UIFestivalLevelSelectTile : public UIElement {
    DESCRIBE(UIFestivalLevelSelectTile, UIElement, m_firstPrize, m_secondPrizes, m_button, m_matchImage,
             m_starsIndicator, m_indexLabel, m_surfaceLabel, m_festivalCost, m_weatherIcon, m_weatherOverlay,
             m_isEligibleImage, m_uIMatchEligbilities, m_lockedObject, m_playObject, OnClicked)
public:
    void Refresh(IUIFestivalLevelSelectTileController& controller);
    /// Frees the pictures.
    void Clear();
    void OnClicked();

    UIFestivalLevelSelectTileFirstPrize& UIFirstPrizeTile() const { return *m_firstPrize; }
    const std::vector<Ref<UIFestivalLevelSelectTileSecondPrize>>& UISecondPrizeTiles() const { return m_secondPrizes; }
    /// Two for the requirements, and one for the limit of the hand.
    const std::vector<Ref<UIMatchEligibility>>& UIMatchEligibilitiesList() const { return m_uIMatchEligbilities; }

    void LoadMatchImage(const std::string& path, const std::string& fallback);
    void SetMatchNumber(int number) { UIUtils::SetText(m_indexLabel, number); }
    void SetStarsIndicator(int stars);
    void SetCost(int passes) { UIUtils::SetText(m_festivalCost, passes); }
    /// Only the match that the player has to win next has a bright button.
    void SetHasUnlocked(bool isUnlocked, bool isWon);
    void SetSurfaceLabelText(const std::string& text) { UIUtils::SetText(m_surfaceLabel, text); }
    void SetIsEligible(bool isEligible) { UIUtils::SetGameObjectActive(m_isEligibleImage, isEligible); }
    void SetWeather(WeatherType weather);

private:
    Ref<UIFestivalLevelSelectTileFirstPrize> m_firstPrize;
    std::vector<Ref<UIFestivalLevelSelectTileSecondPrize>> m_secondPrizes;
    Ref<Button> m_button;
    Ref<UILoadedImage> m_matchImage;
    Ref<Animator> m_starsIndicator;
    Ref<Label> m_indexLabel;
    Ref<Label> m_surfaceLabel;
    Ref<Label> m_festivalCost;
    Ref<Image> m_weatherIcon;
    Ref<Image> m_weatherOverlay;
    Ref<Image> m_isEligibleImage;
    std::vector<Ref<UIMatchEligibility>> m_uIMatchEligbilities;
    Ref<SceneObject> m_lockedObject;
    Ref<Image> m_playObject;
    Ref<IUIFestivalLevelSelectTileController> m_controller;
};

}  // namespace gridlane
