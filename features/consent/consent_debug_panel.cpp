// What the consent manager shows on the debug page.
#include <imgui.h>

#include "engine/core/describe.h"
#include "engine/core/format.h"
#include "engine/ui/immediate_gui.h"
#include "features/consent/consent_manager.h"
#include "features/consent/privacy_consent.h"

namespace gridlane {

namespace {

// Names the object's real class rather than T, which works only if T has virtual functions,
// because typeid otherwise gives the static type. The null check must come first: typeid of a
// dereferenced null pointer to such a class throws.
template <class T>
std::string ClassOf(const T* strategy) {
    return strategy ? TypeName(typeid(*strategy)) : "none";
}

}  // namespace

// Draws the strategies and age restrictions in the left column and the data processors in the
// right one. It keeps nothing between calls, so the page shows the current values each time it is
// drawn.
void ConsentManager::RenderDebugPanel() {
    const AgeRestrictions& restrictions = *m_ageRestrictionsStrategy;
    ImGui::Columns(2, nullptr, false);
    ImmediateGui::Text("Strategies");
    ImmediateGui::Text("Age Restriction Strategy: " + std::string(restrictions.name));
    ImmediateGui::Text("AgeGate impl: " + ClassOf(m_config.AgeGate.Get()));
    ImmediateGui::Text("Age storage impl: " + ClassOf(m_config.Age.get()));
    ImmediateGui::Text("Age Restrictions:");
    ImmediateGui::Text(Format("Can Consent To Att: {0}", restrictions.CanConsentToAtt));
    ImmediateGui::Text(Format("Can Consent To Cmp: {0}", restrictions.CanConsentToCmp));
    ImmediateGui::Text(Format("Can Consent To Personalized Ads: {0}", restrictions.CanConsentToPersonalizedAds));
    ImmediateGui::Text(Format("Is Age Restricted: {0}", restrictions.IsAgeRestricted));
    if (ImmediateGui::Button("Reset Consent settings")) {
        // The restrictions reference isn't used after this point, so it doesn't matter here if the
        // reset selects another row.
        Reset();
    }
    ImGui::NextColumn();
    ImmediateGui::Text("Data Processors:");
    for (const DataProcessor& processor : m_config.DataProcessors) {
        ImmediateGui::Text(processor.name + " (" + processor.templateId + ")");
        // Looked up by the processor's name, not by its templateId, which is only displayed.
        const auto& states = PrivacyConsent::GetConsentsForDps(processor.name);
        if (states.empty()) {
            ImmediateGui::Text("      *Status Unknown");
        }
        for (const PrivacyConsent::DPSState& state : states) {
            ImmediateGui::Text(Format("      *{0} -- Enabled {1}", state.Consent, state.Allow));
        }
    }
    // Goes back to a single column, or whatever is drawn next in this window would land in the
    // columns.
    ImGui::Columns();
}

}  // namespace gridlane
