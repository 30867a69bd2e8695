/*
 * Records locally what the analytics clients are told, with one ServiceRecord per service.
 * MakeClients creates the records and the clients that share them; the clients turn calls into
 * notes, and the records are all given the same AnalyticsFiles. OnFrame has the files written at
 * intervals and lets the attribution client deliver its news. A change of consent reaches every
 * record through FollowConsent. The web client differs: it sends hits to s_webHost and asks its
 * record only for permission.
 */
#include "features/analytics/fanout/local_analytics_services.h"

#include "contracts/game/game.h"
#include "engine/core/format.h"
#include "features/accounts/social/corvex_social.h"
#include "features/consent/privacy_consent.h"
#include "platform/data_folder.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(LocalAnalyticsServices)

namespace {

// Shared by all web clients and read at each hit, so SetWebHost also works after MakeClients.
std::string s_webHost;

template <class Client>
class StandIn : public Client {
public:
    explicit StandIn(std::shared_ptr<ServiceRecord> record) : m_record(std::move(record)) {}

protected:
    std::shared_ptr<ServiceRecord> m_record;
};

/// Leaves keys and receipts out of its file, because they are secrets.
struct LocalProductAnalytics final : StandIn<IProductAnalytics> {
    using StandIn::StandIn;

    void Init(const std::string&, bool) override { m_record->Note("init"); }
    void SetUserId(const std::string& userId) override { m_record->NoteUserId(userId); }
    void StartSession() override { m_record->Note("startSession"); }
    void EndSession() override { m_record->Note("endSession"); }
    void LogEvent(const std::string& name, const Json& properties) override {
        // The caller's properties are const, so the receipt is masked in a copy. An event without
        // a receipt doesn't gain the key.
        Json told = properties;
        if (told.contains("Receipt")) {
            told["Receipt"] = "(withheld)";
        }
        m_record->NoteEvent(name, std::move(told));
    }
    void SetUserProperties(const Json& properties) override {
        m_record->Note("setUserProperties", {{"properties", properties}});
    }
    void LogRevenue(double amount) override { m_record->Note("revenue", {{"price", amount}}); }
    void LogRevenue(const std::string& productId, int quantity, double price, const std::string&,
                    const std::string&) override {
        m_record->Note("revenue", {{"productId", productId}, {"quantity", quantity}, {"price", price}});
    }
};

struct LocalBreadcrumbs final : StandIn<IBreadcrumbs> {
    using StandIn::StandIn;

    bool IsInitialised() const override { return CorvexSupport::Exists(); }
    void LeaveBreadcrumb(const std::string& text) override { m_record->Note("breadcrumb", {{"text", text}}); }
};

struct LocalSocialAppEvents final : StandIn<ISocialAppEvents> {
    using StandIn::StandIn;

    bool IsInitialised() const override {
        // Exists() is asked first, so that Get() isn't called without an instance.
        return CorvexSocial::Exists() && CorvexSocial::Get()->Facebook().IsInitialized();
    }
    void LogAppEvent(const std::string& name, const Json& parameters) override {
        m_record->NoteEvent(name, parameters);
    }
    void LogPurchase(float price, const std::string& currencyCode, const Json& parameters) override {
        // As a JSON number the float would be widened to a double, and 4.99 would read
        // 4.989999771118164; so the price goes in as text.
        m_record->Note("purchase", {{"price", ToText(price)}, {"currency", currencyCode}, {"parameters", parameters}});
    }
};

struct LocalAppPlatformAnalytics final : StandIn<IAppPlatformAnalytics> {
    using StandIn::StandIn;

    void SetVerbose(bool isVerbose) override { m_record->Note("setVerbose", {{"isVerbose", isVerbose}}); }
    void SetUserId(const std::string& userId) override { m_record->NoteUserId(userId); }
    void LogEvent(const std::string& name, const Json& parameters) override { m_record->NoteEvent(name, parameters); }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        m_record->NoteValue("setUserProperty", name, value);
    }
};

