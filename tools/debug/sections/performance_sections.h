// Sections that show how fast the program runs and how much memory it uses, and that slow it down.
#pragma once

#include <thread>

#include "tools/debug/performance_overlay.h"
#include "tools/debug/sections/debug_section_component.h"

namespace gridlane {

/// There is no garbage collector, so the lines about it read 0.
class DebugMemoryInfo final : public DebugSectionComponent {
    DESCRIBE(DebugMemoryInfo, DebugSectionComponent)
public:
    static std::string UsedMemoryText(size_t bytes);
    void RenderDebugPanel() override;
};

/// Shows or hides the frame rate in a corner of the window.
class FPSCounter final : public DebugSectionComponent {
    DESCRIBE(FPSCounter, DebugSectionComponent, m_readOut)
public:
    void RenderDebugPanel() override;

private:
    Ref<SceneObject> m_readOut;
    bool m_counterEnabled = false;
};

class SyncVBlankDebug final : public DebugSectionComponent {
    DESCRIBE(SyncVBlankDebug, DebugSectionComponent)
public:
    void RenderDebugPanel() override;

private:
    Ref<SceneObject> m_overlayManager;  // null while there is no overlay
};

/// Chooses what an overlay shows, and where.
class OverlayDebugMenu final : public DebugSectionComponent {
    DESCRIBE(OverlayDebugMenu, DebugSectionComponent, overlay)
public:
    void RenderDebugPanel() override;

private:
    void ChooseMode(const std::string& name, PerformanceOverlay::Mode& mode);
    /// A DebugChoice that also switches the overlay on, so that its effect can be seen at once.
    template <class T>
    void Choose(const std::string& name, T& value, std::initializer_list<std::pair<const char*, T>> choices);

    Ref<PerformanceOverlay> overlay;
};

/// Keeps processor cores busy, to see how the game runs on a machine that has other work.
class DebugFakeLoad final : public DebugSectionComponent {
    DESCRIBE(DebugFakeLoad, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
    void StopThreads();

protected:
    void OnDestroyed() override;

private:
    static void HitThread(const std::stop_token& stop);
    Routine HitForegroundThread();

    std::vector<std::jthread> m_threads;
    std::vector<Started> m_routines;
};

}  // namespace gridlane
