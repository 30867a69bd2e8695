/*
 * Shows one modal question at a time and reports the answer through a callback. s_open is both the
 * lock that turns further dialogs away and the mark that an answer is still due. Clicks, Escape
 * and the timeout of an unattended phone all meet in Answer(), which releases the lock before it
 * calls back.
 */
#include "platform/system_dialog.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/clock.h"
#include "engine/program/desktop.h"
#include "engine/program/input.h"
#include "platform/device_facts.h"
#include "platform/languages/localisation.h"
#include "platform/phone.h"

namespace gridlane {

DESCRIBED(SystemDialog)

namespace {

Ref<SystemDialog> s_open;

}  // namespace

void SystemDialog::ShowSystemDialog(const std::string& title, const std::string& message,
                                    const std::string& trueCaption, const std::string& falseCaption,
                                    Completion completion, Look look) {
    if (s_open) {
        return;
    }
    const char* name = look == Look::Warning ? "SystemWarning" : "SystemDialog";
    SceneObject& object = Assets::Get<ObjectTemplate>(name)->Instantiate();
    object.SetName("SystemDialog");
    object.KeepAcrossLoads();
    s_open = object.Find<SystemDialog>();
    s_open->title->SetText(title);
    s_open->message->SetText(message);
    s_open->trueText->SetText(trueCaption);
    s_open->falseText->SetText(falseCaption);
    // Hiding the button leaves Escape working, so a dialog with one answer can still report false.
    s_open->falseButton->Owner().SetActive(!falseCaption.empty());
    s_open->m_completion = std::move(completion);
    s_open->m_look = look;
    s_open->m_openedAt = Clock::RealTime();
    Input::ClaimKey(Key::Escape, s_open.Get());
}

bool SystemDialog::IsOpen() {
    return s_open != nullptr;
}

void SystemDialog::OnFrame() {
    const Phone& phone = Phone::Current();
    // On an unattended phone a plain dialog answers true after the delay and a warning answers
    // false.
    if (phone.IsUnattended() && Clock::RealTime() > m_openedAt + phone.secondsUntilDialogsAnswerThemselves) {
        Answer(m_look == Look::Plain);
    } else if (Input::WentDown(Key::Escape, this)) {
        Answer(false);
    }
}

void SystemDialog::Answer(bool answer) {
    if (s_open != this) {
        return;  // it was answered in this frame already
    }
    // Released before the callback runs, so that the callback can open the next dialog; otherwise
    // ShowSystemDialog() would drop it.
    s_open = nullptr;
    Owner().Destroy();
    if (m_completion) {
        m_completion(answer);
    }
}

void SystemDialog::ShowWebPage(const std::string& address, const std::string& offlinePage) {
    // The network is checked only when there is an offline page to fall back on.
    bool isOffline = !offlinePage.empty() && !DeviceFacts::IsInternetAvailable();
    Desktop::Open(isOffline ? "pages/" + offlinePage : address);
}

void SystemDialog::ShowAddress(const std::string& address) {
    // The empty caption leaves OK as the only button, and nobody waits for the answer.
    ShowSystemDialog(Localisation::Localise("SYSTEM_NO_BROWSER_TITLE"),
                     Localisation::LocaliseFormat("SYSTEM_NO_BROWSER_MESSAGE", address),
                     Localisation::Localise("BUTTON_OK"), "", nullptr);
}

}  // namespace gridlane
