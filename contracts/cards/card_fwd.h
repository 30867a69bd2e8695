// Declares the classes of the card model, for code that only passes cards on.
#pragma once

#include <memory>
#include <vector>

namespace gridlane {

class CardData;
class CardGroupData;
class CardPackData;
class CardRecord;

/// The player's cards are shared and compared by identity.
using CardRecordList = std::vector<std::shared_ptr<CardRecord>>;
/// Cars are rows of a design table and live for the whole run.
using CardDataList = std::vector<const CardData*>;

}  // namespace gridlane
