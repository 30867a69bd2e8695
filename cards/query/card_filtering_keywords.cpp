/*
 * Maps each keyword of the query language to a factory for the leaf that tests it. CreateCommand
 * looks the keyword up, and its factory reads the term's sign and value into a comparer and joins
 * that with one test for bare cars and one for cards. Most entries are put together from small
 * pieces: a reader or special test, wrapped by OfCar, OfCard or Tests, which decide what a bare
 * car and a card are each asked. The table is shared by all queries, so whatever belongs to one
 * query, such as the wishlist service, is passed in with the term.
 */
#include "cards/query/card_filtering_keywords.h"

#include <functional>
#include <map>

#include "cards/card_record.h"
#include "cards/query/car_query_facts.h"
#include "cards/query/card_filtering_command_comparer.h"
#include "cards/shown_figures.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "foundation/text/letter_case.h"

namespace gridlane {

namespace {

// Marks keywords for which the interpreter must call CardUpgradeResolver on the whole list of
// cards before it filters them.
enum class TestDrives { NotNeeded, Needed };

/// The leaf for one term. Each of its two tests is called with the term's comparer and a car or a card.
template <class T, class CarTest, class CardTest>
class CardFilteringCommand final : public ICardFilteringValidator {
public:
    CardFilteringCommand(CardFilteringCommandComparer<T> comparer, CarTest carTest, CardTest cardTest,
                         TestDrives testDrives)
        : m_comparer(std::move(comparer)), m_carTest(carTest), m_cardTest(cardTest), m_testDrives(testDrives) {}

