// Sections that open screens which can't be reached by playing, and that restart the game.
#pragma once

#include "contracts/accounts/social_provider.h"
#include "platform/languages/language.h"
#include "tools/debug/sections/debug_section_component.h"

namespace gridlane {

class DebugSaveGame final : public DebugSectionComponent {
    DESCRIBE(DebugSaveGame, DebugSectionComponent)
public:
    void RenderDebugPanel() override;

private:
    Routine ResetAndDisassociate();
    Routine LogoutIfLoggedIn(ESocialProvider provider);
};

/// Each button also closes the panel, which would cover what it opens.
class DebugScreenCollection final : public DebugSectionComponent {
    DESCRIBE(DebugScreenCollection, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
};

class DebugSwitchLanguage final : public DebugSectionComponent {
    DESCRIBE(DebugSwitchLanguage, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
    /// Goes through the splash screen, so that everything is loaded in the new language.
    static void DebugSwitchToLanguage(LanguageCode languageCode);
};

class DebugContentDelivery final : public DebugSectionComponent {
    DESCRIBE(DebugContentDelivery, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
};

/// Draws nothing, and so isn't listed. Purchases can be tried on the page "Products".
class DebugIAPs final : public DebugSectionComponent {
    DESCRIBE(DebugIAPs, DebugSectionComponent)
};

}  // namespace gridlane
