/*
 * Collects frame times and heap sizes and draws them, along with sound levels and device data, in
 * ImGui windows at the corners of the screen. Enabling empties the histories and registers a
 * drawing callback, which disabling removes. In between, OnFrame appends to the histories, and the
 * callback goes through DrawCorner to the drawing methods, which only read them. Sound has no
 * history: its spectrum is read anew at each drawing.
 */
#include "tools/debug/performance_overlay.h"

#include <imgui.h>
#include <imgui_internal.h>
#include <malloc.h>

#include <numeric>
#include <thread>

#include "engine/program/clock.h"
#include "engine/sound/sound_device.h"
#include "engine/view/graphics_device.h"
#include "engine/view/look.h"
#include "engine/view/window.h"
#include "platform/device_facts.h"
#include "tools/debug/debug_controls.h"

namespace gridlane {

DESCRIBED(PerformanceOverlay)

namespace {

constexpr size_t kHistory = 120;
constexpr double kHeapInterval = 0.25;  // seconds; rarely, because measuring has to walk through the heap
constexpr float kMegabyte = 1 << 20;
constexpr float kSilence = -80;  // decibels

void Append(std::vector<float>& history, float value) {
    // Dropping the oldest value first keeps the size within kHistory, which DrawGraph relies on.
    if (history.size() == kHistory) {
        history.erase(history.begin());
    }
    history.push_back(value);
}

/// Draws the values as bars, the last one at the right. A bar of `highest` reaches the top.
void DrawGraph(std::vector<float> values, size_t bars, float highest, const Color& color) {
    // Fills up with zeros in front: 30 values for 120 bars get 90 zeros. There must be no more
    // values than bars, because the unsigned difference would wrap around. The vector is a copy,
    // so the history itself isn't padded.
    values.insert(values.begin(), bars - values.size(), 0);
    ImGui::PushStyleColor(ImGuiCol_PlotHistogram, {color.r, color.g, color.b, 1});
    ImGui::PushStyleColor(ImGuiCol_FrameBg, {1, 1, 1, 0.08f});
    ImGui::PlotHistogram("", values.data(), static_cast<int>(values.size()), 0, nullptr, 0, highest, {420, 70});
    ImGui::PopStyleColor(2);
}

void DrawDevice() {
    const GraphicsDevice& graphics = GraphicsDevice::Get();
    DebugLine("Window: {0} x {1}", Window::ScreenSize().x, Window::ScreenSize().y);
    DebugLine("Graphics: {0}", graphics.name);
    DebugLine("Driver: {0}", graphics.version);
    // Asked for only once, as it is static. The shift turns bytes into megabytes.
    static const int64_t memory = DeviceFacts::GetTotalMemAvailable() >> 20;
    DebugLine("Cores: {0}, memory: {1} MB", std::thread::hardware_concurrency(), memory);
}

}  // namespace

size_t PerformanceOverlay::HeapBytes() {
    // The allocator counts large blocks that it maps separately in hblkhd, so both numbers are
    // needed for the total.
    struct mallinfo2 heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;
}

void PerformanceOverlay::OnEnabled() {
    // An empty heap history also makes OnFrame measure at once, without waiting for the interval.
    m_frameMilliseconds.clear();
    m_heapMegabytes.clear();
    ImmediateGui::Add(this, [this] {
        DrawCorner(m_graphsCorner);
        // If both corners are the same, the first call has already drawn everything, and a second
        // would add the same lines to that window again.
        if (m_deviceCorner != m_graphsCorner) {
            DrawCorner(m_deviceCorner);
        }
    });
}

void PerformanceOverlay::OnDisabled() {
    ImmediateGui::Remove(this);
}

void PerformanceOverlay::OnFrame() {
    // A frame time of 0 is left out, so the mean by which DrawFrameRate divides stays above 0.
    if (Clock::UnscaledFrameTime() > 0) {
        Append(m_frameMilliseconds, Clock::UnscaledFrameTime() * 1000);
    }
    if (m_memory != Mode::Off && (m_heapMegabytes.empty() || Clock::RealTime() >= m_heapMeasuredAt + kHeapInterval)) {
        m_heapMeasuredAt = Clock::RealTime();
        Append(m_heapMegabytes, static_cast<float>(HeapBytes()) / kMegabyte);
    }
}

void PerformanceOverlay::DrawCorner(Corner corner) const {
    // Taking the maximum works because Off is the lowest mode: one display that is on is enough.
    bool hasGraphs = corner == m_graphsCorner && std::max({m_frameRate, m_memory, m_audio}) != Mode::Off;
    bool hasDevice = corner == m_deviceCorner && m_device != Mode::Off;
    if (!hasGraphs && !hasDevice) {
        return;
    }
    // Each part is 0 or 1 and serves both as the place on the screen and as the window's pivot.
    // TopRight gives (1, 0): on a screen of 1920 x 1080 the window's own top right corner lies at
    // (1920, 0). The second comparison needs the bottom corners to come last in the enum.
    ImVec2 side(corner == Corner::TopRight || corner == Corner::BottomRight, corner >= Corner::BottomLeft);
    ImVec2 screen = ImGui::GetIO().DisplaySize;
    ImGui::SetNextWindowPos({side.x * screen.x, side.y * screen.y}, ImGuiCond_Always, side);
    ImGui::SetNextWindowBgAlpha(m_hasBackground ? 0.85f : 0);
    ImGui::PushStyleVar(ImGuiStyleVar_WindowBorderSize, 0);
    // Overlays in the same corner share its window, one below the other.
    ImGui::Begin(("Overlay " + ToText(corner)).c_str(), nullptr,
                 ImGuiWindowFlags_NoDecoration | ImGuiWindowFlags_NoInputs | ImGuiWindowFlags_AlwaysAutoResize |
                     ImGuiWindowFlags_NoFocusOnAppearing);
    // Repeated at each drawing, since a window that gets the focus would otherwise move in front.
    ImGui::BringWindowToDisplayFront(ImGui::GetCurrentWindow());
    if (hasGraphs) {
        DrawFrameRate();
        DrawMemory();
        DrawAudio();
    }
    if (hasDevice) {
        DrawDevice();
    }
    ImGui::End();
    ImGui::PopStyleVar();
}

void PerformanceOverlay::DrawFrameRate() const {
    if (m_frameRate == Mode::Off || m_frameMilliseconds.empty()) {
        return;
    }
    float mean = std::reduce(m_frameMilliseconds.begin(), m_frameMilliseconds.end()) /
                 static_cast<float>(m_frameMilliseconds.size());
    float longest = std::ranges::max(m_frameMilliseconds);
    // The rate comes from the mean time, not from a mean of rates: frames of 10 and 30 ms give 20
    // ms and 50 FPS.
    DebugLine("<color=good>{0:F0} FPS</color>   {1:F1} ms, at worst {2:F1} ms", 1000 / mean, mean, longest);
    if (m_frameRate == Mode::Full) {
        // The top is at least twice the mean, so steady frames fill half the height and a spike
        // stands out. With a mean of 16 ms and a longest of 20, the top is 32.
        DrawGraph(m_frameMilliseconds, kHistory, std::max(longest, 2 * mean), Look::kGood);
    }
}

void PerformanceOverlay::DrawMemory() const {
    if (m_memory == Mode::Off || m_heapMegabytes.empty()) {
        return;
    }
    float most = std::ranges::max(m_heapMegabytes);
    DebugLine("<color=link>Heap {0:F1} MB</color>   at most {1:F1} MB", m_heapMegabytes.back(), most);
    if (m_memory == Mode::Full) {
        DrawGraph(m_heapMegabytes, kHistory, most * 1.25f, Look::kLink);
    }
}

void PerformanceOverlay::DrawAudio() const {
    if (m_audio == Mode::Off) {
        return;
    }
    std::vector<float> bins(128);
    SoundDevice::ReadSpectrum(bins, 0);
    for (float& bin : bins) {  // converts it to decibels above silence
        // The bars start at 0, so the scale is shifted up by 80: an amplitude of 0.01 is -40 dB
        // and becomes 40. An empty band gives minus infinity, which the maximum turns into 0.
        bin = std::max(20 * std::log10(bin) - kSilence, 0.f);
    }
    // Adding kSilence undoes the shift, so complete silence reads -80 dB.
    DebugLine("<color=careful>Sound {0:F0} dB</color>   in its loudest band", std::ranges::max(bins) + kSilence);
    if (m_audio == Mode::Full) {
        DrawGraph(bins, bins.size(), -kSilence, Look::kCareful);
    }
}

}  // namespace gridlane
