/*
 * Reports how the game starts, the first steps of a new player, changes of level and what happens
 * once a day. The steps in kFirstSteps share one handler, which looks up the name of the event in
 * that same table. Two reports are held back by stored marks: the popup about requirements by a
 * key in Stats(), and the daily update by a time in CorvexPlayerPrefs. Both marks are written
 * before the event is sent.
 */
#include "features/analytics/collector/start_analytics.h"

#include "contracts/analytics/slots_received_analytic.h"
#include "features/home/popups/ui_notification_toggle.h"
#include "foundation/text/parse.h"
#include "match/ladders/ladder_prize.h"
#include "network/corvex_backend.h"
#include "platform/corvex_player_prefs.h"

namespace gridlane {

DESCRIBED(StartAnalytics)

namespace {

using enum AnalyticsEventCode;

// The time of the last update is stored as text under this key. With another key the stored time
// would no longer be found, and the update would be sent again at the next try.
constexpr const char* kDailyUpdateKey = "DailyAnalyticsLastSentTicks";

// One entry is all that a new step needs: OnCreated listens to each code in the table, and
// AnalyticsCodeToID takes the name from it.
struct FirstStep {
    AnalyticsEventCode code;
    const char* eventName;
};

/// The steps of a new player, which are reported until the first boss is beaten.
constexpr FirstStep kFirstSteps[] = {
    {Flow_HomeScreen, "Flow.HomeScreen"},
    {Flow_Store, "Flow.Store"},
    {Flow_StarterPack, "Flow.StarterPack"},
    {Flow_AddToGarage, "Flow.AddToGarage"},
    {Flow_Fixer, "Flow.Fixer"},
    {Flow_MonacoBoss, "Flow.MonacoBoss"},
    {Flow_PickCar1, "Flow.PickCar1"},
    {Flow_PickRemainingCars, "Flow.PickRemainingCars"},
    {Flow_FTUEMatchStart, "Flow.FTUEMatchStart"},
    {Flow_FTUEMatchEnd, "Flow.FTUEMatchEnd"},
    {Flow_HomeScreenRace, "Flow.HomeScreenRace"},
    {Flow_Campaign, "Flow.Campaign"},
    {Flow_UK, "Flow.UK"},
    {Flow_PrizeScreen, "Flow.PrizeScreen"},
    {Flow_Round4WrongCard, "Flow.Round4WrongCard"},
    {Flow_Round4RightCard, "Flow.Round4RightCard"},
    {Flow_HoldingPoolStart, "Flow.HoldingPoolStart"},
    {Flow_HoldingPoolEnd, "Flow.HoldingPoolEnd"},
    {Flow_FuseStart, "Flow.FuseStart"},
    {Flow_FuseEnd, "Flow.FuseEnd"},
    {Flow_ServicingStart, "Flow.ServicingStart"},
    {Flow_ServicingEnd, "Flow.ServicingEnd"},
    {Flow_UpgradingStart, "Flow.UpgradingStart"},
    {Flow_UpgradingEnd, "Flow.UpgradingEnd"},
};

const char* AnalyticsCodeToID(AnalyticsEventCode code) {
    // The code must be in the table, as there is no fallback name. This holds because
    // OnFTUEFlowEvent, the only caller, is registered just for the codes of the table.
    return std::ranges::find(kFirstSteps, code, &FirstStep::code)->eventName;
}

}  // namespace

void StartAnalytics::OnCreated() {
    Listen({UIEventCode::Screen_AllScreensLoaded}, &StartAnalytics::OnGameFinishedLoading);
    Listen({UIEventCode::BootSplashScreen_Ready}, &StartAnalytics::OnBootSplashScreenReady);
    Listen({Last_Session}, &StartAnalytics::OnLastSession);
    Listen({ContentDownload_Complete}, &StartAnalytics::OnContentDownloadComplete);
    Listen({Flow_AppleLogin}, &StartAnalytics::OnSocialLoginTriggered);
    Listen({Flow_FacebookLogin}, &StartAnalytics::OnSocialLoginTriggered);
    Listen({NotificationToggled}, &StartAnalytics::OnNotificationToggled);
    for (const FirstStep& step : kFirstSteps) {
        Listen({EnumValue(step.code)}, &StartAnalytics::OnFTUEFlowEvent);
    }
    Listen({Flow_Requirements}, &StartAnalytics::OnFTUEFlowEventRequirements);
    Listen({UIEventCode::Tutorial_CompleteStory}, &StartAnalytics::OnFTUEFlowHandRQTooHigh);
    Listen({Engaged}, &StartAnalytics::OnEngaged);
    Listen({GameEventCode::PlayerLevel_LevelChanged}, &StartAnalytics::OnRQLevelChanged);
    Listen({Try_Daily_Update}, &StartAnalytics::TrySendDailyUpdateAnalytic);
    Listen({DailyReward_Claim}, &StartAnalytics::OnDailyRewardClaim);
}

// ---- A run

void StartAnalytics::OnGameFinishedLoading() {
    Send("LoadTime", {{"Time", TimeString(static_cast<float>(Clock::RealTime()))}});
}

void StartAnalytics::OnBootSplashScreenReady() {
    // The same clock as in "LoadTime", so the two times can be compared.
    Send("StartButtonAppear", {{"Time", TimeString(static_cast<float>(Clock::RealTime()))}});
    TrySendDailyUpdateAnalytic();
}

void StartAnalytics::OnLastSession(float rate) {
    Send("LastSession", {{"RPS", rate}});
}

void StartAnalytics::OnContentDownloadComplete(const ContentDownloadCompleteData& bundle) {
    Send("ContentDownload.Complete",
         {{"BundleName", bundle.bundleName}, {"DownloadTimeSeconds", TimeString(bundle.seconds)}});
}

void StartAnalytics::OnSocialLoginTriggered(EnumValue code, std::string source) {
    // Every code but Apple's is reported as Facebook's. Listening to a third login with this
    // handler would need a name of its own here.
    Send(code == Flow_AppleLogin ? "Flow.AppleSignIn" : "Flow.FacebookLogin", {{"Source", source}});
}

void StartAnalytics::OnNotificationToggled(const NotificationAnalyticsData& reminder) {
    Send("NotificationChanged", {{"NotificationTopic", reminder.m_category}, {"Enabled", reminder.m_toggled}});
}

// ---- A new player

void StartAnalytics::OnFTUEFlowEvent(EnumValue code, const Param& parameter) {
    if (m_tutorialManager->IsStoryCompleted(TutorialStory::LocationBossUK1)) {
        return;
    }
    // Only the two steps of round 4 report their parameter. For the other steps it is ignored, and
    // if it isn't text the event is sent without "Type".
    const auto* type =
        code == Flow_Round4WrongCard || code == Flow_Round4RightCard ? parameter.As<std::string>() : nullptr;
    Send(AnalyticsCodeToID(*code.As<AnalyticsEventCode>()),
         type ? AnalyticsPayload{{"Type", *type}} : AnalyticsPayload());
}

void StartAnalytics::OnFTUEFlowEventRequirements() {
    // Only the presence of the key counts, not its value. The event is therefore sent once, until
    // the key is deleted.
    if (!Stats().HasKey(stats::kSeenEligibilityPopup)) {
        Stats().SetString(stats::kSeenEligibilityPopup, "true");
        Send("Flow.Requirements");
    }
}

void StartAnalytics::OnFTUEFlowHandRQTooHigh(TutorialStory story) {
    // The notice comes for any completed story, and this is the only one that is reported here.
    if (story == TutorialStory::FirstTimeRaceQuotaExceeded) {
        Send("Flow.RQLimitPopup");
    }
}

void StartAnalytics::OnEngaged(std::string name) {
    // Doesn't go through Send: the event is logged directly, under the name it was given and
    // without values, for Amplitude and AppsFlyer only.
    CorvexAnalytics::Log(name, AnalyticsPayload(), EAnalyticsProvider::k_eAmplitude | EAnalyticsProvider::k_eAppsFlyer);
}

void StartAnalytics::OnRQLevelChanged() {
    // Exists is asked first, so Get is called only when there is a backend. Changes of level
    // before the login aren't reported.
    if (CorvexBackend::Exists() && CorvexBackend::Get()->IsLoggedIn()) {
        // The level is sent on two scales: "Level" is converted to the first one, and "Levelv2" is
        // the level as the service holds it.
        Send("RQLevelAchieved",
             {{"Level", m_playerLevelService->LevelScaledToV1()}, {"Levelv2", m_playerLevelService->Level()}});
    }
}

// ---- Another day

/// The day is measured by the device's clock.
void StartAnalytics::TrySendDailyUpdateAnalytic() {
    // A missing or unreadable time counts as 0, which is long ago, so the first try on a device
    // sends the update.
    int64_t lastSent = Parse<int64_t>(CorvexPlayerPrefs::GetString(kDailyUpdateKey, "")).value_or(0);
    int64_t now = Clock::UtcNow().ticks;
    // More than 24 hours must have passed; a new date isn't enough. After an update on Monday at
    // 20:00, a try on Tuesday at 19:00 sends nothing. If the clock is set back, nothing is sent
    // until it is more than a day past the stored time.
    if (lastSent < now - TimeSpan::kTicksPerDay) {
        // Stored before the routine starts. The routine may wait for many frames, and another try
        // in the meantime must not start a second one.
        CorvexPlayerPrefs::SetString(kDailyUpdateKey, std::to_string(now));
        StartRoutine(SendDailyUpdateLogWhenReady());
    }
}

Routine StartAnalytics::SendDailyUpdateLogWhenReady() {
    // The first try comes as early as the splash screen, when these services may not be there yet.
    // The routine looks again in each frame and sends only once all three exist.
    while (!m_currencyService || !m_playerLevelService || !m_playerDeckService) {
        AWAIT(NextFrame);
    }
    Send("DailyUpdate");
}

void StartAnalytics::OnDailyRewardClaim(const DailyRewardClaimData& gift) {
    if (!gift.reward) {
        return;
    }
    // The same text serves as the value of the gift and, for slots, as the number of slots
    // received.
    std::string value = gift.reward->GetPrizeValueAsString();
    Send("DailyRewards.Claim",
         {{"TotalGiftsClaimed", gift.totalGiftsClaimed}, {"Reward", gift.reward->Type()}, {"Value", value}});
    // A gift of slots is reported twice, as a gift and as slots received, so that reports on slots
    // include it. Both costs are empty because a gift has no price.
    if (gift.reward->Type() == PrizeType::GarageSlots) {
        SlotsReceivedAnalytic slots(value, "LadderPrize", "DailyRewards", "", "", TagText(""));
        Collector().SendAnalytic(slots);
    }
}

}  // namespace gridlane
