/*
 * Runs web sockets as coroutines on one shared thread, over plain TCP or TLS. A WebSocket passes
 * work to its Connection through Start, so ConnectAsync, Send and CloseAsync don't wait for the
 * network. Live opens the channel and then stays in Receive until the connection ends, while Send,
 * TestLiveness and Close run beside it. These coroutines need no lock among themselves, because
 * they take turns only at a co_await. Other threads share the atomic state, and the lock and flag
 * that silence the callbacks.
 */
#include "network/sockets/web_socket.h"

#include <atomic>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/core/log.h"
#include "network/sockets/beast.h"

namespace gridlane {

namespace {

// Limits the TCP connect and the TLS handshake together, but not the search for the host's address
// before them.
constexpr auto kConnectTimeout = std::chrono::seconds(30);
constexpr auto kPongTimeout = std::chrono::seconds(5);
constexpr int kNoStatus = 1005;
constexpr int kLost = 1006;

struct Address {
    bool isSecure;
    std::string host;
    std::string port;
    std::string target;

    // After the scheme is cut, "host:81/live" gives the host "host", the port "81" and the target
    // "/live". Without ":81" the port is 443 for wss and 80 otherwise; without a slash the target
    // is "/". A url without "://" is cut to nothing, so its host is empty.
    explicit Address(std::string_view url) {
        isSecure = url.starts_with("wss://");
        url.remove_prefix(std::min(url.find("://"), url.size() - 3) + 3);
        size_t end = std::min(url.find('/'), url.size());
        std::string_view authority = url.substr(0, end);
        size_t colon = std::min(authority.rfind(':'), authority.size());
        host = authority.substr(0, colon);
        port = colon < authority.size() ? authority.substr(colon + 1) : isSecure ? "443" : "80";
        target = end < url.size() ? url.substr(end) : "/";
    }
};

/// One connection, plain or with TLS.
class Channel {
public:
    virtual ~Channel() = default;
    virtual asio::awaitable<void> Connect(const Address& address) = 0;
    /// Reads the next message into `data`; returns true for a text and false for bytes.
    virtual asio::awaitable<bool> Read(std::string& data) = 0;
    virtual asio::awaitable<void> Write(const std::string& data, bool isText) = 0;
    virtual asio::awaitable<void> Ping() = 0;
    virtual asio::awaitable<void> Close() = 0;
    virtual void Drop() = 0;
    virtual websocket::close_reason Reason() const = 0;
    /// Calls `heard` when a pong comes; an empty function ends that.
    virtual void ListenForPong(std::function<void()> heard) = 0;
};

template <class Stream>
class BeastChannel : public Channel {
public:
    template <class... A>
    explicit BeastChannel(A&&... arguments) : m_socket(std::forward<A>(arguments)...) {}

    asio::awaitable<void> Connect(const Address& address) override {
        beast::tcp_stream& lowest = beast::get_lowest_layer(m_socket);
        tcp::resolver resolver(lowest.get_executor());
        auto places = co_await resolver.async_resolve(address.host, address.port, use_awaitable);
        // A Drop during the search found no open socket to close, and async_connect would open one
        // regardless.
        if (m_isDropped) {
            throw boost::system::system_error(asio::error::operation_aborted);
        }
        lowest.expires_after(kConnectTimeout);
        co_await lowest.async_connect(places, use_awaitable);
        lowest.socket().set_option(tcp::no_delay(true));
        if constexpr (!std::same_as<Stream, beast::tcp_stream>) {
            // This and the callback must be set before the handshake: the server can pick its
            // certificate by this name, and the callback compares the certificate with it.
            SSL_set_tlsext_host_name(m_socket.next_layer().native_handle(), address.host.c_str());
            m_socket.next_layer().set_verify_callback(ssl::host_name_verification(address.host));
            co_await m_socket.next_layer().async_handshake(ssl::stream_base::client, use_awaitable);
        }
        lowest.expires_never();  // from here on the web socket has its own limits
        m_socket.set_option(websocket::stream_base::timeout::suggested(beast::role_type::client));
        co_await m_socket.async_handshake(address.host + ":" + address.port, address.target, use_awaitable);
    }
    asio::awaitable<bool> Read(std::string& data) override {
        // The dynamic buffer appends, so the last message would stay in front of the new one.
        data.clear();
        auto buffer = asio::dynamic_buffer(data);
        co_await m_socket.async_read(buffer, use_awaitable);
        co_return m_socket.got_text();
    }
    asio::awaitable<void> Write(const std::string& data, bool isText) override {
        m_socket.text(isText);
        co_await m_socket.async_write(asio::buffer(data), use_awaitable);
    }
    asio::awaitable<void> Ping() override { return m_socket.async_ping({}, use_awaitable); }
    /// While a callback is set, Beast locks up for good when both sides close at once. So it is set only while it is
    /// needed.
    void ListenForPong(std::function<void()> heard) override {
        if (!heard) {
            m_socket.control_callback();
            return;
        }
        // Beast calls this during a read, so a pong is noticed only while Receive is reading.
        m_socket.control_callback([heard](websocket::frame_type kind, beast::string_view) {
            if (kind == websocket::frame_type::pong) {
                heard();
            }
        });
    }
    asio::awaitable<void> Close() override {
        return m_socket.async_close(websocket::close_code::normal, use_awaitable);
    }
    void Drop() override {
        m_isDropped = true;
        beast::get_lowest_layer(m_socket).close();
    }
    websocket::close_reason Reason() const override { return m_socket.reason(); }

private:
    websocket::stream<Stream> m_socket;
    bool m_isDropped = false;  // checked after the search for the host's address, which can't be aborted
};

/// The thread of all web sockets of the program.
class SocketThread {
public:
    static SocketThread& Shared() {
        static SocketThread thread;
        return thread;
    }
    ~SocketThread() {
        // Coroutines that haven't finished are abandoned. The join keeps both contexts alive until
        // the thread has left run().
        context.stop();
        m_thread.join();
    }

