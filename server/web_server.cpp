#include "server/web_server.h"

#include <fmt/format.h>

#include <deque>

#include "network/sockets/beast.h"

namespace gridlane {

namespace {

using BeastRequest = http::request<http::string_body>;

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

class BeastSocket : public ServerSocket, public std::enable_shared_from_this<BeastSocket> {
public:
    explicit BeastSocket(beast::tcp_stream stream) : m_stream(std::move(stream)) {
        m_stream.set_option(websocket::stream_base::timeout::suggested(beast::role_type::server));
    }

    void Send(std::string text) override { Queue({std::move(text), Kind::Message}); }
    void Break(std::string text) override { Queue({text.substr(0, text.size() / 2), Kind::Half}); }
    void Close() override { Queue({"", Kind::Close}); }
    beast::tcp_stream& Connection() { return m_stream.next_layer(); }

    /// Ends when the connection does.
    asio::awaitable<void> Run(const BeastRequest& request, Conversation& conversation) {
        co_await m_stream.async_accept(request, use_awaitable);
        m_open = true;
        if (!m_outgoing.empty()) {
            StartSending();
        }
        beast::flat_buffer buffer;
        for (;;) {
            size_t size = co_await m_stream.async_read(buffer, use_awaitable);
            conversation.OnMessage({static_cast<const char*>(buffer.data().data()), size});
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
        if (m_open && m_outgoing.size() == 1) {
            StartSending();
        }
    }
    void StartSending() {
        asio::co_spawn(
            m_stream.get_executor(), [self = shared_from_this()] { return self->SendQueued(); }, asio::detached);
    }

    asio::awaitable<void> SendQueued() {
        try {
            for (; !m_outgoing.empty(); m_outgoing.pop_front()) {
                const Outgoing& next = m_outgoing.front();
                if (next.kind == Kind::Message) {
                    m_stream.text(true);
                    co_await m_stream.async_write(asio::buffer(next.text), use_awaitable);
                } else if (next.kind == Kind::Half) {
                    co_await m_stream.async_write_some(false, asio::buffer(next.text), use_awaitable);
                    beast::get_lowest_layer(m_stream).close();
                } else {
                    co_await m_stream.async_close(websocket::close_code::normal, use_awaitable);
                }
            }
        } catch (const boost::system::system_error&) {
            // The connection has gone; the reading side ends the conversation.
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
    asio::io_context context{1};
    tcp::acceptor acceptor;

    Implementation(Site& served, uint16_t port)
        : site(served), acceptor(context, {asio::ip::address_v4::loopback(), port}) {
        asio::co_spawn(context, Accept(), asio::detached);
    }

    asio::awaitable<void> Accept() {
        for (;;) {
            tcp::socket socket = co_await acceptor.async_accept(use_awaitable);
            asio::co_spawn(context, Serve(beast::tcp_stream(std::move(socket))), asio::detached);
        }
    }

    asio::awaitable<void> Serve(beast::tcp_stream stream) {
        try {
            stream.socket().set_option(tcp::no_delay(true));
            beast::flat_buffer buffer;
            for (bool goOn = true; goOn;) {
                BeastRequest request;
                co_await http::async_read(stream, buffer, request, use_awaitable);
                goOn = request.keep_alive() && !websocket::is_upgrade(request);
                if (websocket::is_upgrade(request)) {
                    co_await Converse(std::move(stream), request);
                } else {
                    co_await Send(stream, request, site.Answer(Read(request)));
                }
            }
        } catch (const boost::system::system_error&) {
            // The asker has gone or doesn't speak HTTP.
        }
    }

    asio::awaitable<void> Send(beast::tcp_stream& stream, const BeastRequest& request, WebAnswer answer) {
        if (answer.never) {
            // Readable as soon as the asker hangs up.
            co_await stream.socket().async_wait(tcp::socket::wait_read, use_awaitable);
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
        response.prepare_payload();
        co_await http::async_write(stream, response, use_awaitable);
    }

    asio::awaitable<void> Converse(beast::tcp_stream stream, const BeastRequest& request) {
        auto socket = std::make_shared<BeastSocket>(std::move(stream));
        if (std::unique_ptr<Conversation> conversation = site.Open(Read(request), socket)) {
            co_await socket->Run(request, *conversation);
        } else {
            co_await Send(socket->Connection(), request, {.status = 401});
        }
    }
};

WebServer::WebServer(Site& site, uint16_t port) : m_implementation(std::make_unique<Implementation>(site, port)) {}
WebServer::~WebServer() = default;

std::string WebServer::Address() const {
    return fmt::format("127.0.0.1:{}", m_implementation->acceptor.local_endpoint().port());
}
void WebServer::Run() {
    m_implementation->context.run();
}
void WebServer::Poll() {
    m_implementation->context.poll();
}
void WebServer::Stop() {
    m_implementation->context.stop();
}

}  // namespace gridlane
