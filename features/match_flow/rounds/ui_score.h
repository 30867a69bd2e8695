// The score of one side in the match.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

/// It reads the score whenever its screen is refreshed. In an event it also shows that side's profile picture. During a
/// race, the panel of the car in front is lit, and then that of the winner.
class UIScore : public UIElement {
    DESCRIBE(UIScore, UIElement, m_type, m_scoreLabel, m_deductionLabel, m_showPreviousScore, m_opponentTitle,
             m_profilePicture, m_defaultProfilePicture, m_inFront, m_inFrontText, m_matchEngine)
public:
    NAMED_ENUM_IN_CLASS(Type, int, Player, Opponent)

    /// In an event the rival's name, which the player knows from choosing them.
    static std::string OpponentName(const IMatchEngine& match);

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedOut() override;
    void ShowInFront(bool isInFront, bool hasWon) const;

private:
    int Score(const MatchResolver& resolver) const;
    /// How many points this side has won in the race that was just driven.
    int Gain() const;
    void LoadProfilePicture(const EventGL& event);
    void ShowProfilePicture(std::shared_ptr<Texture> picture);

    Type m_type = Type::Player;
    Ref<Label> m_scoreLabel;
    OptionalRef<Label> m_deductionLabel, m_opponentTitle;
    bool m_showPreviousScore = false;  // shows the score as it was before this race
    OptionalRef<Image> m_profilePicture;
    std::shared_ptr<Sprite> m_defaultProfilePicture;
    OptionalRef<SceneObject> m_inFront;
    OptionalRef<Label> m_inFrontText;
    Use<IMatchEngine> m_matchEngine;
};

}  // namespace gridlane
