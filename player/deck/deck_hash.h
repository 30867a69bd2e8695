// The hash by which the game and the server find out whether they know the same cards, without sending them.
#pragma once

#include "network/records/card_records.h"

namespace gridlane {

using HashRecords = RecordList<CardRecordDeckHashDto>;

/// The game sends this while it has no stored cards.
inline constexpr const char* kNoDeckHash = "null";

/// Sorts the cards into the order in which they are stored and hashed.
void SortByCardRecordId(HashRecords& cards);

/// Appends the text of one card to the text that is hashed. Throws if the record lacks a figure that every card has.
void AppendHashText(std::string& text, const CardRecordDeckHashDto& card, bool withDualLicence);
/// Returns 40 hexadecimal digits. Any thread may call it.
std::string ComputeDeckHash(const HashRecords& sortedCards, bool withDualLicence);

}  // namespace gridlane
