/*
 * Carries out a share on this machine: in a later frame the configured answer settles the offer,
 * or a dialog asks, and only an agreed share writes the picture and the text to the outbox.
 */
#include "features/accounts/social/local_sharing.h"

#include "engine/program/main_thread.h"
#include "features/accounts/social/local_accounts.h"
#include "platform/languages/localisation.h"
#include "platform/sharing/outbox.h"
#include "platform/system_dialog.h"

namespace gridlane {

static LocalSharing::Outcome Share(const LocalSharing::Post& post) {
    // The text is written only after the picture, if there is one, was copied, so a failed copy
    // leaves no new post.txt.
    bool isStored =
        (post.picture.empty() || Outbox::PutCopy("shared", post.picture)) &&
        Outbox::Put("shared", "post.txt", fmt::format("{}\n\n{}\n{}\n", post.title, post.text, post.details));
    return isStored ? LocalSharing::Outcome::Shared : LocalSharing::Outcome::Failed;
}

void LocalSharing::Offer(Post post, std::function<void(Outcome)> answered) {
    MainThread::Answer([post = std::move(post), answered = std::move(answered)] {
        auto decide = [=](bool shares) { answered(shares ? Share(post) : Outcome::Cancelled); };
        // A setting that names no known answer counts as Ask.
        SignInAnswer way = EnumFromText<SignInAnswer>(LocalAccounts::Current().sharing).value_or(SignInAnswer::Ask);
        if (way == SignInAnswer::Accept || way == SignInAnswer::Cancel) {
            decide(way == SignInAnswer::Accept);
        } else if (way != SignInAnswer::Ask) {
            answered(Outcome::Failed);
        } else if (SystemDialog::IsOpen()) {
            // Offers again instead of waiting here, so a later frame repeats the check and reads
            // the setting anew.
            Offer(post, answered);
        } else {
            SystemDialog::ShowSystemDialog(post.title, Localisation::LocaliseFormat("SHARE_QUESTION", post.text),
                                           Localisation::Localise("SHARE_CONFIRM"),
                                           Localisation::Localise("BUTTON_CANCEL"), decide);
        }
    });
}

}  // namespace gridlane
