/*
 * Shows one side's score, its gain from the current race and, in an event, its picture.
 * OnRefreshContent reads everything afresh from the match engine, and m_type decides which side's
 * numbers are taken. Pictures may arrive later through ShowProfilePicture, and
 * OnHasTransitionedOut puts the default back. ShowInFront is independent of the refresh and is
 * driven by the caller.
 */
#include "features/match_flow/rounds/ui_score.h"

#include "contracts/game/game.h"
#include "contracts/player/i_facebook_social_service.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "foundation/text/local_text.h"
#include "match/engine/match_resolver.h"
#include "match/events/event_gl.h"
#include "match/results/challenge_result.h"
#include "platform/languages/localisation.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIScore)

std::string UIScore::OpponentName(const IMatchEngine& match) {
    // The rival is a raw pointer obtained from the event, so the event is held here until the name
    // has been copied.
    std::shared_ptr<EventGL> event = match.SelectedEvent();
    const EventOpponentData* rival = event ? event->OpponentData() : nullptr;
    return rival ? rival->m_socialName : Localisation::Localise("CHALLENGE_OPPONENT");
}

void UIScore::OnRefreshContent(const Param& parameter) {
    UIElement::OnRefreshContent(parameter);
    if (m_type == Type::Opponent) {
        UIUtils::SetText(m_opponentTitle, OpponentName(*m_matchEngine));
    }
    const MatchResolver& resolver = *m_matchEngine->CurrentMatchResolver();
    int score = Score(resolver);
    bool countsPoints = resolver.Type() == MatchType::HighestScore;
    // Only a score of exactly 1 uses the singular text; 0 wins takes the plural one, like 2 or
    // more.
    m_scoreLabel->SetText(countsPoints ? LocalText::Number(score)
                          : score == 1 ? Localisation::Localise("ONE_WIN")
                                       : Localisation::LocaliseFormat("MULTIPLE_WINS", score));
    UIUtils::SetText(m_deductionLabel, Gain());
    // A side that didn't win the race has a gain of 0, which hides the label. So does a match
    // scored by wins.
    UIUtils::SetGameObjectActive(m_deductionLabel, countsPoints && Gain() > 0);
    // LoadProfilePicture uses the image without testing it, so the test belongs here.
    if (std::shared_ptr<EventGL> event = m_matchEngine->SelectedEvent(); event && m_profilePicture) {
        LoadProfilePicture(*event);
    }
}

void UIScore::OnHasTransitionedOut() {
    UIElement::OnHasTransitionedOut();
    if (m_profilePicture) {
        // Otherwise the default picture would disappear as soon as the opponent's is released.
        if (Ref<UILoadedImage> picture = m_profilePicture->Owner().Find<UILoadedImage>()) {
            picture->Clear();
        }
    }
    UIUtils::SetSprite(m_profilePicture, m_defaultProfilePicture);
}

void UIScore::ShowInFront(bool isInFront, bool hasWon) const {
    UIUtils::SetGameObjectActive(m_inFront, isInFront);
    UIUtils::SetText(m_inFrontText, Localisation::Localise(hasWon ? "CHALLENGE_WINNER" : "HUD_IN_FRONT"));
}

int UIScore::Score(const MatchResolver& resolver) const {
    if (m_type == Type::Player) {
        return m_showPreviousScore ? resolver.PreviousPlayerScore() : resolver.PlayerScore();
    }
    return m_showPreviousScore ? resolver.PreviousOpponentScore() : resolver.OpponentScore();
}

int UIScore::Gain() const {
    std::shared_ptr<ChallengeResult> result = m_matchEngine->CurrentChallengeResult();
    bool isPlayer = m_type == Type::Player;
    // No result yet, a draw or a win by the other side all count as no gain.
    if (!result || result->m_winner != (isPlayer ? ChallengeWinner::Car1 : ChallengeWinner::Car2)) {
        return 0;
    }
    // With 120 to 90 and Car1 as winner, the player's side gets 30. With 90 to 120 and Car2 as
    // winner the lead is -30, and the opponent's side turns it into 30.
    int lead = result->Car1Score() - result->Car2Score();
    return isPlayer ? lead : -lead;
}

void UIScore::LoadProfilePicture(const EventGL& event) {
    const EventOpponentData* opponent = event.OpponentData();
    if (m_type == Type::Player) {
        const std::shared_ptr<SocialUser>& player = CorvexSocial::Get()->PlayerUser();
        ShowProfilePicture(player ? player->ProfilePicture() : nullptr);
    } else if (opponent && !opponent->IsComputer()) {
        UIUtils::SetSprite(m_profilePicture, m_defaultProfilePicture);  // this opponent may have no picture
        Game::Find<IFacebookSocialService>()->FetchFacebookProfilePicture(
            opponent->m_socialId, WhileAlive(this, &UIScore::ShowProfilePicture), true);
    } else if (Ref<UILoadedImage> picture = m_profilePicture->Owner().Find<UILoadedImage>(); picture && opponent) {
        // Reached only for a computer opponent, whose picture is loaded by name. Without opponent
        // data the image isn't touched.
        picture->Setup(opponent->PictureName(), ScreenImageFlags::Misc);
    }
}

void UIScore::ShowProfilePicture(std::shared_ptr<Texture> picture) {
    // A null picture leaves the present one in place, which is how the default set before the
    // fetch survives.
    if (picture) {
        UIUtils::SetImageSprite(m_profilePicture, picture);
        // White leaves the picture's own colours untinted.
        m_profilePicture->SetColor({1, 1, 1});
    }
}

}  // namespace gridlane
