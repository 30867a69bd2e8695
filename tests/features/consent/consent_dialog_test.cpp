/*
 * Shows the consent dialog in a test scene, presses its buttons by broadcasting the names of their
 * handlers, and checks the answer handed to the callback. One test drives the dialog alone and
 * switches a single service off. The other goes through LocalConsentPlatform and makes saving fail
 * between two answers.
 */
#include "features/consent/consent_dialog.h"

#include "engine/program/test_frame.h"
#include "engine/ui/label.h"
#include "features/consent/local_consent_platform.h"
#include "platform/data_folder.h"

namespace gridlane {
namespace {

class ConsentDialogTest : public testing::Test, protected TestFrame {};

TEST_F(ConsentDialogTest, ThePlayerChoosesAmongServicesByName) {
    std::string answer;
    ConsentDialog::Show({{"a", "Ads", true}, {"s", "Statistics", true}}, false,
                        [&answer](const IConsentPlatform::Dismissal& dismissal) {
                            answer = ToText(dismissal.interaction);
                            for (const ServiceConsent& consent : dismissal.consents) {
                                answer += consent.status ? " " + consent.templateId : "";
                            }
                        });
    SceneObject& dialog = Scene::Find<ConsentDialog>(Inactive::Skip)->Owner();
    // The choice must be opened first: the search below skips inactive objects and would miss
    // toggles that aren't shown yet.
    dialog.Broadcast("OnChoose", {}, Inactive::Skip);
    for (const Ref<Toggle>& service : dialog.FindAllBelow<Toggle>(Inactive::Skip)) {
        if (service->Owner().FindDescendant("Text", Inactive::Skip)->Find<Label>()->Text() == "Ads") {
            service->SetOn(false);
        }
    }
    dialog.Broadcast("OnSave", {}, Inactive::Skip);
    EXPECT_EQ(answer, "Granular s");
}

TEST_F(ConsentDialogTest, AnAnswerCountsEvenIfItCannotBeSaved) {
    LocalConsentPlatform platform({{"Ads", "a"}});
    auto answer = [&platform](const char* button) {
        // Stays empty if no answer comes, which equals neither true nor false in the checks.
        std::optional<bool> consent;
        platform.ShowFirstLayer(
            [&](const IConsentPlatform::Dismissal& dismissal) { consent = dismissal.consents.front().status; });
        Scene::Find<ConsentDialog>(Inactive::Skip)->Owner().Broadcast(button, {}, Inactive::Skip);
        RunFrames(1);
        return consent;
    };
    EXPECT_EQ(answer("OnAcceptAll"), true);
    // A directory with this name keeps a file from being written there, so the denial can't
    // replace the stored acceptance.
    std::filesystem::create_directory(DataFolder::Path() / "consent.json.new");  // is in the way, as a full disk is
    EXPECT_EQ(answer("OnDenyAll"), false);
    bool asksAgain = false;
    platform.Initialize([&](const IConsentPlatform::Readiness& ready) { asksAgain = ready.shouldCollectConsent; },
                        nullptr);
    RunFrames(2);
    EXPECT_TRUE(asksAgain) << "or the next start would go by the answer before";
}

}  // namespace
}  // namespace gridlane
