/*
 * Collects the canvases of an element when it awakes and later sets their camera, distance and
 * order in the drawing. The orders from the template are saved at the start, at the same index as
 * the canvas they belong to, and every later order is computed from them. AwakeCallback must
 * therefore have run before the other methods have anything to work on. Canvases that have been
 * destroyed since stay in the list and are skipped.
 */
#include "ui/framework/canvas_base.h"

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"

namespace gridlane {

DESCRIBED(CanvasBase)

void CanvasBase::AwakeCallback() {
    UIElement::AwakeCallback();
    LocaliseTextComponents();
    Listen({UIEventCode::Language_Switched}, &CanvasBase::LocaliseTextComponents).SetKeep(true);
    m_canvases = Owner().FindAllBelow<Canvas>(Inactive::Include);
    m_canvasGroup = Owner().Find<CanvasGroup>();
    m_canvasSortingOrders.clear();
    for (const Ref<Canvas>& canvas : m_canvases) {
        m_canvasSortingOrders.push_back(canvas->SortingOrder());
    }
}

bool CanvasBase::IsOurs(const Ref<Canvas>& canvas) {
    return canvas && canvas->Owner().Tag() != "ExcludeCanvas";
}

void CanvasBase::SetScreenSpaceCamera(const Ref<Camera>& camera, float planeDistance, int sortingOrderModifier) {
    for (size_t i = 0; i < m_canvases.size(); ++i) {
        if (!IsOurs(m_canvases[i])) {
            continue;
        }
        Canvas& canvas = *m_canvases[i];
        if (canvas.Mode() == CanvasMode::Overlay) {
            canvas.SetCamera(nullptr);
            continue;
        }
        canvas.SetCamera(camera);
        canvas.SetPlaneDistance(planeDistance);
        // With a modifier of 2, a layer of 100 and a template order of 1 the canvas gets 103.
        // Starting from the saved order keeps repeated calls from adding up.
        canvas.SetSortingOrder(sortingOrderModifier + SortingOrder() + m_canvasSortingOrders[i]);
    }
    m_screenSpaceCamera = camera;
}

void CanvasBase::TemporarySwitchToCamera(const Ref<Camera>& camera) {
    for (const Ref<Canvas>& canvas : m_canvases) {
        if (IsOurs(canvas)) {
            canvas->SetCamera(camera);
        }
    }
}

void CanvasBase::EnableCanvases(bool enable) {
    for (const Ref<Canvas>& canvas : m_canvases) {
        if (canvas) {
            canvas->SetEnabled(enable);
        }
    }
}

Ref<Canvas> CanvasBase::GetCanvasWithHighestSortingOrder() const {
    Ref<Canvas> highest;
    for (const Ref<Canvas>& canvas : m_canvases) {
        // On a tie the canvas that comes first in the hierarchy wins.
        if (canvas && (!highest || canvas->SortingOrder() > highest->SortingOrder())) {
            highest = canvas;
        }
    }
    return highest;
}

int CanvasBase::GetHighestCanvasSortingOrder() const {
    Ref<Canvas> highest = GetCanvasWithHighestSortingOrder();
    return highest ? highest->SortingOrder() : -1;
}

}  // namespace gridlane
