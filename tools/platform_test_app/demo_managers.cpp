// The screen "Demo" of the platform's test application: how a small game would use achievements and leaderboards.
#include "engine/core/format.h"
#include "engine/core/preferences.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "features/accounts/social/corvex_social.h"
#include "features/accounts/social/social_leaderboards.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "platform/services/corvex_currency.h"

namespace gridlane {

namespace {

using enum ESocialProvider;

// DemoGame registers and earns this currency, and DemoAchievementsManager compares names with it,
// so the three uses must agree.
constexpr char kCurrency[] = "SoftCurrency";

/// Signs in by itself. Play Games asks the player only the first time.
class DemoSocialManager : public Component {
    DESCRIBE(DemoSocialManager, Component)
protected:
    void OnCreated() override {
        // The stored key is the text on the right. Changing its spelling would make the next start
        // count as the first one again.
        constexpr char k_sGPGSLoginAttempts[] = "GPGSLoginAttemps";
        // Subscribed before the calls to LogIn, so that a success reported during them isn't
        // missed.
        CorvexSocial::NetworkLogInSuccess.Add(this, &DemoSocialManager::OnLogIn);
        CorvexSocial& social = *CorvexSocial::Create();
        social.LogIn(k_eGetSocial | k_eGameCenter, false);
        // The first run finds no stored value, gets the default 0 and passes false. The 1 stored
        // below makes every later run pass true. It is a flag rather than a count, and is set
        // however the login ends.
        social.LogIn(k_eGooglePlayGameServices, Preferences::GetInt(k_sGPGSLoginAttempts, 0) != 0);
        Preferences::SetInt(k_sGPGSLoginAttempts, 1);
    }

private:
    void OnLogIn(ESocialProvider provider) {
        static const std::map<ESocialProvider, std::string> kNames{{k_eFacebook, "Facebook"},
                                                                   {k_eTwitter, "Twitter"},
                                                                   {k_eGameCenter, "GameCenter"},
                                                                   {k_eGooglePlayGameServices, "GPGS"}};
        const SocialUser& player = *CorvexSocial::Get()->PlayerUser();
        if (provider == k_eFacebook) {
            CorvexCore::Log("Facebook user id: " + player.FacebookID());
        }
        // A provider without an entry in the map logs no name. Facebook logs two lines, its user
        // id and then the name.
        if (kNames.contains(provider)) {
            CorvexCore::Log(kNames.at(provider) + " user name: " + player.m_sName);
        }
    }
};
DESCRIBED(DemoSocialManager)

class DemoAchievementsManager : public Component {
    DESCRIBE(DemoAchievementsManager, Component, OnShowAchievements)
protected:
    void OnCreated() override {
        CorvexSocial::NetworkLogInSuccess.Add(this, &DemoAchievementsManager::OnLogIn);
        CorvexCurrency::Create()->CurrencyBalanceChanged.Add(this, &DemoAchievementsManager::OnBalanceChanged);
        // Covers a player who was logged in before this component existed, for whom OnLogIn may
        // not be called any more. Later logins arrive through the signal.
        if (CorvexSocial::Create()->IsLoggedIn(k_eGameCenter)) {
            SyncAchievements();
        }
    }

private:
    // The name under which the achievement is reported, and the balance that earns it.
    static constexpr std::pair<const char*, int> kAchievements[] = {{"Earn_100K", 100'000}, {"Earn_500K", 500'000}};

