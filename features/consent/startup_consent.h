// What the start of the game asks about the player's data.
#pragma once

#include "engine/core/describe.h"
#include "features/consent/legal_popups_creation_helper.h"

namespace gridlane {

class IAnalyticsService;

class StartupConsent : public Object {
    DESCRIBE(StartupConsent, Object, m_targetedAdsHelper, m_legalPopups)
public:
    /// Whether the law of the player's region asks for a consent dialog. It is shown before the game exists, and
    /// replaces the game's own question.
    bool MustHaveCmp() const;
    /// Asks whether adverts may be chosen by what the player does. Returns false, and asks nothing, when that is
    /// decided already, or when the consent dialog decides it.
    bool TryShowTargetedAdsPopup();
    /// Reports what the player answered while the program started.
    void SendBootAnalytics(IAnalyticsService& analytics);
    /// Takes over what the player's profile on the server says.
    void SetDataUseLimited(bool isLimited);

private:
    Use<ITargetedAdsHelper> m_targetedAdsHelper;
    Use<LegalPopupsCreationHelper> m_legalPopups;
};

}  // namespace gridlane
