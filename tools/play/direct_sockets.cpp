/*
 * Connects the game's sockets to conversations of the site through a Line, which the game's Socket
 * and the list in DirectSockets both hold. The asynchronous calls of a socket, except for closing,
 * only queue errands on its line. Serve runs them, then lets the conversation tick, delivers the
 * texts from the mailbox and at last reports how the connection ended. Connect and Close act at
 * once, so their events reach the game within the call.
 */
#include "tools/play/direct_sockets.h"

#include <algorithm>

#include "engine/program/clock.h"
#include "network/sockets/game_socket_dot_io.h"

namespace gridlane {

void Mailbox::Send(std::string text) {
    if (m_end == End::None) {
        m_messages.push_back(std::move(text));
    }
}

std::vector<std::string> Mailbox::TakeMessages() {
    return std::exchange(m_messages, {});
}

/// One connection, from the game's request to open it until its end.
struct DirectSockets::Line {
    using ReadyState = IWebSocket::ReadyState;

    WebRequest request;
    IWebSocket::Events events;
    ReadyState state = ReadyState::Connecting;
    bool isHeard = true;  // whether the game has heard the last news of the connection
    bool hasMessages = false;
    std::vector<std::function<void()>> errands{};  // what the game wants to do, when the line is served next
    std::shared_ptr<Mailbox> mailbox = std::make_shared<Mailbox>();
    std::unique_ptr<Conversation> conversation{};
    double nextTick = 0;

    template <class Call, class... A>
    void Tell(const Call& call, const A&... arguments) const {
        if (isHeard && call) {
            call(arguments...);
        }
    }

    void Open(Site& site) {
        // The game may have closed the line while the errand to open it was waiting.
        if (state != ReadyState::Connecting) {
            return;
        }
        conversation = site.Open(request, mailbox);
        if (conversation) {
            state = ReadyState::Open;
            Tell(events.onOpen);
        } else {
            Tell(events.onError, IWebSocket::kCannotConnect, "The server has refused the connection");
            Finish(Mailbox::End::Lost);
        }
    }

    void Serve() {
        // Errands that are added while these run, for instance by a callback, wait for the next
        // Serve.
        for (const std::function<void()>& errand : std::exchange(errands, {})) {
            errand();
        }
        if (!conversation) {
            return;
        }
        // nextTick begins at 0, so a new conversation ticks in the first Serve that finds it open.
        // After a long pause there is one tick, not one for each that was missed.
        if (Clock::RealTime() >= nextTick) {
            nextTick = Clock::RealTime() + Conversation::kTickSeconds;
            conversation->OnTick();
        }
        for (const std::string& text : mailbox->TakeMessages()) {
            hasMessages = true;
            Tell(events.onMessage, text, true);
        }
        // Checked after the messages, so the game hears what the server said before it hung up.
        if (mailbox->HowItEnded() != Mailbox::End::None) {
            Finish(mailbox->HowItEnded());
        }
    }

    void Finish(Mailbox::End end) {
        conversation = nullptr;
        // Both ends can finish a line, and more than once; only the first time is told, with a
        // code such as 1006 for Lost.
        if (std::exchange(state, ReadyState::Closed) != ReadyState::Closed) {
            Tell(events.onClose, "", static_cast<int>(end));
        }
    }
};

class DirectSockets::Socket final : public IWebSocket {
public:
    Socket(Site& site, std::shared_ptr<Line> line) : m_site(site), m_line(std::move(line)) {}
    ~Socket() override {
        // Disconnect comes first, so that closing calls no callback of an owner that may be going
        // away.
        Disconnect();
        Close();
    }

    void ConnectAsync() override {
        // A plain reference is enough, because the line owns its errands; a shared pointer would
        // keep the line alive in a circle.
        m_line->errands.push_back([&line = *m_line, &site = m_site] { line.Open(site); });
    }
    void Connect() override { m_line->Open(m_site); }
    ReadyState State() const override { return m_line->state; }

    void Send(std::string data, bool, std::function<void(bool)> sent) override {
        m_line->errands.push_back([&line = *m_line, data = std::move(data), sent = std::move(sent)] {
            if (line.conversation) {
                line.conversation->OnMessage(data);
            }
            line.Tell(sent, line.conversation != nullptr);
        });
    }
    void TestLiveness(std::function<void(bool)> tested) override {
        m_line->errands.push_back(
            [&line = *m_line, tested = std::move(tested)] { line.Tell(tested, line.conversation != nullptr); });
    }

    void CloseAsync() override { Close(); }
    void Close() override { m_line->Finish(Mailbox::End::Closed); }
    void Disconnect() override { m_line->isHeard = false; }

private:
    Site& m_site;
    std::shared_ptr<Line> m_line;
};

DirectSockets::DirectSockets(Site& site) : m_site(site) {
    GameSocketDotIO::SetWebSocketMaker([this](const std::string& url, IWebSocket::Events events) {
        WebRequest request;
        // The search starts behind the double slash to find the slash that ends the host; the
        // target begins after it, without a slash.
        request.SetTarget(url.substr(url.find('/', url.find("//") + 2) + 1));
        m_lines.push_back(std::make_shared<Line>(Line{std::move(request), std::move(events)}));
        return std::make_unique<Socket>(m_site, m_lines.back());
    });
}

DirectSockets::~DirectSockets() {
    GameSocketDotIO::SetWebSocketMaker(nullptr);
}

void DirectSockets::Serve() {
    m_lines.remove_if([](const auto& line) { return line->state == IWebSocket::ReadyState::Closed; });
    // Callbacks may open new sockets here: a list allows additions during the loop, and the new
    // lines are served in the same pass.
    for (const std::shared_ptr<Line>& line : m_lines) {
        line->Serve();
    }
}

bool DirectSockets::IsBusy() const {
    return std::ranges::any_of(
        m_lines, [](const auto& line) { return line->state != IWebSocket::ReadyState::Closed && !line->hasMessages; });
}

}  // namespace gridlane
