/*
 * Queues log lines and writes them to a TCP peer on a worker thread. Check starts the worker and
 * asks for a connection, Send queues lines while connected, and Run does the blocking work with
 * the mutex released. Forget raises m_attempt whenever a connection or attempt is dropped, which
 * tells Run that the result it comes back with is out of date.
 */
#include "foundation/log/log_connection.h"

#include <sys/socket.h>

#include <boost/asio/ip/tcp.hpp>

namespace gridlane {

namespace {

using boost::asio::ip::tcp;

constexpr int kMostFailures = 3;
constexpr int kSendBufferSize = 65536;
constexpr size_t kMostBytesWaiting = 65536;
constexpr std::chrono::milliseconds kTimeout(5000);

}  // namespace

class LogConnection::Stream {
public:
    Stream(const std::string& host, uint16_t port) {
        m_stream.expires_after(kTimeout);
        m_stream.connect(host, std::to_string(port));
        // Setting an option on a socket that isn't open would throw.
        if (m_stream) {
            m_stream.socket().set_option(tcp::no_delay(true));
            m_stream.socket().set_option(boost::asio::socket_base::keep_alive(true));
            m_stream.socket().set_option(boost::asio::socket_base::send_buffer_size(kSendBufferSize));
        }
    }
    bool IsGood() const { return m_stream.good(); }
    bool Write(const std::string& line) {
        m_stream.expires_after(kTimeout);
        m_stream << line << std::flush;
        return IsGood();
    }
    /// Whether the peer has closed the connection. It never sends anything, so there can be nothing to read but the end
    /// of its data. May be called while another thread writes.
    bool HasHungUp() {
        char byte;
        // Zero means the peer has closed; an open connection with nothing to read gives -1. The
        // flags keep the call from waiting or consuming data.
        return recv(m_stream.socket().native_handle(), &byte, 1, MSG_PEEK | MSG_DONTWAIT) == 0;
    }
    /// Ends a write that is waiting for the peer. May be called while another thread writes.
    void Abort() { shutdown(m_stream.socket().native_handle(), SHUT_RDWR); }

private:
    tcp::iostream m_stream;
};

LogConnection::~LogConnection() {
    {
        std::lock_guard lock(m_mutex);
        // Set under the lock, so the worker can't miss it between testing the flag and starting to
        // wait.
        m_ending = true;
        Forget();
    }
    m_wake.notify_one();
    if (m_connectionThread.joinable()) {
        // An attempt still connecting isn't in m_stream, so Forget can't abort it and the join
        // waits until it ends.
        m_connectionThread.join();
    }
}

bool LogConnection::Check() {
    std::lock_guard lock(m_mutex);
    if (m_state == State::Connected && m_stream->HasHungUp()) {
        // Counted here because Forget makes a write that fails at the same time out of date, and
        // Run then doesn't count it again.
        ++m_failedConnectionTimes;
        Forget();
    }
    if (m_state == State::None && !m_host.empty() && m_failedConnectionTimes < kMostFailures) {
        m_state = State::Connecting;
        if (!m_connectionThread.joinable()) {
            m_connectionThread = std::thread([this] { Run(); });
        }
        m_wake.notify_one();
    }
    return m_state == State::Connected;
}

void LogConnection::Send(std::string line) {
    std::lock_guard lock(m_mutex);
    // The limit is tested before the line is added, so one line may exceed it: with 65000 bytes
    // waiting, a line of 2000 is still accepted.
    if (m_state == State::Connected && m_bytesWaiting < kMostBytesWaiting) {
        m_bytesWaiting += line.size();
        m_lines.push_back(std::move(line));
        m_wake.notify_one();
    }
}

void LogConnection::Close() {
    std::lock_guard lock(m_mutex);
    Forget();
}

// Callers must hold m_mutex.
void LogConnection::Forget() {
    ++m_attempt;
    m_state = State::None;
    if (m_stream) {
        m_stream->Abort();
        m_stream = nullptr;
    }
    m_lines.clear();
    m_bytesWaiting = 0;
}

void LogConnection::Run() {
    std::unique_lock lock(m_mutex);
    while (!m_ending) {
        const int attempt = m_attempt;
        bool failed = false;
        if (m_state == State::Connecting) {
            lock.unlock();
            // Host and port are const, so they can be read without the lock.
            auto stream = std::make_shared<Stream>(m_host, m_port);
            lock.lock();
            failed = !stream->IsGood();
            if (!failed && attempt == m_attempt) {
                m_stream = std::move(stream);
                m_state = State::Connected;
            }
        } else if (!m_lines.empty()) {
            // This reference keeps the stream alive during the write, even if Forget clears
            // m_stream meanwhile.
            std::shared_ptr<Stream> stream = m_stream;
            std::string line = std::move(m_lines.front());
            m_lines.pop_front();
            lock.unlock();
            failed = !stream->Write(line);
            lock.lock();
            // After a Forget the count is already zero or belongs to newer lines, so subtracting
            // could wrap it around.
            m_bytesWaiting -= attempt == m_attempt ? line.size() : 0;
        } else {
            // Waking without work is harmless, as the loop tests everything again.
            m_wake.wait(lock);
        }
        if (failed && attempt == m_attempt) {  // otherwise it was closed meanwhile
            ++m_failedConnectionTimes;
            Forget();
        }
    }
}

}  // namespace gridlane
