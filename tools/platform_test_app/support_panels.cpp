// Panels of the platform's test application: the help desk, and messages that are pushed from outside.
#include "engine/core/log.h"
#include "engine/core/while_alive.h"
#include "engine/ui/label.h"
#include "platform/corvex_core.h"
#include "platform/notifications/local_push_messaging.h"
#include "platform/remote_config/firebase_check_and_fix_dependencies.h"
#include "platform/services/corvex_notifications.h"
#include "platform/services/corvex_support.h"

namespace gridlane {

namespace {

class SupportTestPanel : public Component {
    DESCRIBE(SupportTestPanel, Component)
protected:
    void OnCreated() override {
        CorvexNotifications::Create()->Initialize();
        // Added before Login, so that the tag is there even if the metadata is collected during
        // that call.
        CorvexSupport::UpdateMetadata.Add(this, [](SupportMetadata& metadata) { metadata.tags.push_back("TestTag"); });
        CorvexSupport::Create()->Login("CorvexPlatformTestUserId", "MyNameIsCorvex", "");
    }
};
DESCRIBED(SupportTestPanel)

class Crm : public Component {
    DESCRIBE(Crm, Component, ShowFAQ)
private:
    void ShowFAQ() { CorvexSupport::Get()->ShowFAQ(); }
};
DESCRIBED(Crm)

class CloudMessaging : public Component {
    DESCRIBE(CloudMessaging, Component, m_token, m_messageFrom)
protected:
    void OnFirstFrame() override {
        // The callback may come on another thread, so Listen is passed on to the main thread.
        // WhileAlive ties the call to this component, which may be destroyed before the check
        // ends.
        FirebaseCheckAndFixDependencies::StartDependencyCheck(
            [listen = WhileAlive(this, &CloudMessaging::Listen)](bool) { CorvexCore::ExecuteOnMainThread(listen); });
    }
    void OnFrame() override {
        // Empty until Listen has run, which can be many frames after the first.
        if (m_messaging) {
            m_messaging->Tick();
        }
    }

private:
    /// The returned function can be called on any thread.
    static std::function<void(std::string)> Showing(Ref<Label> label, const char* logged) {
        return [label, logged](std::string text) {
            Log::Info(logged + text);
            CorvexCore::ExecuteOnMainThread([label, text] {
                if (label) {
                    label->SetText(text);
                }
            });
        };
    }

    // The registration token and the incoming messages take the same path to their labels. Of a
    // message only the sender is shown.
    void Listen() {
        auto showSender = Showing(m_messageFrom, "Received a new message from: ");
        m_messaging.emplace(Showing(m_token, "Received Registration Token: "),
                            [showSender](PushMessage message) { showSender(message.from); });
    }

    Ref<Label> m_token;
    Ref<Label> m_messageFrom;
    std::optional<LocalPushMessaging> m_messaging;
};
DESCRIBED(CloudMessaging)

}  // namespace

}  // namespace gridlane
