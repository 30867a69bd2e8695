// The screen on which the player picks one card for the next race, and then watches that race before picking again.
#pragma once

#include "engine/ui/canvas_group.h"
#include "features/match_flow/screens/ui_challenge_card_pick_screen_base.h"

namespace gridlane {

class CardDropData;

/// While a card is being dragged, the screen darkens and UIChallengeCardPanel shows the slot for it.
class UIChallengeCardPickScreen : public UIChallengeCardPickScreenBase {
    DESCRIBE(UIChallengeCardPickScreen, UIChallengeCardPickScreenBase, m_vignette, m_lensFlare, m_roundRoot,
             m_dropHereRoot, m_autoStartRaceDelay)
public:
    static constexpr std::string_view kTransMidStateName = "TransMid";
    static constexpr float kVignetteDuration = 0.25f;  // in seconds; it fades out twice as fast as it fades in
    static constexpr float kBlurSize = 3;

    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;
    void OnWillTransitionOut() override;

private:
    void OnCardBeginDrag();
    void OnCardEndDrag();
    void OnCardDropped(CardDropData& data);
    void ShowDragging(bool isDragging);
    Routine FadeVignette(bool isComing);
    void ShowVignette(float strength);
    Routine DelayedSwitchToRace();

    Ref<CanvasGroup> m_vignette;
    Ref<SceneObject> m_lensFlare, m_roundRoot, m_dropHereRoot;
    float m_autoStartRaceDelay = 2.5f;  // seconds

    bool m_cardWasDropped = false;
    Started m_vignetteFade;
};

}  // namespace gridlane
