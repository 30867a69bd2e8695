/*
 * Loads the answers from their settings file on first use, and tells when a question has waited
 * long enough.
 */
#include "platform/services/consent/unattended_answers.h"

#include "engine/program/clock.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/core/phone.h"

namespace gridlane {

UnattendedAnswers& UnattendedAnswers::Current() {
    static UnattendedAnswers answers =
        ObjectFileSerialiser<UnattendedAnswers>::LoadOrDefault("data/settings/unattended_answers.json");
    return answers;
}

bool UnattendedAnswers::AreDue(double askedAt) {
    float patience = Phone::Current().secondsUntilDialogsAnswerThemselves;
    // With a patience of 10, a question asked at 100 is due after 110; with 0 it never is.
    return patience > 0 && Clock::RealTime() > askedAt + patience;
}

}  // namespace gridlane
