/*
 * Runs a second player in a process of its own, which uses the first journey's server through a
 * socket pair. SecondGame launches the guest, sends it one step and then answers its requests
 * until it reports that the step is done or has failed; BeGuest is the loop at the other end. The
 * two take turns strictly, one line each way, so messages need no numbers to match them. Each
 * message bears its sender's time, which lets the receiver catch up before it acts.
 */
#include "tools/play/second_game.h"

#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <sstream>

#include "platform/data_folder.h"
#include "tools/play/script.h"

namespace gridlane {

/// Sends messages between the two processes. Each is a line of JSON with the sender's time. The guest uses its standard
/// input for it.
class SecondGame::Channel {
public:
    explicit Channel(int socket) : m_socket(socket) {}
    ~Channel() { close(m_socket); }

    void Send(Json message) {
        message["time"] = Clock::RealTime();
        // Without indentation the JSON holds no raw line break, so '\n' can end the message. Bytes
        // that aren't valid UTF-8 are replaced, where dump would otherwise throw.
        std::string line = message.dump(-1, ' ', false, Json::error_handler_t::replace) + "\n";
        // If the other process has ended, the flag prevents a SIGPIPE that would end this one too.
        // The next Receive then returns null.
        send(m_socket, line.data(), line.size(), MSG_NOSIGNAL);
    }

    /// Null if the other process has ended.
    Json Receive() {
        std::string line;
        // One read may bring only part of a line. Nothing of a further message can follow the line
        // break, because the other side waits for its turn.
        while (!line.ends_with('\n')) {
            char bytes[4096];
            ssize_t count = read(m_socket, bytes, sizeof bytes);
            if (count <= 0) {
                return nullptr;
            }
            line.append(bytes, count);
        }
        return Json::parse(line);
    }

private:
    int m_socket;
};

namespace {

/// How many seconds the sender's clock is ahead.
double Lead(const Json& message) {
    // A sender at 12.5 and a receiver at 12.0 give 0.5. A sender that is behind gives 0, as time
    // can't be taken back.
    return std::max(message.at("time").get<double>() - Clock::RealTime(), 0.0);
}

Json ToMessage(const WebRequest& request) {
    return {{"method", request.method},
            {"path", request.path},
            {"query", request.query},
            {"headers", request.headers},
            {"body", request.body}};
}
WebRequest RequestIn(const Json& message) {
    return {.method = message["method"],
            .path = message["path"],
            .query = message["query"],
            .headers = message["headers"],
            .body = message["body"]};
}

Json ToMessage(const WebAnswer& answer) {
    return {{"status", answer.status}, {"body", answer.body}, {"delay", answer.delay}, {"never", answer.never}};
}
WebAnswer AnswerIn(const Json& message) {
    return {.status = message["status"], .body = message["body"], .delay = message["delay"], .never = message["never"]};
}

}  // namespace

/// The journey's server, as the guest's process sees it.
class SecondGame::Host final : public Site {
public:
    Channel channel{STDIN_FILENO};

    WebAnswer Answer(const WebRequest& request) override {
        Json answer = Ask(ToMessage(request));
        // Without the other process the game gets an answer with status 0 and no exception.
        return answer.is_null() ? WebAnswer{.status = 0} : AnswerIn(answer);
    }
    std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) override {
        auto relay = std::make_unique<Relay>(*this, ++m_lastSocket, std::move(socket));
        // If the opening is refused, the relay is destroyed at once and sends its "close", which
        // the other end answers without harm.
        return relay->Pass("open", ToMessage(request)) ? std::move(relay) : nullptr;
    }

private:
    class Relay final : public Conversation {
    public:
        Relay(Host& host, int number, std::shared_ptr<ServerSocket> socket)
            : m_host(host), m_number(number), m_socket(std::move(socket)) {}
        ~Relay() override { Pass("close", true); }

        void OnMessage(std::string_view text) override { Pass("say", text); }
        void OnTick() override { Pass("tick", true); }

        /// Returns false if there is no such conversation at the other end.
        bool Pass(const char* what, Json value) {
            // A null answer, from a process that has ended, has neither "said" nor "end": no text
            // is passed on, the socket breaks and the result is false.
            Json answer = m_host.Ask({{"socket", m_number}, {what, std::move(value)}});
            // Texts go before the end, so what the server said just before closing still arrives.
            for (const Json& text : answer["said"]) {
                m_socket->Send(text);
            }
            if (answer["end"] == Mailbox::End::Closed) {
                m_socket->Close();
            } else if (answer["end"] != Mailbox::End::None) {
                m_socket->Break("");
            }
            return answer["said"].is_array();
        }

    private:
        Host& m_host;
        int m_number;
        std::shared_ptr<ServerSocket> m_socket;
    };

    Json Ask(Json message) {
        channel.Send(std::move(message));
        return channel.Receive();
    }

    int m_lastSocket = 0;
};

SecondGame::SecondGame(JourneyServer& server, Journey::Setup setup, Lookout& lookout, std::function<void(double)> pass)
    : m_line(server),
      m_setup(std::move(setup)),
      m_lookout(lookout),
      m_pass(std::move(pass)),
      m_dataFolder(DataFolder::Path().string() + "-second") {
    // Clears what an earlier run left. This happens here and not in Launch, so a game that is
    // launched again after a kill finds its saved data.
    std::filesystem::remove_all(m_dataFolder);
}

SecondGame::~SecondGame() {
    // The process must be gone before its folder is removed, or it could still write there.
    Kill();
    std::error_code ignored;
    std::filesystem::remove_all(m_dataFolder, ignored);
}

