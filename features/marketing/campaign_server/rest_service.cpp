/*
 * Sends web requests as routines and reports their outcome through a callback or a download
 * record. All three kinds of request pass through one exchange, which turns a bad address, an
 * exception, a timeout or a bad status into an error text. The callers therefore have a single
 * thing to test, and the waiting is done by polling, without blocking the thread.
 */
#include "features/marketing/campaign_server/rest_service.h"

#include <algorithm>

#include "engine/core/log.h"
#include "engine/program/clock.h"
#include "engine/program/workers.h"
#include "platform/http_client.h"
#include "platform/log/log_wrapper.h"

namespace gridlane {

namespace {

constexpr const char* kJsonType = "application/json";
// 8 MiB, or 8,388,608 bytes, measured on the file as received and not on the decoded picture.
constexpr size_t kLargestPictureFile = 8 << 20;

/// Sends the request and waits for its end. Unless it has succeeded, the response then has an error.
Routine Exchange(HttpRequest request, HttpResponse& response) {
    // A client whose base address is empty produces just "/" and the path, which is stopped here
    // before anything is sent.
    if (request.url.find("://") == std::string::npos) {
        response.error = "No address: " + request.url;
        co_return;
    }
    std::unique_ptr<HttpExchange> exchange;
    try {
        exchange = HttpClient::Shared()->Send(std::move(request));
    } catch (const std::exception& error) {
        response.error = error.what();
        co_return;
    }
    double giveUp = Clock::RealTime() + RestService::kPatience;
    AWAIT(Until([&] { return exchange->IsDone() || Clock::RealTime() > giveUp; }));
    // IsDone is asked again because the wait ends for two reasons; an answer that is there counts
    // even if the time has run out.
    response = exchange->IsDone() ? exchange->Response() : HttpResponse{.error = "No answer in time"};
    // Integer division keeps the hundreds: 204 gives 2 and passes, 404 gives 4 and becomes an
    // error.
    if (response.error.empty() && response.status / 100 != 2) {
        response.error = "HTTP " + std::to_string(response.status);
    }
}

void AddContentType(RestService::Headers& headers) {
    if (std::ranges::none_of(headers, [](const auto& header) { return header.second == kJsonType; })) {
        headers["Content-Type"] = kJsonType;
    }
}

// Gives null for a failed request, an empty body or unreadable JSON. A callback can thus be told
// of success and still receive null.
Json ResultOf(const HttpResponse& response) {
    try {
        return response.error.empty() && !response.body.empty() ? ParseJson(response.body) : Json();
    } catch (const std::exception&) {
        return {};
    }
}

// Works on its own copy, so the headers that are sent keep their login while the log goes without
// it.
Json WithoutCredential(RestService::Headers headers) {
    headers.erase("Authorization");
    return headers;
}

}  // namespace

// The parameters are taken by value because the routine goes on after the caller's own variables
// may be gone.
Routine RestService::Post(std::string url, Json payload, Answered answered, Headers headers) {
    HttpRequest request{.url = url};
    if (!payload.is_null()) {
        AddContentType(headers);
        request.body = JsonText(payload);
    }
    request.headers = headers;
    LogWrapper::Log("Post URL", url);
    LogWrapper::Log("Post Body", request.body.value_or(""));
    LogWrapper::Log("Post Header", WithoutCredential(headers).dump());
    HttpResponse response;
    // The request is moved away here, so its body has to be logged before.
    AWAIT(Exchange(std::move(request), response));
    LogWrapper::Log("Post Response", JsonText(Json(response.headers)));
    if (!response.error.empty()) {
        Log::Error("Request failed! Error: " + response.error);
    }
    // Called without a test, unlike in GetRequest, so Post needs a callback.
    answered(response.error.empty(), ResultOf(response));
}

Routine RestService::GetRequest(std::string url, Parameters parameters, Answered answered, Headers headers) {
    char separator = '?';
    for (const auto& [key, value] : parameters) {
        // The first pair gets '?' and later ones '&': a=1 and b=2 give "?a=1&b=2".
        url += std::exchange(separator, '&') + key + '=' + value;
    }
    AddContentType(headers);
    HttpResponse response;
    AWAIT(Exchange({.url = url, .headers = headers}, response));
    if (!response.error.empty()) {
        LogWrapper::Log("Request failed! Error: ", response.error);
    }
    if (answered) {
        answered(response.error.empty(), ResultOf(response));
    }
}

// The download is held by reference and must outlive the routine. At the end it has either a
// texture or an error.
Routine RestService::GetTexture(std::string url, Download& download) {
    HttpResponse response;
    AWAIT(Exchange({.url = url}, response));
    if (!response.error.empty()) {
        download.error = response.error;
        co_return;
    }
    // Decoding runs on a worker so that a big picture doesn't hold up the routine's thread; the
    // texture is made afterwards, back in the routine.
    auto decoding = Workers::Run([file = std::move(response.body)] {
        return file.size() > kLargestPictureFile ? std::nullopt : Picture::Decode(file);
    });
    // Waiting until the work is done keeps get() below from blocking.
    AWAIT(Until([&] { return Workers::IsDone(decoding); }));
    if (std::optional<Picture> picture = decoding.get()) {
        download.texture = std::make_shared<Texture>(std::move(*picture));
        download.texture->SetFilter(TextureFilter::Trilinear);
    } else {
        download.error = "The picture is broken or too large";
    }
}

}  // namespace gridlane
