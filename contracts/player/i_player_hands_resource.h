// The hands that the player has saved, in named collections.
#pragma once

#include <optional>
#include <string>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

class IPlayerDeckService;
class SavedPlayerHandCollection;

class IPlayerHandsResource {
public:
    virtual ~IPlayerHandsResource() = default;
    virtual bool Exists(const std::string& collection, const std::string& hand) const = 0;
    /// Saves five cards; null for an empty slot.
    virtual void SaveHand(const std::string& collection, const std::string& hand, const CardRecordList& cards) = 0;
    virtual void DeleteHand(const std::string& collection, const std::string& hand) = 0;
    virtual void Save() = 0;
    /// Loads a hand; no result when there is none of that name. A card is null if the slot is empty, or if the player
    /// no longer has that card.
    virtual std::optional<CardRecordList> LoadHand(const std::string& collection, const std::string& hand,
                                                   const IPlayerDeckService& deck) const = 0;
    /// A copy of the collection, or null.
    virtual std::shared_ptr<SavedPlayerHandCollection> GetCollection(const std::string& collection) const = 0;
};

}  // namespace gridlane
