// The debug page of consent: what the player's age allows, and what each outside service has been told.
#include <imgui.h>

#include "features/ads/mediation/corvex_ads.h"
#include "features/consent/consent_manager.h"
#include "features/consent/privacy_consent.h"
#include "tools/debug/debug_page.h"

namespace gridlane {

namespace {

// Shows the state of consent in two columns, with ConsentDebugMenu as the entry. On the left are
// the strategies in use, the age restrictions, a reset button and the foldable lines of the ad
// mediation; on the right is each data processor with its consent states. The page reads the
// managers again at each draw, and the reset is the one change it offers.
void DrawStrategies(ConsentManager& consent) {
    const AgeRestrictions& restrictions = consent.GetAgeRestrictions();
    DebugHeading("Strategies");
    DebugLine("Age Restriction Strategy: {0}", consent.AgeRestrictionImpl());
    DebugLine("AgeGate impl: {0}", consent.AgeGateImpl());
    DebugLine("Age storage impl: {0}", consent.AgeStorageImpl());
    DebugHeading("Age Restrictions:");
    DebugLine("Can Consent To Att: {0}", restrictions.CanConsentToAtt);
    DebugLine("Can Consent To Cmp: {0}", restrictions.CanConsentToCmp);
    DebugLine("Can Consent To Personalized Ads: {0}", restrictions.CanConsentToPersonalizedAds);
    DebugLine("Is Age Restricted: {0}", restrictions.IsAgeRestricted);
    if (ImmediateGui::Button("Reset Consent settings")) {
        consent.Reset();
    }
}

void DrawMediation(const CorvexAds& ads) {
    std::ranges::for_each(ads.DebugLines(), &ImmediateGui::Text);
}

void DrawProcessors(const ConsentManager& consent) {
    DebugHeading("Data Processors:");
    for (const DataProcessor& processor : consent.DataProcessors()) {
        DebugLine("{0} ({1})", processor.name, processor.templateId);
        // The lookup goes by the processor's name; the template ID is only shown.
        const auto& states = PrivacyConsent::GetConsentsForDps(processor.name);
        // An empty list means that nothing is known, which differs from a refusal: that is a state
        // with Allow set to false.
        if (states.empty()) {
            DebugLine("      *Status Unknown");
        }
        for (const PrivacyConsent::DPSState& state : states) {
            DebugLine("      *{0} -- Enabled {1}", state.Consent, state.Allow);
        }
    }
}

void ConsentDebugMenu(ConsentManager& consent) {
    ImGui::Columns(2, nullptr, false);
    DrawStrategies(consent);
    DebugRow folds;
    DebugPanel::Foldable(folds, "Mediation Debugger", [] { DebugPage::DrawIfMade<CorvexAds>(&DrawMediation); });
    ImGui::NextColumn();
    DrawProcessors(consent);
    // Goes back to a single column, the default of this call. Without it, whatever is drawn next
    // in the same window would still be laid out in two.
    ImGui::Columns();
}
const DebugPage s_consent("Consent", DebugPage::Services,
                          [] { DebugPage::DrawIfMade<ConsentManager>(&ConsentDebugMenu); });

}  // namespace

}  // namespace gridlane
