/*
 * Runs libcurl transfers on one worker thread while callers poll for the outcome. Send queues a
 * Transfer and returns an exchange that shares it; the worker prepares it, drives it through the
 * multi handle and lets Finish complete the response. While a transfer runs, callers may read only
 * its atomics; the response is the worker's until isDone is true. Dropping the exchange sets
 * isAborted, and the worker then takes the transfer out. Each exchange also keeps the worker
 * alive, so a request can outlast the HttpClient that sent it.
 */
#include "platform/http_client.h"

#include <curl/curl.h>

#include <atomic>
#include <cstdlib>
#include <mutex>
#include <thread>

namespace gridlane {

namespace {

constexpr long kSecondsOfSilence = 60;  // a connection that brings no data for so long is given up

/// What the worker and the caller share of one request.
struct Transfer {
    HttpRequest request;
    HttpResponse response;
    std::atomic<bool> isDone = false;
    std::atomic<bool> isAborted = false;
    std::atomic<float> progress = 0;
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> easy{nullptr, &curl_easy_cleanup};
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, &curl_slist_free_all};

    void Prepare();
    void Finish(CURLcode result);
};

/// The addresses that are reached without a proxy. The game's own server must be among them, or the player's token
/// would go to the proxy. Setting the option replaces what the environment says, so that is repeated here.
std::string WithoutProxy() {
    std::string own = "localhost,127.0.0.1,::1";
    // The lower-case variable wins if both are set.
    const char* others = std::getenv("no_proxy");
    others = others ? others : std::getenv("NO_PROXY");
    if (!others) {
        return own;
    }
    // libcurl takes "*" as a wildcard only when it is the whole value, so it must not be joined to
    // the list. A value of "a,b" is appended after a comma.
    return std::string_view(others) == "*" ? others : own + "," + others;
}

size_t ReceiveBody(char* bytes, size_t, size_t count, void* transfer) {
    // libcurl passes an element size of 1, so count is the number of bytes. Returning another
    // number would make it fail the transfer.
    static_cast<Transfer*>(transfer)->response.body.append(bytes, count);
    return count;
}

int NoteProgress(void* transfer, curl_off_t expected, curl_off_t received, curl_off_t, curl_off_t) {
    // The expected size is 0 while the length is unknown. The progress then stays as it was, and
    // nothing is divided by zero. Returning anything but 0 here could abort the transfer.
    if (expected > 0) {
        static_cast<Transfer*>(transfer)->progress = static_cast<float>(received) / static_cast<float>(expected);
    }
    return 0;
}

size_t ReceiveHeader(char* bytes, size_t, size_t count, void* transfer) {
    auto& headers = static_cast<Transfer*>(transfer)->response.headers;
    // The line comes without a closing null character, so its length must be taken from count.
    std::string_view line(bytes, count);
    if (line.starts_with("HTTP/")) {
        headers.clear();  // the headers before belong to a redirect
    }
    size_t colon = line.find(':');
    if (colon != std::string_view::npos) {
        // If nothing but blanks follows the colon, the search gives npos, and the limit keeps
        // substr from throwing. In "Content-Type: text/html" with its line end, the colon is at
        // 12, the value starts at 14 and its last character is at 22, which gives 9 characters.
        size_t start = std::min(line.find_first_not_of(" \t", colon + 1), count);
        std::string_view value = line.substr(start, line.find_last_not_of(" \t\r\n") + 1 - start);
        headers[std::string(line.substr(0, colon))] = value;
    }
    return count;
}

void Transfer::Prepare() {
    // Called on the worker thread. The handle gets plain pointers to this Transfer, its body and
    // its header list, so the object must neither move nor die before the handle leaves the multi
    // handle.
    easy.reset(curl_easy_init());
    CURL* handle = easy.get();
    curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
    curl_easy_setopt(handle, CURLOPT_URL, request.url.c_str());
    curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
    // Redirects are held to the same protocols, so that an answer can't lead to a local file, for
    // example.
    curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    // libcurl copies string options, so the temporary string may end with this statement.
    curl_easy_setopt(handle, CURLOPT_NOPROXY, WithoutProxy().c_str());
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 5L);
    curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "gzip");
    // Without this, libcurl may use signals for timeouts, which doesn't go with several threads.
    curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
    // The limit is on silence, not on total time: under 1 byte per second for kSecondsOfSilence
    // ends the transfer, while a slow but steady download goes on.
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_LIMIT, 1L);
    curl_easy_setopt(handle, CURLOPT_LOW_SPEED_TIME, kSecondsOfSilence);
    curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, &ReceiveBody);
    curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
    curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, &ReceiveHeader);
    curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
    curl_easy_setopt(handle, CURLOPT_XFERINFOFUNCTION, &NoteProgress);
    curl_easy_setopt(handle, CURLOPT_XFERINFODATA, this);
    // Progress reports are off by default, and NoteProgress would not be called.
    curl_easy_setopt(handle, CURLOPT_NOPROGRESS, 0L);
    if (request.body) {
        // The body isn't copied. Its size is given separately because it may contain null
        // characters, and an empty body still makes a POST.
        curl_easy_setopt(handle, CURLOPT_POSTFIELDS, request.body->data());
        curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
    }
    for (const auto& [name, value] : request.headers) {
        std::string line = name + ": " + value;
        // Appending returns the head of the list, so ownership is released for the call and taken
        // back from its result.
        headers.reset(curl_slist_append(headers.release(), line.c_str()));
    }
    curl_easy_setopt(handle, CURLOPT_HTTPHEADER, headers.get());
}

