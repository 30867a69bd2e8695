// The device of the scripted player: runs the real game, without a display, on a clock that only frames move.
#pragma once

#include <atomic>
#include <map>

#include "engine/assets/scene_loader.h"
#include "engine/program/test_frame.h"
#include "tools/play/direct_http.h"
#include "tools/play/direct_sockets.h"

namespace gridlane {

/// Only one can exist in a process. Its region is the United States. All starts of the game happen in this process, so
/// the game's static variables keep their values between them.
class Device : Site, TestFrame {
public:
    static constexpr double kFrame = 1.0 / 60;
    /// Where a request is when the game is killed.
    enum class Moment { BeforeTheServer, BeforeItsAnswer };

    explicit Device(Site& server);
    ~Device() override;

    /// Deletes everything in the data folder, which must be a temporary one.
    static void Wipe();
    void SetRegion(const std::string& locale);
    void SetFeature(const std::string& name, bool isOn);
    /// Lets offers come up on the home screen. Without this, the player has already seen the welcome box and the
    /// starter offer.
    void LetOffersCome() { m_letsOffersCome = true; }
    /// Lets news come up on the home screen. Without this, the player has already seen them.
    void LetNewsCome() { m_letsNewsCome = true; }
    /// Lets the game start with its debug panel.
    void SetDebugging() { m_isDebugging = true; }

    /// Loads a scene of the lab instead of the game's main scene.
    void SetScene(std::function<void()> load) { m_loadScene = std::move(load); }

    bool IsRunning() const { return m_isRunning; }
    void StartGame();
    /// Ends the game as if its window were closed: it can still save.
    void QuitGame();
    /// Ends the game at once: it can't save anything more.
    void KillGame();
    /// Kills the game as soon as it sends a request to that path, which may end with "*".
    void KillGameAt(std::string path, Moment moment) { m_killAt = {std::move(path), moment}; }

    /// If the game is minimised or doesn't run, only time passes.
    void RunFrame(double seconds = kFrame);
    /// The seconds since the device was switched on.
    double Now() const { return Clock::RealTime(); }

    /// Called with the CPU time in milliseconds: of each frame, without the work of the server and the workers in it,
    /// and of each answer of the server, with its path.
    std::function<void(double)> onFrame;
    std::function<void(double, const std::string&)> onAnswer;

    /// The CPU time of this thread so far, without the work of the server and the workers on it.
    double OwnMilliseconds() const;

    bool IsServerAtWork() const { return m_isServerAtWork; }
    const DirectHttp& Connection() const { return *m_http; }
    /// Deletes the record of sent requests, which over weeks would look like a memory leak of the game.
    void ForgetRequests() { m_http->sent = {}; }
    /// The time at which a request was last under way.
    double LastTraffic() const { return m_lastTraffic; }
    void SetHasBrowser(bool hasBrowser) { m_hasBrowser = hasBrowser; }
    /// The addresses that the game has opened in the browser.
    const std::vector<std::string>& OpenedAddresses() const { return m_openedAddresses; }
    /// The notifications that the desktop has shown since the last call, each as "Title: text".
    std::vector<std::string> TakeNotifications() { return std::exchange(m_notifications, {}); }

private:
    WebAnswer Answer(const WebRequest& request) override;
    std::unique_ptr<Conversation> Open(const WebRequest&, std::shared_ptr<ServerSocket>) override { return nullptr; }
    WebAnswer AskServer(const WebRequest& request);
    void ClearAway();

    Site& m_server;
    std::shared_ptr<DirectHttp> m_http = std::make_shared<DirectHttp>(static_cast<Site&>(*this));
    DirectSockets m_sockets{m_server};
    std::function<void()> m_loadScene = [] { SceneLoader::Load("Main", LoadScene::Replace); };
    std::map<std::string, bool> m_featuresBefore;
    bool m_letsOffersCome = false;
    bool m_letsNewsCome = false;
    bool m_isDebugging = false;
    std::optional<std::pair<std::string, Moment>> m_killAt;
    std::vector<std::string> m_openedAddresses;
    std::vector<std::string> m_notifications;
    double m_lastTraffic = 0;
    double m_serverMilliseconds = 0;  // the server's CPU time so far
    bool m_hasBrowser = true;
    bool m_isRunning = false;
    bool m_isDoomed = false;
    std::atomic<bool> m_isServerAtWork = false;
};

/// Uses a new, empty data folder for this process, and deletes it in the end.
class TemporaryDataFolder {
public:
    TemporaryDataFolder();
    ~TemporaryDataFolder();
};

}  // namespace gridlane
