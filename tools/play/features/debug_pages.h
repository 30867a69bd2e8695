// Reads and presses what ImmediateGui draws: the debug panel, and the pages of other tools.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

// A widget is named by its whole text, with as many of the groups around it as are needed: "Unlock",
// "Locations/*/France/Unlock". "*" stands for anything. If several widgets fit, the first one counts.

/// These wait for the widget and scroll to it. They don't press a disabled button.
void PressOnPage(Journey& journey, const std::string& name);
void SeeOnPage(Journey& journey, const std::string& name);
std::string ReadOnPage(Journey& journey, const std::string& name);
/// These return the present state, and don't wait.
bool ShowsOnPage(const std::string& name);
bool CanPressOnPage(const std::string& name);

/// Opens the debug panel, and in it only this section. Call Journey::SetDebugging before the start.
void OpenDebugSection(Journey& journey, const std::string& section);
void PressInPanel(Journey& journey, const std::string& section, const std::string& name);

}  // namespace gridlane
