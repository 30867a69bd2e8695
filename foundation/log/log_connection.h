// The connection to the remote error log. It works on a thread of its own, so that neither a dead nor a slow peer holds
// up whoever logs.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <deque>
#include <memory>
#include <mutex>
#include <string>
#include <thread>

namespace gridlane {

/// May be used on every thread. After three failures in all (failed attempts and lost connections) it is given up for
/// good.
class LogConnection {
public:
    /// With an empty host it stays off.
    LogConnection(std::string host, uint16_t port) : m_host(std::move(host)), m_port(port) {}
    ~LogConnection();

    /// Whether lines can be sent now. If not, it begins to connect, unless an attempt is under way already.
    bool Check();
    /// Sends a line. It is dropped when there is no connection, or when too much waits for a slow peer.
    void Send(std::string line);
    /// Ends the connection or a running attempt; the next check may begin another one.
    void Close();

private:
    class Stream;
    enum class State { None, Connecting, Connected };

    void Run();
    void Forget();

    const std::string m_host;
    const uint16_t m_port;

    std::mutex m_mutex;  // guards all that follows
    std::condition_variable m_wake;
    std::thread m_connectionThread;
    State m_state = State::None;
    std::shared_ptr<Stream> m_stream;
    std::deque<std::string> m_lines;
    size_t m_bytesWaiting = 0;
    int m_attempt = 0;
    int m_failedConnectionTimes = 0;
    bool m_ending = false;
};

}  // namespace gridlane
