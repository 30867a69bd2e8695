#pragma once

#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "network/records/boot_sync_records.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

/// Installs the features that the data asset switches on, and changes them as the server says when the game has synced.
class FeatureSetBehaviour : public Component {
    DESCRIBE(FeatureSetBehaviour, Component, m_featureSetCollection, m_featureAssetSwapCollection, m_useLocalValues)
public:
    /// Once, when the game starts.
    void Init();
    void ProcessFeatureSetServerData(const RecordList<KillswitchDto>& killswitches);

private:
    void OnReceivedFeatureSetConfig(const Param& parameter);
    void Install();

    /// Without an authored one, that of the design sheet. Also the collection in force: what the server changes lasts
    /// until the game is restarted.
    std::shared_ptr<FeatureSetCollection> m_featureSetCollection;
    std::shared_ptr<FeatureSetAssetSwapCollection> m_featureAssetSwapCollection;
    bool m_useLocalValues = false;  // the server's list is ignored
    std::vector<RouterSubscription> m_eventSubscriptions;
};

}  // namespace gridlane
