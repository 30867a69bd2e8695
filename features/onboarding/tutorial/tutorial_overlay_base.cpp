/*
 * Provides the steps from which tutorial scripts are built: messages that wait for a tap or a
 * drag, speaking characters, and the catching or freeing of touches. Once the overlay has come in,
 * Restart runs Script as a routine, and leaving stops it. Callbacks don't resume a script
 * directly; they set m_isTapped or m_drag, which the waiting steps poll. m_said holds the words on
 * show, and both the message animation and the handling of clicks depend on it.
 */
#include "features/onboarding/tutorial/tutorial_overlay_base.h"

#include "cards/card_drop_data.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/game/game.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/ui/ui_event_data.h"
#include "features/onboarding/guides/ui_guide.h"
#include "foundation/text/letter_case.h"
#include "match/campaign/campaign_list.h"
#include "match/campaign/location_list.h"
#include "match/engine/match.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "ui/framework/popup_base.h"
#include "ui/lists/ui_recycling_list.h"
#include "ui/widgets/ui_loaded_image.h"

namespace gridlane {

DESCRIBED(TutorialOverlayBase)

namespace {

constexpr double kScrollPause = 0.35;  // seconds
constexpr double kTimeToAppear = 1;    // seconds for a target that is still fading in

}  // namespace

// ---- Coming and going

void TutorialOverlayBase::SetShownFor(const Ref<ScreenBase>& parent, TutorialStory story) {
    m_parentScreen = parent;
    // Without a parent the last story is kept.
    m_lastStory = parent ? story : m_lastStory;
}

int TutorialOverlayBase::SortingOrder() const {
    return m_parentScreen.As<PopupBase>() ? ScreenLayers::Popup : ScreenLayers::Tutorial;
}

void TutorialOverlayBase::OnRefreshContent(const Param& parameter) {
    BlurredScreenBase::OnRefreshContent(parameter);
    for (const Character& character : {m_fixer, m_boss}) {
        character.m_image->Owner().SetActive(false);
        character.m_message->Owner().SetActive(false);
    }
    // Enter takes an inactive dusk as the sign that it still has to darken the screen.
    m_dusk->Owner().SetActive(false);
    PlaySound(SoundClipName::Message);
}

void TutorialOverlayBase::OnWillTransitionIn() {
    BlurredScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Card_BeginDrag, UIEventCode::Card_Dropped, UIEventCode::Card_EndDrag},
           &TutorialOverlayBase::OnCardDrag);
}

void TutorialOverlayBase::OnHasTransitionedIn() {
    BlurredScreenBase::OnHasTransitionedIn();
    Restart();
}

void TutorialOverlayBase::Restart() {
    StopRoutine(m_script);
    // Touches are caught from the end of the old script until the new one shows its first message
    // or stands back.
    Block();
    m_script = StartRoutine([this]() -> Routine {
        AWAIT(NextFrame);  // by then the canvas has its size
        AWAIT(Script());
    });
}

void TutorialOverlayBase::OnWillTransitionOut() {
    BlurredScreenBase::OnWillTransitionOut();
    // This also ends scripts that loop without a condition or wait for something that won't come
    // any more.
    StopAllRoutines();
}

/// Hides the overlay while a popup is open above its parent, and so keeps it out of the blur behind that popup.
void TutorialOverlayBase::UpdateCallback() {
    // A popup's overlay needs the focus on its popup, a screen's needs all popups gone, loading
    // ones included. Since just the alpha changes, the script runs on and can wait for the popup
    // above to close.
    bool isInFront = m_parentScreen.As<PopupBase>() ? m_screenManager->FocusedScreen() == m_parentScreen
                                                    : !m_screenManager->IsAnyPopupLoadingOrActive();
    m_canvasGroup->SetAlpha(isInFront ? 1 : 0);
}

Routine TutorialOverlayBase::Script() {
    for (int message = 0; message < std::ssize(m_messages); ++message) {
        AWAIT(Tell(message));
    }
    AWAIT(TakeMessageOut());
    Complete();
}

void TutorialOverlayBase::StandBack() {
    // While m_said is empty, OnClicked ignores clicks, and the next message plays TipIn even if
    // its words are the same as before.
    m_said.clear();
    m_guide->Show({.touch = GuideTouch::Free});
    m_fullscreenTouchRect->SetActive(false);
}

void TutorialOverlayBase::Block() {
    StandBack();
    m_fullscreenTouchRect->SetActive(true);
}

