#include "player/deck/unsent_keeps.h"

#include "engine/core/json.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

namespace {

constexpr const char* kKey = "UnsentKeeps";

/// Has an entry for each card, which tells whether the card is locked too. Empty if the stored text can't be read.
Json Noted() {
    Json noted = Json::parse(CorvexPlayerPrefs::LocalPrefs().GetString(kKey, "{}"), nullptr, false);
    return noted.is_object() ? noted : Json::object();
}

void Write(const Json& noted) {
    CorvexPlayerPrefs::LocalPrefs().SetString(kKey, noted.dump());
}

}  // namespace

void UnsentKeeps::Note(const Keep& keep) {
    Json noted = Noted();
    noted[keep.card.ToString()] = keep.isLocked;
    Write(noted);
}

void UnsentKeeps::Forget(const GUID& card) {
    if (Json noted = Noted(); noted.erase(card.ToString()) > 0) {
        Write(noted);
    }
}

std::vector<UnsentKeeps::Keep> UnsentKeeps::Take() {
    std::vector<Keep> keeps;
    Json noted = Noted();
    if (!noted.empty()) {
        Write(Json::object());
    }
    for (const auto& [card, isLocked] : noted.items()) {
        keeps.push_back({GUID(card), isLocked == true});
    }
    return keeps;
}

}  // namespace gridlane
