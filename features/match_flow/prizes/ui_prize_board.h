// The cards that lie face down after a win. Each star that the player has won lets them turn one.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ITutorialManager;
class UIPrizeBoardCard;

/// Shows the board of the match, event or ladder that is selected in the match engine, unless the screen's parameter is
/// an IUIElementController of the board. While a prize is being claimed and its popups are open, no card can be turned.
class UIPrizeBoard : public UIElement {
    DESCRIBE(UIPrizeBoard, UIElement, m_cardTemplateName, m_cardsRoot, m_tutorialManager, m_matchEngine)
public:
    void SetupPrizeCards();
    void SetupPrizeCards(const std::shared_ptr<MatchPrizeRecord>& board, const LadderGL* ladder);
    void SetPrizeBoardCardInputActive(bool isActive);

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    /// `owner` is the match, event or ladder to which the board belongs.
    template <class Owner>
    void LayOut(const std::shared_ptr<MatchPrizeRecord>& board, const Owner& owner);
    void ShowCards(size_t count);
    void OnClaimChanged(EnumValue code);

    std::string m_cardTemplateName;
    Ref<SceneObject> m_cardsRoot;  // its grid shrinks until it fits this object
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;
    std::vector<Ref<UIPrizeBoardCard>> m_prizeBoardCards;
};

}  // namespace gridlane
