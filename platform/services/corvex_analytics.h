#pragma once

#include <map>
#include <optional>
#include <string>

#include "engine/core/signal.h"
#include "platform/corvex_singleton.h"
#include "platform/remote_config/remote_config.h"
#include "platform/services/analytics_provider.h"

namespace gridlane {

/// The front of the outside analytics services, and of the remote configuration. Nobody takes events yet: what it is
/// told stands in the log. Its settings stand in data/templates/services/CorvexAnalytics.json.
class CorvexAnalytics : public CorvexSingleton<CorvexAnalytics> {
    DESCRIBE(CorvexAnalytics, CorvexSingleton<CorvexAnalytics>, m_bFirebaseActive, m_bFirebaseLogging,
             m_firebaseCacheExpirationHours, m_eDefaultConfigProviders, m_nEventSamplingRate)
public:
    static void SetUserID(const std::string& /*userId*/) {}
    static void SetCrashlyticsUserId(const std::string& /*userId*/) {}
    static void StartSession() {}
    static void LogWithPayload(const std::string& eventName, const std::map<std::string, std::string>& parameters = {});
    /// For the report of a crash that may follow.
    static void LeaveBreadcrumb(const std::string& text);
    static void LogCurrencyGiven(const std::string& currency, int amount, const std::string& rewardType, float bonus);
    static void LogCurrencyBalance(const std::string& currency, int balance);
    /// Whether this device is among those that send the events of which a sample is enough.
    bool AreEventsSampled() const { return m_bEventsSampled; }

    // ---- The remote configuration (corvex_analytics_remote_config.cpp), fetched once a run

    /// None until the first values have come.
    using ABTestValues = std::optional<RemoteConfig::Values>;

    /// "Object.Component.Member", "Object.Member" or "Name": what is left out is called like the object.
    struct AttributeName {
        std::string object{};
        std::string component{};
        std::string member{};
    };

    /// In this order, whenever new values count: those of the last run, then those just fetched.
    Signal<> ABTestDataPrepare;
    Signal<> ABTestDataReceived;
    Signal<> ABTestDataFinished;
    /// Also before and after the fetch, whatever came of it.
    static inline Signal<ABTestValues> OnFirebaseRemoteConfigReceived;

    bool HasReceivedABTestData() const { return m_firebaseLatestABTestDataStringDict.has_value(); }
    const ABTestValues& ABTestData() const { return m_firebaseLatestABTestDataStringDict; }

    /// `otherwise` for a value that is missing, empty or not of that type, and until the service has started.
    static std::string GetABTestAttributeString(const std::string& name, const std::string& otherwise,
                                                EAnalyticsProvider providers = {});
    static int GetABTestAttributeInt(const std::string& name, int otherwise, EAnalyticsProvider providers = {});
    static float GetABTestAttributeFloat(const std::string& name, float otherwise, EAnalyticsProvider providers = {});
    static bool GetABTestAttributeBool(const std::string& name, bool otherwise, EAnalyticsProvider providers = {});

    /// The same for "item.name".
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

    /// Hand the attributes that begin with `item` to the components that they name: as "Member.value" to the operation
    /// SetAttribute; or straight into the described field, if that is a number or a bool.
    static void ApplyABTestAttributes(const std::string& item = "", EAnalyticsProvider providers = {});
    static void AutoApplyABTestAttributes(const std::string& item = "", EAnalyticsProvider providers = {});
    static AttributeName SplitAttributeName(const std::string& key);

protected:
    void OnCreated() override;

private:
    using Applier = void (*)(Component& component, const std::string& member, const std::string& value);

    EAnalyticsProvider GetConfigProviders(EAnalyticsProvider providers) const;
    void DetermineEventSampling();

    void StartFirebase();
    void OnFirebaseReady();
    Routine FetchRemoteConfig();
    void FirebaseProcessLatestData();
    void ProcessABTestData();
    /// Null unless one of these providers has started and has one.
    static const RemoteConfig* ConfigOf(EAnalyticsProvider providers);
    static void Apply(const std::string& item, EAnalyticsProvider providers, Applier apply);

    bool m_bFirebaseActive = false;
    bool m_bFirebaseLogging = false;
    int m_firebaseCacheExpirationHours = 0;
    EAnalyticsProvider m_eDefaultConfigProviders = EAnalyticsProvider::k_eAll;
    int m_nEventSamplingRate = 1;  // one device in so many

    EAnalyticsProvider m_eProvidersActive = EAnalyticsProvider::k_eNone;
    EAnalyticsProvider m_eProvidersStarted = EAnalyticsProvider::k_eNone;
    bool m_bEventsSampled = true;
    std::shared_ptr<RemoteConfig> m_remoteConfig;
    ABTestValues m_firebaseLatestABTestDataStringDict;
};

}  // namespace gridlane
