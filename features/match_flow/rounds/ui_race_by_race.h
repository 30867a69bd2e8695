// Shows where a match was won or lost: how much each race, and the car in it, added to the player's lead.
#pragma once

#include "contracts/cards/card_fwd.h"
#include "contracts/match/match_fwd.h"
#include "engine/core/describe.h"
#include "engine/scene/component.h"
#include "engine/ui/label.h"

namespace gridlane {

class IMatchEngine;
class UICard;

/// One race of the match.
class UIRaceOutcome : public Component {
    DESCRIBE(UIRaceOutcome, Component, m_car, m_name, m_lead, m_wonColour, m_lostColour, m_drawnColour)
public:
    void Show(const ChallengeData& race, int lead, std::shared_ptr<CardRecord> car);

private:
    Ref<UICard> m_car;
    Ref<Label> m_name, m_lead;
    Color m_wonColour, m_lostColour, m_drawnColour;
};

class UIRaceByRace : public Component {
    DESCRIBE(UIRaceByRace, Component, m_racesRoot, m_races, m_best, m_adviceRoot, m_advice)
public:
    /// Hides the list when the match had only one race. After a win the race with the greatest lead is shown in large.
    /// Otherwise the player reads which race cost them the most, which figures of a car count there, and whether
    /// upgrades would have won it.
    void Show(const IMatchEngine& match);

private:
    Ref<SceneObject> m_racesRoot, m_adviceRoot;
    std::vector<Ref<UIRaceOutcome>> m_races;
    Ref<UIRaceOutcome> m_best;
    Ref<Label> m_advice;
};

}  // namespace gridlane
