// A summary of an event: its picture and name, how long it runs, its requirements, and the player's tickets and place.
#pragma once

#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "ui/framework/ui_element.h"

namespace gridlane {

class EventGL;
class EventManager;
class ICardFilteringManager;
class UILoadedImage;

/// Used as a tile in the list, and at the top of the page of an event or a battle of the clubs. Each layout shows only
/// a part of it all.
class UIEventMatch : public UIElement {
    DESCRIBE(UIEventMatch, UIElement, m_eventImage, m_eventLogos, m_nameLabel, m_countdownRoot, m_countdownLabel,
             m_eligibilityRuleLabels, m_maxHandRQ, m_surfaceLabel, m_minRQ, m_minTrophies, m_scoreValue, m_rankValue,
             m_playerCountText, m_unregisteredStateObjects, m_registeredStateObjects, m_ticketsRoot,
             m_ticketQuantityLabel, m_nextTicketTimeLabel, m_ticketImages, m_eventColorPanels, m_eventManager,
             m_cardFilteringManager, OnClicked)
public:
    void Setup(const std::shared_ptr<EventGL>& event);
    /// Call it after Setup. A battle of the clubs has no countdown while it is dormant, nor when it is decided.
    void ShowCountdown(bool isShown);
    /// Frees the pictures.
    void Clear();
    const std::shared_ptr<EventGL>& EventMatchRecord() const { return m_eventMatchRecord; }
    /// Enters the event.
    void OnClicked();

    void OnWillTransitionIn() override;

protected:
    void UpdateCallback() override;

private:
    void SetupPictures();
    void SetupRules();
    std::vector<std::string> RulesInWords() const;
    void SetupStanding();
    void UpdateTimes();
    std::string CountdownText() const;
    void UpdateTickets();
    void OnLeaderboardRefreshed(const GUID& event);

    OptionalRef<UILoadedImage> m_eventImage;
    std::vector<Ref<UILoadedImage>> m_eventLogos;
    OptionalRef<SceneObject> m_countdownRoot, m_ticketsRoot;
    OptionalRef<Label> m_nameLabel, m_countdownLabel, m_maxHandRQ, m_surfaceLabel, m_minRQ, m_minTrophies;
    std::vector<Ref<Label>> m_eligibilityRuleLabels;
    OptionalRef<Label> m_scoreValue, m_rankValue, m_playerCountText;
    std::vector<Ref<SceneObject>> m_unregisteredStateObjects, m_registeredStateObjects;
    OptionalRef<Label> m_ticketQuantityLabel, m_nextTicketTimeLabel;
    std::vector<Ref<Image>> m_ticketImages;
    std::vector<Ref<Graphic>> m_eventColorPanels;  // each keeps its own opacity
    Use<EventManager> m_eventManager;
    Use<ICardFilteringManager> m_cardFilteringManager;

    std::shared_ptr<EventGL> m_eventMatchRecord;
    int64_t m_secondShown = 0;
};

}  // namespace gridlane
