// Asks at the start what the law of the player's region wants asked, and answers from then on what was decided.
#pragma once

#include <memory>

#include "features/consent/age_gate.h"
#include "features/consent/consent_analytics.h"
#include "features/consent/consent_management_platform.h"
#include "features/consent/region_restrictions.h"
#include "platform/corvex_singleton.h"

namespace gridlane {

/// By what the player was asked: age and consent dialog, only the dialog, neither.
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

/// Age gate, what that age may agree to, the system's question about tracking, the consent dialog. What comes out of it
/// is one privacy state for each outside service (see PrivacyConsent).
class ConsentManager : public CorvexSingleton<ConsentManager> {
    DESCRIBE(ConsentManager, CorvexSingleton<ConsentManager>)
public:
    void Initialize(ConsentFlowConfiguration configuration);
    /// Waits for the player's answers without a time limit.
    Routine StartConsentFlow(std::function<void()> onComplete);

    /// For the options. `complete` hears whether the player changed anything.
    void DisplayCMPDialog(std::function<void(bool)> complete, bool allowBackButton);
    /// `onComplete` is never called where the system has no such question.
    void StartDisplayATTRoutine(std::function<void()> onComplete);
    /// Whether the options can offer the consent dialog.
    bool CanResurfaceCMP() const;

    /// The player is asked anew at the next start.
    void Reset();

    ConsentRegion GetConsentRegion() const;
    /// None where nobody was asked.
    AgeGroup SelectedAgeGroup() const;
    /// Those of a child until the age is known.
    const AgeRestrictions& GetAgeRestrictions() const { return *m_ageRestrictionsStrategy; }
    /// The region wants the consent dialog to decide what the outside services may do.
    bool MustHaveCmp() const { return m_config.MustHaveCmp; }

    /// In this run the question was answered; for the dialog also that it could not be asked.
    bool AppTrackingRequestedThisSession() const { return m_appTrackingRequestedThisSession; }
    bool CMPRequestedThisSession() const { return m_cmpRequestedThisSession; }
    bool UsercentricsFailedToInitialise() const { return m_usercentricsFailedToInitialise; }
    /// Of the last answer; null before there was one.
    const std::shared_ptr<class AttFlowAnalyticsHandler>& AttFlowAnalyticsHandler() const {
        return m_attFlowAnalyticsHandler;
    }
    const std::shared_ptr<class CmpFlowAnalyticHandler>& CmpFlowAnalyticHandler() const {
        return m_cmpFlowAnalyticHandler;
    }

    /// For developers: the names of what is in use.
    std::string AgeRestrictionImpl() const { return std::string(m_ageRestrictionsStrategy->name); }
    std::string AgeGateImpl() const;
    std::string AgeStorageImpl() const;
    const std::vector<DataProcessor>& DataProcessors() const { return m_config.DataProcessors; }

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
