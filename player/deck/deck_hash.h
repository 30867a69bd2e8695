// The hash by which game and server tell whether they know the same cards, without sending them.
#pragma once

#include "network/records/card_records.h"

namespace gridlane {

using HashRecords = RecordList<CardRecordDeckHashDto>;

/// What the game sends while it remembers no cards.
inline constexpr const char* kNoDeckHash = "null";

/// Into the order in which cards are stored and hashed.
void SortByCardRecordId(HashRecords& cards);

/// What one card adds to the hashed text. Throws for a record that lacks a figure which every card has.
void AppendHashText(std::string& text, const CardRecordDeckHashDto& card, bool withDualLicence);
/// 40 hexadecimal digits. Any thread.
std::string ComputeDeckHash(const HashRecords& sortedCards, bool withDualLicence);

}  // namespace gridlane