void SecondGame::Play(std::string_view steps) {
    std::istringstream lines{std::string(steps)};
    for (std::string text; std::getline(lines, text);) {
        std::optional<ScriptLine> line = ScriptLine::Read(text);
        if (!line) {
            continue;
        }
        m_lookout.Note("second " + text);
        // Gifts and "kill" are dealt with in this process. All other steps go to the guest as
        // text, and it reads them again.
        if (line->step->giver) {
            Give(line->step->giver(line->arguments));
        } else if (line->step->name == "kill") {
            Kill();
        } else {
            PlayLine(text);
        }
    }
}

void SecondGame::PlayLine(const std::string& line) {
    // The guest starts with the first step that needs it, also after a kill.
    if (!m_channel) {
        Launch();
    }
    m_channel->Send({{"step", line}});
    while (true) {
        Json message = m_channel->Receive();
        if (message.is_null() || message.contains("failure")) {
            m_lookout.Fail("The second game: " + (message.is_null() ? "it has crashed" : message.value("failure", "")));
        }
        // Lets time pass here until it has reached the guest's, before the request is answered or
        // the step ends.
        m_pass(Lead(message));
        if (message.contains("done")) {
            return;
        }
        m_channel->Send(message.contains("socket") ? ServeSocket(message)
                                                   : ToMessage(m_line.Answer(RequestIn(message))));
    }
}

Json SecondGame::ServeSocket(const Json& message) {
    int number = message["socket"];
    // Creates the entry for a new number, which "open" relies on. Where no conversation results,
    // it is erased again below, and `socket` must not be used after that.
    GuestSocket& socket = m_sockets[number];
    if (message.contains("open")) {
        socket.conversation = m_line.Open(RequestIn(message["open"]), socket.mailbox);
    }
    if (!socket.conversation || message.contains("close")) {
        m_sockets.erase(number);
        return {{"end", Mailbox::End::Lost}};
    }
    if (message.contains("say")) {
        socket.conversation->OnMessage(message["say"].get<std::string>());
    } else if (message.contains("tick")) {
        socket.conversation->OnTick();
    }
    // This side can't speak first, so what the server says in between waits in the mailbox until
    // the guest's next message; a tick is enough to fetch it.
    return {{"said", socket.mailbox->TakeMessages()}, {"end", socket.mailbox->HowItEnded()}};
}

void SecondGame::Launch() {
    ++m_setup.seed;  // otherwise both processes would create the same identifiers
    std::string program = std::filesystem::read_symlink("/proc/self/exe").replace_filename("gridlane-play");
    std::vector<std::string> words{program, "--guest", "--seed", std::to_string(m_setup.seed)};
    if (!m_setup.pictures.empty()) {
        words.insert(words.end(), {"--pictures", m_setup.pictures});
    }
    // These pointers lead into the strings of `words`, which must not change until the process is
    // spawned. The null ends the list.
    std::vector<char*> arguments;
    std::ranges::transform(words, std::back_inserter(arguments), [](std::string& word) { return word.data(); });
    arguments.push_back(nullptr);

    int ends[2];
    // Close-on-exec leaves the guest only the copy that becomes its standard input. If it also
    // inherited this process's end, it would never notice that this process has gone.
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0) {
        throw std::system_error(errno, std::generic_category(), "The second game can't be started");
    }
    auto channel = std::make_unique<Channel>(ends[0]);
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDIN_FILENO);
    int error = posix_spawn(&m_process, program.c_str(), &actions, nullptr, arguments.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    // While a copy of the guest's end stayed open here, Receive would wait forever after a crash
    // of the guest.
    close(ends[1]);
    if (error != 0) {
        throw std::system_error(error, std::generic_category(), program);
    }
    // Set only after a successful start, because Kill takes a channel as the sign that there is a
    // process to kill.
    m_channel = std::move(channel);
    m_channel->Send({{"data", m_dataFolder}, {"name", m_setup.name + "_second"}});
    // Waits until the guest has built its journey, so that its first message isn't taken for the
    // answer to a step.
    m_channel->Receive();
}

void SecondGame::Kill() {
    if (m_channel) {
        kill(m_process, SIGKILL);
        // Waits for the real end, which also clears the process from the system's table.
        waitpid(m_process, nullptr, 0);
        m_channel = nullptr;
        // The next guest counts its sockets from 1 again and would otherwise meet the old
        // conversations.
        m_sockets.clear();
    }
}

void SecondGame::BeGuest(Journey::Setup setup) {
    Host host;
    Json welcome = host.channel.Receive();
    DataFolder::Set(welcome.at("data").get<std::string>());
    setup.name = welcome.at("name");
    setup.host = &host;
    // Declared after the host, so it is destroyed first and can still reach the server while it
    // ends.
    Journey journey(std::move(setup));
    host.channel.Send({{"done", true}});
    // Null means that the other process closed its end or is gone; then the guest ends too.
    for (Json order = host.channel.Receive(); !order.is_null(); order = host.channel.Receive()) {
        try {
            journey.Wait(Duration(Lead(order)));
            // SecondGame::Play has already read this line and skipped empty ones, so there is a
            // step to play.
            ScriptLine::Read(order.at("step").get<std::string>())->Play(journey);
            host.channel.Send({{"done", true}});
        } catch (const std::exception& error) {
            // Reports the failure in place of "done", which keeps the turns in order, and then
            // waits for the next message.
            host.channel.Send({{"failure", error.what()}});
        }
    }
}

}  // namespace gridlane
