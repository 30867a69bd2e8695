// Components that test the loading of assets, each by itself when its object starts. The template AssetTrials has them
// all: gridlane-lab Assets
#include "engine/core/while_alive.h"
#include "foundation/dependency_injector.h"
#include "platform/assets/asset_management_context.h"
#include "spare/ui/raw_image_transition.h"
#include "ui/widgets/ui_load_image_async_helper.h"
#include "ui/widgets/ui_utils.h"

namespace gridlane {

namespace {

// The first name is the picture that differs in the comparison of handles and the one that
// replaces the other in UILoadImageAsyncHelperTest.
constexpr char kImage[] = "TestImage";
constexpr char kOtherImage[] = "TestImage2";

template <class T>
Wait UntilDone(const AssetHandle<T>& handle) {
    // The condition keeps a reference to the handle, so the handle must live until the wait is
    // over. The callers pass variables of their own routine, which do.
    return Until([&handle] { return handle.IsDone(); });
}

/// Gives an element access to the scene's assets, because there is no game that does it.
IAssetManagementService& SetUp(UIElement& element) {
    // The service is a component of the scene, so the reference that is returned holds only as
    // long as that component does.
    Ref<AssetManagementContext> context = Scene::Find<AssetManagementContext>(Inactive::Skip);
    LightDependencyInjector injector;
    injector.Bind<IAssetManagementService>(context.Get());
    // Injection comes before OnInit, so the element already has its assets when it initialises.
    injector.Inject(element);
    element.OnInit({});
    return *context;
}

}  // namespace

/// Tests asset handles, and logs an error for each fault.
class AssetHandleTests : public Component {
    DESCRIBE(AssetHandleTests, Component)
protected:
    void OnFirstFrame() override {
        // The lambda captures nothing and calls static methods, so the routine doesn't depend on
        // the lambda or the component staying alive. The second test starts when the first has
        // ended.
        StartRoutine([]() -> Routine {
            AWAIT(ReferenceCounting());
            AWAIT(Equality());
        });
    }

private:
    static void Expect(bool holds, std::string_view what) {
        // Only logs, so the checks that follow still run after a fault.
        if (!holds) {
            Log::Error(fmt::format("AssetHandleTests: {}", what));
        }
    }
    static Routine ReferenceCounting() {
        // A manager of its own: the count at the end must not include assets that others in the
        // scene hold.
        AssetManager assets;
        AssetHandle first = assets.LoadAssetAsync<Texture>(kOtherImage);
        AssetHandle second = assets.LoadAssetAsync<Texture>(kOtherImage);
        // A copy counts as a holder like a load does, so one asset now has three holders.
        AssetHandle acquired = first;
        AWAIT(UntilDone(first));
        // Each handle is checked before it is disposed of, so the expected counts are 3, 2 and 1.
        // The last Dispose must leave the manager empty.
        for (int holders = 3; AssetHandle<Texture> * handle : {&acquired, &second, &first}) {
            Expect(handle->Asset() && handle->ReferenceCount() == holders--, "the holders are miscounted");
            handle->Dispose();
        }
        Expect(assets.AssetHandlesCount() == 0, "an asset outlives its handles");
    }
    static Routine Equality() {
        AssetManager assets;
        AssetHandle first = assets.LoadAssetAsync<Texture>(kOtherImage);
        AWAIT(UntilDone(first));
        // Loads the same name a second time: two handles that were made separately are equal if
        // they stand for the same asset.
        AssetHandle again = assets.LoadAssetAsync<Texture>(kOtherImage);
        AssetHandle other = assets.LoadAssetAsync<Texture>(kImage);
        AWAIT(UntilDone(other));
        Expect(first == again && first != other, "handles are compared wrongly");
    }
};
DESCRIBED(AssetHandleTests)

/// Loads a picture. If it is missing, it appears as magenta.
class ImageLoaderTest : public Component {
    DESCRIBE(ImageLoaderTest, Component, m_image, m_imageName)
protected:
    void OnFirstFrame() override {
        // Both callbacks use this component, which may be gone before the load ends, so each is
        // wrapped in WhileAlive. The first one shows the picture, the second colours the image
        // when there is none.
        m_assetHandle = m_assetManager.LoadAssetAsync<Texture>(
            m_imageName, WhileAlive(this, [this] { UIUtils::SetImageSprite(m_image, m_assetHandle.Asset()); }),
            WhileAlive(this, [this] { m_image->SetColor(Color(1, 0, 1)); }));
    }

private:
    Ref<Image> m_image;
    std::string m_imageName;
    // Declared before the handle, so the handle is destroyed first, while its manager still
    // exists.
    AssetManager m_assetManager;
    AssetHandle<Texture> m_assetHandle;
};
DESCRIBED(ImageLoaderTest)

/// Blends one picture into another. With m_doCancelTest it cancels that and blends again.
class RawImageTransitionBlendTest : public Component {
    DESCRIBE(RawImageTransitionBlendTest, Component, m_loadRawImageAsyncHelper, m_startImageAssetName,
             m_completedImageAssetName, m_maxTransitionTimeSecs, m_doCancelTest)
protected:
    void OnFirstFrame() override { StartRoutine(Run()); }

private:
    Routine Run() {
        IAssetManagementService& assets = SetUp(*m_loadRawImageAsyncHelper);
        m_start = assets.LoadAssetAsync<Texture>(m_startImageAssetName);
        m_material = assets.LoadAssetAsync<Material>("GlossUITransitionBlendMat");
        m_completed = assets.LoadAssetAsync<Texture>(m_completedImageAssetName);
        // All three must be there before the first blend, because Blend dereferences the material
        // and hands both pictures on.
        AWAIT(Until([this] { return m_start.IsDone() && m_material.IsDone() && m_completed.IsDone(); }));
        AWAIT(Blend(m_maxTransitionTimeSecs));
        if (m_doCancelTest) {
            m_transition->Cancel();
            AWAIT(Blend(0.2f));
        }
    }
    Routine Blend(float seconds) {
        // Puts the start picture back, so each blend begins from the same state, whatever the one
        // before has left.
        m_loadRawImageAsyncHelper->SetImage(m_start);
        // A new transition for each blend, since the duration is fixed when it is made. It is a
        // member so that Run can still reach it after this routine has ended.
        m_transition = std::make_shared<RawImageBlendTransition>(*m_material.Asset(), seconds);
        m_transition->Setup(m_loadRawImageAsyncHelper->GetRawImage(), m_completed);
        m_transition->Start(nullptr);
        // This loop drives the blend with one Update per frame, and HasStarted turning false ends
        // it. The wait comes first, so time has passed before each Update.
        while (m_transition->HasStarted()) {
            AWAIT(NextFrame);
            m_transition->Update();
        }
    }

