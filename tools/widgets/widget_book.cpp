/*
 * Brings the pages of widgets to life where no screen does it. WidgetBook first sends
 * initialisation and refresh to its pages, then adds their tabs and opens the default one.
 * SectionsSample ties its tabs and its grid together through one shared controller. GadgetsPage
 * sets resting values in OnInit, moves them in Play and keeps its countdown current in
 * UpdateCallback.
 */
#include "tools/widgets/widget_book.h"

#include "engine/program/clock.h"
#include "spare/ui/masked_image_with_custom_shader.h"
#include "spare/ui/ui_drop_down.h"
#include "ui/lists/tabs/scroll_to_grid_tab_menu_controller.h"
#include "ui/widgets/effects/shader_controllers.h"
#include "ui/widgets/small/info_lines.h"

namespace gridlane {

DESCRIBED(WidgetBook)
DESCRIBED(SectionsSample)
DESCRIBED(GadgetsPage)

void WidgetBook::StartCallback() {
    LocaliseTextComponents();
    BroadcastOnInit({});
    BroadcastOnRefreshContent({});
    int index = 0;
    for (const Ref<SceneObject>& page : pages) {
        // The tab's number is the page's position in the vector, which Open relies on when it
        // selects a tab by page.
        tabs->AddTab(index++, std::make_shared<ToggleUITabMenuBehaviour>(page));
    }
    tabs->ReturnToDefaultTab();
}

void SectionsSample::OnInit(const Param&) {
    auto sections = std::make_shared<ScrollToGridTabMenuController<SampleTile>>();
    int tab = 0;
    // Makes three sections with 9, 6 and 2 tiles, named from "Packs 1" to "Cash 2". The tab's
    // number links a section's tiles, handler and name, so it is raised only after the last use.
    for (auto [name, tiles] : {std::pair("Packs", 9), {"Gold", 6}, {"Cash", 2}}) {
        for (int i = 1; i <= tiles; ++i) {
            sections->AddGridEntryController(tab,
                                             std::make_shared<SampleTileController>(fmt::format("{} {}", name, i)));
        }
        auto handler = std::make_shared<UIGridTabMenuBehaviour<SampleTile>>(tab, grid);
        handler->SetOnTabClickedListener(sections);
        tabs->AddTab(tab, handler);
        tabs->SetTabName(tab++, name);
    }
    // The loop leaves tab at 3, so this one follows the three sections and has no tiles of its
    // own.
    tabs->AddTab(tab, std::make_shared<NullTabMenuHandler>(), true);
    tabs->OnRefreshContent(sections);
    tabs->ReturnToDefaultTab();
    grid->OnRefreshContent(sections);
    // The lambda holds its own shared pointer to the controller, which therefore lives at least as
    // long as this connection.
    grid->ParentScrollRect()->changed.Add(this,
                                          [this, sections](glm::vec2) { sections->OnGridScrollRectChanged(*grid); });
}

void GadgetsPage::OnInit(const Param&) {
    bar->SetupProgressBar(40, 100);
    counter->SetText(1250);
    dial->SetCurrentLevel(12);
    countdown->DoUpdate = true;
    // Starts the countdown at 2 days, 5 hours and 30 minutes.
    m_end = Clock::UtcNow() + TimeSpan::FromHours(53.5);

    Owner()
        .FindBelow<UIDropDown>(Inactive::Include)
        ->Setup({"By rating", "By top speed", "By year"}, [](UIDropDownEntry& entry, const Param& text) {
            entry.GetLabel()->SetText(text.ValueOr(std::string()));
        });
    Owner().FindBelow<UIRequirement>(Inactive::Include)->Setup("Tyres", "Off-road");
    Owner().FindBelow<UIRewardRarity>(Inactive::Include)->Setup(3, "Rare", 0x01BFFD_rgb);
    Owner().FindBelow<MaskedImageWithCustomShader>(Inactive::Include)->ChangeFloatParameter("_EffectAmount", 1);
    auto cut = Owner().FindBelow<SpriteHorizontalSliderMaskController>(Inactive::Include);
    cut->SetLeftCutoffValue(0.1f);
    cut->SetRightCutoffValue(0.35f);
}

// The bar jumps back to 10 before it moves to 90, so it can be played repeatedly. The counter adds
// 500 to its target and not to the figure on show, so a call during a running count loses nothing.
void GadgetsPage::Play() {
    bar->SetupProgressBar(10, 100);
    bar->AnimateProgressBar(90, 100, 0.2f);
    number->SetTargetValue(number->CurrentValue() + 2500);
    counter->SetNumberTarget(counter->NumberTarget() + 500);
    dial->PlayAnimation(12, 15);
}

void GadgetsPage::UpdateCallback() {
    // The remaining time is worked out anew from the fixed end, so uneven frames can't add up to
    // an error.
    countdown->UpdateCountdownText(Clock::UtcNow(), m_end);
}

}  // namespace gridlane
