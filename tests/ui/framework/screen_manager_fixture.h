// A screen manager with screens "A" to "E", of which "Plain" ones come and go without animation, and popups.
#pragma once

#include <fmt/ranges.h>

#include <set>

#include "contracts/ui/ui_event_code.h"
#include "engine/assets/authored.h"
#include "engine/core/json.h"
#include "engine/program/main_thread.h"
#include "engine/program/test_frame.h"
#include "engine/ui/pointer.h"
#include "engine/view/graphics.h"
#include "foundation/dependency_injector.h"
#include "foundation/events/event_router.h"
#include "tests/support/frames.h"
#include "tests/support/template_folder.h"
#include "ui/framework/popup_base.h"
#include "ui/framework/screen_cameras.h"
#include "ui/framework/screen_collection.h"
#include "ui/framework/screen_manager.h"
#include "ui/framework/ui_screen_shot_blur.h"

namespace gridlane {

/// Answers in the next frame, or some frames later.
class TestLoader : public Object, public IAsyncResourceLoader {
public:
    // Read when a load is requested, so a change affects later requests and not those under way.
    // Requests with different values can overtake each other.
    int framesToWait = 1;
    int loads = 0;

    // The asset is looked up when the answer is due, not when it is requested. The result arrives
    // only through onComplete; the returned handle keeps saying that nothing is loaded. The lambda
    // copies what it needs because it runs after this call has returned.
    std::shared_ptr<IResourceHandle> LoadAnyResource(std::type_index type, const std::string& path, bool,
                                                     OnLoaded onComplete, bool) override {
        ++loads;
        Answer(framesToWait, [type, path, onComplete] { onComplete(Assets::GetAny(type, path)); });
        return std::make_shared<Handle>();
    }

private:
    struct Handle : IResourceHandle {
        std::string ResourceName() const override { return ""; }
        std::shared_ptr<Object> ResourceRef() const override { return nullptr; }
        bool IsResourceLoaded() const override { return false; }
    };
    // Counts down by queueing itself again: with 3 it passes through 2 and 1 and then calls answer
    // on the third turn. With 1 or less the first turn answers.
    static void Answer(int frames, std::function<void()> answer) {
        MainThread::Answer([frames, answer] { frames > 1 ? Answer(frames - 1, answer) : answer(); });
    }
};

class ScreenManagerFixture : public testing::Test, protected TestFrame {
protected:
    // The order matters: templates are written and the loader is bound before the injector is set,
    // and all of this comes before AddManager, whose components are injected and start loading at
    // once.
    ScreenManagerFixture() {
        Graphics::SetDrawing(false);  // without this, all tests after one with a window would draw
        for (const char* name : {"A", "B", "C", "D", "E"}) {
            folder.Write(name,
                         R"({"Canvas": {"mode": "Camera"}, "ScreenBase": {}, "Animator": {"animation": "Screen"}})");
        }
        folder.Write("Plain", R"({"Canvas": {"mode": "Camera"}, "ScreenBase": {}})");
        for (const char* name : {"Popup", "Popup2", "CardInfoPopup", "CardUpgradePopup"}) {
            folder.Write(name,
                         R"({"Canvas": {"mode": "Camera"}, "PopupBase": {}, "Animator": {"animation": "Screen"}})");
        }
        folder.Write("PlainPopup", R"({"Canvas": {"mode": "Camera"}, "PopupBase": {"m_backgroundBlurType": "None"}})");
        // Loads well but has no PopupBase, for the case where a name leads to something that isn't
        // a popup.
        folder.Write("NoPopup", R"({"ScreenBase": {}})");
        injector.Bind<IAsyncResourceLoader>(loader);
        Scene::SetInjector([this](Component& component) { injector.Inject(component); });
        manager = AddManager("Screens", {"A", "B", "C", "D", "E", "Plain"});
        SceneObject::Create("Blur").AddComponent<UIScreenShotBlur>();
    }
    // The injector function holds a pointer to this fixture, so it is removed here, after the
    // scene has been cleared and before the members are destroyed.
    ~ScreenManagerFixture() override {
        Scene::Clear();
        Scene::SetInjector(nullptr);
        Graphics::SetDrawing(true);
    }

    // The object stays inactive until the screen names are set, so the collection doesn't wake up
    // with an empty list. Returns only when the named screens are there, or fails the test.
    Ref<ScreenManager> AddManager(const std::string& name, const std::vector<std::string>& screens) {
        SceneObject& object = SceneObject::CreateInactive(name);
        auto& collection = object.AddComponent<ScreenCollection>();
        AuthoredReader(name).ReadFields(collection, Json::object({{"m_screenNames", screens}}));
        auto& added = object.AddComponent<ScreenManager>();
        // Still empty during the first call, since the constructor assigns the result afterwards.
        // Managers added later therefore don't replace the bound one.
        if (!manager) {  // the first is the main one
            injector.Bind<IScreenManager>(&added);
        }
        object.SetActive(true);
        added.SetScreenCollection(collection);
        added.SetScreenCameras(cameras);
        auto isLoaded = [&](const std::string& screen) { return added.HasScreen(screen); };
        EXPECT_TRUE(RunFramesUntil([&] { return std::ranges::all_of(screens, isLoaded); }));
        return added;
    }
    /// Sets a field that is normally set by a template.
    static void Assign(Component& component, std::string_view field, Object& target) {
        const FieldInfo* info = component.Class().FindField(field);
        // Goes through the class description, so fields that aren't public can be set too. The
        // name has to be a described one, and the test fails if the target's type doesn't suit the
        // field.
        EXPECT_TRUE(info->valueType().assign(info->address(component, info->member), &target));
    }
    /// Runs frames until everything has arrived.
    void Settle() { RunSeconds(1); }
    // Also takes an empty reference, which gives "-", so a comparison fails with a readable text
    // instead of a crash.
    static std::string NameOf(const Ref<ScreenBase>& screen) { return screen ? screen->Owner().Name() : "-"; }
    std::string Top() const { return NameOf(manager->TopScreen()); }
    /// The names of everything that can be seen.
    std::string Shown() const {
        // Sorted, so the result doesn't depend on the order in the scene, and a multiset, so two
        // open popups of one name are both listed.
        std::multiset<std::string> names;
        for (const Ref<ScreenBase>& screen : manager->Owner().FindAllBelow<ScreenBase>(Inactive::Skip)) {
            // A screen that is active but still fully transparent doesn't count as seen.
            if (CanvasGroup::On(screen->Owner()).alpha > 0) {
                names.insert(NameOf(screen));
            }
        }
        return fmt::format("{}", fmt::join(names, " "));
    }

    TemplateFolder folder;
    std::shared_ptr<TestLoader> loader = std::make_shared<TestLoader>();
    LightDependencyInjector injector;
    // Made while the members are initialised, so it exists before the constructor's body hands it
    // to the first manager.
    ScreenCameras& cameras = MakeCameras();
    Ref<ScreenManager> manager;

private:
    static ScreenCameras& MakeCameras() {
        SceneObject& object = SceneObject::CreateInactive("Cameras");
        auto& cameras = object.AddComponent<ScreenCameras>();
        // Gives each described field a camera of its own, named after the field. A new camera
        // field is thus filled without a change here, but a field of another type would fail in
        // Assign.
        for (const FieldInfo& field : ScreenCameras::StaticClass().fields) {
            Assign(cameras, field.name, SceneObject::Create(std::string(field.name), &object).AddComponent<Camera>());
        }
        cameras.SetRearLayersSortingOrder(ScreenLayers::ChallengeCard);
        object.SetActive(true);
        return cameras;
    }
};

}  // namespace gridlane
