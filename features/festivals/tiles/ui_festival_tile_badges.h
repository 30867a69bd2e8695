// The badges on a festival's tiles: the lock and the progress.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_controllers.h"
#include "ui/framework/ui_element.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

/// Shows what the player still lacks: stars, with the number needed, a level, or passes.
class UIFestivalTileLock : public UIElement {
    DESCRIBE(UIFestivalTileLock, UIElement, m_lockTextNumerator, m_lockTextDenominator, m_renownLock, m_starsLock,
             m_levelLock)
public:
    void OnRefreshContent(const Param& parameter) override;
    void SetText(int numerator, int denominator);
    void SetText(int count);
    void SetStarLock(bool isShown) { UIUtils::SetGameObjectActive(m_starsLock, isShown); }
    void SetRenownLock(bool isShown) { UIUtils::SetGameObjectActive(m_renownLock, isShown); }
    void SetLevelLock(bool isShown) { UIUtils::SetGameObjectActive(m_levelLock, isShown); }
    void SetActive(bool isShown) { Owner().SetActive(isShown); }

private:
    Ref<Label> m_lockTextNumerator;
    OptionalRef<Label> m_lockTextDenominator;
    OptionalRef<SceneObject> m_renownLock;  // the icon for passes
    OptionalRef<SceneObject> m_starsLock;
    OptionalRef<SceneObject> m_levelLock;
};

class UIFestivalAreaBossTileLock : public UIFestivalTileLock {
    DESCRIBE(UIFestivalAreaBossTileLock, UIFestivalTileLock)
public:
    void SetAreasCompletedText(int completed, int total) { SetText(completed, total); }
};

/// A bar that shows the player's stars. When all are won, an icon takes its place.
class UIFestivalTileProgression : public UIElement {
    DESCRIBE(UIFestivalTileProgression, UIElement, m_progressionBG, m_progressionText, m_progressionBarImage,
             m_isCompletedObject)
public:
    /// 0 only if the player has no star at all, and 100 only if they have all.
    static int Percentage(int playerStars, int maxStars);

    void OnRefreshContent(const Param& parameter) override;
    void SetProgress(int playerStars, int maxStars);

private:
    Ref<SceneObject> m_progressionBG;  // contains the text and the bar
    Ref<Label> m_progressionText;
    Ref<Image> m_progressionBarImage;
    Ref<SceneObject> m_isCompletedObject;
};

/// Shows whether the player has completed one of the areas before the boss.
class UIFestivalAreaBossTileProgressionBadge : public UIElement {
    DESCRIBE(UIFestivalAreaBossTileProgressionBadge, UIElement, m_areaCompletedImage, m_areaNotCompletedImage)
public:
    void SetIsCompleted(bool isCompleted);

private:
    Ref<Image> m_areaCompletedImage;
    Ref<Image> m_areaNotCompletedImage;
};

class UIFestivalAreaBossTileProgression : public UIFestivalTileProgression {
    DESCRIBE(UIFestivalAreaBossTileProgression, UIFestivalTileProgression, m_progressionBadges, m_lock)
public:
    void SetAreasCompleted(int completed, int total);

private:
    std::vector<Ref<UIFestivalAreaBossTileProgressionBadge>> m_progressionBadges;
    Ref<UIFestivalAreaBossTileLock> m_lock;
};

}  // namespace gridlane
