// The only way to the outside services that are told what players do, and to the remote configuration.
#pragma once

#include <optional>
#include <set>
#include <string>

#include "engine/core/json.h"
#include "engine/core/signal.h"
#include "platform/analytics/attribute_name.h"
#include "platform/analytics/attribution.h"
#include "platform/analytics/crash_log.h"
#include "platform/analytics/payload_configuration.h"
#include "platform/analytics/web_analytics.h"
#include "platform/corvex_singleton.h"
#include "platform/remote_config/remote_config.h"
#include "platform/services/analytics_provider.h"
#include "platform/store/store_product.h"

namespace gridlane {

NAMED_ENUM(EAnalyticsGender, int, k_eUnknown, k_eMale, k_eFemale)

/// Callers choose the names and parameters of events. This class only decides which services get an event, and in which
/// form. They are those that the caller names, if they are switched on and their session has started. It knows nothing
/// of consent, which the services respect themselves.
///
/// Its settings are in data/templates/services/CorvexAnalytics.json, together with the component that provides the
/// services. Events that come before it exists are dropped.
class CorvexAnalytics : public CorvexSingleton<CorvexAnalytics> {
    DESCRIBE(CorvexAnalytics, CorvexSingleton<CorvexAnalytics>, LogStorePurchaseAttempts,
             LogStorePurchaseAttemptsToAllProvider, m_bAmplitudeActive, m_bAmplitudeLogging, m_sAmplitudeApiKey,
             m_bHelpshiftActive, m_bHelpshiftLogging, m_bFacebookActive, m_bFacebookLogging, m_bAutoInitAttribution,
             m_bFirebaseActive, m_bFirebaseLogging, m_firebaseCacheExpirationHours, m_eDefaultEventProviders,
             m_eDefaultConfigProviders, m_nEventSamplingRate, m_attributionSettings, m_webSettings, m_crashLogSettings,
             m_payloadSettings)
public:
    // ---- Sessions

    static inline Signal<EAnalyticsProvider> SessionStarted;

    static void StartSession();
    /// Ends the sessions. The app platform, and with it the remote configuration, can't be started again in this run.
    static void EndSession();
    /// Whether the sessions of all these providers, if they are switched on, have started.
    static bool IsSessionStarted(EAnalyticsProvider providers);
    static void SetUserID(const std::string& userId);

    // ---- Events and properties of the player, by name

    /// These are sent only by a sample of the devices.
    static void Log(const std::string& eventName, EAnalyticsProvider providers = {});
    static void Log(const std::string& eventName, const AnalyticsPayload& parameters,
                    EAnalyticsProvider providers = {});
    /// These add the parameters of the payload configuration.
    static void LogWithPayload(const std::string& eventName, AnalyticsPayload parameters = {},
                               EAnalyticsProvider providers = {});
    static AnalyticsPayload GetPayload(const std::string& eventName, AnalyticsPayload parameters = {});

    /// These are sent by every device. In a Json object the values keep their types.
    static void Log(const std::string& eventName, const Json& parameters, EAnalyticsProvider providers = {});
    static void LogUserUpdate(const AnalyticsPayload& properties, EAnalyticsProvider providers = {});
    static void LogUserUpdate(const Json& properties, EAnalyticsProvider providers = {});

    // ---- What services have a form of their own for (corvex_analytics_typed_logs.cpp)

