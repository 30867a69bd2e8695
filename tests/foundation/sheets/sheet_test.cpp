/*
 * Checks the way from the text of a spreadsheet to typed objects. Sheet splits the text into
 * headers and rows, fills up short rows with empty cells and remembers the row numbers of the
 * spreadsheet. ReadRows then makes an object per row and fills it by the COLUMNS of its class.
 * Both refuse bad input with a DataImportException whose message names the sheet and the place,
 * and Refusal turns that message into text to compare.
 */
#include "foundation/sheets/sheet.h"

#include "foundation/data_import_exception.h"
#include "foundation/sheets/read_rows.h"

namespace gridlane {
namespace {

using ::testing::ElementsAre;

/// The message with which something is refused; empty when it isn't.
std::string Refusal(const std::function<void()>& act) {
    // Only a DataImportException counts as a refusal; anything else that is thrown escapes and
    // fails the test.
    try {
        act();
        return "";
    } catch (const DataImportException& refused) {
        return refused.what();
    }
}

TEST(Sheet, ReadsWhatSpreadsheetsWrite) {
    // Carries a byte order mark, which mustn't end up in the first header, a line break and
    // doubled quotes inside a cell, a row without content, a row that is too short, and no line
    // end after the last row.
    Sheet sheet("Cars",
                "\xEF\xBB\xBFModel,Note,Year\r\n"
                "Ahorn,\"big, \"\"old\"\"\nand slow\",1989\r\n"
                ",,\r\n"
                "Buche\r\n"
                "\"\",x,2001");
    EXPECT_THAT(sheet.Headers(), ElementsAre("Model", "Note", "Year"));
    ASSERT_EQ(sheet.NumRows(), 3u);
    EXPECT_THAT(sheet.Row(0), ElementsAre("Ahorn", "big, \"old\"\nand slow", "1989"));
    EXPECT_THAT(sheet.Row(1), ElementsAre("Buche", "", ""));
    EXPECT_THAT(sheet.Row(2), ElementsAre("", "x", "2001"));
    // The headers are row 1, Ahorn is 2 and the dropped empty row is 3, so Buche at index 1 is 4;
    // the line break inside the quotes adds no row.
    EXPECT_EQ(sheet.RowNumber(1), 4) << "rows are counted as in the spreadsheet, empty ones too";

    Sheet moved = std::move(sheet);
    EXPECT_EQ(moved.Row(0)[0], "Ahorn");
    EXPECT_EQ(Sheet("Empty", "").NumRows(), 0u);
}

TEST(Sheet, RefusesWhatIsNoSheet) {
    EXPECT_EQ(Refusal([] { Sheet("Cars", "A,B\n1,\"2"); }), "Cars, row 2: a quote is never closed");
    EXPECT_EQ(Refusal([] { Sheet("Cars", "A,B\n\"1\"2,3"); }), "Cars, row 2: there is text behind a closing quote");
    EXPECT_EQ(Refusal([] { Sheet("Cars", "A,B\n1,2\n1,2,3"); }), "Cars, row 3: more cells than headers");
    EXPECT_THAT(Refusal([] { Sheet::FromFile("/nowhere/Cars.csv"); }), ::testing::HasSubstr("/nowhere/Cars.csv"));
}

class Fruit {
    // Besides fields and a setter that takes the cell, the list has Note, which takes header and
    // cell and so gets the columns that no other entry claims, here Colour and Taste.
    COLUMNS(Fruit, ("Name", name), ("Count", count), ("Weight", weight), ("Ripe", ripe), (notes), ("Kind", SetKind),
            (Note))
public:
    // The defaults differ from zero and false, so that a cell wrongly read as empty text or 0
    // would be noticed.
    std::string name = "fruit";
    int count = 7;
    float weight = 0.5f;
    bool ripe = true;
    std::string kind{};
    std::vector<std::string> notes{};

private:
    void SetKind(std::string_view cell) {
        if (cell == "stone") {
            throw DataImportException("no stones");
        }
        kind = cell;
    }
    void Note(std::string_view header, std::string_view cell) {
        notes.push_back(std::string(header) + "=" + std::string(cell));
    }
};

TEST(ReadRows, FillsFieldsCallsSettersAndHandsOnTheRest) {
    std::vector rows = ReadRows<Fruit>(Sheet("Fruit",
                                             "Colour,Name,Count,Weight,Ripe,Kind,Taste\n"
                                             "green,apple,-3,1.25,FALSE,core,sweet\n"
                                             "red,,,,,,\n"));
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0].name, "apple");
    EXPECT_EQ(rows[0].count, -3);
    EXPECT_EQ(rows[0].weight, 1.25f);
    EXPECT_FALSE(rows[0].ripe);
    EXPECT_EQ(rows[0].kind, "core");
    EXPECT_THAT(rows[0].notes, ElementsAre("Colour=green", "Taste=sweet"));
    EXPECT_EQ(rows[1].name, "fruit") << "an empty cell leaves the field as the row was made";
    EXPECT_EQ(rows[1].count, 7);
    EXPECT_TRUE(rows[1].ripe);
}

TEST(ReadRows, SaysWhereACellWasRefusedAndWhy) {
    auto refusal = [](std::string_view text) { return Refusal([&] { ReadRows<Fruit>(Sheet("Fruit", text)); }); };
    EXPECT_EQ(refusal("Name,Count\napple,1\npear,1.5\n"), "Fruit, row 3, column \"Count\": '1.5' is no whole number");
    EXPECT_EQ(refusal("Weight\nheavy\n"), "Fruit, row 2, column \"Weight\": 'heavy' is no number");
    EXPECT_EQ(refusal("Ripe\nperhaps\n"), "Fruit, row 2, column \"Ripe\": 'perhaps' is no TRUE or FALSE");
    EXPECT_EQ(refusal("Kind\nstone\n"), "Fruit, row 2, column \"Kind\": no stones");
}

}  // namespace
}  // namespace gridlane
