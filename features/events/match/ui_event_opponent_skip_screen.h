// Shows the opponents that the player can choose from for one ticket, one at a time, with the card that each sets in
// every race.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "contracts/ui/i_card_showcase.h"
#include "contracts/ui/i_opponent_skip_screen.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

class ICarWishlistService;
class UICard;
class UIEventOpponentSkipScreen;
class UIProfilePicture;
class UITrackPreview;

class IUIEventOpponentSkipScreenController : public IUIScreenController<UIEventOpponentSkipScreen> {
public:
    virtual void OnQuitButtonClicked(UIEventOpponentSkipScreen& screen) = 0;
    virtual void OnPlayButtonClicked(UIEventOpponentSkipScreen& screen) = 0;
    virtual void OnPrevOpponentButtonClicked(UIEventOpponentSkipScreen& screen) = 0;
    virtual void OnNextOpponentButtonClicked(UIEventOpponentSkipScreen& screen) = 0;
};

/// One race, and the opponent's card for it.
class UIEventOpponentSkipSlot : public UIElement {
    DESCRIBE(UIEventOpponentSkipSlot, UIElement, m_preview, m_roundNumber, m_roundNumberSprites)
public:
    void Setup(size_t challengeIndex, const ChallengeData& challenge, const std::shared_ptr<CardRecord>& card);

private:
    Ref<UITrackPreview> m_preview;
    Ref<Image> m_roundNumber;
    std::vector<std::shared_ptr<Sprite>> m_roundNumberSprites;
};

class UIEventOpponentSkipScreen : public ScreenBase, public IOpponentSkipScreen, public ICardShowcase {
    DESCRIBE(UIEventOpponentSkipScreen, ScreenBase, m_quitButtonRoot, m_opponentNameLabel, m_opponentCountLabel,
             m_opponentTrophyLabel, m_opponentProfilePicture, m_eventOpponentSkipSlots, m_prevOpponentButton,
             m_nextOpponentButton, m_wishlistService, OnQuitButtonClicked, OnPlayButtonClicked,
             OnPrevOpponentButtonClicked, OnNextOpponentButtonClicked)
public:
    void SetActiveQuitButton(bool isActive) { m_quitButtonRoot->SetActive(isActive); }
    /// Does nothing if there is no opponent with that index.
    void SetupOpponentSlot(int opponentSlotIndex, const EventGL& event);

    void OnQuitButtonClicked();
    void OnPlayButtonClicked();
    void OnPrevOpponentButtonClicked();
    void OnNextOpponentButtonClicked();

    BackKeyAction OnBackKey() const override {
        return m_quitButtonRoot->IsActiveSelf() ? BackKeyAction::QuitMatch : BackKeyAction::Ignore;
    }
    void OnRefreshContent(const Param& parameter) override;
    void OnWillTransitionIn() override;
    void OnHasTransitionedIn() override;

private:
    void OnCardSelected(UICard& face);

    Ref<SceneObject> m_quitButtonRoot;
    Ref<Label> m_opponentNameLabel, m_opponentCountLabel, m_opponentTrophyLabel;
    Ref<UIProfilePicture> m_opponentProfilePicture;
    std::vector<Ref<UIEventOpponentSkipSlot>> m_eventOpponentSkipSlots;
    Ref<SceneObject> m_prevOpponentButton, m_nextOpponentButton;
    Use<ICarWishlistService> m_wishlistService;

    std::shared_ptr<IUIEventOpponentSkipScreenController> m_controller;
};

}  // namespace gridlane