Routine TutorialOverlayBase::Play(Ref<Animator> animator, std::string state) {
    animator->Owner().SetActive(true);
    animator->Play(state);
    // The first test ends the wait when another animation takes over, as this one might then never
    // be reported as finished.
    AWAIT(Until([animator, state] { return animator->State() != state || animator->HasFinished(state); }));
}

Routine TutorialOverlayBase::AwaitTap() {
    // A tap made before this wait must not count for it.
    m_isTapped = false;
    AWAIT(Until([this] { return m_isTapped; }));
}

// ---- The mentor

void TutorialOverlayBase::ShowMessage(int message, GuideStep step) {
    // The index must lie within m_messages: at() throws otherwise, also for a negative one, which
    // the cast turns into a huge value.
    const MessageData& data = m_messages.at(static_cast<size_t>(message));
    step.text = data.m_text;
    // A target given by the caller wins over the one stored with the message.
    step.target = step.target ? step.target : GuideTarget(data.m_target);
    m_guide->Show(std::move(step));
    m_fullscreenTouchRect->SetActive(false);
    // exchange returns the former words, so TipIn plays when the text changes, and not when the
    // same message just moves to another target.
    if (std::exchange(m_said, data.m_text) != data.m_text) {
        m_guide->Owner().Find<Animator>()->Play("TipIn");
    }
}

Routine TutorialOverlayBase::TakeMessageOut() {
    m_said.clear();
    m_fullscreenTouchRect->SetActive(true);
    AWAIT(Play(m_guide->Owner().Find<Animator>(), "TipOut"));
    Block();
}

Routine TutorialOverlayBase::Tell(int message, GuideTarget about, std::string words) {
    ShowMessage(
        message,
        {.target = about, .touch = GuideTouch::Anywhere, .onTap = [this] { m_isTapped = true; }, .words = words});
    // The message stays up after the tap so that the next can replace it. Scripts take the last
    // one away with TakeMessageOut.
    AWAIT(AwaitTap());
}

void TutorialOverlayBase::OfferTap(int message, std::function<void()> onTap, GuideTarget target) {
    ShowMessage(message, {.target = std::move(target), .touch = GuideTouch::Frame, .onTap = std::move(onTap)});
}

Routine TutorialOverlayBase::AskForTap(int message, GuideTarget target) {
    OfferTap(message, [this] { m_isTapped = true; }, target);
    m_isTapped = false;
    double latest = Clock::UnscaledTime() + kTimeToAppear;
    // The target gets one second to turn up. If it doesn't, the message is told with a tap
    // anywhere, so the script doesn't hang on something that isn't there.
    AWAIT(Until([this, latest] { return m_guide->Step().target.Find() || Clock::UnscaledTime() > latest; }));
    if (m_guide->Step().target.Find()) {
        // AwaitTap would clear the flag here and lose a tap made during the wait above.
        AWAIT(Until([this] { return m_isTapped; }));
    } else {
        AWAIT(Tell(message));
    }
}

Routine TutorialOverlayBase::AskForDrag(int message, GuideTarget card, GuideTarget slot) {
    ShowMessage(message, {.target = card, .dropOn = slot});
    AWAIT(AwaitDrag());
}

Routine TutorialOverlayBase::AwaitDrag() {
    m_drag = {};
    AWAIT(Until([this] { return m_drag.hasBegun; }));
    // The message goes once the card is lifted. The step ends with the drag wherever the card
    // lands, so a caller who cares must check the result.
    StandBack();
    AWAIT(Until([this] { return m_drag.hasEnded; }));
}

void TutorialOverlayBase::OnCardDrag(EnumValue code, const Param& parameter) {
    // Each drag starts a fresh record, so nothing is left of an earlier drop. A drop alone doesn't
    // end the drag; hasEnded waits for Card_EndDrag.
    if (code == UIEventCode::Card_BeginDrag) {
        m_drag = {.hasBegun = true};
    } else if (const auto* drop = parameter.As<CardDropData>()) {
        m_drag.droppedOn = drop->DropHandler();
    } else if (code == UIEventCode::Card_EndDrag) {
        m_drag.hasEnded = true;
        if (auto* dragger = parameter.As<IUICardDropHandler<ICardDropOverlay>>()) {
            dragger->OnCardDrop(*this);
        } else if (const auto* end = parameter.As<CardEndDragData>()) {
            m_drag.card = end->cardRecord;
        }
    }
}

// ---- Fixer and boss

