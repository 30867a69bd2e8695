/*
 * Has the server correct the player's cards when the boot sync calls for it, and later shows the
 * player what came of it. Initialise creates the token collection and starts the correction, whose
 * cards and items are then routed to the rest of the game. RequestCRCSummaryFlow fetches the
 * summary, keeps it in m_player and opens the popup, which also puts out the red dot. Both
 * requests run as routines that wait for their answer. ForgetPlayer stops them and clears
 * m_player, so the next player starts afresh.
 */
#include "player/tokens/fuse_and_upgrade_tokens_context.h"

#include "contracts/analytics/plain_analytic.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/i_game_part.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/ui/i_screen_manager.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/records/boot_sync_records.h"
#include "network/requests/deck_requests.h"
#include "network/side_data.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(FuseAndUpgradeTokensContext)

namespace {

/// The server answers this when the player plays on another device. The game is locked then and tells the player why,
/// so nothing needs to be done here.
constexpr int kLockedStatus = 423;

/// This is a separate part of the game, because the context can't be injected while its feature is off.
class CardCorrectionStart final : public Object, public IGamePart {
public:
    void OnBootSynced(const GameSyncResponseDto& answer) override {
        Context()->Initialise(answer.requiresCardCorrection);
    }
    void ForgetPlayer() override { Context()->ForgetPlayer(); }

private:
    static Ref<FuseAndUpgradeTokensContext> Context() {
        // Inactive objects are included because a plain search could miss the context, and the
        // correction has to run in any case.
        return Scene::Find<FuseAndUpgradeTokensContext>(Inactive::Include);
    }
};

// Only the context depends on the feature; the part that starts the correction is registered
// without a condition. The constant is there to make the registration run at start-up.
const bool s_registered =
    ModuleTable::Register<FuseAndUpgradeTokensContext>(&FeatureSetManager::CLIENT_FuseAndUpgradeTokens) &&
    ModuleTable::Register<CardCorrectionStart>();

}  // namespace

void FuseAndUpgradeTokensContext::Initialise(bool areCardCorrectionsRequired) {
    // The collection also marks that this player has been set up, so a repeated boot sync doesn't
    // ask for a second correction.
    if (m_player.dataCollection) {
        return;
    }
    m_player.dataCollection = std::make_shared<FuseAndUpgradeTokensDataCollection>();
    // The collection is made by hand, so its services are missing until this call. It must come
    // before anyone asks for a count.
    m_dependencyInjector->Inject(*m_player.dataCollection);
    if (areCardCorrectionsRequired) {
        SetCRCFlowSeen(false);
        StartRoutine(RequestGarageCorrection());
    }
}

void FuseAndUpgradeTokensContext::ForgetPlayer() {
    // A stopped routine can no longer reset isSummaryRequestInProgress. Clearing m_player
    // afterwards does that, or the next player's summary would be refused.
    StopAllRoutines();
    m_player = {};
}

void FuseAndUpgradeTokensContext::SetCRCFlowSeen(bool isSeen) {
    PrefsOfPlayer::SetBool(kCRCPopupSeenKey, isSeen);
}

bool FuseAndUpgradeTokensContext::RequiresCRCRedDot() {
    // The default is true, so a player who has never needed a correction sees no dot. After a
    // correction the dot waits until there are tokens.
    return !PrefsOfPlayer::GetBool(kCRCPopupSeenKey, true) && HasTokens();
}

std::vector<GUID> FuseAndUpgradeTokensContext::Guids(Kind kind, int tier) const {
    return m_player.dataCollection ? m_player.dataCollection->TokenGuids(kind, tier) : std::vector<GUID>();
}

// ---- Correcting the cards

Routine FuseAndUpgradeTokensContext::RequestGarageCorrection() {
    Reply correction = m_networkRequestHandler->Ask(CorrectCardsRequest{});
    AWAIT(correction);
    if (!correction) {
        if (correction.StatusCode() != kLockedStatus) {
            DebugUtils::LogError(this,
                                 fmt::format("Could not Correct Garage!  Error Code: {}, Message: {}",
                                             correction.StatusCode(), correction.Message()),
                                 "OnCorrectionFail");
        }
        co_return;
    }
    RouteCards(correction->playerCards);
    RouteItems(correction->inventory);
    // This comes last because it counts the tokens, and they come with the items routed just
    // before.
    SendInitiatedAnalytic();
}

