// A section of the debug panel that belongs to one part of the game. It is registered where it is written:
//
//   void DrawGift(DailyRewardManager& gifts) { DebugLine("Total claims: {0}", gifts.TotalGiftsClaimed()); }
//   const DebugPage s_gift("Daily Gift", DebugPage::Progress, &DrawGift);
#pragma once

#include "contracts/game/game.h"
#include "contracts/network/failure_text.h"
#include "contracts/network/i_network_request_handler.h"
#include "engine/core/while_alive.h"
#include "tools/debug/debug_controls.h"
#include "tools/debug/debug_panel.h"

namespace gridlane {

class DebugPage {
public:
    /// The priority of its section, which keeps the pages of a subject together.
    enum Subject { Player = 10, Progress = 20, Store = 30, Services = 40, Screens = 50 };

    DebugPage(std::string name, Subject subject, DebugPanel::RenderDebugGUI draw);
    /// If the game has no such part at the moment, the page says so.
    template <class Part>
    DebugPage(std::string name, Subject subject, void (*draw)(Part&))
        : DebugPage(std::move(name), subject,
                    [draw] { DrawIfThere(Game::Exists() ? Game::Find<Part>() : nullptr, draw); }) {}

    template <class Part, class Draw>
    static void DrawIfThere(const Ref<Part>& part, Draw draw) {
        part ? void(std::invoke(draw, *part)) : DebugHint("It isn't loaded yet, or its feature is switched off.");
    }
    /// For a singleton. The page doesn't create it by looking at it.
    template <class Singleton, class Draw>
    static void DrawIfMade(Draw draw) {
        DrawIfThere(Singleton::Exists() ? Singleton::Get() : nullptr, draw);
    }
};

/// Creates the panel, registers all pages with it, and sends their requests, one at a time.
class DebugPages final : public Component {
    DESCRIBE(DebugPages, Component)
public:
    /// Whether no request is on its way. While one is, the buttons that send requests are disabled.
    static bool CanSend() { return !s_instance->m_isWaiting; }
    /// If the request fails, the log gets `failureWords` and the reason; if it succeeds, the screen behind the panel
    /// is refreshed.
    template <Request R>
    static void Send(const R& request, std::string failureWords, std::function<void(typename R::Answer&)> receive,
                     const RequestOptions& options = {.quiet = true}) {
        auto answered = [receive](const std::shared_ptr<typename R::Answer>& answer) {
            s_instance->m_isWaiting = false;
            receive(*answer);
            RefreshScreen();
        };
        auto failed = [failureWords](int statusCode, const std::string& message) {
            s_instance->m_isWaiting = false;
            LogFailure(failureWords + FailureText(statusCode, message));
        };
        s_instance->m_isWaiting = true;
        Game::Find<IGenericNetworkRequestHandler>()->Send(request, WhileAlive(s_instance.Get(), answered),
                                                          WhileAlive(s_instance.Get(), failed), options);
    }
    static void LogFailure(const std::string& text);

protected:
    void OnCreated() override;
    void OnDestroyed() override;

private:
    static void RefreshScreen();

    static inline Ref<DebugPages> s_instance;
    bool m_isWaiting = false;
};

}  // namespace gridlane
