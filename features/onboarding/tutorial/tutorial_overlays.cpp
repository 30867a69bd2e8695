/*
 * Brings each started story's overlay in front of its screen or popup and takes it away again.
 * Events and callers lead to Show, which records an arrival and starts the Arrive routine; that
 * loads the overlay if needed, waits until the parent has come in and the blur is captured, and
 * ends in TransitionIn. Leaving runs through DropArrivals for overlays on their way and TakeDown
 * for shown ones. A hidden overlay stays loaded for reuse until it is destroyed, and input stays
 * blocked while m_arrivals has entries.
 */
#include "features/onboarding/tutorial/tutorial_overlays.h"

#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/object_template.h"
#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "features/onboarding/tutorial/tutorial_overlay_base.h"
#include "foundation/log/debug_utils.h"
#include "match/engine/match.h"
#include "platform/assets/i_async_resource_loader.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

DESCRIBED(TutorialOverlays)

namespace {

IScreenManager& Screens() {
    return *Game::Find<IScreenManager>();
}

// A null parent is ruled out first, as it would otherwise equal a top popup that is null.
bool IsOnTop(const Ref<ScreenBase>& parent) {
    return parent && (parent.Get() == Screens().TopScreen().Get() || parent.Get() == Screens().TopPopup().Get());
}

/// A screen lists its overlay for the first boss, which is also that of the boss whose location is selected.
TutorialStory StoryOf(const ScreenBase::TutorialOverlay& entry) {
    switch (entry.Story()) {
        case TutorialStory::LocationBossUK1:
            return Game::Match()->GetBossIntroTutorialStoryForSelectedLocation();
        case TutorialStory::LocationBossUK1Beaten:
            return Game::Match()->GetBossBeatenTutorialStoryForSelectedLocation();
        default:
            return entry.Story();
    }
}

/// Empty when the screen has no overlay for that story.
std::string NameOfOverlay(const ScreenBase& screen, TutorialStory story) {
    // The search compares the story that StoryOf yields, but the name is asked for under the story
    // that the entry lists. For example, the intro of another location's boss finds the
    // LocationBossUK1 entry and gets that entry's overlay.
    auto entry = std::ranges::find(screen.TutorialOverlays(), story, &StoryOf);
    return entry == screen.TutorialOverlays().end() ? "" : screen.GetTutorialOverlayNameForStory(entry->Story());
}

// Arrive asks this before it turns the blur on and TakeDown before it turns it off, so both must
// get the same answer for the same parent. Overlays of popups don't use the blur.
bool WantsBlur(const TutorialOverlayBase& overlay, const Ref<ScreenBase>& parent) {
    return overlay.GetBlurType() != BlurType::None && overlay.BlurredBackground() && !parent.As<PopupBase>();
}

}  // namespace

void TutorialOverlays::OnCreated() {
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_IsReadyForOverlays},
                                &TutorialOverlays::OnScreenIsReadyForOverlays);
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionIn},
                                &TutorialOverlays::OnScreenWillTransitionIn);
    m_eventSubscriptions.Listen(this, {UIEventCode::Popup_WillBecomeTopPopup},
                                &TutorialOverlays::OnPopupWillBecomeTopPopup);
    // Popups may skip the transition.
    m_eventSubscriptions.Listen(this, {UIEventCode::Screen_WillTransitionOut, UIEventCode::Popup_Closed},
                                &TutorialOverlays::Leave);
    m_eventSubscriptions.Listen(this, {UIEventCode::ScreenShotBlur_Captured},
                                &TutorialOverlays::OnScreenShotBlurCaptured);
}

Ref<TutorialOverlayBase> TutorialOverlays::ShownFor(const Ref<ScreenBase>& parent) const {
    auto shown = std::ranges::find(m_tutorialOverlays, parent, [](const auto& any) { return any->ParentScreen(); });
    // Hidden overlays have a null parent, so without this check a null argument would find one of
    // them.
    return parent && shown != m_tutorialOverlays.end() ? *shown : nullptr;
}

Ref<TutorialOverlayBase> TutorialOverlays::Loaded(const std::string& name) const {
    // Relies on the instance's object having the name under which its template was loaded.
    auto loaded = std::ranges::find(m_tutorialOverlays, name, [](const auto& any) { return any->Owner().Name(); });
    return loaded == m_tutorialOverlays.end() ? nullptr : *loaded;
}

bool TutorialOverlays::HasShown(TutorialStory story) const {
    return std::ranges::any_of(m_tutorialOverlays, [story](const auto& any) { return any->LastStory() == story; });
}

// ---- Coming

void TutorialOverlays::ShowStartedStory(const Ref<ScreenBase>& parent) {
    if (!parent) {
        return;
    }
    for (const ScreenBase::TutorialOverlay& entry : parent->TutorialOverlays()) {
        if (TutorialStory story = StoryOf(entry); Game::Find<ITutorialManager>()->IsStoryStarted(story)) {
            // The search ends at the first started story, even if Show then turns it down.
            Show(parent, story);
            return;
        }
    }
}

