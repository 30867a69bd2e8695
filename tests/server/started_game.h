// The whole game with a server of its own, both in the test's process and on its clock.
#pragma once

#include "contracts/game/game.h"
#include "engine/assets/scene_loader.h"
#include "engine/program/workers.h"
#include "engine/view/graphics.h"
#include "network/server_addresses.h"
#include "platform/corvex_player_prefs.h"
#include "platform/phone.h"
#include "player/deck/player_deck.h"
#include "tests/server/direct_connection.h"
#include "tests/support/frames.h"

namespace gridlane {

/// The player is new, unless an earlier game of the same test has left one. Questions that come before the game are
/// answered by settings.
class GameTest : public testing::Test, protected TestFrame {
protected:
    static void SetUpTestSuite() {
        LoadDesignSheets(GRIDLANE_SOURCE_DIR "/data/sheets");
        Graphics::SetDrawing(false);
    }
    GameTest() {
        Workers::SetRepeatable(true);
        Graphics::SetDrawing(false);  // thousands of frames that nobody looks at
        CorvexPlayerPrefs::DeleteAll();
        CorvexPlayerPrefs::SetString("TargetedAdsConsent", "LimitDataUse", false);
        CorvexBackend_RESTAPI::DeleteTokens();
        CorvexBackend::SetCurrentHostType(HostType::Local);
        ServerAddresses::Set(HostType::Local, std::string(DirectHttp::kHost));
        HttpClient::SetShared(http);
        Phone::Current().secondsUntilDialogsAnswerThemselves = 0.01f;
    }
    ~GameTest() override {
        Graphics::SetDrawing(true);
        Scene::Clear();
        HttpClient::SetShared(nullptr);
        Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
        CorvexPlayerPrefs::LocalPrefs().Save();  // before the data folder is deleted
    }

    /// Runs the game until its login begins.
    static void StartGame() {
        SceneLoader::Load("Main", LoadScene::Replace);
        Phone::Current().secondsUntilDialogsAnswerThemselves = 0.01f;
        ASSERT_TRUE(RunFramesUntil([] { return Game::Exists(); }));
        Phone::Current().secondsUntilDialogsAnswerThemselves = 0;
        ASSERT_TRUE(RunFramesUntil([] { return Game::Find<PlayerDeck>()->DeckHash().has_value(); }));
    }
    /// Restarts the game as if the program had been closed and started again.
    static void RestartGame() {
        Scene::Clear();
        StartGame();
    }
    void Disturb(const char* rules) { server.GetScript().Add(Json::parse(rules)); }

    GameServer server{{.now = [] { return Clock::UtcNow(); }}};
    std::shared_ptr<DirectHttp> http = std::make_shared<DirectHttp>(server);
};

}  // namespace gridlane
