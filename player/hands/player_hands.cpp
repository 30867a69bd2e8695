/*
 * Keeps the hands in memory by type and mirrors them to settings whose keys come from one table.
 * OnCreated has to run first: it gives each type its entry in m_handRecords, and each single type
 * the one record that is later taken with front(). A save changes the record and then writes it
 * out. A dropped card goes into the autosave hand first, and that whole hand is then copied to the
 * hand of its owner. Saving or removing a hand in a list stores the list again, so that its
 * numbers run from 0 without gaps.
 */
#include "player/hands/player_hands.h"

#include <algorithm>

#include "cards/card_drop_data.h"
#include "cards/card_record.h"
#include "contracts/ladders/i_ladder_mode_manager.h"
#include "contracts/match/i_match_engine.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_hand_slot.h"
#include "foundation/log/debug_utils.h"
#include "match/ladders/ladder_gl.h"
#include "platform/corvex_player_prefs.h"
#include "player/hands/saved_hands.h"

namespace gridlane {

DESCRIBED(PlayerHands)

namespace {

using HAND_TYPE = PlayerHands::HAND_TYPE;
using HandRecord = PlayerHands::HandRecord;

/// The keys of the settings. {0} is the number of the hand, {1} the slot.
struct Keys {
    std::string_view count;  // only lists have one
    std::string_view name;   // only lists store a name
    std::string_view card;
};

/// The keys for each hand type.
constexpr Keys kKeys[] = {
    {"HandCount", "Hand{0}Name", "Hand{0}Card{1}"},
    {"EventHandCount", "EventHand{0}Name", "EventHand{0}Card{1}"},
    {"", "CampaignHand", "CampaignHandCard{1}"},
    {"", "ClubEventHand", "ClubEventHandCard{1}"},
    {"LadderHandCount", "LadderHand{0}Name", "LadderHand{0}Card{1}"},
    {"", "AutoSaveHand", "AutoSaveCard{1}"},
};

// The enum value is the index, so the rows of kKeys must stay in the order of HAND_TYPE.
const Keys& KeysOf(HAND_TYPE type) {
    return kKeys[static_cast<size_t>(type)];
}

// A user hand with number 2 gives "Hand2Name". The texts of single hands have no placeholder, so
// their number has no effect.
std::string NameKey(const HandRecord& hand) {
    return fmt::format(fmt::runtime(KeysOf(hand.m_type).name), hand.m_key);
}

// Event hand 1 with slot 3 gives "EventHand1Card3", and the campaign hand with slot 3 gives
// "CampaignHandCard3".
std::string CardKey(const HandRecord& hand, size_t slot) {
    return fmt::format(fmt::runtime(KeysOf(hand.m_type).card), hand.m_key, slot);
}

// A single hand has no stored name, so it takes its key as its name, such as "CampaignHand".
HandRecord Read(HAND_TYPE type, int key) {
    HandRecord hand{type, key};
    hand.m_name =
        PlayerHands::IsHandRecordTypeInAList(type) ? CorvexPlayerPrefs::GetString(NameKey(hand), "") : NameKey(hand);
    for (size_t slot = 0; slot < kHandSize; ++slot) {
        // The try is inside the loop, so that one unreadable slot doesn't cost the hand its other
        // cards.
        try {
            hand.m_cardGuids[slot].Set(CorvexPlayerPrefs::GetString(CardKey(hand, slot), ""));
        } catch (const FormatError&) {  // a slot whose GUID can't be read stays empty
        }
    }
    return hand;
}

// Empty slots are written too, so a card that was stored there before is overwritten. The list's
// count is left to Rewrite.
void Write(const HandRecord& hand) {
    if (PlayerHands::IsHandRecordTypeInAList(hand.m_type)) {
        CorvexPlayerPrefs::SetString(NameKey(hand), hand.m_name);
    }
    for (size_t slot = 0; slot < kHandSize; ++slot) {
        CorvexPlayerPrefs::SetString(CardKey(hand, slot), hand.m_cardGuids[slot].ToString());
    }
}

// The keys come from the hand's current number, so this must run before the hand gets a new one.
void Erase(const HandRecord& hand) {
    CorvexPlayerPrefs::DeleteKey(NameKey(hand));
    for (size_t slot = 0; slot < kHandSize; ++slot) {
        CorvexPlayerPrefs::DeleteKey(CardKey(hand, slot));
    }
}

/// Writes all hands of the list again and numbers them without gaps.
void Rewrite(HAND_TYPE type, std::vector<HandRecord>& list) {
    // All old numbers go first. If hands 0 and 2 are left, they are erased as 0 and 2 and written
    // as 0 and 1; otherwise the settings of number 2 would stay behind.
    std::ranges::for_each(list, Erase);
    for (int key = 0; HandRecord & hand : list) {
        hand.m_key = key++;
        Write(hand);
    }
    // A missing count is read as 0, so an empty list needs no setting.
    if (list.empty()) {
        CorvexPlayerPrefs::DeleteKey(KeysOf(type).count);
    } else {
        CorvexPlayerPrefs::SetInt(KeysOf(type).count, static_cast<int>(list.size()));
    }
}

// No owner leads to USER_SAVED or AUTOSAVE, so copying the autosave hand to an owner can't
// overwrite either of them.
std::optional<HAND_TYPE> TypeOfHand(const HandOwner& owner) {
    switch (owner.kind) {
        case HandOwnerKind::Campaign:
            return HAND_TYPE::CAMPAIGN;
        case HandOwnerKind::Event:
            return HAND_TYPE::EVENT;
        case HandOwnerKind::ClubEvent:
            return HAND_TYPE::CLUB_EVENT;
        case HandOwnerKind::Ladder:
            return HAND_TYPE::LADDER;
        default:
            return std::nullopt;
    }
}

}  // namespace

// With GUID::Invalid this tells whether the hand has an empty slot.
bool HandRecord::ContainsCardGuid(const GUID& card) const {
    return std::ranges::count(m_cardGuids, card) > 0;
}

// A count key is what makes a type a list; there is no separate flag.
bool PlayerHands::IsHandRecordTypeInAList(HAND_TYPE type) {
    return !KeysOf(type).count.empty();
}

// ---- Loading hands

void PlayerHands::OnCreated() {
    for (size_t type = 0; type < std::size(kKeys); ++type) {
        LoadHandRecords(static_cast<HAND_TYPE>(type));
    }
}

// This adds to what is already loaded, so a second call for the same type would double its hands.
// An empty list still gets its entry in the map.
void PlayerHands::LoadHandRecords(HAND_TYPE type) {
    std::vector<HandRecord>& hands = m_handRecords[type];
    if (!IsHandRecordTypeInAList(type)) {
        hands.push_back(Read(type, 0));
        return;
    }
    int count = CorvexPlayerPrefs::GetInt(KeysOf(type).count, 0);
    for (int key = 0; key < count; ++key) {
        // A number without a name is skipped, but the later hands keep their stored numbers. With
        // a count of 3 and no "Hand1Name", the records have the numbers 0 and 2 until the next
        // Rewrite.
        if (CorvexPlayerPrefs::HasKey(NameKey({type, key}))) {
            hands.push_back(Read(type, key));
        }
    }
    if (std::ssize(hands) < count) {
        DebugUtils::LogError(
            this, fmt::format("[PlayerHands]::LoadHandRecords - Expected to load {} hands for {}, but only loaded {}!",
                              count, ToText(type), hands.size()));
    }
}

// The pointer leads into the list and is valid only until the list changes.
const HandRecord* PlayerHands::Find(HAND_TYPE type, const std::string& name) const {
    auto hand = std::ranges::find(HandRecords(type), name, &HandRecord::m_name);
    return hand == HandRecords(type).end() ? nullptr : &*hand;
}

bool PlayerHands::DoesUserHandRecordWithNameExist(const std::string& name) const {
    return Find(HAND_TYPE::USER_SAVED, name) != nullptr;
}

const HandRecord* PlayerHands::TryGetHandRecordForCurrentGameState() const {
    HandOwner owner = m_matchEngine->SelectedHandOwner();
    std::optional<HAND_TYPE> type = TypeOfHand(owner);
    if (!type) {
        return nullptr;
    }
    // A single hand is returned whatever the owner's id is, even if all its slots are empty.
    return IsHandRecordTypeInAList(*type) ? Find(*type, owner.id.ToString()) : &HandRecords(*type).front();
}

// ---- Saving hands

void PlayerHands::SaveHandInList(const std::string& name, HAND_TYPE type, const CardGuids& cards) {
    std::vector<HandRecord>& list = m_handRecords.at(type);
    if (auto known = std::ranges::find(list, name, &HandRecord::m_name); known != list.end()) {
        known->m_cardGuids = cards;
    } else {
        // This number is provisional and may already be taken, for example when hands 0 and 2 were
        // loaded and the new one gets 2. Rewrite erases by the old numbers and then assigns 0, 1
        // and 2.
        list.push_back({type, static_cast<int>(list.size()), name, cards});
    }
    Rewrite(type, list);
}

// Meant for types with a single hand: it takes the first record without looking at the name or
// checking that there is one.
void PlayerHands::SaveSingleHand(HAND_TYPE type, const CardGuids& cards) {
    HandRecord& hand = m_handRecords.at(type).front();
    hand.m_cardGuids = cards;
    Write(hand);
}

void PlayerHands::SetAutosaveHandRecordCardGuid(const GUID& card, int slot) {
    CardGuids cards = HandRecords(HAND_TYPE::AUTOSAVE).front().m_cardGuids;
    // A slot out of range throws here, before anything is stored. A negative one becomes a huge
    // index and throws as well.
    cards.at(static_cast<size_t>(slot)) = card;
    SaveSingleHand(HAND_TYPE::AUTOSAVE, cards);
}

void PlayerHands::SaveHandOf(const HandOwner& owner) {
    // The reference stays valid during the save, because the save changes the record of another
    // type.
    const CardGuids& cards = HandRecords(HAND_TYPE::AUTOSAVE).front().m_cardGuids;
    if (std::optional<HAND_TYPE> type = TypeOfHand(owner); type && IsHandRecordTypeInAList(*type)) {
        SaveHandInList(owner.id.ToString(), *type, cards);
    } else if (type) {
        SaveSingleHand(*type, cards);
    }
}

void PlayerHands::SaveHandFromGameMatchState() {
    SaveHandOf(m_matchEngine->SelectedHandOwner());
}

void PlayerHands::ChangeSlot(const CardDropData& drop, Change change) {
    // Null if the card was dropped on something other than a hand slot; then nothing changes.
    const auto* slot = dynamic_cast<const IHandSlot*>(drop.DropHandler().Get());
    if (slot && !AutosaveHandLocked) {
        // A drop without a card record empties the slot, even for Change::Fill.
        bool isFilled = change == Change::Fill && drop.CardRecord();
        SetAutosaveHandRecordCardGuid(isFilled ? drop.CardRecord()->Guid() : GUID::Invalid, slot->HandIndex());
        // This must follow the autosave, from which it copies all slots and not just the changed
        // one.
        SaveHandOf(drop.Owner());
    }
}

// ---- Removing hands

void PlayerHands::RemoveHandRecordData(HandRecord hand) {
    if (IsHandRecordTypeInAList(hand.m_type)) {
        // The number must be current. After hand 0 is removed, an older copy with number 1 would
        // match the hand that used to be number 2.
        RemoveHandsIf(hand.m_type, [&hand](const HandRecord& any) { return any.m_key == hand.m_key; });
    } else {
        // The record stays in memory, because other methods take front() of a single type without
        // a check.
        Erase(hand);
    }
}

// The test may change the hand it gets. Such a change stays in memory, but if no hand is removed,
// nothing is written here, so the test has to update the settings itself.
void PlayerHands::RemoveHandsIf(HAND_TYPE type, const std::function<bool(HandRecord&)>& isToGo) {
    std::vector<HandRecord> staying;
    for (HandRecord& hand : m_handRecords.at(type)) {
        if (isToGo(hand)) {
            // Rewrite sees only the hands that stay, so the settings of this one must be deleted
            // here.
            Erase(hand);
        } else {
            staying.push_back(hand);
        }
    }
    if (staying.size() < HandRecords(type).size()) {
        Rewrite(type, m_handRecords[type] = std::move(staying));
    }
}

bool PlayerHands::ValidateHandForKeptCardChanges(HandRecord& hand) {
    for (size_t slot = 0; slot < kHandSize; ++slot) {
        if (!m_playerDeckService->GetKeptCard(hand.m_cardGuids[slot])) {
            hand.m_cardGuids[slot] = GUID::Invalid;
            // Deleted at once, since the caller doesn't write the list again unless a hand is
            // removed.
            CorvexPlayerPrefs::DeleteKey(CardKey(hand, slot));
        }
    }
    return hand.ContainsCardGuid(GUID::Invalid);
}

void PlayerHands::ValidateAllHandsForKeptCardChanges() {
    for (size_t number = 0; number < std::size(kKeys); ++number) {
        RemoveHandsIf(static_cast<HAND_TYPE>(number), [this](HandRecord& hand) {
            // The order matters: the validation has to run for hands of all types, and the type
            // then decides whether a gap removes the hand. A campaign hand with a gap stays.
            return ValidateHandForKeptCardChanges(hand) && hand.m_type == HAND_TYPE::USER_SAVED;
        });
    }
}

void PlayerHands::ValidateEventHandRecords(const std::function<bool(const GUID&)>& isPlayed) {
    // The name of an event hand is the text of the event's GUID, as SaveHandOf stores it.
    RemoveHandsIf(HAND_TYPE::EVENT, [&](const HandRecord& hand) { return !isPlayed(GUID(hand.m_name)); });
}

void PlayerHands::ValidateLadderHandRecords(const ILadderModeManager& ladders) {
    // A hand goes if its ladder is unknown or has finished.
    RemoveHandsIf(HAND_TYPE::LADDER, [&](const HandRecord& hand) {
        std::shared_ptr<LadderGL> ladder = ladders.GetLadder(GUID(hand.m_name));
        return !ladder || ladders.LadderHasFinished(ladder->m_ladderData);
    });
}

// Converts nothing itself. Without a stored version it stores 2 and returns false; with a stored 1
// it returns true and leaves the 1 for PlayerHandsV2 to find.
bool PlayerHands::CheckConvertSaveDataToNewFormat() {
    constexpr const char* kKey = PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION_KEY;
    if (!CorvexPlayerPrefs::HasKey(kKey)) {
        CorvexPlayerPrefs::SetInt(kKey, PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION);
    }
    return CorvexPlayerPrefs::GetInt(kKey, 0) != PlayerHandsCommon::PLAYERHANDS_FORMAT_VERSION;
}

}  // namespace gridlane
