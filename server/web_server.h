// An HTTP and web socket server on the loopback interface. It knows nothing of the game.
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

    /// Sets the path and the query from "/path?name=value".
    void SetTarget(std::string_view target);
    /// The value of that parameter or header; empty if there is none. Upper and lower case differ only for parameters.
    std::string_view Parameter(std::string_view name) const;
    std::string_view Header(std::string_view name) const;
};

struct WebAnswer {
    int status = 200;
    std::string body{};
    std::string contentType = "application/json";
    double delay = 0;    // seconds
    bool never = false;  // don't answer: the connection stays open and silent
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

/// The server's part of what is said on one web socket. It is destroyed when the connection ends.
class Conversation {
public:
    static constexpr double kTickSeconds = 0.25;

    virtual ~Conversation() = default;
    virtual void OnMessage(std::string_view text) = 0;
    /// Called again and again, at least kTickSeconds apart, so that the server can speak without being asked.
    virtual void OnTick() {}
};

/// What a web server serves: answers to requests, and conversations on web sockets.
class Site {
public:
    virtual ~Site() = default;
    virtual WebAnswer Answer(const WebRequest& request) = 0;
    /// Returning null refuses the connection.
    virtual std::unique_ptr<Conversation> Open(const WebRequest& request, std::shared_ptr<ServerSocket> socket) = 0;
};

struct ListeningSocket {
    int descriptor;
};

/// Calls its Site on the thread that runs the server, one request at a time.
class WebServer {
public:
    /// Begins to listen. Port 0 takes any free port.
    WebServer(Site& site, uint16_t port);
    /// Takes over a socket that listens already.
    WebServer(Site& site, ListeningSocket socket);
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
