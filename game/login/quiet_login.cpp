// What the game does until accounts exist: it logs in by the device's own identity.
#include "game/login/i_login_process.h"
#include "game/login/i_login_service.h"
#include "game/module_table.h"
#include "network/corvex_backend.h"
#include "network/corvex_backend_rest_api.h"
#include "network/server_addresses.h"
#include "platform/core/device_identity.h"

namespace gridlane {
namespace {

// Starting the login and asking for the user go through one object and so share the same flags.
// The outcome of a login comes through the backend's signals, whose handlers set the flags that
// the getters report. The user id and the logged-in state aren't stored here but read from the
// backend at each call.
class QuietLogin final : public Object, public ILoginProcess, public ILoginService {
public:
    void StartLogin() override {
        // A retry must not see the outcome of the attempt before it. m_isNewUser isn't reset and
        // keeps its last value until the next success.
        m_succeeded = m_failed = m_upgradeRequired = false;
        Ref<CorvexBackend> backend = CorvexBackend::Get();
        // exchange returns the old value, so the session and the handlers are set up with the
        // first login alone. Adding the handlers again at a retry would raise ServerLoginSuccess
        // more than once for one success.
        if (!std::exchange(m_hasSession, true)) {
            CreateNewSession();
            backend->ServerLogInSuccess.Add(this, [this](bool isNew) {
                // The flags are set before the signal is raised, so that its listeners already
                // find LoginSucceeded and IsNewUser up to date.
                m_succeeded = true;
                m_isNewUser = isNew;
                ServerLoginSuccess.Raise();
            });
            backend->ServerLogInFail.Add(this, [this](auto, auto, auto) { m_failed = true; });
            backend->UpgradeRequired.Add(this, [this] { m_upgradeRequired = true; });
        }
        backend->LogInWithDeviceId(DeviceIdentity::DeviceIdentifier(), "");
    }
    bool IsIsWaitingForSocialLogin() const override { return false; }
    bool LoginSucceeded() const override { return m_succeeded; }
    bool LoginFailed() const override { return m_failed; }
    bool UpgradeRequired() const override { return m_upgradeRequired; }

    // Takes the host type and its address as they are at this moment, so both must have been
    // chosen before the first login.
    void CreateNewSession() override {
        HostType host = CorvexBackend::CurrentHostType();
        CorvexBackend::Get()->Init(std::make_shared<CorvexBackend_RESTAPI>(host, ServerAddresses::Of(host)));
    }
    bool IsAssociated(ESocialProvider) const override { return false; }
    bool IsAssociated(ESocialProvider, std::string&) const override { return false; }
    bool IsLoggedIn() const override { return CorvexBackend::Get()->IsLoggedIn(); }
    std::string GetDetailedUserId() const override { return UserId(); }
    bool IsNewUser() const override { return m_isNewUser; }
    std::string UserId() const override { return CorvexBackend::Get()->UserId(); }

private:
    bool m_hasSession = false;
    bool m_succeeded = false;
    bool m_failed = false;
    bool m_upgradeRequired = false;
    bool m_isNewUser = true;
};

const bool s_registered = ModuleTable::StandIn<QuietLogin>();

}  // namespace
}  // namespace gridlane
