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
    /// Five cards, null where a slot is empty.
    virtual void SaveHand(const std::string& collection, const std::string& hand, const CardRecordList& cards) = 0;
    virtual void DeleteHand(const std::string& collection, const std::string& hand) = 0;
    virtual void Save() = 0;
    /// None when there is no such hand. Null also where the card is no longer kept.
    virtual std::optional<CardRecordList> LoadHand(const std::string& collection, const std::string& hand,
                                                   const IPlayerDeckService& deck) const = 0;
    /// A copy; null when there is none.
    virtual std::shared_ptr<SavedPlayerHandCollection> GetCollection(const std::string& collection) const = 0;
};

}  // namespace gridlane