struct LocalCrashReports final : StandIn<ICrashReports> {
    using StandIn::StandIn;

    void SetUserId(const std::string& userId) override { m_record->NoteUserId(userId); }
    void Log(const std::string& line) override { m_record->Note("log", {{"text", line}}); }
    void SetCustomKey(const std::string& key, const std::string& value) override {
        m_record->NoteValue("setCustomKey", key, value);
    }
    void RecordException(const std::string& message) override { m_record->Note("exception", {{"text", message}}); }
    // Written at once and not at the next round, as the process may end right after a crash is
    // reported.
    void Flush() override { m_record->WriteNow(); }
};

/// Its record only tells whether hits may be sent. The server writes the file.
struct LocalWebAnalyticsSite final : StandIn<IWebAnalyticsSite> {
    using StandIn::StandIn;

    // Consent and host are checked for each hit, and the caller gets a null pointer if either is
    // lacking. The hit is appended to the host as it is, hence the slash that SetWebHost asks for.
    std::unique_ptr<HttpExchange> Get(const std::string& hit) override {
        return m_record->IsAllowed() && !s_webHost.empty() ? HttpClient::Shared()->Send({.url = s_webHost + hit})
                                                           : nullptr;
    }
};

}  // namespace

std::filesystem::path LocalAnalyticsServices::Folder() {
    return DataFolder::Path() / "analytics";
}

void LocalAnalyticsServices::SetWebHost(std::string host) {
    s_webHost = std::move(host);
}

AnalyticsClients LocalAnalyticsServices::MakeClients() {
    Owner().AddComponent<PrivacyConsent>().OnUpdated.Add(this, &LocalAnalyticsServices::FollowConsent);
    auto record = [this](const char* service) { return RecordOf(service, AnalyticDataProcessors::Amplitude); };
    // Kept as a member too, since OnFrame must reach it to deliver news. Its record names a data
    // processor of its own, apart from the one that the other six share.
    m_attribution = std::make_shared<LocalAttribution>(RecordOf("attribution", AnalyticDataProcessors::Appsflyer));
    return {.product = std::make_shared<LocalProductAnalytics>(record("product")),
            .breadcrumbs = std::make_shared<LocalBreadcrumbs>(record("support")),
            .social = std::make_shared<LocalSocialAppEvents>(record("social")),
            .attribution = m_attribution,
            .appPlatform = std::make_shared<LocalAppPlatformAnalytics>(record("app_platform")),
            .crashReports = std::make_shared<LocalCrashReports>(record("crash_reports")),
            .web = std::make_shared<LocalWebAnalyticsSite>(record("web"))};
}

std::shared_ptr<ServiceRecord> LocalAnalyticsServices::RecordOf(const char* service, const char* dataProcessor) {
    // The list keeps one reference and the client gets another, so that FollowConsent reaches the
    // very record the client writes to.
    return m_records.emplace_back(std::make_shared<ServiceRecord>(service, dataProcessor, m_files));
}

void LocalAnalyticsServices::FollowConsent() {
    for (const std::shared_ptr<ServiceRecord>& record : m_records) {
        record->FollowConsent();
    }
    WriteSoon();  // at once, so that no file grows after the player has refused
}

void LocalAnalyticsServices::OnFrame() {
    if (Clock::RealTime() < m_nextRound) {
        return;
    }
    // Counted from now and not from the planned time, so a long stall causes one late round
    // instead of several: if a round due at 10.5 runs at 12.0, the next is due at 12.5.
    m_nextRound = Clock::RealTime() + kInterval;
    // News that can't be delivered yet stays in its file and is tried again in the next round.
    // Without a Game there are no screens to wait for.
    if (m_attribution && (!Game::Exists() || Game::AllScreensLoaded())) {  // a link can't be followed before
        m_attribution->DeliverNews();
    }
    WriteSoon();
}

}  // namespace gridlane
