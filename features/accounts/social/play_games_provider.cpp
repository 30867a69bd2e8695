/*
 * Connects the social layer to the Play Games library: signing in, people, achievements and
 * scores. Activate turns the configured pairs of title and id into the maps that later lookups
 * use, so it has to run first. LogIn_GPGS ends in OnAuthenticate_GPGS, which fills in the player's
 * user, keeps the server code and reports the result to CorvexSocial. Data about other people goes
 * through the same SetupUser. Scores are converted from the board's format before they are sent.
 */
#include "features/accounts/social/play_games_provider.h"

#include "engine/core/preferences.h"
#include "engine/core/while_alive.h"
#include "features/accounts/social/corvex_social.h"
#include "platform/corvex_core.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;
// Set to 1 by a successful sign-in and to -1 by a failed one; LogOut_GPGS leaves it as it is.
constexpr char kAuthenticatedKey[] = "AuthenticatedGPGS";

void Log(const std::string& text) {
    CorvexCore::Log("CorvexSocial[GPGS] - " + text);
}

/// Converts to the units of Play Games, which counts in whole numbers and measures time in milliseconds.
int64_t ToPlayGamesScore(int64_t score, EScoreFormatType format) {
    // Division drops the decimals: 1234 with two decimals is 12.34 and is sent as 12. Times become
    // milliseconds, so 5 minutes give 300000 and 250 hundredths give 2500. Whole numbers and both
    // money formats pass unchanged.
    switch (format) {
        case EScoreFormatType::k_eFixedPoint1DP:
            return score / 10;
        case EScoreFormatType::k_eFixedPoint2DP:
            return score / 100;
        case EScoreFormatType::k_eFixedPoint3DP:
            return score / 1000;
        case EScoreFormatType::k_eElapsedTimeMin:
            return score * 60000;
        case EScoreFormatType::k_eElapsedTimeSec:
            return score * 1000;
        case EScoreFormatType::k_eElapsedTimeHun:
            return score * 10;
        default:
            return score;
    }
}

}  // namespace

PlayGamesProvider::PlayGamesProvider(CorvexSocial& social, Settings settings, std::shared_ptr<IPlayGamesSdk> sdk)
    : m_social(social), m_settings(std::move(settings)), m_sdk(std::move(sdk)) {}

void PlayGamesProvider::Activate() {
    m_GPGAchievementsMap = ReadItems(m_settings.m_GPGAchievementIds, "achievement");
    m_GPGLeaderboardMap = ReadItems(m_settings.m_GPGLeaderboardIds, "leaderboard");
    if (m_settings.m_sGPGSAuthScopes.empty()) {
        CorvexCore::LogWarning("CorvexSocial[GPGS] - No auth scopes specified. Will fallback to games_lite.");
    }
    for (const std::string& scope : m_settings.m_sGPGSAuthScopes) {
        Log("Adding auth scope: " + scope);
    }
    m_sdk->Activate(m_settings.m_sGPGSAuthScopes);
}

PlayGamesProvider::IdsByTitle PlayGamesProvider::ReadItems(const std::vector<GooglePlayGamesItem>& items,
                                                           std::string_view kind) {
    IdsByTitle ids;
    // An incomplete item is logged and skipped. emplace leaves an existing entry alone, so of two
    // items with the same title the first keeps its id.
    for (const GooglePlayGamesItem& item : items) {
        if (item.m_sTitle.empty() || item.m_nUniqueId.empty()) {
            Log(fmt::format(
                "Could not add a google play games {} because either the title or unique ID are empty/null.", kind));
        } else if (!ids.emplace(item.m_sTitle, item.m_nUniqueId).second) {
            Log(
                fmt::format("Could not add a google play games {0} because there is already one with the same key in "
                            "the {0}s map.",
                            kind));
        }
    }
    return ids;
}

// ---- Signing in and out

void PlayGamesProvider::LogIn_GPGS(bool bSilentLogInOnly) {
    // Runs the same handler as a fresh sign-in, so the user, the code and the report are brought
    // up to date without authenticating again.
    if (IsLoggedIn_GPGS()) {
        OnAuthenticate_GPGS(true);
        return;
    }
    Log(std::string("Logging in ") + (bSilentLogInOnly ? "(silently)" : "") + "...");
    m_sdk->Authenticate(bSilentLogInOnly, WhileAlive(this, &PlayGamesProvider::OnAuthenticate_GPGS));
}

