// Switches both ways back on or off together, the back key and the top bar's button, since a lesson can't be left.
#include "contracts/game/module_table.h"
#include "contracts/ui/i_back_button_service.h"
#include "contracts/ui/i_screen_manager.h"
#include "features/home/bars/ui_top_bar.h"
#include "features/home/bars/ui_top_bar_screen.h"
#include "ui/framework/android_back_button.h"

namespace gridlane {

class BackButtonHelper final : public Object, public IBackButtonService {
    DESCRIBE(BackButtonHelper, Object, m_screenManager)
public:
    void SetActive(bool isActive) override {
        if (Ref<AndroidBackButton> key = BackKey()) {
            key->SetButtonActive(isActive);
        }
        if (Ref<UITopBar> bar = UITopBarScreen::FindTopBar(*m_screenManager)) {
            bar->SetBackButtonActive(isActive);
        }
    }
    bool IsActive() const override { return BackKey() && BackKey()->IsActive(); }

private:
    static Ref<AndroidBackButton> BackKey() { return Scene::Find<AndroidBackButton>(Inactive::Include); }

    Use<IScreenManager> m_screenManager;
};
DESCRIBED(BackButtonHelper)

static const bool s_registered = ModuleTable::Register<BackButtonHelper>();

}  // namespace gridlane
