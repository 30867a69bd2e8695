/*
 * Turns upgrade and fuse-skip events into server requests, and watches the clock for fuses that
 * end by themselves. A request's answer brings the changed card, which goes to the deck service
 * together with the event to route. Fuses that run out take another path: about once a second the
 * kept cards are compared with the server's time, and those that are due are completed here.
 * Offline data holds fuse end times by card identifier, and an entry has to go once its fuse is
 * reported or skipped.
 */
#include "player/card_care/player_card_upgrades.h"

#include "cards/card_record.h"
#include "cards/card_record_offline_data.h"
#include "cards/card_rules.h"
#include "cards/fuse_paths.h"
#include "contracts/game/game.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/onboarding/i_tutorial_manager.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/ui_event_code.h"
#include "contracts/ui/ui_event_data.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"
#include "network/requests/deck_requests.h"
#include "player/deck/card_answers.h"

namespace gridlane {

DESCRIBED(PlayerCardUpgrades)

namespace {

void SendFusedDeliveredAnalytics(const std::shared_ptr<CardRecord>& card, const char* how) {
    Route(UIEventCode::Card_FuseDelivered, CardFuseDeliveredData{card, card->FuseUpgradePart(), how, 0});
}

// Saves the list only when an entry was really removed, so calling it for a card without offline
// data writes nothing.
void ForgetOfflineData(const CardRecord& card) {
    auto entries = CardRecordOfflineData::GetCardRecordOfflineData().value_or(CardRecordOfflineData::List());
    if (std::erase_if(entries, [&card](const auto& entry) { return entry.guid == card.Guid(); }) > 0) {
        CardRecordOfflineData::SetCardRecordOfflineData(std::move(entries));
    }
}

}  // namespace

void PlayerCardUpgrades::OnCreated() {
    m_subscriptions.Listen(this, {UIEventCode::Card_Upgrade}, &PlayerCardUpgrades::OnCardUpgrade);
    m_subscriptions.Listen(this, {UIEventCode::Card_FuseSkip}, &PlayerCardUpgrades::OnCardFuseSkip);
}

void PlayerCardUpgrades::OnFrame() {
    if (Clock::UnscaledTime() >= m_nextFuseCompletionCheckTime) {
        // The next check is counted from now, not from the time that was due. After a long frame
        // there is one check, not several to catch up: a check at 5.3 puts the next at 6.3 or
        // later.
        m_nextFuseCompletionCheckTime = Clock::UnscaledTime() + 1;
        CheckForFuseCompletion();
    }
}

void PlayerCardUpgrades::OnCardUpgrade(const CardFuseUpgradeConfirmParams& confirmed) {
    if (confirmed.CardRecord && confirmed.IsUsingCardsToFuse) {  // otherwise a token has paid
        NetworkUpgradeCard(confirmed.CardRecord, confirmed.UpgradeType);
    }
}

void PlayerCardUpgrades::NetworkUpgradeCard(const std::shared_ptr<CardRecord>& card, CardUpgradeType part) {
    // A part at its last sub-stage needs no request. The success event is routed all the same,
    // with the card unchanged, so a screen that waits for an outcome gets one.
    if (card->GetUpgradeData(part).m_subStageIndex == UpgradeData::kMaxNumSubStages) {
        Route(GameEventCode::PlayerCardUpgrades_CardUpgraded, card);
        return;
    }
    GUID id = card->Guid();
    auto answered = WhileAlive(this, [this](const auto& answer) {
        if (HasCard(*this, answer->upgradedCard, "NetworkUpgradeCard", "upgradedCard")) {
            m_playerDeckService->NetworkUpdateKeptCardWithEvent(*answer->upgradedCard,
                                                                GameEventCode::PlayerCardUpgrades_CardUpgraded);
        }
    });
    auto failed = WhileAlive(this, [this, id](int statusCode, const std::string& message) {
        Route(GameEventCode::PlayerCardUpgrades_CardUpgradeFailed);
        DebugUtils::LogError(this,
                             fmt::format("Received error from server code: {}, message: {} for cardId: {}", statusCode,
                                         message, id.ToString()),
                             "NetworkUpgradeCard");
    });
    // While this tutorial story is running, the upgrade is claimed by a request that names only
    // the card. The chosen part is then neither sent nor put into the analytics context.
    bool isFree = m_tutorialManager->IsStoryStarted(TutorialStory::FirstUpgradeCard);
    // Set before sending, because Currency reads this context when the balance changes and reports
    // it as the source, identifier and name of the payment.
    Game::SetRequestContext(RequestAnalyticsContext::Upgrade, id.ToString(), isFree ? "FreeUpgrade" : ToText(part));
    if (isFree) {
        m_genericNetworkRequestHandler->Send(ClaimFreeUpgradeRequest{id}, answered, failed);
    } else {
        m_genericNetworkRequestHandler->Send(UpgradeCardRequest{id, PartName(part)}, answered, failed);
    }
}

void PlayerCardUpgrades::OnCardFuseSkip(const Param& parameter) {
    std::shared_ptr<CardRecord> card = CardOfEvent(*this, parameter);
    if (!card) {
        return;
    }
    // The action holds the card itself, so it is still there for ForgetOfflineData when the answer
    // comes, even if the deck has dropped it meanwhile.
    auto answered = [this, card](const std::shared_ptr<SkipFuseResponseDto>& answer) {
        if (HasCard(*this, answer->cardRecord, "NetworkSkipFuse", "cardRecord")) {
            ForgetOfflineData(*card);  // otherwise the fuse would be reported again when its time is over
            m_playerDeckService->NetworkUpdateKeptCardWithEvent(*answer->cardRecord,
                                                                GameEventCode::PlayerCardUpgrades_CardFused);
        }
    };
    Game::SetRequestContext(RequestAnalyticsContext::SkipFuse, "", "");
    m_genericNetworkRequestHandler->Send(SkipFuseRequest{card->Guid()}, WhileAlive(this, answered));
}

void PlayerCardUpgrades::CheckForFuseCompletion() {
    if (m_playerDeckService->KeptCards().empty()) {
        return;  // before the deck has come, the server's time may be unknown too
    }
    DateTime now = m_serverDateTimeService->GetServerDateTime();
    // A card with a requested fuse is judged by its own end time, and the offline data is looked
    // up only for the others. An end time equal to now counts as over.
    auto isOver = [now, &begun = CardRecordOfflineData::OfflineDataLookup()](const std::shared_ptr<CardRecord>& card) {
        if (card->FuseRequested()) {
            return card->FuseCompletesAtDateTime() <= now;
        }
        auto fuse = begun.find(card->Guid());
        return fuse != begun.end() && fuse->second.fuseCompletesAtDateTime <= now;
    };
    CardRecordList fused;
    // The due cards are copied out first. The loop below routes events and edits the offline data,
    // and neither may disturb the walk through the kept cards or the lookup that isOver refers to.
    std::ranges::copy_if(m_playerDeckService->KeptCards(), std::back_inserter(fused), isOver);
    for (const std::shared_ptr<CardRecord>& card : fused) {
        // Read before CompleteFuse, since the label for the analytics depends on the state before
        // completion. A card known only from offline data is just reported: it gets no
        // CompleteFuse and no event.
        bool wasAwaited = card->FuseRequested();
        if (wasAwaited) {
            card->CompleteFuse();
            Route(GameEventCode::PlayerCardUpgrades_CardFused, card);
        }
        SendFusedDeliveredAnalytics(card, wasAwaited ? "Waited" : "Offline");
        // Without this the entry would still be due at the next check, and the same fuse would be
        // reported again as "Offline".
        ForgetOfflineData(*card);
    }
}

}  // namespace gridlane
