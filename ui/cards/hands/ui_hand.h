// The row of five slots in which the player puts together the cards for a match.
#pragma once

#include <string>
#include <vector>

#include "contracts/ui/hand_mode.h"
#include "engine/assets/object_template.h"
#include "player/hands/player_hands.h"
#include "ui/cards/hands/ui_hand_card.h"

namespace gridlane {

class IPlayerDeckService;
struct HandSetWithCardData;
struct SavedPlayerHandData;

/// How many cards the match takes that the engine has ready; five while it has none.
int MatchHandSize(const IMatchEngine& matchEngine);

/// The hand of the bottom bar shows the match engine's and edits it; others fill it by the events Hand_Set... The rows
/// of the saved hands are hands too, which only show cards (m_isSavedHand).
class UIHand : public UIElement, public IInjectable {
    DESCRIBE(UIHand, UIElement, m_handNameLabel, m_handRQLabel, m_handCardTemplate, m_handCardsParent,
             m_handCardsDragTarget, m_handCardsKey, m_handCardsKeyEnabled, m_isSavedHand, m_matchEngine, m_playerDeck,
             OnSelected, OnDeleteClicked, OnNameRequestChange)

public:
    using Mode = HandMode;

    const std::string& HandName() const { return m_handName; }
    /// Five, by their index.
    const std::vector<Ref<UIHandCard>>& HandCards() const { return m_handCards; }
    bool HandCardsKeyEnabled() const { return m_handCardsKeyEnabled; }
    void SetHandCardsKeyEnabled(bool isEnabled);

    /// A card that is no longer kept leaves its slot empty.
    void Setup(const SavedPlayerHandData& savedHandData);
    /// The same for a hand that an older version has saved.
    void Setup(const PlayerHands::HandRecord& handRecord);
    /// For a match the cards are only shown: the hand screen attaches them.
    void Setup(Mode mode, const Hand& hand, int challengeCount);
    /// Shares out what is missing to the target among the empty slots; the first ones get what doesn't divide.
    void UpdateHandAssistanceState(int currentHandTotalRQ, int targetHandRQ, int numChallenges);

    // The buttons of a saved hand.
    void OnSelected();
    void OnDeleteClicked();
    void OnNameRequestChange();

    void OnWillTransitionIn() override;

protected:
    void AwakeCallback() override;

private:
    void OnScreenHasTransitionedIn(const Param& screen);
    void OnHandSetWithCard(const Param& parameter);
    void OnHandSetWithCards(const Param& parameter);
    void OnReceivedDeck();

    void FillFirstFreeSlot(const std::shared_ptr<CardRecord>& card);
    void SetSlot(const HandSetWithCardData& data);
    void HideHandAssistance();
    void SetRQLabel();

    OptionalRef<Label> m_handNameLabel;
    OptionalRef<Label> m_handRQLabel;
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
    bool m_isInMatch = false;  // the hand is picked, and its cards are being set against the races
};

}  // namespace gridlane
