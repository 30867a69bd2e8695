/*
 * Keeps two lists: the open popups, whose last entry is the top one, and the shown ones, which
 * also hold those still disappearing. Push adds to both, Remove takes a popup only from the first,
 * and OnDisappeared finally takes it from the second. The sorting order modifier grows with each
 * push and is worked out again from what is still shown after each disappearance. When no popup is
 * open any more, the cameras go back to the screens.
 */
#include "ui/framework/popup_stack.h"

#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"

namespace gridlane {

Ref<PopupBase> PopupStack::Top() const {
    return m_popupList.empty() ? nullptr : m_popupList.back();
}

int PopupStack::CountOf(const std::string& popupName) const {
    return static_cast<int>(std::ranges::count_if(m_popupList, [&](const Ref<PopupBase>& popup) {
        return !popupName.empty() && popup && popup->Owner().Name() == popupName;
    }));
}

bool PopupStack::CanBeSeen(const ScreenBase* popup) const {
    return std::ranges::any_of(m_shownPopups, [&](const Ref<PopupBase>& shown) { return shown.Get() == popup; });
}

bool PopupStack::HaveAllArrived() const {
    // References that have become empty count as arrived, and so does an empty list.
    return std::ranges::all_of(m_shownPopups,
                               [](const Ref<PopupBase>& shown) { return !shown || shown->HasTransitionedIn(); });
}

void PopupStack::Push(const Ref<PopupBase>& popup) {
    bool isBlurred = popup->GetBlurType() != BlurType::None;
    if (isBlurred && !m_popupList.empty()) {
        // The blurred picture already exists. The popups beneath give the popups' camera to the new one.
        popup->SetReuseBlurredBackground(true);
        for (const Ref<PopupBase>& open : m_popupList) {
            if (open) {
                open->SetReuseBlurredBackground(true);
                open->TemporarySwitchToCamera(m_screenCameras ? m_screenCameras->FrontLayers() : nullptr);
            }
        }
    }
    // Must come before the popup enters the list, because SetCamerasFor takes Top() for the popup
    // beneath. It also needs the modifier from before the increase.
    SetCamerasFor(*popup);
    // A first popup with two canvases gets modifier 0 and leaves 2 for the next one.
    m_popupSortingOrderModifier += static_cast<int>(popup->Canvases().size());
    m_popupList.push_back(popup);
    m_shownPopups.push_back(popup);
    if (isBlurred) {
        Route(UIEventCode::TopBar_SetLayerForBlur, popup);
    }
}

void PopupStack::SetCamerasFor(PopupBase& popup) const {
    if (!m_screenCameras || !m_screenCameras->PopupLayers()) {
        return;
    }
    Ref<Camera> camera = m_screenCameras->PopupLayers();
    camera->SetEnabled(true);
    float distance = popup.CameraPlaneDistance();
    if (Ref<PopupBase> beneath = Top()) {
        // A popup beneath with a camera of its own draws this one too, at the same plane distance.
        camera = beneath->HasUICamera() ? beneath->UICamera() : camera;
        distance = beneath->CameraPlaneDistance();
    }
    popup.SetScreenSpaceCamera(camera, distance, m_popupSortingOrderModifier);
}

void PopupStack::OnDisappeared(const Ref<PopupBase>& popup) {
    // Empty references go as well, which is why the loop below needn't check for them.
    std::erase_if(m_shownPopups, [&](const Ref<PopupBase>& shown) { return !shown || shown == popup; });
    // A popup that was opened while this one was disappearing keeps its sorting order, and the next one must be above
    // it.
    m_popupSortingOrderModifier = 0;
    for (const Ref<PopupBase>& shown : m_shownPopups) {
        // The layer is taken out again, since SetScreenSpaceCamera adds it. In a layer of 1000, a
        // highest order of 1004 gives 5.
        int above = shown->GetHighestCanvasSortingOrder() + 1 - shown->SortingOrder();
        m_popupSortingOrderModifier = std::max(m_popupSortingOrderModifier, above);
    }
    if (Ref<PopupBase> top = Top()) {
        // Undoes the temporary switch that Push made when a blurred popup came on top.
        top->TemporarySwitchToCamera(top->ScreenSpaceCamera());
        Route(UIEventCode::TopBar_SetLayerForBlur, top);
    } else {
        ShowScreensAlone();
    }
}

void PopupStack::ShowScreensAlone() const {
    Route(UIEventCode::ScreenShotBlur_SetType, BlurType::None);
    Route(UIEventCode::TopBar_SetLayerForBlur);
    if (m_screenCameras) {
        if (m_screenCameras->PopupLayers()) {
            m_screenCameras->PopupLayers()->SetEnabled(false);
        }
        m_screenCameras->EnableAll(true);
    }
}

}  // namespace gridlane
