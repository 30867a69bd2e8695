/*
 * Checks how queries are put into words, once as a single line and once as rows of a group and its
 * value. Both are made from the same query text and follow the current language, so the tests
 * switch the language first and then ask. The first test compares exact words in English and
 * German, and the second sends many keywords and values through the rows to find one that lacks a
 * text. The language is shared by the whole program, so the fixture sets it back at the end.
 */
#include "cards/query/card_filtering_manager.h"
#include "cards/query/filter_group_tree_node.h"
#include "cards/tables/card_tags_list.h"
#include "platform/languages/language.h"
#include "tests/cards/design_cards.h"

namespace gridlane {
namespace {

using ::testing::ContainsRegex;
using ::testing::Not;

class QueryDescriptionTest : public DesignCardsTest {
protected:
    // The destructor also runs when a failed ASSERT ends a test early, so later tests don't start
    // in German.
    ~QueryDescriptionTest() override { Language::SwitchLanguage(LanguageCode::EN); }

    // Joins the rows in their order into one string, such as [Year: 1990-1999][Country: Japan], so
    // that a test can compare them at once. Without rows it is empty.
    std::string Rows(const std::string& query) {
        std::string rows;
        for (const FilterGroupNodeData& row : queries.GetLocalisedFilterGroups(query)->Rows()) {
            rows += fmt::format("[{}: {}]", row.FilterGroupType, row.FilterGroupValue);
        }
        return rows;
    }

