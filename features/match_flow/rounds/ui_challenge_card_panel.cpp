/*
 * Takes the pair of cards in a race through its animations, driven by the events that
 * OnWillTransitionIn subscribes to. The screen handlers pick an animator state from the type of
 * the screen that comes or goes, and PlayVSTransition fills both faces before it starts a new
 * pair. A second path shows an empty slot with OnShow, takes the player's card in OnCardDropped
 * and the opponent's in OnOpponentCardPlayed. Play ignores an inactive panel, so both paths switch
 * the panel on first.
 */
#include "features/match_flow/rounds/ui_challenge_card_panel.h"

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/audio/audio_event_code.h"
#include "contracts/game/game_event_code.h"
#include "contracts/ui/ui_event_code.h"
#include "features/match_flow/picking/ui_challenge_card_slot.h"
#include "features/match_flow/rounds/ui_challenge_info.h"
#include "features/match_flow/rounds/ui_score.h"
#include "features/match_flow/screens/ui_challenge_card_screen.h"
#include "features/match_flow/screens/ui_challenge_results_screen.h"
#include "features/match_flow/screens/ui_race_scenario_intro_screen.h"
#include "features/match_flow/screens/ui_race_scenario_screen.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/popup_base.h"

namespace gridlane {

DESCRIBED(UIChallengeCardPanel)

namespace {

// A null card hides the face, and Setup is then called with that null as well.
void ShowCard(UICard& face, const std::shared_ptr<CardRecord>& card) {
    face.Owner().SetActive(card != nullptr);
    face.Setup(card);
}

}  // namespace

void UIChallengeCardPanel::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    using enum UIEventCode;
    Listen({Screen_WillTransitionIn}, &UIChallengeCardPanel::OnScreenWillTransitionIn);
    Listen({Screen_WillTransitionOut}, &UIChallengeCardPanel::OnScreenWillTransitionOut);
    Listen({Screen_HasTransitionedOut}, &UIChallengeCardPanel::OnScreenHasTransitionedOut);
    Listen({GameEventCode::Match_OpponentCardPlayed}, &UIChallengeCardPanel::OnOpponentCardPlayed);
    Listen({ChallengeCardPanel_Show}, &UIChallengeCardPanel::OnShow);
    Listen({ChallengeCardPanel_Hide}, &UIChallengeCardPanel::OnHide);
    Listen({Card_Dropped}, &UIChallengeCardPanel::OnCardDropped);
    // The panel starts hidden, yet its handlers must still be reached, because OnShow and
    // PlayVSTransition are what switch it on again.
    Owner().SetActive(false);
}

// ---- Following the screens

void UIChallengeCardPanel::OnScreenWillTransitionIn(ScreenBase& screen) {
    if (screen.As<UIRaceScenarioScreen>()) {
        // During the race the panel lets pointer input through to what lies behind it. The block
        // returns when the race screen starts to leave.
        m_canvasGroup->SetBlocksPointer(false);
        Play(kRaceTransitionIn);
        TellDropEffects(&UICardDropVFXController::StopCardDropVFX);
    } else if (screen.As<UIChallengeResultsScreen>()) {
        Play(kResultsTransitionIn);
        EnableCardClicks(true);
    }
}

void UIChallengeCardPanel::OnScreenWillTransitionOut(ScreenBase& screen) {
    if (screen.As<UIRaceScenarioScreen>()) {
        m_canvasGroup->SetBlocksPointer(true);
    } else if (screen.As<UIChallengeResultsScreen>()) {
        Play(kResultsTransitionOut);
        EnableCardClicks(false);
    }
}

void UIChallengeCardPanel::OnScreenHasTransitionedOut(ScreenBase& screen) {
    // A popup that closes leaves the match's own screen on top. Without this return, closing one
    // over the intro screen would start the cards' entrance again.
    if (screen.As<PopupBase>()) {
        return;
    }
    // What happens next depends on the screen that is now on top, not on the one that left. The
    // intro brings in a new pair, the race and the results leave the panel as it is, and anything
    // else hides it.
    Ref<ScreenBase> top = m_screenManager->TopScreen();
    if (!top.As<UIRaceScenarioIntroScreen>()) {
        if (!top.As<UIRaceScenarioScreen>() && !top.As<UIChallengeResultsScreen>()) {
            OnHide();  // also when a match was broken off
        }
    } else if (m_animator->State() == kResultsTransitionOut && Owner().IsActiveInHierarchy()) {
        // The last pair is still in its exit state, so the new one has to wait for it. An inactive
        // panel skips the wait and starts directly.
        StartRoutine(PlayVSTransitionAfterResults());
    } else {
        PlayVSTransitionUpfront();
    }
}

Routine UIChallengeCardPanel::PlayVSTransitionAfterResults() {
    AWAIT(Until([this] { return m_animator->HasFinished(kResultsTransitionOut); }));
    // The records are read from the match engine only after the wait, so the old faces stay
    // unchanged while they leave.
    PlayVSTransitionUpfront();
}

void UIChallengeCardPanel::PlayVSTransitionUpfront() {
    PlayVSTransition(m_matchEngine->PlayerCardRecord(), m_matchEngine->OpponentCardRecord(), kVSTransitionUpfront);
}

