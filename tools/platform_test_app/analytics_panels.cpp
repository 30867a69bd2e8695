// Panels of the platform's test application: events, the remote configuration, attribution and crash reports. What the
// services are told stands in analytics/ of the data folder.
#include <csignal>
#include <thread>

#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/drop_down.h"
#include "engine/ui/label.h"
#include "engine/ui/text_field.h"
#include "features/analytics/fanout/local_analytics_services.h"
#include "foundation/text/parse.h"
#include "platform/corvex_core.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"
#include "platform/services/corvex_analytics.h"

namespace gridlane {

namespace {

// Starts the analytics once the check of the Firebase dependencies has succeeded. If it fails,
// only an error is logged and no session begins.
class AnalyticsTestPanel : public Component {
    DESCRIBE(AnalyticsTestPanel, Component)
protected:
    void OnCreated() override {
        Log::Info("Analytics scene awake");
        FirebaseCheckAndFixDependencies::StartDependencyCheck([](bool areAvailable) {
            if (!areAvailable) {
                Log::Error("Firebase dependency check failed");
                return;
            }
            Log::Info("Firebase checks complete. Starting Analytics test scene.");
            // The start is handed to the main thread instead of being run inside the check's
            // callback. Neither the callback nor StartAnalytics uses the panel, so it doesn't
            // matter whether the panel still exists by then.
            CorvexCore::ExecuteOnMainThread(&StartAnalytics);
        });
    }

private:
    static void StartAnalytics() {
        // The analytics are created first, and the user's id is set before the session starts.
        CorvexAnalytics::Create();
        CorvexAnalytics::SetUserID("CPTestUser");
        CorvexAnalytics::StartSession();
    }
};
DESCRIBED(AnalyticsTestPanel)

class LogAnalyticsEvent : public Component {
    DESCRIBE(LogAnalyticsEvent, Component, SendTestAnalyticsEvent)
private:
    // The list has one key and no value, so the event goes out with an empty payload.
    void SendTestAnalyticsEvent() { SendAnalyticEvent("TestEvent", {"EventPropertyTest"}); }

    /// `properties` has keys and values in turn; a last key without a value is ignored.
    static void SendAnalyticEvent(const std::string& eventName, const std::vector<std::string>& properties) {
        AnalyticsPayload payload;
        // i + 1 < size() also holds up for an empty list, where size() - 1 would wrap round. {"a",
        // "1", "b"} sets a to "1" and leaves out b.
        for (size_t i = 0; i + 1 < properties.size(); i += 2) {
            payload.Set(properties[i], properties[i + 1]);
        }
        // The list decides here, not the payload: a lone key still takes the call with a payload,
        // though nothing is in it.
        properties.empty() ? CorvexAnalytics::Log(eventName) : CorvexAnalytics::Log(eventName, payload);
        Log::Info("Sent: " + eventName);
    }
};
DESCRIBED(LogAnalyticsEvent)

class LogUserProperty : public Component {
    DESCRIBE(LogUserProperty, Component, m_userPropertyName, m_userPropertyValue, OnLogUserPropertyPressed)
private:
    // Sends one pair, read from the two fields at the moment of the press.
    void OnLogUserPropertyPressed() {
        CorvexAnalytics::LogUserUpdate(AnalyticsPayload{{m_userPropertyName->Text(), m_userPropertyValue->Text()}});
        Log::Info("Sent: " + m_userPropertyName->Text());
    }

    Ref<TextField> m_userPropertyName;
    Ref<TextField> m_userPropertyValue;
};
DESCRIBED(LogUserProperty)

class RemoteConfigTestPanel : public Component {
    DESCRIBE(RemoteConfigTestPanel, Component, m_parameterName, m_defaultValue, m_parameterType, m_output,
             GetAndLogAttribute)
protected:
    // Creates the analytics itself, so this panel doesn't depend on AnalyticsTestPanel.
    void OnCreated() override { CorvexAnalytics::Create(); }

private:
    /// In the order of the drop-down's options.
    enum class Type { WholeNumber, Decimal, Text, Flag };

    void GetAndLogAttribute() {
        if (m_parameterName->Text().empty()) {
            Log::Error("Invalid parameter name.");
            return;
        }
        switch (static_cast<Type>(m_parameterType->Value())) {
            case Type::WholeNumber:
                // The getter's signature tells Show the type T, and with it how the default value
                // is parsed.
                return Show(&CorvexAnalytics::GetABTestAttributeInt);
            case Type::Decimal:
                return Show(&CorvexAnalytics::GetABTestAttributeFloat);
            case Type::Flag:
                return Show(&CorvexAnalytics::GetABTestAttributeBool);
            // Text goes its own way, as its default value needs no parsing.
            case Type::Text:
                return m_output->SetText(
                    CorvexAnalytics::GetABTestAttributeString(m_parameterName->Text(), m_defaultValue->Text()));
        }
    }