void TutorialOverlays::Show(const Ref<ScreenBase>& parent, TutorialStory story) {
    if (!IsOnTop(parent) || NameOfOverlay(*parent, story).empty()) {
        return;
    }
    Ref<TutorialOverlayBase> shown = ShownFor(parent);
    auto isThatOne = [&](const Arrival& any) { return any.parent == parent && any.story == story; };
    // A repeated request for a story that is shown or on its way is ignored; otherwise Leave below
    // would make it start over.
    if ((shown && shown->ActiveStory() == story) || std::ranges::any_of(m_arrivals, isThatOne)) {
        return;
    }
    // Removes another story's overlay or arrival, so a parent has at most one. This may give input
    // back, so input must be blocked after it, not before.
    Leave(*parent);
    Route(UIEventCode::Screen_EnableInput, false);
    m_arrivals.push_back({parent, story, StartRoutine(Arrive(parent, story))});
    // Comes after the arrival is stored, because the routine ends as soon as there are no
    // arrivals.
    StartRoutine(KeepInputOff(parent));
}

/// Blocks input until the overlay has come. The screen manager allows it again just after the parent has come in, and
/// then a quick tap would skip the story.
Routine TutorialOverlays::KeepInputOff(Ref<ScreenBase> parent) {
    while (IsOneComing()) {
        if (Screens().FocusedScreen() == parent) {
            Route(UIEventCode::Screen_EnableInput, false);
        }
        AWAIT(NextFrame);
        AWAIT(EndOfFrame);
    }
}

Routine TutorialOverlays::Arrive(Ref<ScreenBase> parent, TutorialStory story) {
    // The name is settled before the waits, so selecting another location meanwhile doesn't change
    // which overlay comes.
    std::string name = NameOfOverlay(*parent, story);
    AWAIT(EndOfFrame);  // whoever asked for the overlay may be about to leave the screen
    if (!Loaded(name)) {
        AWAIT(Load(name));
    }
    Ref<TutorialOverlayBase> overlay = Loaded(name);
    // Also ends when the parent is no longer on top, so the routine can't wait forever for a
    // screen that has left.
    AWAIT(Until([parent] { return !IsOnTop(parent) || parent->HasTransitionedIn(); }));
    if (overlay && IsOnTop(parent) && WantsBlur(*overlay, parent)) {
        // Cleared before the request, so that an earlier capture doesn't end the wait below.
        m_isBlurCaptured = false;
        Route(UIEventCode::Screen_EnableInput, false);
        Route(UIEventCode::ScreenShotBlur_SetType, BlurType::BlurTopBar);
        AWAIT(Until([this] { return m_isBlurCaptured; }));
    }
    // Removed before input is given back, or KeepInputOff would block it again. DropArrivals won't
    // do here, because it would stop this very routine.
    std::erase_if(m_arrivals, [&parent](const Arrival& any) { return any.parent == parent; });
    GiveInputBack();
    // Looked up again because things can change during the waits: the parent may have left the
    // top. The overlay is null if loading failed.
    if (Loaded(name) && IsOnTop(parent)) {
        TransitionIn(*Loaded(name), *parent, story);
    }
}

Routine TutorialOverlays::Load(std::string name) {
    // The outer optional stays empty until the loader answers, and the inner pointer is null if it
    // answered without a template, so a failed load ends the wait too. The state is shared with
    // the callback, which may still come after this routine has been stopped.
    auto layout = std::make_shared<std::optional<std::shared_ptr<ObjectTemplate>>>();
    Game::Find<IAsyncResourceLoader>()->LoadResource(
        name, false, [layout](const std::shared_ptr<ObjectTemplate>& loaded) { *layout = loaded; }, true);
    AWAIT(Until([layout] { return layout->has_value(); }));
    std::string overlay = fmt::format("{:.2f}: Tutorial overlay ({})", Clock::UnscaledTime(), name);
    if (!layout->value() || !layout->value()->Has(TutorialOverlayBase::StaticClass())) {
        DebugUtils::LogError(this, overlay + " does not have a TutorialOverlayBase derived behaviour at its root.",
                             "InstantiateTutorialOverlay");
    } else if (!Loaded(name)) {
        // Two parents may have waited for the same template at once; only the first to get here
        // makes an instance.
        SceneObject& object = layout->value()->Instantiate(&Owner());
        m_tutorialOverlays.push_back(object.Find<TutorialOverlayBase>());
        object.SetActive(false);
        Log::Info(overlay + " finished loading.");
    }
}

