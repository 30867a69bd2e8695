/*
 * Checks how switches sent by the server change the game's features. The fixture puts its own
 * collection into the behaviour and sends records as the network does, by an event. The results
 * are read through the static FeatureSetManager or from the collection itself, which the test and
 * the behaviour share.
 */
#include "game/feature_set_behaviour.h"

#include "contracts/game/game_event_code.h"
#include "engine/program/test_frame.h"
#include "engine/scene/scene_object.h"
#include "network/records/boot_sync_records.h"

namespace gridlane {
namespace {

class FeatureSetBehaviourTest : public testing::Test, protected TestFrame {
protected:
    FeatureSetBehaviour& m_behaviour = SceneObject::Create("Features").AddComponent<FeatureSetBehaviour>();
    std::shared_ptr<FeatureSetCollection> m_features = std::make_shared<FeatureSetCollection>();

    void SetUp() override {
        // Milestones and PlayerIcons start switched off, NewFTUE on. UpdatedStore names
        // PlayerIcons as the feature that is switched on along with it.
        m_features->SetEntries({FeatureData("Milestones"), FeatureData("NewFTUE", true),
                                FeatureData("UpdatedStore", false, "PlayerIcons", 5), FeatureData("PlayerIcons")});
        Authored<std::shared_ptr<FeatureSetCollection>>("m_featureSetCollection") = m_features;
        m_behaviour.Init();
    }
    // The manager is static and would keep this test's collection for the tests that follow.
    void TearDown() override { FeatureSetManager::SetCollection(nullptr, nullptr); }

    // Reaches a field by its name through the class description; T has to be the type of that
    // field.
    template <class T>
    T& Authored(std::string_view field) {
        return m_behaviour.Class().FindField(field)->In<T>(m_behaviour);
    }
    static void Receive(std::initializer_list<std::shared_ptr<KillswitchDto>> killswitches) {
        Route(GameEventCode::Network_ReceivedFeatureSetConfig, RecordList<KillswitchDto>(killswitches));
    }
    // Each part can be missing, as in a record from the server: no name, no word on whether it is
    // enabled, no end.
    static std::shared_ptr<KillswitchDto> Killswitch(OptionalText name, std::optional<bool> enabled,
                                                     OptionalText end = {}) {
        auto killswitch = std::make_shared<KillswitchDto>();
        killswitch->name = std::move(name);
        killswitch->enabled = enabled;
        killswitch->end = std::move(end);
        return killswitch;
    }
};

TEST_F(FeatureSetBehaviourTest, DoesWhatTheServerSays) {
    EXPECT_TRUE(FeatureSetManager::NewFTUE());
    // The null record, the nameless one and the unknown feature come first, so that stopping at
    // one of them would leave the later ones undone.
    Receive({nullptr, Killswitch({}, true), Killswitch("Unknown", true, "2030-01-01T00:00:00.000Z"),
             Killswitch("Milestones", true), Killswitch("NewFTUE", false), Killswitch("UpdatedStore", true)});
    EXPECT_TRUE(FeatureSetManager::Milestones());
    EXPECT_FALSE(FeatureSetManager::NewFTUE());
    EXPECT_TRUE(FeatureSetManager::PlayerIcons());  // switched on together with the store
}

TEST_F(FeatureSetBehaviourTest, SetsAndClearsEnds) {
    // A record that says nothing about enabled sets the end and leaves the feature switched off.
    Receive({Killswitch("Milestones", {}, "2030-01-01T00:00:00.000Z")});
    EXPECT_FALSE(FeatureSetManager::Milestones());
    EXPECT_EQ(m_features->GetFeatureExpiryDate("Milestones"), DateTime::Of(2030, 1, 1));
    // Empty text leaves the earlier end in place; text that is no date, as below, removes it.
    Receive({Killswitch("Milestones", {}, "")});
    EXPECT_TRUE(m_features->HasFeatureAnExpiryDate("Milestones"));
    Receive({Killswitch("Milestones", {}, "never")});
    EXPECT_FALSE(m_features->HasFeatureAnExpiryDate("Milestones"));
}

TEST_F(FeatureSetBehaviourTest, CanKeepItsOwnValues) {
    Authored<bool>("m_useLocalValues") = true;
    Receive({Killswitch("Milestones", true)});
    EXPECT_FALSE(FeatureSetManager::Milestones());
}

}  // namespace
}  // namespace gridlane