    static void LogPurchaseItem(const std::string& item, const std::string& currency, int cost, int quantity,
                                EAnalyticsProvider providers = {});
    static void LogBuyIn(const std::string& paymentProvider, const std::string& rewardCurrency, int rewardAmount,
                         double localCost, const std::string& localCurrency, EAnalyticsProvider providers = {});
    static void LogRevenue(double revenue, const std::string& currencyCode, EAnalyticsProvider providers = {});
    static void LogCurrencyGiven(const std::string& currency, int amount, const std::string& rewardType, float bonus,
                                 EAnalyticsProvider providers = {});
    static void LogCurrencySpent(const std::string& currency, int amount, const std::string& itemType,
                                 const std::string& item, float discount, EAnalyticsProvider providers = {});
    static void LogCurrencyBalance(const std::string& currency, int balance, EAnalyticsProvider providers = {});
    static void LogTutorialComplete(EAnalyticsProvider providers = {});
    static void LogLevelComplete(int level, EAnalyticsProvider providers = {});
    static void LogGender(EAnalyticsGender gender, EAnalyticsProvider providers = {});
    static void LogScreen(const std::string& screenName, EAnalyticsProvider providers = {});

    // ---- Sales for real money (corvex_analytics_purchases.cpp)

    /// Reports a receipt. If a transaction comes a second time in a run, it doesn't count as revenue again.
    static void LogPurchaseAttempt(const StoreReceipt& receipt, EAnalyticsProvider providers = {});
    static void LogProductList(const StoreProducts& products);

    // ---- Attribution

    /// What the attribution service says of the install, and of a link that opened the game. The first value is whether
    /// it succeeded.
    static inline Signal<bool, Json> OnConversionDataReceived;
    static inline Signal<bool, Json> OnAppOpenAttribution;
    /// The values say whether there is a link, whether it was followed before the install, and what it contains.
    static inline Signal<bool, bool, Json> OnDeepLinkReceived;

    /// Starts the attribution service. It happens once: at creation, unless the settings leave it to a caller.
    void InitAttribution();

    // ---- The report of a crash that may follow

    static void LogToCrashlytics(const std::string& message);
    static void LogKVMToCrashlytics(const std::string& key, const std::string& value);
    static void SetCrashlyticsUserId(const std::string& userId);

    // ---- The remote configuration (corvex_analytics_remote_config.cpp), fetched once a run

    /// The values; empty until the first ones have come.
    using ABTestValues = std::optional<RemoteConfig::Values>;

    /// Raised in this order whenever new values take effect: first those of the last run, then those just fetched.
    Signal<> ABTestDataPrepare;
    Signal<> ABTestDataReceived;
    Signal<> ABTestDataFinished;
    /// Raised with new values, and also before and after the fetch, whatever its result.
    static inline Signal<ABTestValues> OnFirebaseRemoteConfigReceived;

    bool HasReceivedABTestData() const { return m_firebaseLatestABTestDataStringDict.has_value(); }
    const ABTestValues& ABTestData() const { return m_firebaseLatestABTestDataStringDict; }

    /// The value of an attribute. It is `otherwise` if the value is missing, empty or of another type, and until the
    /// service has started.
    static std::string GetABTestAttributeString(const std::string& name, const std::string& otherwise,
                                                EAnalyticsProvider providers = {});
    static int GetABTestAttributeInt(const std::string& name, int otherwise, EAnalyticsProvider providers = {});
    static float GetABTestAttributeFloat(const std::string& name, float otherwise, EAnalyticsProvider providers = {});
    static bool GetABTestAttributeBool(const std::string& name, bool otherwise, EAnalyticsProvider providers = {});

    /// The same for the attribute "item.name".
    static std::string GetABTestItemAttributeString(const std::string& item, const std::string& name,
                                                    const std::string& otherwise, EAnalyticsProvider providers = {}) {
        return GetABTestAttributeString(item + "." + name, otherwise, providers);
    }
    static int GetABTestItemAttributeInt(const std::string& item, const std::string& name, int otherwise,
                                         EAnalyticsProvider providers = {}) {
        return GetABTestAttributeInt(item + "." + name, otherwise, providers);
    }
    static float GetABTestItemAttributeFloat(const std::string& item, const std::string& name, float otherwise,
                                             EAnalyticsProvider providers = {}) {
        return GetABTestAttributeFloat(item + "." + name, otherwise, providers);
    }
    static bool GetABTestItemAttributeBool(const std::string& item, const std::string& name, bool otherwise,
                                           EAnalyticsProvider providers = {}) {
        return GetABTestAttributeBool(item + "." + name, otherwise, providers);
    }

