/*
 * Loads the accounts once and answers sign-ins from them. Current hands out the one shared set,
 * and each Provider in it looks people up with Find. SignIn settles the answer at once, then
 * passes it to AnswerAt, which holds it back frame by frame until it may be given.
 */
#include "features/accounts/social/local_accounts.h"

#include "engine/program/clock.h"
#include "engine/program/main_thread.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/languages/localisation.h"
#include "platform/system_dialog.h"

namespace gridlane {

LocalAccounts& LocalAccounts::Current() {
    static LocalAccounts accounts = [] {
        constexpr char kFile[] = "data/settings/social_accounts.json";
        try {
            return ObjectFileSerialiser<LocalAccounts>::LoadData(kFile).value_or(LocalAccounts());
        } catch (const std::exception&) {
            // A settings file that can't be read leaves a set without people, with which sign-ins
            // fail but the game still starts.
            Log::Exception(kFile);
            return LocalAccounts();
        }
    }();
    return accounts;
}

const LocalAccounts::Person* LocalAccounts::Provider::Find(const std::string& id) const {
    auto person = std::ranges::find(people, id, &Person::id);
    return person == people.end() ? nullptr : &*person;
}

/// Not before another dialog is closed, or the question who signs in would be dropped.
static void AnswerAt(double time, std::function<void()> answer) {
    MainThread::Answer([time, answer = std::move(answer)] {
        if (Clock::RealTime() >= time && !SystemDialog::IsOpen()) {
            answer();
        } else {
            // Queues itself again each frame until both conditions hold.
            AnswerAt(time, answer);
        }
    });
}

void LocalAccounts::Provider::SignIn(const std::string& providerName,
                                     std::function<void(SignInAnswer)> answered) const {
    // Without people the answer is Fail whatever the settings say, so the dialog below can rely on
    // a first person. A text that names no SignInAnswer counts as Ask.
    SignInAnswer way =
        people.empty() ? SignInAnswer::Fail : EnumFromText<SignInAnswer>(answer).value_or(SignInAnswer::Ask);
    if (way == SignInAnswer::Never) {
        return;
    }
    // The provider is copied, as the callback runs after this call has returned.
    AnswerAt(Clock::RealTime() + (people.empty() ? 0 : secondsToAnswer), [way, answered, providerName, person = *this] {
        if (way != SignInAnswer::Ask) {
            answered(way);
            return;
        }
        SystemDialog::ShowSystemDialog(
            providerName, Localisation::LocaliseFormat("SOCIAL_SIGN_IN_AS", person.people.front().name),
            Localisation::Localise("SOCIAL_SIGN_IN"), Localisation::Localise("BUTTON_CANCEL"),
            [answered](bool accepts) { answered(accepts ? SignInAnswer::Accept : SignInAnswer::Cancel); });
    });
}

}  // namespace gridlane
