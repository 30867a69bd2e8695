/*
 * Serves HTTP requests and web sockets with coroutines that share one io_context. Accept starts a
 * Serve for each connection, which reads one request after another and either sends the Site's
 * answer or hands the connection to Converse for good. There, one coroutine reads messages,
 * another ticks the conversation and a third sends what is queued. The idle list and the queues
 * have no locks, so only one thread may call Run, and a Site that takes long to answer holds up
 * every connection.
 */
#include "server/web_server.h"

#include <fmt/format.h>

#include <deque>
#include <list>

#include "network/sockets/beast.h"
// This must come after beast.h, which configures the library:
#include <boost/asio/redirect_error.hpp>

#include "engine/core/log.h"

namespace gridlane {

namespace {

using BeastRequest = http::request<http::string_body>;

// The time covers the wait for a request and its complete arrival, since Serve lifts the limit
// only after the whole request has been read.
constexpr std::chrono::seconds kLongestSilence(30);
constexpr size_t kMostIdle = 128;  // connections; far fewer than a program may have open at once

std::string Text(beast::string_view text) {
    return {text.data(), text.size()};
}

WebRequest Read(const BeastRequest& message) {
    WebRequest request{.method = Text(message.method_string()), .body = message.body()};
    request.SetTarget(Text(message.target()));
    for (const auto& field : message) {
        request.headers.emplace_back(Text(field.name_string()), Text(field.value()));
    }
    return request;
}

// Lets the conversation send at any moment although the stream allows only one write at a time:
// everything goes through a queue that a single coroutine empties in order.
class BeastSocket : public ServerSocket, public std::enable_shared_from_this<BeastSocket> {
public:
    explicit BeastSocket(beast::tcp_stream stream) : m_stream(std::move(stream)) {
        m_stream.set_option(websocket::stream_base::timeout::suggested(beast::role_type::server));
    }

    void Send(std::string text) override { Queue({std::move(text), Kind::Message}); }
    void Break(std::string text) override { Queue({text.substr(0, text.size() / 2), Kind::Half}); }
    void Close() override { Queue({"", Kind::Close}); }
    beast::tcp_stream& Connection() { return m_stream.next_layer(); }

    /// Runs until the connection ends.
    asio::awaitable<void> Run(const BeastRequest& request, Conversation& conversation) {
        co_await m_stream.async_accept(request, use_awaitable);
        m_open = true;
        // The Site receives the socket before the handshake, so it may have queued messages
        // already. They could not be sent until now.
        if (!m_outgoing.empty()) {
            StartSending();
        }
        beast::flat_buffer buffer;
        // Only an exception leaves this loop. When the connection ends, async_read throws, and the
        // error passes through Converse, which destroys the conversation, to Serve.
        for (;;) {
            size_t size = co_await m_stream.async_read(buffer, use_awaitable);
            conversation.OnMessage({static_cast<const char*>(buffer.data().data()), size});
            // async_read appends to the buffer, so without this the next message would follow the
            // old one. It also means that the text given to OnMessage is valid only during that
            // call.
            buffer.clear();
        }
    }

private:
    enum class Kind { Message, Half, Close };
    struct Outgoing {
        std::string text;
        Kind kind;
    };

    void Queue(Outgoing outgoing) {
        m_outgoing.push_back(std::move(outgoing));
        // An entry stays in the queue until it is written. A size of 1 therefore means that
        // nothing is being sent; with 2 or more, the running coroutine gets to the new entry by
        // itself.
        if (m_open && m_outgoing.size() == 1) {
            StartSending();
        }
    }
    void StartSending() {
        // The captured pointer keeps the socket alive until the queue is empty, even if the
        // conversation ends first.
        asio::co_spawn(
            m_stream.get_executor(), [self = shared_from_this()] { return self->SendQueued(); }, asio::detached);
    }

