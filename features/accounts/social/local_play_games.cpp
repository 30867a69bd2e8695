/*
 * Plays the part of Google Play's game services with the people of the settings file. Authenticate
 * either restores a remembered sign-in or asks through LocalAccounts, and both ways end in
 * SignInAsFirst, which sets the user and the auth code together. Scores and achievements take
 * another path: they live in a file of their own, which Change reads, alters and writes back for
 * each report, and which the two lists read afresh.
 */
#include "features/accounts/social/local_play_games.h"

#include "engine/assets/assets.h"
#include "engine/core/preferences.h"
#include "engine/program/main_thread.h"
#include "foundation/text/object_file_serialiser.h"
#include "network/session_token.h"
#include "network/sign_in_token.h"
#include "platform/data_folder.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"

namespace gridlane {

namespace {

// Holds 1 rather than an id, so whoever is first in the settings file at the next start is signed
// in.
constexpr char kSignedInKey[] = "PlayGamesSignedIn";

class LocalProfile : public PlayGamesProfile {
public:
    explicit LocalProfile(const LocalAccounts::Person& person) {
        id = person.id;
        userName = person.name;
        avatarAddress = person.picture;
    }
    // Meant to be asked repeatedly: the first call starts the load, and the result is null until a
    // later call finds it done. Without a picture it stays null.
    std::shared_ptr<Texture> Image() override {
        if (!m_load && !avatarAddress.empty()) {
            m_load = Assets::Load<Texture>(avatarAddress);
        }
        return m_load && m_load->IsDone() ? m_load->Result<Texture>() : nullptr;
    }

private:
    std::shared_ptr<AssetLoad> m_load;
};

std::filesystem::path ReachedFile() {
    return DataFolder::Path() / "play_games.json";
}

void ShowList(const std::string& title, const std::string& lines) {
    // The empty second label and the null callback leave a dialog that is only there to be read.
    SystemDialog::ShowSystemDialog(title, lines.empty() ? Localisation::Localise("PLAY_GAMES_NOTHING_YET") : lines,
                                   Localisation::Localise("BUTTON_OK"), "", nullptr);
}

}  // namespace

void LocalPlayGames::Authenticate(bool silent, std::function<void(bool)> answered) {
    // The list is tested too, as its people may have been removed since the sign-in was
    // remembered, and SignInAsFirst takes the first one unchecked.
    bool wasSignedIn = Preferences::GetInt(kSignedInKey) == 1 && !Accounts().people.empty();
    // A silent call never opens a dialog: it answers false when no sign-in is remembered. A
    // remembered player isn't asked again in either case.
    if (silent || wasSignedIn) {
        if (wasSignedIn) {
            SignInAsFirst();
        }
        MainThread::Answer([wasSignedIn, answered = std::move(answered)] { answered(wasSignedIn); });
        return;
    }
    Accounts().SignIn("Google Play", [self = Ref(this), answered](SignInAnswer answer) {
        // The answer may come after this object is gone, and then counts as not accepted.
        bool accepts = answer == SignInAnswer::Accept && self;
        if (accepts) {
            self->SignInAsFirst();
        }
        answered(accepts);
    });
}

void LocalPlayGames::SignInAsFirst() {
    const LocalAccounts::Person& person = Accounts().people.front();
    m_localUser = std::make_shared<LocalProfile>(person);
    m_authCode = NewSignInToken(SessionToken::SocialTypeOf(ESocialProvider::k_eGooglePlayGameServices), person.id);
    Preferences::SetInt(kSignedInKey, 1);
    Preferences::Save();
}

void LocalPlayGames::SignOut() {
    m_localUser = nullptr;
    m_authCode.clear();
    // Forgets the sign-in only. The scores and achievements belong to no person and stay in their
    // file.
    Preferences::Delete(kSignedInKey);
    Preferences::Save();
}

void LocalPlayGames::LoadUsers(const std::vector<std::string>& ids,
                               std::function<void(const std::vector<std::shared_ptr<PlayGamesProfile>>&)> loaded) {
    std::vector<std::shared_ptr<PlayGamesProfile>> profiles;
    for (const std::string& id : ids) {
        // Unknown ids are left out, so the result can be shorter than the list of ids and must be
        // matched by id, not by position.
        if (const LocalAccounts::Person* person = Accounts().Find(id)) {
            profiles.push_back(std::make_shared<LocalProfile>(*person));
        }
    }
    MainThread::Answer([loaded = std::move(loaded), profiles] { loaded(profiles); });
}

// ---- What the player has reached

LocalPlayGames::Reached LocalPlayGames::Read() {
    return ObjectFileSerialiser<Reached>::LoadOrDefault(ReachedFile());
}

void LocalPlayGames::Change(const std::function<void(Reached&)>& change) {
    Reached reached = Read();
    change(reached);
    ObjectFileSerialiser<Reached>::SaveIfPossible(ReachedFile(), reached);
}

void LocalPlayGames::ReportScore(int64_t score, const std::string& leaderboardId) {
    // Replaces the stored score, even a higher one: 900 followed by 300 leaves 300.
    Change([&](Reached& reached) { reached.scores[leaderboardId] = score; });
}

void LocalPlayGames::ReportProgress(const std::string& achievementId, float percent) {
    Change([&](Reached& reached) { reached.achievements[achievementId] = percent; });
}

void LocalPlayGames::ShowAchievements() {
    std::string lines;
    for (const auto& [name, percent] : Read().achievements) {
        // Rounded to whole percent, so 33.3 is shown as 33 %.
        lines += fmt::format("{}: {:.0f} %\n", name, percent);
    }
    ShowList(Localisation::Localise("PLAY_GAMES_ACHIEVEMENTS"), lines);
}

void LocalPlayGames::ShowLeaderboard(const std::string& leaderboardId) {
    std::string lines;
    for (const auto& [name, score] : Read().scores) {
        // An empty id lists all leaderboards.
        if (leaderboardId.empty() || leaderboardId == name) {
            lines += fmt::format("{}: {}\n", name, score);
        }
    }
    ShowList(Localisation::Localise("PLAY_GAMES_LEADERBOARDS"), lines);
}

}  // namespace gridlane
