// What the scripted player holds in its hands: the real game, without a display, on a clock that only frames move.
#pragma once

#include <atomic>
#include <filesystem>
#include <map>

#include "engine/assets/scene_loader.h"
#include "engine/program/test_frame.h"
#include "tools/play/direct_http.h"
#include "tools/play/direct_sockets.h"

namespace gridlane {

/// One in a process. It stands in the United States.
/// The game's starts all happen in this process: what the game keeps in static variables survives them.
class Device : Site, TestFrame {
public:
    static constexpr double kFrame = 1.0 / 60;
    /// Of a game that was quit or killed, for what was still on its way to the main thread.
    static constexpr int kFramesAfterItsEnd = 2;
    /// Where a request is when the game is killed.
    enum class Moment { BeforeTheServer, BeforeItsAnswer };

    explicit Device(Site& server);
    ~Device() override;

    /// Empties the data folder, which must be a temporary one.
    static void Wipe();
    void SetRegion(const std::string& locale);
    void SetFeature(const std::string& name, bool isOn);
    /// Otherwise the player has seen the welcome box and the starter offer, and no offer comes up on the home screen.
    void LetOffersCome() { m_letsOffersCome = true; }
    /// Otherwise the player has seen the news that would come up on the home screen.
    void LetNewsCome() { m_letsNewsCome = true; }
    /// The game starts with its debug panel.
    void SetDebugging() { m_isDebugging = true; }

    /// For a scene of the lab, in place of the game's main scene.
    void SetScene(std::function<void()> load) { m_loadScene = std::move(load); }

    bool IsRunning() const { return m_isRunning; }
    void StartGame();
    /// As by closing its window: it saves what it wants.
    void QuitGame();
    /// The data folder stays as it is now.
    void KillGame();
    /// In the frame in which the game next asks for that path, which may end with "*".
    void KillGameAt(std::string path, Moment moment) { m_killAt = {std::move(path), moment}; }

    /// A game that is minimised or doesn't run only has its time go by.
    void RunFrame(double seconds = kFrame);
    /// Seconds since the device was switched on.
    double Now() const { return Clock::RealTime(); }

    /// Each with the CPU time that it took, in milliseconds: a frame, without what the server and the workers have done
    /// in it, and the server's answer to a path.
    std::function<void(double)> onFrame;
    std::function<void(double, const std::string&)> onAnswer;

    /// The CPU time of this thread so far, without what the server and the workers have done on it.
    double OwnMilliseconds() const;

    bool IsServerAtWork() const { return m_isServerAtWork; }
    const DirectHttp& Connection() const { return *m_http; }
    /// The connection forgets what was sent, which over weeks would look like a leak of the game.
    void ForgetRequests() { m_http->sent = {}; }
    /// When a request was last under way.
    double LastTraffic() const { return m_lastTraffic; }
    void SetHasBrowser(bool hasBrowser) { m_hasBrowser = hasBrowser; }
    /// What the game has handed to the browser.
    const std::vector<std::string>& OpenedAddresses() const { return m_openedAddresses; }
    /// What the desktop has shown since the last call, each as "Title: text".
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
    double m_serverMilliseconds = 0;  // in all
    bool m_hasBrowser = true;
    bool m_isRunning = false;
    bool m_isDoomed = false;
    std::atomic<bool> m_isServerAtWork = false;
};

/// Makes an empty folder for this process the data folder, and takes it away again.
class TemporaryDataFolder {
public:
    TemporaryDataFolder();
    ~TemporaryDataFolder();
};

}  // namespace gridlane
