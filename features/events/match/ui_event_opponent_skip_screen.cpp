#include "features/events/match/ui_event_opponent_skip_screen.h"

#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/format.h"
#include "features/card_care/information/card_info_controllers.h"
#include "features/card_care/information/ui_card_info_popup.h"
#include "features/events/match/ui_profile_picture.h"
#include "features/match_flow/previews/ui_track_preview.h"
#include "foundation/text/local_text.h"
#include "match/events/event_gl.h"
#include "match/races/challenge_set_list.h"
#include "platform/audio/play_sound.h"
#include "ui/cards/faces/ui_card.h"

namespace gridlane {

DESCRIBED(UIEventOpponentSkipSlot)
DESCRIBED(UIEventOpponentSkipScreen)

void UIEventOpponentSkipSlot::Setup(size_t challengeIndex, const ChallengeData& challenge,
                                    const std::shared_ptr<CardRecord>& card) {
    m_roundNumber->SetSprite(m_roundNumberSprites.at(challengeIndex));
    m_preview->Setup(challenge);
    m_preview->SetUICard(card);
}

void UIEventOpponentSkipScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    m_controller = parameter.Share<IUIEventOpponentSkipScreenController>();
    if (m_controller) {
        m_controller->RefreshUI(*this);
    }
}

void UIEventOpponentSkipScreen::OnWillTransitionIn() {
    ScreenBase::OnWillTransitionIn();
    Listen({UIEventCode::Match_QuitClicked}, &UIEventOpponentSkipScreen::OnQuitButtonClicked);
}

void UIEventOpponentSkipScreen::OnHasTransitionedIn() {
    ScreenBase::OnHasTransitionedIn();
    Listen({UIEventCode::Card_Selected}, &UIEventOpponentSkipScreen::OnCardSelected);
}

void UIEventOpponentSkipScreen::SetupOpponentSlot(int opponentSlotIndex, const EventGL& event) {
    const ChallengeSetData* races = event.ChallengeSet();
    if (!races || opponentSlotIndex < 0 || opponentSlotIndex >= std::ssize(event.m_opponents)) {
        return;
    }
    const EventOpponentData& opponent = event.m_opponents[opponentSlotIndex];
    for (size_t race = 0; race < std::min(races->Challenges().size(), m_eventOpponentSkipSlots.size()); ++race) {
        m_eventOpponentSkipSlots[race]->Setup(race, *races->Challenges()[race], opponent.m_cards.at(race));
    }
    m_opponentNameLabel->SetText(opponent.m_socialName);
    m_opponentCountLabel->SetText(Format("{0}/{1}", opponentSlotIndex + 1, static_cast<int>(event.m_opponents.size())));
    m_opponentTrophyLabel->SetText(LocalText::Number(opponent.m_eloScore));
    m_opponentProfilePicture->Show(opponent.m_corvexId, opponent.m_socialId);
    m_prevOpponentButton->SetActive(opponentSlotIndex > 0);
    m_nextOpponentButton->SetActive(opponentSlotIndex + 1 < std::ssize(event.m_opponents));
}

void UIEventOpponentSkipScreen::OnQuitButtonClicked() {
    if (m_controller) {
        m_controller->OnQuitButtonClicked(*this);
    }
}

void UIEventOpponentSkipScreen::OnPlayButtonClicked() {
    if (m_controller) {
        m_controller->OnPlayButtonClicked(*this);
    }
}

void UIEventOpponentSkipScreen::OnPrevOpponentButtonClicked() {
    if (m_controller && HasTransitionedIn()) {
        m_controller->OnPrevOpponentButtonClicked(*this);
    }
}

void UIEventOpponentSkipScreen::OnNextOpponentButtonClicked() {
    if (m_controller && HasTransitionedIn()) {
        m_controller->OnNextOpponentButtonClicked(*this);
    }
}

void UIEventOpponentSkipScreen::OnCardSelected(UICard& face) {
    PlaySound(SoundClipName::ButtonForward);
    m_screenManager->Open<UICardInfoPopup>(std::make_shared<CarWishlistCardOptionsController>(
        face.CardRecord(), *m_wishlistService, "OpponentSkipScreen"));
}

}  // namespace gridlane
