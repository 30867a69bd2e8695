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
    std::optional<std::string> body{};  // if there is a body, the request is a POST
};

struct HttpResponse {
    int status = 0;  // 0 when no whole answer came
    std::map<std::string, std::string> headers{};
    std::string body{};   // decompressed
    std::string error{};  // why no answer came
};

/// A request under way. It is aborted when nobody holds it any more.
class HttpExchange {
public:
    virtual ~HttpExchange() = default;
    virtual bool IsDone() const = 0;
    /// How much of the answer has come, from 0 to 1.
    virtual float Progress() const { return IsDone() ? 1 : 0; }
    /// Must not be called before IsDone.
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
    /// The one client that the program uses. Tests replace it by their own.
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
