// Reads and presses what ImmediateGui draws: the debug panel, and the pages of other tools.
#pragma once

#include "tools/play/journey.h"

namespace gridlane {

// A widget is named by its whole text, after as many of its innermost groups as it takes: "Unlock",
// "Locations/*/France/Unlock". "*" stands for anything. Of several the first counts.

/// These wait for it, and scroll to it. A disabled button isn't pressed.
void PressOnPage(Journey& journey, const std::string& name);
void SeeOnPage(Journey& journey, const std::string& name);
std::string ReadOnPage(Journey& journey, const std::string& name);
/// These tell how it is now, and don't wait.
bool ShowsOnPage(const std::string& name);
bool CanPressOnPage(const std::string& name);

/// Opens the debug panel, which needs Journey::SetDebugging, and leaves this section the only open one.
void OpenDebugSection(Journey& journey, const std::string& section);
void PressInPanel(Journey& journey, const std::string& section, const std::string& name);

}  // namespace gridlane
