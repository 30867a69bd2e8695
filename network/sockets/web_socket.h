// A web socket that goes over the network.
#pragma once

#include "network/sockets/i_web_socket.h"

namespace gridlane {

/// It uses TLS and certificate checks for a "wss" address. Everything that takes time happens on a thread that all
/// sockets share; their events are called there, too.
class WebSocket final : public IWebSocket {
public:
    WebSocket(const std::string& url, Events events);
    ~WebSocket() override;

    void ConnectAsync() override;
    void Connect() override;
    ReadyState State() const override;
    void Send(std::string data, bool isText, std::function<void(bool)> sent) override;
    void TestLiveness(std::function<void(bool)> tested) override;
    void CloseAsync() override;
    void Close() override;
    void Disconnect() override;

private:
    class Connection;
    std::shared_ptr<Connection> m_connection;
};

}  // namespace gridlane
