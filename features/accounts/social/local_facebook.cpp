/*
 * Plays Facebook's part with the people of the settings file. A sign-in ends in Grant, which makes
 * the token; Graph compares the token in each form with it before Answer builds the JSON. The
 * first person is the player and the rest are friends. The signed-in person's id is kept in the
 * preferences, from where Init restores the sign-in at the next start. Results go through
 * MainThread::Answer or a dialog, so callers get them after their call has returned.
 */
#include "features/accounts/social/local_facebook.h"

#include "engine/assets/assets.h"
#include "engine/core/json.h"
#include "engine/core/preferences.h"
#include "engine/core/while_alive.h"
#include "engine/program/main_thread.h"
#include "features/accounts/social/local_sharing.h"
#include "network/session_token.h"
#include "network/sign_in_token.h"

namespace gridlane {

namespace {

constexpr char kSignedInKey[] = "FacebookSignedIn";  // the person's id

// LoadPicture cuts the id out of this form again, so the two must change together.
std::string PictureAddress(const LocalAccounts::Person& person) {
    return "v4.0/" + person.id + "/picture";
}

Json Describe(const LocalAccounts::Person& person) {
    return {{"id", person.id}, {"name", person.name}, {"picture", {{"data", {{"url", PictureAddress(person)}}}}}};
}

// At most one of error and isCancelled is set, and the raw text is filled in only when the post
// was shared. The lambda copies what it needs, as the dialog is answered after this call.
void ShowDialog(LocalSharing::Post post, std::string rawText, IFacebookSdk::DialogAnswered answered) {
    LocalSharing::Offer(std::move(post), [=](LocalSharing::Outcome outcome) {
        answered({.error = outcome == LocalSharing::Outcome::Failed ? "It couldn't be posted." : "",
                  .isCancelled = outcome == LocalSharing::Outcome::Cancelled,
                  .rawText = outcome == LocalSharing::Outcome::Shared ? rawText : ""});
    });
}

}  // namespace

void LocalFacebook::Init(std::function<void()> done, std::function<void(bool)>) {
    MainThread::Answer(WhileAlive(this, [this, done = std::move(done)] {
        m_isInitialized = true;
        // Restored before done is called, so that the caller already finds the player signed in
        // there. An id that is no longer in the settings file restores nothing.
        if (const Person* person = Accounts().Find(Preferences::GetText(kSignedInKey))) {
            Grant(*person, {});
        }
        done();
    }));
}

void LocalFacebook::LogIn(const std::vector<std::string>& permissions,
                          std::function<void(const SignInResult&)> answered) {
    if (m_token) {  // a player who is signed in grants further permissions without being asked
        Grant(Accounts().people.front(), permissions);
        MainThread::Answer([answered = std::move(answered)] { answered({}); });
        return;
    }
    // The dialog may stay open for long, so self is tested before it is used: this object can be
    // gone by then.
    Accounts().SignIn("Facebook", [self = Ref(this), permissions, answered](SignInAnswer answer) {
        if (answer == SignInAnswer::Accept && self) {
            const Person& person = Accounts().people.front();
            self->Grant(person, permissions);
            Preferences::SetText(kSignedInKey, person.id);
            Preferences::Save();  // a crash must not sign the player out, nor somebody in again who has signed out
        }
        answered({.error = answer == SignInAnswer::Fail ? "This machine has no Facebook account." : "",
                  .isCancelled = answer == SignInAnswer::Cancel});
    });
}

void LocalFacebook::Grant(const Person& person, const std::vector<std::string>& permissions) {
    if (!m_token) {
        // The token is made once per sign-in. Later grants only lengthen its list of permissions,
        // so its text stays the same until LogOut.
        m_token = AccessToken{NewSignInToken(SessionToken::SocialTypeOf(ESocialProvider::k_eFacebook), person.id),
                              {"public_profile"}};
    }
    m_token->permissions.insert(m_token->permissions.end(), permissions.begin(), permissions.end());
}

void LocalFacebook::LogOut() {
    m_token.reset();
    // Without this, Init would sign the same person in again at the next start.
    Preferences::Delete(kSignedInKey);
    Preferences::Save();
}

std::optional<IFacebookSdk::Profile> LocalFacebook::CurrentProfile() const {
    if (!m_token) {
        return std::nullopt;
    }
    const Person& person = Accounts().people.front();
    return Profile{.userId = person.id, .name = person.name, .imageAddress = PictureAddress(person)};
}

void LocalFacebook::Graph(const std::string& query, bool posts, const Form& form,
                          std::function<void(const GraphResult&)> answered) {
    // The result is worked out now and only delivered later, so a sign-out in between doesn't
    // change it.
    GraphResult result;
    auto token = form.find("access_token");
    // Being signed in isn't enough: the form itself must carry the current token. Past this test
    // m_token is set, which Answer needs when it lists the permissions.
    if (!m_token || token == form.end() || token->second != m_token->text) {
        result.error = "An access token is required.";
    } else {
        result.text = Answer(query, posts, form);
    }
    MainThread::Answer([result, answered = std::move(answered)] { answered(result); });
}

std::string LocalFacebook::Answer(const std::string& query, bool posts, const Form& form) {
    // A token is only granted to someone from this list, so there is a first person here.
    const std::vector<Person>& people = Accounts().people;
    if (query.starts_with("me?")) {
        Json me = Describe(people.front());
        Json& friends = me["friends"]["data"] = Json::array();
        // Skips the player, who is no friend of their own.
        for (const Person& person : people | std::views::drop(1)) {
            friends.push_back(Describe(person));
            friends.back()["installed"] = true;
        }
        return JsonText(me);
    }
    if (query == "me/permissions") {
        Json answer;
        for (const std::string& permission : m_token->permissions) {
            answer["data"].push_back({{"permission", permission}, {"status", "granted"}});
        }
        return JsonText(answer);
    }
    // Must be tested before the scores are listed, as both queries end in a path to scores and
    // only the flag tells them apart. For 77/scores the key is 77. A form without a score, or with
    // one that is no number, throws.
    if (posts) {  // the query is ID/scores
        m_scores[query.substr(0, query.find('/'))] = std::stoll(form.at("score"));
        return "true";
    }
    Json scores = Json::array();  // the query is APP/scores?...
    for (const Person& person : people) {
        // A score posted since the start goes before the one in the settings: with 40 in the file
        // and 25 posted, 25 is listed. A person with neither, whose score is still -1, is left
        // out.
        if (auto score = m_scores.find(person.id); score != m_scores.end()) {
            scores.push_back({{"user", Describe(person)}, {"score", score->second}});
        } else if (person.score >= 0) {
            scores.push_back({{"user", Describe(person)}, {"score", person.score}});
        }
    }
    return JsonText({{"data", scores}});
}

void LocalFacebook::LoadPicture(const std::string& address, std::function<void(std::shared_ptr<Texture>)> loaded) {
    // In v4.0/77/picture the first slash is at 4, so the id starts at 5 and ends before the slash
    // at 7, which gives 77. Without any slash, find returns npos, adding 1 wraps to 0, and the
    // whole address is taken as the id.
    size_t id = address.find('/') + 1;  // the address is v4.0/ID/picture?...
    const Person* person = Accounts().Find(address.substr(id, address.find('/', id) - id));
    if (person && !person->picture.empty()) {
        Assets::Load<Texture>(person->picture, std::move(loaded));
    } else {
        MainThread::Answer([loaded = std::move(loaded)] { loaded(nullptr); });
    }
}

void LocalFacebook::FeedShare(const std::string& link, const std::string& caption, DialogAnswered answered) {
    ShowDialog({.title = "Facebook", .text = caption, .details = link}, "{}", std::move(answered));
}

/// Counts the request as sent to all friends that the filter lets through. All friends here play the game.
void LocalFacebook::AppRequest(const std::string& message, const std::string& title, const std::string& filter,
                               DialogAnswered answered) {
    Json sent{{"request", "1"}};
    // Starts at 1 to pass over the player, while the keys count from 0: of three people, the
    // second becomes to[0] and the third to[1]. With app_non_users only the request id remains.
    for (size_t i = 1; i < Accounts().people.size() && filter != "app_non_users"; ++i) {
        sent[fmt::format("to[{}]", i - 1)] = Accounts().people[i].id;
    }
    ShowDialog({.title = title, .text = message, .details = JsonText(sent)}, JsonText(sent), std::move(answered));
}

}  // namespace gridlane
