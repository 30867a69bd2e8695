/*
 * Keeps one collection of feature switches and puts it in force through FeatureSetManager. Init
 * chooses the collection, subscribes to the server's configuration and installs the local state,
 * so that switches exist before the server has answered. When the event arrives, the switches are
 * changed in that same collection, which is then installed again.
 */
#include "game/feature_set_behaviour.h"

#include "contracts/game/game_event_code.h"
#include "foundation/sheets/design_table.h"
#include "network/records/boot_sync_records.h"

namespace gridlane {

DESCRIBED(FeatureSetBehaviour)

namespace {

/// Switches one feature as the server says. Features that this version doesn't know are ignored.
void Apply(const KillswitchDto& killswitch, FeatureSetCollection& features) {
    const std::string& name = *killswitch.name;
    if (!features.DoesFeatureExist(name)) {
        return;
    }
    // A switch without this value leaves the feature's local state alone; likewise an empty end
    // keeps its expiry date.
    if (killswitch.enabled) {
        features.SetFeatureEnabled(name, *killswitch.enabled);
    }
    if (!killswitch.end->empty()) {
        features.SetFeatureExpiryDate(name, TimeUtils::ParseJavaScriptISODateTimeString(*killswitch.end));
    }
}

}  // namespace

void FeatureSetBehaviour::Init() {
    if (!m_featureSetCollection) {
        // Without a collection from the scene, the design sheets must have been loaded before
        // Init.
        m_featureSetCollection = Ref(DesignTable<FeatureSetCollection>()).Share();
    }
    m_eventSubscriptions.Listen(this, {GameEventCode::Network_ReceivedFeatureSetConfig},
                                &FeatureSetBehaviour::OnReceivedFeatureSetConfig);
    Install();
}

void FeatureSetBehaviour::Install() {
    FeatureSetManager::SetCollection(m_featureSetCollection, m_featureAssetSwapCollection);
}

void FeatureSetBehaviour::OnReceivedFeatureSetConfig(const Param& parameter) {
    if (parameter.IsNone()) {
        return;
    }
    const auto* killswitches = parameter.As<RecordList<KillswitchDto>>();
    if (killswitches && !m_useLocalValues) {
        ProcessFeatureSetServerData(*killswitches);
    }
    Install();
}

void FeatureSetBehaviour::ProcessFeatureSetServerData(const RecordList<KillswitchDto>& killswitches) {
    for (const std::shared_ptr<KillswitchDto>& killswitch : killswitches) {
        if (killswitch) {
            Apply(*killswitch, *m_featureSetCollection);
        }
    }
    // Runs once after the loop, so that it sees the final state of all switches, whatever their
    // order in the list.
    m_featureSetCollection->FixupLinkedFeatureDataStates();
}

}  // namespace gridlane
