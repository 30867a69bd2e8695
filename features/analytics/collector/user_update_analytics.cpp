/*
 * Builds one snapshot of the player and sends it with a single LogUserUpdate call. OnCreated first
 * remembers the stored play times, then subscribes OnUserUpdate to the end of the boot sync and to
 * the UserUpdate event. OnUserUpdate passes one payload by reference through the Add methods,
 * which read the services and the counters in Stats(). The step for the play time also writes
 * counters, building on the values remembered at startup.
 */
#include "features/analytics/collector/user_update_analytics.h"

#include <numeric>

#include "cards/card_record.h"
#include "contracts/game/game.h"
#include "features/accounts/social/corvex_social.h"
#include "features/analytics/collector/purchase_ledger.h"
#include "features/clubs/records/club_event_player_faction.h"
#include "match/engine/hand.h"
#include "platform/feature_sets/feature_set_manager.h"
#include "platform/system_utils.h"

namespace gridlane {

DESCRIBED(UserUpdateAnalytics)

namespace {

// The position gives the tier: AddWealth counts up from 1 along this array, so "CarsOwnedCommon"
// gets tier 1 and "CarsOwnedLegendary" tier 7. A key put in the middle would shift those after it.
constexpr const char* kTierKeys[] = {"CarsOwnedCommon", "CarsOwnedUncommon", "CarsOwnedRare",     "CarsOwnedSRare",
                                     "CarsOwnedURare",  "CarsOwnedEpic",     "CarsOwnedLegendary"};

/// 0 for a date in the future.
int TotalDaysSince(DateTime date) {
    return std::max(0, (Game::ServerTime() - date).Days());
}

/// A date in the future is replaced by the present.
std::string DateStr(DateTime date) {
    return (date <= Game::ServerTime() ? date : Clock::UtcNow()).ToText("M/d/yyyy h:mm:ss tt");
}

/// Keeps the first card with the highest measure.
template <class Measure>
struct Best {
    const CardRecord* card = nullptr;
    Measure measure{};

