#pragma once

#include "contracts/network/record_list.h"
#include "engine/scene/component.h"
#include "foundation/events/event_router.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {

struct KillswitchDto;

/// Applies the feature switches of its data asset, and then those that the server sends with the boot sync.
class FeatureSetBehaviour : public Component {
    DESCRIBE(FeatureSetBehaviour, Component, m_featureSetCollection, m_featureAssetSwapCollection, m_useLocalValues)
public:
    /// Call it once, when the game starts.
    void Init();
    void ProcessFeatureSetServerData(const RecordList<KillswitchDto>& killswitches);

private:
    void OnReceivedFeatureSetConfig(const Param& parameter);
    void Install();

    /// The collection in force. If the scene doesn't set one, it is that of the sheet "FeatureSet". What the server
    /// changes in it lasts until the game is restarted.
    std::shared_ptr<FeatureSetCollection> m_featureSetCollection;
    std::shared_ptr<FeatureSetAssetSwapCollection> m_featureAssetSwapCollection;
    bool m_useLocalValues = false;  // if set, the server's switches are ignored
    Subscriptions m_eventSubscriptions;
};

}  // namespace gridlane
