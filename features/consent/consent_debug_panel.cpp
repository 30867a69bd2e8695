// What the consent manager shows on the debug page.
#include <imgui.h>

#include "engine/core/describe.h"
#include "engine/core/format.h"
#include "features/consent/consent_manager.h"
#include "features/consent/privacy_consent.h"

namespace gridlane {

namespace {

void Show(const std::string& line) {
    ImGui::TextUnformatted(line.c_str());
}

template <class T>
std::string ClassOf(const T* strategy) {
    return strategy ? TypeName(typeid(*strategy)) : "none";
}

}  // namespace

void ConsentManager::RenderDebugPanel() {
    const AgeRestrictions& restrictions = *m_ageRestrictionsStrategy;
    ImGui::Columns(2);
    Show("Strategies");
    Show("Age Restriction Strategy: " + std::string(restrictions.name));
    Show("AgeGate impl: " + ClassOf(m_config.AgeGate.Get()));
    Show("Age storage impl: " + ClassOf(m_config.Age.get()));
    Show("Age Restrictions:");
    Show(Format("Can Consent To Att: {0}", restrictions.CanConsentToAtt));
    Show(Format("Can Consent To Cmp: {0}", restrictions.CanConsentToCmp));
    Show(Format("Can Consent To Personalized Ads: {0}", restrictions.CanConsentToPersonalizedAds));
    Show(Format("Is Age Restricted: {0}", restrictions.IsAgeRestricted));
    if (ImGui::Button("Reset Consent settings")) {
        Reset();
    }
    ImGui::NextColumn();
    Show("Data Processors:");
    for (const DataProcessor& processor : m_config.DataProcessors) {
        Show(processor.name + " (" + processor.templateId + ")");
        for (const PrivacyConsent::DPSState& state : PrivacyConsent::GetConsentsForDps(processor.name)) {
            Show(Format("      *{0} -- Enabled {1}", state.Consent, state.Allow));
        }
    }
    ImGui::Columns();
}

}  // namespace gridlane
