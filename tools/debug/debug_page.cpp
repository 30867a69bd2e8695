/*
 * Collects the pages that are constructed as static objects and hands them to the debug panel once
 * the DebugPages component is created. Destroying the component takes them out of the panel again,
 * while the collected list stays.
 */
#include "tools/debug/debug_page.h"

#include "contracts/ui/ui_event_code.h"
#include "foundation/events/event_router.h"
#include "foundation/log/debug_utils.h"

namespace gridlane {

DESCRIBED(DebugPages)

namespace {

// The list is made at the first call, so a page in another source file can add itself whatever the
// order in which static objects are constructed.
std::vector<DebugPanel::DebugSection>& AllPages() {
    static std::vector<DebugPanel::DebugSection> pages;
    return pages;
}

}  // namespace

DebugPage::DebugPage(std::string name, Subject subject, DebugPanel::RenderDebugGUI draw) {
    AllPages().push_back({subject, std::move(name), std::move(draw)});
}

void DebugPages::OnCreated() {
    s_instance = this;
    Owner().KeepAcrossLoads();
    // The panel must exist before the loop, since RegisterSection does nothing without one. It
    // also switches itself off when created, so it has to be enabled here.
    DebugPanel::Create()->SetEnabled(true);
    for (const DebugPanel::DebugSection& page : AllPages()) {
        DebugPanel::RegisterSection(page.sName, page.priority, page.callback);
    }
}

void DebugPages::OnDestroyed() {
    for (const DebugPanel::DebugSection& page : AllPages()) {
        DebugPanel::UnregisterSection(page.sName);
    }
}

void DebugPages::LogFailure(const std::string& text) {
    DebugUtils::LogErrorFromStatic(text, "DebugPages");
}

void DebugPages::RefreshScreen() {
    Route(UIEventCode::Screen_RefreshContent);
}

}  // namespace gridlane
