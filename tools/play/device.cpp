#include "tools/play/device.h"

#include <unicode/locid.h>
#include <unistd.h>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/core/file.h"
#include "engine/core/preferences.h"
#include "engine/program/desktop.h"
#include "engine/program/input.h"
#include "engine/program/program.h"
#include "engine/program/thread_time.h"
#include "engine/program/workers.h"
#include "features/accounts/game_utils.h"
#include "features/marketing/campaign_server/seen_campaigns.h"
#include "features/store/offers/home/ui_offer_panel.h"
#include "features/store/offers/starter_offers.h"
#include "foundation/sheets/design_table.h"
#include "network/corvex_backend.h"
#include "network/server_addresses.h"
#include "platform/assets/resource_manager.h"
#include "platform/corvex_player_prefs.h"
#include "platform/data_folder.h"
#include "platform/device_identity.h"
#include "platform/feature_sets/feature_set_collection.h"
#include "platform/phone.h"
#include "server/disturbance.h"

namespace gridlane {

namespace {

namespace fs = std::filesystem;

using Files = std::map<fs::path, std::string>;

Files ReadDataFolder() {
    Files files;
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(DataFolder::Path())) {
        if (entry.is_regular_file()) {
            files[entry.path()] = File::Read(entry.path()).value_or("");
        }
    }
    return files;
}

/// Makes the data folder contain exactly these files.
void RestoreDataFolder(const Files& files) {
    Files now = ReadDataFolder();
    for (const auto& [path, content] : now) {
        if (!files.contains(path)) {
            fs::remove(path);
        }
    }
    for (const auto& [path, content] : files) {
        if (!now.contains(path) || now[path] != content) {
            File::Write(path, content, File::For::OwnerOnly);
        }
    }
}

/// Reads what a new process would read first.
void ReadWhatIsStored() {
    Prefs::ResumeSaving();  // a game whose save was deleted has stopped it
    DeviceIdentity::LoadDeviceId();
    CorvexPlayerPrefs::LocalPrefs().Load();
    Preferences::Open(DataFolder::Path() / "engine.json");
    GameUtils::DecideWhetherNewPlayer();
}

}  // namespace

TemporaryDataFolder::TemporaryDataFolder() {
    fs::path folder = fs::temp_directory_path() / fmt::format("gridlane-play-{}", ::getpid());
    fs::remove_all(folder);
    DataFolder::Set(folder);
}

TemporaryDataFolder::~TemporaryDataFolder() {
    std::error_code ignored;
    fs::remove_all(DataFolder::Path(), ignored);
}

void Device::Wipe() {
    if (!DataFolder::Path().filename().string().starts_with("gridlane-")) {
        throw std::logic_error(DataFolder::Path().string() + " may be a person's own: a journey would empty it");
    }
    RestoreDataFolder({});
}

Device::Device(Site& server) : m_server(server) {
    ExpectException("");  // the Lookout judges the whole log
    Workers::SetRepeatable(true);
    SetRegion("en_US");
    Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
    CorvexBackend::SetCurrentHostType(HostType::Local);
    ServerAddresses::Set(HostType::Local, std::string(DirectHttp::kHost));
    HttpClient::SetShared(m_http);
    Desktop::SetOpener([this](const std::string& address) {
        if (m_hasBrowser) {
            m_openedAddresses.push_back(address);
        }
        return m_hasBrowser;
    });
    Desktop::SetNotifier(
        [this](const std::string& title, const std::string& text) { m_notifications.push_back(title + ": " + text); });
}

Device::~Device() {
    ClearAway();
    for (const auto& [name, wasOn] : m_featuresBefore) {
        DesignTable<FeatureSetCollection>()->SetFeatureEnabled(name, wasOn);
    }
    SetRegion("en_US");
    RestoreDataFolder({});  // because other tests may follow
    ReadWhatIsStored();
    Preferences::Open({});
    HttpClient::SetShared(nullptr);
    Desktop::SetOpener(nullptr);
    Desktop::SetNotifier(nullptr);
    Workers::SetRepeatable(false);
}