    asio::io_context context{1};
    ssl::context security{ssl::context::tls_client};

private:
    SocketThread() {
        security.set_options(ssl::context::no_tlsv1 | ssl::context::no_tlsv1_1);
        security.set_default_verify_paths();
        security.set_verify_mode(ssl::verify_peer);
        m_thread = std::thread([this] {
            // Without the guard, run() would return as soon as it had nothing to do.
            auto work = asio::make_work_guard(context);
            context.run();
        });
    }
    std::thread m_thread;
};

}  // namespace

/// One connection. It is used only on the socket thread, except where a comment says otherwise.
class WebSocket::Connection : public std::enable_shared_from_this<Connection> {
public:
    struct Outgoing {
        std::string data;
        bool isText;
        std::function<void(bool)> sent;
    };

    Connection(const std::string& url, Events events) : m_address(url), m_events(std::move(events)) {}

    /// Runs a coroutine of this connection. May be called on every thread.
    template <class... A>
    void Start(asio::awaitable<void> (Connection::*work)(A...), A... arguments) {
        // The lambda holds a shared_ptr, so the connection can outlive its WebSocket until the
        // coroutine has ended.
        asio::co_spawn(
            SocketThread::Shared().context,
            [self = shared_from_this(), work, ... arguments = std::move(arguments)]() mutable {
                return (self.get()->*work)(std::move(arguments)...);
            },
            asio::detached);
    }

    asio::awaitable<void> Live() {
        // A second start, or a start after Close, does nothing. The channel is kept after its end,
        // so a connection can't be opened again.
        if (m_channel || state != ReadyState::Connecting) {
            co_return;
        }
        SocketThread& thread = SocketThread::Shared();
        if (m_address.isSecure) {
            m_channel =
                std::make_unique<BeastChannel<beast::ssl_stream<beast::tcp_stream>>>(thread.context, thread.security);
        } else {
            m_channel = std::make_unique<BeastChannel<beast::tcp_stream>>(thread.context);
        }
        try {
            co_await m_channel->Connect(m_address);
        } catch (const std::exception& error) {
            // A Drop during the connect ends here, too, so closing early raises onError and then
            // onClose.
            Raise(&Events::onError, kCannotConnect, error.what());
            SetState(ReadyState::Closed);
            Raise(&Events::onClose, "", kLost);
            co_return;
        }
        // The state changes before the event, so a waiting Connect may return before onOpen has
        // run. Reading starts after onOpen, which therefore comes before the first message.
        SetState(ReadyState::Open);
        Raise(&Events::onOpen);
        co_await Receive();
    }

    asio::awaitable<void> Send(Outgoing outgoing) {
        // Beast allows one write at a time. If A, B and C are added quickly, the coroutine of A
        // writes all three, and those of B and C return at once.
        m_outgoing.push_back(std::move(outgoing));
        if (m_outgoing.size() > 1) {
            co_return;  // the coroutine that sends the first one also sends the others
        }
        // An entry leaves the queue only after its callback, because an entry in the queue is the
        // sign that a coroutine is sending. References into a deque survive push_back, so `next`
        // stays valid during the write.
        for (; !m_outgoing.empty(); m_outgoing.pop_front()) {
            const Outgoing& next = m_outgoing.front();
            bool isSent = false;
            // Messages aren't kept for later: before the opening or after Close they are reported
            // as not sent.
            if (state == ReadyState::Open) {
                try {
                    co_await m_channel->Write(next.data, next.isText);
                    isSent = true;
                } catch (const boost::system::system_error&) {
                }
            }
            Call([&] { next.sent(isSent); });
        }
    }