// Sends three entries for each kind and tier, 2 x 7 x 3 = 42 in all. With 3 upgrade tokens of tier
// 2, Tier2UpgradeCountBefore is 0, and Tier2UpgradeCountAfter and Tier2UpgradeCountDifference are
// both 3.
void FuseAndUpgradeTokensContext::SendInitiatedAnalytic() {
    GenericAnalyticDataPackage entries;
    for (int tier = 1; tier <= kNumTiers; ++tier) {
        for (auto [kind, name] : {std::pair(Kind::Upgrade, "Upgrade"), std::pair(Kind::Fuse, "Fuse")}) {
            // The correction is requested before any tokens are known, so the count before it is always 0.
            std::string key = fmt::format("Tier{}{}Count", tier, name);
            std::string count = std::to_string(Count(kind, tier));
            entries.insert(entries.end(), {{key + "Before", "0"}, {key + "After", count}, {key + "Difference", count}});
        }
    }
    PlainAnalytic initiated("CRC.Initiated", std::move(entries));
    m_analyticsService->SendAnalytic(initiated);
}

// ---- The summary of the correction

void FuseAndUpgradeTokensContext::RequestCRCSummaryFlow(std::function<void()> onSuccess,
                                                        std::function<void()> onFailure) {
    // Neither callback is called when the request is turned down here.
    if (m_flowHandler || m_player.isSummaryRequestInProgress || !m_player.dataCollection) {
        return;
    }
    StartRoutine(GetCorrectionsSummaryAndCommenceCRCFlow(std::move(onSuccess), std::move(onFailure)));
}

Routine FuseAndUpgradeTokensContext::GetCorrectionsSummaryAndCommenceCRCFlow(std::function<void()> onSuccess,
                                                                             std::function<void()> onFailure) {
    // A summary that was fetched earlier is used again, so opening the popup a second time needs
    // no request.
    if (!m_player.summaryData) {
        m_player.isSummaryRequestInProgress = true;
        Reply summary = m_networkRequestHandler->Ask(CorrectionSummaryRequest{});
        AWAIT(summary);
        // Cleared before the answer is looked at, so that each way out, including the early return
        // below, allows another try.
        m_player.isSummaryRequestInProgress = false;
        if (summary) {
            m_player.summaryData.emplace(*summary->corrections);
        } else if (summary.StatusCode() == kLockedStatus) {
            co_return;
        } else {
            DebugUtils::LogError(this,
                                 fmt::format("Could not retrieve CRC Corrections Summary  Error Code: {}, Message: {}",
                                             summary.StatusCode(), summary.Message()));
        }
    }
    if (m_player.summaryData) {
        InitiateFlowHandler();
    }
    // Both callbacks are optional, and an empty one is skipped. On success the popup has been
    // opened by the time the caller hears of it.
    if (const std::function<void()>& tell = m_player.summaryData ? onSuccess : onFailure) {
        tell();
    }
}

void FuseAndUpgradeTokensContext::InitiateFlowHandler() {
    auto flow = std::make_shared<CRCSummaryUIFlowHelper>(m_player.dataCollection, *m_player.summaryData);
    m_flowHandler = flow;
    // m_flowHandler doesn't keep the helper alive, but the callback that captures `flow` does.
    // When the popup lets go of it, m_flowHandler becomes null and the summary can be asked for
    // again.
    m_screenManager->OpenPopup("CRCPlayerSummaryPopup", flow, nullptr, [flow] {});
    Route(AnalyticsEventCode::Generic_Event, "CRC.PlayerSummaryViewed");
    // Set only once the popup has been opened, so the red dot stays if the summary couldn't be
    // fetched.
    SetCRCFlowSeen(true);
}

}  // namespace gridlane
