// The two cards of a race, head to head.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_vfx_provider.h"
#include "engine/animation/animator.h"
#include "engine/ui/canvas_group.h"
#include "ui/cards/decorations/ui_card_drop_vfx_controller.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class CardDropData;
class ScreenBase;
class UIChallengeCardSlot;
class UIChallengeInfo;

/// The panel follows the screens of a match by itself as they come and go. The cards fly in before a race, make way for
/// it, return for its result, and leave before the next two come.
class UIChallengeCardPanel : public UIElement {
    // The methods listed after the fields are the ones declared below as called by the panel's
    // animation.
    DESCRIBE(UIChallengeCardPanel, UIElement, m_challengeCardSlot, m_challengeInfo, m_playerCard, m_opponentCard,
             m_opponentName, m_playerCardDropVFX, m_opponentCardDropVFX, m_playerCardCanvasGroup,
             m_opponentCardCanvasGroup, m_animator, m_canvasGroup, m_matchEngine, m_screenManager, m_vfxProvider,
             PlayAudio, PlayPlayerCardBackDropVFX, PlayPlayerCardFrontDropVFX, PlayOpponentCardBackDropVFX,
             PlayOpponentCardFrontDropVFX, PlayGLRallyPlayerCardBackDropVFX, PlayGLRallyOpponentCardBackDropVFX,
             StopGLRallyVFX, DestroyGLRallyVFX)
public:
    // These names are handed to the animator as they stand, so they must match its states. This
    // one follows a card dropped on the slot, while the Upfront one is for a pair whose two cards
    // are known from the start.
    static constexpr std::string_view kVSTransition = "CardPanelVSAnimation";
    static constexpr std::string_view kVSTransitionUpfront = "CardPanelVSAnimationUpfront";
    static constexpr std::string_view kRaceTransitionIn = "CardPanelRaceTransInAnimation";
    static constexpr std::string_view kResultsTransitionIn = "CardPanelResultsTransInAnimation";
    static constexpr std::string_view kResultsTransitionOut = "CardPanelResultsTransOutAnimation";
    static constexpr std::string_view kGLRallyVSTransition = "CardPanelGLRallyVSAnimation";
    // The class never passes this state to Play. It sets a trigger and asks the animator about
    // this name afterwards.
    static constexpr std::string_view kGLRallyEndRaceTransition = "CardPanelGLRallyEndRaceAnimation";

    const Ref<UIChallengeCardSlot>& ChallengeCardSlot() const { return m_challengeCardSlot; }
    /// Shows the cards of the match's current race.
    void PlayVSTransitionUpfront();
    // This asks about the Upfront state alone and says nothing about kVSTransition after a dropped
    // card.
    bool HasVSTransitionUpfrontFinished() const { return m_animator->HasFinished(kVSTransitionUpfront); }
    void EnableCardClicks(bool isEnabled);

    // The same for two cars without card records, outside a match.
    void PlayGLRallyVSTransition(const CardData& playerCar, const CardData& opponentCar);
    bool HasGLRallyVSTransitionFinished() const { return m_animator->HasFinished(kGLRallyVSTransition); }
    // Callers start the end of the race here and can then poll
    // HasGLRallyEndRaceTransitionFinished.
    void TriggerGLRallyEndRaceTransition();
    bool HasGLRallyEndRaceTransitionFinished() const { return m_animator->HasFinished(kGLRallyEndRaceTransition); }

    // Called by the panel's animation.
    void PlayAudio(const std::string& soundClipName);
    void PlayPlayerCardBackDropVFX() { PlayBackDrop(m_playerCardDropVFX, *m_playerCard); }
    void PlayPlayerCardFrontDropVFX() { PlayFrontDrop(m_playerCardDropVFX, *m_playerCard); }
    void PlayOpponentCardBackDropVFX() { PlayBackDrop(m_opponentCardDropVFX, *m_opponentCard); }
    void PlayOpponentCardFrontDropVFX() { PlayFrontDrop(m_opponentCardDropVFX, *m_opponentCard); }
    // The two rally places differ only in y: 1002 for the player and 998 for the opponent, so 2 to
    // either side of 1000.
    void PlayGLRallyPlayerCardBackDropVFX() { PlayRallyDrop(m_playerCardDropVFX, *m_playerCard, {0, 1002, 10}); }
    void PlayGLRallyOpponentCardBackDropVFX() { PlayRallyDrop(m_opponentCardDropVFX, *m_opponentCard, {0, 998, 10}); }
    void StopGLRallyVFX() { TellDropEffects(&UICardDropVFXController::StopCardDropVFX); }
    void DestroyGLRallyVFX() { TellDropEffects(&UICardDropVFXController::DestroyCardDropVFX); }

    void OnWillTransitionIn() override;

private:
    // The first two screen handlers change the animation as a race or results screen begins to
    // come or go. The third waits until a screen is gone, and then brings in the next pair or
    // hides the panel.
    void OnScreenWillTransitionIn(ScreenBase& screen);
    void OnScreenWillTransitionOut(ScreenBase& screen);
    void OnScreenHasTransitionedOut(ScreenBase& screen);
    // A null card hides the opponent's face.
    void OnOpponentCardPlayed(const std::shared_ptr<CardRecord>& card);
    void OnShow();
    void OnHide();
    void OnCardDropped(CardDropData& data);

    // Takes the state as a parameter so that a match and a rally share the same setup. The state
    // is played last, when the panel is active and both faces are filled.
    void PlayVSTransition(const std::shared_ptr<CardRecord>& player, const std::shared_ptr<CardRecord>& opponent,
                          std::string_view state);
    // Started only while the panel is active in the hierarchy.
    Routine PlayVSTransitionAfterResults();
    void Play(std::string_view state);

    // Back and front effects are separate calls so that the animation can place them at different
    // moments. Both do nothing without a controller or card data.
    static void PlayBackDrop(const Ref<UICardDropVFXController>& effects, const UICard& card);
    static void PlayFrontDrop(const Ref<UICardDropVFXController>& effects, const UICard& card);
    void PlayRallyDrop(const Ref<UICardDropVFXController>& effects, const UICard& card, glm::vec3 place) const;
    // Takes a member function of the controller, so stopping and destroying share one loop and one
    // null check.
    void TellDropEffects(void (UICardDropVFXController::*what)()) const;

    // Visible only while the panel waits for a dropped card; it gives way as soon as a face is
    // shown.
    Ref<UIChallengeCardSlot> m_challengeCardSlot;
    Ref<UIChallengeInfo> m_challengeInfo;
    Ref<UICard> m_playerCard, m_opponentCard;
    Ref<Label> m_opponentName;
    // Optional, so test them before use, as the helpers above do.
    OptionalRef<UICardDropVFXController> m_playerCardDropVFX, m_opponentCardDropVFX;
    // The two card groups are switched together by EnableCardClicks. The last one is switched
    // separately, around the race screen.
    Ref<CanvasGroup> m_playerCardCanvasGroup, m_opponentCardCanvasGroup, m_canvasGroup;
    // Disabled by OnHide, so whatever starts an animation has to enable it first.
    Ref<Animator> m_animator;
    Use<IMatchEngine> m_matchEngine;
    Use<IScreenManager> m_screenManager;
    Use<IVFXProvider> m_vfxProvider;
};

}  // namespace gridlane
