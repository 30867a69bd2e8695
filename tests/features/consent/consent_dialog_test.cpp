#include "features/consent/consent_dialog.h"

#include "engine/program/test_frame.h"
#include "engine/ui/label.h"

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
    dialog.Broadcast("OnChoose", {}, Inactive::Skip);
    for (const Ref<Toggle>& service : dialog.FindAllBelow<Toggle>(Inactive::Skip)) {
        if (service->Owner().FindDescendant("Text", Inactive::Skip)->Find<Label>()->Text() == "Ads") {
            service->SetOn(false);
        }
    }
    dialog.Broadcast("OnSave", {}, Inactive::Skip);
    EXPECT_EQ(answer, "Granular s");
}

}  // namespace
}  // namespace gridlane
