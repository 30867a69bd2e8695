// The top of the achievements screen: the points of a track, as a number and as a bar with the prizes along it.
#pragma once

#include "features/progression/achievements/screen/ui_achievements_timeline_stage.h"
#include "platform/assets/prefab_pool.h"
#include "ui/framework/ui_controllers.h"
#include "ui/widgets/numbers/ui_animated_number.h"
#include "ui/widgets/numbers/ui_animated_progress_bar.h"

namespace gridlane {

class IVFXProvider;
class UIAchievementsTile;

class UIAchievementsTimeline : public UIElement {
    DESCRIBE(UIAchievementsTimeline, UIElement, m_stagePrefab, m_usedStagesParent, m_timelineStagesPoolSize,
             m_maxLicensePointsColour, m_pointsSign, m_licensePointsNumerator, m_licensePointsDenominator,
             m_licensePointsGlowImage, m_licensePointsGlowBrightnessAnimationCurve, m_pointsNameText,
             m_animatedProgressBar, m_vfxProvider)
public:
    using Stages = std::vector<Ref<UIAchievementsTimelineStage>>;
    enum class Change { AtOnce, Counted };
    static constexpr const char* kLicensePointsVFXName = "LicensePointsFX";

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;
    void OnHasTransitionedOut() override;

    void SetPointsNameText(const std::string& text) { m_pointsNameText->SetText(text); }
    /// A change that is counted up starts late, when the points that fly to the counter have arrived.
    void SetProgress(AchievementsTrackType trackType, int current, int max, Change change);
    /// Replaces the stages that are there. They divide the length of the bar evenly.
    const Stages& CreateStages(size_t count);
    void FreeStages();
    const Stages& GetStages() const { return m_spawnedTimelineStages; }

private:
    Routine CountTo(int target);
    void ShowCount(float share, float glow);
    void OnPrizeClaimed(UIAchievementsTile& claimed);

    std::shared_ptr<ObjectTemplate> m_stagePrefab;
    Ref<SceneObject> m_usedStagesParent;  // as wide as the bar
    int m_timelineStagesPoolSize = 5;
    Color m_maxLicensePointsColour;
    Ref<UIAnimatedNumber> m_licensePointsNumerator;
    Ref<Label> m_pointsSign, m_licensePointsDenominator, m_pointsNameText;
    Ref<Image> m_licensePointsGlowImage;
    Curve m_licensePointsGlowBrightnessAnimationCurve;
    Ref<UIAnimatedProgressBar> m_animatedProgressBar;
    Use<IVFXProvider> m_vfxProvider;

    Use<IUIElementControllerTransition<UIAchievementsTimeline>> m_controller;
    std::optional<PrefabPool<UIAchievementsTimelineStage>> m_timelineStagesPool;
    Stages m_spawnedTimelineStages;
};

}  // namespace gridlane
