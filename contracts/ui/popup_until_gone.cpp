#include "contracts/ui/popup_until_gone.h"

#include <memory>
#include <utility>

#include "contracts/game/game.h"
#include "contracts/game/same_player.h"
#include "contracts/ui/i_screen_manager.h"
#include "engine/program/main_thread.h"

namespace gridlane {

namespace {

/// Belongs to a popup's close action. If the popup is removed, that action is destroyed without being called, and so is
/// this object. When the whole game ends, nothing is to go on.
class PopupEnd {
public:
    PopupEnd(Ref<IScreenManager> screens, std::function<void(bool isRead)> ended)
        : m_screens(std::move(screens)), m_ended(std::move(ended)) {}
    ~PopupEnd() {
        if (m_ended) {
            MainThread::Answer([screens = std::move(m_screens), ended = std::move(m_ended)] {
                if (screens) {
                    ended(false);
                }
            });
        }
    }

    void Now() {
        if (auto ended = std::exchange(m_ended, nullptr)) {
            ended(true);
        }
    }

private:
    Ref<IScreenManager> m_screens;
    std::function<void(bool)> m_ended;
};

}  // namespace

void OpenPopupUntilGone(const std::string& name, const Param& parameter, std::function<void()> ended,
                        IfAlreadyOpen taken) {
    auto wasOpened = std::make_shared<bool>(false);
    auto gone = [name, parameter, ended = std::move(ended), taken, wasOpened,
                 player = PlayerOfThisRun::Number()](bool isRead) {
        bool isMissing = taken == IfAlreadyOpen::Insist ? !isRead : taken == IfAlreadyOpen::Wait && !*wasOpened;
        if (!isMissing || player != PlayerOfThisRun::Number()) {
            ended();
        } else {
            OpenPopupUntilGone(name, parameter, ended, taken);
        }
    };
    Ref<IScreenManager> screens = Game::Find<IScreenManager>();
    screens->OpenPopup(
        name, parameter, [wasOpened](PopupBase&) { *wasOpened = true; },
        [end = std::make_shared<PopupEnd>(screens, std::move(gone))] { end->Now(); });
}

}  // namespace gridlane
