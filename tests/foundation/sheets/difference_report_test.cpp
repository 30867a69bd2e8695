/*
 * Pins down the exact wording in which differences between two objects or two tables are reported.
 * The tests of single objects go through Differences, which hands over a string that already holds
 * text, so an exact match also shows that the old text is dropped. The test of tables compares
 * rows by their position and listens to the log as well, because a property that can't be read is
 * reported there and not in the result.
 */
#include "tools/data_import/difference_report.h"

#include "foundation/sheets/columns.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

struct Stage {
    std::vector<int> m_costs;
    int m_gate = 0;
    MEMBERS(Stage, m_costs, m_gate)
};
struct Owner {
    std::string m_name;
    MEMBERS(Owner, m_name)
};
class Garage {
    // A quoted text before a member is its title in the report, so m_rating appears as HAND
    // RATING; a member without one goes by its own name without the prefix, as TYRENAME does.
    // m_unlisted is missing here, and a change of it must go unreported.
    COLUMNS(Garage, ("Hand Rating", m_rating), (m_tyreName), (m_stages), (m_sizes), (m_owner), ("Drive", SetDrive))
public:
    int m_rating = 0;
    std::string m_tyreName{};
    std::vector<Stage> m_stages{};
    std::array<float, 2> m_sizes{};
    Owner m_owner{};
    int m_unlisted = 0;
    void SetDrive(std::string_view) {}
};

std::string Differences(const Garage& before, const Garage& now, bool deep = false) {
    std::string lines = "left from before";
    CompareObjectFields(before, now, "Old Mill:", lines, deep);
    return lines;
}

TEST(CompareObjectFields, NamesMembersByColumnOrByName) {
    Garage before, now;
    now.m_unlisted = 5;
    EXPECT_EQ(Differences(before, now), "");
    now.m_rating = 12;
    now.m_tyreName = "Slicks";
    EXPECT_EQ(Differences(before, now),
              "Old Mill: HAND RATING 0 -> 12\n"
              "Old Mill: TYRENAME Empty string -> Slicks\n");
}

TEST(CompareObjectFields, LooksIntoListsAndTheirRecords) {
    Garage before, now;
    // Elements are compared up to the end of the shorter list: the third stage and the cost of 100
    // show up in the counts alone.
    before.m_stages = {{{50, 75, 100}, 300}, {{150}, 750}, {}};
    now.m_stages = {{{50, 80}, 300}, {{150}, 800}};
    now.m_sizes[1] = 2.5f;
    EXPECT_EQ(Differences(before, now),
              "Old Mill: STAGES 3 elements -> 2 elements\n"
              "Old Mill: STAGES[0]+COSTS 3 elements -> 2 elements\n"
              "Old Mill: STAGES[0]+COSTS[1] 75 -> 80\n"
              "Old Mill: STAGES[1]+GATE 750 -> 800\n"
              "Old Mill: SIZES[1] 0 -> 2.5\n");
}

TEST(CompareObjectFields, ComparesNestedRecordsWhenAsked) {
    Garage before, now;
    now.m_owner.m_name = "Ada";
    EXPECT_EQ(Differences(before, now), "");
    EXPECT_EQ(Differences(before, now, true),
              "Old Mill: OWNER Diff: \n"
              "Old Mill: NAME Empty string -> Ada\n");
}

struct Fruit {
    std::string name;
    int count = 0;
    // Throws for an odd count, as for the plum with 3: its row then lists the count without Half,
    // and the log gets one line.
    int Half() const { return count % 2 ? throw std::runtime_error("odd") : count / 2; }
    MEMBERS(Fruit, name, count, Half)
};

TEST(CompareProperties, ListsWhatDiffersRowByRow) {
    std::vector<Fruit> before{{"apple", 2}, {"pear", 4}, {"plum", 6}};
    std::vector<Fruit> now{{"apple", 2}, {"peach", 8}, {"plum", 3}};
    HeardLog log;
    EXPECT_EQ(ComparePropertiesArray<Fruit>(before, now, "name"),
              "peach: name: pear => peach, count: 4 => 8, Half: 2 => 4\n"
              "plum: count: 6 => 3");
    // With an empty title property, rows are called by their number from 1, so index 1 is ROW 2.
    EXPECT_EQ(ComparePropertiesArray<Fruit>(before, std::span(now).first(2), ""),
              "ROW 2: name: pear => peach, count: 4 => 8, Half: 2 => 4");
    EXPECT_THAT(log.Lines(), ::testing::ElementsAre("Error when comparing field! odd"));
    EXPECT_EQ(ComparePropertiesArray<Fruit>(before, std::span(now).first(2), "colour").substr(0, 6), ": name")
        << "a title that is no property prints as nothing";
    EXPECT_EQ(PropertiesToString(before[0]), "name = apple\ncount = 2\nHalf = 1\n");
}

}  // namespace
}  // namespace gridlane
