/*
 * Shows the consent question and turns the player's reaction into a status for each service.
 * Show() creates the dialog from its template and hands it the services and a callback. The
 * buttons, the back key and the unattended answer all lead to Answer(), which sets the statuses,
 * destroys the object and calls the callback. OnChoose() comes before a granular answer, since it
 * creates the toggles that Answer() then reads.
 */
#include "features/consent/consent_dialog.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/clock.h"
#include "engine/program/input.h"
#include "engine/ui/label.h"
#include "features/consent/unattended_answers.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(ConsentDialog)

void ConsentDialog::Show(std::vector<ServiceConsent> consents, bool allowsBackKey, Dismissed dismissed) {
    SceneObject& object = Assets::Get<ObjectTemplate>("ConsentDialog")->Instantiate();
    object.KeepAcrossLoads();
    for (const Ref<Label>& text : object.FindAllBelow<Label>(Inactive::Include)) {
        // The template's labels hold localisation keys as their text. Inactive ones are included,
        // because OnChoose() activates parts later without translating them.
        text->SetText(Localisation::Localise(text->Text()));
    }
    Ref<ConsentDialog> dialog = object.Find<ConsentDialog>();
    dialog->m_consents = std::move(consents);
    dialog->m_allowsBackKey = allowsBackKey;
    dialog->m_dismissed = std::move(dismissed);
    dialog->m_shownAt = Clock::RealTime();
    // Claimed even if the back key isn't allowed; OnFrame() then simply doesn't act on it.
    Input::ClaimKey(Key::Escape, dialog.Get());
}

void ConsentDialog::OnFrame() {
    if (UnattendedAnswers::AreDue(m_shownAt)) {
        Answer(UnattendedAnswers::Current().Consent());
    } else if (m_allowsBackKey && Input::WentDown(Key::Escape, this)) {
        Answer(ConsentInteraction::NoInteraction);
    }
}

void ConsentDialog::OnChoose() {
    m_question->SetActive(false);
    m_choices->SetActive(true);
    for (const ServiceConsent& consent : m_consents) {
        // The copy gets the same parent as the original row, and is activated explicitly so that
        // the original may stay hidden.
        SceneObject& entry = m_service->Owner().Clone(m_service->Owner().Parent().Get());
        entry.FindChild("Text")->Find<Label>()->SetText(consent.dataProcessor);
        entry.SetActive(true);
        m_toggles.push_back(entry.Find<Toggle>());
        // Starts from the status that was passed in. The toggles are added in the order of
        // m_consents, because Answer() pairs them by index.
        m_toggles.back()->SetOnSilently(consent.status);
    }
}

void ConsentDialog::Answer(ConsentInteraction interaction) {
    Dismissed dismissed = std::exchange(m_dismissed, nullptr);
    if (!dismissed) {
        return;  // already answered in this frame
    }
    for (size_t i = 0; i < m_consents.size(); ++i) {
        bool& status = m_consents[i].status;
        switch (interaction) {
            case ConsentInteraction::AcceptAll:
                status = true;
                break;
            case ConsentInteraction::DenyAll:
                status = false;
                break;
            case ConsentInteraction::Granular:
                // A service without a toggle counts as refused: with three services and no
                // toggles, all three become false.
                status = i < m_toggles.size() && m_toggles[i]->IsOn();
                break;
            case ConsentInteraction::NoInteraction:
                // Closing with the back key leaves each status as it was passed to Show().
                break;
        }
    }
    Owner().Destroy();
    dismissed({interaction, m_consents});
}

}  // namespace gridlane
