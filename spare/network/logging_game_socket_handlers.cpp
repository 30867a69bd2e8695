/*
 * Turns the events of a socket into lines of the log. Each handler builds its text and gives it to
 * Write, which puts the class's name in front, or drops the text while logging is off. Only an
 * unusual close code is written as an error; failures to send or receive, and OnError itself, are
 * written as information.
 */
#include "spare/network/logging_game_socket_handlers.h"

namespace gridlane {

namespace {

constexpr int kNormalClosure = 1000;
// WebSocket reports this when the other side closed without giving a code, so it is no error here.
constexpr int kNoStatus = 1005;

}  // namespace

std::string LoggingGameSocketHandler::DebugClassName() const {
    // Gives the run-time type, so a derived handler logs under its own name.
    std::string name = TypeName(typeid(*this));
    // Cuts off the namespaces: "a::b::C" gives "C". Without a colon rfind returns npos, and adding
    // 1 wraps it to 0, so the whole name stays.
    return "[" + name.substr(name.rfind(':') + 1) + "]";
}

void LoggingGameSocketHandler::Write(LogLevel level, const std::string& text) const {
    if (m_isEnabled) {
        (level == LogLevel::Error ? Log::Error : Log::Info)(DebugClassName() + text);
    }
}

void LoggingGameSocketHandler::OnOpen(IGameSocket&) {
    Write(LogLevel::Info, "::OnOpen");
}

void LoggingGameSocketHandler::OnClose(IGameSocket&, const std::string& closeMessage, int closeCode) {
    if (closeCode == kNormalClosure || closeCode == kNoStatus) {
        Write(LogLevel::Info, "::OnClose - Socket closed.");
    } else {
        Write(LogLevel::Error,
              fmt::format("::OnClose - Scoket reported close error: {} Code = {}", closeMessage, closeCode));
    }
}

void LoggingGameSocketHandler::OnDataReceiveSuccess(IGameSocket&, const std::string& dataAsString,
                                                    const std::string& dataAsRawData) {
    Write(LogLevel::Info, "::OnDataReceiveSuccess - Finished received data string: " + dataAsString);
    Write(LogLevel::Info, "::OnDataReceiveSuccess - Finished received data raw: " + dataAsRawData);
}

void LoggingGameSocketHandler::OnDataReceiveFailure(IGameSocket&, const std::string& errorMessage) {
    Write(LogLevel::Info, "::OnDataReceiveFailure - Scoket reported error: " + errorMessage);
}

void LoggingGameSocketHandler::OnSendBegin(IGameSocket&, const std::string& sentData) {
    Write(LogLevel::Info, "::OnSendBegin - Sent packet: " + sentData);
}

void LoggingGameSocketHandler::OnSendSuccess(IGameSocket&, int sizeOfSentData) {
    Write(LogLevel::Info, fmt::format("::OnSendSuccess - Size of sent data = {}", sizeOfSentData));
}

void LoggingGameSocketHandler::OnSendFailure(IGameSocket&, const std::string& errorMessage) {
    Write(LogLevel::Info, "::OnSendFailure - Scoket reported error: " + errorMessage);
}

void LoggingGameSocketHandler::OnError(IGameSocket&, const std::string& errorMessage, GameSocketErrorCode) {
    Write(LogLevel::Info, "::OnError - Message = " + errorMessage);
}

void HelloWorldGameSocketHandler::HelloWorld(const std::string& payload) {
    Write(LogLevel::Info, "::OnDataReceiveSuccess - " + payload);
}

}  // namespace gridlane
