// The hands that the game stores for its next start: the last one of each mode, and those that the player has named.
#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "cards/random_hand.h"
#include "contracts/player/i_player_hands_resource.h"
#include "engine/core/guid.h"

namespace gridlane {

struct PlayerHandsCommon {
    static constexpr const char* PLAYERHANDS_FORMAT_VERSION_KEY = "PlayerHandsFormatVersion";
    static constexpr int PLAYERHANDS_FORMAT_VERSION = 2;
    static constexpr const char* PLAYER_GENERATED_COLLECTION_NAME = "Player-Generated";
    /// This collection has only one hand: the last one that the player has built in any mode.
    static constexpr const char* AUTOSAVE_COLLECTION_NAME = "Autosave";
    static constexpr const char* AUTOSAVE_HAND_NAME = "00000000-0000-0000-0000-000000000000";
};

/// A hand refers to its cards by their identifiers, so that a card that was sold leaves an empty slot.
struct SavedPlayerHandData {
    std::string m_name{};
    std::array<GUID, kHandSize> m_cardGuids{};  // invalid for an empty slot
};

/// Always returns five, with null where the slot is empty or its card is no longer kept.
CardRecordList CreateCardRecordsArrayFromSavedPlayerHandData(const IPlayerDeckService& deck,
                                                             const SavedPlayerHandData& hand);

/// Saved hands by name. The player can't leave a name empty, but older versions of the game may have left such a hand.
/// It can be used, renamed and deleted like any other, and an error is logged.
class SavedPlayerHandCollection {
public:
    explicit SavedPlayerHandCollection(std::string name) : m_name(std::move(name)) {}

    const std::string& Name() const { return m_name; }
    const std::vector<SavedPlayerHandData>& SavedPlayerHands() const { return m_savedPlayerHands; }
    bool DoesSaveHandExist(const std::string& name) const;
    /// Null when there is no such hand.
    const SavedPlayerHandData* GetSavedHand(const std::string& name) const;

    /// Replaces the hand with the same name, or adds the hand at the end.
    void SetSavedHand(SavedPlayerHandData hand);
    void RemoveSavedHand(const std::string& name);
    void SortByName();

private:
    std::string m_name;
    std::vector<SavedPlayerHandData> m_savedPlayerHands;
};

struct PlayerHandsResourceFactory {
    static constexpr const char* SAVED_PLAYER_HAND_STORE_KEY = "SavedPlayerHandStore";  // the player's id follows

    /// Reads all hands of the player who is logged in from the settings; every change writes all of them back. Of two
    /// that live at once the later write wins. Hands that can't be read count as none.
    static std::unique_ptr<IPlayerHandsResource> ConstructNew();
};

}  // namespace gridlane
