// The attributes of the remote configuration: how they come, and how they are read.
#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

namespace {

constexpr EAnalyticsProvider kFirebase = EAnalyticsProvider::k_eFirebase;

/// Writes a value into a field. Returns false when the field is no T, or the text is no such value.
template <class T>
bool TrySet(Component& component, const FieldInfo& field, const std::string& text) {
    // The type must match exactly, and this is tested before parsing: an int64_t field refuses an
    // int32_t even if the text would fit. Injected fields are not written at all.
    std::optional<T> value = !field.injected && field.type == typeid(T) ? Parse<T>(text) : std::nullopt;
    if (value) {
        field.In<T>(component) = *value;
    }
    return value.has_value();
}

// The fold stops at the first type that succeeds. For a float field and the text "1.5", int32_t
// and int64_t fail on the type, float stores 1.5, and the rest are not tried. If none succeeds,
// the field keeps its value.
template <class... Types>
void SetParsed(Component& component, const FieldInfo& field, const std::string& text) {
    static_cast<void>((TrySet<Types>(component, field, text) || ...));
}

}  // namespace

// ---- How they come

void CorvexAnalytics::StartFirebase() {
    SwitchOn(kFirebase, true);
    // The answer arrives through a callback, which hands OnFirebaseReady to the main thread
    // instead of calling it directly. If dependencies are missing, OnFirebaseReady is not run from
    // here, no configuration is set, and readers get their defaults.
    FirebaseCheckAndFixDependencies::StartDependencyCheck(
        [ready = WhileAlive(this, &CorvexAnalytics::OnFirebaseReady)](bool areAvailable) {
            if (areAvailable) {
                CorvexCore::ExecuteOnMainThread(ready);
            } else {
                CorvexCore::LogError("CorvexAnalytics[Firebase]: Could not resolve all Firebase dependencies.");
            }
        });
}

void CorvexAnalytics::OnFirebaseReady() {
    // This must be set before the routine starts, because fetching and processing use the pointer
    // without a check.
    m_remoteConfig = RemoteConfig::Default();
    MarkStarted(kFirebase);
    m_clients.appPlatform->SetVerbose(m_bFirebaseLogging);
    if (std::string advertisingId = DeviceIdentity::AdvertisingIdentifier(); !advertisingId.empty()) {
        m_clients.appPlatform->SetUserId(advertisingId);
    }
    StartRoutine(FetchRemoteConfig());
    m_bFirebaseInitialised = true;
}

// Processes the values twice, before and after the fetch. Together with the signal raised in
// FirebaseProcessLatestData, listeners hear OnFirebaseRemoteConfigReceived two to four times per
// run, so they must cope with repeats.
Routine CorvexAnalytics::FetchRemoteConfig() {
    OnFirebaseRemoteConfigReceived.Raise(m_firebaseLatestABTestDataStringDict);
    FirebaseProcessLatestData();  // the values that an earlier run has kept
    // The routine pauses here until the fetch ends. Firebase may answer from its cache while the
    // values are younger than the given time.
    AWAIT(m_remoteConfig->Fetch(TimeSpan::FromHours(m_firebaseCacheExpirationHours)));
    OnFirebaseRemoteConfigReceived.Raise(m_firebaseLatestABTestDataStringDict);
    FirebaseProcessLatestData();
}

void CorvexAnalytics::FirebaseProcessLatestData() {
    // After a failed fetch the dictionary keeps its former contents, and no test data is
    // processed.
    if (m_remoteConfig->LastFetchStatus() != RemoteConfig::FetchStatus::Success) {
        return;
    }
    // Fetched values take effect only once activated, so this has to come before AllValues.
    m_remoteConfig->Activate();
    m_firebaseLatestABTestDataStringDict = m_remoteConfig->AllValues();
    // Sampling and the three test signals are dealt with before listeners receive the new
    // dictionary.
    ProcessABTestData();
    OnFirebaseRemoteConfigReceived.Raise(m_firebaseLatestABTestDataStringDict);
}