void Transfer::Finish(CURLcode result) {
    // An HTTP error such as 404 is a completed transfer, too, and keeps its status, headers and
    // body.
    if (result == CURLE_OK) {
        long status = 0;
        curl_easy_getinfo(easy.get(), CURLINFO_RESPONSE_CODE, &status);
        response.status = static_cast<int>(status);
    } else {
        // The whole response is replaced, so half a body or the headers of a broken transfer don't
        // reach the caller.
        response = {.error = curl_easy_strerror(result)};
    }
    // This must stay last: the caller reads the response without a lock as soon as it sees the
    // flag.
    isDone = true;
}

}  // namespace

class HttpClient::Worker {
public:
    // The thread starts at once and uses the other members, which is why m_thread is declared
    // last.
    Worker() : m_multi(curl_multi_init(), &curl_multi_cleanup), m_thread([this] { Run(); }) {}
    ~Worker() {
        m_isEnding = true;
        // A wake-up that comes before the poll isn't lost: the next poll returns at once. It is
        // also the one multi call that libcurl allows from another thread.
        Wake();
        m_thread.join();
    }

    void Add(std::shared_ptr<Transfer> transfer) {
        {
            std::lock_guard lock(m_mutex);
            m_added.push_back(std::move(transfer));
        }
        Wake();
    }
    void Wake() { curl_multi_wakeup(m_multi.get()); }

private:
    void Run() {
        while (!m_isEnding) {
            StartAdded();
            // Coming after StartAdded and before perform, this drops a request that was aborted in
            // the queue before anything is sent.
            std::erase_if(m_running, [this](const auto& transfer) { return transfer->isAborted && Remove(*transfer); });
            int running = 0;
            curl_multi_perform(m_multi.get(), &running);
            FinishDone();
            curl_multi_poll(m_multi.get(), nullptr, 0, 1000, nullptr);
        }
        // Handles must leave the multi handle before either is cleaned up.
        for (const auto& transfer : m_running) {
            Remove(*transfer);
        }
    }

    void StartAdded() {
        std::vector<std::shared_ptr<Transfer>> added;
        {
            std::lock_guard lock(m_mutex);
            // The lock covers only the swap, so Add never waits for Prepare.
            added.swap(m_added);
        }
        for (std::shared_ptr<Transfer>& transfer : added) {
            transfer->Prepare();
            curl_multi_add_handle(m_multi.get(), transfer->easy.get());
            m_running.push_back(std::move(transfer));
        }
    }

    void FinishDone() {
        int left = 0;
        while (CURLMsg* message = curl_multi_info_read(m_multi.get(), &left)) {
            // The result is copied first because the message doesn't survive the removal of its
            // handle.
            CURLcode result = message->data.result;
            char* data = nullptr;
            curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &data);
            auto* done = reinterpret_cast<Transfer*>(data);
            auto at = std::ranges::find(m_running, done, [](const auto& transfer) { return transfer.get(); });
            // The local pointer keeps the transfer alive through Finish, even if the caller drops
            // the exchange meanwhile.
            std::shared_ptr<Transfer> transfer = std::move(*at);
            m_running.erase(at);
            Remove(*transfer);
            transfer->Finish(result);
        }
    }

    bool Remove(Transfer& transfer) {
        curl_multi_remove_handle(m_multi.get(), transfer.easy.get());
        // The constant result lets the call stand inside the condition of erase_if.
        return true;
    }

    std::unique_ptr<CURLM, decltype(&curl_multi_cleanup)> m_multi;
    std::vector<std::shared_ptr<Transfer>> m_running;
    std::mutex m_mutex;
    std::vector<std::shared_ptr<Transfer>> m_added;
    std::atomic<bool> m_isEnding = false;
    std::thread m_thread;
};

namespace {

class CurlExchange : public HttpExchange {
public:
    CurlExchange(std::shared_ptr<Transfer> transfer, std::function<void()> wakeWorker)
        : m_transfer(std::move(transfer)), m_wakeWorker(std::move(wakeWorker)) {}
    ~CurlExchange() override {
        // Only a mark is set here, since the handle may be in use on the worker thread.
        m_transfer->isAborted = true;
        m_wakeWorker();
    }
    bool IsDone() const override { return m_transfer->isDone; }
    float Progress() const override { return m_transfer->progress; }
    const HttpResponse& Response() const override { return m_transfer->response; }

private:
    std::shared_ptr<Transfer> m_transfer;
    std::function<void()> m_wakeWorker;
};

std::shared_ptr<IHttpClient> s_shared;

}  // namespace

std::shared_ptr<IHttpClient> HttpClient::Shared() {
    // Setting a null client makes the next call create a new HttpClient.
    if (!s_shared) {
        s_shared = std::make_shared<HttpClient>();
    }
    return s_shared;
}

void HttpClient::SetShared(std::shared_ptr<IHttpClient> client) {
    s_shared = std::move(client);
}

HttpClient::HttpClient() : m_worker(std::make_shared<Worker>()) {}
HttpClient::~HttpClient() = default;

std::unique_ptr<HttpExchange> HttpClient::Send(HttpRequest request) {
    auto transfer = std::make_shared<Transfer>();
    // The request must be complete before Add, as the worker may read it immediately.
    transfer->request = std::move(request);
    m_worker->Add(transfer);
    return std::make_unique<CurlExchange>(std::move(transfer), [worker = m_worker] { worker->Wake(); });
}

}  // namespace gridlane
