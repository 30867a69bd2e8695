/*
 * Takes in the player's profile, which arrives by event as a typed record or as JSON, and keeps
 * the name, dates and flags. Either form must first pass TakeUserId; its figures then go through
 * TakeFigures and its flags through TakeFlags, so both are treated alike. Level, XP, Elo score and
 * free slots are not stored here but routed on as events. The flags are also used to tag the
 * player in the support metadata.
 */
#include "player/player.h"

#include "contracts/game/game_event_code.h"
#include "contracts/game/module_table.h"
#include "engine/core/json.h"
#include "engine/program/clock.h"
#include "engine/program/random.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/corvex_backend.h"
#include "network/corvex_json_util.h"
#include "network/records/root_responses.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_support.h"
#include "platform/time/time_utils.h"
#include "player/player_level.h"

namespace gridlane {

DESCRIBED(PlayerComponent)
DESCRIBED(Player)

namespace {

constexpr const char* kDisplayNameKey = "PlayerDisplayName";
constexpr int kFirstEloScore = 1500;

/// If the text is empty, the date doesn't change.
void TakeDate(DateTime& date, const std::string& text) {
    if (!text.empty()) {
        date = TimeUtils::ParseJavaScriptISODateTimeString(text);
    }
}

const bool s_registered = ModuleTable::Register<Player>() && ModuleTable::Register<PlayerLevel>();

}  // namespace

/// The figures that both forms of a profile have.
struct Player::Figures {
    int raceQuota;
    int xp;
    int eloScore;
    int freeSlots;  // negative when the garage holds more cards than it should
    std::string registrationDate;
    std::string lastLoginDate;
};

void Player::OnCreated() {
    m_registrationDate = m_lastLoginDate = Clock::UtcNow();  // until a profile brings the real dates
    m_subscription = EventRouter::Global().Subscribe(this, {GameEventCode::Network_ReceivedUserProfile},
                                                     &Player::OnNetworkReceivedUserProfile);
    CorvexSupport::UpdateMetadata.Add(this, &Player::UpdateSupportMetadata);
}

int Player::PlayerRQ() const {
    return PlayerLevel()->Level();
}

void Player::SetDisplayName(const std::string& name) {
    m_displayName = name;
    CorvexPlayerPrefs::SetString(kDisplayNameKey, name);
}

// A name saved in the preferences wins over the one in memory. Otherwise a random number is padded
// to seven digits, so 42 gives "Gridlane0000042", and is saved so that later calls return the same
// name.
std::string Player::GetDisplayName() {
    if (CorvexPlayerPrefs::HasKey(kDisplayNameKey)) {
        m_displayName = CorvexPlayerPrefs::GetString(kDisplayNameKey, "");
    } else {
        SetDisplayName(fmt::format("Gridlane{:07}", Random::Range(0, 10'000'000)));
    }
    return m_displayName;
}

void Player::OnNetworkReceivedUserProfile(const Param& parameter) {
    if (const auto* record = parameter.As<UserDto>()) {
        HandleReceivedUserProfile(*record);
    } else if (const auto* profile = parameter.As<Json>()) {
        HandleReceivedUserProfile(*profile);
    }
}

void Player::HandleReceivedUserProfile(const UserDto& profile) {
    // Nothing of a profile is used if its identifier is empty or belongs to another user.
    if (profile.corvexId->empty() || !TakeUserId(*profile.corvexId)) {
        return;
    }
    // Figures read with value() have to be present; only a missing Elo score has a substitute,
    // 1500. Free slots are a difference: 10 slots with 12 used give -2.
    TakeFigures({.raceQuota = profile.raceQuota.value(),
                 .xp = profile.xp.value(),
                 .eloScore = profile.eloScore.value_or(kFirstEloScore),
                 .freeSlots = profile.garageSlots.value() - profile.garageSlotsUsed.value(),
                 .registrationDate = *profile.registrationDate,
                 .lastLoginDate = *profile.previousLoginDate});
    if (profile.cohorts) {
        Route(GameEventCode::Network_ReceivedCohorts, *profile.cohorts);
    }
    TakeFlags(profile.flags);
    m_activeDaysCounter = profile.activeDaysCounter.value_or(0);
    m_lastActiveDate = TimeUtils::ParseJavaScriptISODateTimeString(*profile.lastActiveDate);
    m_activeDaysNew = profile.activeDaysNew.value_or(false);
}

void Player::HandleReceivedUserProfile(const Json& profile) {
    auto text = [&profile](const char* key) {
        // A missing key and a value that is no string both give an empty text, which TakeDate
        // later ignores.
        auto at = profile.find(key);
        return at != profile.end() && at->is_string() ? at->get<std::string>() : "";
    };
    auto number = [&profile](const char* key, int otherwise = 0) {
        return CorvexJsonUtil::GetInt(profile, key, otherwise);
    };
    if (!profile.contains("corvexId") || !TakeUserId(text("corvexId"))) {
        return;
    }
    TakeFigures({.raceQuota = number("raceQuota"),
                 .xp = number("xp"),
                 .eloScore = number("eloScore", kFirstEloScore),
                 .freeSlots = number("garageSlots") - number("garageSlotsUsed"),
                 .registrationDate = text("registrationDate"),
                 .lastLoginDate = text("lastLoginDate")});
    // Three cases differ: without the key no event is routed, an object is passed along, and any
    // other value, such as null, routes the event without a parameter.
    if (auto cohorts = profile.find("cohorts"); cohorts != profile.end()) {
        if (cohorts->is_object()) {
            Route(GameEventCode::Network_ReceivedCohorts, *cohorts);
        } else {
            Route(GameEventCode::Network_ReceivedCohorts);
        }
    }
    // A missing "flags" must stay distinct from 0: the former keeps the flags known so far, the
    // latter clears them. The active-day fields are not touched by this form of the profile.
    TakeFlags(profile.contains("flags") ? std::optional(number("flags")) : std::nullopt);
}

// Checks that the profile belongs to the logged-in user and, only then, replaces the display name.
// Callers must stop when it returns false.
bool Player::TakeUserId(const std::string& userId) {
    std::string loggedIn = CorvexBackend::Get()->UserId();
    if (userId != loggedIn) {
        DebugUtils::LogError(this,
                             fmt::format("Player:OnNetworkReceivedUserProfile - received userId {} does not match "
                                         "logged in userId {}",
                                         userId, loggedIn),
                             "HandleReceivedUserProfile");
        return false;
    }
    // The mask leaves 0 to 65535, which fits the five digits: 42 gives "Gridlane00042". This
    // overwrites a random name from GetDisplayName, also in the preferences. Two users can end up
    // with the same name.
    SetDisplayName(fmt::format("Gridlane{:05}", GUID(userId).GetHashCode() & 0xFFFF));
    return true;
}

void Player::TakeFigures(const Figures& figures) {
    TakeDate(m_registrationDate, figures.registrationDate);
    TakeDate(m_lastLoginDate, figures.lastLoginDate);
    // PlayerRQ reads the level back from PlayerLevel, not from a field of this class.
    Route(GameEventCode::PlayerLevel_SetLevel, figures.raceQuota);
    Route(GameEventCode::PlayerLevel_SetXP, figures.xp);
    Route(GameEventCode::PlayerLevel_SetEloScore, figures.eloScore);
    Route(GameEventCode::PlayerDeck_SetNumFreeSlots, figures.freeSlots);
}

void Player::TakeFlags(std::optional<int64_t> flags) {
    if (flags) {
        // The cast to int32_t keeps the low 32 bits, so 4294967297 would be read as 1.
        m_profileFlags = static_cast<ProfileFlags>(static_cast<int32_t>(*flags));
    }
    // exchange returns the old value, so the body runs for the first accepted profile only. It
    // must follow the assignment above, because it records the VIP0 flag as that profile left it;
    // later profiles don't change the record.
    if (!std::exchange(m_receivedFirstUserProfileUpdate, true)) {
        m_hadPurchasedIAPAtFirstUserProfileUpdate = IsFlagSet(ProfileFlags::VIP0);
    }
}

void Player::UpdateSupportMetadata(SupportMetadata& support) {
    // Each flag is tested on its own, so a player with VIP1 and VIP3 gets both tags. VIP0 has no
    // tag.
    for (auto [flag, tag] : {std::pair(ProfileFlags::VIP1, "vip1"), std::pair(ProfileFlags::VIP2, "vip2"),
                             std::pair(ProfileFlags::VIP3, "vip3")}) {
        if (IsFlagSet(flag)) {
            support.tags.emplace_back(tag);
        }
    }
    // The social service may be null; that counts as having no Facebook identifier, and neither
    // the tag nor the fact is added.
    if (std::string facebookId = m_socialService ? m_socialService->PlayerFacebookId() : ""; !facebookId.empty()) {
        support.tags.emplace_back("facebook");
        support.facts["facebookId"] = facebookId;
    }
}

}  // namespace gridlane
