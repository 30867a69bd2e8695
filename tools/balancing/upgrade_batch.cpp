/*
 * Races one car in many combinations of upgrade levels on one race and turns the results into a
 * CSV table. RunResolverBatch takes the pair from a text file, ResolverBatchSubset::Run goes
 * through lists of them; both fill an UpgradeRace and call Resolve inside RunGuarded. Helpers
 * report trouble by throwing, and RunGuarded turns that into a log line and a false result.
 * Resolve relies on cards, race entries and results sharing one order, since it joins them by
 * index.
 */
#include "tools/balancing/upgrade_batch.h"

#include <algorithm>
#include <chrono>
#include <functional>
#include <sstream>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/tables/card_upgrade_library.h"
#include "engine/core/file.h"
#include "engine/core/format.h"
#include "engine/program/clock.h"
#include "foundation/sheets/design_table.h"
#include "match/races/challenge_list.h"
#include "tools/balancing/race_batch.h"

namespace gridlane {

namespace {

constexpr std::string_view k_inputFile = "input.txt";
// Limits the sum of the engine, weight and chassis levels of one car.
constexpr int k_maxUpgradeSlots = 32;

UpgradeData AtLevel(int level) {
    return {UpgradeData::GetStageIndex(level), UpgradeData::GetSubStageIndex(level)};
}

/// The race, or a copy of it with wet surfaces.
std::shared_ptr<ChallengeData> FindChallenge(const GUID& guid, bool isWet) {
    std::shared_ptr<ChallengeData> challenge = DesignTable<ChallengeList>()->GetEntryByGuid(guid);
    if (!challenge) {
        throw std::invalid_argument("There is no race " + guid.ToString());
    }
    if (isWet) {
        auto wet = std::make_shared<ChallengeData>();
        // The surfaces are changed on a copy because the entry belongs to the shared design table,
        // and later dry races would otherwise run on wet roads.
        wet->MakeADodgyCopy(*challenge);
        for (int i = 0; i < wet->NumSurfaces(); ++i) {
            wet->SetSurface(i, ChallengeData::GetWetVariant(wet->GetSurface(i)));
        }
        challenge = std::move(wet);
    }
    // Comes after the copying, so that whichever object is returned has its spline loaded.
    challenge->LoadTrackSplineNow();
    if (!challenge->m_spline) {
        throw std::runtime_error("Could not load SplineData for name: " + challenge->m_splineFilename);
    }
    return challenge;
}

void ReadIdentifiers(const std::filesystem::path& file, UpgradeRace& race, JobLog& log) {
    std::optional<std::string> input = File::Read(file);
    if (!input) {
        throw std::runtime_error("Unable to find input file: " + file.string());
    }
    std::istringstream lines(*input);
    std::string card;
    std::string challenge;
    std::getline(lines, card);
    std::getline(lines, challenge);
    race.card.Set(card);
    race.challenge.Set(challenge);
    // A bad ID is only logged here and the job goes on; Resolve throws later if it finds no car or
    // race for it.
    if (!race.card.IsValid() || !race.challenge.IsValid()) {
        log.Error(fmt::format("Bad ID detected! Card ID: {} Challenge ID: {}", card, challenge));
    }
}

/// Runs the job. An error ends it, but the log is always written.
bool RunGuarded(JobLog& log, const std::function<void()>& job, const std::function<std::filesystem::path()>& logFile) {
    bool isGood = true;
    auto start = std::chrono::steady_clock::now();
    try {
        job();
        auto taken = std::chrono::steady_clock::now() - start;
        // Reached only if the job didn't throw, so a failed run has no time in its log.
        log.Info(
            fmt::format("Time Taken: {} ms", std::chrono::duration_cast<std::chrono::milliseconds>(taken).count()));
    } catch (const std::exception& error) {
        log.Error(fmt::format("Job terminated with error! {}", error.what()));
        isGood = false;
    }
    log.Info("Finsihed Job");
    // The path is asked for only now, after the job, because RunResolverBatch learns the race that
    // names its log while the job runs.
    File::Write(logFile(), log.Text());
    return isGood;
}

}  // namespace

void JobLog::Info(const std::string& message) {
    Log::Info(message);
    m_text += message + "\n";
}

void JobLog::Error(const std::string& message) {
    Log::Error(message);
    m_text += "Error: " + message + "\n";
}

std::vector<std::shared_ptr<CardRecord>> UpgradeRace::GenerateCardList() const {
    std::vector<std::shared_ptr<CardRecord>> cards;
    const CardData* car = DesignTable<CardList>()->GetEntryByGuid(card);
    // The library's maximum for tier 1 caps the wish, so kAllLevels simply means as far as the
    // library goes, up to 99.
    int highest = std::min(DesignTable<CardUpgradeLibrary>()->GetMaxUpradeLevel(1), upgradeLevels);
    // An unknown car ends the loop before its first pass; Resolve turns the empty list into an
    // error.
    for (int engine = 0; car && engine <= highest; ++engine) {
        for (int weight = 0; weight <= highest; ++weight) {
            // Levels start at 0, so a highest level of 3 gives 4 * 4 * 4 = 64 cards. The slot
            // limit matters only for high levels: with a highest level of 15, engine 15 and weight
            // 10 leave 32 - 25 = 7 for the chassis. If nothing is left, the limit is negative and
            // no card is added.
            for (int chassis = 0; chassis <= std::min(highest, k_maxUpgradeSlots - engine - weight); ++chassis) {
                cards.push_back(std::make_shared<CardRecord>(*car));
                // The last entry is the gearing, which stays at level 0 in every combination.
                cards.back()->ApplyUpgradesForBatchResolve(
                    {AtLevel(engine), AtLevel(weight), AtLevel(chassis), AtLevel(0)});
            }
        }
    }
    return cards;
}

std::string UpgradeRace::Resolve() const {
    std::vector<std::shared_ptr<CardRecord>> cards = GenerateCardList();
    if (cards.empty()) {
        throw std::invalid_argument("There is no car " + card.ToString());
    }
    std::shared_ptr<ChallengeData> race = FindChallenge(challenge, isWet);
    std::vector<RaceEntry> entries;
    for (const auto& variant : cards) {
        // The entries hold plain pointers, so race and cards must live until RaceAll has returned.
        entries.push_back({race.get(), variant.get()});
    }
    std::vector<ChallengeStats> results = RaceAll(entries, useModifiedBraking);

    std::string table = "Rank,CarGUID,Engine,Weight,Chassis,Gearing,Result,Time,Distance,Speed\n";
    for (size_t i = 0; i < results.size(); ++i) {
        const ChallengeStats& result = results[i];
        auto level = [&](CardUpgradeType part) { return cards[i]->GetUpgradeData(part).DisplayString(); };
        // The first column is the number of the combination in the order of generation, not a
        // placing by time.
        table +=
            fmt::format("{},{},{},{},{},{},{},{},{},{}\n", i + 1, card.ToString(), level(CardUpgradeType::Engine),
                        level(CardUpgradeType::Weight), level(CardUpgradeType::Chassis),
                        level(CardUpgradeType::Gearing), result.m_DNF ? "DNF" : "Finished", ToText(result.m_timeTaken),
                        ToText(result.m_distanceTravelled), ToText(result.m_highestSpeedReached));
    }
    return table;
}

bool RunResolverBatch(const std::filesystem::path& folder, bool isWet) {
    JobLog log;
    // Declared outside the job because both lambdas refer to it: the first fills in the IDs, the
    // second builds the log's name from them. Modified braking stays on by default here, whereas
    // the subset batch turns it off.
    UpgradeRace race{.isWet = isWet};
    return RunGuarded(
        log,
        [&] {
            log.Info("Starting Job at UTC: " + Clock::UtcNow().ToText("yyyy-MM-dd HH:mm:ss"));
            ReadIdentifiers(folder / k_inputFile, race, log);
            log.Info(fmt::format("ChallengeID: {} CardID: {} IsWet: {}", race.challenge.ToString(),
                                 race.card.ToString(), isWet ? "True" : "False"));
            // Resolve runs before File::Write is entered, so if it throws, no table is written.
            File::Write(folder / (race.challenge.ToString() + (isWet ? "_WET.csv" : ".csv")), race.Resolve());
        },
        [&] { return folder / (race.challenge.ToString() + "_LOG.txt"); });
}

bool ResolverBatchSubset::Run(const std::filesystem::path& folder) const {
    JobLog log;
    return RunGuarded(
        log,
        [&] {
            // The first error ends the whole batch: tables already written remain, later pairs
            // aren't raced. Empty lists leave just the log and count as success.
            for (const GUID& challenge : challengeSubset) {
                for (const GUID& card : cardSubset) {
                    log.Info(fmt::format("ChallengeID: {} CardID: {}", challenge.ToString(), card.ToString()));
                    // isWet keeps its default, so these races run on the surfaces they were
                    // designed with.
                    UpgradeRace race{.card = card,
                                     .challenge = challenge,
                                     .upgradeLevels = upgradeLevels,
                                     .useModifiedBraking = false};
                    File::Write(folder / fmt::format("{}_{}.csv", challenge.ToString(), card.ToString()),
                                race.Resolve());
                }
            }
        },
        [&] { return folder / "BatchResolverSubset_LOG.txt"; });
}

}  // namespace gridlane
