// Shows frame rate, memory, sound and the device's data in the corners of the window.
#pragma once

#include "engine/scene/component.h"

namespace gridlane {

/// It is visible while its object is active, and takes no input. The template "PerformanceOverlay" shows all of it.
class PerformanceOverlay final : public Component {
    DESCRIBE(PerformanceOverlay, Component, m_frameRate, m_memory, m_audio, m_device, m_hasBackground, m_graphsCorner,
             m_deviceCorner)
public:
    /// Full adds a graph to the text.
    NAMED_ENUM_IN_CLASS(Mode, int, Off, Text, Full)
    NAMED_ENUM_IN_CLASS(Corner, int, TopLeft, TopRight, BottomLeft, BottomRight)

    /// How many bytes the program has allocated and not freed.
    static size_t HeapBytes();

    Mode m_frameRate = Mode::Off;
    Mode m_memory = Mode::Off;
    Mode m_audio = Mode::Off;
    Mode m_device = Mode::Off;
    bool m_hasBackground = true;
    Corner m_graphsCorner = Corner::BottomRight;  // the corner of the first three displays
    Corner m_deviceCorner = Corner::BottomLeft;

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    void DrawCorner(Corner corner) const;
    void DrawFrameRate() const;
    void DrawMemory() const;
    void DrawAudio() const;

    // The values of the last frames, the latest at the end.
    std::vector<float> m_frameMilliseconds;
    std::vector<float> m_heapMegabytes;
    double m_heapMeasuredAt = 0;
};

}  // namespace gridlane
