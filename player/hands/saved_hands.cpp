/*
 * Holds the saved hands of one player in memory, as collections of named hands, and stores them as
 * one JSON text in the settings. The resource reads that text when it is constructed, answers
 * lookups from memory, and writes everything back after a save or a deletion. A missing hand gives
 * null or nothing, while a hand whose cards are gone still loads with empty slots. Empty names are
 * logged but handled like others.
 */
#include "player/hands/saved_hands.h"

#include <algorithm>

#include "cards/card_record.h"
#include "cards/card_record_utils.h"
#include "engine/core/json.h"
#include "foundation/guid_json.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

namespace {

// The default argument is evaluated where the function is called, so the log shows the name of the
// calling method. It only logs; the caller goes on.
void ComplainIfNameless(const std::string& name, std::string_view complaint,
                        std::string_view method = __builtin_FUNCTION()) {
    if (name.empty()) {
        DebugUtils::LogErrorFromStatic(fmt::format("[SavedPlayerHandCollection]::{} - {}", method, complaint), method);
    }
}

using SavedPlayerHandStore = std::vector<SavedPlayerHandCollection>;

std::string SerialiseSavedPlayerHandStore(const SavedPlayerHandStore& store) {
    Json collections = Json::array();
    for (const SavedPlayerHandCollection& collection : store) {
        Json hands = Json::array();
        for (const SavedPlayerHandData& hand : collection.SavedPlayerHands()) {
            hands.push_back({{"Name", hand.m_name}, {"CardGuids", hand.m_cardGuids}});
        }
        collections.push_back({{"Name", collection.Name()}, {"SavedPlayerHands", hands}});
    }
    // The count is written for the reader of the text; loading goes by the array alone.
    return Json{{"SavedPlayerHandCollections", collections}, {"Count", store.size()}}.dump();
}

// It's all or nothing: broken JSON or a value of the wrong type throws, and the collections that
// were read before it are dropped too. Missing entries don't throw, since they have defaults.
SavedPlayerHandStore DeserialiseSavedPlayerHandStore(const std::string& text) try {
    SavedPlayerHandStore store;
    // value() returns a copy, so the loop doesn't depend on the parsed document, which is gone by
    // the time the body runs.
    for (const Json& stored : Json::parse(text).value("SavedPlayerHandCollections", Json::array())) {
        SavedPlayerHandCollection& collection = store.emplace_back(stored.value("Name", ""));
        for (const Json& hand : stored.value("SavedPlayerHands", Json::array())) {
            // If a name occurs twice in a collection, the later hand replaces the earlier one.
            collection.SetSavedHand(
                {hand.value("Name", ""), hand.value("CardGuids", SavedPlayerHandData().m_cardGuids)});
        }
    }
    return store;
} catch (const std::exception& error) {
    DebugUtils::LogErrorFromStatic(fmt::format("The saved hands can't be read: {}", error.what()));
    return {};
}

// Works on the state that it read at construction, so it doesn't see what another instance saves
// later.
class PlayerHandsV2Resource final : public IPlayerHandsResource {
public:
    PlayerHandsV2Resource() {
        // An unreadable text isn't overwritten here; it stays in the settings until the next save.
        // If there is no text, an empty store is written.
        if (std::string text = CorvexPlayerPrefs::GetString(m_key, ""); !text.empty()) {
            m_store = DeserialiseSavedPlayerHandStore(text);
        } else {
            Save();
        }
    }

    bool Exists(const std::string& collection, const std::string& hand) const override {
        auto found = Find(m_store, collection);
        return found != m_store.end() && found->DoesSaveHandExist(hand);
    }

    std::optional<CardRecordList> LoadHand(const std::string& collection, const std::string& hand,
                                           const IPlayerDeckService& deck) const override {
        auto found = Find(m_store, collection);
        const SavedPlayerHandData* saved = found != m_store.end() ? found->GetSavedHand(hand) : nullptr;
        // No value means that the collection or the hand is missing. A hand without any kept cards
        // still gives a list, filled with nulls.
        return saved ? std::optional(CreateCardRecordsArrayFromSavedPlayerHandData(deck, *saved)) : std::nullopt;
    }

    // The caller gets a copy, so changes to it don't reach the store.
    std::shared_ptr<SavedPlayerHandCollection> GetCollection(const std::string& collection) const override {
        auto found = Find(m_store, collection);
        return found != m_store.end() ? std::make_shared<SavedPlayerHandCollection>(*found) : nullptr;
    }

