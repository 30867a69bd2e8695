// The two screens of the driving school on which the player chooses: a pack at its beginning, a car at its end. The
// lessons fill them.
#pragma once

#include <functional>
#include <vector>

#include "contracts/cards/card_fwd.h"
#include "engine/ui/label.h"
#include "ui/framework/screen_base.h"

namespace gridlane {

class CardPackData;
class UICard;
class UICardPack;

class UIFtueChoiceScreen : public ScreenBase {
    DESCRIBE(UIFtueChoiceScreen, ScreenBase, m_choice)
public:
    /// Leaves only the backdrop, so that the choice doesn't come up again between the prize and the next screen.
    void HideChoice() { ShowChoice(false); }

    void OnRefreshContent(const Param& parameter) override;

private:
    void ShowChoice(bool show);

    std::vector<Ref<SceneObject>> m_choice;
};

class UIFtueChooseStarterPackScreen : public UIFtueChoiceScreen {
    DESCRIBE(UIFtueChooseStarterPackScreen, UIFtueChoiceScreen, m_cardPacks, m_packTitle, OnCardPackClicked)
public:
    static constexpr const char* kTemplateName = "FTUEChooseStarterPackScreen";
    using Callback = std::function<void(const std::shared_ptr<CardPackData>&)>;

    /// Does nothing without a pack, or when there is no place with that `id`.
    void SetupPack(size_t id, const std::shared_ptr<CardPackData>& pack);
    void SetOnPackClickCallback(Callback action) { m_onCardPackClickCallback = std::move(action); }

    BackKeyAction OnBackKey() const override { return BackKeyAction::Ignore; }
    void OnRefreshContent(const Param& parameter) override;

private:
    void OnCardPackClicked(int id);

    std::vector<Ref<UICardPack>> m_cardPacks;
    std::vector<Ref<Label>> m_packTitle;
    Callback m_onCardPackClickCallback;
};

class UIFtueChooseAwardScreen : public UIFtueChoiceScreen {
    DESCRIBE(UIFtueChooseAwardScreen, UIFtueChoiceScreen, m_uiCards, m_manufacturerName, m_modelName, m_descriptions,
             OnCardClicked, OnCloseClicked)
public:
    static constexpr const char* kTemplateName = "FTUEChoosePrizeScreen";

    /// Shows as many cards as there are places. A null leaves its place empty.
    void SetupCards(CardDataList cars);
    void SetCardClickedCallback(std::function<void(const CardData&)> action) { m_clickCallback = std::move(action); }

    void OnRefreshContent(const Param& parameter) override;

private:
    void OnCardClicked(int index);
    void OnCloseClicked();

    std::vector<Ref<UICard>> m_uiCards;
    std::vector<Ref<Label>> m_manufacturerName, m_modelName, m_descriptions;
    std::function<void(const CardData&)> m_clickCallback;
};

}  // namespace gridlane
