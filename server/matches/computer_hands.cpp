#include "server/matches/computer_hands.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/tune.h"
#include "foundation/sheets/design_table.h"
#include "match/eligibility/match_eligibility.h"
#include "server/calendar.h"

namespace gridlane {

namespace {

constexpr float kWeakestShareOfLimit = 0.6f;
constexpr size_t kCarsLookedAt = 10;  // for each race; each car has to be simulated once
constexpr float kWeakestPlace = 5;    // the place among them with which a hand of strength 0 may be content
constexpr int kSpreadPercent = 20;    // how far a car's share of the rating may be from the mean
constexpr int kAttempts = 20;         // each attempt may spend a tenth less than the one before

/// A number below `count`. The distributions and shuffles of the standard library differ between implementations, but
/// its generators don't.
size_t Below(size_t count, std::mt19937_64& chance) {
    return chance() % count;
}

/// Upgrades the parts in turn, so that they stay equally far.
void Upgrade(CardRecord& card, float strength) {
    auto steps = static_cast<size_t>(std::lround(strength * CardRecord::kMaxUpgradeSlots));
    Tune tune;
    for (size_t part = 0; part < tune.parts.size(); ++part) {
        auto level = static_cast<int>((steps + tune.parts.size() - 1 - part) / tune.parts.size());
        tune.parts[part] = {UpgradeData::GetStageIndex(level), UpgradeData::GetSubStageIndex(level)};
    }
    tune.ApplyTo(card);
}

std::shared_ptr<CardRecord> CardOf(const CardData& car, float strength, const GUID& id) {
    StrippedCardRecordDto record;
    record.cardRecordId = id.ToString();
    record.cardId = car.Guid().ToString();
    auto card = std::make_shared<CardRecord>(record);
    Upgrade(*card, strength);
    return card;
}

}  // namespace

/// A hand while it is being picked.
struct ComputerHands::Draft {
    std::mt19937_64& chance;
    float strength;
    int budget;
    std::vector<int> missing;        // how many cards each requirement still needs
    std::vector<const Car*> cars{};  // one for each race; null if none is picked yet

    int OpenPlaces() const { return static_cast<int>(std::ranges::count(cars, nullptr)); }

    /// The requirements that the next car must meet: the one that lacks most cards, and all that need every place that
    /// is left.
    uint32_t Wanted() const {
        uint32_t wanted = 0;
        auto most = std::ranges::max_element(missing);
        for (auto lack = missing.begin(); lack != missing.end(); ++lack) {
            if (*lack > 0 && (lack == most || *lack >= OpenPlaces())) {
                wanted |= 1u << (lack - missing.begin());
            }
        }
        return wanted;
    }

