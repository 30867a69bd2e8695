// The popups above the screens, from the first one opened to the top one.
#pragma once

#include <string>
#include <vector>

#include "engine/core/object.h"

namespace gridlane {

class PopupBase;
class ScreenBase;
class ScreenCameras;

/// Each popup is drawn above those that came before it, even while they are still disappearing. A camera of their own
/// draws them, in front of the blurred picture of what is beneath.
class PopupStack {
public:
    /// `cameras` is the screen manager's own reference, which is still empty at first.
    explicit PopupStack(const Ref<ScreenCameras>& cameras) : m_screenCameras(cameras) {}

    /// Those that are open. One that is disappearing no longer counts.
    const std::vector<Ref<PopupBase>>& Open() const { return m_popupList; }
    Ref<PopupBase> Top() const;
    int CountOf(const std::string& popupName) const;
    /// Also true for one that is still disappearing.
    bool CanBeSeen(const ScreenBase* popup) const;
    bool HaveAllArrived() const;
    /// Added to the sorting orders of the next popup, so that it is on top.
    int SortingOrderModifier() const { return m_popupSortingOrderModifier; }

    void Push(const Ref<PopupBase>& popup);
    /// Returns false if it isn't open.
    bool Remove(const Ref<PopupBase>& popup) { return std::erase(m_popupList, popup) > 0; }
    std::vector<Ref<PopupBase>> RemoveAll() { return std::exchange(m_popupList, {}); }
    void OnDisappeared(const Ref<PopupBase>& popup);
    /// Gives all cameras back to the screens.
    void ShowScreensAlone() const;

private:
    void SetCamerasFor(PopupBase& popup) const;

    const Ref<ScreenCameras>& m_screenCameras;
    std::vector<Ref<PopupBase>> m_popupList;
    std::vector<Ref<PopupBase>> m_shownPopups;  // all of m_popupList, and those that are still disappearing
    int m_popupSortingOrderModifier = 0;
};

}  // namespace gridlane
