// How the screen manager opens and closes popups.
#include "contracts/ui/ui_event_code.h"
#include "engine/assets/object_template.h"
#include "engine/core/while_alive.h"
#include "engine/ui/pointer.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_collection.h"
#include "ui/framework/screen_manager.h"

namespace gridlane {

namespace {

/// Takes taps and ignores them. Without it, a tap would go to the popup, which may itself be a button.
class TapSwallower : public Component, public IPointerClick {
    DESCRIBE(TapSwallower, Component)

public:
    void OnPointerClick(PointerEvent&) override {}
};
DESCRIBED(TapSwallower)

/// While a popup disappears, a second tap must neither do anything in it nor reach what is beneath it.
void CatchTaps(PopupBase& popup) {
    SceneObject& shield = SceneObject::Create("Shield", &popup.Owner());
    shield.MakeRect().Stretch();
    shield.AddComponent<Image>().SetColor(Color(0, 0, 0, 0));
    shield.AddComponent<TapSwallower>();
}

}  // namespace

// A name can come again only when no popup of that name is open, loading or waiting for the blur;
// two card popups are the exception.
bool ScreenManager::MayOpenPopup(const std::string& popupName) const {
    auto isWaiting = [&](const WaitingPopup& waiting) {
        return waiting.popup && waiting.popup->Owner().Name() == popupName;
    };
    int open = m_popups.CountOf(popupName);
    // A popup on its way is counted once: by its name while it loads, then by its object while it
    // waits for the blur.
    auto onTheirWay =
        std::ranges::count(m_loadingPopups, popupName) + std::ranges::count_if(m_popupsWaitingForBlur, isWaiting);
    if (open + onTheirWay == 0) {
        return true;
    }
    // While one card is shown in a popup, the player can open another one from there.
    bool mayOpenTwice = popupName == "CardSplitScreenInfoPopup" ||
                        (popupName == "CardInfoPopup" && IsNamedPopupOpen("CardUpgradePopup"));
    // With CardUpgradePopup open and one CardInfoPopup open, the counts are 1 and 0, so a second
    // card may come. While that one loads they are 1 and 1, and a third request is refused.
    return mayOpenTwice && open == 1 && onTheirWay == 0;
}

void ScreenManager::OpenPopup(const std::string& popupName, const Param& parameter,
                              std::function<void(PopupBase&)> popupLoadedAction, std::function<void()> onCloseAction) {
    if (!MayOpenPopup(popupName)) {
        return;
    }
    auto onLoaded = [this, popupName, parameter, loaded = std::move(popupLoadedAction),
                     closed = std::move(onCloseAction)](const std::shared_ptr<ObjectTemplate>& prefab) {
        OnPopupLoaded(popupName, prefab, parameter, loaded, closed);
    };
    if (!m_asyncLoadDelegate->LoadResource(popupName, false, WhileAlive(this, std::move(onLoaded)))) {
        Log::Error("Unable to load popup named: " + popupName);
        return;
    }
    m_loadingPopups.push_back(popupName);
    // OnPopupLoaded ends with EnableInputWhenSettled even if there is no prefab, so a failed load
    // doesn't skip that step.
    EnableInput(false);
}

void ScreenManager::OnPopupLoaded(const std::string& popupName, const std::shared_ptr<ObjectTemplate>& prefab,
                                  const Param& parameter, const std::function<void(PopupBase&)>& popupLoadedAction,
                                  std::function<void()> onCloseAction) {
    if (!prefab) {
        Log::Error("Unable to load popup named: " + popupName);
    }
    // Null if the prefab is missing or has no PopupBase. The steps below still run then, to take
    // the name off the list and settle the input.
    Ref<PopupBase> popup = prefab ? MakePopup(popupName, *prefab) : nullptr;
    if (popup) {
        popup->OnCloseAction = std::move(onCloseAction);
        Route(UIEventCode::Screen_Loaded, popup);
        ShowPopupWhenBlurred(popup, parameter);
    }
    // Only now, when the popup is already among the open or waiting ones. Erased earlier, it would
    // be in no list for a moment, and MayOpenPopup could let a duplicate through.
    std::erase(m_loadingPopups, popupName);
    if (popup && popupLoadedAction) {
        popupLoadedAction(*popup);
    }
    EnableInputWhenSettled();
}

Ref<PopupBase> ScreenManager::MakePopup(const std::string& popupName, const ObjectTemplate& prefab) {
    SceneObject& object = prefab.Instantiate();
    object.SetName(popupName);
    object.SetParent(m_screenCollection ? &m_screenCollection->Owner() : &Owner(), Keep::Local);
    Ref<PopupBase> popup = object.Find<PopupBase>();
    if (!popup) {
        Log::Error(popupName + " does not have a PopupBase derived behaviour at its root.");
        // Nothing else refers to the new object, so it would otherwise stay in the scene.
        object.Destroy();
        return nullptr;
    }
    Tell(popup, [](ScreenBase& made) {
        made.OnInit({});
        made.BroadcastOnInit({});
    });
    return popup;
}

// ---- Waiting for the blurred picture

void ScreenManager::ShowPopupWhenBlurred(const Ref<PopupBase>& popup, const Param& parameter) {
    auto wantsBlur = [](const Ref<PopupBase>& any) { return any && any->GetBlurType() != BlurType::None; };
    // An open popup with a blur means that the picture already exists, so only the first such
    // popup needs a new one.
    bool needsPicture = wantsBlur(popup) && std::ranges::none_of(m_popups.Open(), wantsBlur);
    bool isFirst = m_popupsWaitingForBlur.empty();
    // Once one popup waits, later ones queue behind it even if they need no blur, which keeps
    // their order. If A wants a blur and B doesn't, B still appears after A. Before the manager
    // listens to events, all popups queue.
    if (isFirst && !needsPicture && IsListening()) {
        ShowPopup(popup, parameter);
        return;
    }
    popup->Owner().SetActive(false);
    m_popupsWaitingForBlur.push_back({popup, parameter});
    // One request serves the whole queue, because ShowWaitingPopups shows everything that has
    // gathered by then.
    if (isFirst && IsListening()) {
        RequestBlur();
    }
}

// The queue must not be empty here. Its first popup decides: if it was destroyed or wants no blur,
// which can happen when it was queued before the manager listened, there is no picture to wait
// for.
void ScreenManager::RequestBlur() {
    const Ref<PopupBase>& first = m_popupsWaitingForBlur.front().popup;
    if (first && first->GetBlurType() != BlurType::None) {
        Route(UIEventCode::ScreenShotBlur_SetType, first->GetBlurType());
    } else {
        ShowWaitingPopups();
    }
}

void ScreenManager::ShowWaitingPopups() {
    // The list is emptied before the loop, so a popup that starts to wait during ShowPopup goes
    // into the new list and doesn't disturb the iteration.
    for (const WaitingPopup& waiting : std::exchange(m_popupsWaitingForBlur, {})) {
        if (waiting.popup) {
            ShowPopup(waiting.popup, waiting.parameter);
        }
    }
}

// A popup that still waits was never shown, so it needs no transition out. The return value tells
// ClosePopup that the work is done.
bool ScreenManager::DropWaitingPopup(const Ref<PopupBase>& popup) {
    if (!std::erase_if(m_popupsWaitingForBlur, [&](const auto& waiting) { return waiting.popup == popup; })) {
        return false;
    }
    // Routed before Destroy, so that the receivers still get a living popup.
    Route(UIEventCode::Popup_Closed, popup);
    popup->Owner().Destroy();
    EnableInputWhenSettled();
    return true;
}

// ---- Showing and closing popups

void ScreenManager::ShowPopup(const Ref<PopupBase>& popup, const Param& parameter) {
    m_popups.Push(popup);
    TransitionScreenIn(popup, parameter, false);
    // The outgoing screen is null because a popup replaces nothing; what lies beneath it stays.
    StartRoutine(AwaitArrival(nullptr, popup));
}

void ScreenManager::ClosePopup(const Ref<PopupBase>& popupToClose, bool doForceClose) {
    Ref<PopupBase> popup = popupToClose;  // a copy, because `popupToClose` may refer to an entry of the list
    if (!popup || DropWaitingPopup(popup) || m_popups.Open().empty()) {
        return;
    }
    // Read before Remove, which changes what Top returns.
    bool wasTop = popup == m_popups.Top();
    if (!m_popups.Remove(popup)) {
        if (!m_popups.CanBeSeen(popup.Get())) {  // otherwise it is already disappearing
            Log::Error("Could not find " + popup->Owner().Name() + " within the popup list!");
        }
        return;
    }
    // If B lies above A, closing B tells A that it becomes the top popup. Closing A changes
    // nothing for B, so no event is sent.
    if (Ref<PopupBase> top = m_popups.Top(); wasTop && top) {
        Route(UIEventCode::Popup_WillBecomeTopPopup, top);
    }
    if (doForceClose) {
        popup->Owner().Destroy();
    } else {
        CatchTaps(*popup);
        TransitionScreenOut(popup, false);
    }
}

// Here the popups still leave by their transition, unlike with doForceClose in ClosePopup, which
// destroys the object at once. None of them is told that it becomes the top popup, since all are
// going.
void ScreenManager::ForceClosePopups() {
    for (const Ref<PopupBase>& popup : m_popups.RemoveAll()) {
        if (popup) {
            TransitionScreenOut(popup, false);
        }
    }
    m_popups.ShowScreensAlone();
}

void ScreenManager::OnPopupRefreshContent(const Param& parameter) {
    if (Ref<PopupBase> top = m_popups.Top()) {
        Tell(top, [&](ScreenBase& popup) { popup.BroadcastOnRefreshContent(parameter); });
    }
}

void ScreenManager::OnPopupWillBecomeTopPopup(PopupBase& popup) {
    if (m_popups.CanBeSeen(&popup)) {
        Tell(&popup, &ScreenBase::BroadcastOnWillBecomeTopPopup);
    }
}

}  // namespace gridlane
