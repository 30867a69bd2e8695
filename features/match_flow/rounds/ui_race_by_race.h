// Shows where a match was won or lost: how much each race added to the player's lead.
#pragma once

#include "contracts/match/match_fwd.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "engine/ui/label.h"

namespace gridlane {

class IMatchEngine;

/// One race of the match.
class UIRaceOutcome : public Component {
    DESCRIBE(UIRaceOutcome, Component, m_name, m_lead, m_wonColour, m_lostColour, m_drawnColour)
public:
    void Show(const ChallengeData& race, int lead);

private:
    Ref<Label> m_name, m_lead;
    Color m_wonColour, m_lostColour, m_drawnColour;
};

class UIRaceByRace : public Component {
    DESCRIBE(UIRaceByRace, Component, m_racesRoot, m_races, m_adviceRoot, m_advice)
public:
    /// Hides the list when the match had only one race. If the match wasn't won, the player also reads which race cost
    /// them the most, and which figures of a car count there.
    void Show(const IMatchEngine& match);

private:
    Ref<SceneObject> m_racesRoot, m_adviceRoot;
    std::vector<Ref<UIRaceOutcome>> m_races;
    Ref<Label> m_advice;
};

}  // namespace gridlane
