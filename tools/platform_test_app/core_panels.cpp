// Panels of the platform's test application: the player's decision about their data, their id, and the device's.
#include "engine/core/format.h"
#include "engine/core/log.h"
#include "engine/ui/text_field.h"
#include "features/consent/ccpa_consent.h"
#include "features/consent/privacy_consent.h"
#include "platform/corvex_core.h"
#include "platform/device_identity.h"
#include "platform/services/user_details.h"
#include "tools/platform_test_app/debug_messaging.h"
#include "tools/test_screens/enum_drop_down.h"

namespace gridlane {

namespace {

using Decision = CCPAConsent::CCPADecision;
using Result = DebugMessaging::TestResult;

/// The older panel, which only shows what is recorded.
class PlatformSetup : public Component {
    DESCRIBE(PlatformSetup, Component, m_dataUsageOptions, m_dataUsageDecision, m_currentUserId, m_userIdInput,
             OnSetUserId)
protected:
    // Runs after OnCreated, where the derived panel creates CorvexCore. What is already recorded
    // is shown first, and the signals then keep the labels up to date.
    void OnFirstFrame() override {
        AddEnumOptions<Decision>(*m_dataUsageOptions);
        // The index becomes the enum's value, so the options must keep the enum's order.
        m_dataUsageOptions->changed.Add(this,
                                        [this](int index) { SetDataUsageDecision(static_cast<Decision>(index)); });
        if (CCPAConsent::HasCCPADecision()) {
            DisplayUsersDataUsageDecision(CCPAConsent::UserCCPADecision());
        }
        Owner().AddComponent<CCPAConsent>().CCPAConsentUpdated.Add(this, &PlatformSetup::DisplayUsersDataUsageDecision);
        if (UserDetails::HasUserId()) {
            DisplayUserID(UserDetails::UserId());
        }
        // DisplayUserID is virtual, and a call through this member pointer still reaches the
        // override of CorePlatformSetup.
        Owner().AddComponent<UserDetails>().OnUserIdUpdated.Add(this, &PlatformSetup::DisplayUserID);
    }

    // Other values of the enum are ignored and leave the record as it was. The label isn't set
    // here; it follows CCPAConsentUpdated.
    virtual void SetDataUsageDecision(Decision decision) {
        if (decision == Decision::DontLimitDataUse) {
            CCPAConsent::DontLimitDataUse();
        } else if (decision == Decision::LimitedDataUse) {
            CCPAConsent::LimitDataUse();
        }
    }
    virtual void DisplayUserID(std::string userId) {
        m_currentUserId->SetText(userId.empty() ? "Invalid user id" : userId);
    }

private:
    void DisplayUsersDataUsageDecision(Decision decision) { m_dataUsageDecision->SetText(ToText(decision)); }
    // Doesn't touch the label either, which changes when OnUserIdUpdated reports the id.
    void OnSetUserId() { UserDetails::SetId(m_userIdInput->Text()); }

    Ref<DropDown> m_dataUsageOptions;
    Ref<Label> m_dataUsageDecision;
    Ref<Label> m_currentUserId;
    Ref<TextField> m_userIdInput;
};
DESCRIBED(PlatformSetup)

/// The same, but it also reports whether each change has worked.
class CorePlatformSetup : public PlatformSetup {
    DESCRIBE(CorePlatformSetup, PlatformSetup)
protected:
    void OnCreated() override { CorvexCore::Create(); }

    void SetDataUsageDecision(Decision decision) override {
        // The base class records the decision first, and only then can the recorded one be
        // compared. For a value that the base class ignores, the test passes only if that value
        // was recorded already.
        PlatformSetup::SetDataUsageDecision(decision);
        if (decision != CCPAConsent::UserCCPADecision()) {
            DebugMessaging::Get()->Log("\n\nUser decision does not match what is saved.", Result::Fail);
            return;
        }
        DebugMessaging::Get()->Log(
            Format(
                "\nDecision: {0}\nPrevious Decision: {1}\n\nNo further action is required, change has been verified\n\n"
                "Listeners are Game based, so long as value has changed to reflect decision, no further action is "
                "required",
                decision, CCPAConsent::UserCCPADecision()),
            Result::Pass);
    }

    void DisplayUserID(std::string userId) override {
        // The id must not be empty and must equal the stored one. Otherwise the base class gets an
        // empty text and shows "Invalid user id", while the log below still names the id that was
        // reported.
        const bool isValid = !userId.empty() && userId == UserDetails::UserId();
        PlatformSetup::DisplayUserID(isValid ? userId : "");
        DebugMessaging::Get()->Log(
            Format("\nUserID: {0}\n\n{1}", userId,
                   isValid ? "Please validate in Firebase / Amplitude"
                           : "No UserID found / set or ID stored does not match what User has entered"),
            isValid ? Result::RequiresAction : Result::Fail);
    }
};
DESCRIBED(CorePlatformSetup)

class AppTracking : public Component {
    DESCRIBE(AppTracking, Component, m_AppSetIdValueText)
protected:
    // Starts the wait each time the panel is enabled.
    void OnEnabled() override { StartRoutine(ShowAppSetId()); }

private:
    Routine ShowAppSetId() {
        // The id may not be there yet. The routine waits for it, and the label stays unchanged for
        // as long as that takes.
        AWAIT(Until(&DeviceIdentity::IsAppSetIdAvailable));
        m_AppSetIdValueText->SetText(DeviceIdentity::AppSetId());
    }

    Ref<Label> m_AppSetIdValueText;
};
DESCRIBED(AppTracking)

/// For an object with a PrivacyConsent: logs what some services may do, at the start and whenever it changes.
class TestDPSService : public Component {
    DESCRIBE(TestDPSService, Component)
protected:
    void OnCreated() override {
        // Sends the states at the start through the same method as later changes, so both give the
        // same lines in the log.
        for (const char* name : IncludedDataProcessors) {
            for (const PrivacyConsent::DPSState& state : PrivacyConsent::GetConsentsForDps(name)) {
                OnUpdated(state.Name, state.Consent, state.Allow);
            }
        }
        Owner().Find<PrivacyConsent>()->OnUpdated.Add(this, &TestDPSService::OnUpdated);
    }

private:
    static constexpr const char* IncludedDataProcessors[] = {"Amplitude", "Firebase", "Appsflyer"};

    void OnUpdated(std::string name, PrivacyConsent::ConsentTypes consent, bool allow) {
        // The signal isn't limited to the services above, so the others are filtered out here.
        if (std::ranges::count(IncludedDataProcessors, name) > 0) {
            Log::Info(Format("TestDPSService consent Service {0} // {1} // Allow {2}", name, consent, allow));
        }
    }
};
DESCRIBED(TestDPSService)

}  // namespace

}  // namespace gridlane
