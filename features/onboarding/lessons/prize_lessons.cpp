/*
 * Lets the player choose one prize from a list, confirm it and receive it, first as a starter pack
 * and at the end as a car. In both lessons a tap on a prize records its place in the list as
 * m_rewardId and opens the confirmation. Confirming subscribes to the awards and then asks for
 * completion. When the awards arrive, the choice is cleared away, the prize is shown, and the
 * lesson notes its end as it leaves for the next screen. HasAskedToComplete guards the taps, so
 * the choice is fixed once it has been confirmed.
 */
#include "features/onboarding/lessons/prize_lessons.h"

#include "cards/card_list.h"
#include "cards/card_record.h"
#include "cards/packs/card_pack_list.h"
#include "contracts/analytics/analytics_event_code.h"
#include "contracts/analytics/analytics_event_data.h"
#include "contracts/cards/i_car_wishlist_service.h"
#include "contracts/game/game_event_code.h"
#include "contracts/player/i_player_deck_service.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "contracts/ui/ui_event_code.h"
#include "engine/core/while_alive.h"
#include "features/card_care/awards/card_award_popup_controller.h"
#include "features/card_care/awards/ui_card_award_popup.h"
#include "features/home/screens/ui_home_screen.h"
#include "features/onboarding/ftue/ftue_campaign_controller.h"
#include "features/onboarding/ftue/ftue_manager.h"
#include "foundation/sheets/design_table.h"
#include "match/prizes/event_reward_data.h"
#include "platform/languages/localisation.h"
#include "player/prefs_of_player.h"

