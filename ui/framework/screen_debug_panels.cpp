// The debug panels of the screen manager and its helpers.
#include <imgui.h>

#include "contracts/ui/ui_event_code.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/immediate_gui.h"
#include "foundation/events/event_router.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_collection.h"
#include "ui/framework/screen_manager.h"
#include "ui/framework/screen_vfx.h"
#include "ui/widgets/screen_images.h"

namespace gridlane {

namespace {

std::string NameOf(const Ref<ScreenBase>& screen) {
    return screen ? screen->Owner().Name() : "none";
}

// A null screen prints "none" and then loops over an empty list, so entries whose screen is gone
// can be passed in as they are.
void ShowWithCanvases(const Ref<ScreenBase>& screen) {
    ImmediateGui::Text(NameOf(screen));
    for (const Ref<Canvas>& canvas : screen ? screen->Canvases() : std::vector<Ref<Canvas>>()) {
        if (canvas) {
            std::string camera = canvas->GetCamera() ? canvas->GetCamera()->Owner().Name() : "no camera";
            ImmediateGui::Text(fmt::format("\t{}: {}, order {}, distance {}", canvas->Owner().Name(), camera,
                                           canvas->SortingOrder(), canvas->PlaneDistance()));
        }
    }
}

}  // namespace

void ScreenManager::RenderDebugPanel() {
    ImmediateGui::Text("Top screen: " + NameOf(m_topScreen));
    ImmediateGui::Text("Top popup: " + NameOf(m_popups.Top()));
    ImmediateGui::Text(m_inputEnabled ? "Input is enabled" : "Input is disabled");
    for (const WaitingPopup& waiting : m_popupsWaitingForBlur) {
        ImmediateGui::Text("Waits for its blur: " + NameOf(waiting.popup));
    }
    if (ImmediateGui::Button("Hide all screens", m_screenCollection != nullptr)) {
        m_screenCollection->DebugSetAllScreenCanvasAlpha(0);
    }
    ImGui::SameLine();
    if (ImmediateGui::Button("Show all screens", m_screenCollection != nullptr)) {
        m_screenCollection->DebugSetAllScreenCanvasAlpha(1);
    }
    ImmediateGui::Text("<color=link>Screens</color>");
    // New screens are added at the back of the stack, so the last one listed is the one on top.
    std::ranges::for_each(m_screenStack, ShowWithCanvases);
    ImmediateGui::Text("<color=link>Popups</color>");
    std::ranges::for_each(m_popups.Open(), ShowWithCanvases);
}

void ScreenVFX::RenderDebugPanel() {
    for (const auto& [name, prefab] : m_loadedPrefabsLookup) {
        ImmediateGui::Text(name);
    }
}

void ScreenImages::RenderDebugPanel() {
    if (ImmediateGui::Button("Reset")) {
        // The cache is emptied before the event goes out, because ScreenManager answers the event
        // at once by refreshing the screen at the back of its stack, which can then ask for its
        // images anew.
        ClearAllCachedImages(false, true);
        Route(UIEventCode::Screen_RefreshContent);
    }
    // Entries are grouped by flag, not listed once: an image with two flags appears under both, so
    // the counts may add up to more than the size of the cache. Flags that no entry has are left
    // out.
    for (const EnumType::Entry& flag : TypeOf<ScreenImageFlags>().Entries()) {
        auto isMeant = [&](const auto& cached) {
            return HasAny(cached.second.imageFlags, static_cast<ScreenImageFlags>(flag.value));
        };
        auto count = std::ranges::count_if(m_cachedEntries, isMeant);
        if (count == 0) {
            continue;
        }
        ImmediateGui::Text(fmt::format("{} - {}", flag.name, count));
        for (const auto& [path, entry] : m_cachedEntries) {
            // The pair is built only because isMeant, written for the elements of the map, reads
            // the entry as its second member.
            if (isMeant(std::pair(path, entry))) {
                ImmediateGui::Text("\t" + path +
                                   (entry.cacheUntilRelease  ? " - LOCKED - { CacheUntilRelease }"
                                    : !entry.CanBeReleased() ? " - LOCKED - { CanBeReleasedCheck }"
                                                             : ""));
            }
        }
    }
}

}  // namespace gridlane