    asio::awaitable<void> TestLiveness(std::function<void(bool)> tested) {
        bool isAlive = false;
        if (state == ReadyState::Open) {
            asio::steady_timer timer(SocketThread::Shared().context, kPongTimeout);
            // Set before the ping, since the pong can arrive before Ping completes. Cancelling the
            // timer makes a running wait throw, which ends the test early.
            m_channel->ListenForPong([&] {
                isAlive = true;
                timer.cancel();
            });
            try {
                co_await m_channel->Ping();
                if (!isAlive) {  // the pong may be faster than the end of the ping
                    co_await timer.async_wait(use_awaitable);
                }
            } catch (const boost::system::system_error&) {
                // The pong came, or the ping couldn't be sent.
            }
            // The callback refers to locals of this coroutine, so it must be gone before they are.
            m_channel->ListenForPong(nullptr);
        }
        Call([&] { tested(isAlive); });
    }

    asio::awaitable<void> Close() {
        if (state == ReadyState::Open) {
            // From now on Send refuses messages. Receive sets Closed when its read ends.
            SetState(ReadyState::Closing);
            try {
                co_await m_channel->Close();
            } catch (const boost::system::system_error&) {
                // The other side had gone already.
            }
        } else if (m_channel) {
            m_channel->Drop();  // it may still be connecting, or wait for the other side's farewell
        } else {
            // No channel exists, so no onClose follows; the state keeps a later Live from
            // connecting.
            SetState(ReadyState::Closed);
        }
    }

    /// May be called on every thread.
    void Disconnect() {
        std::lock_guard lock(m_callLock);
        m_isDisconnected = true;
    }

    std::atomic<ReadyState> state = ReadyState::Connecting;

private:
    asio::awaitable<void> Receive() {
        std::string reason;
        int code = kLost;
        try {
            for (std::string data;;) {
                bool isText = co_await m_channel->Read(data);
                Raise(&Events::onMessage, data, isText);
            }
        } catch (const boost::system::system_error& error) {
            reason = error.code().message();
            // A proper farewell supplies the other side's reason and code; other errors keep kLost
            // and their own text.
            if (error.code() == websocket::error::closed) {
                websocket::close_reason closed = m_channel->Reason();
                reason.assign(closed.reason.data(), closed.reason.size());
                code = closed.code == websocket::close_code::none ? kNoStatus : closed.code;
            }
        }
        SetState(ReadyState::Closed);
        Raise(&Events::onClose, reason, code);
    }

    void SetState(ReadyState next) {
        state = next;
        state.notify_all();
    }

    template <class F, class... A>
    void Raise(F Events::* event, const A&... arguments) {
        if (m_events.*event) {
            Call([&] { (m_events.*event)(arguments...); });
        }
    }
    template <class F>
    void Call(F function) {
        std::lock_guard lock(m_callLock);
        if (m_isDisconnected) {
            return;
        }
        // An exception from onMessage could otherwise leave Receive, and the state would never
        // become Closed.
        try {
            function();
        } catch (...) {
            engine::Log::Exception("An event of a web socket");
        }
    }

    Address m_address;
    const Events m_events;
    std::recursive_mutex m_callLock;  // held while an event or another callback runs
    bool m_isDisconnected = false;
    std::unique_ptr<Channel> m_channel;
    std::deque<Outgoing> m_outgoing;
};

WebSocket::WebSocket(const std::string& url, Events events)
    : m_connection(std::make_shared<Connection>(url, std::move(events))) {}

// Disconnect comes first, so that no event reaches an owner that is going away. The coroutine of
// CloseAsync keeps the connection alive for the farewell.
WebSocket::~WebSocket() {
    Disconnect();
    CloseAsync();
}

void WebSocket::ConnectAsync() {
    m_connection->Start(&Connection::Live);
}
// Returns when the state leaves Connecting, whether the socket opened or failed. On the socket
// thread it would block the very coroutine it waits for.
void WebSocket::Connect() {
    ConnectAsync();
    m_connection->state.wait(ReadyState::Connecting);
}
WebSocket::ReadyState WebSocket::State() const {
    return m_connection->state;
}

void WebSocket::Send(std::string data, bool isText, std::function<void(bool)> sent) {
    m_connection->Start(&Connection::Send, Connection::Outgoing{std::move(data), isText, std::move(sent)});
}
void WebSocket::TestLiveness(std::function<void(bool)> tested) {
    m_connection->Start(&Connection::TestLiveness, std::move(tested));
}

void WebSocket::CloseAsync() {
    m_connection->Start(&Connection::Close);
}
void WebSocket::Close() {
    CloseAsync();
    // Each wait ends when the state differs from the given one, so Open, Closing, Closed can take
    // two rounds. Like Connect, this must not wait on the socket thread.
    for (ReadyState state = State(); state != ReadyState::Closed; state = State()) {
        m_connection->state.wait(state);
    }
}
void WebSocket::Disconnect() {
    m_connection->Disconnect();
}

}  // namespace gridlane
