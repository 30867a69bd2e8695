#pragma once

#include <memory>

#include "contracts/game/i_server_date_time_service.h"
#include "platform/feature_sets/feature_asset_swap.h"
#include "platform/feature_sets/feature_set_collection.h"

namespace gridlane {

/// Every feature that the game asks for: its name, its identifier, and the answer before the feature set is installed.
// clang-format off
#define GRIDLANE_FEATURES(feature) \
    feature(Retuning, RETUNING, false) \
    feature(CameraSplines, CAMERASPLINES, false) \
    feature(ChallengesV3_Replayability, CHALLENGESV3_REPLAYABILITY, true) \
    feature(Milestones, MILESTONES, false) \
    feature(AllowIAPStarterOffer, ALLOWIAPSTARTEROFFER, true) \
    feature(UpdatedStore, UPDATEDSTORE, true) \
    feature(NewFTUE, NEWFTUE, true) \
    feature(FuseAndUpgradeTokens, FUSEANDUPGRADETOKENS, true) \
    feature(DualLicenceCards, DUALLICENCECARDS, false) \
    feature(PhysicsV2, PHYSICSV2, false) \
    feature(CLIENT_FuseAndUpgradeTokens, CLIENT_FUSEANDUPGRADETOKENS, true) \
    feature(NewToOldFTUEMigration, NEWTOOLDFTUEMIGRATION, false) \
    feature(Achievements, ACHIEVEMENTS, true) \
    feature(StarterOfferTrigger_FirstTutorial, STARTEROFFERTRIGGER_FIRSTTUTORIAL, true) \
    feature(StarterOfferTrigger_UK1, STARTEROFFERTRIGGER_UK1, false) \
    feature(StarterOfferTrigger_UK2, STARTEROFFERTRIGGER_UK2, false) \
    feature(StarterOfferTrigger_UpgradeFuseLesson, STARTEROFFERTRIGGER_UPGRADEFUSELESSON, false) \
    feature(BannerNotifications, BANNERNOTIFICATIONS, true) \
    feature(FTUEIterations, FTUEITERATIONS, true) \
    feature(WebshopV2, WEBSHOPV2, true) \
    feature(ChallengeLocks, CHALLENGELOCKS, true) \
    feature(WebshopCurrencyReceived, WEBSHOPCURRENCYRECEIVED, true) \
    feature(PackRebuy, PACKREBUY, true) \
    feature(ItemLeaderboards, ITEMLEADERBOARDS, true) \
    feature(FTUEAchievements, FTUEACHIEVEMENTS, false) \
    feature(ChallengeSpeedBumpIcon, CHALLENGESPEEDBUMPICON, true) \
    feature(HomeScreenOfferPopups, HOMESCREENOFFERPOPUPS, true) \
    feature(DailyObjectivesAchievements, DAILYOBJECTIVESACHIEVEMENTS, true) \
    feature(ChallengeDialogue, CHALLENGEDIALOGUE, true) \
    feature(CampaignHighlights, CAMPAIGNHIGHLIGHTS, true) \
    feature(SavedHandsUpdate, SAVEDHANDSUPDATE, true) \
    feature(RaceResultsUpdate, RACERESULTSUPDATE, false) \
    feature(HoldingPoolBatching, HOLDINGPOOLBATCHING, true) \
    feature(MultipleCampaigns, MULTIPLECAMPAIGNS, false) \
    feature(PercentagePrizeTiers, PERCENTAGEPRIZETIERS, false) \
    feature(HandEditing, HANDEDITING, true) \
    feature(FTUECRC, FTUECRC, false) \
    feature(FilterImages, FILTERIMAGES, true) \
    feature(HandSelect, HANDSELECT, false) \
    feature(PlayerIcons, PLAYERICONS, false) \
    feature(HomeScreenUpdate, HOMESCREENUPDATE, false)
// clang-format on

/// Which features are on: if (FeatureSetManager::NewFTUE()) ...
class FeatureSetManager {
public:
#define GRIDLANE_FEATURE(Name, IDENTIFIER, otherwise)                                  \
    static bool Name() { return IsEnabled(FeatureIdentifier::IDENTIFIER, otherwise); } \
    static void SetFeatureEnabled_##Name(bool enabled) { SetFeatureEnabled(FeatureIdentifier::IDENTIFIER, enabled); }
    GRIDLANE_FEATURES(GRIDLANE_FEATURE)
#undef GRIDLANE_FEATURE

    /// Before the feature set is installed, these treat every feature as missing: it is off and has no end.
    static bool IsFeatureEnabled(FeatureIdentifier feature);
    static bool DoesFeatureExist(std::string_view featureName);
    static bool HasFeatureAnExpiryDate(FeatureIdentifier feature);
    static DateTime GetFeatureExpiryDate(FeatureIdentifier feature);
    /// Whether the feature is on, and hasn't ended by the server's clock.
    static bool IsFeatureEnabledAndCurrent(FeatureIdentifier feature, const IServerDateTimeService& serverClock);
    /// Raises FeatureNotFoundException for a missing feature.
    static void SetFeatureEnabled(FeatureIdentifier feature, bool enabled);

    /// Installs the feature set; either part may be null.
    static void SetCollection(std::shared_ptr<FeatureSetCollection> features,
                              std::shared_ptr<FeatureSetAssetSwapCollection> assetSwaps);

    /// What to load in place of an asset: the version of the first enabled feature that has its own, else the asset
    /// itself.
    static std::string GetAssetPath(std::string_view assetName);
    static bool IsAssetPathSwappable(std::string_view assetName);

private:
    static bool IsEnabled(FeatureIdentifier feature, bool otherwise);
    static std::optional<std::string> FindSwap(std::string_view assetName);

    static inline std::shared_ptr<FeatureSetCollection> m_featureSetCollection;
    static inline std::shared_ptr<FeatureSetAssetSwapCollection> m_featureAssetSwapCollection;
};

}  // namespace gridlane