void Device::SetRegion(const std::string& locale) {
    UErrorCode error = U_ZERO_ERROR;
    icu::Locale::setDefault(icu::Locale(locale.c_str()), error);
}

void Device::SetFeature(const std::string& name, bool isOn) {
    FeatureSetCollection& features = *DesignTable<FeatureSetCollection>();
    if (!features.DoesFeatureExist(name)) {
        throw std::invalid_argument("There is no feature " + name);
    }
    m_featuresBefore.emplace(name, features.IsFeatureEnabled(name));
    features.SetFeatureEnabled(name, isOn);
}

static void MarkInterstitialsAsSeen() {
    if (std::filesystem::exists(DataFolder::Path() / "SeenCampaigns")) {
        return;
    }
    std::shared_ptr<SeenCampaigns> seen = SeenCampaigns::Shared();
    for (const Json& campaign : ParseJson(File::Read("data/server/campaigns.json").value())) {
        if (campaign["intent"] == "Interstitial") {
            seen->Add({campaign["id"], campaign["campaignVersion"]});
        }
    }
    seen->Save();
}

void Device::StartGame() {
    ReadWhatIsStored();
    if (!m_letsOffersCome) {
        CorvexPlayerPrefs::LocalPrefs().SetInt(UIOfferPanel::kTutorialLockedBoxShownKey, 1);
        CorvexPlayerPrefs::LocalPrefs().SetInt(StarterOffers::kTutorialSpecialOfferShownKey, 1);
        SetFeature("HomeScreenOfferPopups", false);
    }
    if (!m_letsNewsCome) {
        MarkInterstitialsAsSeen();
    }
    m_loadScene();
    if (m_isDebugging) {
        Assets::Get<ObjectTemplate>("DebugTools")->Instantiate();
    }
    m_isRunning = true;
}

void Device::QuitGame() {
    Program::Run(0);
    ClearAway();
}

void Device::KillGame() {
    Files stored = ReadDataFolder();
    ClearAway();
    RestoreDataFolder(stored);
}

void Device::ClearAway() {
    m_isRunning = m_isDoomed = false;
    Scene::Clear();
    Program::SetPaused(false);
    RunFrames(2, 0);  // for what was still on its way to the main thread
    Scene::Clear();
    ResourceManager::ClearCache(false);
    Input::Clear();
    PointerInput::Enable(true);
    Clock::SetTimeScale(1);
}

double Device::OwnMilliseconds() const {
    return ThreadMilliseconds() - Workers::MillisecondsWorkedInTurn() - m_serverMilliseconds;
}

void Device::RunFrame(double seconds) {
    if (!m_isRunning || Program::IsPaused()) {
        Clock::Advance(seconds);
        Program::WhilePaused().Raise();
        return;
    }
    double start = onFrame ? OwnMilliseconds() : 0;
    RunFrames(1, seconds);
    if (onFrame) {
        onFrame(OwnMilliseconds() - start);
    }
    m_sockets.Serve();
    if (m_http->IsBusy() || m_sockets.IsBusy()) {
        m_lastTraffic = Now();
    }
    if (m_isDoomed) {
        KillGame();
    } else if (Program::IsQuitting()) {
        QuitGame();
    }
}

WebAnswer Device::Answer(const WebRequest& request) {
    m_lastTraffic = Now();
    if (!m_isRunning || m_isDoomed) {
        return {.never = true};
    }
    if (!m_killAt || !MatchesPath(m_killAt->first, request.path)) {
        return AskServer(request);
    }
    m_isDoomed = true;
    if (std::exchange(m_killAt, std::nullopt)->second == Moment::BeforeItsAnswer) {
        AskServer(request);
    }
    return {.never = true};
}

WebAnswer Device::AskServer(const WebRequest& request) {
    auto ownTime = [] { return ThreadMilliseconds() - Workers::MillisecondsWorkedInTurn(); };
    double start = ownTime();
    m_isServerAtWork = true;
    WebAnswer answer = m_server.Answer(request);
    m_isServerAtWork = false;
    double took = ownTime() - start;
    m_serverMilliseconds += took;
    if (onAnswer) {
        onAnswer(took, request.path);
    }
    return answer;
}

}  // namespace gridlane
