// The row of five slots in which the player puts together a hand for a match.
#pragma once

#include <string>
#include <vector>

#include "contracts/ui/hand_mode.h"
#include "engine/assets/object_template.h"
#include "player/hands/player_hands.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

class IPlayerDeckService;
class ScreenBase;
struct HandSetWithCardData;
struct SavedPlayerHandData;

/// The number of cards for the match that the engine has selected; five when there is none.
int MatchHandSize(const IMatchEngine& matchEngine);

/// The hand on the bottom bar shows and edits the match engine's hand. Other code fills it by the events Hand_Set...
/// Saved hands are shown by this class, too (m_isSavedHand), but can't be edited.
class UIHand : public UIElement, public IInjectable {
    DESCRIBE(UIHand, UIElement, m_handNameLabel, m_handRQLabel, m_useButton, m_handCardTemplate, m_handCardsParent,
             m_handCardsDragTarget, m_handCardsKey, m_handCardsKeyEnabled, m_isSavedHand, m_matchEngine, m_playerDeck,
             OnSelected, OnDeleteClicked, OnNameRequestChange)

public:
    using Mode = HandMode;

    const std::string& HandName() const { return m_handName; }
    /// Always five slots, in the order of their index.
    const std::vector<Ref<UIHandCard>>& HandCards() const { return m_handCards; }
    bool HandCardsKeyEnabled() const { return m_handCardsKeyEnabled; }
    void SetHandCardsKeyEnabled(bool isEnabled);

    /// The slots of cards that are no longer kept stay empty.
    void Setup(const SavedPlayerHandData& savedHandData);
    /// The same for a hand that was saved by an older version of the game.
    void Setup(const PlayerHands::HandRecord& handRecord);
    /// For a match, this only shows the cards. The hand screen attaches them.
    void Setup(Mode mode, const Hand& hand, int challengeCount);
    /// Distributes the rating that is missing to the target evenly over the empty slots. The first slots get the
    /// remainder.
    void UpdateHandAssistanceState(int currentHandTotalRQ, int targetHandRQ, int numChallenges);

    // These react to the buttons of a saved hand.
    void OnSelected();
    void OnDeleteClicked();
    void OnNameRequestChange();

    void OnWillTransitionIn() override;

protected:
    void AwakeCallback() override;

private:
    void OnScreenHasTransitionedIn(ScreenBase& screen);
    void OnHandSetWithCard(const Param& parameter);
    void OnHandSetWithCards(const CardRecordList& cards);
    void OnReceivedDeck();

    void FillFirstFreeSlot(const std::shared_ptr<CardRecord>& card);
    void SetSlot(const HandSetWithCardData& data);
    void HideHandAssistance();
    void SetRQLabel();

    OptionalRef<Label> m_handNameLabel;
    OptionalRef<Label> m_handRQLabel;
    OptionalRef<Button> m_useButton;  // of a saved hand, unless all of its cards are gone
    std::shared_ptr<ObjectTemplate> m_handCardTemplate;
    Ref<SceneObject> m_handCardsParent;
    OptionalRef<RectTransform> m_handCardsDragTarget;
    OptionalRef<SceneObject> m_handCardsKey;
    bool m_handCardsKeyEnabled = false;
    bool m_isSavedHand = false;
    Use<IMatchEngine> m_matchEngine;
    Use<IPlayerDeckService> m_playerDeck;

    std::string m_handName;
    std::vector<Ref<UIHandCard>> m_handCards;
    bool m_isInMatch = false;  // the hand is complete, and the player is assigning its cards to the races
};

}  // namespace gridlane
