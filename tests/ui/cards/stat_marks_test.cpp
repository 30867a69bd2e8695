/*
 * Checks the marks that tell a player which cards of the hand matter in a race. The fixture picks
 * races from the design data by what they ask for, or builds them from given surfaces, and Marks
 * turns the answer for the five slots into a short text. Playing a card changes the marks of the
 * others, so the tests compare the texts before and after. IsAheadIn, which compares two cards
 * directly, has a test of its own.
 */
#include "ui/cards/faces/stat_marks.h"

#include "match/engine/hand.h"
#include "tests/match/made_races.h"

namespace gridlane {
namespace {

// All tests share the hand dealt in the constructor, and the expected texts are read by slot: a
// change of its cars or their order changes all of them.
class StatMarksTest : public RaceTest {
protected:
    // Finds a race that clearly asks for a figure or clearly doesn't. A hint of 0.35 or more
    // counts as asking; for the opposite, no hint may reach 0.267. A race with 0.3 falls in
    // between and is chosen for neither.
    static std::shared_ptr<ChallengeData> RaceThatAsksFor(HintType stat, bool asks = true) {
        for (const auto& race : DesignTable<ChallengeList>()->Challenges()) {
            bool hasHint = std::ranges::any_of(race->GetStatHints(), [&](const ChallengeData::StatHint& hint) {
                return hint.m_hintType == stat && hint.m_hintValue >= (asks ? 0.35f : 0.267f);
            });
            if (hasHint == asks) {
                return race;
            }
        }
        throw std::invalid_argument("There is no such race");
    }
    static std::shared_ptr<ChallengeData> RaceOn(std::vector<SurfaceType> surfaces) {
        const auto& races = DesignTable<ChallengeList>()->Challenges();
        // The race is a copy, so that changing its surfaces leaves the shared design data alone.
        // The list has to contain a race with this number of surfaces.
        auto race = std::make_shared<ChallengeData>(
            **std::ranges::find(races, static_cast<int>(surfaces.size()), &ChallengeData::NumSurfaces));
        for (size_t i = 0; i < surfaces.size(); ++i) {
            race->SetSurface(static_cast<int>(i), surfaces[i]);
        }
        return race;
    }
    static std::shared_ptr<CardRecord> Own(std::string_view model, int year) {
        return Card(Stock(model, year)->CardData());
    }

    /// For each slot "-", "i" (important) or "B" (best).
    std::string Marks(HintType stat, const ChallengeData& race) const {
        std::string marks;
        for (int slot = 0; slot < Hand::k_maxHandSize; ++slot) {
            // The value of the mark is the index into the text, so the letters have to follow the
            // order of StatMark.
            marks += "-iB"[static_cast<int>(MarkOfStat(stat, race, hand.GetCardRecord(slot).get(), &hand))];
        }
        return marks;
    }

