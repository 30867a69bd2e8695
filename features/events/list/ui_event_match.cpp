/*
 * Fills the summary of an event and keeps it current. Setup stores the event and fills every part
 * once. After that, Events_LeaderboardRefreshed renews the player's standing, and UpdateCallback
 * renews the countdown and the tickets when the server's second changes. The helpers use
 * m_eventMatchRecord without a check, so Setup has to come first; the callbacks and OnClicked,
 * which may run earlier, test it themselves.
 */
#include "features/events/list/ui_event_match.h"

#include <set>

#include "cards/filters/card_group.h"
#include "contracts/cards/i_card_filtering_manager.h"
#include "contracts/game/game.h"
#include "contracts/game/game_event_code.h"
#include "engine/core/format.h"
#include "engine/view/look.h"
#include "features/events/event_manager.h"
#include "features/events/leaderboard/own_leaderboard_entry.h"
#include "features/events/list/event_colours.h"
#include "foundation/sheets/design_table.h"
#include "foundation/text/letter_case.h"
#include "foundation/text/local_text.h"
#include "match/engine/match_utils.h"
#include "platform/languages/localisation.h"
#include "platform/time/time_utils.h"
#include "ui/widgets/ui_loaded_image.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

DESCRIBED(UIEventMatch)

namespace {

/// Writes only the two largest units, so seconds appear only near the end.
std::string ShortTime(TimeSpan span) {
    std::string text;
    TimeUtils::BuildDynamicLocalisedTimeText(text, span);
    // If the builder writes nothing, the text for an empty time span stands in, so that the
    // sentence around it isn't left without a time.
    return text.empty() ? TimeUtils::BuildTimeText({}) : text;
}

/// "On-road" or "off-road" if all sets of tracks are the same.
std::string SurfaceOf(const EventData& event) {
    std::set<std::string> surfaces;
    for (const ChallengeSetData* tracks : event.PreviewChallengeSets()) {
        surfaces.insert(MatchUtils::DetermineSurfaceLabelForChallengeSetData(tracks));
    }
    // The set drops duplicates, so a size of 1 means that all agree. Two different surfaces count
    // as mixed, and so does an event without any sets of tracks.
    return surfaces.size() == 1 ? *surfaces.begin() : Localisation::Localise("SURFACE_MIXED");
}

}  // namespace

void UIEventMatch::Setup(const std::shared_ptr<EventGL>& event) {
    m_eventMatchRecord = event;
    UIUtils::SetText(m_nameLabel, ToUpper(event->m_eventData.m_name));
    Color colour = DesignTable<EventColours>()->Of(event->m_eventData.m_eventCardPackId);
    for (const Ref<Graphic>& panel : m_eventColorPanels) {
        panel->SetColor(colour.WithAlpha(panel->GetColor().a));
    }
    // Undoes a ShowCountdown(false) that was meant for the event shown before.
    ShowCountdown(true);
    SetupPictures();
    SetupRules();
    SetupStanding();
    UpdateTimes();
}

void UIEventMatch::ShowCountdown(bool isShown) {
    UIUtils::SetGameObjectActive(m_countdownRoot, isShown);
}

void UIEventMatch::SetupPictures() {
    const std::string& image = m_eventMatchRecord->m_eventData.m_image;
    // An image with "Backing" in its name has no logo. For others the logo's name is derived:
    // "Desert" leads to "Desert_icon".
    bool hasLogo = !image.empty() && image.find("Backing") == std::string::npos;
    // Unregisters the pictures of the previous event before the same widgets are set up with new
    // ones.
    Clear();
    if (m_eventImage) {
        m_eventImage->Setup(image, ScreenImageFlags::Panel);
    }
    for (const Ref<UILoadedImage>& logo : m_eventLogos) {
        logo->Owner().SetActive(hasLogo);
        logo->Setup(hasLogo ? image + "_icon" : "", ScreenImageFlags::Panel);
    }
}

void UIEventMatch::Clear() {
    if (m_eventImage) {
        m_eventImage->UnRegister();
    }
    for (const Ref<UILoadedImage>& logo : m_eventLogos) {
        logo->UnRegister();
    }
}

