/*
 * Keeps the boards of the player and friends in step with the stored scores, Facebook and Play
 * Games. The player's best is held in the preferences under the board's name; ReportScore and
 * SyncScore bring it to the board and on to the providers. RequestScores then fetches friends'
 * scores, and the answer is kept on the Facebook board and merged through the same insertion,
 * which keeps one best score per user. Facebook boards limited to a day or a week also store the
 * player's scores per day, so that old ones can drop out. NewLeaderboardData tells listeners after
 * a merge or a removal.
 */
#include "features/accounts/social/social_leaderboards.h"

#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "features/accounts/social/corvex_social.h"
#include "foundation/text/parse.h"
#include "foundation/text/split.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

namespace {

constexpr ESocialProvider kFacebook = ESocialProvider::k_eFacebook;
constexpr ESocialProvider kPlayGames = ESocialProvider::k_eGooglePlayGameServices;
// Stands for no score both in the preferences and in GetScore's answer, so a score of -1 can't be
// told from none.
constexpr int64_t kNoScore = -1;

bool IsOnFacebook(const SocialLeaderboard& board) {
    return HasAny(board.m_eProvider, kFacebook);
}

// ---- What is stored

int64_t Today() {
    // Whole days since 1970 in UTC, so a day's scores change over at midnight UTC, not at the
    // player's midnight.
    return Clock::UtcNow().UnixSeconds() / 86400;
}

std::string DayKey(const SocialLeaderboard& board, int daysAgo) {
    // On day 20000 the score of two days ago on a board named race has the key race_19998.
    return fmt::format("{}_{}", board.name, Today() - daysAgo);
}

int64_t Stored(const std::string& key) {
    return Parse<int64_t>(CorvexPlayerPrefs::GetString(key, "")).value_or(kNoScore);
}

bool StoreIfBest(const SocialLeaderboard& board, const std::string& key, int64_t score) {
    int64_t best = Stored(key);
    // An equal score isn't a new best, so ReportScore doesn't post it again.
    bool isBest = best == kNoScore || board.IsBetter(score, best);
    if (isBest) {
        CorvexPlayerPrefs::SetString(key, std::to_string(score));
    }
    return isBest;
}

/// For how many days a score counts on a board for which the game must keep track of that itself; 0 for ever.
int DaysKept(const SocialLeaderboard& board) {
    if (!IsOnFacebook(board) || board.m_timeScope == ELeaderboardTimeScope::k_eAllTime) {
        return 0;
    }
    return board.m_timeScope == ELeaderboardTimeScope::k_eWeek ? 7 : 1;
}

/// Stores the best score of the days that still count as the board's best, and returns it.
int64_t RetrieveLocalTimeScopeScore(const SocialLeaderboard& board) {
    constexpr int kDaysSwept = 365;
    int64_t best = kNoScore;
    // A weekly board counts today and the six days before; entries from 7 to 364 days ago are
    // deleted on the way. With 900 from eight days ago and 700 from yesterday, 900 goes and 700
    // becomes the best.
    for (int daysAgo = 0; daysAgo < kDaysSwept; ++daysAgo) {
        std::string key = DayKey(board, daysAgo);
        int64_t score = Stored(key);
        if (score != kNoScore && daysAgo >= DaysKept(board)) {
            CorvexPlayerPrefs::DeleteKey(key);
        } else if (score != kNoScore && (best == kNoScore || board.IsBetter(score, best))) {
            best = score;
        }
    }
    // Overwrites even a better old best, which may come from a day that no longer counts. Without
    // a score it writes -1, which Stored reads as none.
    CorvexPlayerPrefs::SetString(board.name, std::to_string(best));
    CorvexCore::Log(fmt::format("CorvexSocial[RetrieveLocalTimeScopeScore]: set {} {} high score to: {}", board.name,
                                DaysKept(board) == 1 ? "daily" : "weekly", best));
    return best;
}

/// For how many days this value has been known.
int64_t GetUserScoreAge(const SocialLeaderboard& board, const std::string& userId, int64_t value) {
    std::string key = board.name + "_" + userId;
    // The entry holds the value and the day it was first seen. With 500_20000 stored, asking for
    // 500 on day 20003 gives 3; another value or an unreadable entry starts again at 0 from today.
    std::vector<std::string> seen = Split(CorvexPlayerPrefs::GetString(key, ""), '_');
    if (seen.size() == 2 && Parse<int64_t>(seen[0]) == value && Parse<int64_t>(seen[1])) {
        return Today() - *Parse<int64_t>(seen[1]);
    }
    CorvexPlayerPrefs::SetString(key, fmt::format("{}_{}", value, Today()));
    return 0;
}

}  // namespace