void CorvexAnalytics::ProcessABTestData() {
    CorvexCore::Log("[CorvexAnalytics] ProcessABTestData");
    // The current rate serves as the default, so a missing or unreadable value changes nothing.
    // With a rate of 10, the text "20" sets 20 and determines the sampling again, while "abc"
    // leaves 10.
    if (int rate = GetABTestAttributeInt("EventSamplingRate", m_nEventSamplingRate); rate != m_nEventSamplingRate) {
        m_nEventSamplingRate = rate;
        DetermineEventSampling();
    }
    // The order of the list is the order in which the signals are raised. One without listeners is
    // skipped and leaves no log line.
    for (auto [signal, name] : {std::pair(&ABTestDataPrepare, "ABTestDataPrepare"),
                                {&ABTestDataReceived, "ABTestDataReceived"},
                                {&ABTestDataFinished, "ABTestDataFinished"}}) {
        if (signal->IsHeard()) {
            CorvexCore::Log(fmt::format("[CorvexAnalytics] ProcessABTestData : {}", name));
            signal->Raise();
        }
    }
}

// ---- Reading them

const RemoteConfig* CorvexAnalytics::ConfigOf(EAnalyticsProvider providers) {
    // Null means that there is nothing to read: no instance, Firebase not among the providers, or
    // the configuration not yet set by OnFirebaseReady. Exists() has to be asked before Get() is
    // used.
    return Exists() && HasAny(Get()->GetConfigProviders(providers), kFirebase) ? Get()->m_remoteConfig.get() : nullptr;
}

std::string CorvexAnalytics::GetABTestAttributeString(const std::string& name, const std::string& otherwise,
                                                      EAnalyticsProvider providers) {
    const RemoteConfig* config = ConfigOf(providers);
    std::string value = config ? config->GetValue(name) : "";
    // An empty value counts as missing, so an attribute can't be set to empty text remotely.
    return value.empty() ? otherwise : value;
}

// Text that is no whole number is treated like a missing value: with a default of 5, "12" gives 12
// and "abc" gives 5.
int CorvexAnalytics::GetABTestAttributeInt(const std::string& name, int otherwise, EAnalyticsProvider providers) {
    return Parse<int32_t>(GetABTestAttributeString(name, "", providers)).value_or(otherwise);
}

float CorvexAnalytics::GetABTestAttributeFloat(const std::string& name, float otherwise, EAnalyticsProvider providers) {
    return Parse<float>(GetABTestAttributeString(name, "", providers)).value_or(otherwise);
}

bool CorvexAnalytics::GetABTestAttributeBool(const std::string& name, bool otherwise, EAnalyticsProvider providers) {
    // What counts is whether the text could be parsed, not what it says, so a configured false
    // wins over a default of true.
    return Parse<bool>(GetABTestAttributeString(name, "", providers)).value_or(otherwise);
}

// ---- Handing them to the scene

void CorvexAnalytics::Apply(const std::string& item, EAnalyticsProvider providers, Applier apply) {
    const RemoteConfig* config = ConfigOf(providers);
    if (!config) {
        return;
    }
    for (const auto& [key, value] : config->AllValues()) {
        AttributeName name = SplitAttributeName(key);
        // The item is compared as a prefix of the whole key, so "Door" admits both
        // "Door.Lock.speed" and "Door2.Lock.speed". The component is looked up only for matching
        // keys, and a key whose component isn't found is skipped.
        if (Component* component = key.starts_with(item) ? name.FindComponent() : nullptr) {
            if (Get()->m_bFirebaseLogging) {
                CorvexCore::Log(fmt::format("CorvexAnalytics: Setting object.script.attribute {} to {}", key, value));
            }
            apply(*component, name.member, value);
        }
    }
}

// Leaves the setting to the component, which gets member and value joined by a dot. Member speed
// and value 1.5 arrive as "speed.1.5", so only the first dot separates them. Components without a
// SetAttribute operation are passed over.
void CorvexAnalytics::ApplyABTestAttributes(const std::string& item, EAnalyticsProvider providers) {
    Apply(item, providers, [](Component& component, const std::string& member, const std::string& value) {
        if (const OperationInfo* operation = component.Class().FindOperation("SetAttribute")) {
            operation->call(component, member + "." + value);
        }
    });
}

// Writes straight into the described fields, with no code of the component involved. Only the
// types listed below are supported; a field of another type, such as a string, is silently left
// alone.
void CorvexAnalytics::AutoApplyABTestAttributes(const std::string& item, EAnalyticsProvider providers) {
    Apply(item, providers, [](Component& component, const std::string& member, const std::string& value) {
        if (const FieldInfo* field = component.Class().FindField(member)) {
            SetParsed<int32_t, int64_t, float, double, bool>(component, *field, value);
        }
    });
}

}  // namespace gridlane
