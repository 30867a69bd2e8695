// Asks the player at the start what the law of their region demands, and knows their decisions from then on.
#pragma once

#include <memory>

#include "features/consent/age_gate.h"
#include "features/consent/consent_analytics.h"
#include "features/consent/consent_management_platform.h"
#include "features/consent/region_restrictions.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// Named by what the player is asked there: in the UK for age and consent, in the EU and EEA only for consent,
/// elsewhere for nothing.
NAMED_ENUM(ConsentRegion, int, UK, EUEEA, ROW)

struct ConsentFlowConfiguration {
    Use<IAgeGate> AgeGate{};
    std::shared_ptr<IAge> Age{};
    std::shared_ptr<IRegionRestrictions> RegionRestrictions{};
    bool MustHaveCmp = false;
    std::shared_ptr<IConsentPlatform> ConsentPlatform{};
    std::vector<DataProcessor> DataProcessors{};
    Ref<AppTrackingAuthorization> AdTracking{};
};

/// It asks for the age, then checks what a player of that age may agree to, then shows the system's question about
/// tracking, and then the consent dialog. The result is a privacy state for each outside service (see PrivacyConsent).
class ConsentManager : public CorvexSingleton<ConsentManager> {
    DESCRIBE(ConsentManager, CorvexSingleton<ConsentManager>)
public:
    void Initialize(ConsentFlowConfiguration configuration);
    /// Waits for the player's answers without a time limit.
    Routine StartConsentFlow(std::function<void()> onComplete);

    /// Opens the dialog from the options. `complete` gets whether the player has changed anything.
    void DisplayCMPDialog(std::function<void(bool)> complete, bool allowBackButton);
    /// If the system has no such question, `onComplete` is never called.
    void StartDisplayATTRoutine(std::function<void()> onComplete);
    /// Whether the options can offer the consent dialog.
    bool CanResurfaceCMP() const;

    /// Makes the game ask again at its next start.
    void Reset();

    ConsentRegion GetConsentRegion() const;
    /// None if the player wasn't asked.
    AgeGroup SelectedAgeGroup() const;
    /// The restrictions for a child, until the age is known.
    const AgeRestrictions& GetAgeRestrictions() const { return *m_ageRestrictionsStrategy; }
    /// Whether the law of the region demands the consent dialog.
    bool MustHaveCmp() const { return m_config.MustHaveCmp; }

    /// Whether the question was settled in this run: answered or, for the dialog, not needed or impossible to show.
    bool AppTrackingRequestedThisSession() const { return m_appTrackingRequestedThisSession; }
    bool CMPRequestedThisSession() const { return m_cmpRequestedThisSession; }
    bool UsercentricsFailedToInitialise() const { return m_usercentricsFailedToInitialise; }
    /// Reports the last answer; null before there was one.
    const std::shared_ptr<class AttFlowAnalyticsHandler>& AttFlowAnalyticsHandler() const {
        return m_attFlowAnalyticsHandler;
    }
    const std::shared_ptr<class CmpFlowAnalyticHandler>& CmpFlowAnalyticHandler() const {
        return m_cmpFlowAnalyticHandler;
    }

    /// For the debug pages: the names of the classes in use.
    std::string AgeRestrictionImpl() const { return std::string(m_ageRestrictionsStrategy->name); }
    std::string AgeGateImpl() const;
    std::string AgeStorageImpl() const;
    const std::vector<DataProcessor>& DataProcessors() const { return m_config.DataProcessors; }

protected:
    void OnCreated() override;

private:
    Routine StartAgeGateFlow(AgeGroup* chosen);
    void ApplyAgeRestrictions();
    Routine StartDisplayATT(std::function<void()> onComplete);
    Routine StartCMPFlow(bool force, bool allowBackButton, std::function<void(bool)> complete);
    void OnCMPSeen();
    void RecordThatDialogIsNotForThisAge();
    bool IsAgeUnasked() const;

    ConsentFlowConfiguration m_config;
    std::shared_ptr<ConsentManagementPlatform> m_consentManagementPlatform;
    const AgeRestrictions* m_ageRestrictionsStrategy = &AgeRestrictions::Of(AgeGroup::None);
    std::shared_ptr<class AttFlowAnalyticsHandler> m_attFlowAnalyticsHandler;
    std::shared_ptr<class CmpFlowAnalyticHandler> m_cmpFlowAnalyticHandler;
    bool m_appTrackingRequestedThisSession = false;
    bool m_cmpRequestedThisSession = false;
    bool m_usercentricsFailedToInitialise = false;
};

}  // namespace gridlane