    asio::awaitable<void> SendQueued() {
        try {
            for (; !m_outgoing.empty(); m_outgoing.pop_front()) {
                // The write uses this text in place, so the entry may be removed only afterwards.
                // Adding to the end of a deque meanwhile leaves the reference valid.
                const Outgoing& next = m_outgoing.front();
                if (next.kind == Kind::Message) {
                    m_stream.text(true);
                    co_await m_stream.async_write(asio::buffer(next.text), use_awaitable);
                } else if (next.kind == Kind::Half) {
                    // The false marks the frame as not the last of its message. As the connection
                    // then closes without a closing handshake, the client never gets a complete
                    // message.
                    co_await m_stream.async_write_some(false, asio::buffer(next.text), use_awaitable);
                    beast::get_lowest_layer(m_stream).close();
                } else {
                    co_await m_stream.async_close(websocket::close_code::normal, use_awaitable);
                }
            }
        } catch (const boost::system::system_error&) {
            // The connection is lost. The coroutine that reads from it ends the conversation.
        }
    }

    websocket::stream<beast::tcp_stream> m_stream;
    std::deque<Outgoing> m_outgoing;
    bool m_open = false;
};

}  // namespace

std::string_view WebRequest::Parameter(std::string_view name) const {
    auto at = std::ranges::find(query, name, [](const auto& pair) -> std::string_view { return pair.first; });
    return at == query.end() ? std::string_view() : at->second;
}

std::string_view WebRequest::Header(std::string_view name) const {
    auto at = std::ranges::find_if(headers, [&](const auto& pair) {
        return beast::iequals({pair.first.data(), pair.first.size()}, {name.data(), name.size()});
    });
    return at == headers.end() ? std::string_view() : at->second;
}

struct WebServer::Implementation {
    Site& site;
    std::list<std::weak_ptr<beast::tcp_stream>> idle;  // connections that wait for a request, the oldest first
    asio::io_context context{1};
    tcp::acceptor acceptor;

    Implementation(Site& served, const auto&... listening) : site(served), acceptor(context, listening...) {
        asio::co_spawn(context, Accept(), asio::detached);
    }

    asio::awaitable<void> Accept() {
        for (;;) {
            boost::system::error_code error;
            // The error comes back as a value, because an exception would end this coroutine and
            // no further connection would be accepted.
            tcp::socket socket = co_await acceptor.async_accept(asio::redirect_error(use_awaitable, error));
            if (error) {  // for example too many open files, which passes
                asio::steady_timer pause(context, std::chrono::milliseconds(100));
                co_await pause.async_wait(use_awaitable);
            } else {
                asio::co_spawn(context, Serve(std::make_shared<beast::tcp_stream>(std::move(socket))), asio::detached);
            }
        }
    }

    asio::awaitable<void> Serve(std::shared_ptr<beast::tcp_stream> stream) {
        try {
            stream->socket().set_option(tcp::no_delay(true));
            // The buffer outlives the single request because a read may already have fetched the
            // beginning of the next one.
            beast::flat_buffer buffer;
            for (bool goOn = true; goOn;) {
                BeastRequest request;
                BeginIdling(stream);
                co_await http::async_read(*stream, buffer, request, use_awaitable);
                EndIdling(stream);
                // This is decided before the request is handled. After an upgrade the stream has
                // been moved away, so the loop must not read from it again.
                goOn = request.keep_alive() && !websocket::is_upgrade(request);
                if (IsForeign(request)) {
                    co_await Send(*stream, request, {.status = 403});
                } else if (websocket::is_upgrade(request)) {
                    co_await Converse(std::move(*stream), request);
                } else {
                    co_await Send(*stream, request, site.Answer(Read(request)));
                }
            }
        } catch (const boost::system::system_error&) {
            EndIdling(stream);  // the client has gone, stays silent or doesn't speak HTTP
        } catch (...) {
            engine::Log::Exception("A connection is closed");
        }
    }

    /// Closes the oldest idle connections when there are too many, so that a program that only holds connections open
    /// can't lock the player out.
    void BeginIdling(const std::shared_ptr<beast::tcp_stream>& stream) {
        stream->expires_after(kLongestSilence);
        idle.push_back(stream);
        if (idle.size() > kMostIdle) {
            if (std::shared_ptr<beast::tcp_stream> oldest = idle.front().lock()) {
                // The read that waits on this connection now fails, which ends its Serve.
                oldest->close();
            }
            idle.pop_front();
        }
    }

    void EndIdling(const std::shared_ptr<beast::tcp_stream>& stream) {
        // A connection that was pushed out of the list, or has had its request read, is no longer
        // found here, so its stream is left alone. A web socket needs the limit lifted, as its
        // stream has timeouts of its own.
        if (idle.remove_if([&](const auto& waiting) { return waiting.lock() == stream; }) > 0) {
            stream->expires_never();
        }
    }