SocialLeaderboards::SocialLeaderboards(CorvexSocial& social) : m_social(social) {
    CorvexSocial::NewUserData.Add(this, &SocialLeaderboards::MergeUserScores);
    social.ScoresWanted.Add(this, &SocialLeaderboards::RequestScores);
    social.ScoresUnwanted.Add(this, &SocialLeaderboards::RemoveScores);
    social.UserRemoved.Add(this, &SocialLeaderboards::RemoveScoresOf);
}

// ---- The boards

bool SocialLeaderboards::AddLeaderboard(SocialLeaderboard board) {
    if (board.name.empty()) {
        CorvexCore::LogWarning("CorvexSocial.AddLeaderboard: leaderboard has a null or empty name!");
        return false;
    }
    ESocialProvider providers = m_social->Active(board.m_eProvider);
    SocialLeaderboard* known = Find(board.name);
    if (known) {
        // A board that is known already only gains providers; the other settings in the argument
        // are ignored.
        known->m_eProvider = known->m_eProvider | providers;
    } else {
        board.m_eProvider = providers;
        known = &m_leaderboards.emplace_back(std::move(board));
        // Puts the stored best on the new board; k_eNone names no provider to post it to.
        SyncScore(known->name, ESocialProvider::k_eNone);
    }
    KeepProvidersThatServe(*known, providers);
    LogDetail(fmt::format("Added leaderboard '{}'.", known->name));
    return true;
}

void SocialLeaderboards::KeepProvidersThatServe(SocialLeaderboard& board, ESocialProvider added) {
    // The board already carries the new provider when it is counted, so more than 1 means that
    // another board has Facebook, and this one gives it up. Adding the sole Facebook board again
    // counts 1 and changes nothing.
    if (HasAny(added, kFacebook) && std::ranges::count_if(m_leaderboards, &IsOnFacebook) > 1) {
        CorvexCore::Log(
            "CorvexSocial[Facebook]: ERROR attempting to add more than one Facebook leaderboard. Facebook only "
            "supports one leaderboard. Disabling Facebook support for: " +
            board.name);
        board.m_eProvider = board.m_eProvider & ~kFacebook;
    }
    // HasLeaderboard reads the map that PlayGamesProvider::Activate fills, so boards added before
    // that lose Play Games here.
    if (HasAny(added, kPlayGames) && !m_social->PlayGames().HasLeaderboard(board.name)) {
        CorvexCore::Log("CorvexSocial[GPGS]: WARNING Disabling GPGS support on leaderboard " + board.name +
                        ". It is not in the list of leaderboard ids.");
        board.m_eProvider = board.m_eProvider & ~kPlayGames;
    }
}

SocialLeaderboard* SocialLeaderboards::Find(const std::string& name) {
    auto board = std::ranges::find(m_leaderboards, name, &SocialLeaderboard::name);
    return board == m_leaderboards.end() ? nullptr : &*board;
}

void SocialLeaderboards::LogDetail(const std::string& text) const {
    if (m_social->IsLeaderboardLogging()) {
        CorvexCore::Log("CorvexSocial[Leaderboards]: " + text);
    }
}

// ---- The player's scores

int SocialLeaderboards::PlayerIndex() const {
    return m_social->PlayerUser()->m_nCorvexUserID;
}

void SocialLeaderboards::ReportScore(const std::string& name, int64_t score, ESocialProvider providers) {
    SocialLeaderboard* board = Find(name);
    if (!board || board->HasExpired()) {
        CorvexCore::Log(fmt::format("CorvexSocial[Leaderboards] - Leaderboard '{}' {}!", name,
                                    board ? "has expired" : "not found"));
        return;
    }
    // Stored for the day even when the board's best is higher, since that best may drop out first:
    // after 900 on Monday and 700 on Thursday, a weekly board falls back to 700 once Monday no
    // longer counts.
    if (DaysKept(*board) > 0) {
        StoreIfBest(*board, DayKey(*board, 0), score);
    }
    if (StoreIfBest(*board, name, score)) {
        InsertScore(*board, score, PlayerIndex());
        PostScore(*board, score, providers);
        LogDetail(fmt::format("ReportScore - {}", score));
    }
}

SocialScore& SocialLeaderboards::InsertScore(SocialLeaderboard& board, int64_t value, int user) {
    // Insert returns the old score if that is at least as good, so comparing the values shows
    // whether this value stands on the board. FBMergeUserScores makes the same test.
    SocialScore& score = board.Insert(value, user, true);
    if (score.m_nValue == value) {
        LogDetail(fmt::format("Inserting score {} by user {}", value, m_social->Users().GetUser(user)->m_sName));
    }
    return score;
}

