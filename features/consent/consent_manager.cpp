/*
 * Leads the player through the consent questions and turns the result into privacy states for the
 * data processors. Initialize stores the strategies, and StartConsentFlow then goes through age,
 * age restrictions, system tracking question and consent dialog, in that order, because the age
 * decides which of the later steps are allowed. The options can repeat the last two steps on their
 * own through the same routines. The restrictions pointer, the configuration and the flags for
 * this session are shared by the flow and the queries.
 */
#include "features/consent/consent_manager.h"

#include "engine/core/format.h"
#include "engine/core/while_alive.h"
#include "features/consent/privacy.h"
#include "platform/corvex_core.h"
#include "platform/corvex_player_prefs.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

DESCRIBED(ConsentManager)

void ConsentManager::OnCreated() {
    // The lambda reads the pointer when it is called, so metadata built after the age step
    // reflects the chosen age, and metadata built earlier reflects AgeGroup::None.
    CorvexSupport::UpdateMetadata.Add(
        this, [this](SupportMetadata& metadata) { metadata.isForChild = m_ageRestrictionsStrategy->IsAgeRestricted; });
}

// Has to run before StartConsentFlow, which uses the strategies without checking them. Each call
// builds a new management platform, so a readiness held by the former one is dropped.
void ConsentManager::Initialize(ConsentFlowConfiguration configuration) {
    m_config = std::move(configuration);
    m_consentManagementPlatform = std::make_shared<ConsentManagementPlatform>(m_config.ConsentPlatform);
}

Routine ConsentManager::StartConsentFlow(std::function<void()> onComplete) {
    AgeGroup age = AgeGroup::None;
    AWAIT(StartAgeGateFlow(&age));
    m_ageRestrictionsStrategy = &AgeRestrictions::Of(age);
    CorvexCore::Log(Format("Age group: {0}, should show CMP: {1}, should show ATT: {2}", m_config.Age->GetAgeGroup(),
                           m_ageRestrictionsStrategy->CanConsentToCmp, m_ageRestrictionsStrategy->CanConsentToAtt));
    // Comes before the questions, so that a restricted player's services are already limited while
    // the flow is still waiting for answers.
    ApplyAgeRestrictions();
    if (m_ageRestrictionsStrategy->CanConsentToAtt) {
        AWAIT(StartDisplayATT(nullptr));
    }
    if (m_ageRestrictionsStrategy->CanConsentToCmp) {
        AWAIT(StartCMPFlow(false, false, nullptr));
        // Nobody could be asked, so the services get the strict settings whatever the age: COPPA,
        // full privacy and limited tracking.
        if (m_usercentricsFailedToInitialise) {
            Privacy::EnableCoppa(m_config.DataProcessors, true);
            Privacy::EnableFullPrivacy(m_config.DataProcessors, true);
            Privacy::EnableLimitTracking(m_config.DataProcessors);
        }
    } else {
        RecordThatDialogIsNotForThisAge();
    }
    if (onComplete) {
        onComplete();
    }
}

// There are three ways to an age. If the gate needn't be shown, its own age group is taken and
// stored; if an age is already stored, that one is used and the gate is dismissed; otherwise the
// gate is shown and the routine waits for a choice. In each case `chosen` is filled before the
// routine ends, as the caller picks the restrictions from it.
Routine ConsentManager::StartAgeGateFlow(AgeGroup* chosen) {
    CorvexCore::Log("Consent Flow StartAgeGateFlow");
    if (!m_config.AgeGate->ShouldShowAgeGate()) {
        *chosen = m_config.AgeGate->GetAgeGroup();
        m_config.Age->SetAgeGroup(*chosen);
    } else if (m_config.Age->HasAge()) {
        *chosen = m_config.Age->GetAgeGroup();
        m_config.AgeGate->Dismiss();
    } else {
        m_config.AgeGate->Show();
        AWAIT(Until([this] { return m_config.AgeGate->HasSelectedAge(); }));
        *chosen = m_config.AgeGate->GetAgeGroup();
        m_config.Age->SetAgeGroup(*chosen);
        CorvexPlayerPrefs::SetBool("HasSeenAgeGate", true);
    }
}

void ConsentManager::ApplyAgeRestrictions() {
    const AgeRestrictions& restrictions = *m_ageRestrictionsStrategy;
    Privacy::EnableCoppa(m_config.DataProcessors, restrictions.IsAgeRestricted);
    Privacy::EnableFullPrivacy(m_config.DataProcessors, restrictions.IsAgeRestricted);
    // One missing right is enough: a player who may agree to tracking but not to personalised
    // adverts is limited too. The block only turns the limit on; if both rights are there, the
    // tracking state is left as it was.
    if (!restrictions.CanConsentToAnyTracking || !restrictions.CanConsentToPersonalizedAds) {
        CorvexPlayerPrefs::SetInt("TargetedAdsDecision", 0);
        Privacy::EnableLimitTracking(m_config.DataProcessors);
    }
}

