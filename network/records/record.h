// The base and the member types of all records that come in the server's answers.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "contracts/network/record_list.h"
#include "engine/core/members.h"
#include "engine/core/object.h"

namespace gridlane {

class RecordFormatter;

/// The root of all records. Whoever keeps a record shares it, and events carry it as it is. A nested record may always
/// be missing, also inside a list: the server sends null for it, or it couldn't be read.
///
/// What may be missing is a std::optional; a plain number or bool that an answer leaves out stays 0 or false. Where the
/// game relies on an optional number it asks for value(), which throws when there is none. Dates and identifiers are
/// texts as the server sent them, enumerations are numbers: the game's own objects convert them.
struct Record : Object {
    virtual const RecordFormatter& Formatter() const = 0;
    /// Whether everything is there without which the record would mislead. A record that isn't complete counts as
    /// unreadable.
    virtual bool IsComplete() const { return true; }
};

/// An optional text that reads as an empty one when it is missing: `GUID(*card->cardId)`.
class OptionalText : public std::optional<std::string> {
public:
    using optional::optional;
    using optional::operator=;

    const std::string& operator*() const {
        static const std::string kEmpty;
        return has_value() ? value() : kEmpty;
    }
    const std::string* operator->() const { return &**this; }
};

/// An optional list that reads as an empty one when it is missing: `for (const auto& card : *answer->playerCards)`.
/// Copies share their items. The pointer has no type, which saves the compiler work for each kind of list.
template <class T>
class OptionalList {
public:
    using Items = std::vector<T>;

    OptionalList() = default;
    OptionalList(std::nullptr_t) {}
    OptionalList(Items items) : m_items(std::make_shared<Items>(std::move(items))) {}

    explicit operator bool() const { return m_items != nullptr; }
    const Items& operator*() const {
        static const Items kEmpty;
        return m_items ? *static_cast<const Items*>(m_items.get()) : kEmpty;
    }
    const Items* operator->() const { return &**this; }

    /// The items, to be changed. Other copies of the list keep theirs as they are.
    Items& Edit() {
        if (m_items.use_count() != 1) {
            m_items = std::make_shared<Items>(**this);
        }
        return *static_cast<Items*>(m_items.get());
    }
    /// Makes a new list, to be filled.
    Items& emplace() {
        auto items = std::make_shared<Items>();
        m_items = items;
        return *items;
    }

private:
    std::shared_ptr<void> m_items;
};

template <class T>
using OptionalRecords = OptionalList<std::shared_ptr<T>>;

}  // namespace gridlane

/// The member table of a record, last in the struct: RECORD(EventPrizeDto, PrizeDto, cardRecordIds). Each member's key
/// in an answer is its name, also where that is misspelt. Records are written in the order of the table, own members
/// first, then those of the base. Each record must also be listed in a source file of network/formatters.
#define RECORD(Type, BaseType, ...)                    \
    using BaseRecord = BaseType;                       \
    static const RecordFormatter& StaticFormatter();   \
    const RecordFormatter& Formatter() const override; \
    MEMBERS(Type __VA_OPT__(, ) __VA_ARGS__)
