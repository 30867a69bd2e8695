/*
 * Gives filters and sort options access to properties by name, as getters that return a Param.
 * Cards and cars each have a table of names, and a template adds the same few shown figures to
 * both. FindOwn searches the shown figures and then the table of the type. For a card,
 * FindCardProperty also accepts a path that starts with "CardData.", and wraps the car's getter so
 * that it can be called with the card.
 */
#include "cards/filters/card_properties.h"

#include "cards/card_record.h"
#include "cards/shown_figures.h"
#include "cards/tables/card_tags_list.h"
#include "engine/core/each.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

namespace {

template <class Card>
struct Property {
    // The name is a view and the getter a plain function pointer, so entries need string literals
    // and lambdas that capture nothing.
    std::string_view name;
    Param (*get)(const Card&);
};

// DateTime needs Param::Of; any other type must convert to Param by itself, or its entry in the
// table doesn't compile.
template <class T>
Param Boxed(const T& value) {
    if constexpr (std::same_as<T, DateTime>) {
        return Param::Of(value);
    } else {
        return value;
    }
}

// The casts matter because filters compare a float only with a float, and card groups add these
// figures as float filters.
template <class Card>
const Property<Card> kShownFigures[] = {
    {"TopSpeed", [](const Card& card) { return Param(static_cast<float>(ShownFigures::TopSpeed(card))); }},
    {"ZeroTo60Time", [](const Card& card) { return Param(ShownFigures::ZeroTo60Time(card)); }},
    {"Handling", [](const Card& card) { return Param(static_cast<float>(ShownFigures::Handling(card))); }},
    {"Mass", [](const Card& card) { return Param(static_cast<float>(ShownFigures::Mass(card))); }}};

// The method's name becomes the text that paths must match, so renaming a method also changes the
// path that filters must use. The macro needs a type called Card in scope, which is why each
// function below declares one.
#define GRIDLANE_PROPERTY(Name) {#Name, [](const Card& card) { return Boxed(card.Name()); }},

// The parameter only selects the overload and is never read, so a null pointer will do.
std::span<const Property<CardRecord>> PropertiesOf(const CardRecord*) {
    using Card = CardRecord;
    // The table is static because the span that is returned only points to it.
    static const Property<Card> properties[] = {GRIDLANE_EACH(
        GRIDLANE_PROPERTY, Guid, ServerState, IsLocked, SaleValue, EconomicTier, IsCorrected, Tags, TyreType, SourceID,
        IsStockCard, IsOpponentPreviewCard, ChallengesWon, ChallengesLost, ChallengesDrawn, ChallengesPlayed,
        ChallengesWinRatio, AccelPoint2Time, AccelPoint2Speed, TopSpeedMPS, HorsepowerDisplay, Torque,
        DriveTractionType, SixtyTo0Distance, SixtyTo0Time, BrakingDecelerationRate, Agility, Width, Height, Cd,
        TractionControl, ABS, EnginePosition, PrimaryBody, SecondaryBody, IsOpenTopBody, Fuel, Seats, DragMultiplier,
        Horsepower, GroundClearance, RideHeight, IsSpeedLimited, SpeedLimiter, HillAbility, Description,
        UpgradeSlotsUsed, EngineUpgradeFraction, WeightUpgradeFraction, ChassisUpgradePercent, GearingUpgradeFraction,
        IsUpgraded, IsFullyUpgraded, CanBeUpgraded, AllStatsAnalyticDisplayString, FuseRequested, FuseUpgradePart,
        IsFusing, CanBeFused, CurrentFuseLevelSum, FuseCompleted, CanBeRetuned, ServiceInterval, IsServiceTimeSet,
        RequiresService, IsServicing, ServiceCashCost, ServiceGoldCost, IsDualLicenceCardTuning)
                                                    GRIDLANE_EACH(GRIDLANE_PROPERTY, DateTime, DateStateChanged,
                                                                  DateTimeAdded, FuseCompletesAtDateTime,
                                                                  ServiceCompletesAtDateTime, LastRetunedAtDateTime)};
    return properties;
}

std::span<const Property<CardData>> PropertiesOf(const CardData*) {
    using Card = CardData;
    // Tags has an entry of its own because the car's tags must first be parsed into bits. If
    // parsing yields nothing the bits are 0, and a mask such as 0x12 doesn't match.
    static const Property<Card> properties[] = {
        GRIDLANE_EACH(GRIDLANE_PROPERTY, Guid, ManufacturerGuid, Name, Model, Tier, Car, IsPrizeCar, Year, Collection,
                      Country, HandRating, SaleValue, IsUpgraded, AccelPoint2Time, AccelPoint2Speed, TyreType,
                      DriveTractionType, Horsepower, Torque, GroundClearance, Width, Height, EnginePosition,
                      PrimaryBody, SecondaryBody, IsOpenTopBody, Fuel, Seats, Card, Licence, Engine, ABS,
                      ManufacturerName)
        /// Bare cars and cards give the same bits.
        {"Tags", [](const Card& car) { return Param(ParseTagBits(car.Tags()).value_or(0)); }}};
    return properties;
}

#undef GRIDLANE_PROPERTY

template <class Card>
CardPropertyGetter<Card> FindOwn(std::string_view name) {
    // The shown figures come first, so a name that stood in both tables would give the shown
    // figure.
    for (std::span<const Property<Card>> properties :
         {std::span<const Property<Card>>(kShownFigures<Card>), PropertiesOf(static_cast<const Card*>(nullptr))}) {
        if (auto found = std::ranges::find(properties, name, &Property<Card>::name); found != properties.end()) {
            return found->get;
        }
    }
    // This is reached only after both tables have been searched, so an unknown name is logged once
    // per lookup and not once per card.
    DebugUtils::LogErrorFromStatic(
        fmt::format("Could not get property named {} on object {}", name, Card::StaticClass().name),
        "ResolveObjectPropertyPath");
    return nullptr;
}

}  // namespace

template <>
CardPropertyGetter<CardData> FindCardProperty(std::string_view path) {
    return FindOwn<CardData>(path);
}

template <>
CardPropertyGetter<CardRecord> FindCardProperty(std::string_view path) {
    constexpr std::string_view kOfCar = "CardData.";
    if (!path.starts_with(kOfCar)) {
        return FindOwn<CardRecord>(path);
    }
    // "CardData.Tier" is looked up as "Tier" among the car's properties. Only this one prefix is
    // taken off; whatever follows must be a whole name in the table.
    CardPropertyGetter<CardData> ofCar = FindOwn<CardData>(path.substr(kOfCar.size()));
    // Without this check the lambda below would wrap an empty function. The result would then look
    // usable to callers, who test it for emptiness, and would throw when called.
    if (!ofCar) {
        return nullptr;
    }
    // The car's getter is captured by value, so the result stays usable after this function
    // returns.
    return [ofCar](const CardRecord& card) { return ofCar(card.CardData()); };
}

}  // namespace gridlane
