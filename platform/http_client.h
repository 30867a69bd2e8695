// Web requests that never hold up a frame.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

namespace gridlane {

struct HttpRequest {
    std::string url{};
    std::map<std::string, std::string> headers{};
    std::optional<std::string> body{};  // posted when there is one
};

struct HttpResponse {
    int status = 0;  // 0 when no whole answer came
    std::map<std::string, std::string> headers{};
    std::string body{};   // unpacked
    std::string error{};  // why no answer came
};

/// One request under way. It is aborted when nobody holds this any more.
class HttpExchange {
public:
    virtual ~HttpExchange() = default;
    virtual bool IsDone() const = 0;
    /// How much of the answer has come, from 0 to 1.
    virtual float Progress() const { return IsDone() ? 1 : 0; }
    /// Only when done.
    virtual const HttpResponse& Response() const = 0;
};

class IHttpClient {
public:
    virtual ~IHttpClient() = default;
    virtual std::unique_ptr<HttpExchange> Send(HttpRequest request) = 0;
};

/// Works on a thread of its own, with TLS and certificate checks.
class HttpClient : public IHttpClient {
public:
    /// The program's one client. Tests put one of their own in its place.
    static std::shared_ptr<IHttpClient> Shared();
    static void SetShared(std::shared_ptr<IHttpClient> client);

    HttpClient();
    ~HttpClient() override;
    std::unique_ptr<HttpExchange> Send(HttpRequest request) override;

private:
    class Worker;
    std::shared_ptr<Worker> m_worker;
};

}  // namespace gridlane
