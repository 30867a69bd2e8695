/*
 * Pins the text that numbers, enums and patterns turn into, including grouping, padding, rounding
 * and the errors for broken patterns, and sets that apart from RoundToInt, which treats halves
 * differently.
 */
#include "engine/core/format.h"

#include "engine/core/log.h"

namespace engine {
namespace {

TEST(Format, WritesNumbersInTheFixedForm) {
    struct Case {
        FormatValue value;
        std::string_view format;
        std::string_view text;
    };
    // Halves are rounded away from zero by the decimal digits as written: 1.005 gives 1.01, though
    // the nearest double lies slightly below it. A result that rounds to zero loses its minus
    // sign. Precision counts the digits without the sign, so -7 with D3 is -007.
    for (const Case& c : std::vector<Case>{
             {7, "D2", "07"},
             {-7, "D3", "-007"},
             {255, "X8", "000000FF"},
             {-1, "x", "ffffffff"},
             {1234567, "N0", "1,234,567"},
             {999, "n0", "999"},
             {1234.5, "N2", "1,234.50"},
             {0.5, "N0", "1"},
             {-2.5, "F0", "-3"},
             {1.005, "F2", "1.01"},
             {2.675f, "N2", "2.68"},
             {-0.001, "F2", "0.00"},
             {99.995, "F2", "100.00"},
             {0.25, "0.##", "0.25"},
             {3.0, "0.##", "3"},
             {3.14159f, "0.00", "3.14"},
             {1234567, "0,0", "1,234,567"},
             {5, "0,0", "05"},
             {9, "00", "09"},
             {7.5, "00.000", "07.500"},
             {0, "#,##0", "0"},
             {1990.f, "", "1990"},
             {0.1f, "", "0.1"},
             {1e20, "", "1E+20"},
             {int64_t{1} << 40, "", "1099511627776"},
             {true, "", "True"},
             {"text", "D2", "text"},
             {12.5, "0.0 km", "12.5 km"},
         }) {
        EXPECT_EQ(c.value.ToText(c.format), c.text) << c.format;
    }
}

TEST(Format, FillsPatternsAndReportsWhatIsMissing) {
    EXPECT_EQ(Format("{0:D2}:{1:D2}.{0}", 3, 7), "03:07.3");
    // Doubled braces yield one literal brace. A positive width aligns to the right, a negative one
    // to the left.
    EXPECT_EQ(Format("{{{0,4}|{0,-4}}}", 12), "{  12|12  }");
    EXPECT_EQ(Format("{0}", Param(2.5f)), "2.5");
    EXPECT_EQ(Format("{0}", LogLevel::Warning), "Warning");
    // There is a single argument, so index 1 is already out of range.
    for (const char* broken : {"{1}", "{0", "}", "{}", "{x}", "{0:Q}"}) {
        EXPECT_THROW(Format(broken, 1), FormatError) << broken;
    }
}

TEST(Format, RoundsHalvesToEvenUnlessWritten) {
    EXPECT_EQ(RoundToInt(0.5), 0);
    EXPECT_EQ(RoundToInt(1.5), 2);
    // Text formatting makes -3 of this value; here the even neighbour wins.
    EXPECT_EQ(RoundToInt(-2.5), -2);
    // Not a number becomes 0, and values beyond the range stop at its limit, so the conversion to
    // int stays defined.
    EXPECT_EQ(RoundToInt(std::nan("")), 0);
    EXPECT_EQ(RoundToInt(1e20), std::numeric_limits<int>::max());
}

}  // namespace
}  // namespace engine
