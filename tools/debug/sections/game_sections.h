// The sections that lead to screens that play doesn't reach, and that make the game begin anew.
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

/// Each button closes the panel, which would hide what it opens.
class DebugScreenCollection final : public DebugSectionComponent {
    DESCRIBE(DebugScreenCollection, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
};

class DebugSwitchLanguage final : public DebugSectionComponent {
    DESCRIBE(DebugSwitchLanguage, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
    /// By way of the splash screen, so that all is loaded in the new language.
    static void DebugSwitchToLanguage(LanguageCode languageCode);
};

class DebugContentDelivery final : public DebugSectionComponent {
    DESCRIBE(DebugContentDelivery, DebugSectionComponent)
public:
    void RenderDebugPanel() override;
};

/// Draws nothing, and so isn't listed: purchases are tried on the page "Products".
class DebugIAPs final : public DebugSectionComponent {
    DESCRIBE(DebugIAPs, DebugSectionComponent)
};

}  // namespace gridlane
