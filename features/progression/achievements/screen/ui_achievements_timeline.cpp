/*
 * Drives the points counter, the progress bar and the stages along it. A refresh that carries a
 * controller stores it and lets it fill the element at once; the same controller is told when the
 * element has transitioned out. SetProgress either sets the number and the bar immediately or
 * starts CountTo, which moves the number frame by frame while the bar runs its own animation. Both
 * ways end in ShowCount, which sets number and glow together. Stages come from a pool that the
 * first CreateStages makes, and go back to it in FreeStages.
 */
#include "features/progression/achievements/screen/ui_achievements_timeline.h"

#include "contracts/ui/i_vfx_provider.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/program/clock.h"
#include "features/progression/achievements/achievements_utils.h"
#include "features/progression/achievements/screen/ui_achievements_tile.h"
#include "foundation/log/debug_utils.h"
#include "foundation/text/local_text.h"
#include "ui/framework/screen_vfx.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIAchievementsTimeline)

namespace {

// These three are in seconds.
constexpr float kCounterDelay = 1.2f;
constexpr float kBarDelay = 1.5f;
// The count lasts longer the more points there are: 50 new points take 50 * 0.02 = 1 second.
constexpr float kTimeForAPoint = 0.02f;

}  // namespace

void UIAchievementsTimeline::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIElementControllerTransition<UIAchievementsTimeline>>()) {
        m_controller = controller;
        controller->RefreshUI(*this);
    }
}

void UIAchievementsTimeline::OnHasTransitionedIn() {
    UIElement::OnHasTransitionedIn();
    Listen({UIEventCode::Achievements_OnPrizeClaimed}, &UIAchievementsTimeline::OnPrizeClaimed);
}

void UIAchievementsTimeline::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    if (m_controller) {
        m_controller->HasTransitionedOut(*this);
    }
}

// ---- The points

void UIAchievementsTimeline::SetProgress(AchievementsTrackType trackType, int current, int max, Change change) {
    if (max == 0) {
        return DebugUtils::LogError(this,
                                    "max cannot be 0. The timeline won't update. Please make sure that max isn't 0");
    }
    m_pointsSign->SetText(AchievementsUtils::GetIconRepresentation(trackType));
    m_licensePointsDenominator->SetText(
        LocalText::Format("<color={0}>/{1}</color>", ToHex(m_maxLicensePointsColour.ToBytes()), max));
    // An earlier count may still be running, and would go on writing its own values over the ones
    // set below.
    StopAllRoutines();
    auto points = static_cast<float>(current);
    auto filled = static_cast<float>(std::min(current, max));  // goals give more points than the last prize needs
    // Only a rise is counted. An equal or lower value is set at once, which also keeps the
    // duration in CountTo above zero, so that it can be divided by.
    if (change == Change::Counted && points > m_licensePointsNumerator->CurrentValue()) {
        StartRoutine(CountTo(current));
        m_animatedProgressBar->AnimateProgressBar(filled, static_cast<float>(max), kBarDelay);
    } else {
        m_licensePointsNumerator->SetStartEnd(points, points);
        ShowCount(1, 0);
        m_animatedProgressBar->SetupProgressBar(filled, static_cast<float>(max));
    }
}

Routine UIAchievementsTimeline::CountTo(int target) {
    // Starts from the number on display, so a count that was cut short continues from where it
    // stopped.
    float start = m_licensePointsNumerator->CurrentValue();
    float duration = (static_cast<float>(target) - start) * kTimeForAPoint;
    AWAIT(Seconds(kCounterDelay));
    m_licensePointsNumerator->SetStartEnd(start, static_cast<float>(target));
    for (float time = 0; time <= duration; time += Clock::FrameTime()) {
        ShowCount(time / duration, m_licensePointsGlowBrightnessAnimationCurve.At(time / duration));
        AWAIT(NextFrame);
    }
    // Frame times seldom add up to the exact duration, so the loop can end short of 1. This puts
    // the number on the target and turns the glow off.
    ShowCount(1, 0);
}

void UIAchievementsTimeline::ShowCount(float share, float glow) {
    m_licensePointsNumerator->SetLerpValue(share);
    UIUtils::SetImageAlpha(m_licensePointsGlowImage, glow);
}

void UIAchievementsTimeline::OnPrizeClaimed(UIAchievementsTile& claimed) {
    if (m_vfxProvider) {
        m_vfxProvider->GetScreenVFX()->SpawnVFXAtPos(kLicensePointsVFXName, claimed.PrizeRootPosition(),
                                                     m_licensePointsDenominator->Owner().GetTransform().Position());
    }
}

// ---- The stages

const UIAchievementsTimeline::Stages& UIAchievementsTimeline::CreateStages(size_t count) {
    if (!m_timelineStagesPool) {
        m_timelineStagesPool.emplace(m_stagePrefab, m_timelineStagesPoolSize, true, m_usedStagesParent);
    }
    FreeStages();
    // With four stages each gets 0.25, and the one at index 2 spans 0.5 to 0.75. For a count of 0
    // the loop doesn't run and the share isn't used.
    float share = 1 / static_cast<float>(count);
    for (size_t i = 0; i < count; ++i) {
        SceneObject& stage = m_spawnedTimelineStages.emplace_back(m_timelineStagesPool->Alloc())->Owner();
        float left = static_cast<float>(i) * share;
        stage.GetRect()->SetAnchors({left, 0}, {left + share, 1});
        stage.SetActive(true);
    }
    return m_spawnedTimelineStages;
}

void UIAchievementsTimeline::FreeStages() {
    // Before the first CreateStages there is no pool, but then the list is empty too and the loop
    // body isn't reached.
    for (const Ref<UIAchievementsTimelineStage>& stage : std::exchange(m_spawnedTimelineStages, {})) {
        m_timelineStagesPool->Free(stage);
    }
}

}  // namespace gridlane
