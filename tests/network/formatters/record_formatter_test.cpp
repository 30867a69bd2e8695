/*
 * Tests how ReadRecord turns JSON text into records and how WriteRecord turns them back. Outcome
 * reduces a read to one string, which is the record written again, "none" or the message of the
 * error, so a table of texts and strings can state many rules. Heard collects the log where a
 * broken part reads as none instead of throwing. Filler builds records with nested content, and
 * the last test sends a large one to text and back.
 */
#include "network/formatters/record_formatter.h"

#include "network/formatters/boot_sync_members.h"
#include "network/records/event_records.h"
#include "network/records/inventory_records.h"
#include "network/records/prize_records.h"
#include "network/records/saved_records.h"
#include "platform/feature_sets/feature_set_manager.h"

namespace gridlane {
namespace {

/// Reads a text and writes the record again. Returns "none" if there is no record, or the message of the error.
template <class T>
std::string Outcome(std::string_view text) {
    try {
        auto record = ReadRecord<T>(text);
        return record ? WriteRecord(*record) : "none";
    } catch (const RecordError& error) {
        return error.what();
    }
}

// Keys are compared as they are spelled: an escaped letter, another case or a longer name makes an
// unknown key, which is skipped together with its whole value. Of two equal keys the last one
// counts, and absent members keep their defaults.
TEST(RecordFormatter, ReadsStrictly) {
    struct Case {
        std::string text;
        std::string outcome;
    };
    // Errors count bytes from 0 and name the key that was read last, if there was one. In
    // {"value":5.0} the colon is byte 8, so the refused number begins at byte 9. In the nesting
    // case the first bracket is byte 5, so byte 204 is the 200th bracket: the reader gives up
    // there, however many follow.
    const Case kCases[] = {
        {R"({"name":"gold","value":5})", R"({"name":"gold","value":5})"},
        {" {\t\"value\" : -5 ,\r\n \"name\" : null } ", R"({"name":null,"value":-5})"},
        {"{}", R"({"name":null,"value":0})"},
        {"null", "none"},
        // keys
        {R"({"name":"a","value":1,"name":"b"})", R"({"name":"b","value":1})"},
        {R"({"n\u0061me":"a","Name":"b","nam":"c","names":"d"})", R"({"name":null,"value":0})"},
        {R"({"x":{"deep":[1.5e3,{"a":"]}\""},[],{},true]},"value":5})", R"({"name":null,"value":5})"},
        // values
        {R"({"name":"\u00e9\ud83d\ude97\/\"\\\n\u0001"})", R"({"name":"é🚗/\"\\\u000a\u0001","value":0})"},
        {"{\"name\":\"a\xFFz\\ud83d\"}", "{\"name\":\"a\uFFFDz\uFFFD\",\"value\":0}"},
        {R"({"value":5.0})", "a whole number of 32 bits expected at byte 9, after the key 'value'"},
        {R"({"value":1e3})", "a whole number of 32 bits expected at byte 9, after the key 'value'"},
        {R"({"value":"5"})", "a whole number of 32 bits expected at byte 9, after the key 'value'"},
        {R"({"value":null})", "a whole number of 32 bits expected at byte 9, after the key 'value'"},
        {R"({"value":2147483648})", "a whole number of 32 bits expected at byte 9, after the key 'value'"},
        {R"({"name":5})", "a text expected at byte 8, after the key 'name'"},
        {R"({"name":"\q"})", "an escape sequence expected at byte 11, after the key 'name'"},
        // structure
        {R"({"value":5,})", "a key expected at byte 11, after the key 'value'"},
        {R"({"value":5 "name":"a"})", "a comma or a closing brace expected at byte 11, after the key 'value'"},
        {R"({"value" 5})", "a colon expected at byte 9, after the key 'value'"},
        {R"({"x":[1,]})", "a value expected at byte 8, after the key 'x'"},
        {R"({"x":[1})", "a comma or a closing bracket expected at byte 7, after the key 'x'"},
        {R"({"x":nul})", "null expected at byte 5, after the key 'x'"},
        {R"({"name":"a)", "the end of a text expected at byte 10, after the key 'name'"},
        {R"({"name":"a\)", "the end of a text expected at byte 11, after the key 'name'"},
        {R"({"value":5} 5)", "the end expected at byte 12, after the key 'value'"},
        {"[]", "an object expected at byte 0"},
        {"", "an object expected at byte 0"},
        {R"({"x":)" + std::string(100'000, '['), "less nesting expected at byte 204, after the key 'x'"},
    };
    for (const Case& c : kCases) {
        // The nesting case is 100,005 bytes long, so a failure quotes just the beginning of the
        // text.
        EXPECT_EQ(Outcome<CurrencyDto>(c.text), c.outcome) << c.text.substr(0, 100);
    }
}

/// Collects what is logged while it lives.
class Heard {
public:
    // The lambda keeps this, so the object must stay where it was made. lines is declared before
    // m_listener and therefore exists before the first message can arrive.
    Heard() : m_listener(Log::Listen([this](const LogEntry& entry) { lines.push_back(entry.message); })) {}
    // Runs before lines is destroyed, so no message can reach a vector that is gone.
    ~Heard() { Log::StopListening(m_listener); }
    std::vector<std::string> lines;

private:
    int m_listener;
};

TEST(RecordFormatter, ABrokenEntryReadsAsNoneAndIsLogged) {
    Heard heard;
    // The tag of b holds a quote, a brace and a bracket within its text. Skipping the rest of a
    // broken entry must respect that, or reading would go on at the wrong place and lose the
    // entries behind it.
    auto answer = ReadRecord<ActiveOffersResponseDto>(
        R"({"offers":[{"id":"a","version":1},{"id":"b","version":"1","tag":"\"}]"},{"id":"c","featuredCars":[{"x":1}]},)"
        R"(null,7,{"id":"d","bonusItems":{"xp":null}},{"id":"e"}],"offersChecksum":"sum"})");
    std::vector<std::string> ids;
    for (const auto& offer : *answer->offers) {
        ids.push_back(offer ? *offer->id : "none");
    }
    EXPECT_THAT(ids, testing::ElementsAre("a", "none", "none", "none", "none", "none", "e"));
    EXPECT_EQ(*answer->offersChecksum, "sum");
    // Five entries are none but four lines are logged: b, c, 7 and d are errors, while null is a
    // regular way to say that there is no record.
    ASSERT_EQ(heard.lines.size(), 4);
    EXPECT_THAT(heard.lines[0], testing::HasSubstr("Offer failed to deserialize for id: b with exception"));

    EXPECT_THROW(ReadRecord<EventSyncV3ResponseDto>(R"({"events":[{"id":"a","version":"1"},)"), RecordError);
    // The leniency belongs to certain lists. In a deck, one bad card makes the whole answer
    // unreadable.
    EXPECT_THROW(ReadRecord<GameSyncResponseDto>(R"({"playerDeck":[{"state":"1"}]})"), RecordError);
}

