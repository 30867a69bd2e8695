#include "network/formatters/record_formatter.h"

#include "network/formatters/prize_value_formatter.h"
#include "network/records/battle_pass_records.h"
#include "network/records/boot_sync_records.h"
#include "network/records/card_records.h"
#include "network/records/event_records.h"
#include "network/records/prize_records.h"
#include "network/records/store_records.h"

namespace gridlane {
namespace {

/// What a text reads as, written again; "none" for no record, or the message of the error.
template <class T>
std::string Outcome(std::string_view text) {
    try {
        auto record = ReadRecord<T>(text);
        return record ? WriteRecord(*record) : "none";
    } catch (const RecordError& error) {
        return error.what();
    }
}

TEST(RecordFormatter, ReadsStrictly) {
    struct Case {
        std::string text;
        std::string outcome;
    };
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
        {R"({"name":"\u00e9\ud83d\ude97\/\"\\\n\u0001"})",
         "{\"name\":\"\u00e9\U0001F697/\\\"\\\\\\n\\u0001\",\"value\":0}"},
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
        {R"({"name":"a\)", "an escape sequence expected at byte 11, after the key 'name'"},
        {R"({"value":5} 5)", "the end expected at byte 12, after the key 'value'"},
        {"[]", "an object expected at byte 0"},
        {"", "an object expected at byte 0"},
        {R"({"x":)" + std::string(100'000, '['), "less nesting expected at byte 204, after the key 'x'"},
    };
    for (const Case& c : kCases) {
        EXPECT_EQ(Outcome<CurrencyDto>(c.text), c.outcome) << c.text.substr(0, 100);
    }
}

}  // namespace
}  // namespace gridlane
