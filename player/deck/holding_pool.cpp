/*
 * Collects the player's choices for held cards, stores them, and sends them in one batch for each
 * kind of choice. Choose starts a countdown that OnFrame runs down, and Send marks the choices
 * that leave as being on their way. An answer removes them, while a failure takes the mark off so
 * that they can go again. Other events call Send early: the start of a request that isn't quiet,
 * the closing of the popup, and the program's last errand.
 */
#include "player/deck/holding_pool.h"

#include "cards/card_record.h"
#include "contracts/analytics/i_analytics_service.h"
#include "contracts/game/game_event_code.h"
#include "contracts/game/game_event_data.h"
#include "contracts/game/i_network_sync_service.h"
#include "contracts/game/i_server_date_time_service.h"
#include "contracts/game/module_table.h"
#include "contracts/network/i_network_request_handler.h"
#include "contracts/network/outcome.h"
#include "contracts/ui/i_network_request_screen.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/i_wait_screen_service.h"
#include "contracts/ui/popup_until_gone.h"
#include "contracts/ui/splash.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/json.h"
#include "engine/core/while_alive.h"
#include "engine/program/clock.h"
#include "engine/program/program.h"
#include "engine/scene/scene.h"
#include "foundation/events/event_router.h"
#include "network/requests/deck_requests.h"
#include "platform/languages/localisation.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(HoldingPool)

namespace {

constexpr double kPause = 3;  // in seconds: the player is done for now
/// A card whose hold ends within so many seconds isn't left waiting for the pause.
constexpr double kWaitTimeSendThreshold = 10;
// No frame time brings this down to 0, so OnFrame sends nothing until something else sets the
// countdown again.
constexpr double kNotByItself = std::numeric_limits<double>::infinity();
constexpr int kEndpointDisabled = -442;
// SendAs sets this text for a batch that has run out of attempts, and IsRefusal looks for it. The
// two must match, because such a batch also carries the code 400.
constexpr const char* kGivenUp = "Failed to process batch operation";

/// Whether the server has looked at the choices and said no. Anything else is trouble that passes.
bool IsRefusal(int statusCode, const std::string& message) {
    constexpr std::array kTrouble{401, 408, 423, 429};
    // So 404 is a refusal, while 429, 500 and a 400 with the text kGivenUp are not.
    return statusCode >= 400 && statusCode < 500 && std::ranges::count(kTrouble, statusCode) == 0 &&
           message != kGivenUp;
}

constexpr const char* kStoreKey = "NewCarChoices";

const bool s_registered = ModuleTable::Register<HoldingPool>();

}  // namespace

void HoldingPool::OnCreated() {
    m_subscriptions.Listen(this, {GameEventCode::Network_RequestStarted}, &HoldingPool::OnRequestStarted);
    m_subscriptions.Listen(this, {GameEventCode::Network_RequestSucceeded, GameEventCode::Network_RequestFailed},
                           &HoldingPool::OnRequestsEnded);
    m_subscriptions.Listen(this, {UIEventCode::HeldCardPopupClosed}, &HoldingPool::OnHeldCardPopupClosed);
    // The errand can outlive the pool, so it checks the reference first. Its result tells whether
    // answers are still outstanding.
    Program::AddLastErrand([pool = Ref(this)] { return pool && pool->Send(); });
}

void HoldingPool::OnFrame() {
    // The countdown stands still while there is nothing to send: all_of is also true for an empty
    // list.
    if (m_choices && !std::ranges::all_of(*m_choices, &Chosen::isOnItsWay)) {
        m_timeTilSend -= Clock::FrameTime();
        if (m_timeTilSend <= 0) {
            Send();
        }
    }
}

// ---- What is written down

std::vector<HoldingPool::Chosen>& HoldingPool::Choices() const {
    // Reads the stored choices on first use. Text that can't be parsed counts as an empty object
    // instead of throwing, and a choice with an unknown name is left out. Nothing read here is
    // marked as being on its way, so what an earlier run left unanswered is sent again.
    if (!m_choices) {
        m_choices.emplace();
        Json stored = Json::parse(PrefsOfPlayer::GetString(kStoreKey, "{}"), nullptr, false);
        stored = stored.is_object() ? stored : Json::object();
        for (const auto& [card, choice] : stored.items()) {
            if (auto known = choice.is_string() ? EnumFromText<Choice>(choice.get<std::string>()) : std::nullopt) {
                m_choices->push_back({GUID(card), *known});
            }
        }
    }
    return *m_choices;
}

