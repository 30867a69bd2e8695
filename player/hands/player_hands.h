// Hands as older versions of the game stored them: one setting for each name and for each card.
#pragma once

#include <array>
#include <functional>
#include <map>

#include "cards/random_hand.h"
#include "contracts/match/hand_owner.h"
#include "engine/core/param.h"
#include "player/player_component.h"

namespace gridlane {

class ILadderModeManager;
class IMatchEngine;
class IPlayerDeckService;

/// The game only reads them, once, to move them into the store (saved_hands.h). The operations that change them say
/// how that layout is kept whole; nothing routes events to them.
class PlayerHands : public PlayerComponent {
    DESCRIBE(PlayerHands, PlayerComponent, m_playerDeckService, m_matchEngine)
public:
    /// Of USER_SAVED, EVENT and LADDER there is a list each, of the others always one hand.
    NAMED_ENUM_IN_CLASS(HAND_TYPE, int, USER_SAVED, EVENT, CAMPAIGN, CLUB_EVENT, LADDER, AUTOSAVE)
    using CardGuids = std::array<GUID, kHandSize>;  // invalid for an empty slot

    struct HandRecord {
        HAND_TYPE m_type{};
        int m_key = 0;         // its number in the keys of its list
        std::string m_name{};  // the player's, or the GUID of the event or ladder
        CardGuids m_cardGuids{};

        bool ContainsCardGuid(const GUID& card) const;
        bool AreAllCarGuidsInvalid() const { return m_cardGuids == CardGuids(); }
    };

    static bool IsHandRecordTypeInAList(HAND_TYPE type);
    const std::vector<HandRecord>& HandRecords(HAND_TYPE type) const { return m_handRecords.at(type); }
    bool DoesUserHandRecordWithNameExist(const std::string& name) const;
    /// That of what the match engine has selected; null when there is none.
    const HandRecord* TryGetHandRecordForCurrentGameState() const;

    // ---- Writing

    /// In place of the hand with that name, else last.
    void SaveHandInList(const std::string& name, HAND_TYPE type, const CardGuids& cards);
    void SaveSingleHand(HAND_TYPE type, const CardGuids& cards);
    void SaveUserHand(const std::string& name, const CardGuids& cards) {
        SaveHandInList(name, HAND_TYPE::USER_SAVED, cards);
    }
    void SetAutosaveHandRecordCardGuid(const GUID& card, int slot);
    /// Copies the autosave hand into that of a campaign, an event or a ladder.
    void SaveHandOf(const HandOwner& owner);
    void SaveHandFromGameMatchState();
    /// Both with a CardDropData.
    void OnCardDropped(const Param& drop) { ChangeSlot(drop, Change::Fill); }
    void OnCardReturned(const Param& drop) { ChangeSlot(drop, Change::Empty); }
    /// While it is set, these two change nothing.
    bool AutosaveHandLocked = false;

    // ---- Removing

    /// The later hands of its list move up.
    void RemoveHandRecordData(HandRecord hand);
    /// Empties the slots whose cards are no longer kept. A hand that the player has named goes if it then has a gap.
    void ValidateAllHandsForKeptCardChanges();
    /// `isPlayed`: the player has entered that event, and it isn't over.
    void ValidateEventHandRecords(const std::function<bool(const GUID&)>& isPlayed);
    void ValidateLadderHandRecords(const ILadderModeManager& ladders);

    /// A device that has stored no version gets the present one.
    static bool CheckConvertSaveDataToNewFormat();

protected:
    void OnCreated() override;

private:
    enum class Change { Fill, Empty };

    void LoadHandRecords(HAND_TYPE type);
    const HandRecord* Find(HAND_TYPE type, const std::string& name) const;
    void ChangeSlot(const Param& drop, Change change);
    /// Whether it has a gap afterwards.
    bool ValidateHandForKeptCardChanges(HandRecord& hand);
    void RemoveHandsIf(HAND_TYPE type, const std::function<bool(HandRecord&)>& isToGo);

    Use<IPlayerDeckService> m_playerDeckService;
    Use<IMatchEngine> m_matchEngine;
    std::map<HAND_TYPE, std::vector<HandRecord>> m_handRecords;
};

}  // namespace gridlane