    bool IsCardDataValid(const CardData& car) const override { return m_carTest(m_comparer, car); }
    bool IsCardRecordValid(const CardRecord& card) const override { return m_cardTest(m_comparer, card); }
    bool NeedsTestDrives() const override { return m_testDrives == TestDrives::Needed; }

private:
    CardFilteringCommandComparer<T> m_comparer;
    CarTest m_carTest;
    CardTest m_cardTest;
    TestDrives m_testDrives;
};

/// Creates the leaf for a term that begins with this keyword.
using Keyword = std::function<CardFilteringNode(const CardFilteringTerm& term, const ICarWishlistService* wishlist)>;

// Tests.

/// Compares the value that a getter or a function reads.
auto Reads(auto read) {
    // std::invoke lets the same wrapper take member functions, free functions and lambdas. What
    // they return is converted to the comparer's value type.
    return [read](const auto& comparer, const auto& card) { return comparer.IsValueValid(std::invoke(read, card)); };
}

// A held card fails whatever the term asks, so "canbeupgraded=false" doesn't find it either.
auto UnlessHeld(auto test) {
    return [test](const auto& comparer, const CardRecord& card) {
        return card.ServerState() != CardServerState::kHeld && test(comparer, card);
    };
}

constexpr auto kNever = [](const auto&, const auto&) { return false; };
constexpr auto kAlways = [](const auto&, const auto&) { return true; };

/// With the value "true" it matches cars that have exactly these aids.
auto HasAids(bool tractionControl, bool abs) {
    return [=](const CardFilteringCommandComparer<bool>& comparer, const CardData& car) {
        // The check for values is needed because an empty comparer rejects both true and false.
        // For a keyword that wants neither aid, two rejections would look like a match for every
        // car. With "=true", a car with ABS alone gives false and true, which is what the ABS-only
        // keyword expects.
        return !comparer.Values().empty() && comparer.IsValueValid(car.TractionControl()) == tractionControl &&
               comparer.IsValueValid(car.ABS()) == abs;
    };
}

bool HasEitherBodyStyle(const CardFilteringCommandComparer<BodyStyleType>& comparer, const CardData& car) {
    return comparer.IsValueValid(car.PrimaryBody()) || comparer.IsValueValid(car.SecondaryBody());
}

/// The slider for fuses ends at five, which stands for five or all six.
bool IsInFuseRange(const CardFilteringCommandComparer<int>& comparer, const CardRecord& card) {
    const std::vector<int>& values = comparer.Values();
    int fuses = card.CurrentFuseLevelSum();
    // "3-5" reads as 3 and 5, so six fuses fail the range but pass through the second condition,
    // as they do for "5" alone. A list of more than two values is not stretched in this way.
    return comparer.IsValueValid(fuses) || (fuses == 6 && !values.empty() && values.size() <= 2 && values.back() == 5);
}

bool IsFoundBySearch(const CardFilteringCommandComparer<std::string>& comparer, const CardData& car) {
    // Only the first value is searched for, so text after a comma is ignored. The reader has
    // already put it in lower case, as IsFoundBy requires.
    return !comparer.Values().empty() && car.QueryFacts().IsFoundBy(comparer.Values().front());
}

// Keywords, by the type of their values.

template <class T, class CarTest, class CardTest>
Keyword Tests(CarTest carTest, CardTest cardTest, TestDrives testDrives = TestDrives::NotNeeded) {
    // The tests are captured by copy, because the factory is called long after this function has
    // returned. An unknown sign gives no leaf, whereas an unreadable value still gives one, whose
    // comparer accepts nothing.
    return [=](const CardFilteringTerm& term, const ICarWishlistService*) -> CardFilteringNode {
        auto comparer = CardFilteringCommandComparer<T>::Read(term.comparison, term.value);
        if (!comparer) {
            return nullptr;
        }
        return std::make_unique<CardFilteringCommand<T, CarTest, CardTest>>(*comparer, carTest, cardTest, testDrives);
    };
}

/// For keywords that read only the car. A card matches when its car does.
template <class T>
Keyword OfCar(auto test) {
    // The test is written for cars only, and a card is passed to it as its car. Values that a card
    // can change, such as its mass after upgrades, need Tests with a getter for each instead.
    return Tests<T>(test,
                    [test](const auto& comparer, const CardRecord& card) { return test(comparer, card.CardData()); });
}

/// For keywords that only cards have. No bare car matches.
template <class T>
Keyword OfCard(auto test) {
    return Tests<T>(kNever, test);
}

CardFilteringNode Wishlisted(const CardFilteringTerm& term, const ICarWishlistService* wishlist) {
    // The service is known only when a term arrives, so the factory is built here and called at
    // once. Without a service no car matches, not even for "=false". The leaf keeps the pointer,
    // so the service must outlive the tree.
    return OfCar<bool>([wishlist](const auto& comparer, const CardData& car) {
        return wishlist && comparer.IsValueValid(wishlist->IsCarInAWishlist(car.Guid()));
    })(term, wishlist);
}

/// Matches cards with at least that many fuses, whatever sign the term has.
CardFilteringNode FuseLevelSum(const CardFilteringTerm& term, const ICarWishlistService* wishlist) {
    auto fuses = [](const CardRecord& card) { return static_cast<float>(card.CurrentFuseLevelSum()); };
    // The term is rebuilt with its sign replaced, so "fuse=3" finds cards with 3, 4 or more fuses.
    // Of several values only the first counts: "3-5" also means at least 3.
    return OfCard<float>(Reads(fuses))({term.keyword, ">=", term.value}, wishlist);
}

// The fraction is cut off, not rounded: a car of 1234.9 is found by "weight=1234". The "mass"
// keyword compares the uncut figure.
int WholeKilograms(const CardData& car) {
    return static_cast<int>(car.Mass());
}
// These are generic lambdas so that one object can serve as the reader for both cars and cards.
constexpr auto kShownTopSpeed = [](const auto& carOrCard) { return ShownFigures::TopSpeed(carOrCard); };
constexpr auto kShownWeight = [](const auto& carOrCard) { return ShownFigures::Mass(carOrCard); };
// Returns the text stored with the car's facts, already in lower case like the values it is
// compared with.
const std::string& Tyres(const CardData& car) {
    return car.QueryFacts().tyreType;
}
TagMask Tags(const CardData& car) {
    return car.QueryFacts().tags;
}

const std::map<std::string, Keyword>& Keywords() {
    using Car = CardData;
    using Card = CardRecord;
    // Built on the first call and then only read. The keys must be in lower case, because
    // CreateCommand lowers the keyword before the search. The wrapper decides whose value counts:
    // "tier" reads the car even for a card, while "economictier" asks the card itself.
    static const std::map<std::string, Keyword> keywords = {
        {"canbefused", OfCard<bool>(Reads(&Card::CanBeFused))},
        {"canberetuned", OfCard<bool>(UnlessHeld(Reads(&Card::CanBeRetuned)))},
        {"canbeupgraded", OfCard<bool>(UnlessHeld(Reads(&Card::CanBeUpgraded)))},
        {"driverassistancefull", OfCar<bool>(HasAids(/*tractionControl=*/true, /*abs=*/true))},
        {"driverassistanceabsonly", OfCar<bool>(HasAids(/*tractionControl=*/false, /*abs=*/true))},
        {"driverassistancetcsonly", OfCar<bool>(HasAids(/*tractionControl=*/true, /*abs=*/false))},
        {"driverassistancenone", OfCar<bool>(HasAids(/*tractionControl=*/false, /*abs=*/false))},
        {"fusecompleted", OfCard<bool>(Reads(&Card::FuseCompleted))},
        {"isfusing", OfCard<bool>(Reads(&Card::IsFusing))},
        {"iscorrected", OfCard<bool>(Reads(&Card::IsCorrected))},
        {"isfullyupgraded", OfCard<bool>(Reads(&Card::IsFullyUpgraded))},
        {"islocked", OfCard<bool>(UnlessHeld(Reads(&Card::IsLocked)))},
        {"isopentopbody", OfCar<bool>(Reads(&Car::IsOpenTopBody))},
        {"isprizecar", OfCar<bool>(Reads(&Car::IsPrizeCar))},
        {"isupgraded", Tests<bool>(Reads(&Car::IsUpgraded), Reads(&Card::IsUpgraded))},
        {"wishlisted", Wishlisted},

        {"collection", OfCar<int>(Reads(&Car::Collection))},
        {"economictier", Tests<int>(Reads(&Car::Tier), Reads(&Card::EconomicTier))},
        {"fuserange", OfCard<int>(IsInFuseRange)},
        {"garageinstances", OfCar<int>(Reads(&Car::GarageKeptInstancesCount))},
        {"rq", OfCar<int>(Reads(&Car::HandRating))},
        {"salevalue", Tests<int>(Reads(&Car::SaleValue), Reads(&Card::SaleValue))},
        {"seats", OfCar<int>(Reads(&Car::Seats))},
        {"showntopspeed", Tests<int>(Reads(kShownTopSpeed), Reads(kShownTopSpeed), TestDrives::Needed)},
        {"shownweight", Tests<int>(Reads(kShownWeight), Reads(kShownWeight))},
        {"tier", OfCar<int>(Reads(&Car::Tier))},
        {"weight", OfCar<int>(Reads(WholeKilograms))},
        {"year", OfCar<int>(Reads(&Car::Year))},

        {"fuse", FuseLevelSum},
        {"handling", Tests<float>(Reads(&Car::Handling), Reads(&Card::Handling))},
        {"height", OfCar<float>(Reads(&Car::Height))},
        {"ignorefuse", OfCar<float>(kAlways)},
        {"mass", Tests<float>(Reads(&Car::Mass), Reads(&Card::Mass))},
        {"topspeed", Tests<float>(Reads(&Car::TopSpeed), Reads(&Card::TopSpeed), TestDrives::Needed)},
        {"width", OfCar<float>(Reads(&Car::Width))},
        {"zeroto60time", Tests<float>(Reads(&Car::ZeroTo60Time), Reads(&Card::ZeroTo60Time), TestDrives::Needed)},

        {"manufacturerguid", OfCar<GUID>(Reads(&Car::ManufacturerGuid))},
        {"model", OfCar<GUID>(Reads(&Car::Guid))},
        {"stringsearch", OfCar<std::string>(IsFoundBySearch)},
        {"tyretype", OfCar<std::string>(Reads(Tyres))},
        {"tags", OfCar<TagMask>(Reads(Tags))},

        {"bodystyle", OfCar<BodyStyleType>(Reads(&Car::PrimaryBody))},
        {"secondarybodystyle", OfCar<BodyStyleType>(Reads(&Car::SecondaryBody))},
        {"bodystyleall", OfCar<BodyStyleType>(HasEitherBodyStyle)},
        {"country", OfCar<CountryType>(Reads(&Car::Country))},
        {"drivetype", OfCar<DriveType>(Reads(&Car::DriveTractionType))},
        {"engineposition", OfCar<EnginePositionType>(Reads(&Car::EnginePosition))},
        {"fuel", OfCar<FuelType>(Reads(&Car::Fuel))},
        {"groundclearancetype", OfCar<GroundClearanceType>(Reads(&Car::GroundClearance))},
        {"type", OfCar<CarType>(Reads(&Car::Car))},
    };
    return keywords;
}

}  // namespace

// Returns null for an unknown keyword and also for a sign that the comparer doesn't know, so
// callers must check the result before using it.
CardFilteringNode CreateCommand(const CardFilteringTerm& term, const ICarWishlistService* wishlist) {
    auto keyword = Keywords().find(ToLower(term.keyword));
    return keyword == Keywords().end() ? nullptr : keyword->second(term, wishlist);
}

}  // namespace gridlane