void SocialLeaderboards::SyncScore(const std::string& name, ESocialProvider providers) {
    SocialLeaderboard* board = Find(name);
    if (!board || board->HasExpired()) {
        return;
    }
    if (DaysKept(*board) > 0) {
        // Has to come before Stored below, as it rewrites the best under the board's name. The
        // removal is needed too: insertion keeps the better score, so an outdated 900 would block
        // today's 700.
        RetrieveLocalTimeScopeScore(*board);
        board->Remove(PlayerIndex());  // the score on the board may be of a day that no longer counts
    }
    if (int64_t best = Stored(name); best != kNoScore) {
        InsertScore(*board, best, PlayerIndex());
        PostScore(*board, best, providers);
    }
}

void SocialLeaderboards::PostScore(const SocialLeaderboard& board, int64_t score, ESocialProvider providers) {
    LogDetail(fmt::format("posting score {} to {}", score, board.name));
    ESocialProvider serving = m_social->Active(providers) & board.m_eProvider;
    FacebookProvider& facebook = m_social->Facebook();
    if (HasAny(serving, kFacebook) && !facebook.FBLocalUserID().empty()) {
        facebook.FBPostScore(facebook.FBLocalUserID(), score, [](bool hasSucceeded) {
            CorvexCore::Log(
                fmt::format("CorvexSocial[Facebook]: Score post {}.", hasSucceeded ? "succeeded" : "failed"));
        });
    }
    if (HasAny(serving, kPlayGames)) {
        // Passes the unconverted value with its format, because PostScore_GPGS does the
        // conversion.
        m_social->PlayGames().PostScore_GPGS(board.name, score, board.m_eScoreFormat);
    }
}

// ---- Friends' scores

void SocialLeaderboards::RequestScores(ESocialProvider providers) {
    if (m_leaderboards.empty()) {
        CorvexCore::Log("CorvexSocial: No Leaderboards when requesting scores.");
        return;
    }
    for (const SocialLeaderboard& board : m_leaderboards) {
        SyncScore(board.name, providers);
    }
    if (HasAny(m_social->Active(providers), kFacebook)) {
        // KeepProvidersThatServe leaves Facebook to one board, so the first match is enough.
        // Without an open board the default number of places is asked for.
        auto board = std::ranges::find_if(m_leaderboards, &IsOnFacebook);
        bool isOpen = board != m_leaderboards.end() && !board->HasExpired();
        m_social->Facebook().FBGetScores(isOpen ? board->m_nTo : m_nDefaultScoreToIndex,
                                         WhileAlive(this, &SocialLeaderboards::FBRetrieveScoresDidLoad));
    }
}

void SocialLeaderboards::FBRetrieveScoresDidLoad(const std::string& error, const Json& answer) {
    if (!error.empty()) {
        CorvexCore::Log("CorvexSocial[Facebook]: Scores not received, error: " + error);
        return;
    }
    auto board = std::ranges::find_if(m_leaderboards, &IsOnFacebook);
    if (board == m_leaderboards.end()) {
        CorvexCore::Log(
            "CorvexSocial[Facebook]: ERROR: scores received but no Facebook leaderboard exists to put them into.");
        return;
    }
    if (!m_social->Facebook().FBIsLoggedIn()) {
        return;  // the player has signed out meanwhile
    }
    Json& list = board->m_fbLeaderboard;
    // An object without a data array empties the list, while an answer that isn't an object leaves
    // the last list in place to be merged again.
    if (answer.is_object()) {
        list = answer.contains("data") && answer["data"].is_array() ? answer["data"] : Json();
    }
    CorvexCore::Log(fmt::format("CorvexSocial[Facebook]: {} scores received.",
                                list.is_null() ? "No" : std::to_string(list.size())));
    // Merging adds the users named in the list, so it comes before their pictures are requested.
    MergeUserScores(kFacebook);
    m_social->Facebook().FBRequestUserPictures();
}

void SocialLeaderboards::MergeUserScores(ESocialProvider providers) {
    ESocialProvider active = m_social->Active(providers);
    for (SocialLeaderboard& board : m_leaderboards) {
        if (HasAny(active & board.m_eProvider, kFacebook)) {
            FBMergeUserScores(board);
        }
    }
    NewLeaderboardData.Raise(active);
}

