/*
 * Uses the label's own text as the format for a value from the default user profile, once at the
 * start, after which the placeholder is gone.
 */
#include "spare/features/ui_events_rq_unlock_text_replacement.h"

#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "player/player_default_user_profile.h"

namespace gridlane {

DESCRIBED(UIEventsRQUnlockTextReplacement)

void UIEventsRQUnlockTextReplacement::StartCallback() {
    UIElement::StartCallback();
    m_text->SetText(Format(m_text->Text(), Game::PlayerDefaultUserProfile()->DefaultUserProfile().EventsUnlockRQ()));
}

}  // namespace gridlane
