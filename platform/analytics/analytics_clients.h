// The outside services that are told what players do, as interfaces with just what the game needs of them. Parameters
// and properties are flat Json objects.
#pragma once

#include <memory>
#include <string>

#include "engine/core/json.h"
#include "engine/core/object.h"
#include "platform/http_client.h"

namespace gridlane {

class CorvexAnalyticsAppsFlyerEventBridge;

/// Learns what players do, and who they are.
class IProductAnalytics {
public:
    virtual ~IProductAnalytics() = default;
    virtual void Init(const std::string& apiKey, bool isLogging) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void StartSession() = 0;
    virtual void EndSession() = 0;
    virtual void LogEvent(const std::string& name, const Json& properties) = 0;
    virtual void SetUserProperties(const Json& properties) = 0;
    virtual void LogRevenue(double amount) = 0;
    /// Receipt and signature are secrets: they prove a payment.
    virtual void LogRevenue(const std::string& productId, int quantity, double price, const std::string& receipt,
                            const std::string& signature) = 0;
};

/// Keeps the last things that a player did, for the people who answer the player's question at the help desk.
class IBreadcrumbs {
public:
    virtual ~IBreadcrumbs() = default;
    virtual bool IsInitialised() const = 0;
    virtual void LeaveBreadcrumb(const std::string& text) = 0;
};

/// The event log of the social network. The sign-in initialises it.
class ISocialAppEvents {
public:
    virtual ~ISocialAppEvents() = default;
    virtual bool IsInitialised() const = 0;
    virtual void LogAppEvent(const std::string& name, const Json& parameters) = 0;
    virtual void LogPurchase(float price, const std::string& currencyCode, const Json& parameters) = 0;
};

/// Finds out which advert or link has brought the player.
class IAttributionClient {
public:
    virtual ~IAttributionClient() = default;
    /// The receiver is told, on the main thread, what the service finds out.
    virtual void Init(const std::string& devKey, const std::string& iosAppId,
                      Ref<CorvexAnalyticsAppsFlyerEventBridge> receiver) = 0;
    virtual void Start() = 0;
    virtual void SetCustomerUserId(const std::string& userId) = 0;
    /// `happenedAt` is by Clock::RealTime, because an event may have waited in a queue.
    virtual void SendEvent(const std::string& name, const Json& parameters, double happenedAt) = 0;
    /// Writes a line into the client's own log.
    virtual void Log(const std::string& method, const std::string& text) = 0;
};

/// The analytics of the app platform. It accepts only what keeps to AppPlatformFormat.
class IAppPlatformAnalytics {
public:
    virtual ~IAppPlatformAnalytics() = default;
    virtual void SetVerbose(bool isVerbose) = 0;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void LogEvent(const std::string& name, const Json& parameters) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;
};

/// Collects what is sent with the report of a crash. May be called on every thread.
class ICrashReports {
public:
    virtual ~ICrashReports() = default;
    virtual void SetUserId(const std::string& userId) = 0;
    virtual void Log(const std::string& line) = 0;
    virtual void SetCustomKey(const std::string& key, const std::string& value) = 0;
    virtual void RecordException(const std::string& message) = 0;
    /// Called when the process is about to end. It returns when nothing can be lost any more.
    virtual void Flush() = 0;
};

/// A web analytics service without a library of its own: it is told of events by plain web requests.
class IWebAnalyticsSite {
public:
    virtual ~IWebAnalyticsSite() = default;
    /// Sends a hit, "collect?v=1&..." behind the site's address. Null when it isn't sent.
    virtual std::unique_ptr<HttpExchange> Get(const std::string& hit) = 0;
};

struct AnalyticsClients {
    std::shared_ptr<IProductAnalytics> product{};
    std::shared_ptr<IBreadcrumbs> breadcrumbs{};
    std::shared_ptr<ISocialAppEvents> social{};
    std::shared_ptr<IAttributionClient> attribution{};
    std::shared_ptr<IAppPlatformAnalytics> appPlatform{};
    std::shared_ptr<ICrashReports> crashReports{};
    std::shared_ptr<IWebAnalyticsSite> web{};
};

/// A component beside CorvexAnalytics that provides all of these services.
class IAnalyticsClientSource {
public:
    virtual ~IAnalyticsClientSource() = default;
    virtual AnalyticsClients MakeClients() = 0;
};

}  // namespace gridlane
