// One prize, in the form that nearly all modes and rewards of the game use.
#pragma once

#include <string>

#include "contracts/match/prize_type.h"
#include "engine/core/guid.h"
#include "engine/core/object.h"

namespace gridlane {

struct EventPrizeDto;
struct PrizeDto;
struct Reward;

/// It has a kind, and either an amount or the GUID of a car, card group, pack or item. The server sends the value as a
/// text, and FormatError is raised if that doesn't fit the kind.
class EventPrizeData : public Object {
public:
    explicit EventPrizeData(const PrizeDto& prize);
    explicit EventPrizeData(const EventPrizeDto& prize);
    explicit EventPrizeData(const Reward& reward);
    EventPrizeData(PrizeType prizeType, int intValue, const GUID& guid)
        : m_type(prizeType), m_guidValue(guid), m_intValue(intValue) {}

    PrizeType Type() const { return m_type; }
    /// The amount, or the number of items; -1 for all other prizes.
    int IntValue() const { return m_intValue; }
    const GUID& Guid() const { return m_guidValue; }

    /// Whether the prize is an amount, such as cash.
    bool IsCurrencyType() const;
    bool IsCardPackType() const;
    bool IsSingleCardType() const { return m_type == PrizeType::Card || m_type == PrizeType::GroupCard; }
    /// The value as the analytics report it.
    std::string GetPrizeValueAsString() const;

private:
    using ReadAmount = int (*)(const std::string& text);
    void SetValue(const std::string& text, int itemCount, ReadAmount readAmount);

    PrizeType m_type = PrizeType::NULL_;
    GUID m_guidValue;
    int m_intValue = 0;
};

}  // namespace gridlane
