// Sends a player whose game is too old for the server to the store.
#pragma once

#include "network/corvex_backend.h"

namespace gridlane {

/// It is on the object of the CorvexBackend, and asks once in a run.
class RestApiForcedUpdateHandler : public Component {
    DESCRIBE(RestApiForcedUpdateHandler, Component, storePage)
public:
    std::string storePage;  // address of the game's page in the platform's store

protected:
    void OnCreated() override;

private:
    void OnUpgradeRequiredResponseReceived();
    Routine ShowUpgradeRequiredDialog();

    Ref<CorvexBackend> m_corvexBackend;
    bool m_shownUpdateRequireDialog = false;
};

}  // namespace gridlane
