/*
 * Shows the step from the previous level to the new one and closes itself after a delay.
 * OnRefreshContent stores both levels first, because the text, the dial and the length of the
 * delay are all derived from them. Input is off while the popup comes in, and the closing delay
 * starts only when it has arrived.
 */
#include "features/home/popups/level_up_popup.h"

#include "contracts/game/game.h"
#include "contracts/ui/ui_event_code.h"
#include "foundation/sheets/design_table.h"
#include "platform/audio/play_sound.h"
#include "platform/languages/localisation.h"
#include "player/player_default_user_profile.h"
#include "player/player_level.h"
#include "ui/widgets/numbers/level_up_counter_dial.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UILevelUpPopup)

void UILevelUpPopup::OnRefreshContent(const Param& parameter) {
    PopupBase::OnRefreshContent(parameter);
    const PlayerLevel& level = *Game::Find<PlayerLevel>();
    m_levelUpFrom = level.PreviousLevel();
    m_levelUpTo = level.Level();
    if (m_levelUpCounterDial) {
        m_levelUpCounterDial->SetCurrentLevel(m_levelUpFrom);
    }
    UIUtils::SetText(m_levelUpText, Localisation::LocaliseFormat(
                                        OpensChallenges() ? "LEVEL_UP_CHALLENGES" : "LEVEL_UP_TEXT", m_levelUpTo));
}

bool UILevelUpPopup::OpensChallenges() const {
    int challengesFrom = DesignTable<PlayerDefaultUserProfile>()->DefaultUserProfile().LadderUnlockRQ();
    // True when the step crosses the threshold, even if it skips levels. With a threshold of 5,
    // going from 4 to 6 counts, but from 5 to 6 doesn't.
    return m_levelUpFrom < challengesFrom && m_levelUpTo >= challengesFrom;
}

void UILevelUpPopup::OnWillTransitionIn() {
    PopupBase::OnWillTransitionIn();
    // OnHasTransitionedIn switches input on again, so the two calls must stay paired.
    Route(UIEventCode::Screen_EnableInput, false);
}

void UILevelUpPopup::OnHasTransitionedIn() {
    PopupBase::OnHasTransitionedIn();
    Route(UIEventCode::Screen_EnableInput, true);
    StartRoutine(DelayedClosePopup());
}

Routine UILevelUpPopup::DelayedClosePopup() {
    AWAIT(Seconds(OpensChallenges() ? 2 * m_closePopupDelay : m_closePopupDelay));  // there is more to read
    // The popup may have begun to leave during the wait.
    if (HasTransitionedIn()) {
        ClosePopup();
    }
}

void UILevelUpPopup::PlayLevelUpAnimationState() {
    constexpr float kSeconds = 1;
    if (m_levelUpCounterDial) {
        m_levelUpCounterDial->PlayAnimation(m_levelUpFrom, m_levelUpTo, kSeconds, m_levelUpCounterDial->Easing());
    }
}

void UILevelUpPopup::PlayLevelUpAudio(int index) {
    using enum SoundClipName;
    constexpr SoundClipName kSounds[] = {LevelUp, LevelUp2, LevelUp3, LevelUp4, LevelUp5};
    // 1 picks the first sound and 5 the last; 0 or 6 plays nothing.
    if (index >= 1 && index <= std::ssize(kSounds)) {
        PlaySound(kSounds[index - 1]);
    }
}

}  // namespace gridlane
