#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {
namespace {

class ServerClock : public IServerDateTimeService {
public:
    DateTime now = DateTime::Of(2025, 1, 1);
    DateTime GetServerDateTime() const override { return now; }
};

class FeatureSetTest : public testing::Test {
protected:
    std::shared_ptr<FeatureSetCollection> m_features = std::make_shared<FeatureSetCollection>();

    void Install(std::vector<FeatureData> entries, std::shared_ptr<FeatureSetAssetSwapCollection> swaps = nullptr) {
        m_features->SetEntries(std::move(entries));
        FeatureSetManager::SetCollection(m_features, std::move(swaps));
    }
    void TearDown() override { FeatureSetManager::SetCollection(nullptr, nullptr); }
};

TEST_F(FeatureSetTest, AnswersBeforeItIsInstalled) {
    EXPECT_TRUE(FeatureSetManager::NewFTUE());
    EXPECT_FALSE(FeatureSetManager::Milestones());
    EXPECT_THROW(FeatureSetManager::SetFeatureEnabled_Milestones(true), FeatureNotFoundException);
    Install({});
    EXPECT_FALSE(FeatureSetManager::NewFTUE());
}

TEST_F(FeatureSetTest, IdentifiersAreTheHashesOfTheNames) {
    size_t features = 0;
    std::set<FeatureIdentifier> identifiers;
#define CHECK_FEATURE(Name, IDENTIFIER, otherwise)                                                   \
    EXPECT_EQ(FeatureData::HashOf(#Name), static_cast<int>(FeatureIdentifier::IDENTIFIER)) << #Name; \
    identifiers.insert(FeatureIdentifier::IDENTIFIER);                                               \
    ++features;
    GRIDLANE_FEATURES(CHECK_FEATURE)
    EXPECT_EQ(identifiers.size(), features);
}

TEST_F(FeatureSetTest, IsSwitchedByNameOrIdentifier) {
    Install({FeatureData("Milestones"), FeatureData("milestones", true)});
    EXPECT_FALSE(FeatureSetManager::Milestones());
    FeatureSetManager::SetFeatureEnabled_Milestones(true);
    EXPECT_TRUE(FeatureSetManager::Milestones());
    m_features->SetFeatureEnabled("Milestones", false);
    EXPECT_FALSE(FeatureSetManager::IsFeatureEnabled(FeatureIdentifier::MILESTONES));
    try {
        m_features->SetFeatureEnabled("Missing", true);
        FAIL();
    } catch (const FeatureNotFoundException& error) {
        EXPECT_STREQ(error.what(), "Feature: Missing not found.");
    }
}

TEST_F(FeatureSetTest, EndsByTheServersClock) {
    Install({FeatureData("Milestones", true)});
    ServerClock clock;
    auto isCurrent = [&] {
        return FeatureSetManager::IsFeatureEnabledAndCurrent(FeatureIdentifier::MILESTONES, clock);
    };
    EXPECT_TRUE(isCurrent());
    m_features->SetFeatureExpiryDate("Milestones", clock.now);
    EXPECT_FALSE(isCurrent());
    clock.now = clock.now - TimeSpan{1};
    EXPECT_TRUE(isCurrent());
}

TEST_F(FeatureSetTest, SwitchesOnWhatAFeatureBringsAlong) {
    struct Case {
        bool enabled;
        int priority, linkedPriority;
        bool switchesOn;
    };
    for (const Case& c : {Case{true, 5, 2, true}, Case{false, 5, 2, false}, Case{true, 5, 5, false}}) {
        Install({FeatureData("A", c.enabled, "B", c.priority), FeatureData("B", false, "", c.linkedPriority),
                 FeatureData("C", true, "Missing", 9)});
        m_features->FixupLinkedFeatureDataStates();
        EXPECT_EQ(m_features->IsFeatureEnabled("B"), c.switchesOn);
    }
}

TEST_F(FeatureSetTest, SwapsAssetsOfEnabledFeatures) {
    auto swaps = std::make_shared<FeatureSetAssetSwapCollection>();
    AuthoredReader("AssetSwaps.json").ReadFields(*swaps, Json::parse(R"({"m_data": [
        ["MILESTONES", [["Store", "MilestoneStore"], ["Bar", "MilestoneBar"]]],
        ["UPDATEDSTORE", [["Store", "Unfinished", true]]],
        ["UPDATEDSTORE", [["Store", "NewStore"]]],
        ["NEWFTUE", [["Home", "NewHome"]]]]})"));
    Install({FeatureData("UpdatedStore", true), FeatureData("Milestones", true), FeatureData("NewFTUE", false)}, swaps);
    for (auto [asset, loaded] : {std::pair("Store", "NewStore"), std::pair("Bar", "MilestoneBar"),
                                 std::pair("Home", "Home"), std::pair("", "")}) {
        EXPECT_EQ(FeatureSetManager::GetAssetPath(asset), loaded);
        EXPECT_EQ(FeatureSetManager::IsAssetPathSwappable(asset), std::string(asset) != loaded);
    }
    std::set<std::string> ordinary;
    swaps->CollectDisabledAssetNames(ordinary);
    EXPECT_THAT(ordinary, testing::ElementsAre("Bar", "Home", "Store"));
}

}  // namespace
}  // namespace gridlane
