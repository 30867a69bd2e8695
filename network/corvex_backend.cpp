/*
 * Hands calls to the current connection and raises that connection's signals as its own, so that
 * listeners can stay where they are when Init replaces the connection. The Execute overloads
 * differ in the form of the answer: plain JSON, a record read by a formatter, or a Request object
 * that keeps its own state. Records and Request objects that can't be read end in the failure path
 * with status 200.
 */
#include "network/corvex_backend.h"

#include "engine/core/json.h"
#include "engine/program/main_thread.h"
#include "network/formatters/record_formatter.h"

namespace gridlane {

DESCRIBED(CorvexBackend)

void CorvexBackend::Init(std::shared_ptr<IBackend> backend) {
    if (m_backend) {
        m_backend->Stop();
        MainThread::Post([old = m_backend] {});  // keeps it alive: one of its own signals may have called this
    }
    m_backend = std::move(backend);
    // Comes before the signals are connected, so what the connection raises inside its own Init
    // isn't passed on.
    m_backend->Init(*this);

    // Both signals must have the same argument types. The raw pointer is only compared, so the
    // connection's signals don't own the connection.
    auto forward = [this]<class... A>(Signal<A...>& from, Signal<A...>& to) {
        from.Add(this, [this, backend = m_backend.get(), &to](const A&... arguments) {
            if (backend == m_backend.get()) {  // a connection that was replaced may still be finishing an answer
                to.Raise(arguments...);
            }
        });
    };
    forward(m_backend->UpgradeRequired, UpgradeRequired);
    forward(m_backend->UsedOnAnotherDevice, UsedOnAnotherDevice);
    forward(m_backend->EndpointDisabled, EndpointDisabled);
    forward(m_backend->UserChanged, UserChanged);
    forward(m_backend->RegionUnsupported, RegionUnsupported);
    forward(m_backend->RegionSunsetDateReceived, RegionSunsetDateReceived);
    forward(m_backend->WentBackToCopy, WentBackToCopy);
    forward(m_backend->LogInSuccess, ServerLogInSuccess);
    forward(m_backend->LogInFailure, ServerLogInFail);
    forward(m_backend->AccountDeleted, AccountDeleted);
    forward(m_backend->AssociateSuccess, AssociateSuccess);
    forward(m_backend->AssociateFailure, AssociateFail);
    forward(m_backend->LogWritten, ServerLogWritten);
    forward(m_backend->LogErrorWritten, ServerLogErrorWritten);
    forward(m_backend->LogWarningWritten, ServerLogWarningWritten);
}

void CorvexBackend::OnDestroyed() {
    if (m_backend) {
        m_backend->Stop();
        // From here on no signal of the old connection passes the comparison in Init, and Ask
        // gives default values again.
        m_backend = nullptr;
    }
    RegionUnsupported.RemoveAll();
    ServerLogInSuccess.RemoveAll();
    ServerLogInFail.RemoveAll();
}

std::string CorvexBackend::UserIpAddress() const {
    // Before Init the cast gets null and gives null, which ends in "No IP" as well.
    auto* backend = dynamic_cast<IBackendIpAddress*>(m_backend.get());
    return backend ? backend->UserIpAddress() : "No IP";
}

void CorvexBackend::Execute(const std::string& name, const Json& data, RESTAPIRequest::DictionaryAction success,
                            FailureAction failure) {
    m_backend->Execute(name, data, std::move(success), std::move(failure));
}

void CorvexBackend::Execute(const std::string& name, const Json& data, const RecordFormatter& answer,
                            std::function<void(const std::shared_ptr<Record>&)> success, FailureAction failure,
                            RequestPriority priority, std::shared_ptr<const TimeoutErrorSettings> settings) {
    // The formatter is held by reference and must outlive the request. The failure callback is
    // copied, because ExecuteRaw gets the original.
    auto read = [&answer, success = std::move(success), failure](const std::string& text) {
        std::shared_ptr<Record> record;
        try {
            JsonReader json(text);
            record = answer.Read(json);
            json.End();
        } catch (const RecordError& error) {
            Log::Error(fmt::format("An answer can't be read: {}", error.what()));
            if (failure) {
                failure(200, error.what());
            }
            return;
        }
        // Outside the try block, so that an error thrown by the callback isn't taken for an
        // unreadable answer.
        if (success) {
            success(record);
        }
    };
    m_backend->ExecuteRaw(name, data, std::move(read), std::move(failure), priority, std::move(settings));
}

void CorvexBackend::Execute(std::shared_ptr<Request> request,
                            std::function<void(const std::shared_ptr<Request>&)> completed) {
    Json payload = Json::object();
    request->Prepare(payload);
    request->m_statusCode = 0;
    request->m_inProgress = true;
    // Sets the whole result before it tells anybody, so HandleError and the listeners find a
    // complete request with its status and error.
    auto fail = [request, completed](int status, const std::string& message) {
        request->m_inProgress = false;
        request->m_statusCode = status;
        request->m_error = message;
        request->HandleError();
        request->OnFail.Raise(status, message);
        completed(request);
    };
    auto succeed = [request, completed, fail](const Json& answer) {
        try {
            // The request is still in progress here, so a waiting routine sees no half-read
            // result. An exception leads to status 200, and with any status but 0 Succeeded() is
            // false.
            request->ParseResponse(answer);
        } catch (const std::exception& error) {
            fail(200, error.what());
            return;
        }
        request->m_inProgress = false;
        request->OnSuccess.Raise();
        completed(request);
    };
    m_backend->Execute(request->Name(), payload, std::move(succeed), std::move(fail));
}

void CorvexBackend::DeleteAccount(std::function<void(const std::string&)> success, FailureAction failure) {
    auto answered = [success = std::move(success)](const Json& answer) {
        // Calling value() on anything but an object throws, hence the check. An id that is missing
        // or no text becomes an empty text.
        Json userId = answer.is_object() ? answer.value("userId", Json()) : Json();
        success(userId.is_string() ? userId.get<std::string>() : "");
    };
    m_backend->DeleteAccount(kDeleteAccountEndpoint, std::move(answered), std::move(failure));
}

}  // namespace gridlane