void SocialLeaderboards::FBMergeUserScores(SocialLeaderboard& board) {
    for (const Json& record : board.m_fbLeaderboard) {
        if (!record.contains("user") || !record["user"].is_object() || !record.contains("score")) {
            continue;
        }
        const Json& written = record["score"];
        // The score may be a number or a string; both are read from text, and a record whose score
        // can't be read is skipped. Its user is added even then.
        std::optional<int64_t> value =
            Parse<int64_t>(written.is_string() ? written.get<std::string>() : JsonText(written));
        std::shared_ptr<SocialUser> user = m_social->Users().FBGetAddUser(record["user"]);
        if (!value || IsUserScoreOutOfDate(board, *user, *value)) {
            continue;
        }
        // If a better score of the user stays on the board, it keeps its own record and providers,
        // since this answer didn't supply it.
        if (SocialScore& score = InsertScore(board, *value, user->m_nCorvexUserID); score.m_nValue == *value) {
            score.m_fbScore = record;
            score.m_eProvider = score.m_eProvider | kFacebook;
        }
    }
}

bool SocialLeaderboards::IsUserScoreOutOfDate(const SocialLeaderboard& board, const SocialUser& user,
                                              int64_t value) const {
    if (DaysKept(board) == 0) {
        return false;
    }
    if (user.m_nCorvexUserID == PlayerIndex()) {
        LogDetail(
            "throwing away local user's score received from Facebook as it doesnt do weekly or daily leaderboard "
            "scores. Using locally cached score instead.");
        return true;
    }
    // Asking for the age also stores today's date when the value is new. On a weekly board an
    // unchanged score still passes at an age of 7 and is dropped from 8 on.
    int64_t age = GetUserScoreAge(board, user.FacebookID(), value);
    bool isOutOfDate = age > DaysKept(board);
    if (isOutOfDate) {
        LogDetail(fmt::format("throwing away {}'s score ({}) received from Facebook as it hasn't changed for {} days.",
                              user.m_sName, value, age));
    }
    return isOutOfDate;
}

void SocialLeaderboards::RemoveScores(ESocialProvider providers) {
    for (SocialLeaderboard& board : m_leaderboards) {
        ESocialProvider leaving = board.m_eProvider & providers;
        // A score goes only if every provider that reported it is leaving. One from both Facebook
        // and Play Games stays when Facebook leaves, and so do the player's own and those without
        // a provider.
        std::erase_if(board.m_scores, [&](const SocialScore& score) {
            return HasAny(score.m_eProvider, leaving) && !HasAny(score.m_eProvider, ~leaving) &&
                   score.m_nCorvexUserID != PlayerIndex();
        });
        for (SocialScore& score : board.m_scores) {
            score.m_eProvider = score.m_eProvider & ~leaving;
            score.m_fbScore = HasAny(score.m_eProvider, kFacebook) ? score.m_fbScore : Json();
        }
        if (HasAny(leaving, kFacebook)) {
            // The board itself stays assigned to Facebook, so a later merge could otherwise bring
            // the removed scores back from the old list.
            board.m_fbLeaderboard = nullptr;
        }
    }
    NewLeaderboardData.Raise(providers);
}

void SocialLeaderboards::RemoveScoresOf(std::shared_ptr<SocialUser> user) {
    for (SocialLeaderboard& board : m_leaderboards) {
        board.Remove(user->m_nCorvexUserID);
    }
}

// ---- Reading them

void SocialLeaderboards::ShowNativeLeaderboardUI(const std::string& name, ESocialProvider providers) {
    if (HasAny(m_social->Active(providers), kPlayGames)) {
        m_social->PlayGames().ShowNativeLeaderboardUI_GPGS(name);
    }
}

int SocialLeaderboards::GetNumScores(const std::string& name) {
    const SocialLeaderboard* board = Find(name);
    return board ? static_cast<int>(board->m_scores.size()) : 0;
}

const SocialScore* SocialLeaderboards::ScoreAt(const std::string& name, int index) {
    // An unknown board has 0 scores, so no index passes and the result of Find isn't null where it
    // is used. The pointer holds until the board's list changes.
    return index >= 0 && index < GetNumScores(name) ? &Find(name)->m_scores[static_cast<size_t>(index)] : nullptr;
}

int64_t SocialLeaderboards::GetScore(const std::string& name, int index) {
    const SocialScore* score = ScoreAt(name, index);
    return score ? score->m_nValue : kNoScore;
}

std::string SocialLeaderboards::GetFormattedScore(const std::string& name, int index) {
    const SocialScore* score = ScoreAt(name, index);
    return score ? Find(name)->Formatted(score->m_nValue) : "";
}

std::shared_ptr<SocialUser> SocialLeaderboards::GetScoreUser(const std::string& name, int index) {
    const SocialScore* score = ScoreAt(name, index);
    return score ? m_social->Users().GetUser(score->m_nCorvexUserID) : nullptr;
}

int SocialLeaderboards::GetPlayerScoreIndex(const std::string& name) {
    const SocialLeaderboard* board = Find(name);
    // -1 stands for an unknown board as well as for a player without a score.
    return board ? board->IndexOf(PlayerIndex()) : -1;
}

}  // namespace gridlane
