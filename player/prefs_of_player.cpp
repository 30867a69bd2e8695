/*
 * Stores settings under a key that is extended by the id of the current player. Each access builds
 * that key with Own, which first moves a value left under the plain key to the player. Reads and
 * queries can therefore write, too. The id is asked for on each call, so a change of player takes
 * effect at once.
 */
#include "player/prefs_of_player.h"

#include "engine/core/json.h"
#include "foundation/guid_json.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

namespace {

/// Older versions kept these settings for the whole device. The first player who is asked about takes them over.
void TakeOver(std::string_view key, const std::string& own) {
    Prefs& prefs = CorvexPlayerPrefs::LocalPrefs();
    // A copy, because the entry is deleted next. Own has checked that the key exists, so the
    // result of find is used without a test.
    Prefs::Value value = prefs.GetEntries().find(key)->second;
    // With the plain key gone, the next player can't take over the same value.
    prefs.DeleteKey(key);
    if (const auto* number = std::get_if<int32_t>(&value)) {
        prefs.SetInt(own, *number);
    } else if (const auto* flag = std::get_if<bool>(&value)) {
        prefs.SetBool(own, *flag);
    } else if (const auto* text = std::get_if<std::string>(&value)) {
        prefs.SetString(own, *text);
    }
}

// For the key "seen" and the player "42" this returns "seen_42". Without a player it returns
// "seen_" and leaves the plain key in place, so that the value waits for someone with an id.
std::string Own(std::string_view key) {
    std::string id = CorvexBackend::Get()->UserId();
    std::string own = fmt::format("{}_{}", key, id);
    if (!id.empty() && CorvexPlayerPrefs::LocalPrefs().HasKey(key)) {
        TakeOver(key, own);
    }
    return own;
}

}  // namespace

int32_t PrefsOfPlayer::GetInt(std::string_view key, int32_t defaultValue) {
    return CorvexPlayerPrefs::GetInt(Own(key), defaultValue);
}
bool PrefsOfPlayer::GetBool(std::string_view key, bool defaultValue) {
    return CorvexPlayerPrefs::GetBool(Own(key), defaultValue);
}
std::string PrefsOfPlayer::GetString(std::string_view key, std::string_view defaultValue) {
    return CorvexPlayerPrefs::GetString(Own(key), defaultValue);
}
std::vector<GUID> PrefsOfPlayer::GetGuids(std::string_view key) {
    try {
        // The default "[]" makes a missing key an empty list without an exception. Text that
        // doesn't parse, or doesn't hold GUIDs, ends in the handler below.
        return ParseJson(GetString(key, "[]")).get<std::vector<GUID>>();
    } catch (const std::exception&) {
        return {};
    }
}

void PrefsOfPlayer::SetInt(std::string_view key, int32_t value) {
    CorvexPlayerPrefs::SetInt(Own(key), value);
}
void PrefsOfPlayer::SetBool(std::string_view key, bool value) {
    CorvexPlayerPrefs::SetBool(Own(key), value);
}
void PrefsOfPlayer::SetString(std::string_view key, std::string_view value) {
    CorvexPlayerPrefs::SetString(Own(key), value);
}
void PrefsOfPlayer::SetGuids(std::string_view key, const std::vector<GUID>& value) {
    SetString(key, JsonText(Json(value)));
}

bool PrefsOfPlayer::HasKey(std::string_view key) {
    return CorvexPlayerPrefs::HasKey(Own(key));
}
void PrefsOfPlayer::DeleteKey(std::string_view key) {
    // Own moves a plain value first, so it is deleted as well and can't come back with the next
    // read.
    CorvexPlayerPrefs::DeleteKey(Own(key));
}

}  // namespace gridlane
