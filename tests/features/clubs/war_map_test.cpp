// The rules of the map and of one battle, without a game or a server.
#include "features/clubs/map/battle_access.h"
#include "foundation/guid_json.h"

namespace gridlane {
namespace {

using enum HexSides;

// The number fills the first eight hex digits, so IdOf('a') begins with 00000061. Event numbers
// start at 1000 and can't meet a faction's letter.
GUID IdOf(int number) {
    return GUID(fmt::format("{:08x}-0000-0000-0000-000000000000", number));
}

/// The map is given as rows of owners. A capital letter is a headquarters, a point is a sector without an owner.
class WarMapTest : public testing::Test {
protected:
    WarMapTest() {
        constexpr std::string_view kRows[] = {"Aaab",  //
                                              "c.abB", "Ccc."};
        for (const auto& sector : map.Sectors()) {
            // A row may be shorter than the map is wide. What it lacks counts as a point, as at
            // (4, 0).
            char owner = sector->m_x < std::ssize(kRows[sector->m_y]) ? kRows[sector->m_y][sector->m_x] : '.';
            if (owner != '.') {
                auto event = std::make_shared<ClubEvent>(
                    EventData{.m_eventId = IdOf(1000 + 10 * sector->m_x + sector->m_y), .m_bucketSize = 9});
                // Lowered, so that a headquarters belongs to the same faction as its lower-case
                // sectors.
                event->m_defenderId = IdOf(std::tolower(owner));
                sector->TrySetClubEvent(event, true);
                sector->m_isHQ = std::isupper(owner);
            }
        }
        layer.Refresh(map);
    }
    // The constructor gives events only to sectors with an owner, so x and y must name one of
    // those. The refresh has to follow the change, because WhoMayPlay asks the layer.
    ClubEvent& Attack(int x, int y, char faction) {
        map.GetSector(x, y)->m_clubEvent->m_attackerId = IdOf(faction);
        layer.Refresh(map);
        return *map.GetSector(x, y)->m_clubEvent;
    }
    std::string WhoMayPlay(int x, int y) const {
        // d owns no sector, so it stands for a faction without a border.
        std::string factions = "abcd";
        std::erase_if(factions,
                      [&](char one) { return !layer.IsWarMapSectorPlayable(*map.GetSector(x, y), map, IdOf(one)); });
        return factions;
    }

    ClubsWarMap map{{.width = 5, .height = 3}};
    WarMapRelationshipLayerV1 layer;
};

TEST_F(WarMapTest, BordersFaceTheSectorsOfOtherFactions) {
    auto sides = [&](int x, int y) {
        return layer.GetWarMapSectorRelationshipDetails(*map.GetSector(x, y), map, {}).m_activeSides;
    };
    // Odd rows lie half a sector further right: (0, 1) touches both the SE side of (0, 0) and the
    // SW side of (1, 0). The ownerless (1, 1) makes no border.
    EXPECT_EQ(sides(0, 0), std::vector{SE});
    EXPECT_EQ(sides(1, 0), std::vector{SW});
    EXPECT_EQ(sides(0, 1), (std::vector{NW, NE}));
    EXPECT_EQ(sides(2, 1), (std::vector{SW, NE, E}));
}

TEST_F(WarMapTest, AnAttackCutsOffWhatLiesBehindIt) {
    EXPECT_EQ(WhoMayPlay(2, 1), "bc");
    EXPECT_EQ(WhoMayPlay(3, 1), "a");
    Attack(1, 0, 'c');
    EXPECT_EQ(WhoMayPlay(1, 0), "ac");
    // From a's headquarters the only way to (2, 1) leads through (1, 0). While that is under
    // attack, a can't strike (3, 1) from there.
    EXPECT_EQ(WhoMayPlay(3, 1), "");
    Attack(2, 1, 'b');
    EXPECT_EQ(WhoMayPlay(2, 1), "b") << "its owner can't reach it, and a third faction stays out";
}

TEST_F(WarMapTest, AFullSideIsClosedButTheOtherOneOpen) {
    ClubEvent& battle = Attack(1, 0, 'c');
    battle.UpdatePlayerCount({4, 3});
    // Three counts don't fit two sides. If these zeros replaced 4 and 3, the owner's side wouldn't
    // be full below.
    battle.UpdatePlayerCount({0, 0, 0});
    EXPECT_EQ((BattleAccess{map, layer, IdOf('a')}).To(battle, false), StartMatchResult::FULL);
    EXPECT_EQ((BattleAccess{map, layer, IdOf('a'), battle.Id()}).To(battle, false), StartMatchResult::SUCCESS);
    EXPECT_EQ((BattleAccess{map, layer, IdOf('c'), {}, true}).To(battle, false), StartMatchResult::SUCCESS);
}

TEST_F(WarMapTest, TakesItsSizeFromItsGrid) {
    Json json = map.ToJson();
    json["width"] = 50;
    json["sectors"][1][0]["x"] = 40;
    std::shared_ptr<ClubsWarMap> read = ClubsWarMap::FromJson(json);
    EXPECT_EQ(read->Width(), 5);
    EXPECT_EQ(read->GetSector(1, 0)->m_x, 1);
    EXPECT_FALSE(read->GetSector(5, 0));
    // One list of sectors is now shorter than the others, so the grid is no longer a rectangle.
    json["sectors"][2].erase(0);
    EXPECT_THROW(ClubsWarMap::FromJson(json), FormatError);
}

TEST(ClubHoldingTime, DrainsByTheHighestThresholdReachedInStepsThatAreRoundedUp) {
    ClubEventScoreThresholdWinCondition time({{0, 1000}, {100, 3000}}, 100'000);
    // The time left carries over from lead to lead. -1 reaches no threshold; 40 costs 300 x 34 ms
    // = 10.2 s, and the remaining 89.8 s read as 89. From 100 on, a round costs 30 s, which leaves
    // 59.8 s and then 29.8 s.
    for (auto [lead, left] :
         {std::pair(-1, 100), {40, 89}, {100, 59}, {500, 29}}) {  // 34 and 100 ms in each of 300 steps
        time.Start(lead);
        time.Update(10.01f);
        EXPECT_EQ(time.GetCurrentState(), left) << lead;
    }
    time.Update(10.f);
    EXPECT_TRUE(time.HasSatisfiedCondition());
    EXPECT_EQ(time.GetCurrentState(), 0);
}

}  // namespace
}  // namespace gridlane
