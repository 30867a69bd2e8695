#include "network/local_server.h"

#include <fcntl.h>
#include <netinet/in.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <filesystem>
#include <system_error>
#include <thread>

namespace gridlane {

namespace {

constexpr std::chrono::seconds kLongestEnd(1);  // the server only renews its copy of the players

/// Closes those of its ends that nobody has taken over.
struct Pipe {
    int reading = -1;
    int writing = -1;

    /// Neither end of the pipe may be inherited by other programs that the game starts, or the server would outlive the
    /// game.
    Pipe() {
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0) {
            throw std::system_error(errno, std::generic_category(), "The local server can't be started");
        }
        reading = ends[0];
        writing = ends[1];
    }
    Pipe(const Pipe&) = delete;
    Pipe& operator=(const Pipe&) = delete;
    ~Pipe() {
        for (int end : {reading, writing}) {
            if (end != -1) {
                close(end);
            }
        }
    }
};

}  // namespace

LocalServer::LocalServer(const std::vector<std::string>& options) : m_options(options) {
    Listen();
    Start();
}

void LocalServer::Listen() {
    sockaddr_in place{};
    place.sin_family = AF_INET;
    place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    int listening = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC | SOCK_NONBLOCK, 0);
    // If the game was started without standard streams, the socket may have the number of one, and would be replaced.
    m_socket = fcntl(listening, F_DUPFD_CLOEXEC, kSocketOfParent);
    close(listening);
    if (bind(m_socket, reinterpret_cast<sockaddr*>(&place), sizeof place) != 0 || listen(m_socket, SOMAXCONN) != 0) {
        throw std::system_error(errno, std::generic_category(), "There is no port for the local server");
    }
}

void LocalServer::Start() {
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("gridlane-server");
    std::vector<std::string> words{program, "--with-parent"};
    words.insert(words.end(), m_options.begin(), m_options.end());
    std::vector<char*> arguments;
    for (std::string& word : words) {
        arguments.push_back(word.data());
    }
    arguments.push_back(nullptr);

    Pipe input;
    Pipe output;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, input.reading, STDIN_FILENO);
    posix_spawn_file_actions_adddup2(&actions, output.writing, STDOUT_FILENO);
    posix_spawn_file_actions_adddup2(&actions, m_socket, kSocketOfParent);
    int error = posix_spawn(&m_process, program.c_str(), &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error != 0) {
        m_process = 0;
        throw std::system_error(error, std::generic_category(), program);
    }
    m_lifeline = std::exchange(input.writing, -1);
    m_output = std::exchange(output.reading, -1);
}

LocalServer::~LocalServer() {
    if (m_process) {
        ClosePipes();
        auto giveUpAt = std::chrono::steady_clock::now() + kLongestEnd;
        while (waitpid(m_process, nullptr, WNOHANG) == 0) {
            if (std::chrono::steady_clock::now() > giveUpAt) {
                kill(m_process, SIGKILL);  // it loses nothing by that, and the player's window has to close
            }
            std::this_thread::sleep_for(std::chrono::milliseconds(2));
        }
    }
    close(m_socket);
}

void LocalServer::ClosePipes() {
    close(m_lifeline);
    close(m_output);
}

void LocalServer::KeepRunning() {
    constexpr std::chrono::seconds kPause(3);  // the pause before another start, for a server that ends again and again
    if (m_process && waitpid(m_process, nullptr, WNOHANG) != 0) {
        m_process = 0;
        ClosePipes();
        Log::Warning("The local server has ended. It is started again.");
    }
    if (auto now = std::chrono::steady_clock::now(); !m_process && now >= m_mayStartAgainAt) {
        m_mayStartAgainAt = now + kPause;
        Start();
    }
    if (!m_process) {  // whoever asks during the pause is told at once that nobody answers
        for (int asking = -1; (asking = accept(m_socket, nullptr, nullptr)) != -1;) {
            close(asking);
        }
    }
}

std::optional<std::string> LocalServer::ReadAddress() const {
    std::string line;
    for (char next = 0; read(m_output, &next, 1) == 1; line += next) {
        if (next == '\n') {
            return line;
        }
    }
    return std::nullopt;
}

const std::string& LocalServer::Address() {
    constexpr int kMostStarts = 3;
    for (int starts = 1; m_address.empty(); ++starts) {
        if (std::optional<std::string> address = ReadAddress()) {
            m_address = *address;
            break;
        }
        int status = 0;
        waitpid(std::exchange(m_process, 0), &status, 0);
        ClosePipes();
        if (!WIFSIGNALED(status)) {
            m_fault = static_cast<StartFault>(WEXITSTATUS(status));
            break;
        }
        if (starts == kMostStarts) {
            throw std::runtime_error("The local server is killed at each start");
        }
        Log::Warning("The local server was killed at its start. It is started again.");
        Start();
    }
    return m_address;
}

}  // namespace gridlane
