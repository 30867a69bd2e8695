/*
 * Holds the one running Game, which registers itself in OnCreated or is looked up by Get. After
 * OnDestroyed, Get refuses to search the scene until another Game is created.
 */
#include "contracts/game/game.h"

#include "contracts/game/i_server_date_time_service.h"
#include "engine/program/clock.h"
#include "engine/program/program.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(Game)

Ref<Game> Game::Get() {
    if (!m_instance) {
        if (m_destroyed) {
            DebugUtils::LogErrorFromStatic(
                " Game instance was destroyed during application shutdown. It will NOT be re-created!", "Get");
            return nullptr;
        }
        m_instance = Scene::Find<Game>(Inactive::Include);
    }
    return m_instance;
}

DateTime Game::ServerTime() {
    // Asks Exists rather than Get, which would log an error after the game has ended.
    return Exists() ? Find<IServerDateTimeService>()->GetServerDateTime() : Clock::UtcNow();
}

void Game::SetRequestContext(RequestAnalyticsContext context, std::string id, std::string name) {
    m_requestContext = context;
    m_requestContextId = std::move(id);
    m_requestContextName = std::move(name);
}

void Game::QuitGame() {
    Program::Quit();
}

void Game::OnCreated() {
    m_isPlaying = true;
    m_dependencyInjector = std::make_shared<LightDependencyInjector>();
    m_destroyed = m_allScreensLoaded = false;
    SetRequestContext(RequestAnalyticsContext::Unknown, "", "");
    // Get may have found this object in the scene already.
    if (!m_instance) {
        m_instance = this;
    }
}

void Game::OnDestroyed() {
    m_destroyed = true;
    // Raises m_caching, so each Find<T> gives up its stored Ref at its next call instead of
    // returning a part of the ended game.
    ForgetFoundParts();
}

}  // namespace gridlane
