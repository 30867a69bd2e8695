// Speaks HTTP and web sockets on the loopback interface. It knows nothing of the game.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace gridlane {

struct WebRequest {
    using Pairs = std::vector<std::pair<std::string, std::string>>;

    std::string method = "GET";
    std::string path{};  // without the leading slash
    Pairs query{};
    Pairs headers{};
    std::string body{};

    /// Path and query, from "/path?name=value".
    void SetTarget(std::string_view target);
    /// Empty when there is none of that name. Case counts for parameters only.
    std::string_view Parameter(std::string_view name) const;
    std::string_view Header(std::string_view name) const;
};

struct WebAnswer {
    int status = 200;
    std::string body{};
    std::string contentType = "application/json";
    double delay = 0;    // seconds
    bool never = false;  // the connection stays open and silent
};

/// One open web socket, as the server's side of it sees it.
class ServerSocket {
public:
    virtual ~ServerSocket() = default;
    virtual void Send(std::string text) = 0;
    /// Sends half of the text and drops the connection.
    virtual void Break(std::string text) = 0;
    virtual void Close() = 0;
};

/// What the server says on one web socket. It ends with the connection.
class Conversation {
public:
    static constexpr double kTickSeconds = 0.25;

    virtual ~Conversation() = default;
    virtual void OnMessage(std::string_view text) = 0;
    /// Time has passed, at least kTickSeconds of it: the moment to speak unasked.
    virtual void OnTick() {}
};

/// What a web server serves.
class Site {
public:
    virtual ~Site() = default;
    virtual WebAnswer Answer(const WebRequest& request) = 0;
    /// None refuses the connection.
    virtual std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) = 0;
};

/// Everything that it serves is asked on the thread that runs it, one request at a time.
class WebServer {
public:
    /// Listens from here on. Port 0 takes any free one.
    WebServer(Site& site, uint16_t port);
    ~WebServer();

    /// "127.0.0.1:49152"
    std::string Address() const;
    void Run();
    /// May be called on any thread; Run returns soon after.
    void Stop();

private:
    struct Implementation;
    std::unique_ptr<Implementation> m_implementation;
};

}  // namespace gridlane