    /// Does nothing if the default value isn't of that type.
    template <class T>
    void Show(T (*get)(const std::string&, T, EAnalyticsProvider)) const {
        // With "abc" as the default of a whole number, the parsing fails and the output keeps its
        // earlier text.
        if (std::optional<T> otherwise = Parse<T>(m_defaultValue->Text())) {
            // A call through a function pointer can't use default arguments, so the provider has
            // to be passed, here as an empty value.
            m_output->SetText(Format("{0}", get(m_parameterName->Text(), *otherwise, {})));
        }
    }

    Ref<TextField> m_parameterName;
    Ref<TextField> m_defaultValue;
    Ref<DropDown> m_parameterType;
    Ref<Label> m_output;
};
DESCRIBED(RemoteConfigTestPanel)

class AttributionTestPanel : public Component {
    DESCRIBE(AttributionTestPanel, Component, m_attributionData, m_conversionData)
protected:
    void OnCreated() override {
        // The data may arrive at any later time; until then the labels stay as they are.
        Show(CorvexAnalytics::OnConversionDataReceived, "Conversion", *m_conversionData);
        Show(CorvexAnalytics::OnAppOpenAttribution, "attribution", *m_attributionData);
    }

private:
    void Show(Signal<bool, Json>& signal, const char* kind, Label& label) {
        // The label is captured by reference, so it has to live as long as the handler is
        // connected. `kind` is a pointer to a literal and can be copied freely.
        signal.Add(this, [kind, &label](bool isSuccess, Json data) {
            std::string text = Format("Appsflyer {0} response successful: {1}. Data: \n", kind, isSuccess);
            for (const auto& [key, value] : data.items()) {
                // A string is taken out as it is, because JsonText would give it quotes. Other
                // values are written as JSON, so {"a": "b", "n": 3} becomes the lines "a: b" and
                // "n: 3".
                text += key + ": " + (value.is_string() ? value.get<std::string>() : JsonText(value)) + "\n";
            }
            Log::Info(text);
            label.SetText(text);
        });
    }

    Ref<Label> m_attributionData;
    Ref<Label> m_conversionData;
};
DESCRIBED(AttributionTestPanel)

/// Each test writes a line for the crash report, and then fails on purpose.
class CrashTestPanel : public Component {
    DESCRIBE(CrashTestPanel, Component, m_userId, m_customLogMessage, m_customKey, m_customValue,
             InvalidOperationException, ThreadException, ThrowNonFatalException, NullReferenceException,
             AccessViolation, LogToCrashlytics, LogKVMToCrashlytics, SetUserId)
private:
    // The exception leaves the handler of the button, so what follows is up to whoever called it.
    void InvalidOperationException() {
        CorvexAnalytics::LogToCrashlytics("Invalid Operation");
        throw std::logic_error("Uncaught exception created from UI.");
    }
    /// This ends the program.
    void ThreadException() {
        CorvexAnalytics::LogToCrashlytics("Thread Exception");
        // An exception that leaves a thread's function calls std::terminate, and no catch on
        // another thread can stop it. The thread is detached because destroying a joinable
        // std::thread would end the program too, perhaps before the exception is thrown.
        std::thread([] { throw std::runtime_error("Exception on a thread :/"); }).detach();
    }
    void ThrowNonFatalException() {
        CorvexAnalytics::LogToCrashlytics("Non-fatal");
        throw std::runtime_error("Test Exception");
    }
    void NullReferenceException() {
        CorvexAnalytics::LogToCrashlytics("Null Reference");
        // The Ref is made on the spot and refers to no object; using it is the test.
        Ref<SceneObject>()->GetTransform().SetPosition(glm::vec3(0));
    }
    /// This also ends the program.
    void AccessViolation() {
        CorvexAnalytics::LogToCrashlytics("AccessViolation");
        // The signal leaves no time for a later write, so the services have to write out the line
        // from above first.
        CorvexAnalytics::Get()->Owner().Find<LocalAnalyticsServices>()->WriteNow();
        // Raises the signal directly. Writing through a bad pointer would be undefined, and the
        // compiler could drop it.
        std::raise(SIGSEGV);
    }
    void LogToCrashlytics() { CorvexAnalytics::LogToCrashlytics(m_customLogMessage->Text()); }
    // The key and the value are read from their fields when the button is pressed.
    void LogKVMToCrashlytics() { CorvexAnalytics::LogKVMToCrashlytics(m_customKey->Text(), m_customValue->Text()); }
    void SetUserId() { CorvexAnalytics::SetCrashlyticsUserId(m_userId->Text()); }

    Ref<TextField> m_userId, m_customLogMessage, m_customKey, m_customValue;
};
DESCRIBED(CrashTestPanel)

}  // namespace

}  // namespace gridlane
