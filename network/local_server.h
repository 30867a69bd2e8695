// The game server that runs on this machine, as a process of its own.
#pragma once

#include <sys/types.h>

#include <chrono>
#include <optional>
#include <string>
#include <vector>

namespace gridlane {

/// The file descriptor at which a server finds the socket that the game listens on for it.
inline constexpr int kSocketOfParent = 3;

/// Why a server has ended before it could listen, as its exit status.
enum class StartFault : int { None, Other, PlayersInUse, PlayersNotKept };

/// The server ends with this object, and also when this program ends, even by a crash.
class LocalServer {
public:
    /// Starts the program `gridlane-server` that lies beside this one, with these options, and doesn't wait for it.
    explicit LocalServer(const std::vector<std::string>& options);
    ~LocalServer();
    LocalServer(const LocalServer&) = delete;
    LocalServer& operator=(const LocalServer&) = delete;

    /// The server's address, such as "127.0.0.1:49152". Waits until the server listens. It is empty if the server has
    /// ended by itself, which then has printed why, and Fault tells it too. If it was killed, it is started again; if
    /// that happens again and again, this raises std::runtime_error.
    const std::string& Address();
    StartFault Fault() const { return m_fault; }
    /// If the server has ended, starts it again at the same address. Never waits. Requests that come meanwhile wait for
    /// the new one.
    void KeepRunning();
    /// The server's process id; 0 while it isn't running.
    pid_t Process() const { return m_process; }

private:
    void Listen();
    void Start();
    void ClosePipes();
    /// The line with the address; none if the server has ended before it has written one.
    std::optional<std::string> ReadAddress() const;

    std::vector<std::string> m_options;
    std::chrono::steady_clock::time_point m_mayStartAgainAt;
    pid_t m_process = 0;
    int m_socket = -1;    // the server listens on it; as it stays open here, no other program can ever take its port
    int m_lifeline = -1;  // the server ends when this closes
    int m_output = -1;
    std::string m_address;
    StartFault m_fault = StartFault::None;
};

}  // namespace gridlane