    // Slots 1 and 3 hold the same car on purpose: that makes the ties.
    StatMarksTest() {
        hand.SetCards({Own("Pappel", 1977), Own("Folgorante Circuit", 2012), Own("Moorman", 2014),
                       Own("Folgorante Circuit", 2012), Own("Siskin", 1954)});
    }
    Hand hand;
};

TEST_F(StatMarksTest, TheFirstOfEqualUnplayedCardsIsTheBest) {
    for (HintType stat : {HintType::TopSpeed, HintType::Zeroto60, HintType::Handling}) {
        SCOPED_TRACE(ToText(stat));
        // The round before has played slot 1 of the same hand, so that is undone first.
        hand.ResetHasBeenPlayed();
        EXPECT_EQ(Marks(stat, *RaceThatAsksFor(stat, false)), "-----");
        EXPECT_EQ(Marks(stat, *RaceThatAsksFor(stat)), "iBiii");
        hand.PlayCard(hand.GetCardRecord(1), 0);
        // Slot 1 is out of the running, so the mark passes to its equal in slot 3.
        EXPECT_EQ(Marks(stat, *RaceThatAsksFor(stat)), "iiiBi");
        // Without a card and a hand to compare with, the mark is Best.
        EXPECT_EQ(MarkOfStat(stat, *RaceThatAsksFor(stat), nullptr, nullptr), StatMark::Best);
    }
}

// Equal cards are not ahead of each other. Without a race all three figures count; with one, only
// a figure that it asks for.
TEST_F(StatMarksTest, ADuelIsWonOnlyInFiguresThatCount) {
    std::shared_ptr<CardRecord> fast = Own("Folgorante Circuit", 2012);
    // It has no time to 60, and the lack of one must not pass for a quick one.
    std::shared_ptr<CardRecord> slow = Own("Toupie", 1949);  // never reaches 60 mph
    for (HintType stat : {HintType::TopSpeed, HintType::Zeroto60, HintType::Handling}) {
        SCOPED_TRACE(ToText(stat));
        EXPECT_TRUE(IsAheadIn(stat, *fast, *slow, nullptr));
        EXPECT_FALSE(IsAheadIn(stat, *slow, *fast, nullptr));
        EXPECT_FALSE(IsAheadIn(stat, *fast, *fast, nullptr));
        EXPECT_TRUE(IsAheadIn(stat, *fast, *slow, RaceThatAsksFor(stat).get()));
        EXPECT_FALSE(IsAheadIn(stat, *fast, *slow, RaceThatAsksFor(stat, false).get()));
    }
}

// First slot 2 alone has the best drive. Once it is played, slots 1, 3 and 4 share the next best,
// ahead of slot 0. When slot 0 is played too, the three left are equal and none stands out.
TEST_F(StatMarksTest, ADriveIsBestOnlyWhileOthersLackIt) {
    std::shared_ptr<ChallengeData> race = RaceThatAsksFor(HintType::DriveTraction);
    EXPECT_EQ(Marks(HintType::DriveTraction, *race), "iiBii");
    hand.PlayCard(hand.GetCardRecord(2), 0);
    EXPECT_EQ(Marks(HintType::DriveTraction, *race), "iBiBB");
    hand.PlayCard(hand.GetCardRecord(0), 1);
    EXPECT_EQ(Marks(HintType::DriveTraction, *race), "iiiii");
}

TEST_F(StatMarksTest, LightAndHighCarsShineWhereWeightAndClearanceDecide) {
    EXPECT_EQ(Marks(HintType::Mass, *RaceThatAsksFor(HintType::Mass)), "iiiiB");
    auto bumps = RaceThatAsksFor(HintType::RideHeight);
    ASSERT_TRUE(bumps->m_hasSpeedBumps);
    // Over speed bumps slots 0 and 2 both have enough clearance. Without them, on the copy below,
    // more is better and slot 2 alone is best.
    EXPECT_EQ(Marks(HintType::RideHeight, *bumps), "BiBii") << "a middling clearance will do";
    EXPECT_EQ(Marks(HintType::Handling, *bumps), "-----");
    // The copy differs in the speed bumps alone, so the changed marks can have no other cause.
    auto rocks = std::make_shared<ChallengeData>(*bumps);
    rocks->m_hasSpeedBumps = false;
    EXPECT_EQ(Marks(HintType::RideHeight, *rocks), "iiBii");
}

TEST_F(StatMarksTest, TyresCountOffDryAsphaltWhereTheyGripAtAll) {
    using enum SurfaceType;
    EXPECT_EQ(Marks(HintType::Tyres, *RaceOn({AsphaltDry})), "-----");
    EXPECT_EQ(Marks(HintType::Tyres, *RaceOn({AsphaltWet})), "Biiii");
    // One surface other than dry asphalt is enough to make tyres count.
    EXPECT_EQ(Marks(HintType::Tyres, *RaceOn({AsphaltDry, Gravel})), "iiBii");
    // The cars in slots 1 and 3 get no mark at all on snow, not even the one for important.
    EXPECT_EQ(Marks(HintType::Tyres, *RaceOn({Snow})), "i-B-i");
    hand.PlayCard(hand.GetCardRecord(0), 0);
    EXPECT_EQ(Marks(HintType::Tyres, *RaceOn({Snow})), "i-i-i") << "the first slot is what tyres are compared with";
}

}  // namespace
}  // namespace gridlane
