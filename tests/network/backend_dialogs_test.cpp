/*
 * Raises the UpgradeRequired event of a CorvexBackend and follows it to a system dialog whose
 * confirmation opens a web address. The opener of Desktop is replaced by a lambda that notes the
 * address, and is taken out again at the end because it is shared by the whole process.
 */
#include "contracts/analytics/analytics_event_code.h"
#include "engine/program/desktop.h"
#include "engine/program/program.h"
#include "engine/program/test_frame.h"
#include "network/multi_device_lock_handler.h"
#include "network/rest_api_forced_update_handler.h"
#include "platform/system_dialog.h"

namespace gridlane {
namespace {

class BackendDialogsTest : public testing::Test, protected TestFrame {
protected:
    void Confirm() { Scene::Find<SystemDialog>(Inactive::Skip)->OnTrueClicked(); }
    static size_t OpenDialogs() { return Scene::FindAll<SystemDialog>(Inactive::Skip).size(); }

    Ref<CorvexBackend> backend = CorvexBackend::Create();
};

TEST_F(BackendDialogsTest, ATooOldGameLeadsToTheStoreOnce) {
    std::string opened;
    Desktop::SetOpener([&](const std::string& address) {
        opened = address;
        return true;
    });
    SystemDialog::ShowSystemDialog("", "", "OK", "", nullptr);
    backend->UpgradeRequired.Raise();
    backend->UpgradeRequired.Raise();
    RunFrames(1);
    ASSERT_EQ(OpenDialogs(), 1u);
    Confirm();
    EXPECT_EQ(opened, "") << "that was another dialog";
    // The dialog for the upgrade comes up once the unrelated one is gone, and two raises have
    // given one dialog.
    RunFrames(2);
    ASSERT_EQ(OpenDialogs(), 1u);
    Confirm();
    EXPECT_THAT(opened, testing::EndsWith("/pages/versions.html"));
    RunFrames(1);
    // After the confirmation, a further raise shows nothing.
    backend->UpgradeRequired.Raise();
    RunFrames(1);
    EXPECT_EQ(OpenDialogs(), 0u);
    Desktop::SetOpener(nullptr);
}

}  // namespace
}  // namespace gridlane
