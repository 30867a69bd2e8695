/*
 * Keeps one list of consent states for the whole program and passes recorded states on to the
 * enabled components. SetConsentStateFor writes to the list and then raises s_changed; components
 * listen there between OnEnabled and OnDisabled, and repeat the news through their own OnUpdated.
 * The queries read the same list.
 */
#include "features/consent/privacy_consent.h"

#include "engine/core/format.h"
#include "platform/corvex_core.h"

namespace gridlane {

DESCRIBED(PrivacyConsent)

namespace {

std::vector<PrivacyConsent::DPSState> m_dps;
Signal<std::string, PrivacyConsent::ConsentTypes, bool> s_changed;

}  // namespace

void PrivacyConsent::OnEnabled() {
    s_changed.Add(this, [this](const std::string& name, ConsentTypes consent, bool allow) {
        OnUpdated.Raise(name, consent, allow);
    });
}

void PrivacyConsent::OnDisabled() {
    s_changed.Remove(this);
}

void PrivacyConsent::SetConsentStateFor(const std::string& name, ConsentTypes consent, bool allow) {
    CorvexCore::Log(Format("Privacy :: SetConsentStateFor {0} // {1} // {2}", name, ToText(consent), allow));
    auto state = std::ranges::find_if(
        m_dps, [&](const DPSState& known) { return known.Name == name && known.Consent == consent; });
    // Name and consent type together form the key, so setting GDPR twice for one service leaves
    // one entry, with the later value.
    if (state == m_dps.end()) {
        m_dps.push_back({name, consent, allow});
    } else {
        state->Allow = allow;
    }
    // Raised after the list is updated, so that a listener that queries the states sees the new
    // one.
    s_changed.Raise(name, consent, allow);
}

std::vector<PrivacyConsent::DPSState> PrivacyConsent::GetConsentsForDps(const std::string& name) {
    std::vector<DPSState> found;
    std::ranges::copy_if(m_dps, std::back_inserter(found), [&](const DPSState& state) { return state.Name == name; });
    return found;
}

bool PrivacyConsent::HasConsentPersmisionForDPS(const std::string& name) {
    return std::ranges::count(m_dps, name, &DPSState::Name) > 0;
}

bool PrivacyConsent::HasConsentPersmisionForDPSs(const std::vector<std::string>& names) {
    // An empty list of names gives false.
    return std::ranges::any_of(names, &HasConsentPersmisionForDPS);
}

}  // namespace gridlane