    /// Both hand the attributes that begin with `item` to the components that they name. The first calls the
    /// component's operation SetAttribute with "Member.value"; the second writes the described field itself, if it is a
    /// number or a bool.
    static void ApplyABTestAttributes(const std::string& item = "", EAnalyticsProvider providers = {});
    static void AutoApplyABTestAttributes(const std::string& item = "", EAnalyticsProvider providers = {});
    static AttributeName SplitAttributeName(const std::string& key) { return AttributeName::Split(key); }

protected:
    void OnCreated() override;
    void OnPause(bool paused) override;
    void OnQuit() override;

private:
    using Applier = void (*)(Component& component, const std::string& member, const std::string& value);

    /// Passes one call on: each operation does nothing for a service that isn't among the call's providers.
    class Dispatch;

    EAnalyticsProvider GetEventProviders(EAnalyticsProvider providers) const;
    EAnalyticsProvider GetConfigProviders(EAnalyticsProvider providers) const;
    void SwitchOn(EAnalyticsProvider provider, bool isWanted);
    void MarkStarted(EAnalyticsProvider provider) { m_eProvidersStarted = m_eProvidersStarted | provider; }
    bool IsActive(EAnalyticsProvider provider) const { return HasAny(m_eProvidersActive, provider); }
    void DetermineEventSampling();
    void StartAttributionSession();
    Routine StartFacebookSession();

    void StartFirebase();
    void OnFirebaseReady();
    Routine FetchRemoteConfig();
    void FirebaseProcessLatestData();
    void ProcessABTestData();
    /// The remote configuration of these providers; null unless one of them has started and has one.
    static const RemoteConfig* ConfigOf(EAnalyticsProvider providers);
    static void Apply(const std::string& item, EAnalyticsProvider providers, Applier apply);

    bool LogStorePurchaseAttempts = true;
    bool LogStorePurchaseAttemptsToAllProvider = true;
    bool m_bAmplitudeActive = false;
    bool m_bAmplitudeLogging = true;
    std::string m_sAmplitudeApiKey;
    bool m_bHelpshiftActive = true;
    bool m_bHelpshiftLogging = false;
    bool m_bFacebookActive = true;
    bool m_bFacebookLogging = false;
    bool m_bAutoInitAttribution = true;
    bool m_bFirebaseActive = false;
    bool m_bFirebaseLogging = false;
    int m_firebaseCacheExpirationHours = 0;
    EAnalyticsProvider m_eDefaultEventProviders = EAnalyticsProvider::k_eAll;
    EAnalyticsProvider m_eDefaultConfigProviders = EAnalyticsProvider::k_eAll;
    int m_nEventSamplingRate = 1;  // one device in so many sends sampled events
    Attribution::Settings m_attributionSettings;
    WebAnalytics::Settings m_webSettings;
    CrashLog::Settings m_crashLogSettings;
    PayloadConfiguration::Settings m_payloadSettings;

    AnalyticsClients m_clients;
    std::optional<Attribution> m_attribution;  // set while it is switched on
    std::optional<WebAnalytics> m_web;
    std::optional<CrashLog> m_crashLog;
    std::optional<PayloadConfiguration> m_payloads;

    EAnalyticsProvider m_eProvidersActive = EAnalyticsProvider::k_eNone;
    EAnalyticsProvider m_eProvidersStarted = EAnalyticsProvider::k_eNone;
    bool m_bEventsSampled = true;
    bool m_bAttributionInited = false;
    bool m_bFirebaseInitialised = false;
    std::set<std::string> m_reportedTransactions;
    std::shared_ptr<RemoteConfig> m_remoteConfig;
    ABTestValues m_firebaseLatestABTestDataStringDict;
};

}  // namespace gridlane
