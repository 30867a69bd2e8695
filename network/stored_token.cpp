#include "network/stored_token.h"

#include <filesystem>

#include "platform/corvex_player_prefs.h"
#include "platform/kept_file.h"

namespace gridlane {

namespace {

constexpr const char* kNoToken = "Empty";              // stands for "no token" in the stored settings
constexpr std::string_view kHadTokenKey = "HadToken";  // kept among the general settings, which are in another file

std::string TokenKey(const std::string& hostType) {
    return "RESTAPIToken" + hostType;
}
std::string TokenTypeKey(const std::string& hostType) {
    return "RESTAPITokenType" + hostType;
}

}  // namespace

std::optional<StoredToken::Content> StoredToken::Read(HostType host) {
    if (tokenPrefs.Count() == 0) {
        Migrate();
    }
    std::string name = ToText(host);
    Log::Info("Reading the token for " + name);
    std::string text = tokenPrefs.GetString(TokenKey(name), "");
    if (text.empty() || text == kNoToken) {
        Log::Info("No token read.");
        return std::nullopt;
    }
    auto kind = static_cast<RESTAPIConnectionState>(tokenPrefs.GetInt(TokenTypeKey(name), 0));
    // Whoever has played on this device has an access token, whatever an old version called it.
    bool hasPlayed = kind != RESTAPIConnectionState::Login || CorvexPlayerPrefs::HasKey(kHadTokenKey, false);
    return Content{text, hasPlayed ? RESTAPIConnectionState::Access : kind};
}

/// Moves an old token to its present place: tokens were once kept among the general settings.
void StoredToken::Migrate() {
    Log::Info("Attempt to Migrate");
    if (CorvexPlayerPrefs::LocalPrefs().Count() == 0) {
        return;
    }
    Log::Info("We have data in local prefs to migrate");
    for (const EnumType::Entry& environment : TypeOf<HostType>().Entries()) {
        Log::Info("Try migrate environment " + environment.name);
        Log::Info("Did not find token in tokenPrefs. Looking in playerprefs");
        if (environment.name != ToText(HostType::Prod)) {
            continue;
        }
        Log::Info("Is prod environment");
        std::string text = CorvexPlayerPrefs::GetString(TokenKey(environment.name), "");
        if (text.empty() || text == kNoToken) {
            Log::Info("Migration failed");
            continue;
        }
        tokenPrefs.SetString(TokenKey(environment.name), text);
        tokenPrefs.SetInt(TokenTypeKey(environment.name), CorvexPlayerPrefs::GetInt(TokenTypeKey(environment.name), 0));
        Log::Info("Migration successful");
    }
}

void StoredToken::Write(HostType host, const Content& token) {
    std::string name = ToText(host);
    auto kind = static_cast<int>(token.kind);
    if (tokenPrefs.GetInt(TokenTypeKey(name), 0) != kind) {
        tokenPrefs.SetInt(TokenTypeKey(name), kind);  // first: a token is of no use without it
    }
    tokenPrefs.SetString(TokenKey(name), token.text);
    if (token.kind == RESTAPIConnectionState::Access) {
        CorvexPlayerPrefs::SetBool(kHadTokenKey, true, false);
    }
}

bool StoredToken::IsLost() const {
    bool isMissing = !std::filesystem::exists(Prefs::BuildPath("backend"));
    return tokenPrefs.WasRefused() || (isMissing && CorvexPlayerPrefs::HasKey(kHadTokenKey, false));
}

void StoredToken::DeleteAll() {
    try {
        KeptFile(Prefs::BuildPath("backend")).Write("0\n");
    } catch (const std::exception& error) {
        Log::Error(fmt::format("Unable to delete backend prefs tokens, {}", error.what()));
    }
}

}  // namespace gridlane