void PlayGamesProvider::OnAuthenticate_GPGS(bool isLoggedIn) {
    Log(std::string("auth callback, user logged in = ") + (isLoggedIn ? "True" : "False"));
    Preferences::SetInt(kAuthenticatedKey, isLoggedIn ? 1 : -1);
    if (!isLoggedIn) {
        m_social->ReportLogIn(kPlayGames, false);
        return;
    }
    // Without a profile the sign-in still counts, but the user isn't filled in and NewUserData
    // isn't raised.
    if (std::shared_ptr<PlayGamesProfile> profile = m_sdk->LocalUser()) {
        SetupUser(m_social->PlayerUser(), profile);
        CorvexCore::Log("CorvexSocial[GPGS]: Local user set up " + m_social->PlayerUser()->m_sName);
        CorvexSocial::NewUserData.Raise(kPlayGames);
        CorvexCore::Log("[GPGS] User Id: " + profile->id);
    }
    m_sGPGSAuthCode = m_sdk->ServerAuthCode();
    if (m_sGPGSAuthCode.empty()) {
        CorvexCore::LogError("[GPGS] No GPGSAuthCode received!");
    } else {
        Log("A server auth code was received.");
    }
    // Reported last, so whoever reacts to the log-in finds the user and the code in place.
    m_social->ReportLogIn(kPlayGames, true);
}

void PlayGamesProvider::LogOut_GPGS() {
    Log("Logging out...");
    m_sdk->SignOut();
    CorvexSocial::NetworkLogOut.Raise(kPlayGames);
}

// ---- People

void PlayGamesProvider::SetupUser(const std::shared_ptr<SocialUser>& user,
                                  const std::shared_ptr<PlayGamesProfile>& profile) const {
    SocialUsers::SetupUser_GPGS(*user, profile);
    // Image() comes last because its first call starts the download: with pictures turned off, or
    // without an address, this line loads nothing. A picture that is there already leaves the flag
    // false.
    user->m_bGPGSIsWaitingForImage =
        m_settings.m_bGPGSDownloadProfilePictures && !profile->avatarAddress.empty() && !profile->Image();
    if (user->m_bGPGSIsWaitingForImage && m_settings.m_bGPGSLogging) {
        CorvexCore::Log("CorvexSocial[GPGS]: Requesting profile picture data for user:" + user->m_sName +
                        " at url:" + profile->avatarAddress);
    }
}

void PlayGamesProvider::RequestUserData_GPGS(const std::vector<std::string>& ids) {
    if (ids.empty()) {
        return;
    }
    auto received = [this](const std::vector<std::shared_ptr<PlayGamesProfile>>& profiles) {
        if (profiles.empty()) {
            return;
        }
        CorvexCore::Log(fmt::format("CorvexSocial[GPGS]: User data received for {} users.", profiles.size()));
        // Users are found or added by their user name, not their id, and the event follows once
        // after the whole batch.
        for (const std::shared_ptr<PlayGamesProfile>& profile : profiles) {
            SetupUser(m_social->Users().GetAddUser(profile->userName), profile);
        }
        CorvexSocial::NewUserData.Raise(kPlayGames);
    };
    m_sdk->LoadUsers(ids, WhileAlive(this, received));
}

// ---- Achievements and scores

std::vector<std::string> PlayGamesProvider::GetAchievementIds_GPGS() const {
    std::vector<std::string> titles;
    if (!m_settings.m_sGPGServicesID.empty() && m_social->IsLoggedIn(kPlayGames)) {
        // Erasing from a copy lists a title only once even when the settings repeat it, and
        // walking the settings keeps their order instead of the map's sorted one.
        IdsByTitle left = m_GPGAchievementsMap;
        for (const GooglePlayGamesItem& item : m_settings.m_GPGAchievementIds) {
            if (!item.m_nUniqueId.empty() && left.erase(item.m_sTitle) > 0) {
                titles.push_back(item.m_sTitle);
            }
        }
    }
    return titles;
}

void PlayGamesProvider::ReportAchievement_GPGS(const std::string& name, float percent) {
    if (IsLoggedIn_GPGS()) {
        m_sdk->ReportProgress(name, percent);
    }
}

void PlayGamesProvider::PostScore_GPGS(const std::string& name, int64_t score, EScoreFormatType format) {
    if (!m_social->IsLoggedIn(kPlayGames)) {
        return;
    }
    // The caller passes the game's name; a board without an id at Play Games gets a log line and
    // no post.
    auto id = m_GPGLeaderboardMap.find(name);
    if (id == m_GPGLeaderboardMap.end()) {
        Log(" Unable to find leaderboard " + name);
        return;
    }
    int64_t converted = ToPlayGamesScore(score, format);
    if (m_social->IsLeaderboardLogging()) {
        Log(fmt::format("posting converted score {} to {}", converted, id->second));
    }
    m_sdk->ReportScore(converted, id->second);
}

}  // namespace gridlane
