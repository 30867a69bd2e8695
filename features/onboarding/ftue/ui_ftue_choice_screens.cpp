/*
 * Both screens build on a base that switches its choice parts back on at each refresh. They then
 * hand themselves to the controller that came as the parameter. The controller fills the places by
 * index and sets a callback. A tap on a place looks up what is shown there and passes it to that
 * callback.
 */
#include "features/onboarding/ftue/ui_ftue_choice_screens.h"

#include "cards/card_data.h"
#include "cards/packs/card_pack_data.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/store/packs/ui_card_pack.h"
#include "ui/cards/faces/ui_card.h"
#include "ui/framework/ui_controllers.h"

namespace gridlane {

DESCRIBED(UIFtueChoiceScreen)
DESCRIBED(UIFtueChooseStarterPackScreen)
DESCRIBED(UIFtueChooseAwardScreen)

void UIFtueChoiceScreen::OnRefreshContent(const Param& parameter) {
    ScreenBase::OnRefreshContent(parameter);
    // Undoes an earlier HideChoice, which would otherwise leave a reopened screen with its
    // backdrop alone.
    ShowChoice(true);
}

void UIFtueChoiceScreen::ShowChoice(bool show) {
    for (const Ref<SceneObject>& part : m_choice) {
        part->SetActive(show);
    }
}

// ---- The pack

void UIFtueChooseStarterPackScreen::OnRefreshContent(const Param& parameter) {
    UIFtueChoiceScreen::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIScreenController<UIFtueChooseStarterPackScreen>>()) {
        controller->RefreshUI(*this);
    }
}

void UIFtueChooseStarterPackScreen::SetupPack(size_t id, const std::shared_ptr<CardPackData>& pack) {
    // The one check covers both lists, so there must be a title for each pack place.
    if (pack && id < m_cardPacks.size()) {
        m_cardPacks[id]->Setup(pack);
        m_packTitle[id]->SetText(pack->Name());
    }
}

void UIFtueChooseStarterPackScreen::OnCardPackClicked(int id) {
    const std::shared_ptr<CardPackData>& pack = m_cardPacks.at(static_cast<size_t>(id))->Pack();
    if (pack && m_onCardPackClickCallback) {
        m_onCardPackClickCallback(pack);
    }
}

// ---- The car

void UIFtueChooseAwardScreen::OnRefreshContent(const Param& parameter) {
    UIFtueChoiceScreen::OnRefreshContent(parameter);
    if (auto* controller = parameter.As<IUIScreenController<UIFtueChooseAwardScreen>>()) {
        controller->RefreshUI(*this);
    }
}

void UIFtueChooseAwardScreen::SetupCards(CardDataList cars) {
    // Cuts or pads the list to the number of places, so that one index fits all the lists. With
    // three places, two cars become two and a null, and five lose the last two.
    cars.resize(m_uiCards.size());
    for (size_t i = 0; i < cars.size(); ++i) {
        m_uiCards[i]->Owner().Parent()->SetActive(cars[i] != nullptr);
        if (cars[i]) {
            m_uiCards[i]->Setup(*cars[i]);
            m_manufacturerName[i]->SetText(cars[i]->ManufacturerDisplayName());
            m_modelName[i]->SetText(cars[i]->Model());
            m_descriptions[i]->SetText(cars[i]->Description());
        }
    }
}

void UIFtueChooseAwardScreen::OnCardClicked(int index) {
    if (m_clickCallback) {
        // Counts on a card being there, since SetupCards switches off the places that get none.
        m_clickCallback(*m_uiCards.at(static_cast<size_t>(index))->CardData());
    }
}

void UIFtueChooseAwardScreen::OnCloseClicked() {
    m_screenManager->SwitchBack();
}

}  // namespace gridlane
