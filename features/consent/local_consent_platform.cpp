/*
 * Plays the part of the consent platform with a local dialog and a JSON file of answers by
 * template id. Initialize reads the file and reports whether the player still has to be asked;
 * ShowFirstLayer reads it again, shows the dialog and writes the new answers. Nothing is cached
 * between these calls, so a Reset, which deletes the file, takes effect at the next read.
 */
#include "features/consent/local_consent_platform.h"

#include "engine/program/main_thread.h"
#include "features/consent/consent_dialog.h"
#include "foundation/text/object_file_serialiser.h"
#include "platform/data_folder.h"
#include "platform/player_file.h"

namespace gridlane {

namespace {

constexpr const char* kAnswers = "consent.json";

const PlayerFile s_answers(kAnswers);

std::filesystem::path AnswersFile() {
    return DataFolder::Path() / kAnswers;
}

}  // namespace

LocalConsentPlatform::LocalConsentPlatform(std::vector<DataProcessor> services) : m_services(std::move(services)) {}

LocalConsentPlatform::Answers LocalConsentPlatform::ReadAnswers() {
    try {
        // No stored data and unreadable data lead to the same result, an empty map, which
        // Initialize takes as a reason to ask.
        return ObjectFileSerialiser<Answers>::LoadData(AnswersFile()).value_or(Answers());
    } catch (const std::exception&) {
        Log::Exception("The player's consent");  // the player is asked again
        return {};
    }
}

/// Answers that can't be saved count for this run. The next start asks again, and doesn't go by older ones.
void LocalConsentPlatform::Save(const Answers& answers) {
    try {
        ObjectFileSerialiser<Answers>::SaveData(AnswersFile(), answers);
    } catch (const std::system_error& error) {
        Log::Warning(fmt::format("The player's consent isn't kept: {}", error.what()));
        std::error_code ignored;
        // This overload reports a failure through the error code instead of throwing, so a file
        // that can't be removed doesn't break off the dialog's callback.
        std::filesystem::remove(AnswersFile(), ignored);
    }
}

// Goes by the list of services, not by the stored answers. A service without an answer counts as
// refused, and an answer for an id outside the list is left out: with services A and B and only A
// stored as true, the result is true for A and false for B.
std::vector<ServiceConsent> LocalConsentPlatform::ConsentsOf(const Answers& answers) const {
    std::vector<ServiceConsent> consents;
    for (const DataProcessor& service : m_services) {
        auto answer = answers.find(service.templateId);
        consents.push_back({service.templateId, service.name, answer != answers.end() && answer->second});
    }
    return consents;
}

void LocalConsentPlatform::Initialize(std::function<void(const Readiness&)> ready,
                                      std::function<void(const std::string&)> failed) {
    auto settings =
        ObjectFileSerialiser<Settings>::LoadData("data/settings/consent_platform.json").value_or(Settings());
    if (!settings.failure.empty()) {
        // The answer is passed to the main thread's queue because the interface promises callbacks
        // in a later frame; the settings are copied since they are local.
        MainThread::Answer([failed = std::move(failed), settings] { failed(settings.failure); });
        return;
    }
    Answers answers = ReadAnswers();
    // One stored answer is enough to skip the question. A service added to the list later is
    // therefore reported as refused, without a new dialog.
    MainThread::Answer(
        [ready = std::move(ready), readiness = Readiness{answers.empty(), ConsentsOf(answers)}] { ready(readiness); });
}

void LocalConsentPlatform::ShowFirstLayer(std::function<void(const Dismissal&)> dismissed) {
    // The back button setting is read at this moment, so SetDisablesBackButton has to be called
    // first.
    ConsentDialog::Show(ConsentsOf(ReadAnswers()), !m_disablesBackButton, [dismissed](const Dismissal& dismissal) {
        // Closing without a choice leaves the file as it was, but `dismissed` is called in either
        // case, because the caller waits for it.
        if (dismissal.interaction != ConsentInteraction::NoInteraction) {
            Answers answers;
            for (const ServiceConsent& consent : dismissal.consents) {
                answers[consent.templateId] = consent.status;
            }
            Save(answers);
        }
        dismissed(dismissal);
    });
}

void LocalConsentPlatform::Reset() {
    ObjectFileSerialiser<Answers>::DeleteData(AnswersFile());
}

}  // namespace gridlane
