// A query as it is asked of each card: "and" and "or" at the branches, one command for each term at the leaves.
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
    /// Whether it asks cards for top speed or 0-60, which an upgraded card knows only after a test drive.
    virtual bool NeedsTestDrives() const = 0;
};

/// Never changed once it is built. Null stands for a part of a query that can't be read.
using CardFilteringNode = std::unique_ptr<const ICardFilteringValidator>;
/// A tree is its root.
using CardFilteringTree = CardFilteringNode;

/// Asks its children in order, and stops at the first whose answer decides.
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