void UIChallengeCardPanel::PlayGLRallyVSTransition(const CardData& playerCar, const CardData& opponentCar) {
    PlayVSTransition(std::make_shared<CardRecord>(playerCar), std::make_shared<CardRecord>(opponentCar),
                     kGLRallyVSTransition);
}

void UIChallengeCardPanel::TriggerGLRallyEndRaceTransition() {
    // OnHide disables the animator, so it has to be enabled before the trigger is set. Unlike
    // Play, this doesn't check whether the panel is active.
    m_animator->SetEnabled(true);
    m_animator->SetTrigger("GLRallyRaceFinished");
}

void UIChallengeCardPanel::PlayVSTransition(const std::shared_ptr<CardRecord>& player,
                                            const std::shared_ptr<CardRecord>& opponent, std::string_view state) {
    Owner().SetActive(true);
    m_challengeCardSlot->Owner().SetActive(false);
    m_challengeInfo->Setup();
    ShowCard(*m_playerCard, player);
    ShowCard(*m_opponentCard, opponent);
    m_opponentName->SetText(UIScore::OpponentName(*m_matchEngine));
    // The cards stay unclickable from here until the results screen comes in.
    EnableCardClicks(false);
    Play(state);
}

void UIChallengeCardPanel::Play(std::string_view state) {
    // This also covers a panel that is switched on itself but has an inactive parent; the request
    // is then dropped, not kept for later.
    if (Owner().IsActiveInHierarchy()) {
        m_animator->SetEnabled(true);
        m_animator->Play(state);
    }
}

void UIChallengeCardPanel::EnableCardClicks(bool isEnabled) {
    m_playerCardCanvasGroup->SetBlocksPointer(isEnabled);
    m_opponentCardCanvasGroup->SetBlocksPointer(isEnabled);
}

// ---- One card at a time, dropped on the panel itself

void UIChallengeCardPanel::OnShow() {
    Owner().SetActive(true);
    Play("CardPanelWaitingForCard");
    m_challengeCardSlot->Owner().SetActive(true);
    m_playerCard->Owner().SetActive(false);
    m_opponentCard->Owner().SetActive(false);
}

void UIChallengeCardPanel::OnHide() {
    m_animator->SetEnabled(false);
    // The effects are stopped while the panel is still active, before the last line switches it
    // off.
    TellDropEffects(&UICardDropVFXController::StopCardDropVFX);
    Owner().SetActive(false);
}

void UIChallengeCardPanel::OnCardDropped(CardDropData& data) {
    // The event is taken only if it carries a card, was dropped on a challenge card slot, and
    // finds this panel switched on.
    if (!data.CardRecord() || !data.DropHandler().As<UIChallengeCardSlot>() || !Owner().IsActiveSelf()) {
        return;
    }
    m_challengeCardSlot->Owner().SetActive(false);
    ShowCard(*m_playerCard, data.CardRecord());
    // Both effects read the tier from the face, so ShowCard has to set the card up first.
    PlayPlayerCardBackDropVFX();
    PlayPlayerCardFrontDropVFX();
    // This only switches the face on. Its card comes from OnOpponentCardPlayed.
    m_opponentCard->Owner().SetActive(true);
    Play(kVSTransition);
}

void UIChallengeCardPanel::OnOpponentCardPlayed(const std::shared_ptr<CardRecord>& card) {
    ShowCard(*m_opponentCard, card);
}

// ---- Sounds and effects

void UIChallengeCardPanel::PlayAudio(const std::string& soundClipName) {
    Route(AudioEventCode::Play_OneShotSound, soundClipName);
}

void UIChallengeCardPanel::PlayBackDrop(const Ref<UICardDropVFXController>& effects, const UICard& card) {
    if (effects && card.CardData()) {
        effects->PlayCardBackDropVFX(card.Owner(), PrizeType::Card, card.CardData()->Tier());
    }
}

void UIChallengeCardPanel::PlayFrontDrop(const Ref<UICardDropVFXController>& effects, const UICard& card) {
    if (effects && card.CardData()) {
        effects->PlayCardFrontDropVFX(card.Owner(), PrizeType::Card, card.CardData()->Tier());
    }
}

void UIChallengeCardPanel::PlayRallyDrop(const Ref<UICardDropVFXController>& effects, const UICard& card,
                                         glm::vec3 place) const {
    // The card supplies only its tier here; the effect is attached to the VFX provider's object at
    // the given place.
    if (effects && card.CardData()) {
        effects->PlayCardBackDropVFX(m_vfxProvider->GetTransform()->Owner(), PrizeType::Card, card.CardData()->Tier(),
                                     place);
    }
}

void UIChallengeCardPanel::TellDropEffects(void (UICardDropVFXController::*what)()) const {
    // Either controller may be absent from the layout and is then skipped.
    for (const Ref<UICardDropVFXController>& effects : {m_playerCardDropVFX, m_opponentCardDropVFX}) {
        if (effects) {
            ((*effects).*what)();
        }
    }
}

}  // namespace gridlane
