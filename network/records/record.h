// The words that all records of the server's answers are written in.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/members.h"
#include "engine/core/object.h"

namespace gridlane {

/// Root of all records. Keepers share them, events carry them as they are. A nested record may always be missing, also
/// inside a list: the server sends null for it, or it couldn't be read.
///
/// What may be missing is a std::optional; a plain number or bool that an answer leaves out stays 0 or false. Where the
/// game relies on an optional number it asks for value(), which throws when there is none. Dates and identifiers are
/// texts as the server sent them, enumerations are numbers: the game's own objects convert them.
struct Record : Object {};

/// An optional text or list that reads as an empty one when it is missing: `for (auto& card : *answer->playerCards)`.
template <class T>
class OptionalOrEmpty : public std::optional<T> {
public:
    using std::optional<T>::optional;
    using std::optional<T>::operator=;

    const T& operator*() const {
        static const T kEmpty{};
        return this->has_value() ? this->value() : kEmpty;
    }
    const T* operator->() const { return &**this; }
};

using OptionalText = OptionalOrEmpty<std::string>;
template <class T>
using OptionalList = OptionalOrEmpty<std::vector<T>>;

template <class T>
using RecordList = std::vector<std::shared_ptr<T>>;
template <class T>
using OptionalRecords = OptionalOrEmpty<RecordList<T>>;

}  // namespace gridlane

/// The member table of a record, last in the struct: RECORD(EventPrizeDto, PrizeDto, cardRecordIds). Each member's key
/// in an answer is its name, also where that is misspelt. Records are written in the order of the table, own members
/// first, then those of the base.
#define RECORD(Type, BaseType, ...) \
    using BaseRecord = BaseType;    \
    MEMBERS(Type __VA_OPT__(, ) __VA_ARGS__)
