// A web connection that gives the same answer to every request.
#pragma once

#include <vector>

#include "platform/http_client.h"

namespace gridlane {

/// If no status is set, no answer ever comes.
class OneAnswer : public IHttpClient {
public:
    HttpResponse answer;
    std::vector<std::string> asked;

    std::unique_ptr<HttpExchange> Send(HttpRequest request) override {
        asked.push_back(request.url);
        return std::make_unique<Exchange>(answer);
    }

private:
    struct Exchange : HttpExchange {
        explicit Exchange(HttpResponse response) : answer(std::move(response)) {}
        bool IsDone() const override { return answer.status != 0; }
        const HttpResponse& Response() const override { return answer; }
        HttpResponse answer;
    };
};

}  // namespace gridlane
