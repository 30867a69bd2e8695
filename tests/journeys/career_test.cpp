// The beginning of the long journey; "play career 30" in gridlane-play goes on for a month.
#include "tools/play/career/career.h"

#include "tests/support/journey_test.h"

namespace gridlane {
namespace {

TEST_F(JourneyTest, TwoDaysOfACareerLeadThroughEveryMode) {
    Career career(*this, Seed());
    career.PlayDay();
    const Diary::Day& day = career.PlayDay();

    const Diary& diary = career.GetDiary();
    for (const EnumType::Entry& mode : TypeOf<MatchMode>().Entries()) {
        EXPECT_GT(diary.MatchesIn(static_cast<MatchMode>(mode.value)), 0) << mode.name;
    }
    EXPECT_GT(day.hurdles, 10) << "the first boss is beaten";
    EXPECT_LE(diary.CampaignMatchesToReach(120), 15);
    EXPECT_LE(diary.CampaignMatchesToReach(150), 45);
}

}  // namespace
}  // namespace gridlane
