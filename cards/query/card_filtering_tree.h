// A query in the form in which it tests cards: branches are "and" and "or", and each leaf tests one term.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "contracts/cards/card_fwd.h"

namespace gridlane {

class ICardFilteringValidator {
public:
    virtual ~ICardFilteringValidator() = default;

    virtual bool IsCardDataValid(const CardData& car) const = 0;
    virtual bool IsCardRecordValid(const CardRecord& card) const = 0;
    /// Whether it needs a card's top speed or 0-60 time. For an upgraded card these take a test drive.
    virtual bool NeedsTestDrives() const = 0;
};

/// A node never changes once it is built. Null stands for a part of a query that can't be read.
using CardFilteringNode = std::unique_ptr<const ICardFilteringValidator>;
/// A tree is held by its root.
using CardFilteringTree = CardFilteringNode;

/// Asks its children in order, and stops at the first answer that decides the result.
template <bool kDecidingAnswer>
class CardFilteringNodeOperation final : public ICardFilteringValidator {
public:
    explicit CardFilteringNodeOperation(std::vector<CardFilteringNode> children) : m_children(std::move(children)) {}

    bool IsCardDataValid(const CardData& car) const override {
        return Ask([&](const CardFilteringNode& child) { return child->IsCardDataValid(car); });
    }
    bool IsCardRecordValid(const CardRecord& card) const override {
        return Ask([&](const CardFilteringNode& child) { return child->IsCardRecordValid(card); });
    }
    bool NeedsTestDrives() const override {
        return std::ranges::any_of(m_children, &ICardFilteringValidator::NeedsTestDrives);
    }

private:
    bool Ask(const auto& question) const {
        return kDecidingAnswer ? std::ranges::any_of(m_children, question) : std::ranges::all_of(m_children, question);
    }

    std::vector<CardFilteringNode> m_children;
};

using CardFilteringNodeOperationAND = CardFilteringNodeOperation<false>;
using CardFilteringNodeOperationOR = CardFilteringNodeOperation<true>;

}  // namespace gridlane
