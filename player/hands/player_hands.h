// The hands in the layout of older game versions: one setting for each name and for each card.
#pragma once

#include <array>
#include <functional>
#include <map>

#include "cards/random_hand.h"
#include "contracts/match/hand_owner.h"
#include "player/player_component.h"

namespace gridlane {

class CardDropData;
class ILadderModeManager;
class IMatchEngine;
class IPlayerDeckService;

/// The game reads them only once, to move them into the new store (saved_hands.h). The operations that change them are
/// kept to show how the layout works; no event calls them.
class PlayerHands : public PlayerComponent {
    DESCRIBE(PlayerHands, PlayerComponent, m_playerDeckService, m_matchEngine)
public:
    /// USER_SAVED, EVENT and LADDER each have a list of hands, the other types have a single hand.
    NAMED_ENUM_IN_CLASS(HAND_TYPE, int, USER_SAVED, EVENT, CAMPAIGN, CLUB_EVENT, LADDER, AUTOSAVE)
    using CardGuids = std::array<GUID, kHandSize>;  // invalid for an empty slot

    struct HandRecord {
        HAND_TYPE m_type{};
        int m_key = 0;         // the hand's number in its list, which is part of the settings' keys
        std::string m_name{};  // the name that the player has given, or the GUID of the event or ladder
        CardGuids m_cardGuids{};

        bool ContainsCardGuid(const GUID& card) const;
        bool AreAllCarGuidsInvalid() const { return m_cardGuids == CardGuids(); }
    };

    static bool IsHandRecordTypeInAList(HAND_TYPE type);
    const std::vector<HandRecord>& HandRecords(HAND_TYPE type) const { return m_handRecords.at(type); }
    bool DoesUserHandRecordWithNameExist(const std::string& name) const;
    /// The hand of the event, ladder or match that the match engine has selected; null when there is none.
    const HandRecord* TryGetHandRecordForCurrentGameState() const;

    // ---- Saving hands

    /// Replaces the hand with that name, or adds the hand at the end.
    void SaveHandInList(const std::string& name, HAND_TYPE type, const CardGuids& cards);
    void SaveSingleHand(HAND_TYPE type, const CardGuids& cards);
    void SaveUserHand(const std::string& name, const CardGuids& cards) {
        SaveHandInList(name, HAND_TYPE::USER_SAVED, cards);
    }
    void SetAutosaveHandRecordCardGuid(const GUID& card, int slot);
    /// Copies the autosave hand into the hand of a campaign, an event or a ladder.
    void SaveHandOf(const HandOwner& owner);
    void SaveHandFromGameMatchState();
    void OnCardDropped(const CardDropData& drop) { ChangeSlot(drop, Change::Fill); }
    void OnCardReturned(const CardDropData& drop) { ChangeSlot(drop, Change::Empty); }
    /// While this is true, the two functions above change nothing.
    bool AutosaveHandLocked = false;

    // ---- Removing hands

    /// The later hands of the list move up.
    void RemoveHandRecordData(HandRecord hand);
    /// Empties the slots whose cards are no longer kept. If that leaves a gap in a hand that the player has named, the
    /// hand is removed.
    void ValidateAllHandsForKeptCardChanges();
    /// `isPlayed` tells whether the player has entered that event and it isn't over.
    void ValidateEventHandRecords(const std::function<bool(const GUID&)>& isPlayed);
    void ValidateLadderHandRecords(const ILadderModeManager& ladders);

    /// If the device has no stored version, the current one is stored.
    static bool CheckConvertSaveDataToNewFormat();

protected:
    void OnCreated() override;

private:
    enum class Change { Fill, Empty };

    void LoadHandRecords(HAND_TYPE type);
    const HandRecord* Find(HAND_TYPE type, const std::string& name) const;
    void ChangeSlot(const CardDropData& drop, Change change);
    /// Returns whether the hand has a gap afterwards.
    bool ValidateHandForKeptCardChanges(HandRecord& hand);
    void RemoveHandsIf(HAND_TYPE type, const std::function<bool(HandRecord&)>& isToGo);

    Use<IPlayerDeckService> m_playerDeckService;
    Use<IMatchEngine> m_matchEngine;
    std::map<HAND_TYPE, std::vector<HandRecord>> m_handRecords;
};

}  // namespace gridlane