void HoldingPool::Store() const {
    Json stored = Json::object();
    for (const Chosen& chosen : Choices()) {
        stored[chosen.card.ToString()] = ToText(chosen.choice);
    }
    PrefsOfPlayer::SetString(kStoreKey, stored.dump());
}

void HoldingPool::Choose(const CardRecord& card, Choice choice) {
    std::erase_if(Choices(), [&card](const Chosen& chosen) { return chosen.card == card.Guid(); });
    Choices().push_back({card.Guid(), choice});
    Store();
    // A hold that ends in 8 seconds is sent at once, one that ends in 60 seconds waits for the
    // pause. Each further choice starts the pause anew, so quick choices end up in one batch.
    DateTime soon = m_serverDateTimeService->GetServerDateTime() + TimeSpan::FromSeconds(kWaitTimeSendThreshold);
    m_timeTilSend = kPause;
    if (card.DateTime() < soon) {
        Send();
    }
}

std::optional<HoldingPool::Choice> HoldingPool::ChoiceFor(const GUID& card) const {
    auto chosen = std::ranges::find(Choices(), card, &Chosen::card);
    return chosen == Choices().end() ? std::nullopt : std::optional(chosen->choice);
}

int HoldingPool::CardsToKeep() const {
    // Reads nothing: this may be asked before anybody has logged in.
    return m_choices ? static_cast<int>(std::ranges::count_if(
                           *m_choices, [](const Chosen& chosen) { return chosen.choice != Choice::Sell; }))
                     : 0;
}

void HoldingPool::Forget(const GUID& card) {
    Forget(std::vector{card});
}

void HoldingPool::Forget(const std::vector<GUID>& cards) {
    if (std::erase_if(Choices(), [&](const Chosen& chosen) { return std::ranges::count(cards, chosen.card) > 0; }) >
        0) {
        Store();
    }
}

void HoldingPool::OnDeckReceived(const std::unordered_set<GUID>& heldOnServer) {
    if (std::erase_if(Choices(), [&](const Chosen& chosen) { return !heldOnServer.contains(chosen.card); }) > 0) {
        Store();
    }
    // Also ends the standstill that kNotByItself causes.
    m_timeTilSend = kPause;
}

// ---- Telling the server

bool HoldingPool::Send(RequestPriority priority) {
    // Each answer brings the server's balance. So sales go first, or their cash would disappear for a moment.
    SendAs<SellCardsRequest>(Choice::Sell, priority);
    SendAs<KeepCardsRequest>(Choice::Keep, priority);
    SendAs<KeepAndLockCardsRequest>(Choice::KeepAndLock, priority);
    // This includes batches that an earlier call has sent, even if this one had nothing to add.
    return IsSending();
}

bool HoldingPool::IsSending() const {
    return m_choices && std::ranges::any_of(*m_choices, &Chosen::isOnItsWay);
}

template <class BatchRequest>
void HoldingPool::SendAs(Choice choice, RequestPriority priority) {
    static const auto kTimeout = std::make_shared<const TimeoutErrorSettings>(
        TimeoutErrorSettings{.MaxAttempts = 3, .ErrorCode = 400, .ErrorMessage = kGivenUp});
    if (!m_choices) {
        return;
    }
    BatchRequest request;
    for (Chosen& chosen : *m_choices) {
        // Tests and sets the mark in one step, so a choice that is already on its way doesn't go
        // into a second batch.
        if (chosen.choice == choice && !std::exchange(chosen.isOnItsWay, true)) {
            request.cardRecordIds.push_back(chosen.card);
        }
    }
    if (request.cardRecordIds.empty()) {
        return;
    }
    bool isSale = choice == Choice::Sell;
    if (isSale) {
        m_analyticsService->StartRequestContext(RequestAnalyticsContext::BatchSell, "", "");
    }
    // Both outcomes call this, so that the context opened for a sale is closed either way.
    auto end = [this, isSale] {
        if (isSale) {
            m_analyticsService->EndRequestContext();
        }
    };
    auto answered = [=, this, cards = request.cardRecordIds](const std::shared_ptr<SellCardsResponseDto>& answer) {
        end();
        // This must come before the events. PlayerDeck passes over the record of a card that it no
        // longer holds while a choice for it is stored, and CardsToKeep would still count the card
        // when the free slots are announced.
        Forget(cards);
        if (!isSale) {
            Route(GameEventCode::Network_ReceivedCardRecords, *answer->cardRecords);
            Route(GameEventCode::PlayerDeck_NumFreeSlotsChanged);
        }
    };
    auto failed = [=, this, cards = request.cardRecordIds](int statusCode, const std::string& message) {
        end();
        OnBatchFailed(cards, statusCode, message);
    };
    // OnRequestStarted ignores quiet requests, so the pool's own batches don't set it off again.
    m_networkRequestHandler->Send(request, WhileAlive(this, answered), WhileAlive(this, failed),
                                  {.quiet = true, .priority = priority, .timeout = kTimeout});
}