std::string TutorialOverlayBase::PictureOf(Speaker who) const {
    // A file name set on the overlay wins. Without one the picture comes from the match's current
    // location, in the beaten version while that story is started.
    const std::string& named = who == Speaker::Fixer ? m_fixerFilename : m_bossFilename;
    const Match& match = *Game::Match();
    return !named.empty()                     ? named
           : match.IsBossBeatenStoryStarted() ? match.GetCurrentLocationBossBeatenFilename()
                                              : match.GetCurrentLocationBossFilename();
}

std::string TutorialOverlayBase::NameOf(Speaker who) const {
    if (who == Speaker::Fixer) {
        return Localisation::Localise("LESSON_MENTOR");
    }
    // With a boss picture set, the name is that of the last location in the default campaign;
    // otherwise it is that of the selected location.
    const LocationData* home = m_bossFilename.empty() ? m_matchEngine->SelectedLocation()
                                                      : Game::CampaignList()->DefaultCampaign().Locations().back();
    return ToUpper(home->m_bossFullName);
}

Routine TutorialOverlayBase::Enter(Speaker who) {
    Block();
    Ref<UILoadedImage> image = CharacterOf(who).m_image;
    if (std::string picture = PictureOf(who); !picture.empty()) {
        image->Setup(picture, ScreenImageFlags::Tutorial, true);
        // A failed load ends the wait too, so a missing picture doesn't hold up the script.
        AWAIT(Until([image] { return image->LastImageLoadSucceeded() || image->LastImageLoadFailed(); }));
    }
    // Darkening runs beside the character's entrance. A second character finds the dusk active and
    // doesn't start it again.
    if (!m_dusk->Owner().IsActiveSelf()) {
        StartRoutine(Play(m_dusk, "TutorialDarkenIn"));
    }
    AWAIT(Play(image->Owner().Find<Animator>(),
               who == Speaker::Fixer ? "CharacterCutsceneFixerIn" : "CharacterCutsceneBossIn"));
}

Routine TutorialOverlayBase::Speak(Speaker who, std::string key) {
    const Character& character = CharacterOf(who);
    character.m_name->SetText(NameOf(who));
    character.m_words->SetText(Localisation::Localise(key));
    // The key must not be empty: OnClicked drops clicks while m_said is empty, and the wait for a
    // tap would not end.
    m_said = key;
    m_isTapped = false;  // a tap counts even while the words are still fading in
    AWAIT(Play(character.m_message, "CharacterDialogueIn"));
    AWAIT(Until([this] { return m_isTapped; }));
    m_said.clear();
    AWAIT(Play(character.m_message, "CharacterDialogueOut"));
    character.m_message->Owner().SetActive(false);
}

void TutorialOverlayBase::OnClicked() {
    if (!m_said.empty()) {
        PlaySound(SoundClipName::ButtonForward);
        m_isTapped = true;
    }
}

Routine TutorialOverlayBase::Exit(Speaker who) {
    Ref<UILoadedImage> image = CharacterOf(who).m_image;
    AWAIT(Play(image->Owner().Find<Animator>(),
               who == Speaker::Fixer ? "CharacterCutsceneFixerOut" : "CharacterCutsceneBossOut"));
    image->Owner().SetActive(false);
    image->Clear();
}

void TutorialOverlayBase::LiftDusk() {
    FadeOutBlurredBackground();
    m_dusk->Play("TutorialDarkenOut");
}

// ---- What many point at

Ref<SceneObject> TutorialOverlayBase::TileOf(const UIRecyclingList& list, int index) {
    GridItems items = list.GridDataSource();
    // Entries are matched by the item they show, as a recycling list reuses them. An index outside
    // the items, or an item without an entry in use, gives null.
    for (const Ref<UIGridEntry>& entry : list.GridEntriesUsed()) {
        if (index >= 0 && index < items.Count() && entry->DataObject() == items[index]) {
            return entry->Owner();
        }
    }
    return nullptr;
}

Routine TutorialOverlayBase::ScrollToStart(Ref<UIRecyclingList> list) {
    Block();
    AWAIT(Seconds(kScrollPause));
    // The list must hold at least one item. With a pause of 0.35 s on either side the step takes
    // at least 0.7 s, and touches stay caught after it.
    list->ScrollToObject(list->GridDataSource()[0]);
    AWAIT(Until([list] { return !list->IsScrollingToObject(); }));
    AWAIT(Seconds(kScrollPause));
}

void TutorialOverlayBase::SendAnalyticsEvent(const std::string& eventName) {
    Route(AnalyticsEventCode::Generic_Event, eventName);
}

}  // namespace gridlane
