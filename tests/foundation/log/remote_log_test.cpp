/*
 * Runs the remote log against a real TCP listener on the loopback address, within one process. The
 * log begins to connect when it is constructed, Connects() polls until it is ready, and the
 * listener then reads back what each call sent, line by line. The fixture stops the clock, so the
 * time between repeated entries passes only when a test advances it. The last test stands apart
 * and checks how DebugUtils words its local messages.
 */
#include <boost/asio/ip/tcp.hpp>
#include <thread>

#include "engine/program/clock.h"
#include "foundation/log/debug_utils.h"
#include "foundation/log/rapid7_log_handler.h"
#include "tests/support/heard_log.h"

namespace gridlane {
namespace {

using boost::asio::ip::tcp;
using namespace std::chrono_literals;

// Each line on the wire begins with this text, directly followed by the JSON object.
const std::string kToken = "0f0e0d0c-0b0a-0908-0706-050403020100";

/// The remote end of the log.
class Listener {
public:
    // Port 0 lets the system pick a free one, which Port() then tells. Constructing the acceptor
    // already binds and listens, so a log can connect before Accept() is called.
    explicit Listener(uint16_t port = 0) : m_acceptor(m_io, {boost::asio::ip::address_v4::loopback(), port}) {}
    uint16_t Port() const { return m_acceptor.local_endpoint().port(); }
    void Accept() { m_acceptor.accept(m_peer.socket()); }
    std::string ReadLine() {
        // A line that never comes ends the read after ten seconds. The result is then empty and
        // the comparison fails, instead of the test hanging.
        m_peer.expires_after(10s);
        std::string line;
        std::getline(m_peer, line);
        return line;
    }

private:
    // Must stay before the acceptor, which is built on it and has to be destroyed first.
    boost::asio::io_context m_io;
    tcp::acceptor m_acceptor;
    tcp::iostream m_peer;
};

/// Asks again and again whether the log is connected, as each entry does. It limits the tries and not the time, because
/// a busy machine delays the log's thread as much as this one.
bool Connects(Rapid7LogHandler& log, int tries = 10'000) {
    while (tries-- > 0) {
        if (log.CheckConnection()) {
            return true;
        }
        std::this_thread::sleep_for(1ms);
    }
    return false;
}

class RemoteLogTest : public ::testing::Test {
protected:
    // The clock is shared by the whole process, so the destructor has to let it run again for
    // later tests.
    RemoteLogTest() { Clock::StopAt(DateTime::Of(2024, 5, 1)); }
    ~RemoteLogTest() override { Clock::RunFreely(); }
};

TEST_F(RemoteLogTest, SendsTokenAndRecordAsOneLine) {
    Listener listener;
    Rapid7LogHandler log({"127.0.0.1", kToken, listener.Port()});
    // Blocks until the log has connected.
    listener.Accept();
    ASSERT_TRUE(Connects(log));
    log.SetPlatform("Android");
    log.SetAppVersion("1.0");
    log.SetServerEnvironment("Dev");
    // The line break in the text has to be sent escaped, or the listener would see two lines.
    log.LogError("CardRecord", "Load - no \"card\"\nof that name: é");
    EXPECT_EQ(listener.ReadLine(), kToken +
                                       R"({"platform":"Android","appVersion":"1.0","env":"Dev","section":"CardRecord",)"
                                       R"("type":"Error","log":"Load - no \"card\"\nof that name: é","num":"1"})");
    // The uid field was left out of the first line and appears once it is set; the platform is
    // replaced.
    log.SetUID("7");
    log.SetPlatform("Linux");
    log.LogExceptionTrace("", "lost", "Main");
    EXPECT_EQ(listener.ReadLine(), kToken +
                                       R"({"platform":"Linux","appVersion":"1.0","env":"Dev","uid":"7","section":"",)"
                                       R"("type":"Exception","log":"lost","stack":"Main","num":"1"})");
    try {
        throw std::runtime_error("thrown");
    } catch (const std::exception& exception) {
        log.LogException(exception);
    }
    // Compares only up to the start of the stack, as its text isn't fixed.
    EXPECT_THAT(listener.ReadLine(),
                ::testing::HasSubstr(R"("section":"","type":"Exception","log":"thrown","stack":)"));
}

TEST_F(RemoteLogTest, CountsWhatComesAgainWithinTenSeconds) {
    Listener listener;
    Rapid7LogHandler log({"127.0.0.1", kToken, listener.Port()});
    listener.Accept();
    ASSERT_TRUE(Connects(log));
    // Reads the next line that was sent, whichever it is. An entry that should have been held back
    // would therefore turn up here in place of the expected one.
    auto logAgain = [&](const std::string& section) {
        log.LogError(section, "again");
        return listener.ReadLine().substr(kToken.size());
    };
    EXPECT_EQ(logAgain("A"), R"({"section":"A","type":"Error","log":"again","num":"1"})");
    // Repeats come 2.4, 4.8, 7.2 and 9.6 seconds after the first entry, all within the ten
    // seconds. None is sent, which the line for B proves.
    for (int i = 0; i < 4; ++i) {
        Clock::Advance(2.4);
        log.LogError("A", "again");
    }
    EXPECT_EQ(logAgain("B"), R"({"section":"B","type":"Error","log":"again","num":"1"})");
    // Now 10.1 seconds have passed. The next entry for A is sent and counts the four held back and
    // itself: 5.
    Clock::Advance(0.5);
    EXPECT_EQ(logAgain("A"), R"({"section":"A","type":"Error","log":"again","num":"5"})");
}

TEST_F(RemoteLogTest, ConnectsAgainAfterThePeerWasRestarted) {
    auto listener = std::make_unique<Listener>();
    uint16_t port = listener->Port();
    Rapid7LogHandler log({"127.0.0.1", kToken, port});
    listener->Accept();
    ASSERT_TRUE(Connects(log));
    // Frees the port first. Assigning the new listener directly would construct it while the old
    // one still held the port.
    listener = nullptr;
    listener = std::make_unique<Listener>(port);
    // Without this loop, Connects() could succeed on the old connection and the entry would be
    // lost with it.
    while (log.CheckConnection()) {
        std::this_thread::yield();  // the log hasn't noticed yet that the listener is new
    }
    ASSERT_TRUE(Connects(log));
    listener->Accept();
    log.LogError("A", "back");
    EXPECT_EQ(listener->ReadLine(), kToken + R"({"section":"A","type":"Error","log":"back","num":"1"})");
}

TEST_F(RemoteLogTest, GivesUpAfterThreeFailures) {
    // The temporary listener is gone at the end of this line, which leaves a port where nobody
    // answers.
    uint16_t port = Listener().Port();
    Rapid7LogHandler log({"127.0.0.1", kToken, port});
    EXPECT_FALSE(Connects(log, 500));
    // Somebody listens now, but the log no longer tries.
    Listener listener(port);
    EXPECT_FALSE(Connects(log, 200));
}

TEST_F(RemoteLogTest, NeverWaitsForAPeerThatDoesNotRead) {
    Listener listener;
    Rapid7LogHandler log({"127.0.0.1", kToken, listener.Port()});
    // Succeeds without Accept(), because the system completes connections for a listening socket
    // by itself.
    ASSERT_TRUE(Connects(log));
    std::string text(20'000, 'x');
    for (int i = 0; i < 200; ++i) {  // more than the system buffers for a connection
        // Each entry has a section of its own, or it would be held back as a repeat. Together they
        // are at least 200 * 20,000 = 4,000,000 bytes.
        log.LogError(std::to_string(i), text);
    }
    // If the log had waited for the peer, it would have closed the connection by now.
    EXPECT_TRUE(log.CheckConnection());
}

TEST(DebugUtils, NamesClassMethodAndThread) {
    HeardLog log;
    Rapid7LogHandler::Endpoint object;
    DebugUtils::LogError(&object, "it broke", "Open");
    // Without an object there is no class to name; the method is the caller's, here the one that
    // GoogleTest makes of the test's body.
    DebugUtils::LogErrorFromStatic("it broke");
    DebugUtils::LogErrorFromThread(&object, "it broke", "Open");
    // Adds no line to the local log, so four calls leave three lines.
    DebugUtils::Assert(&object, false, "told to the remote log only");
    EXPECT_THAT(log.Lines(), ::testing::ElementsAre("[Endpoint]::Open - it broke", "[static_call]::TestBody - it broke",
                                                    "[Endpoint]::Open - it broke in thread 1"));
}

}  // namespace
}  // namespace gridlane