    void Take(const Car& car, size_t race) {
        cars[race] = &car;
        budget -= car.rating;
        for (size_t requirement = 0; requirement < missing.size(); ++requirement) {
            missing[requirement] -= car.meets >> requirement & 1;
        }
    }
};

ComputerHands::ComputerHands(std::vector<std::shared_ptr<ChallengeData>> races, int maxHandRating,
                             const MatchEligibilityGroup* requirements)
    : m_races(std::move(races)), m_maxHandRating(maxHandRating) {
    CardRecordList stock = DesignTable<CardList>()->AllCardRecords();
    std::erase_if(stock, [](const auto& card) { return card->CardData().IsPrizeCar(); });
    for (const std::shared_ptr<CardRecord>& card : stock) {
        m_cars.push_back({card, card->CardData().HandRating(), 0});
    }
    for (int index = 0; requirements && index < requirements->Count(); ++index) {
        std::shared_ptr<MatchEligibility> requirement = requirements->GetEligiblity(index);
        m_cardsRequired.push_back(requirement->CardsRequiredCount());
        for (const auto& card : requirement->FindEligibleCardRecords(stock).value_or(CardRecordList())) {
            std::ranges::find(m_cars, card, &Car::stock)->meets |= 1u << index;
        }
    }
    std::ranges::stable_sort(m_cars, std::greater(), &Car::rating);
}

CardRecordList ComputerHands::Choose(float strength, uint64_t seed) const {
    strength = std::clamp(strength, 0.f, 1.f);
    std::mt19937_64 chance(seed);
    int mostToSpend = std::min(m_maxHandRating, m_cars.at(0).rating * static_cast<int>(m_races.size()));
    auto budget = static_cast<int>(mostToSpend * std::lerp(kWeakestShareOfLimit, 1.f, strength));
    for (int attempt = 0; attempt < kAttempts; ++attempt, budget = budget * 9 / 10) {
        CardRecordList hand;
        for (const Car* car : Pick({chance, strength, budget, m_cardsRequired})) {
            hand.push_back(CardOf(car->stock->CardData(), strength, IdFromName(std::to_string(chance()))));
        }
        if (!hand.empty()) {
            return hand;
        }
    }
    throw std::invalid_argument("No hand meets these requirements within a rating of " +
                                std::to_string(m_maxHandRating));
}

std::vector<const ComputerHands::Car*> ComputerHands::Pick(Draft draft) const {
    draft.cars.resize(m_races.size());
    size_t first = Below(m_races.size(), draft.chance);
    int rating = 0;
    for (size_t turn = 0; turn < m_races.size(); ++turn) {
        size_t race = (first + turn) % m_races.size();
        int open = draft.OpenPlaces();
        int spread = open > 1 ? static_cast<int>(Below(2 * kSpreadPercent + 1, draft.chance)) - kSpreadPercent : 0;
        std::vector<const Car*> shortlist = Shortlist(draft, draft.budget * (100 + spread) / (100 * open));
        if (shortlist.empty()) {
            return {};
        }
        std::ranges::stable_sort(shortlist, [&](const Car* one, const Car* other) {
            return Runs().Lead(m_races[race], one->stock, other->stock) > 0;
        });
        auto places = static_cast<size_t>(std::lround(std::lerp(kWeakestPlace, 1.f, draft.strength)));
        draft.Take(*shortlist[Below(std::min(places, shortlist.size()), draft.chance)], race);
        rating += draft.cars[race]->rating;
    }
    bool isAllowed = rating <= m_maxHandRating && std::ranges::all_of(draft.missing, [](int n) { return n <= 0; });
    return isAllowed ? draft.cars : std::vector<const Car*>();
}

/// The cars with the highest ratings within the share, or the one with the lowest if all exceed it.
std::vector<const ComputerHands::Car*> ComputerHands::Shortlist(const Draft& draft, int share) const {
    uint32_t wanted = draft.Wanted();
    std::vector<const Car*> shortlist;
    const Car* cheapest = nullptr;
    for (auto car = m_cars.begin(); car != m_cars.end() && shortlist.size() < kCarsLookedAt; ++car) {
        if ((car->meets & wanted) == wanted && std::ranges::count(draft.cars, &*car) == 0) {
            cheapest = &*car;
            if (car->rating <= share) {
                shortlist.push_back(&*car);
            }
        }
    }
    if (shortlist.empty() && cheapest) {
        shortlist.push_back(cheapest);
    }
    return shortlist;
}

RememberedRuns& ComputerHands::Runs() {
    static RememberedRuns runs;
    return runs;
}

std::shared_ptr<StrippedCardRecordDto> Stripped(const CardRecord& card) {
    using Dto = StrippedCardRecordDto;
    auto record = std::make_shared<Dto>();
    record->cardRecordId = card.Guid().ToString();
    record->cardId = card.CardData().Guid().ToString();
    auto levelFields = {&Dto::engineMajor, &Dto::engineMinor,  &Dto::weightMajor,
                        &Dto::weightMinor, &Dto::chassisMajor, &Dto::chassisMinor};
    auto field = levelFields.begin();
    for (int level : Tune::Of(card).Levels()) {
        (*record).** field++ = level;
    }
    return record;
}

}  // namespace gridlane