TEST(RecordFormatter, SavedOffersAreWorthNothingWithoutTheOffers) {
    // OffersDtoData must be there, even if it is empty, while a missing hash is read as null.
    EXPECT_THROW(ReadRecord<OffersSaveData>(R"({"OffersHash":"a"})"), RecordError);
    EXPECT_EQ(Outcome<OffersSaveData>(R"({"OffersDtoData":[]})"), R"({"OffersDtoData":[],"OffersHash":null})");
}

TEST(RecordFormatter, ReadsWebshopAmountsAsNumberOrText) {
    /// The amount as it was read; "null" if it can't be read. The member behind it must be read in any case.
    auto amount = [](const std::string& json) {
        std::string written =
            Outcome<WebshopPrizeCurrencyDto>(R"({"softCurrency1": )" + json + R"(,"hardCurrency1":7})");
        // {"softCurrency1":250,"hardCurrency1":7} is cut to {"softCurrency1":250. If the read
        // threw, the message of the error would be left here and match no expectation.
        return written.substr(0, written.find(','));
    };
    Heard heard;
    for (const char* json : {"250", R"("250")"}) {
        EXPECT_EQ(amount(json), R"({"softCurrency1":250)") << json;
    }
    EXPECT_EQ(heard.lines.size(), 0);
    // None of these is a whole number or the text of one. Each costs the amount and one line in
    // the log, but not the record.
    for (const char* json : {R"("abc")", "true", "2.5", R"({"value":[250]})"}) {
        EXPECT_EQ(amount(json), R"({"softCurrency1":null)") << json;
    }
    EXPECT_EQ(heard.lines.size(), 4);

    FeatureSetManager::SetCollection(std::make_shared<FeatureSetCollection>(), nullptr);  // all features are off
    // The number that could be read above is now null, so the amount depends on a feature and not
    // just on its text.
    EXPECT_EQ(amount("250"), R"({"softCurrency1":null)");
    // The collection is global and would otherwise stay in force for the tests that follow.
    FeatureSetManager::SetCollection(nullptr, nullptr);
}

