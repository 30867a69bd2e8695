/*
 * Supplies the automatic answers from a settings file, and tells by the clock when a waiting
 * question is due for one.
 */
#include "features/consent/unattended_answers.h"

#include "engine/program/clock.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/phone.h"

namespace gridlane {

UnattendedAnswers& UnattendedAnswers::Current() {
    // Loaded on the first call and shared from then on. If loading yields no value or throws, the
    // built-in defaults are used.
    static UnattendedAnswers answers = [] {
        constexpr char kFile[] = "data/settings/unattended_answers.json";
        try {
            return ObjectFileSerialiser<UnattendedAnswers>::LoadData(kFile).value_or(UnattendedAnswers());
        } catch (const std::exception&) {
            Log::Exception(kFile);
            return UnattendedAnswers();
        }
    }();
    return answers;
}

bool UnattendedAnswers::AreDue(double askedAt) {
    const Phone& phone = Phone::Current();
    // With a delay of 3 seconds, a question asked at 100 is due once the clock has passed 103.
    return phone.IsUnattended() && Clock::RealTime() > askedAt + phone.secondsUntilDialogsAnswerThemselves;
}

}  // namespace gridlane
