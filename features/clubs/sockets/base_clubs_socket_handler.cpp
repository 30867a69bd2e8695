/*
 * Takes socket messages to the main thread. A standard exception while reading a frame ends in a
 * warning here instead of leaving the socket's callback.
 */
#include "features/clubs/sockets/base_clubs_socket_handler.h"

#include "engine/program/main_thread.h"
#include "features/clubs/clubs_manager.h"

namespace gridlane {

BaseClubsSocketHandler::BaseClubsSocketHandler(ClubsManager& clubsManager) : m_clubsManager(clubsManager) {}

void BaseClubsSocketHandler::OnDataReceiveSuccess(IGameSocket&, const std::string& dataAsString, const std::string&) {
    if (dataAsString.empty()) {
        return;
    }
    try {
        ReadFrame(dataAsString);
    } catch (const std::exception& error) {
        Log::Warning(fmt::format("A frame of a club socket was dropped: {}", error.what()));
    }
}

void BaseClubsSocketHandler::HandOver(std::function<void()> work) {
    // Don't call this from a constructor: weak_from_this is still empty there, and the work would
    // be dropped without a word.
    MainThread::Answer([watched = weak_from_this(), work = std::move(work)] {
        if (auto handler = watched.lock(); handler && handler->m_clubsManager) {
            work();
        }
    });
}

}  // namespace gridlane