void HoldingPool::OnBatchFailed(const std::vector<GUID>& cards, int statusCode, const std::string& message) {
    if (!m_choices) {
        return;  // another player has logged in; these choices are kept for the one who made them
    }
    for (Chosen& chosen : *m_choices) {
        // Clears the mark for the cards of this batch alone. Other batches may still be under way.
        chosen.isOnItsWay &= std::ranges::count(cards, chosen.card) == 0;
    }
    // After a notice the game goes on only with a new deck, which has everything sent again. What the server no longer
    // takes would bring the same notice for ever.
    m_timeTilSend = WasDropped(statusCode) ? kNotByItself : kPause;
    bool isRefused = IsRefusal(statusCode, message);
    if (isRefused || statusCode == kEndpointDisabled) {
        Forget(cards);
    }
    if (isRefused) {
        // The pool listens to this event as well, and OnRequestsEnded then sets m_triesAhead to 0.
        Route(GameEventCode::Network_RequestFailed, NetworkRequestFailedData{statusCode, message});
        TellOfRefusal();
    } else if (!WasDropped(statusCode) && m_triesAhead > 0) {
        // If one batch keeps failing, the count goes from 2 to 1 to 0 with an urgent attempt each
        // time. After the next failure the choices wait for the pause.
        --m_triesAhead;
        Send(RequestPriority::Urgent);
    }
}

void HoldingPool::TellOfRefusal() {
    // Several batches can be refused in a row, but only one popup opens until the player has read
    // it.
    if (!std::exchange(m_isTellingOfRefusal, true)) {
        auto read = [this] {
            m_isTellingOfRefusal = false;
            // The choices were forgotten, so the deck on the device may differ from the server's
            // until this sync.
            m_networkSyncService->StartBootSync();
            ShowSplash(*m_screenManager);
        };
        OpenPopupUntilGone("ConfirmationPopup", Localisation::Localise("HOLDING_POOL_ERROR"), WhileAlive(this, read),
                           IfAlreadyOpen::Insist);
    }
}

/// The request may need a card that was just kept, or the cash of a sale. So the server must hear of those first.
void HoldingPool::OnRequestStarted(const Param& parameter) {
    constexpr int kTriesAhead = 2;  // then the request has its turn, because it must end, too
    if (const auto* request = parameter.As<NetworkRequestStartedData>(); request && !request->isQuietRequest) {
        m_triesAhead = kTriesAhead;
        Send();
    }
}

void HoldingPool::OnHeldCardPopupClosed() {
    // A second closing while the routine runs must not start another one.
    if (Send() && !m_waiting.IsRunning()) {
        m_waiting = StartRoutine(WaitForAnswers());
    }
}

Routine HoldingPool::WaitForAnswers() {
    Ref<INetworkRequestScreen> requestScreen = Scene::Find<INetworkRequestScreen>(Inactive::Include);
    while (IsSending()) {
        // Checked in each frame, because the request screen may open or close meanwhile, and only
        // one of the two should show.
        m_waitScreenService->SetWaitScreenEnabled(!requestScreen || !requestScreen->IsRootActive());
        AWAIT(NextFrame);
    }
    // Reached after answers and failures alike, and also when ForgetPlayer drops the choices,
    // since IsSending is then false.
    m_waitScreenService->SetWaitScreenEnabled(false);
}

}  // namespace gridlane
