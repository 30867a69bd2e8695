/*
 * Puts the payment question on the screen and passes back one answer. Show makes the dialog from
 * its template and fills in its texts; a button or Escape then ends in Answer, which closes it.
 */
#include "platform/store/billing_dialog.h"

#include <utility>

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/input.h"
#include "platform/languages/localisation.h"

namespace gridlane {

DESCRIBED(BillingDialog)

void BillingDialog::Show(const std::string& product, const std::string& price,
                         std::function<void(BillingAnswer)> answered) {
    Ref<BillingDialog> dialog = Assets::Get<ObjectTemplate>("BillingDialog")->Instantiate().Find<BillingDialog>();
    for (const Ref<Label>& text : dialog->m_texts) {
        text->SetText(Localisation::Localise(text->Text()));
    }
    dialog->m_product->SetText(product);
    dialog->m_buy->SetText(Localisation::LocaliseFormat("BILLING_BUY", price));
    dialog->m_answered = std::move(answered);
    Input::ClaimKey(Key::Escape, dialog.Get());
}

void BillingDialog::OnFrame() {
    if (Input::WentDown(Key::Escape, this)) {
        OnCancel();
    }
}

void BillingDialog::Answer(BillingAnswer answer) {
    // The callback is taken out first, so a second answer finds null and does nothing, and it can
    // still be called after the owner is destroyed.
    if (auto answered = std::exchange(m_answered, nullptr)) {
        Owner().Destroy();
        answered(answer);
    }
}

}  // namespace gridlane