void TutorialOverlays::TransitionIn(TutorialOverlayBase& overlay, ScreenBase& parent, TutorialStory story) const {
    TakeDown(overlay);  // the same popup may be open twice, with one overlay
    // Set before the calls below, so that the overlay knows its parent and story when it
    // refreshes.
    overlay.SetShownFor(&parent, story);
    overlay.SetActive(true);
    if (const auto* popup = parent.As<PopupBase>()) {
        PutOver(*popup, overlay, Screens().PopupSortingOrderModifier() + 1);
    } else {
        overlay.SetScreenSpaceCamera(Game::ScreenCameras()->FrontLayers(), overlay.CameraPlaneDistance(), 0);
    }
    overlay.BroadcastOnRefreshContent(parent.LastParameter());
    overlay.BroadcastOnWillTransitionIn();
    overlay.BroadcastOnHasTransitionedIn();
}

void TutorialOverlays::PutOver(const PopupBase& popup, TutorialOverlayBase& overlay, int layer) {
    overlay.SetScreenSpaceCamera(popup.HasUICamera() ? popup.UICamera() : popup.ScreenSpaceCamera(),
                                 popup.CameraPlaneDistance(), layer);
}

/// A new popup goes in front of the overlays of those beneath it, because they would take its taps.
void TutorialOverlays::OnScreenWillTransitionIn(ScreenBase& screen) {
    for (const Ref<TutorialOverlayBase>& overlay : m_tutorialOverlays) {
        // With popup B opening over popup A, A's overlay drops to layer 0.
        // OnPopupWillBecomeTopPopup raises it again when A is back on top.
        const auto* parent = overlay->ParentScreen().As<PopupBase>();
        if (parent && screen.As<PopupBase>() && screen.As<PopupBase>() != parent) {
            PutOver(*parent, *overlay, 0);
        }
    }
}

void TutorialOverlays::OnPopupWillBecomeTopPopup(PopupBase& parent) {
    if (Ref<TutorialOverlayBase> overlay = ShownFor(&parent)) {
        PutOver(parent, *overlay, Screens().PopupSortingOrderModifier() + 1);
    }
}

/// Allows input again. During a transition the screen manager does so itself.
void TutorialOverlays::GiveInputBack() {
    Ref<ScreenBase> front = Screens().FocusedScreen();
    if (!front || !front->IsTransitioning()) {
        Route(UIEventCode::Screen_EnableInput, true);
    }
}

// ---- Going

void TutorialOverlays::TakeDown(TutorialOverlayBase& overlay) {
    // Makes a second call harmless: a hidden overlay must not switch off a blur that another one
    // uses.
    if (overlay.ActiveStory() == TutorialStory::None) {
        return;
    }
    if (WantsBlur(overlay, overlay.ParentScreen())) {
        Route(UIEventCode::ScreenShotBlur_SetType, BlurType::None);
    }
    overlay.BroadcastOnWillTransitionOut();
    overlay.BroadcastOnHasTransitionedOut();
    overlay.Owner().SetActive(false);
    // Comes last, because the blur check above needs the parent.
    overlay.SetShownFor(nullptr, TutorialStory::None);
}

void TutorialOverlays::DropArrivals(const std::function<bool(const Arrival&)>& isDropped) {
    // Routines are stopped before the erase, which discards their handles. The predicate runs
    // twice for each arrival and must give the same answer both times.
    for (Arrival& arrival : m_arrivals) {
        if (isDropped(arrival)) {
            StopRoutine(arrival.routine);
        }
    }
    // Input returns only when the last arrival is dropped. With two on their way, dropping one
    // keeps it blocked, and a call that drops nothing leaves it alone.
    if (std::erase_if(m_arrivals, isDropped) > 0 && m_arrivals.empty()) {
        GiveInputBack();
    }
}

void TutorialOverlays::Leave(ScreenBase& parent) {
    DropArrivals([&parent](const Arrival& any) { return any.parent == &parent; });
    if (Ref<TutorialOverlayBase> shown = ShownFor(&parent)) {
        TakeDown(*shown);
    }
}

void TutorialOverlays::DestroyThoseOf(TutorialStory story) {
    DropArrivals([story](const Arrival& any) { return any.story == story; });
    // Walks over a copy, because the loop erases from the member.
    for (const Ref<TutorialOverlayBase>& overlay : std::vector(m_tutorialOverlays)) {
        if (overlay->LastStory() == story) {
            // Kept here because TakeDown clears it, and the parent's next started story is shown
            // at the end. It is null for a hidden overlay, which ShowStartedStory ignores.
            Ref<ScreenBase> parent = overlay->ParentScreen();
            TakeDown(*overlay);
            std::erase(m_tutorialOverlays, overlay);
            overlay->Owner().Destroy();
            ShowStartedStory(parent);
        }
    }
}

void TutorialOverlays::DestroyAll() {
    // Goes first, so that no routine can load another overlay after the list is emptied.
    DropArrivals([](const Arrival&) { return true; });
    for (const Ref<TutorialOverlayBase>& overlay : std::exchange(m_tutorialOverlays, {})) {
        TakeDown(*overlay);
        overlay->Owner().Destroy();
    }
}

}  // namespace gridlane