    // The first card is taken whatever its measure, so a list that isn't empty yields a name even
    // if all measures are 0. The pointer doesn't own the card, which must outlive this object.
    void Consider(const CardRecord& other, Measure its) {
        if (!card || its > measure) {
            *this = {&other, its};
        }
    }
    std::string Name() const { return card ? card->CardData().Name() : AnalyticsHandlers::kNone; }
};

}  // namespace

void UserUpdateAnalytics::OnCreated() {
    for (size_t day = 0; day < m_timeInGameAtStartup.size(); ++day) {
        m_timeInGameAtStartup[day] = Stats().GetFloat(stats::kTimeInGame[day], 0);
    }
    Listen({GameEventCode::Network_BootSyncComplete}, &UserUpdateAnalytics::OnUserUpdate);
    Listen({AnalyticsEventCode::UserUpdate}, &UserUpdateAnalytics::OnUserUpdate);
}

void UserUpdateAnalytics::OnUserUpdate() {
    AnalyticsPayload payload;
    AddIdentity(payload);
    AddProgress(payload);
    UpdateAndAddTimeInGameStats(payload);
    AddPlayerDeckPayload(payload, m_playerDeckService->KeptCards(), m_playerLevelService->Level());
    payload.Add("InstallDate", DateStr(m_playerService->RegistrationDate()));
    AddWealth(payload);
    AddClub(payload);
    AddCircumstances(payload);
    CorvexAnalytics::LogUserUpdate(payload);
}

void UserUpdateAnalytics::AddIdentity(AnalyticsPayload& payload) const {
    std::string userId = m_loginService->UserId().empty() ? kNone : m_loginService->UserId();
    const std::shared_ptr<SocialUser>& user = CorvexSocial::Get()->PlayerUser();
    payload.Add({{"User ID", userId},
                 {"UserId", userId},
                 {"DisplayName", user && !user->m_sName.empty() ? user->m_sName : m_playerService->DisplayName()}});
    if (m_abTestService) {
        payload.Add({{"ExperimentName", m_abTestService->AnalyticsCSVExperimentNames()},
                     {"CohortId", m_abTestService->AnalyticsCSVCohortIDs()}});
    }
}

void UserUpdateAnalytics::AddProgress(AnalyticsPayload& payload) const {
    payload.Add({{"Trophies", m_playerLevelService->EloScore()},
                 {"Level", m_playerLevelService->LevelScaledToV1()},
                 {"MatchedPlayed", Stats().GetInt(stats::kMatchCount, 0)},
                 {"DaysSinceInstall", TotalDaysSince(m_playerService->RegistrationDate())},
                 {"DaysSinceLastActive", TotalDaysSince(m_playerService->LastLoginDate())},
                 {"TotalSlots", m_playerDeckService->TotalNumCardSlots()},
                 {"CardsHeld", m_playerDeckService->HeldCards().size()},
                 {"CardsOwned", m_playerDeckService->KeptCards().size()},
                 {"SlotsAvailable", m_playerDeckService->NumKeptCardSlotsAvailable()},
                 {"TotalPacks", Stats().GetInt(stats::kTotalPacks, 0)},
                 {"StandardPacks", Stats().GetInt(stats::kStandardPacks, 0)},
                 {"PremiumPacks", Stats().GetInt(stats::kPremiumPacks, 0)}});
}

/// Each figure is the time played from the first day to the end of that day.
void UserUpdateAnalytics::UpdateAndAddTimeInGameStats(AnalyticsPayload& payload) const {
    // The minutes are added to the value from startup, not to the stored one, so that repeated
    // snapshots in one run don't count the same minutes twice. With 10 minutes at startup,
    // snapshots after 5 and 8 minutes store 15 and 18.
    auto minutesOfThisRun = static_cast<float>(Collector().SecondsOfThisRun() / 60);
    auto today = static_cast<size_t>(TotalDaysSince(m_playerService->RegistrationDate()));
    for (size_t day = 0; day < m_timeInGameAtStartup.size(); ++day) {
        // On day 1 the entries for days 1 and 2 are written and day 0 stays as it was. Later days
        // carry the running total, so a new day starts from the time already played. From day 3 on
        // this is never true, which also keeps the index today within the array.
        if (day >= today) {
            Stats().SetFloat(stats::kTimeInGame[day], m_timeInGameAtStartup[today] + minutesOfThisRun);
        }
        payload.Add({{fmt::format("TimeInGameDay{}", day), Stats().GetFloat(stats::kTimeInGame[day], 0)}});
    }
}

void UserUpdateAnalytics::AddPlayerDeckPayload(AnalyticsPayload& payload, const CardRecordList& keptCards, int level) {
    // The points decide first and the score only breaks ties, as pairs compare member by member:
    // {40, 1.5} beats {39, 9.0}.
    Best<std::pair<int, float>> byPoints;
    Best<float> byRating;
    Best<int> mostPlayed;
    std::array<int, Hand::k_maxHandSize> idealHand{};
    for (const std::shared_ptr<CardRecord>& card : keptCards) {
        int points = card->CardData().HandRating();
        float score = RankingScore(*card);
        byPoints.Consider(*card, {points, score});
        byRating.Consider(*card, score);
        mostPlayed.Consider(*card, card->ChallengesPlayed());
        // The card replaces the weakest one so far if it has more points, so the array ends with
        // the highest points without any sorting. With three places, cards of 5, 9, 2 and 7 points
        // leave 5, 9 and 7, a sum of 21. Places without a card stay 0.
        int& weakest = *std::ranges::min_element(idealHand);
        weakest = std::max(weakest, points);
    }
    int idealPoints = std::accumulate(idealHand.begin(), idealHand.end(), 0);
    // A positive difference means that the best hand exceeds the limit: 21 points at level 18 give
    // 3. With no cards the points are 0 and the names are kNone.
    payload.Add({{"IdealHandPoints", idealPoints},
                 {"IdealHandDifference", idealPoints - level},
                 {"TopCardPoints", byPoints.measure.first},
                 {"TopCardByPoints", byPoints.Name()},
                 {"TopCardByRating", byRating.Name()},
                 {"MostPlayedCard", mostPlayed.Name()},
                 {"HandLimit", level}});
}

void UserUpdateAnalytics::AddWealth(AnalyticsPayload& payload) const {
    PurchaseLedger::Sums spent = PurchaseLedger::SumLedgerPurchases(Game::ServerTime());
    payload.Add({{"SpendTotal", Format("{0:F2}", Stats().GetFloat(stats::kTotalSpend, 0))},
                 {"Spend30", Format("{0:F2}", spent.of30Days)},
                 {"Spend7", Format("{0:F2}", spent.of7Days)},
                 {"CashBalance", m_currencyService->GetBalance(CurrencyType::Cash)},
                 {"GoldBalance", m_currencyService->GetBalance(CurrencyType::Gold)},
                 {"FestivalPassBalance", m_currencyService->GetBalance(CurrencyType::FestivalPasses)}});
    int tier = 1;
    for (const char* key : kTierKeys) {
        payload.Add({{key, m_playerDeckService->GetNumTierCardsKept(tier++)}});
    }
}

void UserUpdateAnalytics::AddClub(AnalyticsPayload& payload) const {
    std::shared_ptr<ClubEventPlayerFaction> faction =
        m_clubsManager ? m_clubsManager->GetClubEventPlayerFaction() : nullptr;
    // A missing clubs manager, a missing faction and an invalid id all end here, with the name
    // sent empty and "ClubXPLifetime" left out.
    if (!faction || !faction->m_factionGuid.IsValid()) {
        payload.Add("ClubName", "");
        return;
    }
    // The payload is moved into the helper and taken back from its result; without the assignment
    // everything added before would be lost.
    payload = m_clubsManager->ClubsAnalyticsHelper()->AddClubNameParameter(std::move(payload), faction->m_factionGuid);
    payload.Add({{"ClubXPLifetime", faction->m_factionPoints}});
}

void UserUpdateAnalytics::AddCircumstances(AnalyticsPayload& payload) const {
    if (m_analyticsIdfaPayloadHelper) {
        m_analyticsIdfaPayloadHelper->SetNewestIdfa(payload);
    }
    payload.Add({{"FBCloud", false}});
    // This flag and the next are sent only when set, so a missing "FBCloud_User" or "Mobile_User"
    // means no; "FBCloud" itself is false for everyone.
    if (m_playerService->IsFlagSet(ProfileFlags::FBCloudUser)) {
        payload.Add({{"FBCloud_User", true}});
    }
    if (m_playerService->IsFlagSet(ProfileFlags::MobileUser)) {
        payload.Add({{"Mobile_User", true}});
    }
    if (m_wishlistService) {
        payload.Add({{"WishListCars", m_wishlistService->AllWishlistedCardsCount()}});
    }
    payload.Add({{"Emulator", SystemUtils::IsRunningOnBluestacks() ? SystemUtils::kBlueStacksName : ""}});
    if (FeatureSetManager::CLIENT_FuseAndUpgradeTokens() && m_fuseAndUpgradeTokensService) {
        payload.Add({{"Tokens_Fuse", m_fuseAndUpgradeTokensService->GetAnalyticStringOfHeldFuseTokens()},
                     {"Tokens_Upgrade", m_fuseAndUpgradeTokensService->GetAnalyticStringOfHeldUpgradeTokens()}});
    }
    // The day comes first here, but the month comes first in "InstallDate": 5 March starts with
    // 05/03 here and with 3/5 there.
    payload.Add({{"ActiveDaysCounter", m_playerService->ActiveDaysCounter()},
                 {"LastActiveDate", m_playerService->LastActiveDate().ToText("dd/MM/yyyy")},
                 {"ActiveDaysLegacy", !m_playerService->ActiveDaysNew()}});
}

}  // namespace gridlane