// ---- The requirements

void UIEventMatch::SetupRules() {
    const EventData& event = m_eventMatchRecord->m_eventData;
    // The doubled brace stands for a literal one, so a limit of 30 is written as "{30".
    UIUtils::SetText(m_maxHandRQ, Format("{{{0}", event.m_maxHandRQ));
    UIUtils::SetText(m_surfaceLabel, SurfaceOf(event));
    // A minimum of 0 means that there is no such requirement, and hides the label. The same goes
    // for the trophies.
    UIUtils::SetGameObjectActive(m_minRQ, event.m_minRQ >= 1);
    UIUtils::SetText(m_minRQ, Localisation::LocaliseFormat("EVENT_MIN_LEVEL", event.m_minRQ));
    UIUtils::SetGameObjectActive(m_minTrophies, event.m_minEloScore >= 1);
    UIUtils::SetText(m_minTrophies, Localisation::LocaliseFormat("EVENT_MIN_TROPHIES", event.m_minEloScore));
    if (!m_eligibilityRuleLabels.empty()) {
        std::vector<std::string> rules = RulesInWords();
        // Fits the rules to the labels of the layout. With four labels, two rules leave the last
        // two labels blank, which clears old text, and of six rules the last two are dropped. The
        // order in RulesInWords therefore decides what is cut first.
        rules.resize(m_eligibilityRuleLabels.size());
        for (size_t line = 0; line < rules.size(); ++line) {
            m_eligibilityRuleLabels[line]->SetText(rules[line]);
        }
    }
}

std::vector<std::string> UIEventMatch::RulesInWords() const {
    const EventData& event = m_eventMatchRecord->m_eventData;
    std::vector<std::string> rules;
    // The two lists belong together by index, and the shorter one sets the end: three groups with
    // two counts give at most two rules. A group without data is skipped, and the others keep
    // their own counts.
    for (size_t i = 0; i < std::min(event.m_eligibilityCardGroupIds.size(), event.m_eligibilityCardsRequired.size());
         ++i) {
        if (const CardGroupData* group = event.EligibilityCardGroupData(i)) {
            rules.push_back(Format("{0} x{1}", group->DisplayName(), event.m_eligibilityCardsRequired[i]));
        }
    }
    const FlexibleCriteriaData* criteria = event.m_flexibleCriteria.get();
    // The criteria may be null, so the test for that has to stay in front of the calls to min.
    for (size_t i = 0; criteria && i < std::min(criteria->CriteriaQuery().size(), criteria->CardsRequired().size());
         ++i) {
        rules.push_back(Format("{0} x{1}",
                               m_cardFilteringManager->GetLocalisedTokenString(criteria->CriteriaQuery()[i]),
                               criteria->CardsRequired()[i]));
    }
    // Has to come before the bonus and the ban on duplicates. Neither of them counts as an
    // entrance rule here, so an event that has only those is still called open.
    if (rules.empty()) {
        rules.push_back(Localisation::Localise("ENTRANCE_RULE_OPEN_MATCH"));
    }
    if (const auto& bonus = event.m_bonusFlexibleCriteria; bonus && !bonus->CriteriaQuery().empty()) {
        rules.push_back(Localisation::LocaliseFormat(
            "EVENT_BONUS_RULE", m_cardFilteringManager->GetLocalisedTokenString(bonus->CriteriaQuery().front())));
    }
    if (event.m_noDuplicates) {
        rules.push_back(Localisation::Localise("EVENT_NO_DUPLICATES"));
    }
    return rules;
}

// ---- The player's standing

void UIEventMatch::OnWillTransitionIn() {
    UIElement::OnWillTransitionIn();
    Listen({GameEventCode::Events_LeaderboardRefreshed}, &UIEventMatch::OnLeaderboardRefreshed);
}

void UIEventMatch::OnLeaderboardRefreshed(const GUID& event) {
    if (m_eventMatchRecord && m_eventMatchRecord->Id() == event) {
        SetupStanding();
    }
}