namespace gridlane {

DESCRIBED(FtueLessonFinalPrize)

namespace {

// Key under which the place of the tapped pack is saved, for AwaitPrizes to read.
constexpr const char* kPackChosen = "FtuePackChosen";

// Gives the index from 0, so the second prize yields 1. A prize that is not in the list yields the
// size of the list, which is no valid place.
int PlaceOf(const GUID& prize, const std::vector<GUID>& prizes) {
    return static_cast<int>(std::ranges::find(prizes, prize) - prizes.begin());
}

void HideBars() {
    Route(UIEventCode::BottomBar_Hide);
    Route(UIEventCode::TopBar_Hide);
}

void EndChoice(IScreenManager& screens) {
    // Closes the popup on top only if it is the confirmation, so that another popup stays open.
    if (screens.TopPopup().As<FtueChoosePrizeConfirmationPopup>()) {
        screens.ClosePopup(screens.TopPopup(), true);
    }
    if (auto screen = screens.TopScreen().As<UIFtueChoiceScreen>()) {
        screen->HideChoice();
    }
}

}  // namespace

// ---- The starter pack

void FtueLessonChooseYourPack::EnableLesson() {
    FtueLesson::EnableLesson();
    // The lesson begins as the home screen is coming in, before the player can use it.
    Listen({UIEventCode::Screen_WillTransitionIn}, &FtueLessonChooseYourPack::OnScreenComing);
}

void FtueLessonChooseYourPack::OnScreenComing(ScreenBase& screen) {
    if (screen.As<UIHomeScreen>()) {
        Begin();
    }
}

void FtueLessonChooseYourPack::Start(int lessonOrder, bool isRepeat) {
    FtueLesson::Start(lessonOrder, isRepeat);
    m_screenManager->Open<CharacterMessagePopup>(this);
    HideBars();
    // Stays off until End, so that the player cannot back out of the welcome or the choice.
    m_backButtonService->SetActive(false);
}

void FtueLessonChooseYourPack::RefreshUI(CharacterMessagePopup& popup) {
    popup.SetupCharacterImage(CharacterMessagePopup::kMentorImage, ScreenImageFlags::Tutorial);
    popup.SetFixerText(Localisation::Localise("NEW_FTUE_WELCOME"));
    popup.SetOnClickCallback(WhileAlive(
        this, [this](CharacterMessagePopup&) { m_screenManager->Show<UIFtueChooseStarterPackScreen>(this); }));
}

void FtueLessonChooseYourPack::RefreshUI(UIFtueChooseStarterPackScreen& screen) {
    // Repeated from Start, because this screen is shown later.
    HideBars();
    // The packs are laid out in the order of PrizesOfType. OnCardPackClick looks up the place in
    // the same list, so both sides agree on the index.
    for (size_t place = 0; const GUID& pack : LessonData()->PrizesOfType(PrizeType::FlexibleCardPack)) {
        screen.SetupPack(place++, DesignTable<CardPackList>()->GetCardPackByGuid(pack));
    }
    screen.SetOnPackClickCallback(
        WhileAlive(this, [this](const std::shared_ptr<CardPackData>& pack) { OnCardPackClick(pack); }));
}

void FtueLessonChooseYourPack::OnCardPackClick(const std::shared_ptr<CardPackData>& pack) {
    if (!HasAskedToComplete()) {
        // The choice must be made before the popup opens, since its RefreshUI reads both
        // m_selectedCardPack and m_rewardId.
        Choose(PlaceOf(pack->Guid(), LessonData()->PrizesOfType(PrizeType::FlexibleCardPack)));
        // Saved at the tap, before the confirmation. If the player goes back and taps another
        // pack, the later place replaces this one.
        PrefsOfPlayer::SetInt(kPackChosen, m_rewardId);
        m_screenManager->Open<FtueChoosePrizeConfirmationPopup>(this);
    }
}

void FtueLessonChooseYourPack::Choose(int place) {
    m_rewardId = place;
    // Sets the pack along with its place so that the two cannot differ. A place outside the list
    // makes at() throw.
    m_selectedCardPack = DesignTable<CardPackList>()->GetCardPackByGuid(
        LessonData()->PrizesOfType(PrizeType::FlexibleCardPack).at(static_cast<size_t>(place)));
}

void FtueLessonChooseYourPack::AwaitPrizes() {
    // Without a saved place this takes 0, the first pack.
    Choose(PrefsOfPlayer::GetInt(kPackChosen, 0));  // otherwise forgotten if the game was closed meanwhile
    Listen({GameEventCode::Network_FtueAwardsReceived}, &FtueLessonChooseYourPack::OnAwardsReceived);
}

void FtueLessonChooseYourPack::RefreshUI(FtueChoosePrizeConfirmationPopup& popup) {
    popup.SetupCardPack(m_selectedCardPack, m_rewardId);
    popup.SetTitle(Localisation::Localise("NEW_FTUE_CHOOSE_PACK"));
    popup.SetDescriptionText(Localisation::LocaliseFormat("NEW_FTUE_START_COLLECTION", m_selectedCardPack->Name()));
    popup.SetConfirmCallback(WhileAlive(this, [this] {
        // A second tap on the button would otherwise subscribe and ask for completion twice.
        if (!HasAskedToComplete()) {
            AwaitPrizes();
            Complete();
        }
    }));
}

void FtueLessonChooseYourPack::OnAwardsReceived(const Param& reward) {
    // Runs whether or not there is a prize, so that neither the popup nor the choice stays in view
    // behind what follows.
    EndChoice(*m_screenManager);
    if (const auto* prizes = reward.As<EventRewardData>()) {
        OpenRewardsPanel(m_selectedCardPack, prizes->m_cardPackCards, WhileAlive(this, [this] { BackToHomeScreen(); }));
    } else {
        BackToHomeScreen();
    }
}

void FtueLessonChooseYourPack::BackToHomeScreen() {
    NoteEndSeen();
    m_screenManager->Show<UIHomeScreen>();
    // Cuts the link to the screen before, so that going back from the home screen does not lead
    // into the pack choice again.
    m_screenManager->TopScreen()->SetPrevScreen(nullptr);
}

void FtueLessonChooseYourPack::End() {
    FtueLesson::End();
    // Undoes what Start did, on whatever path the lesson ends.
    m_backButtonService->SetActive(true);
}

// ---- The prize car

void FtueLessonFinalPrize::EnableLesson() {
    FtueLesson::EnableLesson();
    Listen({GameEventCode::Ftue_ClaimPrize}, &FtueLessonFinalPrize::OnClaimPrize);
}

void FtueLessonFinalPrize::Start(int lessonOrder, bool isRepeat) {
    FtueLesson::Start(lessonOrder, isRepeat);
    m_screenManager->Show<UIFtueChooseAwardScreen>(this);
}

void FtueLessonFinalPrize::Update() {
    // If the choice has left the top before it was confirmed, the lesson is put off. After the
    // confirmation other screens may come up while the awards are on their way.
    if (!HasAskedToComplete() && !m_screenManager->TopScreen().As<UIFtueChooseAwardScreen>()) {
        PutOff();
    }
}

void FtueLessonFinalPrize::RefreshUI(UIFtueChooseAwardScreen& screen) {
    HideBars();
    CardDataList cars;
    for (const GUID& car : LessonData()->PrizesOfType(PrizeType::Card)) {
        cars.push_back(DesignTable<CardList>()->GetEntryByGuid(car));
    }
    screen.SetupCards(std::move(cars));
    screen.SetCardClickedCallback(WhileAlive(this, [this](const CardData& car) { OnCardClicked(car); }));
}

void FtueLessonFinalPrize::OnCardClicked(const CardData& car) {
    if (!HasAskedToComplete()) {
        // Only the address is kept, so the CardData has to outlive the confirmation popup, which
        // dereferences it.
        m_selectedCard = &car;
        m_rewardId = PlaceOf(car.Guid(), LessonData()->PrizesOfType(PrizeType::Card));
        m_screenManager->Open<FtueChoosePrizeConfirmationPopup>(this);
    }
}

void FtueLessonFinalPrize::RefreshUI(FtueChoosePrizeConfirmationPopup& popup) {
    popup.SetupCard(*m_selectedCard);
    popup.SetTitle(Localisation::Localise("NEW_FTUE_CHOOSE_PRIZE"));
    popup.SetDescriptionText(Localisation::Localise("NEW_FTUE_ARE_YOU_SURE_CAR"));
    popup.SetConfirmCallback(WhileAlive(this, [this] {
        if (!HasAskedToComplete()) {
            // As with the pack, the listener has to be there before completion is asked for.
            AwaitPrizes();
            Complete();
        }
    }));
}

void FtueLessonFinalPrize::AwaitPrizes() {
    Listen({GameEventCode::Network_FtueAwardsReceived}, &FtueLessonFinalPrize::OnAwardsReceived);
}

void FtueLessonFinalPrize::OnAwardsReceived(const Param& reward) {
    EndChoice(*m_screenManager);
    const auto* prizes = reward.As<EventRewardData>();
    // An award without a single car counts as none. This check also makes front() below valid.
    if (!prizes || prizes->m_individualCards.empty()) {
        BackToTheList();
        return;
    }
    const std::shared_ptr<CardRecord>& card = prizes->m_individualCards.front();
    // Subscribed before the popup opens, so that a card held from there is not missed.
    // BackToTheList ends the subscription.
    m_cardHeld =
        EventRouter::Global().Subscribe(this, {GameEventCode::PlayerDeck_CardHeld}, &FtueLessonFinalPrize::OnCardHeld);
    m_screenManager->Open<UICardAwardPopup>(
        std::make_shared<CardAwardPopupController>(*m_wishlistService, &card->CardData(), card, GUID()), nullptr,
        WhileAlive(this, [this] { BackToTheList(); }));
    Route(AnalyticsEventCode::Card_Get, CardGetData{nullptr, "FTUE", &card->CardData(), FtueLessonId()});
}

void FtueLessonFinalPrize::OnCardHeld(CardRecord& card) {
    // The card is kept at once only if there is a free slot for it. Otherwise nothing is sent and
    // it stays merely held.
    if (m_playerDeckService->NumKeptCardSlotsAvailable() > 0) {
        Route(UIEventCode::Card_Keep, &card);
    }
}

void FtueLessonFinalPrize::BackToTheList() {
    // Must not outlast the award, or cards held later would be kept automatically too. Without an
    // award nothing was subscribed in this run.
    m_cardHeld.Dispose();
    NoteEndSeen();
    // Without a campaign controller there is no list to return to, so the home screen takes its
    // place.
    if (const std::shared_ptr<FtueCampaignController>& school = m_ftueManager->CampaignController()) {
        school->GotoPickMatchScreen();
    } else {
        m_screenManager->Show<UIHomeScreen>();
    }
}

}  // namespace gridlane