    void SaveHand(const std::string& collection, const std::string& hand, const CardRecordList& cards) override {
        SavedPlayerHandData saved{hand};
        // Cards beyond the hand size are ignored, and missing ones leave their slots invalid:
        // three cards fill slots 0 to 2.
        for (size_t slot = 0; slot < std::min(cards.size(), kHandSize); ++slot) {
            saved.m_cardGuids[slot] = cards[slot] ? cards[slot]->Guid() : GUID::Invalid;
        }
        auto found = Find(m_store, collection);
        // The first hand that is saved under a new collection name creates the collection.
        SavedPlayerHandCollection& hands = found != m_store.end() ? *found : m_store.emplace_back(collection);
        ComplainIfNameless(hand, "A hand is saved whose name is null/empty");
        hands.SetSavedHand(std::move(saved));
        // Other collections, and this one while the feature is off, keep the order in which their
        // hands were first saved.
        if (FeatureSetManager::SavedHandsUpdate() &&
            collection == PlayerHandsCommon::PLAYER_GENERATED_COLLECTION_NAME) {
            hands.SortByName();
        }
        Save();
    }

    void DeleteHand(const std::string& collection, const std::string& hand) override {
        // An unknown collection changes nothing. An unknown hand in a known one still causes a
        // write.
        if (auto found = Find(m_store, collection); found != m_store.end()) {
            found->RemoveSavedHand(hand);
            Save();
        }
    }

    void Save() override { CorvexPlayerPrefs::SetString(m_key, SerialiseSavedPlayerHandStore(m_store)); }

private:
    // A template, so that const methods get a const iterator and the others one through which they
    // can change the collection.
    template <class Store>
    static std::ranges::iterator_t<Store> Find(Store& store, const std::string& name) {
        return std::ranges::find(store, name, &SavedPlayerHandCollection::Name);
    }

    // Fixed at construction, so the player must be logged in by then, and the instance stays with
    // that player. It is initialised before the constructor's body, which reads from it.
    std::string m_key = PlayerHandsResourceFactory::SAVED_PLAYER_HAND_STORE_KEY + CorvexBackend::Get()->UserId();
    SavedPlayerHandStore m_store;
};

}  // namespace

CardRecordList CreateCardRecordsArrayFromSavedPlayerHandData(const IPlayerDeckService& deck,
                                                             const SavedPlayerHandData& hand) {
    return CardRecordUtils::CreateCardRecordsArrayFromGuids(deck, hand.m_cardGuids);
}

bool SavedPlayerHandCollection::DoesSaveHandExist(const std::string& name) const {
    ComplainIfNameless(name, "Cannot check for a saved hand when name is null/empty");
    return std::ranges::count(m_savedPlayerHands, name, &SavedPlayerHandData::m_name) > 0;
}

// The pointer leads into the collection and may dangle once a hand is added, removed or sorted.
const SavedPlayerHandData* SavedPlayerHandCollection::GetSavedHand(const std::string& name) const {
    ComplainIfNameless(name, "Cannot get a savedHand for a null/empty name.");
    auto found = std::ranges::find(m_savedPlayerHands, name, &SavedPlayerHandData::m_name);
    return found != m_savedPlayerHands.end() ? &*found : nullptr;
}

void SavedPlayerHandCollection::SetSavedHand(SavedPlayerHandData hand) {
    // A replaced hand keeps its place in the order. The search must come before the move, which
    // takes the name away.
    auto found = std::ranges::find(m_savedPlayerHands, hand.m_name, &SavedPlayerHandData::m_name);
    (found != m_savedPlayerHands.end() ? *found : m_savedPlayerHands.emplace_back()) = std::move(hand);
}

void SavedPlayerHandCollection::RemoveSavedHand(const std::string& name) {
    ComplainIfNameless(name, "Cannot remove a saved hand where name is null/empty");
    std::erase_if(m_savedPlayerHands, [&name](const SavedPlayerHandData& hand) { return hand.m_name == name; });
}

void SavedPlayerHandCollection::SortByName() {
    // Names are compared by their character codes, so "Zed" comes before "ace".
    std::ranges::stable_sort(m_savedPlayerHands, {}, &SavedPlayerHandData::m_name);
}

std::unique_ptr<IPlayerHandsResource> PlayerHandsResourceFactory::ConstructNew() {
    return std::make_unique<PlayerHandsV2Resource>();
}

}  // namespace gridlane