    CardFilteringManager queries;
};

TEST_F(QueryDescriptionTest, RulesReadLikeRulesInBothLanguages) {
    // The line is what GetLocalisedTokenString() gives, and the rows are what Rows() gives for the
    // same query.
    struct Words {
        const char* line;
        const char* rows;
    };
    struct Rule {
        const char* query;
        Words english;
        Words german;
    };
    // Choices of one category in a group are listed with commas, and brackets stay only round a
    // group with several choices. That is why a bracketed drive term appears without them. Where
    // and binds the second of two fuels to the seats, the or is written out and each fuel gets its
    // own row. A fuse level reads as 2+ because the filter means at least that level.
    const Rule rules[] = {
        {R"(("tier"="1"|"tier"="2")&("drivetype"="FourWD"))",
         {"(Common, Uncommon) & Four-wheel drive", "[Rarity: Common, Uncommon][Drive: Four-wheel drive]"},
         {"(Gewöhnlich, Ungewöhnlich) & Allradantrieb",
          "[Seltenheit: Gewöhnlich, Ungewöhnlich][Antrieb: Allradantrieb]"}},
        {R"("year"="1990-1999"&"country"="Japan")",
         {"Year 1990-1999 & Japan", "[Year: 1990-1999][Country: Japan]"},
         {"Baujahr 1990-1999 & Japan", "[Baujahr: 1990-1999][Land: Japan]"}},
        {R"(("rq"<="45")&("topspeed">="120"))",
         {"RQ ≤ 45 & Top speed ≥ 120", "[RQ: ≤ 45][Top speed: ≥ 120]"},
         {"RQ ≤ 45 & Spitze ≥ 120", "[RQ: ≤ 45][Spitze: ≥ 120]"}},
        {R"("tier"<="3")",
         {"Rarity ≤ Rare", "[Rarity: Rarity ≤ Rare]"},
         {"Seltenheit ≤ Selten", "[Seltenheit: Seltenheit ≤ Selten]"}},
        {R"("zeroto60time"<"4")", {"0-60 mph < 4s", "[0-60 mph: < 4s]"}, {"0-60 mph < 4s", "[0-60 mph: < 4s]"}},
        {R"("fuse"="2")", {"Fuse level 2+", "[Fuse level: 2+]"}, {"Fusionsstufe 2+", "[Fusionsstufe: 2+]"}},
        {R"("tyretype"="All-Surface"|"tyretype"="slicks"|"tyretype"="Offroad")",
         {"All-surface tyres, Slicks, Off-road tyres", "[Tyres: All-surface tyres, Slicks, Off-road tyres]"},
         {"Allroundreifen, Slicks, Offroadreifen", "[Reifen: Allroundreifen, Slicks, Offroadreifen]"}},
        {R"("tags"="0x40"&"isprizecar"="false")",
         {"Mud and Dust & No prize cars", "[Theme: Mud and Dust][Prize car: No prize cars]"},
         {"Schlamm und Staub & Keine Preisautos", "[Thema: Schlamm und Staub][Preisauto: Keine Preisautos]"}},
        {R"("manufacturerguid"="03169a3e-0efd-5cce-a3f3-02a763bfe837"&"isopentopbody"="true")",
         {"Pellworth & Open top", "[Maker: Pellworth][Open top: Open top]"},
         {"Pellworth & Offenes Verdeck", "[Hersteller: Pellworth][Offenes Verdeck: Offenes Verdeck]"}},
        {R"("model"="c111465e-f6fe-5d2c-b161-829afefbda3a")",
         {"Pellworth Dabchick (1961)", "[Model: Pellworth Dabchick (1961)]"},
         {"Pellworth Dabchick (1961)", "[Modell: Pellworth Dabchick (1961)]"}},
        {R"("fuel"="Electric"|"fuel"="Hybrid"&"seats">"4")",
         {"Electric | Hybrid & Seats > 4", "[Fuel: Electric][Fuel: Hybrid][Seats: > 4]"},
         {"Elektro | Hybrid & Sitze > 4", "[Kraftstoff: Elektro][Kraftstoff: Hybrid][Sitze: > 4]"}},
        {R"("type"="Standard"&"bodystyle"="SUV,Van")", {" & SUV", "[Body: SUV]"}, {" & SUV", "[Karosserie: SUV]"}},
    };
    for (LanguageCode language : {LanguageCode::EN, LanguageCode::DE}) {
        // Going on in the wrong language would make each rule fail, so the test stops here.
        ASSERT_TRUE(Language::SwitchLanguage(language));
        for (const Rule& rule : rules) {
            const Words& words = language == LanguageCode::EN ? rule.english : rule.german;
            EXPECT_EQ(queries.GetLocalisedTokenString(rule.query), words.line);
            EXPECT_EQ(Rows(rule.query), words.rows);
        }
    }
}

TEST_F(QueryDescriptionTest, NoValueShowsAsAKey) {
    // Pairs of a keyword and a value, gathered first so that the same list runs in both languages.
    std::vector<std::pair<std::string, std::string>> terms;
    // Both body style keywords draw on one enumeration, yet each is asked separately because a
    // description depends on the keyword too.
    const std::pair<const char*, const EnumType*> enumerations[] = {
        {"country", &TypeOf<CountryType>()},
        {"drivetype", &TypeOf<DriveType>()},
        {"engineposition", &TypeOf<EnginePositionType>()},
        {"bodystyle", &TypeOf<BodyStyleType>()},
        {"secondarybodystyle", &TypeOf<BodyStyleType>()},
        {"fuel", &TypeOf<FuelType>()},
        {"groundclearancetype", &TypeOf<GroundClearanceType>()}};
    for (const auto& [keyword, type] : enumerations) {
        for (const EnumType::Entry& entry : type->Entries()) {
            // A query may give an enumeration value by name or by number, so both forms need a
            // text.
            terms.insert(terms.end(), {{keyword, entry.name}, {keyword, std::to_string(entry.value)}});
        }
    }
    for (const CardData* car : DesignTable<CardList>()->AllCards()) {
        // Tyre types are plain text and have no enumeration to walk through, so the values come
        // from the cars. Repeated pairs only cost time.
        terms.insert(terms.end(), {{"tyretype", car->TyreType()}, {"tier", std::to_string(car->Tier())}});
    }
    for (const CardTagsData& tag : DesignTable<CardTagsList>()->CardTagsDatas()) {
        // The table keeps the bit as text without a prefix, and the prefix makes the query read it
        // as hexadecimal.
        terms.emplace_back("tags", "0x" + tag.BitValue());
    }
    // The last three are measures rather than yes or no questions; 0 and 1 are just numbers to
    // them.
    for (const char* keyword :
         {"isprizecar", "isopentopbody", "isupgraded", "isfullyupgraded", "islocked", "isfusing", "canbeupgraded",
          "canbefused", "canberetuned", "fusecompleted", "mass", "height", "handling"}) {
        terms.insert(terms.end(), {{keyword, "0"}, {keyword, "1"}});
    }
    for (LanguageCode language : {LanguageCode::EN, LanguageCode::DE}) {
        ASSERT_TRUE(Language::SwitchLanguage(language));
        for (const auto& [keyword, value] : terms) {
            std::string rows = Rows(fmt::format(R"("{}"="{}")", keyword, value));
            // The pattern finds an underscore, the mark of a key shown in place of its text, or an
            // empty string, so a value that yields no row fails as well.
            EXPECT_THAT(rows, Not(ContainsRegex("_|^$"))) << keyword << " " << value;
        }
    }
}

}  // namespace
}  // namespace gridlane
