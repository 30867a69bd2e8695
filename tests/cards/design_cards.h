// Tests of cards work with the cars and prices of the game itself, on a clock that only the test moves.
#pragma once

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/filters/card_group.h"
#include "engine/program/clock.h"
#include "foundation/sheets/design_sheets.h"
#include "foundation/sheets/design_table.h"
#include "network/records/card_records.h"
#include "platform/time/time_utils.h"
#include "tests/support/heard_log.h"

namespace gridlane {

class DesignCardsTest : public testing::Test {
protected:
    static inline const DateTime kNow = DateTime::Of(2030, 6, 1, 12);

    static void SetUpTestSuite() { LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets"); }
    DesignCardsTest() { Clock::StopAt(kNow); }
    ~DesignCardsTest() override { Clock::RunFreely(); }

    static std::string After(double seconds) {
        return TimeUtils::BuildJavaScriptTimeString(kNow + TimeSpan::FromSeconds(seconds));
    }
    static const CardData& Car(int tier, size_t index = 0) {
        return *DesignTable<CardList>()->GetNormalCardsForTier(tier).at(index);
    }
    static const CardGroupData& Group(std::string_view name) {
        return *std::ranges::find(DesignTable<CardGroupList>()->CardGroups(), name, &CardGroupData::Name);
    }
    /// A kept card without upgrades.
    static CardRecordDto Kept(const CardData& car) {
        CardRecordDto record;
        record.cardRecordId = GUID::Generate().ToString();
        record.cardId = car.Guid().ToString();
        record.state = static_cast<int>(CardServerState::kKept);
        record.dateStateChanged = record.dateTimeAdded = After(-86400);
        record.racesTilService = car.ServiceInterval();
        return record;
    }
    /// A card with these upgrades. The numbers are as a card shows them: "3.3".
    static std::shared_ptr<CardRecord> Card(const CardData& car, UpgradeData engine = {}, UpgradeData weight = {},
                                            UpgradeData chassis = {}) {
        auto card = std::make_shared<CardRecord>(Kept(car));
        card->ApplyUpgradesForBatchResolve({engine, weight, chassis, UpgradeData()});
        card->RecalculateSaleValuePostUpgrade();
        return card;
    }
};

}  // namespace gridlane