void UIEventMatch::SetupStanding() {
    const EventGL& event = *m_eventMatchRecord;
    std::shared_ptr<EventPlayerData> player = m_eventManager->GetEventPlayerData(event.Id());
    std::shared_ptr<EventLeaderboardEntryData> own = OwnLeaderboardEntry(event);
    // Either source is enough to count as registered, so the standing can appear even if only one
    // of them has the player.
    bool isRegistered = player || own;
    for (const Ref<SceneObject>& object : m_unregisteredStateObjects) {
        object->SetActive(!isRegistered);
    }
    for (const Ref<SceneObject>& object : m_registeredStateObjects) {
        object->SetActive(isRegistered);
    }
    if (isRegistered) {
        // The entry on the board wins if both exist, so the tile agrees with the leaderboard. If
        // it is null, player can't be, because isRegistered is true.
        UIUtils::SetText(m_rankValue, own ? own->m_position : player->m_position);
        UIUtils::SetText(m_scoreValue, own ? own->m_eventScore : player->m_currentScore);
    }
    int players = event.m_leaderboardData.Count();
    // With a bucket size of 50, 37 players give "37/50". 52 players give "52/52", since the second
    // number is never below the first. An empty board leaves the text blank.
    UIUtils::SetText(
        m_playerCountText,
        players < 1 ? "" : LocalText::Format("{0}/{1}", players, std::max(players, event.m_eventData.m_bucketSize)));
}

// ---- The countdown

void UIEventMatch::UpdateCallback() {
    // Compares whole seconds, so the texts aren't built again on each update. The test is for a
    // difference, not for a later time, so a clock that is set back also renews them.
    if (m_eventMatchRecord && Game::ServerTime().UnixSeconds() != m_secondShown) {
        UpdateTimes();
    }
}

void UIEventMatch::UpdateTimes() {
    m_secondShown = Game::ServerTime().UnixSeconds();
    UIUtils::SetText(m_countdownLabel, CountdownText());
    UpdateTickets();
}

std::string UIEventMatch::CountdownText() const {
    const EventData& event = m_eventMatchRecord->m_eventData;
    DateTime now = Game::ServerTime();
    // The start belongs to the event and the end doesn't: at the exact start the text counts down
    // to the end, and at the exact end it says that the event is over.
    if (now < event.m_startDateTime) {
        return Localisation::LocaliseFormat("EVENT_STARTS_IN", ShortTime(event.m_startDateTime - now));
    }
    return now < event.m_endDateTime
               ? Localisation::LocaliseFormat("EVENT_ENDS_IN", ShortTime(event.m_endDateTime - now))
               : Localisation::Localise("EVENT_ENDED");
}

void UIEventMatch::UpdateTickets() {
    const GUID& event = m_eventMatchRecord->Id();
    int tickets = m_eventManager->GetNumTickets(event);
    UIUtils::SetGameObjectActive(
        m_ticketsRoot, !m_eventMatchRecord->m_isClubEvent && m_eventMatchRecord->IsRunning(Game::ServerTime()));
    // Places count from 0, so with 2 tickets the images at places 0 and 1 are lit and the rest are
    // dimmed.
    for (int place = 0; const Ref<Image>& ticket : m_ticketImages) {
        ticket->SetColor(place++ < tickets ? Look::kCareful : Look::kLine);
    }
    UIUtils::SetText(m_ticketQuantityLabel, Format("x{0}", tickets));
    // Below the full number of tickets this says when the next one comes. With a full set nothing
    // is on its way, and the label is emptied.
    UIUtils::SetText(m_nextTicketTimeLabel,
                     tickets < EventTickets::kTicketsQuantity
                         ? Localisation::LocaliseFormat("EVENT_NEXT_TICKET",
                                                        ShortTime(m_eventManager->GetTimeUntilNextTicket(event)))
                         : "");
}

void UIEventMatch::OnClicked() {
    if (m_eventMatchRecord) {
        // The id goes into the mode first, because the request carries only the mode and not the
        // event.
        m_eventManager->GameModeEnum()->CurrentMatchGUID = m_eventMatchRecord->Id();
        Route(GameEventCode::GameMode_RequestEnterGameMode, m_eventManager->GameModeEnum());
    }
}

}  // namespace gridlane
