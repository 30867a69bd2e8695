// Counts the starts of the game, so that a question about consent can wait for a later one.
#pragma once

#include "engine/core/signal.h"
#include "engine/scene/component.h"

namespace gridlane {

class PrivacyConsentComponent : public Component {
    DESCRIBE(PrivacyConsentComponent, Component, SessionUntilConsentPrompt)
public:
    static constexpr const char* k_numSessionsKey = "AdSessions";

    int SessionUntilConsentPrompt = 2;
    /// Raised at the start of the game at which the question is due, and at every later one.
    static inline Signal<> AskForConsent;

    bool CanAskForConsent() const { return m_currentSession >= SessionUntilConsentPrompt; }
    static void HasGivenConsent();
    static void HasNotGivenConsent();

protected:
    void OnCreated() override;

private:
    int m_currentSession = 0;
};

}  // namespace gridlane
