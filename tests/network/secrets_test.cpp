/*
 * Checks that WithoutSecrets empties the texts of token members and keeps everything else as it
 * was, spaces included. An escaped quote doesn't end a token, null stays null, and a token that
 * breaks off before its closing quote is removed up to the end.
 */
#include "network/secrets.h"

namespace gridlane {
namespace {

TEST(Secrets, AreLeftOutOfWhatIsQuoted) {
    const std::pair<const char*, const char*> kCases[] = {
        {R"({"accessToken":"abc","a":1})", R"({"accessToken":"","a":1})"},
        {R"({ "loginToken" : "a\"b\\", "accessToken":"c" })", R"({ "loginToken" : "", "accessToken":"" })"},
        {R"({"accessToken":"cut off in the mid)", R"({"accessToken":")"},
        {R"({"accessToken":null,"socialAccessToken":"x"})", R"({"accessToken":null,"socialAccessToken":""})"},
        {"plain text", "plain text"},
    };
    for (const auto& [json, expected] : kCases) {
        EXPECT_EQ(WithoutSecrets(json), expected);
    }
}

}  // namespace
}  // namespace gridlane
