/*
 * Draws sections that show memory use, set the pace of the frames, control the performance overlay
 * and put load on the processor. Each drawing method both shows the current state and applies a
 * pressed button at once. OverlayDebugMenu writes straight into the fields of the overlay, which
 * reads them at its next drawing. DebugFakeLoad owns the threads and routines it starts, and ends
 * them on request or when it is destroyed.
 */
#include "tools/debug/sections/performance_sections.h"

#include "engine/assets/assets.h"
#include "engine/assets/object_template.h"
#include "engine/program/program.h"
#include "engine/view/window.h"
#include "tools/debug/debug_controls.h"

namespace gridlane {

DESCRIBED(DebugMemoryInfo)
DESCRIBED(FPSCounter)
DESCRIBED(SyncVBlankDebug)
DESCRIBED(OverlayDebugMenu)
DESCRIBED(DebugFakeLoad)

std::string DebugMemoryInfo::UsedMemoryText(size_t bytes) {
    // Whole kilobytes are counted first, so a remainder is dropped: 5000 bytes read "0004KB". From
    // 1024 KB on it switches to megabytes with two decimals: 1,572,864 bytes are 1536 KB and read
    // "1.50MB".
    constexpr size_t kKilo = 1024;
    size_t kilobytes = bytes / kKilo;
    return bytes < kKilo       ? fmt::format("Used Memory: {:04}B", bytes)
           : kilobytes < kKilo ? fmt::format("Used Memory: {:04}KB", kilobytes)
                               : fmt::format("Used Memory: {:.2f}MB", static_cast<double>(kilobytes) / kKilo);
}

void DebugMemoryInfo::RenderDebugPanel() {
    ImmediateGui::Text(UsedMemoryText(PerformanceOverlay::HeapBytes()));
    DebugLine("Seconds since last Garbage Collection: 0.00");
    DebugRow row;
    // Always disabled, so its result needs no handling.
    row.Button("Measure", false);
    row.Text("Base level garbage collect: 0.00ms");
    DebugHint("This program collects no garbage.");
}

void FPSCounter::RenderDebugPanel() {
    // The argument completes the opening colour tag as well as giving the word, so colour and text
    // can't disagree.
    if (ImmediateGui::Button(
            Format("FPS Counter: <b><color=#{0}</color></b>", m_counterEnabled ? "55ff55ff>ON" : "ff5555ff>OFF"))) {
        // The flag starts as false and isn't taken from the object, so the read-out has to start
        // inactive for the label to be right.
        m_counterEnabled = !m_counterEnabled;
        m_readOut->SetActive(m_counterEnabled);
    }
}

void SyncVBlankDebug::RenderDebugPanel() {
    struct Pace {
        const char* state;
        const char* button;
        int framesPerSecond;  // the program keeps a pace of its own besides the display's
    };
    // The index is the very number passed to SetVerticalSync, so the order of the entries matters.
    constexpr Pace kPaces[] = {{"OFF", "Vsync OFF - Uncapped FPS", 10'000},
                               {"ON - 60 fps", "Vsync ON - 60 FPS", 60},
                               {"ON - 30 fps", "Vsync ON - 30 FPS", 30}};
    int sync = Window::Get().VerticalSync();
    // A setting beyond the table is shown as empty text.
    DebugLine("Current Vsync state: {0}", sync < std::ssize(kPaces) ? kPaces[sync].state : "");
    DebugRow paces;
    for (int count = 0; count < std::ssize(kPaces); ++count) {
        if (paces.Button(kPaces[count].button)) {
            Window::Get().SetVerticalSync(count);
            // Both limits are set together, as the lower one decides. With 10,000 the program's
            // own pace practically drops out.
            Program::SetTargetFrameRate(kPaces[count].framesPerSecond);
        }
    }
    if (!m_overlayManager) {
        if (ImmediateGui::Button("Enable PerformanceOverlay")) {
            m_overlayManager = Assets::Get<ObjectTemplate>("PerformanceOverlay")->Instantiate(&Owner());
        }
    } else if (ImmediateGui::Button("Disable PerformanceOverlay")) {
        // Clears the reference before destroying the object, so the next drawing offers to enable
        // it again.
        std::exchange(m_overlayManager, nullptr)->Destroy();
    }
}

void OverlayDebugMenu::RenderDebugPanel() {
    using enum PerformanceOverlay::Mode;
    using enum PerformanceOverlay::Corner;
    DebugRow all;
    all.Text("Global Controls", DebugRow::kWide);
    for (auto [label, mode] : {std::pair("Everything ON", Full), {"Everything OFF", Off}}) {
        if (all.Button(label)) {
            // Besides the modes, the object itself is switched: "Everything OFF" deactivates it,
            // which also ends its measuring.
            overlay->m_frameRate = overlay->m_memory = overlay->m_audio = overlay->m_device = mode;
            overlay->Owner().SetActive(mode != Off);
        }
    }
    ChooseMode("FPS - Frames per second", overlay->m_frameRate);
    ChooseMode("RAM - Memory", overlay->m_memory);
    ChooseMode("Audio - Spectrometer", overlay->m_audio);
    // The device data has no graph and is only tested against Off, so Full simply means on.
    Choose("Device Info", overlay->m_device, {{"On", Full}, {"Off", Off}});
    Choose("Background Panel", overlay->m_hasBackground, {{"On", true}, {"Off", false}});
    // Pointers to the fields let one loop change both corners in place.
    for (auto [name, corner] : {std::pair("FPS / RAM / AUDIO position", &overlay->m_graphsCorner),
                                {"Device Info position", &overlay->m_deviceCorner}}) {
        Choose(name, *corner,
               {{"Top Left", TopLeft},
                {"Top Right", TopRight},
                {"Bottom Left", BottomLeft},
                {"Bottom Right", BottomRight}});
    }
}

void OverlayDebugMenu::ChooseMode(const std::string& name, PerformanceOverlay::Mode& mode) {
    using enum PerformanceOverlay::Mode;
    Choose(name, mode, {{"Graph + Text", Full}, {"Text", Text}, {"Off", Off}});
}

template <class T>
void OverlayDebugMenu::Choose(const std::string& name, T& value,
                              std::initializer_list<std::pair<const char*, T>> choices) {
    if (DebugChoice(name, value, choices)) {
        // Any new choice activates the overlay, even Off for one display; the others then show
        // according to their own modes.
        overlay->Owner().SetActive(true);
    }
}

void DebugFakeLoad::RenderDebugPanel() {
    DebugLine("Threads running: {0}", m_threads.size());
    DebugLine("Coroutines running: {0}", m_routines.size());
    DebugRow row;
    if (row.Button("Clear threads")) {
        StopThreads();
    }
    if (row.Button("Hit background thread")) {
        // A jthread passes its own stop token to a function that accepts one, so none has to be
        // made here.
        m_threads.emplace_back(&HitThread);
    }
    if (row.Button("Hit foreground thread")) {
        m_routines.push_back(StartRoutine(HitForegroundThread()));
    }
}

void DebugFakeLoad::StopThreads() {
    // Stopping the routines ends them all, and the list is then emptied to bring the count back to
    // 0. Clearing the threads destroys each jthread, which requests its stop and waits for it to
    // end.
    StopAllRoutines();
    m_routines.clear();
    m_threads.clear();
}

void DebugFakeLoad::OnDestroyed() {
    // The threads end first, then the base class takes the section off the panel; leaving out that
    // call would keep it listed.
    StopThreads();
    DebugSectionComponent::OnDestroyed();
}

void DebugFakeLoad::HitThread(const std::stop_token& stop) {
    // Spins without sleeping, so each such thread can take up a whole core until its stop is
    // requested.
    while (!stop.stop_requested()) {
    }
}

Routine DebugFakeLoad::HitForegroundThread() {
    while (true) {
        // Hands control back each frame; without it the loop would never let the frame finish. The
        // routine ends only when it is stopped from outside.
        AWAIT(NextFrame);
    }
}

}  // namespace gridlane
