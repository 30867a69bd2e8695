/*
 * Logs the game's events to CorvexAnalytics and owns the counters that its handlers share.
 * OnCreated opens the counters and counts the session, so it must run before Stats is used;
 * Initialise then subscribes to the events and adds a component for each subject. Changes to the
 * counters go through m_saver, which is called late in the frame and finished on destruction.
 * Apart from that, a pair of calls replaces the game's request context for a while and puts it
 * back.
 */
#include "features/analytics/collector/analytics_collector.h"

#include "contracts/game/game.h"
#include "features/analytics/collector/card_analytics.h"
#include "features/analytics/collector/economy_analytics.h"
#include "features/analytics/collector/match_analytics.h"
#include "features/analytics/collector/mode_analytics.h"
#include "features/analytics/collector/pack_analytics.h"
#include "features/analytics/collector/purchase_analytics.h"
#include "features/analytics/collector/start_analytics.h"
#include "features/analytics/collector/user_update_analytics.h"
#include "platform/player_file.h"

namespace gridlane {

DESCRIBED(AnalyticsCollector)

namespace {

const bool s_registered = ModuleTable::Register<AnalyticsCollector>();

/// An event that is reported by its name alone, or with the payload that its sender has put together.
struct PlainEvent {
    EnumValue code;
    const char* name;
    // If true, OnPlainEvent sends nothing unless the parameter is an AnalyticsPayload; if false,
    // the bare name will do.
    bool needsPayload = false;
};

// Initialise subscribes to the codes in this table and OnPlainEvent looks them up in it, so a new
// event needs just a new row. A code may stand here only once: a second row would subscribe it
// again, while the lookup would still find the first.
const std::vector<PlainEvent>& PlainEvents() {
    using enum AnalyticsEventCode;
    static const std::vector<PlainEvent> events{
        {OnBoarding_PickLocation, "OnBoarding.PickLocation"},
        {OnBoarding_PickMatch, "OnBoarding.PickMatch"},
        {OnBoarding_PlayerDeck, "OnBoarding.PlayerDeck"},
        {Onboarding_ChooseStart, "ClubOnboarding.ChooseStart"},
        {Onboarding_Clubs, "ClubOnboarding.Unlocked"},
        {Flow_InstantInstall, "Flow.InstantInstall"},
        {Ladder_ClaimPrize, "Ladder.ClaimPrize"},
        {.code = BootSyncOffers, .name = "Store.Offers", .needsPayload = true},
        {.code = Network_Request_InProgress, .name = "NetworkRequest.InProgress", .needsPayload = true},
        {.code = Network_Request_Fail, .name = "NetworkRequest.Fail", .needsPayload = true},
    };
    return events;
}

// Built from the same name as the Prefs in OnCreated, so that the two change together.
const PlayerFile s_stats(std::string(AnalyticsCollector::kStatsName) + ".dat");

}  // namespace

void AnalyticsCollector::OnCreated() {
    // Subscribed here and not in Initialise, so that a deletion before that call clears the
    // counters too.
    m_eventSubscriptions.Listen(this, {GameEventCode::SaveGameDeleted}, &AnalyticsCollector::OnSaveGameDeleted);
    m_stats = std::make_shared<Prefs>(kStatsName, false);
    // The saver works on the Prefs, so they must be open first. For the same reason m_stats is
    // declared before m_saver and outlives it.
    m_saver.emplace(*m_stats);
    // The first start finds no key, reads 0 and stores 1.
    m_stats->SetInt(stats::kNumSessions, NumSessions() + 1);
    CorvexAnalytics::Create()->ABTestDataReceived.Add(this, &AnalyticsCollector::ApplyLatestABTestData);
    // Data that arrived before the subscription wouldn't call the handler, so it is checked once
    // by hand. The stored key keeps the two ways from reporting twice.
    ApplyLatestABTestData();
}

void AnalyticsCollector::Initialise() {
    m_eventSubscriptions.Listen(this, {AnalyticsEventCode::Generic_Event},
                                &AnalyticsCollector::OnGenericAnalyticsEvent);
    m_eventSubscriptions.Listen(this, {AnalyticsEventCode::PurgeAnalyticsStats},
                                &AnalyticsCollector::OnPurgeAnalyticsStats);
    for (const PlainEvent& event : PlainEvents()) {
        m_eventSubscriptions.Listen(this, {event.code}, &AnalyticsCollector::OnPlainEvent);
    }
    // The handlers must sit on the collector's own object: they find it through Owner(), and it
    // finds them the same way.
    Owner().AddComponent<MatchAnalytics>();
    Owner().AddComponent<UserUpdateAnalytics>();
    Owner().AddComponent<CardAnalytics>();
    Owner().AddComponent<PackAnalytics>();
    Owner().AddComponent<PurchaseAnalytics>();
    Owner().AddComponent<EconomyAnalytics>();
    Owner().AddComponent<ModeAnalytics>();
    Owner().AddComponent<StartAnalytics>();
}

void AnalyticsCollector::TakeSnapshot() const {
    // Needs Initialise to have run, since that adds the component. The same holds for Matches.
    Owner().Find<UserUpdateAnalytics>()->OnUserUpdate();
}

MatchAnalytics& AnalyticsCollector::Matches() const {
    return *Owner().Find<MatchAnalytics>();
}

// ---- Events that are sent directly

void AnalyticsCollector::SendAnalytic(IGenericAnalyticsEventPayloadHandlerWithEventName& payloadHandler) {
    // The handler fills the payload and can call the event off by returning false.
    if (AnalyticsPayload payload; payloadHandler.SetPayload(*this, AnalyticsEventCode::Generic_Event, payload)) {
        CorvexAnalytics::Log(payloadHandler.AnalyticsEventName(), payload);
    }
}

void AnalyticsCollector::SendAnalytic(const std::string& eventName) {
    if (!eventName.empty()) {
        CorvexAnalytics::Log(eventName, AnalyticsPayload());
    }
}

void AnalyticsCollector::UpdateUserProperty(const std::string& name, const std::string& value) {
    CorvexAnalytics::LogUserUpdate(AnalyticsPayload{{name, value}});
}

void AnalyticsCollector::OnGenericAnalyticsEvent(const Param& event) {
    if (const auto* name = event.As<std::string>()) {
        SendAnalytic(*name);
    } else if (auto* handler = event.As<IGenericAnalyticsEventPayloadHandlerWithEventName>()) {
        SendAnalytic(*handler);
    }
}

void AnalyticsCollector::OnPlainEvent(EnumValue code, const Param& parameter) {
    // The search can't fail, because this handler is subscribed only to codes from the same table.
    const PlainEvent& event = *std::ranges::find(PlainEvents(), code, &PlainEvent::code);
    // A payload that is present goes out even if the row doesn't ask for one.
    if (const auto* payload = parameter.As<AnalyticsPayload>()) {
        CorvexAnalytics::Log(event.name, *payload);
    } else if (!event.needsPayload) {
        SendAnalytic(event.name);
    }
}

/// Reports the prediction once on each device.
void AnalyticsCollector::ApplyLatestABTestData() {
    if (CorvexAnalytics::GetABTestAttributeBool("will_pay", false) && !m_stats->HasKey(stats::kWillPayEventSent)) {
        // Only the presence of the key is tested, so the value 1 is just a mark.
        m_stats->SetInt(stats::kWillPayEventSent, 1);
        CorvexAnalytics::LogWithPayload("prediction_payer");
    }
}

// ---- Why currency comes or goes

void AnalyticsCollector::StartRequestContext(RequestAnalyticsContext context, const std::string& id,
                                             const std::string& name) {
    // Contexts don't nest. A second start before the end is ignored, so that the saved context
    // remains the one from before the first start, and the first end closes both.
    if (!m_previousRequestContext) {
        m_previousRequestContext = {Game::RequestContext(), Game::RequestContextId(), Game::RequestContextName()};
        m_startedRequestContext = context;
        Game::SetRequestContext(context, id, name);
    }
}

void AnalyticsCollector::EndRequestContext() {
    // Emptied even if nothing is restored, or the next start would be ignored. An end without a
    // start finds nothing and has no effect.
    std::optional<RequestContext> previous = std::exchange(m_previousRequestContext, std::nullopt);
    if (previous && Game::RequestContext() == m_startedRequestContext) {  // else a later request has named its own
        Game::SetRequestContext(previous->context, previous->id, previous->name);
    }
}

// ---- The counters

int AnalyticsCollector::NumSessions() const {
    return m_stats->GetInt(stats::kNumSessions, 0);
}

/// Events and ladders report separately, once each, which of them still exist. Only both lists together show whose
/// counters can go.
void AnalyticsCollector::OnPurgeAnalyticsStats(const std::vector<GUID>& living) {
    if (m_areStatsPurgedThisSession) {
        return;
    }
    // Whichever report comes first is only kept. A purge by it alone would take the other kind's
    // counters for dead, as their GUIDs aren't in it yet.
    if (!m_validLadderAndEventIDs) {
        m_validLadderAndEventIDs = living;
        return;
    }
    std::ranges::copy(living, std::back_inserter(*m_validLadderAndEventIDs));
    m_stats->PurgeGUIDPrefixedKeys(*m_validLadderAndEventIDs);
    // Later reports in this session return at the top, so the purge runs once.
    m_areStatsPurgedThisSession = true;
}

void AnalyticsCollector::OnSaveGameDeleted() {
    // The session count goes too: NumSessions returns 0 until the next start counts 1.
    m_stats->Clear();
}

void AnalyticsCollector::OnLateFrame() {
    m_saver->SaveChanges();
}

void AnalyticsCollector::OnDestroyed() {
    // Unsubscribed first, so that no event changes the counters after the saver has finished.
    m_eventSubscriptions.clear();
    m_saver->Finish();
}

}  // namespace gridlane