    Ref<UILoadRawImageAsyncHelper> m_loadRawImageAsyncHelper;
    std::string m_startImageAssetName;
    std::string m_completedImageAssetName;
    // In seconds, for the first blend only.
    float m_maxTransitionTimeSecs = 1;
    bool m_doCancelTest = false;
    AssetHandle<Texture> m_start;
    AssetHandle<Texture> m_completed;
    AssetHandle<Material> m_material;
    std::shared_ptr<RawImageBlendTransition> m_transition;
};
DESCRIBED(RawImageTransitionBlendTest)

/// Shows a picture once it is loaded, replaces it, and clears it.
class UILoadImageAsyncHelperTest : public Component {
    DESCRIBE(UILoadImageAsyncHelperTest, Component, m_loadImageAsyncHelper, HideHelper, ShowHelper)
protected:
    void OnFirstFrame() override { StartRoutine(Run()); }

private:
    void HideHelper() { m_loadImageAsyncHelper->Owner().SetActive(false); }
    void ShowHelper() { m_loadImageAsyncHelper->Owner().SetActive(true); }
    Routine Run() {
        SetUp(*m_loadImageAsyncHelper);
        // The first picture is loaded while the element is inactive, so it must be there as soon
        // as the element is shown.
        HideHelper();
        AWAIT(Load(kOtherImage));
        ShowHelper();
        // Time to look at the first picture before it is replaced, this time in plain view.
        AWAIT(Seconds(15));
        AWAIT(Load(kImage));
        AWAIT(Seconds(1));
        // Comes a second after the new picture, so that it can be seen before the element is
        // emptied.
        m_loadImageAsyncHelper->ClearImage();
    }
    // The name is taken by value, so the routine owns it while it waits.
    Routine Load(std::string name) {
        m_loadImageAsyncHelper->SetImageAsync(name);
        // Waits for a picture, not just for the end of the attempt. If none can be loaded, the
        // routine stays here and the later steps don't run.
        AWAIT(Until([this] { return m_loadImageAsyncHelper->HasImageLoaded(); }));
    }

    Ref<UILoadImageAsyncHelper> m_loadImageAsyncHelper;
};
DESCRIBED(UILoadImageAsyncHelperTest)

}  // namespace gridlane