    /// Whether the request comes from a web page of somebody else. Any page can make the player's browser send requests
    /// to this machine, even under a host name of its own.
    bool IsForeign(const BeastRequest& request) const {
        std::string port = fmt::format(":{}", acceptor.local_endpoint().port());
        std::string host = Text(request[http::field::host]);
        bool isOwnHost = host == "127.0.0.1" + port || host == "localhost" + port;
        return !isOwnHost ||
               (request.count(http::field::origin) && Text(request[http::field::origin]) != "http://" + host);
    }

    asio::awaitable<void> Send(beast::tcp_stream& stream, const BeastRequest& request, WebAnswer answer) {
        if (answer.never) {
            // The socket becomes readable when the client closes the connection.
            co_await stream.socket().async_wait(tcp::socket::wait_read, use_awaitable);
            // The write below fails on the closed stream, and its exception ends Serve.
            stream.close();
        }
        if (answer.delay > 0) {
            asio::steady_timer timer(context, std::chrono::duration_cast<std::chrono::steady_clock::duration>(
                                                  std::chrono::duration<double>(answer.delay)));
            co_await timer.async_wait(use_awaitable);
        }
        http::response<http::string_body> response(static_cast<http::status>(answer.status), request.version());
        response.set(http::field::content_type, answer.contentType);
        response.keep_alive(request.keep_alive());
        response.body() = std::move(answer.body);
        // This derives the Content-Length from the body, so the body must be set before.
        response.prepare_payload();
        co_await http::async_write(stream, response, use_awaitable);
    }

    /// If the conversation fails, its socket is closed, so that the client can begin another one.
    asio::awaitable<void> Tick(std::weak_ptr<Conversation> watched, std::weak_ptr<BeastSocket> socket) {
        asio::steady_timer timer(context);
        while (!watched.expired()) {
            timer.expires_after(std::chrono::milliseconds(static_cast<int>(1000 * Conversation::kTickSeconds)));
            co_await timer.async_wait(use_awaitable);
            if (std::shared_ptr<Conversation> conversation = watched.lock()) {
                try {
                    conversation->OnTick();
                } catch (...) {
                    engine::Log::Exception("A web socket is closed");
                    // The socket still exists here: Converse keeps it longer than the
                    // conversation, and can't go on while this thread is in OnTick.
                    socket.lock()->Close();
                    co_return;
                }
            }
        }
    }

    asio::awaitable<void> Converse(beast::tcp_stream stream, const BeastRequest& request) {
        auto socket = std::make_shared<BeastSocket>(std::move(stream));
        if (std::shared_ptr<Conversation> conversation = site.Open(Read(request), socket)) {
            asio::co_spawn(context, Tick(conversation, socket), asio::detached);
            co_await socket->Run(request, *conversation);
        } else {
            // No handshake has taken place yet, so the refusal can still go out as a plain HTTP
            // response.
            co_await Send(socket->Connection(), request, {.status = 401});
        }
    }
};

WebServer::WebServer(Site& site, uint16_t port) try
    : m_implementation(std::make_unique<Implementation>(site, tcp::endpoint(asio::ip::address_v4::loopback(), port))) {
} catch (const boost::system::system_error& error) {
    throw std::runtime_error(fmt::format("Nobody can be served at port {}: {}", port, error.code().message()));
}
WebServer::WebServer(Site& site, ListeningSocket socket)
    : m_implementation(std::make_unique<Implementation>(site, tcp::v4(), socket.descriptor)) {}
// The destructor is defined here because unique_ptr needs the complete Implementation to delete
// it.
WebServer::~WebServer() = default;

std::string WebServer::Address() const {
    // The port is asked of the acceptor, so that port 0 shows as the one the system chose.
    return fmt::format("127.0.0.1:{}", m_implementation->acceptor.local_endpoint().port());
}
void WebServer::Run() {
    // This doesn't return for lack of connections, since Accept is always waiting for something.
    m_implementation->context.run();
}
void WebServer::Stop() {
    // Coroutines that are waiting aren't finished, but destroyed along with the context. If this
    // comes before Run, Run returns at once.
    m_implementation->context.stop();
}

}  // namespace gridlane
