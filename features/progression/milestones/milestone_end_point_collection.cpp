/*
 * Works out which server paths matter to the player's open objectives. A fixed table maps ranges
 * of objective types to paths, and PrepareActiveEndPoints collects the paths of the incomplete
 * objectives into one set, which IsActiveEndPoint then looks up. The set is a snapshot: it has to
 * be prepared again whenever the objectives or their progress change.
 */
#include "features/progression/milestones/milestone_end_point_collection.h"

#include "contracts/player/i_products_service.h"
#include "contracts/progression/objective_type.h"
#include "features/progression/milestones/milestone_data.h"

namespace gridlane {

namespace {

// One row of the table. Both ends of the range belong to it, and a row for a single type names
// that type twice.
struct EndPoints {
    ObjectiveType first;  // the paths are for all types from this one to `last`
    ObjectiveType last;
    std::vector<std::string> paths;
};

// The table is built on the first call and shared by all later ones, so iterators from separate
// calls can be compared with each other.
const std::vector<EndPoints>& ObjectiveToAPIDictionary() {
    using enum ObjectiveType;
    // The campaign path is also in `campaign` and `anyMatch`. If it changes, all three lists must
    // change.
    static const std::vector<std::string> collectCar = {"api/game/claimclubeventprize", "api/game/claimeventprize_v2",
                                                        "api/game/claimprize", "api/game/claimseasonprize",
                                                        "api/game/resolvecampaignmatch_v3"};
    static const std::vector<std::string> campaign = {"api/game/resolvecampaignmatch_v3"};
    static const std::vector<std::string> events = {"api/game/resolveeventmatch_v3"};
    static const std::vector<std::string> clubs = {"api/game/resolveclubeventmatch"};
    static const std::vector<std::string> ladder = {"api/game/resolveladdermatch", "api/game/resolveladdermatch_v2"};
    static const std::vector<std::string> festival = {"api/game/resolvefestivalmatch"};
    // Holds the paths of the five modes above: one each for campaign, events, clubs and festival
    // and two for ladder, six in all. A path added to one of those lists must be added here too,
    // or objectives for any match will miss it.
    static const std::vector<std::string> anyMatch = {
        "api/game/resolvecampaignmatch_v3", "api/game/resolveeventmatch_v3", "api/game/resolveclubeventmatch",
        "api/game/resolveladdermatch",      "api/game/resolvefestivalmatch", "api/game/resolveladdermatch_v2"};
    static const std::vector<std::string> adList = {"api/game/rewardedadlist"};
    // The ranges depend on the order of the values in ObjectiveType: a value inserted between the
    // ends of a range joins that row. The search takes the first row that fits, so rows must not
    // overlap. The lists above are copied into the rows and therefore have to be declared first.
    static const std::vector<EndPoints> table = {
        {CollectCarAnywhere, CollectCarAnywhere, collectCar},
        {CollectCarCommon, CollectCarLegendary, collectCar},
        {WatchAd, WatchAd, {"api/game/rewardedadlist", "api/game/rewardedAd"}},
        {CompleteMatchAny, CompleteMatchAny, anyMatch},
        {CompleteMatchCampaign, CompleteMatchCampaign, campaign},
        {CompleteMatchEvents, CompleteMatchEvents, events},
        {CompleteMatchClubs, CompleteMatchClubs, clubs},
        {CompleteMatchLadder, CompleteMatchLadder, ladder},
        {CompleteMatchFestival, CompleteMatchFestival, festival},
        {WinMatchAny, WinMatchAny, anyMatch},
        {WinMatchCampaign, WinMatchCampaign, campaign},
        {WinMatchEvents, WinMatchEvents, events},
        {WinMatchClubs, WinMatchClubs, clubs},
        {WinMatchLadder, WinMatchLadder, ladder},
        {WinMatchFestival, WinMatchFestival, festival},
        {EarnCashAnywhere, EarnCashAnywhere, adList},
        {EarnGoldAnywhere, EarnGoldAnywhere, adList},
        {SpendCashAnywhere,
         SpendCashAnywhere,
         {"api/game/upgradecard", "api/game/fusecard_v3", "api/game/claimoffer", "api/game/purchasepack"}},
        {SpendCashUpgrades, SpendCashUpgrades, {"api/game/upgradecard"}},
        {SpendCashFusions, SpendCashFusions, {"api/game/fusecard_v3"}},
        {SpendGoldAnywhere,
         SpendGoldAnywhere,
         {"api/user/purchasegarageslots", "api/game/skipfuse_v2", "api/game/servicecard_v2",
          "api/game/events/userdata/resetticket", "api/game/resetladdertickets"}},
        {UpgradeCarAny, UpgradeCarLegendary, {"api/game/upgradecard", "api/game/upgradecardwithtoken"}},
        {FuseCarAny, FuseCarLegendary, {"api/game/fusecard_v3", "api/game/fusecardwithtoken"}},
        {SellCarAny, SellCarLegendary, {"api/game/sellcard"}},
        {BuyPack, BuyPack, {"api/game/purchasepack", kCompletePurchaseEndPoint, "api/game/claimoffer"}},
    };
    return table;
}

}  // namespace

void MilestoneEndPointCollection::PrepareActiveEndPoints(
    const std::vector<std::shared_ptr<MilestoneObjectivePanelData>>& objectives) {
    // Starting from nothing is what removes the paths of objectives that have been completed since
    // the last call.
    m_activeObjectiveAPIs.clear();
    for (const auto& objective : objectives) {
        auto type = static_cast<ObjectiveType>(objective->ObjectiveType());
        auto endPoints = std::ranges::find_if(ObjectiveToAPIDictionary(), [type](const EndPoints& entry) {
            return entry.first <= type && type <= entry.last;
        });
        // A type without a row, such as one that the game doesn't know, adds no paths and isn't an
        // error.
        if (!objective->IsComplete() && endPoints != ObjectiveToAPIDictionary().end()) {
            // The set merges paths that objectives share. WinMatchAny and WinMatchEvents both
            // bring "api/game/resolveeventmatch_v3", which is stored once and stays active until
            // both are complete.
            m_activeObjectiveAPIs.insert(endPoints->paths.begin(), endPoints->paths.end());
        }
    }
}

}  // namespace gridlane
