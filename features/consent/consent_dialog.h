// Asks the player which outside services may use their data.
#pragma once

#include "engine/ui/control.h"
#include "engine/ui/toggle.h"
#include "features/consent/consent_platform.h"

namespace gridlane {

/// The player gives one answer for all services, or one for each. It works before there are any screens.
class ConsentDialog : public Component {
    DESCRIBE(ConsentDialog, Component, m_question, m_choices, m_service, OnAcceptAll, OnDenyAll, OnChoose, OnSave)
public:
    using Dismissed = std::function<void(const IConsentPlatform::Dismissal&)>;

    static void Show(std::vector<ServiceConsent> consents, bool allowsBackKey, Dismissed dismissed);

protected:
    void OnFrame() override;

private:
    void OnAcceptAll() { Answer(ConsentInteraction::AcceptAll); }
    void OnDenyAll() { Answer(ConsentInteraction::DenyAll); }
    void OnChoose();
    void OnSave() { Answer(ConsentInteraction::Granular); }
    void Answer(ConsentInteraction interaction);

    Ref<SceneObject> m_question;  // with the buttons that answer for all services
    Ref<SceneObject> m_choices;
    Ref<Toggle> m_service;  // copied for each service

    std::vector<ServiceConsent> m_consents;
    std::vector<Ref<Toggle>> m_toggles;  // one for each service, when the player chooses one by one
    bool m_allowsBackKey = false;
    Dismissed m_dismissed;
    double m_shownAt = 0;  // in real time
};

}  // namespace gridlane