TEST(RecordFormatter, ReadsIdentifiersAndTimes) {
    auto start = [](const std::string& text) {
        return ReadRecord<BattlePassDTO>(R"({"startDate":")" + text + "\"}")->startDate;
    };
    DateTime midnight = DateTime::Of(2024, 5, 1);
    EXPECT_EQ(start("2024-05-01T00:00:00Z"), midnight);
    EXPECT_EQ(start("2024-05-01T00:00:00Z").kind, DateTimeKind::Utc);
    EXPECT_EQ(start("2024-05-01T00:00:00.1234567").kind, DateTimeKind::Unspecified);
    // The seven digits of the fraction are units of 100 nanoseconds, so .1234567 seconds are
    // 1,234,567 of them.
    EXPECT_EQ(start("2024-05-01T00:00:00.1234567") - midnight, TimeSpan{1'234'567});
    EXPECT_EQ(start("2024-05-01T00:00:00+01:00").kind, DateTimeKind::Local);
    // Midnight at an offset of one hour is 23:00 of the day before in universal time.
    EXPECT_EQ(start("2024-05-01T00:00:00+01:00").ToUniversalTime(), DateTime::Of(2024, 4, 30, 23));
    // The last text is well formed, but its offset would take it to an hour before the year 1,
    // where DateTime has no value. 30 February exists in no year, and trailing letters aren't
    // ignored.
    for (const char* text : {"", "1 May", "2024-02-30", "2024-05-01T00:00:00Zulu", "0001-01-01T00:00:00+01:00"}) {
        EXPECT_THROW(start(text), RecordError) << text;
    }

    const std::string id = "00112233-4455-6677-8899-aabbccddeeff";
    EXPECT_EQ(ReadRecord<CardRecordDTO>(R"({"cardId":")" + id + "\"}")->cardId, GUID(id));
    EXPECT_EQ(ReadRecord<CardRecordDTO>(R"({"cardId":null})")->cardId, GUID::Invalid);
    EXPECT_EQ(ReadRecord<CorvexResponse>(R"({"requestId":")" + id + "\"}")->requestId, GUID(id));
    // Unlike cardId, which turns null into GUID::Invalid, requestId demands a complete identifier.
    for (const char* json : {R"({"requestId":null})", R"({"requestId":""})", R"({"requestId":"5"})"}) {
        EXPECT_THROW(ReadRecord<CorvexResponse>(json), RecordError) << json;
    }
}

/// Fills a record: each member gets another value, also in nested records.
class Filler {
public:
    template <class T>
    std::shared_ptr<T> Make() {
        // Starts from the defaults of the type and then overwrites them. m_last runs on through
        // all records of one Filler, so two records of the same type differ.
        auto record = std::make_shared<T>();
        FillMembers<T>(*record);
        return record;
    }

private:
    template <class Table>
    void FillMembers(Table& record) {
        // Members calls the lambda with a pointer to each member that Table lists itself, and the
        // type of the member picks the overload of Fill. Lists, optionals and nested records lead
        // back to Fill or Make, so a record type that contained itself would never come to an end.
        Table::Members([&](auto, auto member) { Fill(record.*member); });
        // Inherited members are listed by the base, so the recursion climbs until it reaches
        // Record, which ends it.
        if constexpr (!std::same_as<typename Table::BaseRecord, Record>) {
            FillMembers<typename Table::BaseRecord>(record);
        }
    }

    void Fill(bool& value) { value = true; }
    // Counts -1, -2 and so on, so no number equals the 0 that an absent member would leave.
    void Fill(std::integral auto& value) { value = -++m_last; }
    // A third has no finite form in decimal or binary, so the text needs enough digits to give
    // back the same float.
    void Fill(float& value) { value = static_cast<float>(++m_last) / 3; }
    // The backslash, line break and quote must be escaped in the text, and the é takes two bytes
    // in UTF-8.
    void Fill(OptionalText& value) { value = "\\\n\"é" + std::to_string(++m_last); }
    void Fill(GUID& value) { value = GUID::Generate(); }
    void Fill(DateTime& value) { value = DateTime::FromUnixSeconds(++m_last); }
    template <class T>
    void Fill(std::optional<T>& value) {
        // emplace makes the value and returns a reference to it, so the optional is never left
        // empty.
        Fill(value.emplace());
    }
    template <class T>
    void Fill(std::shared_ptr<T>& record) {
        record = Make<T>();
    }
    template <class T>
    void Fill(OptionalList<T>& list) {
        std::vector<T>& items = list.emplace();
        // Two items, so that the separator between entries is written and read as well.
        Fill(items.emplace_back());
        Fill(items.emplace_back());
    }

    int m_last = 0;
};

TEST(RecordFormatter, ABootSyncIsEqualAfterWritingAndReading) {
    Filler filler;
    auto sync = filler.Make<GameSyncResponseDto>();
    // emplace drops the two cards that Filler has put in, so the deck has exactly 3000 cards after
    // the loop.
    RecordList<CardRecordDto>& deck = sync->playerDeck.emplace();
    while (deck.size() < 3000) {
        deck.push_back(filler.Make<CardRecordDto>());
    }
    std::string text = WriteRecord(*sync);
    // A null would be a member that Filler left empty, and the comparison below would prove
    // nothing about it.
    EXPECT_EQ(text.find("null"), std::string::npos);

    auto again = ReadRecord<GameSyncResponseDto>(text);
    EXPECT_EQ(WriteRecord(*again), text);
    // The comparison above sees the records through the writer. This one and the next look at
    // values in the records themselves, at the end of the long deck and at the bottom of nested
    // lists.
    EXPECT_EQ(again->playerDeck->back()->cardWins, deck.back()->cardWins);
    EXPECT_EQ(*again->ftueProgressV2->config->lessons->back()->prizesOnCompletion->back()->back()->prizeValue,
              *sync->ftueProgressV2->config->lessons->back()->prizesOnCompletion->back()->back()->prizeValue);
}

}  // namespace
}  // namespace gridlane
