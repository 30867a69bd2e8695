// The cards that lie face down after a win, of which each star turns one.
#pragma once

#include "contracts/match/i_match_engine.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class ITutorialManager;
class UIPrizeBoardCard;

/// It shows the board of what the match engine has selected, unless its screen's parameter is an IUIElementController
/// of itself. From a claim until its popups have closed, no card can be turned.
class UIPrizeBoard : public UIElement {
    DESCRIBE(UIPrizeBoard, UIElement, m_cardTemplateName, m_cardsRoot, m_tutorialManager, m_matchEngine)
public:
    /// The player's board for the selected match, else event, else ladder; null without one.
    static std::shared_ptr<MatchPrizeRecord> SelectedBoard(const IMatchEngine& matchEngine);

    void SetupPrizeCards();
    void SetupPrizeCards(const std::shared_ptr<MatchPrizeRecord>& board, const LadderGL* ladder);
    void SetPrizeBoardCardInputActive(bool isActive);

    void OnRefreshContent(const Param& parameter) override;
    void OnHasTransitionedIn() override;

private:
    /// `owner` is the match, event or ladder.
    template <class Owner>
    void LayOut(const std::shared_ptr<MatchPrizeRecord>& board, const Owner& owner);
    void ShowCards(size_t count);
    void OnClaimChanged(EnumValue code);

    std::string m_cardTemplateName;
    Ref<SceneObject> m_cardsRoot;  // with a grid, which shrinks until it fits this object
    Use<ITutorialManager> m_tutorialManager;
    Use<IMatchEngine> m_matchEngine;
    std::vector<Ref<UIPrizeBoardCard>> m_prizeBoardCards;
};

}  // namespace gridlane