Routine ConsentManager::StartDisplayATT(std::function<void()> onComplete) {
    CorvexCore::Log("Consent Flow StartDisplayATT");
    if (!AppTrackingAuthorization::IsAppTrackingPermissionRequired()) {
        co_return;
    }
    // The flag is shared with the callback, so an answer that comes after this routine has gone
    // still has a valid place to write to. The manager may be gone as well by then, hence the
    // check of `self`.
    auto answered = std::make_shared<bool>(false);
    m_config.AdTracking->RequestAppTrackingAuthorization(
        [self = Ref(this), answered](AppTrackingAuthorization::Status status) {
            *answered = true;
            if (self) {
                self->m_attFlowAnalyticsHandler = std::make_shared<class AttFlowAnalyticsHandler>();
                self->m_attFlowAnalyticsHandler->SetStatus(status);
                self->m_appTrackingRequestedThisSession = true;
            }
        });
    AWAIT(Until([answered] { return *answered; }));
    if (onComplete) {
        onComplete();
    }
}

Routine ConsentManager::StartCMPFlow(bool force, bool allowBackButton, std::function<void(bool)> complete) {
    CorvexCore::Log("Consent Flow StartCMPFlow");
    ConsentOutcome outcome;
    if (m_config.MustHaveCmp) {
        // The outcome is a local that the platform fills through a pointer, which works because
        // the routine waits here. The second value is negated since the configuration says whether
        // to disable the back button.
        AWAIT(m_consentManagementPlatform->StartConsentFlow(
            {force, !allowBackButton, m_config.DataProcessors, &outcome}));
        CorvexCore::Log("CMP flow complete");
        m_cmpRequestedThisSession = true;
        // Once set, the flag stays set even if a later start succeeds, and CanResurfaceCMP then
        // returns false.
        m_usercentricsFailedToInitialise |= outcome.hasFailed;
        if (outcome.wasDisplayed) {
            OnCMPSeen();
        }
    }
    // Where the region needs no dialog, the callback still comes, with false from the untouched
    // outcome.
    if (complete) {
        complete(outcome.hasChanged);
    }
}

void ConsentManager::OnCMPSeen() {
    m_cmpFlowAnalyticHandler = std::make_shared<class CmpFlowAnalyticHandler>(true);
    // Counts displays across runs: with nothing stored, 0 + 1 gives 1 for the first dialog.
    CorvexPlayerPrefs::SetInt("CMPSeenCount", CorvexPlayerPrefs::GetInt("CMPSeenCount", 0) + 1);
}

/// Reports it only once for each installation.
void ConsentManager::RecordThatDialogIsNotForThisAge() {
    if (!CorvexPlayerPrefs::GetBool("CMPTriedToShow", false, false)) {
        m_cmpFlowAnalyticHandler = std::make_shared<class CmpFlowAnalyticHandler>(false);
        CorvexPlayerPrefs::SetBool("CMPTriedToShow", true);
    }
}

void ConsentManager::DisplayCMPDialog(std::function<void(bool)> complete, bool allowBackButton) {
    StartRoutine(StartCMPFlow(true, allowBackButton, std::move(complete)));
}

void ConsentManager::StartDisplayATTRoutine(std::function<void()> onComplete) {
    StartRoutine(StartDisplayATT(std::move(onComplete)));
}

bool ConsentManager::CanResurfaceCMP() const {
    return m_ageRestrictionsStrategy->CanConsentToCmp && m_config.MustHaveCmp && !m_usercentricsFailedToInitialise;
}

void ConsentManager::Reset() {
    // Before Initialize there is no age storage, and no restrictions or platform either, since
    // that one call sets all three. Then only the flag below is cleared.
    if (m_config.Age) {
        m_config.Age->Reset();
        m_config.RegionRestrictions->Reset();
        m_consentManagementPlatform->ResetCMPData();
    }
    CorvexPlayerPrefs::SetBool("HasSeenAgeGate", false, false);
}

bool ConsentManager::IsAgeUnasked() const {
    // Goes by the type of the gate. Without a gate the cast yields null and the result is false.
    return dynamic_cast<const NoAgeGateStrategy*>(m_config.AgeGate.Get()) != nullptr;
}

ConsentRegion ConsentManager::GetConsentRegion() const {
    // The region isn't stored but derived from the strategies: a gate other than NoAgeGateStrategy
    // means UK, and MustHaveCmp separates the other two.
    if (!IsAgeUnasked()) {
        return ConsentRegion::UK;
    }
    return m_config.MustHaveCmp ? ConsentRegion::EUEEA : ConsentRegion::ROW;
}

AgeGroup ConsentManager::SelectedAgeGroup() const {
    // The check of the storage is needed as well, because IsAgeUnasked returns false while there
    // is no gate yet.
    return IsAgeUnasked() || !m_config.Age ? AgeGroup::None : m_config.Age->GetAgeGroup();
}

std::string ConsentManager::AgeGateImpl() const {
    const IAgeGate* gate = m_config.AgeGate.Get();
    // With a dereferenced pointer typeid gives the class of the actual object, but it throws on
    // null, so the pointer is checked first.
    return gate ? TypeName(typeid(*gate)) : "none";
}

std::string ConsentManager::AgeStorageImpl() const {
    const IAge* storage = m_config.Age.get();
    return storage ? TypeName(typeid(*storage)) : "none";
}

}  // namespace gridlane