    static void SyncAchievements() {
        for (const auto& achievement : kAchievements) {
            CorvexSocial::Get()->SyncAchievement(achievement.first);
        }
    }
    void OnLogIn(ESocialProvider provider) {
        if (provider == k_eGameCenter) {
            SyncAchievements();
        }
    }
    // Only a gain can earn an achievement, and each one is compared with the new balance rather
    // than with the step. A gain from 0 to 600'000 thus reports both in one call. Nothing
    // remembers what was reported, so a further gain above a threshold reports it again.
    void OnBalanceChanged(std::string currency, int balance, int change) {
        for (const auto& [name, needed] : kAchievements) {
            if (currency == kCurrency && change > 0 && balance >= needed) {
                CorvexSocial::Get()->ReportAchievement(name, 100);
                CorvexCore::Log(std::string("Reported: ") + name);
            }
        }
    }
    void OnShowAchievements() {
        CorvexCore::Log("ShowNativeAchievementsUI.");
        CorvexSocial::Get()->ShowNativeAchievementsUI(k_eAll);
    }
};
DESCRIBED(DemoAchievementsManager)

/// Times are in seconds, with -1 for none; the leaderboard stores hundredths.
class DemoLeaderboardsManager : public Component {
    DESCRIBE(DemoLeaderboardsManager, Component, m_bFastestTimeExcludeUser, OnShowLeaderboards,
             OnShowResultsLeaderboard)
public:
    float FastestTime() const { return TimeAt(FastestIndex()); }
    void SetFastestTime(float seconds) const {
        // The cast cuts off what is finer than a hundredth: 83.456 seconds are stored as 8345.
        Boards().ReportScore(kBoard, static_cast<int64_t>(seconds * 100), k_eAll);
    }
    float MyFastestTime() const { return TimeAt(Boards().GetPlayerScoreIndex(kBoard)); }
    std::string FastestTimeUserName() const {
        // There may be no user at this index, for example while the board has no scores; the name
        // is then empty.
        std::shared_ptr<SocialUser> user = Boards().GetScoreUser(kBoard, FastestIndex());
        return user ? user->m_sName : "";
    }

protected:
    void OnCreated() override {
        const ESocialProvider providers = k_eGameCenter | k_eGooglePlayGameServices;
        // The board is described before its scores are requested. Sorting from low to high puts
        // the shortest time at index 0, on which FastestIndex relies.
        Boards().AddLeaderboard({.name = kBoard,
                                 .m_eProvider = providers,
                                 .m_eScoreFormat = EScoreFormatType::k_eElapsedTimeHun,
                                 .m_eScoreOrder = EScoreSortOrder::k_eLowToHigh,
                                 .m_nTo = 10});
        // Boards() has already created the service above, so Get() can be used here.
        if (CorvexSocial::Get()->IsLoggedIn(providers)) {
            Boards().RequestScores(providers);
        }
    }

private:
    static constexpr char kBoard[] = "Leaderboard_Track1";

    // Uses Create() rather than Get(), so that it doesn't matter which of the demo's components is
    // created first.
    static SocialLeaderboards& Boards() { return CorvexSocial::Create()->Leaderboards(); }
    // The inverse of SetFastestTime: 8345 becomes 83.45. A negative score stands for a missing one
    // and becomes -1, not -0.01.
    static float TimeAt(int index) {
        const int64_t score = Boards().GetScore(kBoard, index);
        return score < 0 ? -1 : static_cast<float>(score) / 100;
    }
    // Index 0 is the best time of all. If it is the player's own and that is to be left out, index
    // 1 is the best of the others. If the player is at any other index, 0 already belongs to
    // somebody else.
    int FastestIndex() const { return m_bFastestTimeExcludeUser && Boards().GetPlayerScoreIndex(kBoard) == 0 ? 1 : 0; }

    void OnShowLeaderboards() {
        CorvexCore::Log("ShowNativeLeaderboardUI for all leaderboards.");
        Boards().ShowNativeLeaderboardUI("", k_eAll);
    }
    void OnShowResultsLeaderboard() {
        CorvexCore::Log(Format("ShowNativeLeaderboardUI( {0} )", kBoard));
        Boards().ShowNativeLeaderboardUI(kBoard, k_eAll);
    }

    bool m_bFastestTimeExcludeUser = true;
};
DESCRIBED(DemoLeaderboardsManager)

/// Stands in for the game: it earns money and drives laps.
class DemoGame : public Component {
    DESCRIBE(DemoGame, Component, m_leaderboards, m_lapTime, m_state, Earn, ReportLap)
protected:
    void OnCreated() override { CorvexCurrency::Create()->AddCurrency({.m_sName = kCurrency}); }
    // Reads everything anew in each frame, so the label needs no signals to follow purchases of
    // time or money. A time that doesn't exist shows as -1.
    void OnFrame() override {
        m_state->SetText(Format("Balance: {0}\nMy fastest time: {1}\nFastest of the others: {2} {3}",
                                CorvexCurrency::Get()->GetBalance(kCurrency), m_leaderboards->MyFastestTime(),
                                m_leaderboards->FastestTime(), m_leaderboards->FastestTimeUserName()));
    }

private:
    // DemoAchievementsManager listens for changes of the balance, so this is the way to try the
    // achievements.
    void Earn(int amount) { CorvexCurrency::Get()->CurrencyAddToBalance(kCurrency, amount, false); }
    void ReportLap() {
        // An empty optional compares as less than any number, so text that can't be parsed fails
        // the first test, just as zero and negative times do. The upper limit also keeps out
        // infinity, which couldn't be cast to an integer score.
        if (std::optional<float> seconds = Parse<float>(m_lapTime->Text()); seconds > 0 && seconds < 1e6) {
            m_leaderboards->SetFastestTime(*seconds);
        }
    }

    Ref<DemoLeaderboardsManager> m_leaderboards;
    Ref<TextField> m_lapTime;
    Ref<Label> m_state;
};
DESCRIBED(DemoGame)

}  // namespace

}  // namespace gridlane
